/*
 * Sets up a container that scrolls only vertically, builds its bar from skin parts, and moves it
 * to the top or to a given stretch of content.
 */
#include "praxo/common/view/ScrollArea.h"

namespace praxo {

namespace {

constexpr double ROOM_LEFT_OF_BAR = 2;

}  // namespace

ScrollArea::ScrollArea(const QRectF& box, const rt::DisplayObject::Ptr& thumb,
                       const rt::DisplayObject::Ptr& track, BarMode mode) {
    horizontalPolicy = Policy::Off;
    setBarMode(mode);
    setBox(box);
    for (const auto& part : {thumb, track}) {
        if (!part) continue;
        part->removeFromParent();
        part->setVisible(true);
    }
    // The maker holds on to thumb and track, which have left the skin by now. Either may be null,
    // and the bar then goes without it.
    setBarMaker([thumb, track](bool isHorizontal) {
        const auto bar = std::make_shared<rt::ScrollBar>(isHorizontal);
        if (track) bar->setTrack(track);
        if (thumb) bar->setThumb(thumb);
        bar->setPadding(0, 0, 0, ROOM_LEFT_OF_BAR);
        return bar;
    });
}

void ScrollArea::setBox(const QRectF& box) {
    setPosition(box.topLeft());
    setWidth(box.width());
    setHeight(box.height());
}

void ScrollArea::scrollToTop() {
    stopScrolling();
    scrollTo(0, 0);
}

void ScrollArea::reveal(double top, double bottom, double seconds) {
    // With a height of 100 at position 0, the stretch 150 to 200 gives 100. The stretch 150 to 400
    // gives 300, held back to 150: when not all fits, the top wins.
    const double position = std::min(std::max(verticalPosition(), bottom - height()), top);
    if (position != verticalPosition()) scrollTo(0, position, seconds);
}

}  // namespace praxo
