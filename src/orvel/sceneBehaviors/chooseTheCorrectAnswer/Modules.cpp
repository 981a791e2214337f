/*
 * Registers the behavior under its own module name and passes the click-and-choose name where a
 * module without a layout passes NO_LAYOUT.
 */
#include "orvel/sceneBehaviors/chooseTheCorrectAnswer/ChooseTheCorrectAnswerBehavior.h"
#include "orvel/sceneBehaviors/common/ModuleTable.h"

namespace orvel::chooseTheCorrectAnswer {

void declareModules(ModuleTable& table) {
    table.add<ChooseTheCorrectAnswerBehavior>(SceneModuleNamesConst::CHOOSE_THE_CORRECT_ANSWER,
                                              SceneModuleNamesConst::CLICK_AND_CHOOSE);
}

}  // namespace orvel::chooseTheCorrectAnswer
