/*
 * Enters the behavior for building sentences in the module table, under the scene name that
 * selects it.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/unscrambleTheSentence/UnscrambleTheSentenceBehavior.h"

namespace orvel::unscrambleTheSentence {

void declareModules(ModuleTable& table) {
    table.add<UnscrambleTheSentenceBehavior>(SceneModuleNamesConst::UNSCRAMBLE_THE_SENTENCE);
}

}  // namespace orvel::unscrambleTheSentence
