/*
 * Lets several things be coloured in any order, one at a time on the board, with cards beside it
 * to choose among them. A finished painting leads through sparkle, movie and spoken word to a hint
 * that shakes the card of a thing still open; when none is left, the cards gather on the board.
 * The steps look up the thing at mItemOnDraw when they run, so it must not change between sparkle
 * and movie.
 */
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/draw/SkMovieContainer.h"

#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "orvel/views/SceneCommonUIConst.h"

namespace orvel::letUsDraw {
namespace {

constexpr double PAGE_WIDTH = 1024, BOARD_Y = 145;
constexpr double LEFT_X = 25, RIGHT_X = 869, FIRST_Y = 200, COLUMN_PITCH = 145;
constexpr double ROW_GAP = 70, ONLY_ROW_Y = 320, UPPER_ROW_Y = 260, LOWER_ROW_Y = 435;
constexpr int MOST_IN_ONE_LINE = 3;
constexpr QPointF CARD_MIDDLE{SkShowItem::SIDE / 2, SkShowItem::SIDE / 2};
constexpr double UPPER_ROW_SECONDS = 0.4, LOWER_ROW_SECONDS = 0.6;
constexpr double FIRST_HINT_SECONDS = 1, HINT_SECONDS = 5;

}  // namespace

SkMovieContainer::SkMovieContainer(const QuestionVO& question, SkShowItem::Grounds grounds,
                                   rt::DisplayObject::Ptr board, plumo::SUSkeletonMovie::Ptr shine)
    : ColouringBoard(question, std::move(shine)),
      _grounds(std::move(grounds)),
      mBboard(std::move(board)) {}

// Up to three cards stand in the left column; beyond that the left takes the larger half. With 5
// cards onLeft is 3: indices 0 to 2 go left at y 200, 345 and 490, and 3 and 4 go right at 200 and
// 345. The count must be at least 1, because onLeft is a divisor.
QPointF SkMovieContainer::placeInColumns(int index, int count) {
    const int onLeft = count <= MOST_IN_ONE_LINE ? count : (count + 1) / 2;
    return {index < onLeft ? LEFT_X : RIGHT_X, FIRST_Y + COLUMN_PITCH * (index % onLeft)};
}

// Centres each row on the board by itself; with more than three cards the lower row takes the odd
// one. For 5 cards and a board centred at x 512, the upper row holds 2, is 2 * 200 - 70 = 330 wide
// and starts at 347; the lower holds 3, is 530 wide and starts at 247.
QPointF SkMovieContainer::placeInRows(int index, int count, const QRectF& board) {
    const auto inRow = [&](int place, int cards, double y) {
        const double pitch = SkShowItem::SIDE + ROW_GAP;
        return QPointF(board.center().x() - (cards * pitch - ROW_GAP) / 2 + place * pitch, y);
    };
    if (count <= MOST_IN_ONE_LINE) return inRow(index, count, ONLY_ROW_Y);
    const int upper = count / 2;
    return index < upper ? inRow(index, upper, UPPER_ROW_Y)
                         : inRow(index - upper, count - upper, LOWER_ROW_Y);
}

std::vector<rt::DisplayObject::Ptr> SkMovieContainer::showItems() const {
    std::vector<rt::DisplayObject::Ptr> cards;
    for (const Thing& thing : _things)
        cards.push_back(thing.card);
    return cards;
}

void SkMovieContainer::onInit() {
    ColouringBoard::onInit();
    mBboard->setPosition((PAGE_WIDTH - mBboard->width()) / 2, BOARD_Y);
    addChild(mBboard);
    for (const QuestionComponentVO::Ptr& component : _question.questionComponents)
        addThing(*component);
}

void SkMovieContainer::addThing(const QuestionComponentVO& component) {
    const auto item =
        std::make_shared<SkDrawItem>(pictureOf(component), soundOf(component.soundPath));
    const auto card = std::make_shared<SkShowItem>(item->getDrawImage("draw2"),
                                                   item->getDrawImage("draw3"), _grounds);
    // Centred only now, when draw2 and draw3 have gone to the card and no longer count towards the
    // item's size.
    item->setPosition(mBboard->x() + (mBboard->width() - item->width()) / 2,
                      mBboard->y() + (mBboard->height() - item->height()) / 2);
    addCanvas(item->canvas(), [this] { onPainted(); });
    onRelease(
        *item, _life, [this] { sayWord(HINT_SECONDS); },
        [this] { return _itemTakesTaps && !mHasComplete; });
    // The size before the push_back below is the index this thing is about to get.
    onRelease(*card, _life, [this, index = _things.size()] { onCardTap(index); });
    addChild(card);
    addChild(item);
    _things.push_back({item, card});
}

void SkMovieContainer::restart() {
    mHasComplete = false;
    int index = 0;
    for (const auto& [item, card] : _things) {
        const QPointF middle = placeInColumns(index++, int(_things.size())) + CARD_MIDDLE;
        card->setPosition(middle);
        card->reset();
        item->reset();
    }
    // onDraw() reads _things without a check, so a question without components has to stop here.
    if (_things.empty()) return;
    setItemOnDraw(0);
    sayWord(HINT_SECONDS);
}

// Clears up the thing that leaves before mItemOnDraw moves on: a coloured one jumps to its end
// movement and its word is cut short, while an unfinished painting is wiped. From restart the old
// index may equal the new one; the thing is then simply reset once more.
void SkMovieContainer::setItemOnDraw(size_t index) {
    if (onDraw().item->hasComplete()) {
        onDraw().item->setMovieEnd();
        oneSound().stop();
    } else {
        onDraw().item->reset();
    }
    mItemOnDraw = index;
    for (const auto& [item, card] : _things) {
        item->setVisible(item == onDraw().item);
        item->visible() ? card->showSelected() : card->showNormal();
    }
    // A coloured thing answers taps with its word; one that is still open needs the touches for
    // painting and asks for the pencil instead.
    _itemTakesTaps = onDraw().item->hasComplete();
    if (!_itemTakesTaps) dispatchEventWith(SHOW_PENCIL_EVENT);
}

void SkMovieContainer::onCardTap(size_t index) {
    if (mHasComplete) return oneSound().play(_things[index].item->word());
    // bringToLife looks up onDraw() after the sparkle, so a change of thing in between would bring
    // the wrong one to life.
    if (isSparkling()) return;
    proceed([this, index] {
        // A tap on the card of the thing already on the board keeps what is painted and just leads
        // to its word again.
        if (index != mItemOnDraw) setItemOnDraw(index);
        steps()
            .lockScene()
            .hear(Effect::NEXT_QUESTION, GO_ON)
            .then([this] { sayWord(HINT_SECONDS); })
            .run();
    });
}

void SkMovieContainer::onPainted() {
    proceed([this] {
        sparkle(steps().lockScene(), onDraw().item->canvas()).then([this] { bringToLife(); }).run();
    });
}

// playMovie has to come before sayWord: it makes hasComplete() true, and by that sayWord decides
// to hide the pencil and go on to the hint. The word waits until the movie has stopped.
void SkMovieContainer::bringToLife() {
    proceed([this] {
        onDraw().card->setComplete();
        onDraw().item->playMovie();
        steps()
            .await(until([this] { return !onDraw().item->isMoving(); }))
            .then([this] { sayWord(FIRST_HINT_SECONDS); })
            .run();
    });
}

// For an open thing the word is all, and the child can paint. For a coloured one the pencil goes
// away, and the end of the word starts the wait for a hint: 1 second when it has just come to
// life, 5 after a tap.
void SkMovieContainer::sayWord(double hintSeconds) {
    proceed([this, hintSeconds] {
        const SkDrawItem& item = *onDraw().item;
        _itemTakesTaps = item.hasComplete();
        if (!item.hasComplete()) {
            rest();
            return oneSound().play(item.word());
        }
        dispatchEventWith(HIDE_PENCIL_EVENT);
        oneSound().play(item.word(),
                        untilReset().bind([this, hintSeconds] { hintAfter(hintSeconds); }));
    });
}

// Looks for the first open thing on every round, then calls itself again after the shake, so the
// hint repeats every 5 seconds or so until something else takes over. With things 0 and 2 of three
// coloured, it is card 1 that shakes. Finding none is what ends the colouring.
void SkMovieContainer::hintAfter(double seconds) {
    const auto open = std::ranges::find_if(
        _things, [](const Thing& thing) { return !thing.item->hasComplete(); });
    if (open == _things.end()) return gatherCards();
    proceed([this, seconds, card = open->card] {
        steps()
            .wait(seconds)
            .lockScene()
            .play(Effect::HINT)
            .wiggle(card)
            .then([this] { hintAfter(HINT_SECONDS); })
            .run();
    });
}

void SkMovieContainer::gatherCards() {
    proceed([this] {
        // From here a tap on a card just says its word, and the item takes no taps at all.
        mHasComplete = true;
        onDraw().item->setVisible(false);
        PageSteps gathering = steps();
        int index = 0;
        for (const auto& [item, card] : _things) {
            const QPointF corner = placeInRows(index++, int(_things.size()), mBboard->getBounds());
            // placeInRows gives a corner, but a card is placed by its middle, which is 65 further
            // right and down.
            const QPointF middle = corner + CARD_MIDDLE;
            card->hideGrounds();
            // The exact comparison of y holds because placeInRows passes the row constant through
            // unchanged. Cards for the lower row take 0.6 seconds, the others 0.4.
            gathering.startTween(card,
                                 corner.y() == LOWER_ROW_Y ? LOWER_ROW_SECONDS : UPPER_ROW_SECONDS,
                                 {{"x", middle.x()}, {"y", middle.y()}});
        }
        gathering.lockScene()
            .hear(Effect::FINISHED, GO_ON)
            .then([this] { rest(); })
            .then([this] { dispatchEventWith(DRAW_END_EVENT); })
            .run();
    });
}

}  // namespace orvel::letUsDraw
