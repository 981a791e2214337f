#pragma once

#include "pupil/ways/Ways.h"

#include <vector>

/// Short cuts past the login and the lists, straight into a run. The package is downloaded first.
/// Each ends as the host begins to load the player; the run ends in the lobby.
namespace ways {

/// Opens the app if it is not open, and signs in without the login panel; a guest stays one with
/// the empty account.
void signInAtOnce(Tablet& tablet, const QString& account = "20150001");

/// All exercises of the package from where she left off, or only these, in this order.
void startPractice(Tablet& tablet, int packageId, const std::vector<int>& exerciseIds = {});
/// The package must be part of a homework that she was given.
void startHomework(Tablet& tablet, int packageId);
/// What she has still wrong in that unit.
void startErrorBank(Tablet& tablet, int unitId);

/// Whether the host runs a sub-app.
bool isInRun();

}  // namespace ways
