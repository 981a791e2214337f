/*
 * Runs the updates of templates, modules, score styles and tests as one macro command. While
 * UpdateConfigProxy reports a run in progress, a further command ends at once and leaves it to the
 * first to report the end through completeUpdateExerciseCfg.
 */
#include "shell/core/controller/MacroUpdateExerciseCfgCmd.h"

#include "shell/core/controller/UpdateABTestCfgCmd.h"
#include "shell/core/controller/UpdateExerciseStyleCfgCmd.h"
#include "shell/core/controller/UpdateModuleCfgCmd.h"
#include "shell/core/controller/UpdateTemplateCfgCmd.h"
#include "shell/core/model/config/UpdateConfigProxy.h"

void MacroUpdateExerciseCfgCmd::execute(const rt::Notification& notification) {
    const auto config = facade().proxy<UpdateConfigProxy>();
    if (config->isUpdatingExerciseCfg()) return commandComplete();
    // Set before the run starts, as sub-commands with nothing to do could complete it within
    // execute.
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
