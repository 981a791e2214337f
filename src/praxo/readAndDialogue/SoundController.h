#pragma once

#include "clientlib/shellui/SUContainer.h"

namespace praxo::readAndDialogue {

/// The small play button of a line: a copy of the skin's "btnPlay" and "mcMic" for a PromptPlayer.
class SoundController : public shellui::SUContainer {
public:
    explicit SoundController(const shellui::SUContainer& pattern);

    rt::DisplayObject::Ptr getItem(const QString& name) const override {
        return getChildByName(name);
    }
};

}  // namespace praxo::readAndDialogue
