/*
 * Shows a row of a few card holders over a longer list of questions and moves through it by touch
 * or by call. Taps, drops and the two public move methods all lead to move(), which animates or
 * not and then calls cardMoveComplete() to change the front index, refill a holder that has fallen
 * behind and send MOVE_END. Where the cards stand follows from `_front` and `_shift` alone, so a
 * drag and an animation only change the shift. While `_isMoving` is set, touches and further moves
 * are ignored.
 */
#include "orvel/sceneBehaviors/wordList/uiComponents/CardSlideManagerView.h"

#include "orvel/sceneBehaviors/wordList/uiComponents/TestCard.h"
#include "runtime/base/Clock.h"
#include "runtime/display/HandCursor.h"
#include "runtime/display/LastTap.h"

namespace orvel::wordList {
namespace {

using Carousel = CardSlideManagerView;
using rt::TouchPhase;

constexpr size_t MOST_CARDS = 5;
/// The way of the finger for one whole move.
constexpr double MOVE_STEP = TestCard::WIDTH / 3;
constexpr double TAP_SLOP = 5;
/// A finger that is beyond a whole move before this is not followed.
constexpr qint64 FLICK_MS = 150;
/// For a move by a tap, and for a snap back.
constexpr double SLOW_SECONDS = 0.5;

double easeIn(double progress) {
    return progress * progress * progress;
}

}  // namespace

void Carousel::onInit() {
    PageView::onInit();
    // A short list gets one holder for each question. The list must not be empty, since reset()
    // asks for the front card and the lookup in an empty row throws.
    while (mShowCardList.size() < std::min(_questions.size(), MOST_CARDS))
        addHolder();
    reset();
}

void Carousel::addHolder() {
    const auto holder = mShowCardList.emplace_back(
        std::make_shared<WordCard3D>(makeComponent<WLCardItemView>("CardItemView")));
    rt::useHandCursor(*holder, _life);
    holder->on(rt::events::TOUCH, _life,
               [this, touched = holder.get()](rt::TouchEvent& event) { onTouch(*touched, event); });
    addChild(holder);
}

// The steps are cancelled first, or a running move would still complete and change the new front.
// Its MOVE_END is then sent here, so that the pair is closed.
void Carousel::reset() {
    cancelSteps();
    _drag.reset();
    _front = 0;
    _cardVOs.assign(_questions.size(), {});
    for (int i = 0; i < std::ssize(mShowCardList); ++i)
        updateCurtCard(*mShowCardList[i], i);
    // The fresh record does not mark the first card as reached, so this has to follow the filling
    // of the holders.
    frontCard().setCurtOrWithCompleted();
    showShift(0);
    if (std::exchange(_isMoving, false)) dispatchEventWith(MOVE_END);
}

WLCardItemView& Carousel::frontCard() const {
    // The holders show consecutive questions from left to right. If the first shows 3 and the
    // front is 5, the front card is at place 2.
    return mShowCardList.at(_front - mShowCardList.at(0)->dataIndex())->realCard();
}

void Carousel::updateCurtCard(WordCard3D& holder, int index) {
    holder.updateCard(index, _questions[index], _cardVOs[index]);
}

void Carousel::showShift(double shift) {
    _shift = shift;
    const auto slotOf = [this](const rt::DisplayObject& holder) {
        // With question 5 in front and a shift of -0.4, the card of question 6 is at slot 0.6. The
        // cast needs every child to be a WordCard3D.
        return static_cast<const WordCard3D&>(holder).dataIndex() - _front + _shift;
    };
    for (const WordCard3D::Ptr& holder : mShowCardList)
        holder->placeAt(slotOf(*holder));
    // The farthest card comes first among the children, so the one nearest the middle is drawn
    // last, over its neighbours.
    sortChildren([&](const rt::DisplayObject& one, const rt::DisplayObject& other) {
        return std::abs(slotOf(one)) > std::abs(slotOf(other));
    });
}

void Carousel::playCurt(bool isWord, std::function<void()> onEnd) {
    frontCard().playSound(isWord, std::move(onEnd));
}

void Carousel::resetCardVoByRecordResult(bool isWord, quint32 color, double score) {
    frontCard().setCardTextColor(isWord, color);
    CardVO& record = _cardVOs[_front];
    (isWord ? record.wordColor : record.sentenceColor) = color;
    // The colour is that of the latest take, the score that of the best one. Both outlive the
    // holder, which may be showing another question by then.
    double& best = isWord ? record.wordScore : record.sentenceScore;
    best = std::max(best, score);
}

void Carousel::moveToLeft(bool needlockView, double during) {
    // At the last question the step is 0, so that the caller still gets a MOVE_END.
    move(_front + 1 < std::ssize(_questions) ? 1 : 0, needlockView, during);
}

void Carousel::moveToRight(bool needlockView, double during) {
    move(_front > 0 ? -1 : 0, needlockView, during);
}

/// With a step of 0 the cards snap back.
void Carousel::move(int step, bool needlockView, double during) {
    if (_isMoving) return;
    _isMoving = true;
    _drag.reset();
    stopCurt();
    if (needlockView) dispatchEventWith(MOVE_BEGIN);
    if (during == 0) return cardMoveComplete(step);
    steps()
        .animate(during,
                 [this, step, from = _shift](double progress) {
                     // Going on by one means a shift of -1. From a drag at -0.4 the halfway value
                     // is -0.475, as easeIn(0.5) is 0.125.
                     showShift(std::lerp(from, -step, easeIn(progress)));
                 })
        .then([this, step] { cardMoveComplete(step); })
        .run();
}

void Carousel::cardMoveComplete(int step) {
    _front += step;
    // Cleared before MOVE_END goes out, so that a listener can start the next move at once.
    _isMoving = false;
    frontCard().setCurtOrWithCompleted();
    cardMoveToAnotherSide();
    showShift(0);
    dispatchEventWith(MOVE_END);
}

/// Keeps the front card in the middle of the row while there are questions on both sides.
void Carousel::cardMoveToAnotherSide() {
    const int first = mShowCardList.front()->dataIndex();
    const int last = mShowCardList.back()->dataIndex();
    const int half = int(mShowCardList.size()) / 2;
    // With five holders on questions 0 to 4 and the front at 3, the holder of 0 goes to the right
    // end and shows 5. One holder is enough, as a move changes the front by one at most.
    if (_front - first > half && last + 1 < std::ssize(_questions)) {
        std::ranges::rotate(mShowCardList, mShowCardList.begin() + 1);
        updateCurtCard(*mShowCardList.back(), last + 1);
    } else if (last - _front > half && first > 0) {
        std::ranges::rotate(mShowCardList, mShowCardList.end() - 1);
        updateCurtCard(*mShowCardList.front(), first - 1);
    }
}

void Carousel::onTouch(const WordCard3D& holder, const rt::TouchEvent& event) {
    const std::optional<rt::Touch> touch = event.touch(holder);
    if (!touch || _isMoving) return;
    if (touch->phase == TouchPhase::Began) _drag = Drag{touch->global.x(), rt::clock().runTime()};
    if (!_drag) return;

    const double travel = touch->global.x() - _drag->startX;
    if (touch->phase == TouchPhase::Moved)
        follow(*touch);
    else if (touch->phase == TouchPhase::Cancelled)
        onDrop(0);
    else if (touch->phase == TouchPhase::Ended)
        std::abs(travel) <= TAP_SLOP ? onTap(holder, *touch) : onDrop(travel);
}

bool Carousel::refuses(double way) const {
    if (way > 0) return _front == 0;
    // The pupil gets on only from a completed card, and back from any but the first.
    return _front + 1 == std::ssize(_questions) || !_cardVOs[_front].isCompleted;
}

void Carousel::follow(const rt::Touch& touch) {
    const double offset = touch.global.x() - _drag->startX;
    if (offset != 0) stopCurt();
    const double ratio = refuses(offset) ? 0 : offset / MOVE_STEP;
    _drag->ratio = std::clamp(ratio, -1.0, 1.0);
    // The unclamped ratio is tested here, while the clamped one is kept for onDrop().
    const bool isFlick = std::abs(ratio) > 1 && rt::clock().runTime() - _drag->startTime < FLICK_MS;
    if (!isFlick) showShift(_drag->ratio);
}

void Carousel::onTap(const WordCard3D& holder, const rt::Touch& touch) {
    rt::LastTap::current().changeMeaning();
    _drag.reset();
    showShift(0);
    const int slot = holder.dataIndex() - _front;
    if (slot == 0) return frontCard().playItem(touch);
    if (std::abs(slot) == 1 && holder.realCard().canMoveByClick()) move(slot, true, SLOW_SECONDS);
}

void Carousel::onDrop(double travel) {
    // Half a step is about 102, so a travel of 102 snaps back and one of 103 changes the card.
    if (refuses(travel) || std::abs(travel) <= MOVE_STEP / 2) {
        const bool isAtRest = _shift == 0;
        return move(0, true, isAtRest ? 0 : SLOW_SECONDS);
    }
    const int step = travel > 0 ? -1 : 1;
    // If the last ratio was a full 1 or -1, nothing is left to animate and the move completes at
    // once, also after a flick that was not shown.
    move(step, true, _drag->ratio == -step ? 0 : MOVE_SECONDS);
}

}  // namespace orvel::wordList
