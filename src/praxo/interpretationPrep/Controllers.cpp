/*
 * Declares the preparation controller to ControllerClass under its class name.
 */
#include "praxo/interpretationPrep/InterpretationPrepController.h"

namespace praxo::interpretationPrep {

void declareControllers() {
    ControllerClass::declare<InterpretationPrepController>("InterpretationPrepController");
}

}  // namespace praxo::interpretationPrep
