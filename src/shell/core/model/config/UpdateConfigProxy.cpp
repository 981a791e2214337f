/*
 * Keeps one record per configuration file, found by key, and casts its data to the type a caller
 * needs. A record is made on first request with the version read from the keychain through
 * DBProxy, so that proxy has to be registered before. Versions are written back to the keychain,
 * while the parsed data is held in memory. The exercise files are judged together, both for being
 * updated and for being there.
 */
#include "shell/core/model/config/UpdateConfigProxy.h"

#include "shell/constant/NotificationName.h"
#include "shell/core/controller/config/MacroUpdateExerciseCfgCmd.h"
#include "shell/core/controller/config/UpdateCourseCfgCmd.h"
#include "shell/core/model/config/ExerciseCfgVo.h"
#include "shell/core/model/config/ModuleCfgVo.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/database/DBProxy.h"

namespace {

const QString exerciseKeys[] = {ConfigFileVo::KEY_TEMPLATE_CFG, ConfigFileVo::KEY_MODULE_CFG,
                                ConfigFileVo::KEY_EXERCISE_STYLE_CFG,
                                ConfigFileVo::KEY_AB_TEST_CFG};

QString versionKey(const QString& key) {
    return key + "_md5";
}

}  // namespace

void UpdateConfigProxy::onRegister() {
    _files.clear();
    facade().registerCommand<UpdateCourseCfgCmd>(NotificationName::CMD_UPDATE_COURSE_CFG);
    facade().registerCommand<MacroUpdateExerciseCfgCmd>(
        NotificationName::CMD_MACRO_UPDATE_EXERCISE_CFG);
}

ConfigFileVo::Ptr UpdateConfigProxy::getCfgFileVoByKey(const QString& key) {
    // The reference points into the map, so filling it also stores the new record for the next
    // call.
    ConfigFileVo::Ptr& vo = _files[key];
    if (!vo) {
        vo = std::make_shared<ConfigFileVo>();
        // The key comes first, as getCfgVersion builds the keychain name from it.
        vo->key = key;
        vo->version = getCfgVersion(vo);
    }
    return vo;
}

void UpdateConfigProxy::setCfgFileVo(const ConfigFileVo::Ptr& vo) {
    if (vo) _files[vo->key] = vo;
}

std::shared_ptr<TemplateManager> UpdateConfigProxy::getTemplateMgr() {
    return getCfgFileVoByKey(ConfigFileVo::KEY_TEMPLATE_CFG)->cfgData.as<TemplateManager>();
}

std::shared_ptr<ModuleCfgVo> UpdateConfigProxy::moduleCfg() {
    return getCfgFileVoByKey(ConfigFileVo::KEY_MODULE_CFG)->cfgData.as<ModuleCfgVo>();
}

ABTestCfgVo::Ptr UpdateConfigProxy::getABTestCfgByName(const QString& name) {
    return getCfgFileVoByKey(ConfigFileVo::KEY_AB_TEST_CFG)->cfgData[name].as<ABTestCfgVo>();
}

// Once the styles are there, both DBProxy and CourseProxy have to be registered.
rt::Value UpdateConfigProxy::curtScoreStyle() {
    const ConfigFileVo::Ptr vo = getCfgFileVoByKey(ConfigFileVo::KEY_EXERCISE_STYLE_CFG);
    const auto styles = vo->cfgData.as<ExerciseCfgVo>();
    if (!styles) return nullptr;
    return styles->getCurtScoreStyle(facade().proxy<DBProxy>()->currentUserPassportId(),
                                     facade().proxy<CourseProxy>()->curtCourseId());
}

// Looks the file up without making a record, which keeps the method const and spares a read of the
// keychain.
std::vector<unsigned> UpdateConfigProxy::libraryClasses() const {
    const auto found = _files.find(ConfigFileVo::KEY_MODULE_CFG);
    const auto modules = found == _files.end() ? nullptr : found->second->cfgData.as<ModuleCfgVo>();
    return modules ? modules->libraryClasses() : std::vector<unsigned>();
}

void UpdateConfigProxy::saveCfgVersion(const ConfigFileVo::Ptr& vo) {
    if (vo) facade().proxy<DBProxy>()->saveAndUpdateKeychainVo(versionKey(vo->key), vo->version);
}

QString UpdateConfigProxy::getCfgVersion(const ConfigFileVo::Ptr& vo) const {
    return vo ? facade().proxy<DBProxy>()->getKeychainValue(versionKey(vo->key)) : QString();
}

// Clears the version in memory and in the keychain, so that it stays cleared after a restart; data
// already parsed remains in use.
void UpdateConfigProxy::dirtyCfgVersion(const QString& key) {
    const ConfigFileVo::Ptr vo = getCfgFileVoByKey(key);
    vo->version = "";
    saveCfgVersion(vo);
}

bool UpdateConfigProxy::isUpdatingExerciseCfg() const {
    return std::ranges::any_of(exerciseKeys, [this](const QString& key) {
        const auto found = _files.find(key);
        return found != _files.end() && found->second->isUpdating;
    });
}

// The notification goes out even when a file is missing, so listeners have to ask
// exerciseCfgUpdated for the outcome. A single record without data makes it false.
void UpdateConfigProxy::completeUpdateExerciseCfg() {
    _exerciseCfgUpdated = std::ranges::all_of(exerciseKeys, [this](const QString& key) {
        return !getCfgFileVoByKey(key)->cfgData.isNone();
    });
    sendNotification(NotificationName::COMPLETE_MACRO_UPDATE_EXERCISE_CFG);
}
