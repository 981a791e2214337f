#pragma once

#include "runtime/base/Lifetime.h"

#include <QtGlobal>

namespace rt {

/// The desktop's own screen saver, which would else darken the screen during a long exercise
/// without touches. Does nothing where there is none.
class ScreenSaver {
public:
    void setInhibited(bool isInhibited);

private:
    void release();

    bool _isInhibited = false;
    quint32 _cookie = 0;  // the screen saver's name for our wish
    Lifetime _life;
};

}  // namespace rt
