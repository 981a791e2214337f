/*
 * Registers this scene's behaviour class in the module table it is given, under the scene's own
 * module name constant.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/matchTheSoundsAndPictures/MatchTheSoundsAndPicturesBehavior.h"

namespace orvel::matchTheSoundsAndPictures {

void declareModules(ModuleTable& table) {
    table.add<MatchTheSoundsAndPicturesBehavior>(
        SceneModuleNamesConst::MATCH_THE_SOUNDS_AND_PICTURES);
}

}  // namespace orvel::matchTheSoundsAndPictures
