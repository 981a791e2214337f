#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"

namespace orvel {

/// A page on which the pupil works, submits, and works again until all is right or she asks for the
/// answer. It owns the buttons, the count of submits, the checkmark and the feedback; a page
/// judges, takes back what is wrong and lays the answer out. Nothing is stored.
class FeedbackRound : public PageBehavior {
protected:
    /// The submits that can earn the checkmark.
    static constexpr int MAX_TRY_TIMES = 2;
    static constexpr double FADE_SECONDS = 1;

    /// False passes over a tap on the button, as while another finger holds something.
    virtual bool maySubmit() const { return true; }
    /// Shows the verdict on every part, and answers whether all are right.
    virtual bool judge() = 0;
    /// For the blink, and at its end.
    virtual void showWrong(bool) {}
    virtual void takeBackWrong() {}

    virtual void showCorrect();
    virtual void showUnCorrect();
    /// After showCorrect(), or on request. The buttons are out of the way by then.
    virtual void showAnswer(bool isCorrect) = 0;
    static QString closingSound(bool isCorrect) {
        return isCorrect ? Effect::FINISHED : Effect::SHOW_CORRECT;
    }

    void addSubmitAndShowAnswer();
    /// Makes mCheckmarkMovie, hidden and at its place in the shared layout.
    void addCheckmark(rt::Sprite& parent, bool isBig);
    bool earnsCheckmark() const { return mTryTimes <= MAX_TRY_TIMES; }
    /// On top of its parent, if she has earned it.
    void showCheckmark();
    /// "correct", the checkmark, and after 2 s the answer.
    void praise(PageSteps steps);
    void enableSubmit(bool isEnabled);
    void enableShowAnswer();

    void onReset(const rt::Value& restoreData) override;

    plumo::SUSButton::Ptr mSubmitBtn, mShowAnswerBtn;
    plumo::SUSkeletonMovie::Ptr mCheckmarkMovie;

private:
    void onSubmitTriggeredHandler();
    void onShowAnswerTriggeredHandler();
    void retireButtons();

    int mTryTimes = 0;
};

}  // namespace orvel
