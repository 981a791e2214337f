/*
 * Hands the host a new player once the controllers of the listed exercise types are declared.
 */
#include "praxo/allInOne/LearningsImporter.h"

#include "praxo/allInOne/AllInOneApp.h"

namespace praxo {

// The list is included twice: here it gives the declarations, below it gives the calls.
#define EXERCISE_TYPE(folder)  \
    namespace folder {         \
    void declareControllers(); \
    }
#include "ExerciseTypes.inc"
#undef EXERCISE_TYPE

void LearningsImporter::declareControllers() {
#define EXERCISE_TYPE(folder) folder::declareControllers();
#include "ExerciseTypes.inc"
#undef EXERCISE_TYPE
}

std::shared_ptr<BaseApp> LearningsImporter::create() {
    declareControllers();
    return std::make_shared<AllInOneApp>();
}

}  // namespace praxo
