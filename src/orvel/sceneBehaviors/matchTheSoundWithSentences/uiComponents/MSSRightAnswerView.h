/*
 * Hands the base class the first answer row, 900 by 100 at (62, 160), with the step to the next.
 */
#pragma once

#include "orvel/sceneBehaviors/pointMatching/uiComponents/RightAnswerBgView.h"

namespace orvel::matchTheSoundWithSentences {

/// A white row for each sentence.
class MSSRightAnswerView : public pointMatching::RightAnswerBgView {
public:
    // Public because the behavior centres its answer horn in this height.
    static constexpr double ItemBgHeight = 100;

    MSSRightAnswerView(int questionNum, QPointF step)
        : RightAnswerBgView(questionNum, FIRST_ROW, step) {}

private:
    static constexpr QRectF FIRST_ROW{62, 160, 900, ItemBgHeight};
};

}  // namespace orvel::matchTheSoundWithSentences
