/*
 * Registers ReadAndDialogueController under the string of that same name with ControllerClass.
 */
#include "praxo/readAndDialogue/ReadAndDialogueController.h"

namespace praxo::readAndDialogue {

void declareControllers() {
    ControllerClass::declare<ReadAndDialogueController>("ReadAndDialogueController");
}

}  // namespace praxo::readAndDialogue
