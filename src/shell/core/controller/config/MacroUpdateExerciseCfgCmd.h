#pragma once

#include "runtime/facade/Facade.h"

/// Brings what exercises need up to date, one file after the other. One run at a time: its end is
/// told to everyone who asked meanwhile.
class MacroUpdateExerciseCfgCmd : public rt::AsyncMacroCommand {
public:
    void execute(const rt::Notification& notification) override;

protected:
    void initializeAsyncMacroCommand() override;
};
