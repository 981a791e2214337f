/*
 * Declares the listening controller under a name equal to its class name.
 */
#include "praxo/listeningTF/ListeningBaseController.h"

namespace praxo::listeningTF {

void declareControllers() {
    ControllerClass::declare<ListeningBaseController>("ListeningBaseController");
}

}  // namespace praxo::listeningTF
