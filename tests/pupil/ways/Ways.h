#pragma once

#include "pupil/tablet/Tablet.h"

/// Ways through the app's screens, one pair of files for each area. Each is written once: a test
/// asserts on what it leaves behind, the tour saves the pictures that it looks at, and the restless
/// pupil starts where it ends.
namespace ways {

using scripted::Direction;
using scripted::Pupil;
using scripted::Tablet;
using scripted::Thing;

}  // namespace ways
