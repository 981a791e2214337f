#pragma once

#include "shell/core/controller/config/UpdateCfgBaseCmd.h"

/// Fetches the tests that divide pupils into groups.
class UpdateABTestCfgCmd : public UpdateCfgBaseCmd {
public:
    UpdateABTestCfgCmd() : UpdateCfgBaseCmd(ConfigFileVo::KEY_AB_TEST_CFG) {}

protected:
    void update() override;

private:
    rt::Value testsOf(const rt::Value& cfg) const;
};
