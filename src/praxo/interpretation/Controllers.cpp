/*
 * Registers the three interpretation controllers under their class names as strings, so
 * declareControllers() has to run before one of them can be looked up by its name.
 */
#include "praxo/interpretation/InterpretationFTController.h"
#include "praxo/interpretation/InterpretationOralController.h"
#include "praxo/interpretation/InterpretationReadingController.h"

namespace praxo::interpretation {

void declareControllers() {
    ControllerClass::declare<InterpretationFTController>("InterpretationFTController");
    ControllerClass::declare<InterpretationOralController>("InterpretationOralController");
    ControllerClass::declare<InterpretationReadingController>("InterpretationReadingController");
}

}  // namespace praxo::interpretation
