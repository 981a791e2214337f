/*
 * Adds the page for counting syllables to the module table, under the scene name LISTEN_AND_COUNT.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/listenAndCount/ListenAndCountBehavior.h"

namespace orvel::listenAndCount {

void declareModules(ModuleTable& table) {
    table.add<ListenAndCountBehavior>(SceneModuleNamesConst::LISTEN_AND_COUNT);
}

}  // namespace orvel::listenAndCount
