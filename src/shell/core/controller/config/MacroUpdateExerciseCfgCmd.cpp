/*
 * Lets one run at a time bring the exercise files up to date. A command that arrives during a run
 * completes without setting a completion handler, since calling completeUpdateExerciseCfg then
 * would announce the end too early.
 */
#include "shell/core/controller/config/MacroUpdateExerciseCfgCmd.h"

#include "shell/core/controller/config/UpdateABTestCfgCmd.h"
#include "shell/core/controller/config/UpdateExerciseStyleCfgCmd.h"
#include "shell/core/controller/config/UpdateModuleCfgCmd.h"
#include "shell/core/controller/config/UpdateTemplateCfgCmd.h"
#include "shell/core/model/config/UpdateConfigProxy.h"

void MacroUpdateExerciseCfgCmd::execute(const rt::Notification& notification) {
    const auto config = facade().proxy<UpdateConfigProxy>();
    if (config->isUpdatingExerciseCfg()) return commandComplete();
    // The handler holds the proxy weakly, so a pending run does not keep it alive. It is set
    // before execute because sub-commands whose files are fresh complete at once.
    setOnComplete([target = std::weak_ptr(config)] {
        if (const auto proxy = target.lock()) proxy->completeUpdateExerciseCfg();
    });
    AsyncMacroCommand::execute(notification);
}

void MacroUpdateExerciseCfgCmd::initializeAsyncMacroCommand() {
    addSubCommand<UpdateTemplateCfgCmd>();
    addSubCommand<UpdateModuleCfgCmd>();
    addSubCommand<UpdateExerciseStyleCfgCmd>();
    addSubCommand<UpdateABTestCfgCmd>();
}
