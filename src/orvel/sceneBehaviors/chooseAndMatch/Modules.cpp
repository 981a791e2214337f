/*
 * Enters the page's behaviour in the module table under CHOOSE_AND_MATCH, with
 * UNSCRAMBLE_AND_MATCH given as second name.
 */
#include "orvel/sceneBehaviors/chooseAndMatch/ChooseAndMatchBehavior.h"
#include "orvel/sceneBehaviors/common/ModuleTable.h"

namespace orvel::chooseAndMatch {

void declareModules(ModuleTable& table) {
    table.add<ChooseAndMatchBehavior>(SceneModuleNamesConst::CHOOSE_AND_MATCH,
                                      SceneModuleNamesConst::UNSCRAMBLE_AND_MATCH);
}

}  // namespace orvel::chooseAndMatch
