/*
 * Enters the colouring page in the module table under its scene module name.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/letUsColor/LetUsColorBehavior.h"

namespace orvel::letUsColor {

void declareModules(ModuleTable& table) {
    table.add<LetUsColorBehavior>(SceneModuleNamesConst::LET_US_COLOR);
}

}  // namespace orvel::letUsColor
