/*
 * Enters the two exercises of this namespace into the module table; both run on `DragBaseBehavior`
 * unchanged, and the numbered one is also given the name of the other.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/listenAndDrag/listenAndDrag/ListenAndDragBehavior.h"
#include "orvel/sceneBehaviors/listenAndDrag/listenAndNumber/ListenAndNumberBehavior.h"

namespace orvel::listenAndDrag {

void declareModules(ModuleTable& table) {
    table.add<ListenAndDragBehavior>(SceneModuleNamesConst::LISTEN_AND_DRAG);
    table.add<ListenAndNumberBehavior>(SceneModuleNamesConst::LISTEN_AND_NUMBER,
                                       SceneModuleNamesConst::LISTEN_AND_DRAG);
}

}  // namespace orvel::listenAndDrag
