/*
 * Makes the page behavior available in the module table under its scene module name.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/sayTheWord/SayTheWordBehavior.h"

namespace orvel::sayTheWord {

void declareModules(ModuleTable& table) {
    table.add<SayTheWordBehavior>(SceneModuleNamesConst::SAY_THE_WORD);
}

}  // namespace orvel::sayTheWord
