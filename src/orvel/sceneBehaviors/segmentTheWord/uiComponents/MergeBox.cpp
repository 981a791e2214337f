/*
 * Hides a run of boxes and stretches over their span until takeApart() shows them again.
 */
#include "orvel/sceneBehaviors/segmentTheWord/uiComponents/MergeBox.h"

namespace orvel::segmentTheWord {

constexpr double INSET = 2;

// There must be at least one box, as the first and last give the span.
void MergeBox::cover(const std::vector<AnswerBox::Ptr>& boxes) {
    _covered = boxes;
    for (const AnswerBox::Ptr& box : boxes)
        box->setVisible(false);
    const AnswerBox &first = *boxes.front(), &last = *boxes.back();
    setX(first.x());
    setScaleY(first.scaleY());
    // Boxes from 0 to 300 give a width of 298.
    stretchTo(last.x() + last.width() - first.x() - INSET);
    first.parent()->addChildAt(rt::shared(this), 0);
}

void MergeBox::takeApart() {
    for (const AnswerBox::Ptr& box : std::exchange(_covered, {}))
        box->setVisible(true);
    removeFromParent(true);
}

}  // namespace orvel::segmentTheWord
