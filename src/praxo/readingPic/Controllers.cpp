/*
 * Ties the name "ReadingPicController" to its class once declareControllers is called.
 */
#include "praxo/readingPic/ReadingPicController.h"

namespace praxo::readingPic {

void declareControllers() {
    ControllerClass::declare<ReadingPicController>("ReadingPicController");
}

}  // namespace praxo::readingPic
