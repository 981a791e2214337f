/*
 * Declares TypingController to ControllerClass under the name "TypingController".
 */
#include "praxo/typing/TypingController.h"

namespace praxo::typing {

void declareControllers() {
    ControllerClass::declare<TypingController>("TypingController");
}

}  // namespace praxo::typing
