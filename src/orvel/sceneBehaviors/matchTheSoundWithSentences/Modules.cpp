/*
 * Registers one behavior under two scene names, so either name leads to the same page of horns and
 * sentences.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/matchTheSoundWithSentences/MatchTheSoundWithSentencesBehavior.h"

namespace orvel::matchTheSoundWithSentences {

void declareModules(ModuleTable& table) {
    table.add<MatchTheSoundWithSentencesBehavior>(
        SceneModuleNamesConst::MATCH_THE_SOUND_WITH_SENTENCES,
        SceneModuleNamesConst::MATCH_THE_SOUNDS_AND_PICTURES);
}

}  // namespace orvel::matchTheSoundWithSentences
