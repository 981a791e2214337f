#pragma once

#include "orvel/sceneBehaviors/matching/uiComponents/MatchSentenceItemView.h"

namespace orvel::completePuzzlesAndMatch {

constexpr double NAME_FONT_SIZE = 30;

/// A question's name as the right end of a line. A reset hides it.
class PuzzleTextItemView : public matching::MatchSentenceItemView {
public:
    void resetStatus() override {
        MatchSentenceItemView::resetStatus();
        setVisible(false);
    }

protected:
    QString textOf(const QuestionVO& question) const override { return question.name; }
    void onInitChildren() override {
        MatchSentenceItemView::onInitChildren();
        setFontSize(NAME_FONT_SIZE);
    }
};

}  // namespace orvel::completePuzzlesAndMatch
