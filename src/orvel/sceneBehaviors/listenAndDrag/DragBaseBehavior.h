#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/listenAndDrag/PictureMover.h"
#include "orvel/sceneBehaviors/listenAndDrag/uiCompoents/RightAnswerView.h"
#include "orvel/sceneBehaviors/listenAndDrag/uiCompoents/SoundsContainerView.h"

namespace orvel::listenAndDrag {

/// The pupil puts each picture into the slot of its sound and submits, until all are right or she
/// asks for the answer.
class DragBaseBehavior : public PageBehavior {
protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;
    void onDestroy() override;

private:
    void initQuestion();
    void startArranging();
    void resetQuestion();
    void showCheckBtn();

    void onCheckBtnTriggeredHandler();
    void celebrate();
    void showAllRight();
    void answerTween();
    void onRightAnswerTouchHandler(const OptionView::Ptr& picture);
    void showRightAnswer();

    LADQuestionView::Ptr mPictureRow, mAnswerRow;
    std::shared_ptr<SoundsContainerView> mSoundRow;
    std::shared_ptr<RightAnswerView> mRightAnswerView;
    plumo::SUSButton::Ptr mCheckBtn, mShowAnswerBtn;
    plumo::SUSkeletonMovie::Ptr mCheckmark;
    int mSubmitCount = 0;
    /// While she arranges.
    std::optional<PictureMover> _mover;
    /// Of the solved row, the one that she played last.
    OptionView::Ptr _playedPicture;
};

}  // namespace orvel::listenAndDrag
