#pragma once

#include "praxo/chooseByListening/CardItem.h"
#include "runtime/display/MovieClip.h"
#include "runtime/gestures/FingerFollower.h"

namespace praxo::chooseByListening {

struct ListenChooseEvent {
    /// The pupil has changed the gap of a sentence, or opened or closed its cards.
    static inline const QString CHANGE_HEIGHT = "CHANGE_HEIGHT";
};

/// A sentence with one gap, and below it the cards that may fill it. A tap on the gap opens and
/// closes them; a tap on the chosen card empties the gap.
class ShowItem : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<ShowItem>;
    static constexpr double WIDTH = 800;

    /// Whether it has a gap, a key, and a letter for every option.
    static bool fits(const learning::ExerciseCell& cell);

    ShowItem(const learning::ExerciseCell& cell, rt::TextureAtlas::Ptr atlas);

    const std::vector<CardItem::Ptr>& cards() const { return _cardItems; }
    /// Null while the gap is empty.
    const CardItem::Ptr& chosen() const { return _chosen; }
    bool isRight() const { return _chosen && _chosen->isKey(); }
    bool isOpen() const { return _cardContainer->parent() != nullptr; }
    /// Of the text, and of the cards while they are open.
    double shownHeight() const;

    /// After a check that leaves another try: it is marked right, or opens its cards.
    void showFirst();
    /// After the last one: it is marked right, or shows the key.
    void showSecond();
    /// A finger that is down chooses nothing.
    void letGo() { _finger.letGo(); }

private:
    enum class State { Answering, Right, Wrong };

    /// Parts the sentence at its gap.
    void textAnalysis(const QString& question);
    void onTap(const rt::DisplayObject::Ptr& view);
    void setOpen(bool isOpen);
    void settle(State state);
    /// Sets text, bars and icons from the state and the choice.
    void refresh();
    QString correctText() const;
    const QString& gapColor() const;
    /// One for each line that so many characters of the gap touch.
    std::vector<QRectF> barsBehind(int length) const;
    /// Draws them, and answers the last one.
    QRectF refreshTextBg(int length);
    /// Places what follows the gap: the arrow, the punctuation mark and the tick.
    void setURPositon(const QRectF& lastBar);

    rt::TextureAtlas::Ptr _atlas;
    QString _textHead, _textEnd;  // markup before and after the gap
    int _gapIndex = 0;
    State _state = State::Answering;

    reading::Text _textField;
    /// A punctuation mark right after the gap, which stands beyond the icon; else null.
    reading::Text _interField;
    rt::Sprite::Ptr _bgs = std::make_shared<rt::Sprite>();
    rt::MovieClip::Ptr _upAndDown;
    rt::Image::Ptr _right;
    rt::Sprite::Ptr _cardContainer = std::make_shared<rt::Sprite>();
    std::vector<CardItem::Ptr> _cardItems;
    CardItem::Ptr _chosen;
    rt::FingerFollower _finger;
};

}  // namespace praxo::chooseByListening
