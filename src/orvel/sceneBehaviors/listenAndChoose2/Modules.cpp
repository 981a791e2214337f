/*
 * Adds this page class to the table of modules under its scene name, LISTEN_AND_CHOOSE2.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/listenAndChoose2/ListenAndChoose2Behavior.h"

namespace orvel::listenAndChoose2 {

void declareModules(ModuleTable& table) {
    table.add<ListenAndChoose2Behavior>(SceneModuleNamesConst::LISTEN_AND_CHOOSE2);
}

}  // namespace orvel::listenAndChoose2
