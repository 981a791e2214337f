#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/letUsCount2/uiComponents/TextBtnView.h"

namespace orvel::letUsCount2 {

/// The card of one group. When all of the group are counted it rises and offers two numbers.
class Count2CheckView : public PageView {
public:
    using Ptr = std::shared_ptr<Count2CheckView>;

    /// Sent before the card counts as answered.
    static inline const QString RIGHT_CHOOSE = "RIGHT_CHOOSE";
    static inline const QString WRONG_CHOOSE = "WRONG_CHOOSE";

    /// Once, when it is initialised.
    void setQuestionComponentVO(const QuestionComponentVO& component);
    const SoundObject::Ptr& answerSound() const { return mSound; }
    /// Also after a wrong choice.
    bool hasBeenCheckedRight() const { return mHasBeenCheckedRight; }

    /// Answers whether that was the last of the group.
    bool addCount();
    void moveTheRightToCenter();
    void reset();

protected:
    void onInit() override;

private:
    void showPicture(const QString& path);
    void choose(TextBtnView& button);
    void updateTextBtnNumber();
    void showUp();
    void showDown();

    std::array<TextBtnView::Ptr, 2> mTextBtns;
    SoundObject::Ptr mCardSound, mSound;
    int mCorrectNum = 0;
    int mCurCount = 0;
    bool mHasBeenCheckedRight = false;
};

}  // namespace orvel::letUsCount2
