/*
 * Draws the band from an item's point towards the finger, and hides it while the finger has not
 * gone far enough towards the other side.
 */
#include "praxo/board/RubberBand.h"

#include "runtime/display/Bar.h"

namespace praxo::board {

RubberBand::RubberBand(const shellui::SUContainer& skin, rt::Sprite& space, const BandRules& rules)
    : _line(skin.getItem("dashline")),
      _point(skin.getItem("moviepointblue")),
      _space(space),
      _rules(rules) {}

void RubberBand::drawDashLine(Pairing::Side side, QPointF from, QPointF finger) {
    const QPointF direction = side == Pairing::First ? _rules.direction : -_rules.direction;
    const double way = QPointF::dotProduct(finger - from, direction);
    if (way <= _rules.threshold) return hide();

    // Pulls the end back along the direction by what exceeds the reach: at a way of 130 and a
    // reach of 100, by 30. An endless reach leaves it at the finger.
    const QPointF end = finger - direction * std::max(0.0, way - _rules.reach[side]);
    rt::layBar(*_line, from, end, Qt::Vertical);
    _point->setPosition(end.x() - _point->width() / 2, end.y() - _point->height() / 2);
    for (const auto& part : {_line, _point})
        if (!part->parent()) _space.addChild(part);
}

void RubberBand::hide() {
    _line->removeFromParent();
    _point->removeFromParent();
}

}  // namespace praxo::board
