/*
 * Enters ListenAndChooseBehavior in the module table under LISTEN_AND_CHOOSE, marked NO_LAYOUT;
 * the behavior makes its question views in code.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/listenAndChoose/ListenAndChooseBehavior.h"

namespace orvel::listenAndChoose {

void declareModules(ModuleTable& table) {
    table.add<ListenAndChooseBehavior>(SceneModuleNamesConst::LISTEN_AND_CHOOSE,
                                       ModuleTable::NO_LAYOUT);
}

}  // namespace orvel::listenAndChoose
