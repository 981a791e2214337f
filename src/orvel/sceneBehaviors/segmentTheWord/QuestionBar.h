#pragma once

#include "orvel/sceneBehaviors/segmentTheWord/LetterGroup.h"

namespace orvel::segmentTheWord {

/// The row that the letters start from. They stay its children wherever they go.
class QuestionBar : public rt::Sprite {
public:
    /// `designX` has the x of every answer box.
    void reset(const LetterGroup::List& groups, const std::vector<double>& designX,
               double totalWidth);
    /// Puts the letter at the point, and the rest of its group as far from it as their boxes are.
    void moveAllRelate(const Letter& activeLetter, QPointF point);

    /// Where the letters at home begin and end.
    double firstX = 0, endX = 0;

private:
    static constexpr double PITCH = Letter::SIZE - 20;
};

}  // namespace orvel::segmentTheWord
