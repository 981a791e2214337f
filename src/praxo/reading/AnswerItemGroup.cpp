/*
 * Stacks the shuffled options of one blank, remembers which is chosen and whether a check found it
 * right. Being open is not stored but follows from having a parent, so hanging and removing the
 * group is what opens and closes it.
 */
#include "praxo/reading/AnswerItemGroup.h"

#include "runtime/base/Random.h"

namespace praxo::reading {

namespace {

constexpr double GAP = 5;

}  // namespace

AnswerItemGroup::AnswerItemGroup(int id, const learning::ExerciseCell& line,
                                 const rt::TextureAtlas& atlas)
    : _id(id), _qid(line.id) {
    double y = GAP;
    // Letters are given after shuffling, so they run A, B, C from the top whatever the source
    // order. Items 44 high start at 5, 54 and 103.
    for (const learning::Component& option : rt::shuffled(line.components)) {
        const auto item =
            std::make_shared<AnswerItem>(int(_items.size()), option, atlas, AnswerItem::Measures());
        item->setY(y);
        y += item->height() + GAP;
        addChild(_items.emplace_back(item));
    }
}

// Empty if no option is a key. With several keys it is the uppermost after shuffling.
QString AnswerItemGroup::correct() const {
    const auto key = std::ranges::find_if(_items, &AnswerItem::isKey);
    return key == _items.end() ? QString() : (*key)->text();
}

void AnswerItemGroup::setSelectedItem(const AnswerItem::Ptr& item) {
    _selectedItem = item;
    for (const auto& each : _items)
        each->showSelected(each == item);
}

AnswerItem::Ptr AnswerItemGroup::getAnseItemByPoint(QPointF global) const {
    if (!isOpen()) return nullptr;
    // The point is converted into this group's coordinates, in which its items lie. A point in a
    // gap hits none.
    for (const auto& item : _items)
        if (item->getBounds().contains(globalToLocal(global))) return item;
    return nullptr;
}

}  // namespace praxo::reading
