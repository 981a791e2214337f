/*
 * Runs the linking half of a page, from the pupil's links to the answer rows. Each change in the
 * linker decides whether the check button can be used, and a check leads to praise() or
 * letTryAgain(). Praise ends in showAnswer(), which can also be called directly; it fades the
 * current layer, swaps it for the answer layer and fades that in. The layers and buttons belong
 * together, so reset() puts back the visibility and alpha that these steps change.
 */
#include "orvel/sceneBehaviors/unscrambleAndMatch/MatchingStage.h"

#include "clientlib/shellui/Controls.h"
#include "plumo/UIHelper.h"

namespace orvel::unscrambleAndMatch {

namespace {

using plumo::UIHelper;

constexpr QPointF CHECKMARK{300, 200};
constexpr int CHECKS_WITH_CHECKMARK = 2;
constexpr double PRAISE_SECONDS = 2;
constexpr double WRONG_SECONDS = 3;
constexpr double FADE_SECONDS = 1;
constexpr double FADED_ALPHA = 0.3;

}  // namespace

void MatchingStage::onInit() {
    PageView::onInit();
    mLinker.dragKeepsPick = true;
    mLinker.playEffect = [this](const QString& name) { playEffect(name); };
    mLinker.onChange = [this] { checkComplete(); };

    mMatchSprite->setVisible(false);
    addChild(mMatchSprite);
    mCheckMarkMovie = mSceneHelperPlugin->createSceneCommonComponentItem_checkmark_big_movie();
    mCheckMarkMovie->setPosition(CHECKMARK);
    addChild(mCheckMarkMovie);
    // The answer layer goes beneath all else on the page, and this view on top.
    mPage.root->addChildAt(mAnswerSprite, 0);
    mPage.root->addChild(rt::shared(this));
}

void MatchingStage::switchPage() {
    mPage.firstStage->setVisible(false);
    mMatchSprite->setVisible(true);
}

void MatchingStage::checkComplete() {
    shellui::setUsable(mPage.checkButton, mLinker.isComplete());
}

void MatchingStage::submitSecondSprite() {
    // Counted before judging, so the first check is number 1.
    ++mTryTimes;
    UIHelper::btnDisable(mPage.checkButton.get());
    oneSound().stop();
    mLinker.judge() ? praise() : letTryAgain();
}

void MatchingStage::praise() {
    // A right answer on the first or second check gets the checkmark; from the third on there is
    // only the sound.
    if (mTryTimes <= CHECKS_WITH_CHECKMARK) steps().watch(mCheckMarkMovie).run();
    steps()
        .lockScene()
        .play(Effect::CORRECT)
        .wait(PRAISE_SECONDS)
        .then([this] { showAnswer(true); })
        .run();
}

void MatchingStage::letTryAgain() {
    // The answer is offered only after a wrong check, since reset() disables this button.
    UIHelper::btnEnable(mPage.showAnswerButton.get());
    steps().lockScene().play(Effect::WRONG).wait(WRONG_SECONDS).play(Effect::TRY_AGAIN).run();
}

void MatchingStage::showAnswer(bool isCorrect) {
    // A finger that rested on the button gets through the lock of a check.
    if (!isCorrect) cancelSteps();
    UIHelper::btnDisable(mPage.showAnswerButton.get());
    // reset() in this class does not show the button again; SentencePictureStage does so in its
    // own.
    mPage.checkButton->setVisible(false);
    // The visible layer tells which stage the pupil is in, so the answer can follow either.
    const rt::DisplayObject::Ptr layer =
        mPage.firstStage->visible() ? mPage.firstStage : mMatchSprite;
    steps()
        .lockScene()
        .play(isCorrect ? Effect::FINISHED : Effect::SHOW_CORRECT)
        .tween(layer, FADE_SECONDS, {{"alpha", FADED_ALPHA}})
        .then([this] { exchangeLayers(); })
        .tween(mAnswerSprite, FADE_SECONDS, {{"alpha", 1}})
        .run();
}

void MatchingStage::exchangeLayers() {
    mPage.firstStage->setVisible(false);
    mMatchSprite->setVisible(false);
    mCheckMarkMovie->setVisible(false);
    // Set before the layer is shown, or the answer would appear at full strength ahead of its
    // fade.
    mAnswerSprite->setAlpha(0);
    mAnswerSprite->setVisible(true);
    // The rows change their look and place while the layer is still at alpha 0.
    showAnswerItems();
}

void MatchingStage::showAnswerItems() {
    for (const AnswerRow::Ptr& row : mAnswerItems)
        row->showAnswer();
}

void MatchingStage::reset() {
    mTryTimes = 0;
    mLinker.reset();
    for (const AnswerRow::Ptr& row : mAnswerItems)
        row->reset();
    UIHelper::btnDisable(mPage.checkButton.get());
    UIHelper::btnDisable(mPage.showAnswerButton.get());
    mPage.firstStage->setVisible(true);
    // showAnswer() leaves the faded layer at 0.3, and it may have been either of the two.
    mPage.firstStage->setAlpha(1);
    mMatchSprite->setVisible(false);
    mMatchSprite->setAlpha(1);
    mAnswerSprite->setAlpha(1);
    mCheckMarkMovie->setVisible(false);
}

}  // namespace orvel::unscrambleAndMatch
