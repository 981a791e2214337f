#pragma once

#include "clientlib/sound/SoundManager.h"
#include "runtime/display/Texture.h"

namespace praxo::cloze2 {

/// What a gap and its options are made of.
struct ClozeResources {
    rt::Texture::Ptr calloutDown, calloutUp, calloutRight;  // closed, open, settled
    rt::Texture::Ptr right;
    rt::Texture::Ptr calloutItem, calloutItemSelected;
    std::shared_ptr<SoundManager> sounds;
};

}  // namespace praxo::cloze2
