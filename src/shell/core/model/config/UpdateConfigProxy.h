#pragma once

#include "learning/TemplateManager.h"
#include "runtime/facade/Facade.h"
#include "shell/core/model/config/ABTestCfgVo.h"
#include "shell/core/model/config/ConfigFileVo.h"

#include <map>
#include <memory>

class ModuleCfgVo;

/// The configuration files that the app fetches from the content hosts. Commands keep them up to
/// date: CMD_UPDATE_COURSE_CFG the catalogue, CMD_MACRO_UPDATE_EXERCISE_CFG the four that exercises
/// need, which ends with COMPLETE_MACRO_UPDATE_EXERCISE_CFG.
class UpdateConfigProxy : public rt::Proxy {
public:
    static inline const QString NAME = "update_config_proxy";
    /// Files that came within this time are not fetched again; ms.
    static constexpr qint64 CHECK_TIME_DELAY = 43'200'000;

    UpdateConfigProxy() : Proxy(NAME) {}
    void onRegister() override;

    /// Never null.
    ConfigFileVo::Ptr getCfgFileVoByKey(const QString& key);
    void setCfgFileVo(const ConfigFileVo::Ptr& vo);

    // What the files say; null as long as they did not come.
    std::shared_ptr<TemplateManager> getTemplateMgr();
    std::shared_ptr<ModuleCfgVo> moduleCfg();
    ABTestCfgVo::Ptr getABTestCfgByName(const QString& name);
    /// For the current pupil and course.
    rt::Value curtScoreStyle();
    /// Numbers of the classes that see the library; empty as long as the file did not come.
    std::vector<unsigned> libraryClasses() const;

    // The accepted versions outlive the app's run.
    void saveCfgVersion(const ConfigFileVo::Ptr& vo);
    /// Null when there is none.
    QString getCfgVersion(const ConfigFileVo::Ptr& vo) const;
    /// The next update fetches the file again.
    void dirtyCfgVersion(const QString& key);

    /// Whether all that exercises need is there.
    bool exerciseCfgUpdated() const { return _exerciseCfgUpdated; }
    bool isUpdatingExerciseCfg() const;
    void completeUpdateExerciseCfg();

private:
    std::map<QString, ConfigFileVo::Ptr> _files;
    bool _exerciseCfgUpdated = false;
};
