#pragma once

#include "orvel/sceneBehaviors/completePuzzlesAndMatch/uiComponent/PuzzleImageItemView.h"
#include "pupil/pages/Pages.h"

/// On the pages where she chooses words, joins halves and searches a grid.
namespace ways {

/// The box over the gap of that question.
Thing choiceBox(int question);
/// In the list that is open.
Thing listOption(bool isKey);

/// From the top down.
std::vector<orvel::completePuzzlesAndMatch::PuzzleImageItemView::Ptr> puzzleSlots(
    const Pupil& pupil);
/// Where a half of that side is taken.
QRectF sideOf(const rt::DisplayObject& slot, orvel::completePuzzlesAndMatch::Side side);

/// Taps through the k-th word of the grid.
void findWord(const Reading& page, size_t k);

}  // namespace ways
