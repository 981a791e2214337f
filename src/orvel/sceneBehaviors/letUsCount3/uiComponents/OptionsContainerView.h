#pragma once

#include "orvel/sceneBehaviors/letUsCount3/uiComponents/OptionView.h"

namespace orvel::letUsCount3 {

/// The row of number cards: a wrong one drops away, and the right one takes the row with it.
class OptionsContainerView : public PageView {
public:
    static inline const QString RIGHT_ANSWER_CHOSEN = "RIGHT_ANSWER_CHOSEN";
    /// The row has gone.
    static inline const QString AFTER_RIGHT_ANSWER_CHOSEN = "AFTER_RIGHT_ANSWER_CHOSEN";
    static inline const QString WRONG_ANSWER_CHOSEN = "WRONG_ANSWER_CHOSEN";

    /// In a new order each time.
    void setComponentVOs(const std::vector<QuestionComponentVO::Ptr>& components);

private:
    void addCard(const QuestionComponentVO& component);
    void takeRight(OptionView& card);
    void dropWrong(const OptionView::Ptr& card);

    bool _isSolved = false;
};

}  // namespace orvel::letUsCount3
