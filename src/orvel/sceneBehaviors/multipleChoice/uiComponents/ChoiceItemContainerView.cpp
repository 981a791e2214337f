/*
 * Builds a card for each choice, sets the cards out in a row or as lines, and judges the taps on
 * them. A wrong card shakes, fades and disappears, and the pupil goes on. The right one hides the
 * others and starts a wait, after which PAGE_COMPLETE goes out. Sounds stop that wait through
 * clearDelayCall() and begin it again through tryToComplete(), which does nothing before the right
 * pick.
 */
#include "orvel/sceneBehaviors/multipleChoice/uiComponents/ChoiceItemContainerView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/utils/ArrayUtil.h"
#include "orvel/utils/TextFieldUtil.h"
#include "plumo/UIHelper.h"
#include "runtime/display/EachFrame.h"

namespace orvel::multipleChoice {
namespace {

using Board = ChoiceItemContainerView;
using plumo::UIHelper;

// Also the names of the cards' backgrounds in the layout.
const QString MODE_LONG = "longMC";
const QString MODE_BIG = "bigMC";
const QString MODE_SMALL = "smallMC";

/// From the middle of one card to the next, and where the first line begins.
struct Spacing {
    double gapX, gapY, longStartY;
};
constexpr Spacing FOR_TWO{472, 172, 64};
constexpr Spacing FOR_THREE{311, 124, 43};
constexpr Spacing FOR_OTHERS{236, 96, 24};
constexpr double NOT_LONG_START_Y = 37;

constexpr double LINE_SHAKE = 0.07;
constexpr double CARD_SHAKE = 0.1;
constexpr double FADED = 0.3;
constexpr double FADE_SECONDS = 1;
constexpr double DELAY_CALL_TIME = 3;

}  // namespace

// The mode comes first, as the cards are built from it. The font size is shared once all cards
// exist, and the shuffling comes last because it exchanges the places that layout() gave. Expects
// an empty board, since cards are only added.
void Board::setChoiceVOs(const Choices& choices) {
    if (choices.empty()) return;
    updateMode(choices);
    for (const QuestionComponentVO::Ptr& choice : choices)
        addCard(choice);
    shareFontSize();
    _tries = Tries(choices.size());
    layout();
    shufflePosition();
}

void Board::dispose() {
    clearDelayCall();
    mChoiceItems.clear();
    PageView::dispose();
}

// Any text over 12 characters makes the board long, but the last choice alone decides about
// pictures. With a picture and text it is bigMC, with a picture only smallMC; without a picture it
// is longMC or smallMC, depending on the length.
void Board::updateMode(const Choices& choices) {
    mIsLongText = std::ranges::any_of(choices, [](const QuestionComponentVO::Ptr& choice) {
        return choice->text.size() > MAX_SHORT_TEXT_LENGTH;
    });
    const QuestionComponentVO& last = *choices.back();
    if (last.imagePath.isEmpty())
        mMode = mIsLongText ? MODE_LONG : MODE_SMALL;
    else
        mMode = last.text.isEmpty() ? MODE_SMALL : MODE_BIG;
}

void Board::addCard(const QuestionComponentVO::Ptr& choice) {
    const auto card = makeComponent<ChoiceItemView>("ChoiceItem");
    card->isShowCheck = !pageOptions().isOn("isFeedbackPet");
    card->isLongText = mIsLongText;
    card->build(choice, copyOfItem<rt::MovieClip>(mMode));
    // Captured as a plain pointer: a shared one, kept in the card's own listener, would hold the
    // card alive.
    card->on(ChoiceItemView::CHOICE_ITEM_CLICKED, _life,
             [this, card = card.get()] { onChoiceItemClickedHandler(rt::shared(card)); });
    addChild(card);
    mChoiceItems.push_back(card);
}

void Board::shareFontSize() {
    std::vector<rt::TextField::Ptr> fields;
    for (const ChoiceItemView::Ptr& card : mChoiceItems)
        fields.push_back(card->textFiled());
    // Before placeText(), which centres a text by the height it has at its final size.
    TextFieldUtil::shareSmallestSize(fields);
    for (const ChoiceItemView::Ptr& card : mChoiceItems)
        card->placeText();
}

// Cards are placed by their middles, so that they shake about their centres. Two cards in a row
// stand 472 apart; four lines stand 96 apart, the first starting 24 down.
void Board::layout() {
    const size_t count = mChoiceItems.size();
    const Spacing spacing = count == 2 ? FOR_TWO : count == 3 ? FOR_THREE : FOR_OTHERS;
    const bool areLines = mMode == MODE_LONG;
    const QPointF step = areLines ? QPointF(0, spacing.gapY) : QPointF(spacing.gapX, 0);
    const QPointF middle(UIHelper::half(mChoiceItems[0]->width()),
                         UIHelper::half(mChoiceItems[0]->height()));

    QPointF place = middle + QPointF(0, areLines ? spacing.longStartY : NOT_LONG_START_Y);
    for (const ChoiceItemView::Ptr& card : mChoiceItems) {
        card->setPivotX(middle.x());
        card->setPivotY(middle.y());
        card->setPosition(place);
        place += step;
    }
    // Bounds that begin at -84 move the board 84 to the right, so that the lines are centred
    // together with what sticks out on their left.
    const double overhang = areLines ? getBounds(this).left() : 0;  // of the speakers
    setX(UIHelper::half(mAppConfigPlugin->sceneContentWidth - width()) - overhang);
}

// Exchanges the places and not the cards, so mChoiceItems keeps its order and reset() can shuffle
// again.
void Board::shufflePosition() {
    if (!isShuffle) return;
    std::vector<QPointF> places;
    for (const ChoiceItemView::Ptr& card : mChoiceItems)
        places.emplace_back(card->x(), card->y());
    ArrayUtil::shuffle(places);
    for (size_t i = 0; i < places.size(); ++i)
        mChoiceItems[i]->setPosition(places[i]);
}

double Board::textFieldGlobalX() const {
    const rt::TextField::Ptr field = mChoiceItems.empty() ? nullptr : mChoiceItems[0]->textFiled();
    return field ? field->localToGlobal({}).x() : qQNaN();
}

void Board::onChoiceItemClickedHandler(const ChoiceItemView::Ptr& card) {
    // After the right pick nothing is judged any more; a tap can only ask for the next page.
    if (mIsEagerNext) return askToGoOn();
    // Sent before the effects, because MultipleChoiceBehavior answers it by stopping the current
    // sound.
    dispatchEventWith(ANSWER_UPDATE, true,
                      _tries.judge(card->isCorrect()) == Tries::Verdict::Right);
    card->isCorrect() ? showRightEffect(*card) : showWrongEffect(card);
}

void Board::showRightEffect(ChoiceItemView& card) {
    for (const ChoiceItemView::Ptr& other : mChoiceItems)
        other->setVisible(other.get() == &card);
    card.showRight();
    card.setEnable(false);
    playEffect(Effect::CORRECT);
    // Must be set before tryToComplete(), which otherwise returns at once.
    mIsEagerNext = true;
    tryToComplete();
}

// The card is dimmed to 0.3 and then hidden; ChoiceItemView::reset() brings back both its alpha
// and its visibility.
void Board::showWrongEffect(const ChoiceItemView::Ptr& card) {
    card->showWrong();
    steps()
        .lockApp()
        .play(Effect::WRONG)
        .shake(card, mMode == MODE_LONG ? LINE_SHAKE : CARD_SHAKE)
        .tween(card, FADE_SECONDS, {{"alpha", FADED}})
        .then([card] { card->setVisible(false); })
        .run();
}

void Board::tryToComplete() {
    if (!mIsEagerNext) return;
    // Drops a wait that is already running, so that there is one at a time and it starts from the
    // beginning.
    clearDelayCall();
    rt::afterFrames(_wait.token(), DELAY_CALL_TIME, [this] {
        _isOver = true;
        // The right card takes taps again, so that a tap can send PAGE_COMPLETE once more if the
        // page has stayed.
        for (const ChoiceItemView::Ptr& card : mChoiceItems)
            card->setEnable(true);
        askToGoOn();
    });
}

void Board::askToGoOn() {
    // A second finger may have rested on a card since before the right pick.
    if (_isOver) dispatchEventWith(PAGE_COMPLETE);
}

void Board::stopSoundsExcept(const ChoiceItemView* exceptItem) {
    for (const ChoiceItemView::Ptr& card : mChoiceItems)
        if (card.get() != exceptItem) card->stopSound();
}

void Board::reset() {
    for (const ChoiceItemView::Ptr& card : mChoiceItems)
        card->reset();
    shufflePosition();
    _tries.reset();
    mIsEagerNext = _isOver = false;
    // Last, so that a wait begun while the cards were being reset goes too.
    clearDelayCall();
}

}  // namespace orvel::multipleChoice
