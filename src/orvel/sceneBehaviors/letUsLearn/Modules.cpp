/*
 * Enters the word card page in the module table under LETS_LEARN_ICON.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/letUsLearn/LetUsLearnBehavior.h"

namespace orvel::letUsLearn {

void declareModules(ModuleTable& table) {
    table.add<LetUsLearnBehavior>(SceneModuleNamesConst::LETS_LEARN_ICON);
}

}  // namespace orvel::letUsLearn
