/*
 * Registers the page with three columns of cards in the module table under LISTEN_AND_MATCH_1.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/listenAndMatchOne/ListenAndMatchOneBehavior.h"

namespace orvel::listenAndMatchOne {

void declareModules(ModuleTable& table) {
    table.add<ListenAndMatchOneBehavior>(SceneModuleNamesConst::LISTEN_AND_MATCH_1);
}

}  // namespace orvel::listenAndMatchOne
