/*
 * Declares the paragraph recorder's controllers to ControllerClass, each under its own class name,
 * so the strings must match those that callers use.
 */
#include "praxo/pararecorder/SoundControllers.h"

namespace praxo::pararecorder {

void declareControllers() {
    ControllerClass::declare<ParaRecorderBaseController>("ParaRecorderBaseController");
    ControllerClass::declare<ParaRecorderSoundController>("ParaRecorderSoundController");
    ControllerClass::declare<ParaRecorderSoundController2>("ParaRecorderSoundController2");
}

}  // namespace praxo::pararecorder
