/*
 * Builds a play button from copies of two parts of a skin container, named so that getItem finds
 * them, and takes over its scale.
 */
#include "praxo/readAndDialogue/SoundController.h"

#include "praxo/common/view/SkinCopies.h"

namespace praxo::readAndDialogue {

SoundController::SoundController(const shellui::SUContainer& pattern) {
    const auto button = copyOfPlayButton(pattern);
    button->setName("btnPlay");
    const auto speaker = copyOf(*pattern.getItem<rt::MovieClip>("mcMic"));
    speaker->setName("mcMic");
    // Centred in whole units: a difference of 41 gives 20.
    speaker->setPosition(int(button->width() - speaker->width()) / 2,
                         int(button->height() - speaker->height()) / 2);
    addChild(button);
    addChild(speaker);
    setScale(pattern.scaleX());
}

}  // namespace praxo::readAndDialogue
