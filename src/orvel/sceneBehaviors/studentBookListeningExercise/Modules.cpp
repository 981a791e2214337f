/*
 * Adds the listening exercise page behavior to the given module table, under the constant that
 * names its scene module.
 */
#include "orvel/sceneBehaviors/common/ModuleTable.h"
#include "orvel/sceneBehaviors/studentBookListeningExercise/StudentBookListeningExerciseBehavior.h"

namespace orvel::studentBookListeningExercise {

void declareModules(ModuleTable& table) {
    table.add<StudentBookListeningExerciseBehavior>(
        SceneModuleNamesConst::STUDENT_BOOK_LISTENING_EXERCISE);
}

}  // namespace orvel::studentBookListeningExercise
