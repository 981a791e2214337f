/*
 * Registers the page with two rows of pictures in the module table under its own name.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/listenAndMatch/ListenAndMatchBehavior.h"

namespace orvel::listenAndMatch {

void declareModules(ModuleTable& table) {
    table.add<ListenAndMatchBehavior>(SceneModuleNamesConst::ListenAndMatchBehavior);
}

}  // namespace orvel::listenAndMatch
