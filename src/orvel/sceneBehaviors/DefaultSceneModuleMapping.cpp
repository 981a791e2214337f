/*
 * Collects the rows of the debug scene and of each listed family into one table on the first call,
 * and hands out copies of it.
 */
#include "orvel/sceneBehaviors/DefaultSceneModuleMapping.h"

#include "orvel/sceneBehaviors/DebugTestSceneBehavior.h"
#include "orvel/sceneBehaviors/common/ModuleTable.h"

namespace orvel {

// The list is included twice: here it declares each family's declareModules, in map() it calls
// them. A family in the list must define that function.
#define SCENE_FAMILY(family)                 \
    namespace family {                       \
    void declareModules(ModuleTable& table); \
    }
#include "SceneFamilies.inc"
#undef SCENE_FAMILY

SceneModuleMap DefaultSceneModuleMapping::map() {
    static const SceneModuleMap rows = [] {
        ModuleTable table;
        table.add<DebugTestSceneBehavior>(DebugTestSceneBehavior::MODULE_ID,
                                          ModuleTable::NO_LAYOUT);
#define SCENE_FAMILY(family) family::declareModules(table);
#include "SceneFamilies.inc"
#undef SCENE_FAMILY
        return table.rows;
    }();
    return rows;
}

}  // namespace orvel
