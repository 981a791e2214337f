/*
 * Registers the drum page under LISTEN_AND_DRUM and hands the table LISTEN_AND_COUNT as a second
 * name with it.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/listenAndDrum/ListenAndDrumBehavior.h"

namespace orvel::listenAndDrum {

void declareModules(ModuleTable& table) {
    table.add<ListenAndDrumBehavior>(SceneModuleNamesConst::LISTEN_AND_DRUM,
                                     SceneModuleNamesConst::LISTEN_AND_COUNT);
}

}  // namespace orvel::listenAndDrum
