#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/uiComponents/OptionBlock.h"

namespace orvel::listenAndDrag {

class OptionContainerView;

/// The picture of a question.
class OptionView : public OptionBlock {
public:
    using Ptr = std::shared_ptr<OptionView>;

    OptionView(QuestionVO::Ptr question, OptionContainerView& home);

    const QuestionVO::Ptr data;
    /// Its slot in the row of pictures.
    OptionContainerView& ownerContainer;

    void addToTarget(OptionContainerView& slot);
    void goHome() { addToTarget(ownerContainer); }
    bool isSkeletonPlaying() const { return picture()->isPlaying(); }

protected:
    void onInit() override;
};

}  // namespace orvel::listenAndDrag
