/*
 * Builds ready-made start configurations. The learning templates begin with defaultCfg(), which
 * takes its values from the initialisers in the header, and set only what differs, so a new
 * default reaches each template that does not override it. Every call makes a new object, so a
 * caller may go on changing its own.
 */
#include "clientlib/subapp/SubAppConfig.h"

#include "runtime/base/Texts.h"

std::shared_ptr<LearningConfig> LearningConfig::defaultCfg() {
    return std::make_shared<LearningConfig>();
}

std::shared_ptr<LearningConfig> LearningConfig::templateCfgForExercise() {
    const auto config = defaultCfg();
    config->needLoadBgSkin = false;
    return config;
}

std::shared_ptr<LearningConfig> LearningConfig::templateCfgForErrorBank() {
    const auto config = defaultCfg();
    config->curtMode = ERRORBANK;
    config->needRecoverAnswer = true;
    config->needLoadBgSkin = false;
    return config;
}

// Departs furthest from the defaults: one try instead of two, the timer on, and no explanation,
// quick feedback or result panel. needLoadBgSkin stays true here, unlike in the other two
// templates.
std::shared_ptr<LearningConfig> LearningConfig::templateCfgForOvina() {
    const auto config = defaultCfg();
    config->curtMode = FOROVINA;
    config->needExplain = false;
    config->needResultPanel = false;
    config->startFromHead = true;
    config->submitRecordWithdraw = false;
    config->maxTries = 1;
    config->needTimer = true;
    config->quickFeedback = false;
    config->titleFunction = [](const rt::Value& package) { return package["name"].text(); };
    return config;
}

std::shared_ptr<OrvelConfig> OrvelConfig::templateCfgForLibrary() {
    const auto config = std::make_shared<OrvelConfig>();
    config->appSceneDLCUseZip = true;
    config->appSceneDLCUseATF = true;
    return config;
}

// Reads the fields at the moment of the call, so set them first; only appType is fixed.
rt::Value OrvelConfig::toJson() const {
    const rt::Value settings = rt::Value::object({
        {"appType", "library"},
        {"appFirstSceneInitData", appFirstSceneInitData},
        {"appPathPrefix", rt::textOrNull(appPathPrefix)},
        {"appSceneUIPathPrefix", rt::textOrNull(appSceneUIPathPrefix)},
        {"appSceneDLCZipName", rt::textOrNull(appSceneDLCZipName)},
        {"appSceneDLCPathPrefix", rt::textOrNull(appSceneDLCPathPrefix)},
        {"appSceneDLCUseZip", appSceneDLCUseZip},
        {"appSceneDLCUseATF", appSceneDLCUseATF},
    });
    return rt::Value::object({{"appConfig", settings}});
}
