#pragma once

#include "runtime/facade/Facade.h"

// Whether the tablet suits the app. Each check runs once after the start, and the next one when it
// passed or the pupil goes on in spite of its warning.

class CheckSpaceAvailableCmd : public rt::Command {
public:
    static constexpr qint64 LOW_SPACE = 300 * 1024 * 1024;  // bytes
    static inline const QString LOW_SPACE_WARN = "设备剩余存储空间较少，请及时清理！";
    void execute(const rt::Notification& notification) override;
};

class CheckAndroidScreenSizeCmd : public rt::Command {
public:
    static constexpr double TABLET_MIN_SIZE = 6;  // inches from corner to corner
    void execute(const rt::Notification& notification) override;
};

class CheckAndroidx86Cmd : public rt::Command {
public:
    void execute(const rt::Notification& notification) override;
};
