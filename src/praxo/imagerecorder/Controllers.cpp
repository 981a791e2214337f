/*
 * Declares the sound controller of the image recorder under its string name.
 */
#include "praxo/imagerecorder/ImageRecorderSoundController.h"

namespace praxo::imagerecorder {

void declareControllers() {
    ControllerClass::declare<ImageRecorderSoundController>("ImageRecorderSoundController");
}

}  // namespace praxo::imagerecorder
