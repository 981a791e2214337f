/*
 * Makes new display objects that share the textures of a skin's single part.
 */
#include "praxo/common/view/SkinCopies.h"

namespace praxo {

rt::MovieClip::Ptr copyOf(const rt::MovieClip& clip) {
    std::vector<rt::Texture::Ptr> frames;
    for (int frame = 0; frame < clip.numFrames(); ++frame)
        frames.push_back(clip.frameTexture(frame));
    return std::make_shared<rt::MovieClip>(frames);
}

rt::Button::Ptr copyOfPlayButton(const shellui::ISUContainer& pattern) {
    const auto button = pattern.getItem<rt::Button>("btnPlay");
    // Only the up state of a button is taken over. If "btnPlay" is no button it must be an image,
    // since that second lookup is used unchecked.
    return std::make_shared<rt::Button>(button ? button->upTexture()
                                               : pattern.getItem<rt::Image>("btnPlay")->texture());
}

}  // namespace praxo
