#pragma once

#include "runtime/base/Logger.h"
#include "runtime/display/Screen.h"

#include <QStringList>

#include <memory>

namespace rt {
class TextField;
}

/// The last lines of the log on the screen, above everything else. F12 shows and hides them.
class DebugConsole {
public:
    explicit DebugConsole(rt::Screen& screen);
    ~DebugConsole();

private:
    void add(const rt::LogRecord& record);
    void toggle();

    rt::Screen& _screen;
    QStringList _lines;
    rt::Sprite::Ptr _view;  // null while it is hidden
    std::shared_ptr<rt::TextField> _text;
    int _target;
    rt::Lifetime _life;
};
