/*
 * Makes a card show one of its two symbols, and puts an answered card back to how it was.
 */
#include "orvel/sceneBehaviors/listenAndChoose2/uiComponents/OptionItemView.h"

namespace orvel::listenAndChoose2 {
namespace {

constexpr QSizeF SIZE{175, 175};

}  // namespace

OptionItemView::OptionItemView() : OptionBlock(SIZE) {}

void OptionItemView::setType(const QString& type) {
    for (const QString& kind : {TICK, CROSS}) {
        const rt::DisplayObject::Ptr symbol = getItem(kind + "_image");
        setSymbol(symbol);
        symbol->setVisible(kind == type);
    }
}

// The page locks, hides and marks the cards, so all three are undone.
void OptionItemView::reset() {
    setVisible(true);
    setTouchable(true);
    showNormal();
}

}  // namespace orvel::listenAndChoose2
