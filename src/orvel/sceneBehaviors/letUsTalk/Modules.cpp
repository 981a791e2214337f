/*
 * Enters the dialogue page in the module table under LET_US_TALK.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/letUsTalk/LetUsTalkBehavior.h"

namespace orvel::letUsTalk {

void declareModules(ModuleTable& table) {
    table.add<LetUsTalkBehavior>(SceneModuleNamesConst::LET_US_TALK);
}

}  // namespace orvel::letUsTalk
