/*
 * Runs the round of submit, verdict and feedback for pages that supply judge() and showAnswer(). A
 * right submit retires the buttons, praises, and lays out the answer two seconds later; a wrong
 * one blinks, then enables the answer button and lets the page take back what is wrong. Both the
 * buttons and the checkmark have to be added before the first reset, which uses them without a
 * check.
 */
#include "orvel/sceneBehaviors/common/FeedbackRound.h"

#include "clientlib/shellui/Controls.h"
#include "plumo/UIHelper.h"

namespace orvel {

using plumo::UIHelper;

constexpr double PRAISE_SECONDS = 2;

void FeedbackRound::addSubmitAndShowAnswer() {
    mSubmitBtn = addSubmitButton([this] { onSubmitTriggeredHandler(); });
    mShowAnswerBtn = addShowAnswerButton([this] { onShowAnswerTriggeredHandler(); });
    enableSubmit(false);
    UIHelper::btnDisable(mShowAnswerBtn.get());
}

void FeedbackRound::addCheckmark(rt::Sprite& parent, bool isBig) {
    SceneHelperPlugin& helper = *mSceneHelperPlugin;
    mCheckmarkMovie = isBig ? helper.createSceneCommonComponentItem_checkmark_big_movie(false)
                            : helper.createSceneCommonComponentItem_checkmark_movie(false);
    mCheckmarkMovie->setVisible(false);
    mCheckmarkMovie->setTouchable(false);
    parent.addChild(mCheckmarkMovie);
}

void FeedbackRound::enableSubmit(bool isEnabled) {
    shellui::setUsable(mSubmitBtn, isEnabled);
}

void FeedbackRound::enableShowAnswer() {
    UIHelper::btnEnable(mShowAnswerBtn.get());
}

void FeedbackRound::retireButtons() {
    mSubmitBtn->setVisible(false);
    UIHelper::btnDisable(mShowAnswerBtn.get());
}

void FeedbackRound::onSubmitTriggeredHandler() {
    // Asked before anything else, so that a tap passed over costs no try and stops no sound.
    if (!maySubmit()) return;
    // Ends feedback that is still running, whose later steps would otherwise act on the new state.
    cancelSteps();
    oneSound().stop();
    ++mTryTimes;
    // After a wrong submit the button stays disabled until the page calls enableSubmit(true).
    enableSubmit(false);
    if (!judge()) return showUnCorrect();
    retireButtons();
    showCorrect();
}

void FeedbackRound::onShowAnswerTriggeredHandler() {
    cancelSteps();
    oneSound().stop();
    retireButtons();
    showAnswer(false);
}

void FeedbackRound::showCorrect() {
    praise(steps().lockApp());
}

void FeedbackRound::showCheckmark() {
    // The count already includes the submit just judged: a right second one shows the checkmark, a
    // third does not.
    if (!earnsCheckmark()) return;
    mCheckmarkMovie->parent()->addChild(mCheckmarkMovie);
    steps().watch(mCheckmarkMovie).run();
}

void FeedbackRound::praise(PageSteps steps) {
    showCheckmark();
    // play() does not wait, so the two seconds count from the start of the sound.
    steps.play(Effect::CORRECT).wait(PRAISE_SECONDS).then([this] { showAnswer(true); }).run();
}

void FeedbackRound::showUnCorrect() {
    steps()
        .lockApp()
        .wrongBlinkTryAgain([this](bool isShown) { showWrong(isShown); })
        .then([this] {
            // Runs as soon as "try again" begins to sound, not after it; by then the blink is over
            // and the lock open.
            enableShowAnswer();
            takeBackWrong();
        })
        .run();
}

void FeedbackRound::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    mTryTimes = 0;
    mCheckmarkMovie->setVisible(false);
    mCheckmarkMovie->setAlpha(1);
    mSubmitBtn->setVisible(true);
    enableSubmit(false);
    UIHelper::btnDisable(mShowAnswerBtn.get());
}

}  // namespace orvel
