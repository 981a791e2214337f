/*
 * Registers ReadingBaseController under its name with ControllerClass.
 */
#include "praxo/reading/ReadingBaseController.h"

namespace praxo::reading {

void declareControllers() {
    ControllerClass::declare<ReadingBaseController>("ReadingBaseController");
}

}  // namespace praxo::reading
