/*
 * Declares four controllers to ControllerClass by name. Each string repeats its class name letter
 * for letter, including the single r in "Rearange".
 */
#include "praxo/letterRearrange/PromptControllers.h"

namespace praxo::letterRearrange {

void declareControllers() {
    ControllerClass::declare<LetterRearrangeBaseController>("LetterRearrangeBaseController");
    ControllerClass::declare<LetterRearangeSoundController>("LetterRearangeSoundController");
    ControllerClass::declare<LetterRearrangeImageController>("LetterRearrangeImageController");
    ControllerClass::declare<LetterRearrangeByOrderController>("LetterRearrangeByOrderController");
}

}  // namespace praxo::letterRearrange
