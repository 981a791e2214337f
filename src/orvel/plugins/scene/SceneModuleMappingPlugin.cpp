/*
 * Keeps scene modules in a map by name, where bulk configuration uses the same path as single
 * registration.
 */
#include "orvel/plugins/scene/SceneModuleMappingPlugin.h"

namespace orvel {

// This merges: rows under names that are not in modules stay.
void SceneModuleMappingPlugin::configSceneModuleMap(const SceneModuleMap& modules) {
    for (const auto& [name, moduleData] : modules)
        registerSceneModule(name, moduleData);
}

void SceneModuleMappingPlugin::registerSceneModule(const QString& name,
                                                   const SceneModuleData::Ptr& moduleData) {
    if (!moduleData) return;
    // The name is written into the shared row, so its other holders see it too.
    moduleData->name = name;
    _modules[name] = moduleData;
}

SceneModuleData::Ptr SceneModuleMappingPlugin::getSceneModuleDataByName(const QString& name) const {
    return hasRegisterSceneModule(name) ? _modules.at(name) : nullptr;
}

}  // namespace orvel
