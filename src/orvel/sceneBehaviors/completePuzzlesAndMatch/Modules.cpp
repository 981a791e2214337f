/*
 * Enters the page's behaviour in the module table it is given, under the name constant that
 * belongs to it.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/completePuzzlesAndMatch/CompletePuzzlesAndMatchBehavior.h"

namespace orvel::completePuzzlesAndMatch {

void declareModules(ModuleTable& table) {
    table.add<CompletePuzzlesAndMatchBehavior>(
        SceneModuleNamesConst::CompletePuzzlesAndMatchBehavior);
}

}  // namespace orvel::completePuzzlesAndMatch
