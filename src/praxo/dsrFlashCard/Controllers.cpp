/*
 * Declares this exercise's controller class under the name "DsrFlashCardController".
 */
#include "praxo/dsrFlashCard/DsrFlashCardController.h"

namespace praxo::dsrFlashCard {

void declareControllers() {
    ControllerClass::declare<DsrFlashCardController>("DsrFlashCardController");
}

}  // namespace praxo::dsrFlashCard
