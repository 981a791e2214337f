/*
 * Shows one child as the current frame and resizes all of them together. Sizes are set through the
 * first frame, and its growth is added to each.
 */
#include "orvel/sceneBehaviors/unscrambleTheSentence/uiComponents/MultipleFrameContainer.h"

namespace orvel::unscrambleTheSentence {

void MultipleFrameContainer::setCurrentFrame(int frame) {
    const rt::DisplayObject::Ptr shown = getChildAt(frame);
    // Leaves both the shown frame and _current as they were.
    if (!shown) return;
    _current = frame;
    for (const auto& child : children())
        child->setVisible(child == shown);
}

void MultipleFrameContainer::addWidthTo(double width) {
    if (children().empty()) return;
    // Taken once, before the loop changes the first frame. Frames of 100 and 120 set to 150 grow
    // by 50, to 150 and 170.
    const double growth = width - children().front()->width();
    for (const auto& frame : children())
        frame->setWidth(frame->width() + growth);
}

void MultipleFrameContainer::addHeightTo(double height) {
    if (children().empty()) return;
    const double growth = height - children().front()->height();
    for (const auto& frame : children())
        frame->setHeight(frame->height() + growth);
}

}  // namespace orvel::unscrambleTheSentence
