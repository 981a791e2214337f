#pragma once

#include "runtime/base/Logger.h"
#include "runtime/display/Screen.h"
#include "runtime/text/TextField.h"

#include <QStringList>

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
    rt::TextField::Ptr _text;  // null while it is hidden
    int _target;
    rt::Lifetime _life;
};
