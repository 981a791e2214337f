#pragma once

#include "shell/core/controller/config/UpdateCfgBaseCmd.h"

/// Keeps the instructions for exercises, with a copy in the app's storage that serves as long as
/// the server has no other version.
class UpdateTemplateCfgCmd : public UpdateCfgBaseCmd {
public:
    UpdateTemplateCfgCmd() : UpdateCfgBaseCmd(ConfigFileVo::KEY_TEMPLATE_CFG) {}

protected:
    void update() override;

private:
    void compareVersions(const QString& versionFile);
    void useLocalCopy();
    void fetchTemplates();
    void takeTemplates(const QByteArray& file);
    /// Whether the record has templates now.
    bool build(const QByteArray& file);
};
