/*
 * Registers the page under LISTENING_TRUE_OR_FALSE with NO_LAYOUT; it sets its cards at fixed
 * places by itself in onReady().
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/listeningTrueOrFalse/ListeningTrueOrFalseBehavior.h"

namespace orvel::listeningTrueOrFalse {

void declareModules(ModuleTable& table) {
    table.add<ListeningTrueOrFalseBehavior>(SceneModuleNamesConst::LISTENING_TRUE_OR_FALSE,
                                            ModuleTable::NO_LAYOUT);
}

}  // namespace orvel::listeningTrueOrFalse
