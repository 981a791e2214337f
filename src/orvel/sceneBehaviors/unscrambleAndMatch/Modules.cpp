/*
 * Enters the unscramble-and-match behavior in the module table under the name of its scene module.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/unscrambleAndMatch/UnscrambleAndMatchBehavior.h"

namespace orvel::unscrambleAndMatch {

void declareModules(ModuleTable& table) {
    table.add<UnscrambleAndMatchBehavior>(SceneModuleNamesConst::UNSCRAMBLE_AND_MATCH);
}

}  // namespace orvel::unscrambleAndMatch
