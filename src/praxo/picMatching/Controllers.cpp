/*
 * Ties the three picture matching controllers to string names, which stay as they are when a class
 * is renamed.
 */
#include "praxo/picMatching/PartnerControllers.h"

namespace praxo::picMatching {

void declareControllers() {
    ControllerClass::declare<PicMatchingPicController>("PicMatchingPicController");
    ControllerClass::declare<PicMatchingWordController>("PicMatchingWordController");
    ControllerClass::declare<PicMatchingSoundController>("PicMatchingSoundController");
}

}  // namespace praxo::picMatching
