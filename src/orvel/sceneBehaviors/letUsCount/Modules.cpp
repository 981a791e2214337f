/*
 * Enters the counting page in the module table under the LET_US_COUNT name.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/letUsCount/LetUsCountBehavior.h"

namespace orvel::letUsCount {

void declareModules(ModuleTable& table) {
    table.add<LetUsCountBehavior>(SceneModuleNamesConst::LET_US_COUNT);
}

}  // namespace orvel::letUsCount
