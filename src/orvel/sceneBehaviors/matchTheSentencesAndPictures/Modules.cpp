/*
 * Registers the three-column behavior, with its pictures and halves of sentences, in the module
 * table under a single scene name.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/matchTheSentencesAndPictures/MatchTheSentencesAndPicturesBehaviors.h"

namespace orvel::matchTheSentencesAndPictures {

void declareModules(ModuleTable& table) {
    table.add<MatchTheSentencesAndPicturesBehaviors>(
        SceneModuleNamesConst::MATCH_THE_SENTENCES_AND_PICTURES);
}

}  // namespace orvel::matchTheSentencesAndPictures
