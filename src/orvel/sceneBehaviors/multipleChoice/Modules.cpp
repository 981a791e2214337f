/*
 * Enters MultipleChoiceBehavior in the caller's table under MULTIPLE_CHOICE, the key that leads to
 * it.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/multipleChoice/MultipleChoiceBehavior.h"

namespace orvel::multipleChoice {

void declareModules(ModuleTable& table) {
    table.add<MultipleChoiceBehavior>(SceneModuleNamesConst::MULTIPLE_CHOICE);
}

}  // namespace orvel::multipleChoice
