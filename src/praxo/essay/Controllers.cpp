/*
 * Declares the essay controllers to ControllerClass, each under a string equal to its class name.
 * The compiler does not compare string and type, so renaming a class leaves its key as it was, and
 * a new controller needs both its include and its line here.
 */
#include "praxo/essay/EssayLRWController.h"
#include "praxo/essay/EssayTPicController.h"
#include "praxo/essay/EssayTSoundController.h"
#include "praxo/essay/EssayTransController.h"
#include "praxo/essay/EssayWriteController.h"
#include "praxo/essay/SubjectiveEssayTNController.h"

namespace praxo::essay {

void declareControllers() {
    ControllerClass::declare<EssayTNController>("EssayTNController");
    ControllerClass::declare<EssayTPicController>("EssayTPicController");
    ControllerClass::declare<EssayTSoundController>("EssayTSoundController");
    ControllerClass::declare<EssayLRWController>("EssayLRWController");
    ControllerClass::declare<EssayTransController>("EssayTransController");
    ControllerClass::declare<EssayWriteController>("EssayWriteController");
    ControllerClass::declare<SubjectiveEssayTNController>("SubjectiveEssayTNController");
}

}  // namespace praxo::essay
