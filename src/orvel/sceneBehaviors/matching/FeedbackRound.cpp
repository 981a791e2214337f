/*
 * Carries a page from submit to verdict to answer. A submit asks judge(): if all is right, the
 * buttons retire and praise leads on to the answer; if not, the show-answer button is enabled
 * after the wrong lines have blinked. Both button handlers first cancel running steps and sound,
 * so that an earlier sequence does not run on into the new one. The buttons and the checkmark must
 * be added before the other methods use them.
 */
#include "orvel/sceneBehaviors/matching/FeedbackRound.h"

#include "plumo/UIHelper.h"

namespace orvel::matching {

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
    isEnabled ? UIHelper::btnEnable(mSubmitBtn.get()) : UIHelper::btnDisable(mSubmitBtn.get());
}

void FeedbackRound::enableShowAnswer() {
    UIHelper::btnEnable(mShowAnswerBtn.get());
}

void FeedbackRound::retireButtons() {
    // The submit button disappears, while the other one stays as it is but disabled; onReset()
    // brings the first back.
    mSubmitBtn->setVisible(false);
    UIHelper::btnDisable(mShowAnswerBtn.get());
}

void FeedbackRound::onSubmitTriggeredHandler() {
    cancelSteps();
    oneSound().stop();
    // Counted before the verdict, so wrong tries count as well.
    ++mTryTimes;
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

void FeedbackRound::praise(PageSteps steps) {
    if (earnsCheckmark()) {
        mCheckmarkMovie->parent()->addChild(mCheckmarkMovie);
        // The parameter hides the member function of the same name, hence the explicit this.
        this->steps().watch(mCheckmarkMovie).run();
    }
    steps.play(Effect::CORRECT).wait(PRAISE_SECONDS).then([this] { showAnswer(true); }).run();
}

void FeedbackRound::showUnCorrect() {
    steps()
        .lockApp()
        .wrongBlinkTryAgain([this](bool isShown) { showWrongLines(isShown); })
        .then([this] {
            // The links are dropped only after the blinking, which still shows and hides their
            // lines.
            enableShowAnswer();
            dropWrongLinks();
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

}  // namespace orvel::matching
