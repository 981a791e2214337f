/*
 * Ties the name "ReadingTFController" to its class once declareControllers is called.
 */
#include "praxo/readingTF/ReadingTFController.h"

namespace praxo::readingTF {

void declareControllers() {
    ControllerClass::declare<ReadingTFController>("ReadingTFController");
}

}  // namespace praxo::readingTF
