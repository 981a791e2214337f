/*
 * Registers the page behaviour of this namespace in the module table under the name LET_US_COUNT3.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/letUsCount3/LetUsCount3Behavior.h"

namespace orvel::letUsCount3 {

void declareModules(ModuleTable& table) {
    table.add<LetUsCount3Behavior>(SceneModuleNamesConst::LET_US_COUNT3);
}

}  // namespace orvel::letUsCount3
