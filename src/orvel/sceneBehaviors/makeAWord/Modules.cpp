/*
 * Ties the name MAKE_A_WORD to MakeAWordBehavior in the table it is given.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/makeAWord/MakeAWordBehavior.h"

namespace orvel::makeAWord {

void declareModules(ModuleTable& table) {
    table.add<MakeAWordBehavior>(SceneModuleNamesConst::MAKE_A_WORD);
}

}  // namespace orvel::makeAWord
