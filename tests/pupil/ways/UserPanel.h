#pragma once

#include "pupil/ways/Ways.h"

/// The pupil's own panel and what it leads to.
namespace ways {

/// From the lobby; it opens on "info".
void openUserPanel(Pupil& pupil);
/// "info", "login", "setting", or "about" behind the parents' gate.
void openTab(Pupil& pupil, const QString& tab);
void closeUserPanel(Pupil& pupil);

/// On the info tab, until she has pressed the button.
void rename(Pupil& pupil, const QString& name);
/// From the open panel.
void openFeedback(Pupil& pupil);
/// From the lobby, until a guest is there.
void logOut(Pupil& pupil);

/// From the lobby, through the gold panel and the parents' gate.
void openNetworkTest(Pupil& pupil);

}  // namespace ways
