/*
 * Declares the matching controller under a name equal to its class name.
 */
#include "praxo/matching/MatchingBaseController.h"

namespace praxo::matching {

void declareControllers() {
    ControllerClass::declare<MatchingBaseController>("MatchingBaseController");
}

}  // namespace praxo::matching
