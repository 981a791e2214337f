/*
 * Lays out one page of unit tiles and passes a tap on as EVT_CLICK_ITEM with the tile as its data.
 * The tiles are made once and refilled by updateData().
 */
#include "shell/errorBank/component/ErrorPackPageView.h"

#include "shell/utils/ButtonBehaviorDelegate.h"

namespace {

constexpr int columns = 4;

}  // namespace

void ErrorPackPageView::onCreateComplete() {
    _items = placeTiles<ErrorPackItemView>("pack", SIZE, columns);
    for (const auto& item : _items)
        addTap(item, [this, item] { dispatchEventWith(EVT_CLICK_ITEM, false, item); });
}

void ErrorPackPageView::addBtnBehavior(ButtonBehaviorDelegate& behavior) {
    for (const auto& item : _items)
        behavior.addBtnBehavior(item);
}

void ErrorPackPageView::removeBtnBehavior(ButtonBehaviorDelegate& behavior) {
    for (const auto& item : _items)
        behavior.removeBtnBehavior(item);
}

void ErrorPackPageView::updateData(const std::vector<rt::Value>& units) {
    // Tiles without a unit get none and hide: 5 units fill tiles 0 to 4 and hide 5 to 7.
    for (size_t i = 0; i < _items.size(); ++i)
        _items[i]->updateData(i < units.size() ? units[i] : rt::Value());
}
