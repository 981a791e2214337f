/*
 * Runs the drag exercise from its first arrangement to its solution. A row of shuffled pictures, a
 * row of empty answer slots and the speakers are built together, and `_mover` exists only while
 * the pupil arranges. Its callbacks enable the submit button once the answer row is full. A
 * submission then either ends in the celebration, after which the solved pictures can be played by
 * tapping, or sends the wrong pictures home and opens the way to the answer panel. A reset throws
 * the rows away and builds new ones.
 */
#include "orvel/sceneBehaviors/listenAndDrag/DragBaseBehavior.h"

#include "clientlib/shellui/Controls.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "plumo/UIHelper.h"

namespace orvel::listenAndDrag {
namespace {

using Page = DragBaseBehavior;
using plumo::UIHelper;

constexpr double QUESTION_Y = 467.5;
// The answer row moves by 20 to suit the speakers: 260 with one shared speaker, 240 with one for
// each slot.
constexpr double ANSWER_SINGLE_SOUND_Y = 260;
constexpr double ANSWER_MULTI_SOUND_Y = 240;

constexpr int SUBMITS_WITH_CHECKMARK = 2;
constexpr double SLIDE_SECONDS = 1;
constexpr double PANEL_DELAY = 1;

}  // namespace

// `LADQuestionView::addSlot` asks for its slots by this same name, so the two must agree.
ComponentBuilderMap Page::getComponentBuilderMap() {
    return {{"SkeletonItemContainer", CustomPlumoViewFactory<OptionContainerView>(mEntity)}};
}

void Page::onReady() {
    PageBehavior::onReady();
    showModuleView();
    initQuestion();
    addResetButton();
    mCheckBtn = addSubmitButton([this] { onCheckBtnTriggeredHandler(); });
    mShowAnswerBtn = addShowAnswerButton([this] { showRightAnswer(); });

    mCheckmark = mSceneHelperPlugin->createSceneCommonComponentItem_checkmark_big_movie();
    mCheckmark->setPosition(
        UIHelper::half(mAppConfigPlugin->sceneContentWidth - mCheckmark->width()),
        UIHelper::half(mAppConfigPlugin->sceneContentHeight - mCheckmark->height()));
    mModuleView->addChild(mCheckmark);
    startArranging();
}

void Page::initQuestion() {
    const Questions& questions = exercise().questions;
    mPictureRow = makeView<LADQuestionView>(questions, true);
    mPictureRow->setY(QUESTION_Y);
    mModuleView->addChild(mPictureRow);

    const bool hasOneSpeaker = SoundsContainerView::getSoundNum(questions) == 1;
    mAnswerRow = makeView<LADQuestionView>(questions);
    mAnswerRow->setY(hasOneSpeaker ? ANSWER_SINGLE_SOUND_Y : ANSWER_MULTI_SOUND_Y);
    // The event comes only after the wrong pictures have blinked. If arranging has ended by then,
    // the button stays disabled.
    mAnswerRow->on(LADQuestionView::CAN_SHOW_ANSWER, _life, [this] {
        if (_mover) UIHelper::btnEnable(mShowAnswerBtn.get());
    });
    mModuleView->addChild(mAnswerRow);

    // After a tap on a speaker no picture counts as played last, so the next tap on a picture
    // starts it instead of stopping it.
    mSoundRow =
        makeView<SoundsContainerView>(questions, _life.bind([this] { _playedPicture = nullptr; }));
    mModuleView->addChild(mSoundRow);
}

void Page::startArranging() {
    mCheckBtn->setVisible(true);
    UIHelper::btnDisable(mCheckBtn.get());
    UIHelper::btnDisable(mShowAnswerBtn.get());
    // The rows must exist already, since the mover watches their pictures from its constructor on.
    // The sound row is its cover: a held picture lies just below the speakers.
    _mover.emplace(mPictureRow, mAnswerRow, mSoundRow);
    _mover->onLifted = [this] { playEffect(Effect::SELECT); };
    _mover->onPutDown = [this] { showCheckBtn(); };
}

void Page::showCheckBtn() {
    shellui::setUsable(mCheckBtn, mAnswerRow->isFull());
}

// `checkAnswer` needs a full row, because it reads the picture of each slot.
void Page::onCheckBtnTriggeredHandler() {
    if (!_mover || !mAnswerRow->isFull()) return;  // another finger has been at work
    ++mSubmitCount;
    UIHelper::btnDisable(mCheckBtn.get());
    mSoundRow->stopCurtSound();
    mAnswerRow->checkAnswer() ? celebrate() : playEffect(Effect::WRONG);
}

void Page::celebrate() {
    _mover.reset();
    PageSteps praise = steps();
    // Solved with the first or second submission, the big checkmark plays before the rest; from
    // the third on, `showAllRight` follows without it.
    if (mSubmitCount <= SUBMITS_WITH_CHECKMARK) {
        mModuleView->addChild(mCheckmark);
        praise.lockApp().watch(mCheckmark);
    }
    praise.then([this] { showAllRight(); }).run();
}

void Page::showAllRight() {
    // All pictures are in the answer row now, so only empty slots are hidden here.
    mPictureRow->setAlpha(0);
    mCheckBtn->setVisible(false);
    UIHelper::btnDisable(mShowAnswerBtn.get());
    steps()
        .hear(Effect::CORRECT)
        .then([this] { mCheckmark->setVisible(false); })
        .play(Effect::FINISHED)
        .then([this] { answerTween(); })
        .run();
}

void Page::answerTween() {
    const double middle = mAppConfigPlugin->sceneContentHeight / 2.0;
    // Both rows travel the same distance and so keep their spacing. With a content height of 700
    // the answer row goes from 240 to 350, and the speakers go by the same 110 from 168 to 278.
    const double distance = middle - mAnswerRow->y();
    steps()
        .startTween(mAnswerRow, SLIDE_SECONDS, {{"y", middle}}, "easeInOutBack")
        .tween(mSoundRow, SLIDE_SECONDS, {{"y", mSoundRow->y() + distance}}, "easeInOutBack")
        .run();
    for (const OptionContainerView::Ptr& slot : mAnswerRow->optionContainers()) {
        // A raw pointer, because a picture whose own callback held a shared one would keep itself
        // alive.
        OptionView* picture = slot->serventOption.get();
        picture->onChosen =
            _life.bind([this, picture] { onRightAnswerTouchHandler(rt::shared(picture)); });
        // `checkAnswer` had locked these slots.
        slot->setTouchable(true);
    }
}

// A tap on the picture that is playing stops it, and one more tap plays it again. A tap on another
// picture stops the first and plays the new one.
void Page::onRightAnswerTouchHandler(const OptionView::Ptr& picture) {
    const OptionView::Ptr before = std::exchange(_playedPicture, picture);
    if (before && before->isSkeletonPlaying()) {
        before->picture()->stop();
        if (before == picture) return;
    }
    picture->picture()->play(1);
}

void Page::showRightAnswer() {
    if (!_mover || mSubmitCount == 0) return;
    // Ends the drag first, so that a held picture is back in its slot before the rows are locked.
    _mover.reset();
    UIHelper::btnDisable(mShowAnswerBtn.get());
    mCheckBtn->setVisible(false);
    mSoundRow->stopCurtSound();
    mPictureRow->setTouchable(false);
    mAnswerRow->setTouchable(false);
    // Built at the first request and kept; a reset only hides it.
    if (!mRightAnswerView) {
        mRightAnswerView =
            makeView<RightAnswerView>(exercise().questions, mModuleView->getItem("answer_bg_img"));
        mRightAnswerView->setVisible(false);
    }
    mModuleView->addChild(mRightAnswerView);
    steps()
        .wait(PANEL_DELAY)
        .then([this] { mRightAnswerView->setVisible(true); })
        .play(Effect::SHOW_CORRECT)
        .run();
}

void Page::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    mSubmitCount = 0;
    mCheckmark->setVisible(false);
    if (mRightAnswerView) mRightAnswerView->setVisible(false);
    resetQuestion();
}

void Page::resetQuestion() {
    // The mover goes first: its destructor may put a held picture back into a slot of the old
    // rows.
    _mover.reset();
    _playedPicture = nullptr;
    mPictureRow->removeFromParent(true);
    mAnswerRow->removeFromParent(true);
    mSoundRow->removeFromParent(true);
    // New rows also mean a new shuffle and slots that are no longer locked.
    initQuestion();
    startArranging();
}

void Page::onDestroy() {
    // Before the base class cleans up, since this can still move a picture.
    _mover.reset();
    PageBehavior::onDestroy();
}

}  // namespace orvel::listenAndDrag
