#pragma once

#include "pupil/ways/Ways.h"

namespace ways {

/// Starts the app, or starts it anew, and waits until the lobby stands. On a new tablet she is a
/// guest.
void openApp(Tablet& tablet);

/// Nothing lies over the lobby, and it takes touches.
bool isInLobby(const Pupil& pupil);
void waitForLobby(Pupil& pupil);

/// Waits for the gate and swipes as it asks.
void passParentGate(Pupil& pupil);

}  // namespace ways
