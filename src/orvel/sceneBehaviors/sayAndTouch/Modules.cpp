/*
 * Registers the behaviour of the say-and-touch scene in the module table, with NO_LAYOUT for its
 * layout.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/sayAndTouch/SayAndTouchBehavior.h"

namespace orvel::sayAndTouch {

void declareModules(ModuleTable& table) {
    table.add<SayAndTouchBehavior>(SceneModuleNamesConst::SAY_AND_TOUCH, ModuleTable::NO_LAYOUT);
}

}  // namespace orvel::sayAndTouch
