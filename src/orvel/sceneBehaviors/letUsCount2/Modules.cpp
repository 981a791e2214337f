/*
 * Registers the page behaviour of this namespace in the module table under the name LET_US_COUNT2.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/letUsCount2/LetUsCount2Behavior.h"

namespace orvel::letUsCount2 {

void declareModules(ModuleTable& table) {
    table.add<LetUsCount2Behavior>(SceneModuleNamesConst::LET_US_COUNT2);
}

}  // namespace orvel::letUsCount2
