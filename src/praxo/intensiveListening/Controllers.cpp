/*
 * Declares the dictation controller to ControllerClass under its own name as a string.
 */
#include "praxo/intensiveListening/IntensiveListeningBaseController.h"

namespace praxo::intensiveListening {

void declareControllers() {
    ControllerClass::declare<IntensiveListeningBaseController>("IntensiveListeningBaseController");
}

}  // namespace praxo::intensiveListening
