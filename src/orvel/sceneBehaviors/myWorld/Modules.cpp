/*
 * Registers MyWorldBehavior in the module table under the scene name MY_WORLD.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/myWorld/MyWorldBehavior.h"

namespace orvel::myWorld {

void declareModules(ModuleTable& table) {
    table.add<MyWorldBehavior>(SceneModuleNamesConst::MY_WORLD);
}

}  // namespace orvel::myWorld
