/*
 * Declares the flash card controller under its name as a string.
 */
#include "praxo/flashCard/FlashCardController.h"

namespace praxo::flashCard {

void declareControllers() {
    ControllerClass::declare<FlashCardController>("FlashCardController");
}

}  // namespace praxo::flashCard
