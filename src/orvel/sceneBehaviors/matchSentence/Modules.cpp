/*
 * Registers the behavior for cut sentences in the module table, under a single scene name.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/matchSentence/MatchSentenceBehavior.h"

namespace orvel::matchSentence {

void declareModules(ModuleTable& table) {
    table.add<MatchSentenceBehavior>(SceneModuleNamesConst::MATCH_SENTENCE);
}

}  // namespace orvel::matchSentence
