/*
 * Declares five choice controllers under names equal to their class names. The names are plain
 * strings, apart from the types, so renaming a class does not change the name it is declared
 * under.
 */
#include "praxo/multiChoice/MultiChoiceMultiWordController.h"
#include "praxo/multiChoice/SingleChoiceControllers.h"

namespace praxo::multiChoice {

void declareControllers() {
    ControllerClass::declare<MultiChoiceImgController>("MultiChoiceImgController");
    ControllerClass::declare<MultiChoiceWordController>("MultiChoiceWordController");
    ControllerClass::declare<MultiChoiceWordHtmlController>("MultiChoiceWordHtmlController");
    ControllerClass::declare<MultiChoiceMultiWordController>("MultiChoiceMultiWordController");
    ControllerClass::declare<TFController>("TFController");
}

}  // namespace praxo::multiChoice
