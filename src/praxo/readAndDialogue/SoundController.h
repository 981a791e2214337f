#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/display/MovieClip.h"

namespace praxo::readAndDialogue {

/// Another clip with the frames of one in the skin.
rt::MovieClip::Ptr copyOf(const rt::MovieClip& clip);

/// The small play button of a line: a copy of the skin's "btnPlay" and "mcMic" for a PromptPlayer.
class SoundController : public shellui::SUContainer {
public:
    explicit SoundController(const shellui::SUContainer& pattern);

    rt::DisplayObject::Ptr getItem(const QString& name) const override {
        return getChildByName(name);
    }
};

}  // namespace praxo::readAndDialogue
