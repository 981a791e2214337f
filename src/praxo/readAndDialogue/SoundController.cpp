#include "praxo/readAndDialogue/SoundController.h"

#include "runtime/controls/Button.h"

namespace praxo::readAndDialogue {

rt::MovieClip::Ptr copyOf(const rt::MovieClip& clip) {
    std::vector<rt::Texture::Ptr> frames;
    for (int i = 0; i < clip.numFrames(); ++i)
        frames.push_back(clip.frameTexture(i));
    return std::make_shared<rt::MovieClip>(frames);
}

SoundController::SoundController(const shellui::SUContainer& pattern) {
    const auto image = pattern.getItem<rt::Image>("btnPlay");
    const auto button = std::make_shared<rt::Button>(
        image ? image->texture() : pattern.getItem<rt::Button>("btnPlay")->upTexture());
    button->setName("btnPlay");
    const auto speaker = copyOf(*pattern.getItem<rt::MovieClip>("mcMic"));
    speaker->setName("mcMic");
    speaker->setPosition(int(button->width() - speaker->width()) / 2,
                         int(button->height() - speaker->height()) / 2);
    addChild(button);
    addChild(speaker);
    setScale(pattern.scaleX());
}

}  // namespace praxo::readAndDialogue
