#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/uiComponents/OptionBlock.h"

namespace orvel::listenAndChoose {

/// An option, as a picture or as a word.
class ItemView : public OptionBlock {
public:
    using Ptr = std::shared_ptr<ItemView>;

    ItemView(QSizeF size, QuestionComponentVO::Ptr option)
        : OptionBlock(size), componentVO(std::move(option)) {
        isKey = componentVO->isKey;
    }

    const QuestionComponentVO::Ptr componentVO;

    virtual void showAsKey() { showRight(); }
    /// When the pupil has found it herself.
    virtual void play() {}
    void showError() {
        showWrong();
        setTouchable(false);
    }
};

}  // namespace orvel::listenAndChoose
