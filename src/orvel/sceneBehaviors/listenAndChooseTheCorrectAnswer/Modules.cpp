/*
 * Adds the page with the list of questions to the module table, under the scene name
 * LISTEN_AND_CHOOSE_THE_CORRECT_ANSWER.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/listenAndChooseTheCorrectAnswer/ListenAndChooseTheCorrectAnswerBehavior.h"

namespace orvel::listenAndChooseTheCorrectAnswer {

void declareModules(ModuleTable& table) {
    table.add<ListenAndChooseTheCorrectAnswerBehavior>(
        SceneModuleNamesConst::LISTEN_AND_CHOOSE_THE_CORRECT_ANSWER);
}

}  // namespace orvel::listenAndChooseTheCorrectAnswer
