/*
 * Enters the behaviour of this page in the module table under its module name.
 */
#include "orvel/sceneBehaviors/alphabet/AlphabetBehavior.h"
#include "orvel/sceneBehaviors/common/ModuleTable.h"

namespace orvel::alphabet {

void declareModules(ModuleTable& table) {
    table.add<AlphabetBehavior>(SceneModuleNamesConst::ALPHABET);
}

}  // namespace orvel::alphabet
