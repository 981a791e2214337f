#pragma once

#include "pupil/ways/Ways.h"

namespace ways {

/// On the search page of the join popup or of the guidance.
void searchClass(Pupil& pupil, const QString& number);
/// The same, and on until the page with the class has gone.
void joinClass(Pupil& pupil, const QString& number);
/// On the guidance's search page, up to the lobby.
void skipGuidance(Pupil& pupil);

/// From the lobby.
void openClassList(Tablet& tablet);
void openRewards(Pupil& pupil);
/// A flower by its place on the screen: 1 to 5 are whole.
Thing flower(int place);

}  // namespace ways
