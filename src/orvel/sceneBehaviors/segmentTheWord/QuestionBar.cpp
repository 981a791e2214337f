/*
 * Lays the letters out at their starting places and moves a dragged group as one. It needs the
 * answer boxes' positions, so the answer row must be laid out first.
 */
#include "orvel/sceneBehaviors/segmentTheWord/QuestionBar.h"

#include "plumo/UIHelper.h"

namespace orvel::segmentTheWord {

void QuestionBar::reset(const LetterGroup::List& groups, const std::vector<double>& designX,
                        double totalWidth) {
    firstX = endX = plumo::UIHelper::half(totalWidth - PITCH * double(designX.size()));
    for (const auto& group : groups)
        for (const Letter::Ptr& letter : group->letters) {
            letter->originX = firstX + PITCH * letter->globalIndex;
            letter->correctX = firstX + PITCH * letter->correctIndex;
            // Taken at the starting index, which keeps the group's gaps as box distances.
            letter->designX = designX[letter->globalIndex];
            letter->placeAt({letter->originX, 0});
            letter->removeHighLight();
            addChild(letter);
            endX = std::max(endX, letter->originX + Letter::SIZE * letter->scaleX());
        }
}

void QuestionBar::moveAllRelate(const Letter& activeLetter, QPointF point) {
    // With the active letter's box at 200 and another's at 290, a point at 300 puts the other at
    // 390.
    for (const Letter::Ptr& letter : activeLetter.group->letters)
        letter->setPosition(point.x() + letter->designX - activeLetter.designX, point.y());
}

}  // namespace orvel::segmentTheWord
