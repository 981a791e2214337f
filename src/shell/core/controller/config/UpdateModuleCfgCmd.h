#pragma once

#include "shell/core/controller/config/UpdateCfgBaseCmd.h"

/// Fetches what this version of the app may show.
class UpdateModuleCfgCmd : public UpdateCfgBaseCmd {
public:
    UpdateModuleCfgCmd() : UpdateCfgBaseCmd(ConfigFileVo::KEY_MODULE_CFG) {}

protected:
    void update() override;
};
