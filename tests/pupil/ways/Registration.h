#pragma once

#include "pupil/ways/Ways.h"

namespace ways {

inline const QString NEW_PASSWORD = "kite2015";

/// From the lobby of a guest.
void openRegistration(Pupil& pupil);
/// The first step, up to the second.
void chooseCharacter(Pupil& pupil, const QString& who = "rivi", const QString& name = "小星星");
/// What the picture on the second step says.
QString pictureCode(Tablet& tablet);
void fillPasswords(Pupil& pupil, const QString& code);
/// Both steps; answers the account number that the third shows.
QString registerPupil(Tablet& tablet);

/// On the popup of an account without a character.
void completeAvatar(Pupil& pupil, const QString& who = "sedo", const QString& name = "小龙");

}  // namespace ways
