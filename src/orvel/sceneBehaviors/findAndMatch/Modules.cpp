/*
 * Registers the search and matching behavior in the table under its module name.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/findAndMatch/FindAndMatchBehavior.h"

namespace orvel::findAndMatch {

void declareModules(ModuleTable& table) {
    table.add<FindAndMatchBehavior>(SceneModuleNamesConst::FIND_AND_MATCH);
}

}  // namespace orvel::findAndMatch
