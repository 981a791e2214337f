/*
 * Lists shuffled words in a column of slots behind a clipped window and moves the whole column to
 * page. create gives a word and its slot the same index, which is how addItem and removeItem find
 * the slot again. planStops then works out the resting places, and step moves between them,
 * repeating itself while a button is held and enabled.
 */
#include "praxo/readAndMath/ChoiceBoard.h"

#include "runtime/base/Random.h"
#include "runtime/display/Steps.h"

namespace praxo::readAndMath {

namespace {

constexpr QRectF WINDOW(44, 130, 350, 530);
constexpr double PAGING_SPEED = 470;  // in a second

}  // namespace

ChoiceBoard::ChoiceBoard(std::shared_ptr<rt::Button> up, std::shared_ptr<rt::Button> down)
    : _up(std::move(up)), _down(std::move(down)) {
    setName("choiceBoard");
    setClipRect(WINDOW);
    addChild(_slideBoard);
    _pagingFinger.carries = false;
    _pagingFinger.mayGrab = [this](const rt::FingerFollower::Grip& grip) {
        return !_isOnMove && grip.as<rt::Button>()->isEnabled();
    };
    _pagingFinger.onGrab = [this](const rt::FingerFollower::Grip& grip) { step(grip.object); };
    _pagingFinger.watch(_up);
    _pagingFinger.watch(_down);
}

void ChoiceBoard::create(const QStringList& words, const rt::TextureAtlas& atlas, bool isTeens) {
    for (const auto& item : std::exchange(_items, {}))
        item->removeFromParent(true);
    _slots.clear();
    _slideBoard->removeChildren(true);
    _slideBoard->setTouchable(true);

    double y = WINDOW.top();
    for (const QString& word : rt::shuffled(words)) {
        const int id = int(_items.size());
        const auto item = _items.emplace_back(std::make_shared<ChoiceItem>(id, word, atlas));
        const auto slot = std::make_shared<ChoiceContainer>(id, item->size(), atlas, isTeens);
        slot->setPosition(WINDOW.left(), y);
        y += slot->pitch();
        _slideBoard->addChild(_slots.emplace_back(slot));
    }
    planStops();
    resetData();
}

// Needs at least one slot. Thirteen slots of pitch 50 end at 130 + 650 = 780, so 120 lies below
// the window's bottom of 660; the stops are 0, 50, 100 and 120, the last step cut short. A list
// that fits keeps the single stop 0.
void ChoiceBoard::planStops() {
    const double overflow = _slots.back()->y() + _slots.back()->pitch() - WINDOW.bottom();
    _stops = {0};
    for (const auto& slot : _slots)
        if (_stops.back() < overflow)
            _stops.push_back(std::min(_stops.back() + slot->pitch(), overflow));
}

void ChoiceBoard::addItem(const ChoiceItem::Ptr& item) {
    ChoiceContainer& slot = slotOf(*item);
    slot.setFill(true);
    item->setPosition(slot.x() + ChoiceContainer::WORD_X, slot.y());
    item->setVisible(true);
    item->showSelected(false);
    _slideBoard->addChild(item);
}

void ChoiceBoard::resetData() {
    // Words marked right stay where they are; the others come back even if a blank held them.
    for (const auto& item : _items)
        if (!item->right) addItem(item);
    _stepLife.restart();
    _pagingFinger.letGo();
    _isOnMove = false;
    _stop = 0;
    _slideBoard->setY(0);
    showButtons();
}

void ChoiceBoard::step(const rt::DisplayObject::Ptr& button) {
    // _stop is unsigned and not checked here: showButtons disables each button at its end of the
    // list, and mayGrab refuses a disabled one.
    button == _down ? ++_stop : --_stop;
    _isOnMove = true;
    showButtons();
    const double y = -_stops[_stop];
    // The time follows the distance, so a short last step keeps the speed: 20 units take 20 / 470
    // of a second.
    rt::Steps(_stepLife)
        .tween(_slideBoard, std::abs(y - _slideBoard->y()) / PAGING_SPEED, {{"y", y}})
        .then([this] {
            _isOnMove = false;
            const auto held = std::static_pointer_cast<rt::Button>(_pagingFinger.held());
            held && held->isEnabled() ? step(held) : _pagingFinger.letGo();
        })
        .run();
}

void ChoiceBoard::showButtons() {
    _up->setVisible(_stops.size() > 1);
    _down->setVisible(_stops.size() > 1);
    _up->setEnabled(_stop > 0);
    _down->setEnabled(_stop + 1 < _stops.size());
}

}  // namespace praxo::readAndMath
