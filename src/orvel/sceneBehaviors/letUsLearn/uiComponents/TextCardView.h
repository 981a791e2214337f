/*
 * Declares the list card that carries a word and gives out its text field for sizing.
 */
#pragma once

#include "orvel/sceneBehaviors/letUsLearn/CardVO.h"
#include "orvel/sceneBehaviors/letUsLearn/uiComponents/CardView.h"

namespace orvel::letUsLearn {

class TextCardView : public CardView {
public:
    TextCardView();

    /// Once, when it is initialised.
    void setCardVO(const CardVO& card, bool isForTots);
    // Null until setCardVO() has run.
    const rt::TextField::Ptr& textField() const { return _textField; }

private:
    rt::TextField::Ptr _textField;
};

}  // namespace orvel::letUsLearn
