/*
 * Ties the read-aloud controller to the string name it is declared under.
 */
#include "praxo/readAloud/ReadAloudController.h"

namespace praxo::readAloud {

void declareControllers() {
    ControllerClass::declare<ReadAloudController>("ReadAloudController");
}

}  // namespace praxo::readAloud
