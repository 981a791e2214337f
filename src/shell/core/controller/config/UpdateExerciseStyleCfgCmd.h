/*
 * Ties the steps of UpdateCfgBaseCmd to the score style record and adds the fetch.
 */
#pragma once

#include "shell/core/controller/config/UpdateCfgBaseCmd.h"

/// Fetches how exercises show scores.
class UpdateExerciseStyleCfgCmd : public UpdateCfgBaseCmd {
public:
    UpdateExerciseStyleCfgCmd() : UpdateCfgBaseCmd(ConfigFileVo::KEY_EXERCISE_STYLE_CFG) {}

protected:
    void update() override;
};
