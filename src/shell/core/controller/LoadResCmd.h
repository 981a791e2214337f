#pragma once

#include "runtime/facade/Facade.h"

/// Loads one asset or several for [asset or assets, onFinish, onProgress, onFail, errorExit].
/// onFinish gets an object with what came of them, by library name.
class LoadResCmd : public rt::Command {
public:
    void execute(const rt::Notification& notification) override;
};
