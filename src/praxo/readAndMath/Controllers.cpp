/*
 * Registers ReadAndMathController under its name with ControllerClass.
 */
#include "praxo/readAndMath/ReadAndMathController.h"

namespace praxo::readAndMath {

void declareControllers() {
    ControllerClass::declare<ReadAndMathController>("ReadAndMathController");
}

}  // namespace praxo::readAndMath
