#include "praxo/picMatching/ItemContainer.h"

namespace praxo::picMatching {

namespace {

constexpr QRectF VIEW_PORT{5, 80, 1000, 1000};

}  // namespace

void ItemContainer::onCreateComplete() {
    SlidingContainer::onCreateComplete();
    setClipRect(VIEW_PORT);
    takeSeries("item_", _pictures);
    for (const char* prefix : {"sounditem_", "picitem_", "worditem_"})
        takeSeries(prefix, _partners);
}

void ItemContainer::takeSeries(const QString& prefix, board::PairItems& row) {
    for (int i = 0; const auto item = getItem<board::PairItem>(prefix + QString::number(i)); ++i) {
        layer()->addChild(item);
        row.push_back(item);
    }
}

}  // namespace praxo::picMatching
