#pragma once

#include "pupil/ways/Ways.h"

/// The list of course videos.
namespace ways {

/// From the lobby, until the list stands.
void openVideos(Pupil& pupil);
/// On the page in the middle, counted from 0.
Thing videoSlot(int place);
void selectVideo(Pupil& pupil, int place);
/// The selected one.
void downloadVideo(Pupil& pupil);
void startVideo(Pupil& pupil);
/// Calls the buttons of the player window first, if they are hidden.
void pressPlayerButton(Pupil& pupil, const QString& button);

}  // namespace ways
