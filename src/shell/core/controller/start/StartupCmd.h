/*
 * Both macros run the same MVCRegisteTableCmd, which tells building from removal by the
 * notification's name, not by the macro.
 */
#pragma once

#include "shell/core/controller/start/MVCRegisteTableCmd.h"

/// Builds the shell.
class StartupCmd : public rt::MacroCommand {
protected:
    void initializeMacroCommand() override { addSubCommand<MVCRegisteTableCmd>(); }
};

/// Takes it down again.
class DeposeAppCommand : public rt::MacroCommand {
protected:
    void initializeMacroCommand() override { addSubCommand<MVCRegisteTableCmd>(); }
};
