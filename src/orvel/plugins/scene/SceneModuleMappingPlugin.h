#pragma once

#include "orvel/core/OrvelPlugin.h"
#include "orvel/data/SceneModuleData.h"

namespace orvel {

/// The module table of an app. The rows are shared with whoever gave them.
class SceneModuleMappingPlugin : public OrvelPlugin {
public:
    explicit SceneModuleMappingPlugin(const SceneModuleMap& modules = {}) {
        configSceneModuleMap(modules);
    }

    void configSceneModuleMap(const SceneModuleMap& modules);
    /// It replaces the row of that id, and takes the id as its name. Null is ignored.
    void registerSceneModule(const QString& name, const SceneModuleData::Ptr& moduleData);
    bool hasRegisterSceneModule(const QString& name) const { return _modules.contains(name); }
    /// Null when there is none.
    SceneModuleData::Ptr getSceneModuleDataByName(const QString& name) const;

private:
    SceneModuleMap _modules;
};

}  // namespace orvel
