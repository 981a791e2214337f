/*
 * Draws a rounded ground in one colour and lays a skin frame over its edge.
 */
#include "praxo/essay/Backdrop.h"

namespace praxo::essay {

namespace {

constexpr double RADIUS = 10;
constexpr double SHADOW = 4;  // below a frame

}  // namespace

void Backdrop::surround(rt::DisplayObject& frame, const QRectF& box) {
    frame.setPosition(box.x() - RIM, box.y() - RIM);
    frame.setWidth(box.width() + 2 * RIM);
    // A box 100 high gets a frame of 100 + 16 + 4 = 120, as the shadow falls only below.
    frame.setHeight(box.height() + 2 * RIM + SHADOW);
}

Backdrop::Backdrop(const shellui::ISUContainer& skin, quint32 color)
    : _frame(skin.getItem("sheetFrame")), _color(color) {
    setTouchable(false);
    addChild(_ground);
    addChild(_frame);
}

void Backdrop::cover(const QRectF& box) {
    // Otherwise an earlier, larger box would still show.
    _ground->clear();
    _ground->drawRoundRect(box, {RADIUS, RADIUS, RADIUS, RADIUS}, rt::colorOf(_color));
    surround(*_frame, box);
}

}  // namespace praxo::essay
