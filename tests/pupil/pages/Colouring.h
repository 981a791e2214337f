#pragma once

#include "pupil/Pupil.h"

namespace ways {

/// Taps the pencil of that slot of the tray, from 0.
void takePencil(scripted::Pupil& pupil, int slot);
/// One stroke to and fro over so much of the canvas, from its top.
void colourIn(scripted::Pupil& pupil, const scripted::Thing& canvas, double share = 1);

}  // namespace ways
