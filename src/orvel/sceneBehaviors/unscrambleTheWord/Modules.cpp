/*
 * Registers the page on which letters are put in order under its scene module name.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/unscrambleTheWord/UnscrambleTheWordBehavior.h"

namespace orvel::unscrambleTheWord {

void declareModules(ModuleTable& table) {
    table.add<UnscrambleTheWordBehavior>(SceneModuleNamesConst::UNSCRAMBLE_THE_WORD);
}

}  // namespace orvel::unscrambleTheWord
