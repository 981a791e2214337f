#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/controls/Button.h"
#include "runtime/display/MovieClip.h"

// For parts that a skin has once, and an exercise needs for each of its lines.
namespace praxo {

/// Another clip with the same frames.
rt::MovieClip::Ptr copyOf(const rt::MovieClip& clip);

/// A button with the face of the pattern's "btnPlay", which is a button or an image.
rt::Button::Ptr copyOfPlayButton(const shellui::ISUContainer& pattern);

}  // namespace praxo
