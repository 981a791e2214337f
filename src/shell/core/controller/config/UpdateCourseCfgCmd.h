#pragma once

#include "shell/core/controller/config/UpdateCfgBaseCmd.h"

/// Replaces the catalogue of courses when the server has another one.
class UpdateCourseCfgCmd : public UpdateCfgBaseCmd {
public:
    UpdateCourseCfgCmd() : UpdateCfgBaseCmd(ConfigFileVo::KEY_COURSE_CFG) {}

protected:
    void update() override;

private:
    void compareVersions(const QString& versionFile);
    void takeCatalogue(const QByteArray& file);
    void apply(const rt::Value& catalogue);
};
