#pragma once

#include "orvel/data/SceneModuleData.h"
#include "orvel/data/SceneModuleNamesConst.h"
#include "orvel/plugins/behavior/SceneBehavior.h"

namespace orvel {

/// What the Modules.cpp of a family writes its rows into.
class ModuleTable {
public:
    /// For a page that builds its view in code.
    static inline const QString NO_LAYOUT;

    /// With the layout that is named like the id, or with another.
    template <class Behavior>
    void add(const QString& id) {
        add<Behavior>(id, id);
    }
    template <class Behavior>
    void add(const QString& id, const QString& layout) {
        rows[id] = std::make_shared<SceneModuleData>(
            objutil::ClassRef<SceneBehavior>::of<Behavior>(), layout);
    }

    SceneModuleMap rows;
};

}  // namespace orvel
