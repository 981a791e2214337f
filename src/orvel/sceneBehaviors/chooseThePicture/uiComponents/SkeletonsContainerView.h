#pragma once

#include "orvel/sceneBehaviors/chooseThePicture/uiComponents/SkeletonItemView.h"
#include "orvel/sceneBehaviors/common/utils/Tries.h"

namespace orvel::chooseThePicture {

/// The row of pictures. Once the answer is shown, a tap plays any of them.
class SkeletonsContainerView : public PageView {
public:
    using Ptr = std::shared_ptr<SkeletonsContainerView>;

    explicit SkeletonsContainerView(std::vector<QuestionComponentVO::Ptr> chooseVos)
        : _chooseVos(std::move(chooseVos)) {}

    /// Unanswered, and in a new order.
    void reset();

protected:
    void onInit() override;

private:
    void followFinger();
    void onReleased(SkeletonItemView& option);
    void judge(SkeletonItemView& option);
    void reveal(bool wasRight);
    void freeOptions();

    const std::vector<QuestionComponentVO::Ptr> _chooseVos;
    Tries _tries{_chooseVos.size()};
    /// From left to right.
    std::vector<SkeletonItemView::Ptr> _options;
    bool _isAnswerShown = false;
    rt::FingerFollower _finger;
};

}  // namespace orvel::chooseThePicture
