/*
 * Registers the behavior under its module name, which chooseTheCorrectAnswer also passes as its
 * second argument.
 */
#include "orvel/sceneBehaviors/clickAndChoose/ClickAndChooseBehavior.h"
#include "orvel/sceneBehaviors/common/ModuleTable.h"

namespace orvel::clickAndChoose {

void declareModules(ModuleTable& table) {
    table.add<ClickAndChooseBehavior>(SceneModuleNamesConst::CLICK_AND_CHOOSE);
}

}  // namespace orvel::clickAndChoose
