#include "orvel/sceneBehaviors/common/utils/Fitting.h"

namespace orvel {

void fitInto(rt::DisplayObject& picture, const QRectF& box) {
    picture.setPosition(box.x(), box.y());
    const QSizeF size = picture.getBounds(&picture).size();
    if (size.isEmpty()) return;
    picture.setScale(std::min(box.width() / size.width(), box.height() / size.height()));
}

void pivotToCentre(rt::DisplayObject& view) {
    const QPointF centre = view.getBounds(&view).center();
    const QPointF place = view.transformation().map(centre);
    view.setPivotX(centre.x());
    view.setPivotY(centre.y());
    view.setPosition(place.x(), place.y());
}

}  // namespace orvel
