/*
 * Sorts the numbered items of a skin into two rows once the container has been created: pictures
 * in one, partners of whichever kind the skin has in the other. Taken items also become children
 * of the sliding layer.
 */
#include "praxo/picMatching/ItemContainer.h"

namespace praxo::picMatching {

namespace {

constexpr QRectF VIEW_PORT{5, 80, 1000, 1000};

}  // namespace

void ItemContainer::onCreateComplete() {
    SlidingContainer::onCreateComplete();
    setClipRect(VIEW_PORT);
    takeSeries(&ItemContainer::getPItemByIndex, _pictures);
    takeSeries(&ItemContainer::getSItemByIndex, _partners);
    takeSeries(&ItemContainer::getQItemByIndex, _partners);
    takeSeries(&ItemContainer::getWItemByIndex, _partners);
}

ItemContainer::Item ItemContainer::itemOf(const QString& prefix, int index) const {
    return getItem<board::PairItem>(prefix + QString::number(index));
}

void ItemContainer::takeSeries(Series series, board::PairItems& row) {
    // The first missing number ends a series: with item_0, item_1 and item_3, the row gets two
    // pictures.
    for (int i = 0; const Item item = (this->*series)(i); ++i) {
        layer()->addChild(item);
        row.push_back(item);
    }
}

}  // namespace praxo::picMatching
