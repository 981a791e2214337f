#pragma once

#include "orvel/sceneBehaviors/cardMatching/cards/BaseCardView.h"
#include "orvel/sceneBehaviors/cardMatching/cards/LineView.h"
#include "runtime/gestures/FingerFollower.h"

namespace orvel::cardMatching {

/// Lets the pupil join cards of neighbouring columns, by a drag or by two taps, and keeps the
/// lines. A middle card stays chosen after a link until both its sides have one.
class CardLinker {
public:
    using Card = BaseCardView;

    CardLinker();

    /// Where the cards and the lines lie.
    rt::Sprite::Ptr container;
    std::function<LineView::Ptr()> makeLine;
    std::function<void(const QString& name)> playEffect;
    /// Before a card has reacted to a finger, and after the finger has gone.
    std::function<void(Card&)> onTouchBegan, onCardClicked;

    void add(const Card::Ptr& card);
    size_t lineCount() const { return _lines.size(); }
    /// During onCardClicked, still the card before.
    const Card* lastClickedCard() const { return _lastClicked; }

    /// Forgets the choice, shows the verdicts, and answers whether all lines are right.
    bool judge();
    void showWrongLines(bool areShown);
    void dropWrongLines();
    /// For the answers: no line and no point is left, and no card links until reset().
    void retire();
    void reset();

private:
    using Direction = Card::Direction;

    /// A line that is pulled. The link that its side has is only hidden, until the finger is
    /// lifted.
    struct Drag {
        Card* from;
        LineView::Ptr line;
        Direction direction = Card::AFTER;
        Card* target = nullptr;
    };

    void onBegan(Card& card);
    void onMoved(Card& card, QPointF point);
    void onEnded(Card& card, bool isCancelled);
    void onTap(Card& card);
    void startDrag(Card& card);
    void aim(Card* target);
    Drag endDrag();
    Card* cardAt(QPointF point) const;

    void connectCards(Card& one, Card& other);
    void removeLine(LineView* line);
    void choose(Card* card);
    void letGo();

    std::vector<Card::Ptr> _cards;
    std::vector<LineView::Ptr> _lines;
    Card *_chosen = nullptr, *_lastClicked = nullptr;
    std::optional<Drag> _drag;
    bool _isRetired = false;
    rt::FingerFollower _finger;
};

}  // namespace orvel::cardMatching
