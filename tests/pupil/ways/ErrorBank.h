#pragma once

#include "pupil/ways/Ways.h"

/// From the lobby through the error bank and its history into a practice.
namespace ways {

/// Has mistakes in two courses, and in more units than the wheel holds.
inline const QString OFTEN_WRONG = "20150005";

/// At the school, as if she had never answered anything.
void forgetAnswers(Tablet& tablet, const QString& account);

/// Until the wheel, or the page without one, takes touches.
void openErrorBank(Pupil& pupil);
void waitForErrorBank(Pupil& pupil);
/// That of a slot, clockwise from 0 at the top.
Thing monster(int slot);

/// From the error bank. The help that opens at the first visit is closed.
void openHistory(Pupil& pupil);
/// Of the page in the middle.
Thing historyTile(const QString& unitName);

}  // namespace ways
