#pragma once

#include "orvel/sceneBehaviors/letUsDraw/uiComponents/BonePicture.h"

namespace orvel::letUsDraw {

/// A part of the picture: its outline to paint, and then its coloured image, which is at 0, 0.
class SkDraw3Item : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<SkDraw3Item>;

    SkDraw3Item(const BonePicture& coloured, const BonePicture& outline, int rank, bool isKey)
        : index(rank),
          isAutoShow(isKey),
          origin(coloured.bounds.topLeft()),
          mColoredImg(coloured.image()),
          mDrawPencil(outline.canvas()) {
        mColoredImg->setPosition(0, 0);
        mDrawPencil->setPosition(outline.bounds.x() - origin.x(), outline.bounds.y() - origin.y());
        addChild(mColoredImg);
        addChild(mDrawPencil);
    }

    const PencilDrawCanvas::Ptr& pencil() const { return mDrawPencil; }
    /// From 0, 0 to its far corner.
    QPointF extent() const { return getBounds(this).bottomRight(); }

    void setComplete(bool isComplete = true) {
        mDrawPencil->setVisible(!isComplete);
        mColoredImg->setVisible(isComplete);
    }
    void reset() {
        mDrawPencil->reset();
        setComplete(false);
        setScale(1);
    }

    /// Higher ones lie in front.
    const int index;
    /// It is coloured from the start.
    const bool isAutoShow;
    /// Its place in the picture.
    const QPointF origin;

private:
    rt::Image::Ptr mColoredImg;
    PencilDrawCanvas::Ptr mDrawPencil;
};

}  // namespace orvel::letUsDraw
