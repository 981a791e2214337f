/*
 * Stacks the parts of a passage in a scroll area and switches it between two widths. Both show()
 * and moveHandler() go through refresh(), which sizes the area, the ground and each part anew.
 */
#include "praxo/reading/PassageBoard.h"

namespace praxo::reading {

namespace {

constexpr double ROOM_BELOW_PART = 6;
constexpr double GROUND_BEYOND = 12;  // to the right of the passage

}  // namespace

void PassageBoard::onCreateComplete() {
    _scrollContainer = std::make_shared<ScrollArea>(QRectF(0, 0, MINI_WIDTH, _measures.height),
                                                    getItem("barScroll"), getItem("barContainer"));
    _scrollContainer->setName("passage");
    addChild(_scrollContainer);
}

void PassageBoard::show(const std::vector<rt::DisplayObject::Ptr>& parts, Measures measures) {
    // Stored before refresh(), which reads them. Null parts are left out, so callers may pass
    // optional ones.
    _measures = measures;
    _scrollContainer->removeItems(true);
    for (const auto& part : parts)
        if (part) _scrollContainer->addChild(part);
    refresh(MINI_WIDTH);
    _scrollContainer->scrollToTop();
}

void PassageBoard::moveHandler() {
    refresh(_scrollContainer->width() >= MAX_WIDTH ? MINI_WIDTH : MAX_WIDTH);
}

void PassageBoard::refresh(double width) {
    _scrollContainer->setBox({0, _measures.y, width, _measures.height});
    const auto ground = getItem("ground");
    // Puts the right edge of the ground 12 beyond the passage, whatever its x: with x at -10 and a
    // width of 440 it becomes 462 wide.
    ground->setWidth(width - ground->x() + GROUND_BEYOND);
    double y = 0;
    for (const auto& part : _scrollContainer->children()) {
        // Fitted before its height is read, as a new width can wrap the text differently. Parts
        // 100 and 50 high start at 0 and 106.
        fit(*part, width - _measures.inset);
        part->setY(y);
        y += part->height() + ROOM_BELOW_PART;
    }
}

}  // namespace praxo::reading
