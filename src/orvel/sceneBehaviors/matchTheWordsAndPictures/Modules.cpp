/*
 * Enters the behaviour for matching words with pictures into the module table, so that the scene's
 * module name leads to it.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/matchTheWordsAndPictures/MatchTheWordsAndPicturesBehaviors.h"

namespace orvel::matchTheWordsAndPictures {

void declareModules(ModuleTable& table) {
    table.add<MatchTheWordsAndPicturesBehaviors>(
        SceneModuleNamesConst::MATCH_THE_WORDS_AND_PICTURES);
}

}  // namespace orvel::matchTheWordsAndPictures
