/*
 * Enters MinimalPairMatchUpBehavior in the caller's table under MINIMAL_PAIR_MATCH_UP, the key
 * that leads to it.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/minimalPairMatchUp/MinimalPairMatchUpBehavior.h"

namespace orvel::minimalPairMatchUp {

void declareModules(ModuleTable& table) {
    table.add<MinimalPairMatchUpBehavior>(SceneModuleNamesConst::MINIMAL_PAIR_MATCH_UP);
}

}  // namespace orvel::minimalPairMatchUp
