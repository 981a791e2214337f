/*
 * Registers the page with the sentence wheels in the module table under MAKE_A_SENTENCE.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/makeASentence/MakeASentenceBehavior.h"

namespace orvel::makeASentence {

void declareModules(ModuleTable& table) {
    table.add<MakeASentenceBehavior>(SceneModuleNamesConst::MAKE_A_SENTENCE);
}

}  // namespace orvel::makeASentence
