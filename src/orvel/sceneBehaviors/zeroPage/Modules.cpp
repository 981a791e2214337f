/*
 * Enters the zero page's behavior in the module table under its scene name, without a layout.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/zeroPage/ZeroPageBehavior.h"

namespace orvel::zeroPage {

void declareModules(ModuleTable& table) {
    table.add<ZeroPageBehavior>(SceneModuleNamesConst::ZERO_PAGE, ModuleTable::NO_LAYOUT);
}

}  // namespace orvel::zeroPage
