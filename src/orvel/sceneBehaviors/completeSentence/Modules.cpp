/*
 * Registers the behavior in the table under the module name for sentences to complete.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/completeSentence/CompleteSentenceBehavior.h"

namespace orvel::completeSentence {

void declareModules(ModuleTable& table) {
    table.add<CompleteSentenceBehavior>(SceneModuleNamesConst::COMPLETE_THE_SENTENCES);
}

}  // namespace orvel::completeSentence
