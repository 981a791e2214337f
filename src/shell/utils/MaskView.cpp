/*
 * Collects coloured covers in one inverted mask, so the opaque part of the mask object is cut out
 * of them.
 */
#include "shell/utils/MaskView.h"

#include "runtime/display/Image.h"
#include "runtime/display/Shape.h"

MaskView::MaskView() {
    _mask->setInverted(true);
    addChild(_mask);
}

void MaskView::drawMaskWithCircleHole(double maskW, double maskH, quint32 maskColor,
                                      double maskAlpha, double holeX, double holeY, double radius) {
    const auto cover = std::make_shared<rt::Quad>(maskW, maskH, maskColor);
    cover->setAlpha(maskAlpha);
    _mask->addChild(cover);
    if (radius <= 0) return;
    const auto hole = std::make_shared<rt::Shape>();
    // Moves from the corner of the bounds to the centre: holeX 100 with radius 30 puts it at x
    // 130.
    hole->drawCircle(QPointF(holeX + radius, holeY + radius), radius, Qt::white);
    setMaskHoleImage(hole);
}

void MaskView::setMaskHoleImage(const rt::DisplayObject::Ptr& target) {
    if (target && !isDisposed()) _mask->setMask(target);
}
