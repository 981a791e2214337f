/*
 * Stacks two grounds and two pictures of one thing in a square card and shows them by visibility
 * alone: the ground tells whether the card is chosen, the picture whether the thing is coloured,
 * and either changes without the other.
 */
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/draw/SkShowItem.h"

#include "orvel/sceneBehaviors/common/utils/Fitting.h"

namespace orvel::letUsDraw {
namespace {

constexpr double PICTURE_SHARE = 0.85;

}  // namespace

SkShowItem::SkShowItem(rt::Image::Ptr uncoloured, rt::Image::Ptr coloured, const Grounds& grounds)
    : _normal(std::make_shared<rt::Image>(grounds.normal)),
      _selected(std::make_shared<rt::Image>(grounds.selected)),
      _uncoloured(std::move(uncoloured)),
      _coloured(std::move(coloured)) {
    for (const rt::Image::Ptr& ground : {_normal, _selected}) {
        stretchInto(*ground, {0, 0, SIDE, SIDE});
        addChild(ground);
    }
    for (const rt::Image::Ptr& picture : {_uncoloured, _coloured}) {
        // Each picture gets a square of 130 * 0.85 = 110.5 to fit into; one that fills its width
        // starts at x 9.75, which leaves an even border.
        fitInto(*picture, {0, 0, SIDE * PICTURE_SHARE, SIDE * PICTURE_SHARE});
        picture->setPosition((SIDE - picture->width()) / 2, (SIDE - picture->height()) / 2);
        addChild(picture);
    }
    // With the pivot at 65, 65, setting x and y places the middle of the card.
    setPivotX(SIDE / 2);
    setPivotY(SIDE / 2);
    reset();
}

void SkShowItem::showGrounds(bool normal, bool selected) {
    _normal->setVisible(normal);
    _selected->setVisible(selected);
}

void SkShowItem::setComplete(bool isComplete) {
    _uncoloured->setVisible(!isComplete);
    _coloured->setVisible(isComplete);
}

void SkShowItem::reset() {
    showNormal();
    setComplete(false);
}

}  // namespace orvel::letUsDraw
