#include "praxo/chooseByListening/ChooseByListeningController.h"

namespace praxo::chooseByListening {

void declareControllers() {
    ControllerClass::declare<ChooseByListeningController>("ChooseByListeningController");
}

}  // namespace praxo::chooseByListening
