/*
 * Keeps the count of one group and offers its number beside a wrong one. When addCount() reaches
 * mCorrectNum, showUp() lifts the card and shows the buttons. A pressed button goes through
 * choose(), which marks it and sends the event; moveTheRightToCenter() later leaves the right
 * number alone in the middle. reset() lowers the card again and draws new numbers.
 */
#include "orvel/sceneBehaviors/letUsCount2/uiComponents/Count2CheckView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "runtime/base/Random.h"

namespace orvel::letUsCount2 {
namespace {

constexpr double UP_Y = 0, DOWN_Y = 52;
constexpr std::array BTN_XS{-42.0, 42.0};
constexpr QRectF PICTURE{-54, 10, 108, 108};
constexpr double RISE_SECONDS = 0.4, SLIDE_SECONDS = 0.8;

}  // namespace

void Count2CheckView::onInit() {
    PageView::onInit();
    mTextBtns = {getItem<TextBtnView>("TextBtnUI_1"), getItem<TextBtnView>("TextBtnUI_2")};
    for (const TextBtnView::Ptr& button : mTextBtns) {
        button->setFontName(mAppConfigPlugin->sceneDefaultFontName);
        button->on(rt::events::TRIGGERED, _life,
                   [this, chosen = button.get()] { choose(*chosen); });
    }
    onRelease(*getItem("bg"), _life, [this] { oneSound().play(mCardSound); });
}

void Count2CheckView::setQuestionComponentVO(const QuestionComponentVO& component) {
    // A list that is too short gives an empty path below instead of an access out of range.
    const QStringList sounds = component.resources.value_or(ResourcesVO()).soundPaths;
    mCardSound = soundOf(sounds.value(0));
    mSound = soundOf(sounds.value(1));
    mCorrectNum = component.text.toInt();
    showPicture(component.imagePath);
    // Comes after mCorrectNum is set, since the button numbers are derived from it.
    reset();
}

void Count2CheckView::showPicture(const QString& path) {
    const auto picture = movieOf(path);
    if (!picture) return;
    picture->setTouchable(false);
    fitInto(*picture, PICTURE);
    addChildAt(picture, getChildIndex(getItem("bg").get()) + 1);
}

void Count2CheckView::reset() {
    cancelSteps();
    mCurCount = 0;
    mHasBeenCheckedRight = false;
    for (size_t i = 0; i < mTextBtns.size(); ++i) {
        // moveTheRightToCenter() slides the right button towards 0, so both get their own places
        // back.
        mTextBtns[i]->setX(BTN_XS[i]);
        mTextBtns[i]->showNormal();
    }
    updateTextBtnNumber();
    showDown();
}

void Count2CheckView::updateTextBtnNumber() {
    const size_t right = rt::random() > 0.5 ? 0 : 1;
    // With 1 as the right number the other is 2, never 0; with 5 it is 4 or 6.
    const bool otherIsHigher = mCorrectNum == 1 || rt::random() > 0.5;
    mTextBtns[right]->setNumber(mCorrectNum);
    mTextBtns[1 - right]->setNumber(mCorrectNum + (otherIsHigher ? 1 : -1));
}

bool Count2CheckView::addCount() {
    // Only the exact hit counts: for 3 the third call gives true, and a fourth gives false without
    // raising the card again.
    if (++mCurCount != mCorrectNum) return false;
    showUp();
    return true;
}

void Count2CheckView::showUp() {
    for (const TextBtnView::Ptr& button : mTextBtns)
        button->setVisible(true);
    steps().lock(rt::shared(this)).tween(rt::shared(this), RISE_SECONDS, {{"y", UP_Y}}).run();
}

void Count2CheckView::showDown() {
    for (const TextBtnView::Ptr& button : mTextBtns)
        button->setVisible(false);
    setY(DOWN_Y);
}

void Count2CheckView::choose(TextBtnView& button) {
    const bool isRight = button.number() == mCorrectNum;
    if (!mHasBeenCheckedRight) isRight ? button.showRight() : button.showWrong();
    dispatchEventWith(isRight ? RIGHT_CHOOSE : WRONG_CHOOSE);
    // Set after the event, whose listener must still see whether this was the first choice.
    mHasBeenCheckedRight = true;
}

void Count2CheckView::moveTheRightToCenter() {
    cancelSteps();
    for (const TextBtnView::Ptr& button : mTextBtns) {
        button->showNormal();
        button->setVisible(button->number() == mCorrectNum);
        if (button->visible()) steps().tween(button, SLIDE_SECONDS, {{"x", 0}}).run();
    }
}

}  // namespace orvel::letUsCount2
