/*
 * Places display objects by writing their position, scale, size and pivot, with the screen laid
 * round the middle of the page.
 */
#include "orvel/sceneBehaviors/common/utils/Fitting.h"

#include "plumo/UIHelper.h"

namespace orvel {

void fitInto(rt::DisplayObject& picture, const QRectF& box) {
    picture.setPosition(box.topLeft());
    // Measured in the picture's own coordinates, so a scale it already has does not count.
    const QSizeF size = picture.getBounds(&picture).size();
    if (size.isEmpty()) return;
    picture.setScale(std::min(box.width() / size.width(), box.height() / size.height()));
}

void stretchInto(rt::DisplayObject& picture, const QRectF& box) {
    picture.setWidth(box.width());
    picture.setHeight(box.height());
    picture.setPosition(box.topLeft());
}

void pivotToCentre(rt::DisplayObject& view) {
    const QPointF centre = view.getBounds(&view).center();
    // Taken before the pivot changes, as the new pivot must land where the centre was.
    const QPointF place = view.transformation().map(centre);
    view.setPivotX(centre.x());
    view.setPivotY(centre.y());
    view.setPosition(place);
}

QRectF screenAroundPage() {
    constexpr QPointF middle{512, 384};
    QRectF screen(0, 0, plumo::UIHelper::screenWidth, plumo::UIHelper::screenHeight);
    // The corner may be negative: a screen 1366 wide begins at 512 - 683 = -171.
    screen.moveCenter(middle);
    return screen;
}

void spreadOverScreen(rt::DisplayObject& view) {
    stretchInto(view, screenAroundPage());
}

}  // namespace orvel
