/*
 * Turns touches into rubbed lines on a coating image and redraws the cover's texture from it. The
 * cover's visibility is the whole state: while it shows, strokes rub, and once it is hidden,
 * lifting a finger counts as a tap.
 */
#include "orvel/sceneBehaviors/sayTheWord/uiComponents/STWConvas.h"

#include "runtime/display/HandCursor.h"

namespace orvel::sayTheWord {

STWConvas::STWConvas(const rt::DisplayObject::Ptr& shown, Coating coating)
    : _coating(std::move(coating)),
      _cover(std::make_shared<rt::Image>(
          rt::Texture::fromImage(_coating.image(), {.scale = Coating::PIXELS_PER_UNIT}))) {
    _cover->setTouchable(false);
    addChild(shown);
    addChild(_cover);
    rt::useHandCursor(*this, _life);
    on(rt::events::TOUCH, _life, [this](const rt::TouchEvent& event) {
        for (const rt::Touch& touch : event.touchesOn(*this))
            follow(touch);
    });
}

void STWConvas::follow(const rt::Touch& touch) {
    const QPointF point = touch.location(*this);
    if (touch.phase == rt::TouchPhase::Began) {
        _fingers[touch.id] = point;
        return rub(point, point);
    }
    const auto finger = _fingers.find(touch.id);
    // A finger that did not begin here, or that coverAgain() has forgotten, is ignored until it
    // begins anew.
    if (finger == _fingers.end()) return;
    // The stored point becomes the new one while the old one starts the line: from (10, 10) to
    // (14, 10), then on from (14, 10).
    if (touch.phase == rt::TouchPhase::Moved && finger->second != point)
        rub(std::exchange(finger->second, point), point);
    if (touch.phase == rt::TouchPhase::Ended || touch.phase == rt::TouchPhase::Cancelled)
        _fingers.erase(finger);
    // Comes after the erase, since a callback may call coverAgain(), which clears the map and
    // would leave the iterator dangling. A cancelled touch ends no stroke.
    if (touch.phase == rt::TouchPhase::Ended) endStroke();
}

void STWConvas::rub(QPointF from, QPointF to) {
    if (!isCovered()) return;
    _coating.rub(from, to);
    _cover->texture()->setImage(_coating.image());
}

void STWConvas::endStroke() {
    if (!isCovered()) return onTapUncovered();
    if (!_coating.countsAsGone()) return;
    _cover->setVisible(false);
    onUncovered();
}

void STWConvas::coverAgain(Coating coating) {
    _coating = std::move(coating);
    _fingers.clear();
    _cover->texture()->setImage(_coating.image());
    _cover->setVisible(true);
}

void STWConvas::dispose() {
    if (isDisposed()) return;
    _cover->texture()->dispose();
    SUContainer::dispose();
}

}  // namespace orvel::sayTheWord
