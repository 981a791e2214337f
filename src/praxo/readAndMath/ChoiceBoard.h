#pragma once

#include "praxo/readAndMath/ChoiceContainer.h"
#include "praxo/readAndMath/ChoiceItem.h"
#include "runtime/controls/Button.h"
#include "runtime/gestures/FingerFollower.h"

namespace praxo::readAndMath {

/// The words in their slots, shuffled. Two buttons page through a list that is too long, slot by
/// slot for as long as one is held.
class ChoiceBoard : public rt::Sprite {
public:
    static constexpr qsizetype MOST_WORDS = 26;

    ChoiceBoard(std::shared_ptr<rt::Button> up, std::shared_ptr<rt::Button> down);

    /// In place of the former ones, wherever those are.
    void create(const QStringList& words, const rt::TextureAtlas& atlas, bool isTeens);
    const std::vector<ChoiceItem::Ptr>& choiceItems() const { return _items; }

    /// Its slot shows the outline.
    void removeItem(const ChoiceItem& item) { slotOf(item).setFill(false); }
    /// It returns to its slot.
    void addItem(const ChoiceItem::Ptr& item);
    /// All words that are not right return, and the list shows its top.
    void resetData();
    void setUnTouch() { _slideBoard->setTouchable(false); }

private:
    ChoiceContainer& slotOf(const ChoiceItem& item) const { return *_slots[size_t(item.id())]; }
    void planStops();
    void step(const rt::DisplayObject::Ptr& button);
    void showButtons();

    std::shared_ptr<rt::Button> _up, _down;
    rt::Sprite::Ptr _slideBoard = std::make_shared<rt::Sprite>();
    std::vector<ChoiceItem::Ptr> _items;
    std::vector<ChoiceContainer::Ptr> _slots;
    /// How far the list has moved up at each place where it can rest.
    std::vector<double> _stops;
    size_t _stop = 0;
    bool _isOnMove = false;
    rt::FingerFollower _pagingFinger;
    rt::Lifetime _stepLife;
};

}  // namespace praxo::readAndMath
