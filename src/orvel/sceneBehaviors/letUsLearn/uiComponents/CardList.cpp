/*
 * Holds each card twice, as a word and as a picture, at the same index and height in two columns.
 * One column is visible, except while playMoveAnimation() slides one out and the other in. The
 * page buttons and a finished drag both go through turnPage(), which keeps _pageIndex in range,
 * updates the buttons and glides to the page. _dragStart is set only while a drag is under way,
 * and taps are ignored for that time.
 */
#include "orvel/sceneBehaviors/letUsLearn/uiComponents/CardList.h"

#include "orvel/sceneBehaviors/letUsLearn/uiComponents/ImageCardView.h"
#include "orvel/sceneBehaviors/letUsLearn/uiComponents/TextCardView.h"
#include "orvel/utils/TextFieldUtil.h"

namespace orvel::letUsLearn {
namespace {

constexpr int CARD_HEIGHT_WITH_GAP = 97, CARD_FIX_Y = 5, PAGE_NUM_CARDS = 4;
// 97 * 4 = 388, the scroll distance from one page to the next.
constexpr int PAGE_HEIGHT = CARD_HEIGHT_WITH_GAP * PAGE_NUM_CARDS;
constexpr double MOVE_DISTANCE = 210, MOVE_DURATION = 0.6, MOVE_DELAY = 0.2;
constexpr double SCROLL_SECONDS = 0.4;
/// A drag below the first jumps back; from the second on it turns the page.
constexpr int SHORT_DRAG = 10, LONG_DRAG = 50;

}  // namespace

void CardList::build(const plumo::SUContainer& layout, const std::vector<CardVO>& cards,
                     bool isForTots) {
    const auto scroller = layout.getItem<plumo::SUFScrollContainer>("scrollContainer");
    _words.holder = scroller->getItem<rt::Sprite>("textCardCtn");
    _pictures.holder = scroller->getItem<rt::Sprite>("imageCardCtn");
    _scroller = scroller;
    _scroller->horizontalPolicy = rt::Scroller::Policy::Off;
    addChild(_scroller);
    addCards(cards, isForTots);
    addSpacer();
    wirePaging(layout);
    reset();
}

template <class Card>
std::shared_ptr<Card> CardList::addCard(Column& column, const QString& component) {
    const auto card = makeComponentAs<Card>(component);
    const size_t index = column.cards.size();
    card->setY(CARD_HEIGHT_WITH_GAP * int(index) + CARD_FIX_Y);
    // The index is the card's place in its column and also in the vector given to build(), so
    // cards must not be moved or removed later. The column is a member of this list, which is why
    // a reference to it will do.
    card->on(CardView::CARD_CLICKED, _life, [this, &column, index] {
        if (_dragStart) return;
        column.cards[index]->setChosen(true);
        onChosen(index);
    });
    column.cards.push_back(card);
    column.holder->addChild(card);
    return card;
}

void CardList::addCards(const std::vector<CardVO>& cards, bool isForTots) {
    std::vector<rt::TextField::Ptr> texts;
    for (const CardVO& card : cards) {
        const auto word = addCard<TextCardView>(_words, isForTots ? "TextViewUI" : "CardViewUI");
        word->setCardVO(card, isForTots);
        texts.push_back(word->textField());
        addCard<ImageCardView>(_pictures, isForTots ? "PicViewUI" : "CardViewUI")->setCardVO(card);
    }
    // Waits for the end of the loop, as the common size depends on all the words.
    TextFieldUtil::shareSmallestSize(texts);
}

/// Lets a last page that is not full scroll to the top.
void CardList::addSpacer() {
    const auto spacer = std::make_shared<rt::Quad>(50, 1, 0);
    spacer->setAlpha(0);
    // With 6 cards this is (6 / 4 + 1) * 388 - 1 = 775; the spacer is 1 high, so the content ends
    // at 776, exactly two pages.
    spacer->setY((count() / PAGE_NUM_CARDS + 1) * PAGE_HEIGHT - 1);
    _scroller->addChild(spacer);
}

void CardList::wirePaging(const plumo::SUContainer& layout) {
    _previous = layout.getItem("prePageBtn");
    _next = layout.getItem("nextPageBtn");
    addChild(_previous);
    addChild(_next);
    _previous->on(rt::events::TRIGGERED, _life, [this] { turnPage(-1); });
    _next->on(rt::events::TRIGGERED, _life, [this] { turnPage(1); });
    _scroller->on("scrollStart", _life,
                  [this] { _dragStart = int(_scroller->verticalPosition()); });
    for (const char* event : {"scrollComplete", "endInteraction"})
        _scroller->on(event, _life, [this] { endDrag(); });
}

void CardList::unchoose(size_t index) {
    _words.cards[index]->setChosen(false);
    _pictures.cards[index]->setChosen(false);
}

void CardList::reset() {
    // Cleared before the scroller is stopped, so that endDrag() finds no drag to finish and turns
    // no page.
    _dragStart.reset();
    settle(_words, true);
    settle(_pictures, false);
    _scroller->stopScrolling();
    _scroller->scrollTo(0, 0);
    _pageIndex = 0;
    checkCurPageIndex();
}

// Also undoes a slide: outgoing cards end at x -210 with alpha 0 and must be back at 0 and 1
// before their column is shown again.
void CardList::settle(Column& column, bool isShown) {
    column.holder->setVisible(isShown);
    for (const CardView::Ptr& card : column.cards) {
        card->setChosen(false);
        card->setAlpha(1);
        card->setX(0);
    }
}

// Moves only the cards of the present page, each 0.2 s after the one above it. On a full page the
// fourth starts at 0.6 s and arrives at 1.2 s. The direction follows from the column that is
// visible, not from a mode passed in.
void CardList::playMoveAnimation() {
    const bool showsWords = _words.holder->visible();
    Column& outgoing = showsWords ? _words : _pictures;
    Column& incoming = showsWords ? _pictures : _words;
    incoming.holder->setVisible(true);

    const int first = _pageIndex * PAGE_NUM_CARDS, end = std::min(first + PAGE_NUM_CARDS, count());
    const auto hideOutgoing = [&outgoing] { settle(outgoing, false); };
    // An empty list has nothing to slide, so the columns change places at once.
    if (first >= end) return hideOutgoing();
    for (int i = first; i < end; ++i) {
        const CardView::Ptr &comes = incoming.cards[size_t(i)], &goes = outgoing.cards[size_t(i)];
        const double delay = MOVE_DELAY * (i - first);
        // Handed over before the slide ends, because settle() then clears the choice in the
        // outgoing column.
        comes->setChosen(goes->isChosen());
        comes->setX(MOVE_DISTANCE);
        comes->setAlpha(0);
        slide(comes, delay, 0, 1).run();
        PageSteps leaving = slide(goes, delay, -MOVE_DISTANCE, 0);
        // The last card starts last and so finishes last; hiding the column any earlier would cut
        // its slide short.
        if (i + 1 == end) leaving.then(hideOutgoing);
        leaving.run();
    }
}

PageSteps CardList::slide(const CardView::Ptr& card, double delay, double toX, double toAlpha) {
    return steps().lockScene().wait(delay).tween(card, MOVE_DURATION,
                                                 {{"x", toX}, {"alpha", toAlpha}}, "easeInOut");
}

int CardList::lastPage() const {
    // Rounds up: 5 cards give (5 + 3) / 4 - 1 = 1, and 4 give 0. No cards give -1, which
    // turnPage() raises to 0 and which keeps the next button hidden.
    return (count() + PAGE_NUM_CARDS - 1) / PAGE_NUM_CARDS - 1;
}

void CardList::turnPage(int by) {
    // A step of 0 is allowed and glides back to the top of the present page.
    _pageIndex = std::max(0, std::min(_pageIndex + by, lastPage()));
    checkCurPageIndex();
    scrollToPageIndex(_pageIndex);
}

void CardList::checkCurPageIndex() {
    _previous->setVisible(_pageIndex > 0);
    _next->setVisible(_pageIndex < lastPage());
}

/// The scroller's own glide would count as a drag.
void CardList::scrollToPageIndex(int page) {
    const double from = _scroller->verticalPosition(), to = page * PAGE_HEIGHT;
    steps()
        .lockScene()
        .animate(
            SCROLL_SECONDS,
            [=, this](double progress) { _scroller->scrollTo(0, std::lerp(from, to, progress)); })
        .run();
}

void CardList::endDrag() {
    // Two events can tell of the same end; the later one finds no start and does nothing.
    if (!_dragStart) return;
    // Forgotten first: stopping the scroller tells of its end once more.
    const int start = *std::exchange(_dragStart, {});
    // Positive when the list was pulled back towards its beginning. From 388 to 330 gives 58 and
    // turns to the previous page; from 388 to 440 gives -52 and turns to the next. A distance of
    // 20 turns no page, but glides back.
    const int distance = start - int(_scroller->verticalPosition());
    _scroller->stopScrolling();
    if (std::abs(distance) < SHORT_DRAG) return _scroller->scrollTo(0, start);
    turnPage(distance >= LONG_DRAG ? -1 : distance <= -LONG_DRAG ? 1 : 0);
}

}  // namespace orvel::letUsLearn
