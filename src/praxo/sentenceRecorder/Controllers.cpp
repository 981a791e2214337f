/*
 * Ties four controllers to names that equal their class names. The base class is among them, so it
 * can also be used by itself, without a prompt of the three others.
 */
#include "praxo/sentenceRecorder/PromptControllers.h"

namespace praxo::sentenceRecorder {

void declareControllers() {
    ControllerClass::declare<SentenceRecorderBaseController>("SentenceRecorderBaseController");
    ControllerClass::declare<SentenceRecorderSoundController>("SentenceRecorderSoundController");
    ControllerClass::declare<SentenceRecorderImageController>("SentenceRecorderImageController");
    ControllerClass::declare<SentenceRecorderOrderController>("SentenceRecorderOrderController");
}

}  // namespace praxo::sentenceRecorder
