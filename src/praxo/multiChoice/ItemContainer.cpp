/*
 * Holds the options that the skin defines and shows as many as an exercise needs. They are
 * detached when the skin is ready, and showOptions puts the wanted ones into the holder: the
 * sliding layer, or the scrolling list in the multi variant.
 */
#include "praxo/multiChoice/ItemContainer.h"

namespace praxo::multiChoice {

namespace {

constexpr double LIST_TOP = 310;
constexpr double ROOM_FOR_BAR = 30;

}  // namespace

void ItemContainer::onCreateComplete() {
    SlidingContainer::onCreateComplete();
    // Stops at the first missing number, so the options have to be numbered from 0 without a gap.
    for (int i = 0; const auto option = getQItemByIndex(i); ++i)
        option->removeFromParent();
}

OptionItem::Ptr ItemContainer::getQItemByIndex(int index) const {
    return getItem<OptionItem>("item_" + QString::number(index));
}

Options ItemContainer::showOptions(int count) {
    holder().removeChildren();
    Options options;
    for (int i = 0; i < count; ++i) {
        // The count must not exceed the options of the skin, since a missing one comes back as
        // null.
        options.push_back(getQItemByIndex(i));
        // A mark may reach over the next option.
        holder().addChildAt(options.back(), 0);
    }
    return options;
}

void ItemContainerMulti::onCreateComplete() {
    ItemContainer::onCreateComplete();
    const double width = getQItemByIndex(0)->width();
    const auto track = getItem("sliderTrack");
    // The options alone are centred; the room for the bar is added on their right.
    const QRectF box((TweenOffset - width) / 2, LIST_TOP, width + ROOM_FOR_BAR, track->height());
    _list =
        std::make_shared<ScrollArea>(box, getItem("sliderBar"), track, ScrollArea::BarMode::Fixed);
    layer()->addChild(_list);
}

}  // namespace praxo::multiChoice
