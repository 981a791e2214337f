#pragma once

#include "pupil/ways/Lobby.h"

namespace ways {

inline const QString PASSWORD = "hello123";  // of every pupil of the school

/// Opens the app on a new tablet and signs in: the beginning of most ways. It ends in the lobby,
/// over which a panel may lie for a pupil with invitations or without a character.
void openAppAs(Tablet& tablet, const QString& account = "20150001");

/// From the lobby of a guest.
void openLogin(Pupil& pupil);
void fillLogin(Pupil& pupil, const QString& account, const QString& password = PASSWORD);
/// On the open login panel, until it has gone.
void signIn(Pupil& pupil, const QString& account, const QString& password = PASSWORD);
/// The same with a phone number that several children have; they count from 0.
void signInAsChild(Pupil& pupil, const QString& phone, int child);

}  // namespace ways
