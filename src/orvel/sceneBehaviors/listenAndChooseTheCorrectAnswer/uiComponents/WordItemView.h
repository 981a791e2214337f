#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/uiComponents/OptionBlock.h"

namespace orvel::listenAndChooseTheCorrectAnswer {

/// A word to pick.
class WordItemView : public OptionBlock {
public:
    using Ptr = std::shared_ptr<WordItemView>;

    static constexpr double FONT_SIZE = 40;

    WordItemView();

    /// Once it is initialised.
    void setCompomentVO(const QuestionComponentVO& option);
    void showRightWithTick();
    void showError();
};

}  // namespace orvel::listenAndChooseTheCorrectAnswer
