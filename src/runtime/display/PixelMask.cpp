/*
 * Draws the children into a picture, cuts it with the mask and shows the result. render decides
 * whether _picture can serve again, drawPicture makes it together with the _area it covers, and
 * renew drops it.
 */
#include "runtime/display/PixelMask.h"

#include "runtime/display/Painter.h"

namespace rt {

PixelMask::~PixelMask() {
    release(_mask.get());
}

void PixelMask::setMask(DisplayObject::Ptr mask) {
    if (mask == _mask) return;
    release(_mask.get());
    _mask = std::move(mask);
    if (_mask) _mask->removeFromParent();
    adopt(_mask.get());
    renew();
}

void PixelMask::setInverted(bool isInverted) {
    _isInverted = isInverted;
    renew();
}

void PixelMask::setAnimated(bool isAnimated) {
    _isAnimated = isAnimated;
    if (isAnimated) renew();
}

void PixelMask::renew() {
    _picture.reset();
    invalidate();
}

void PixelMask::render(Painter& painter) {
    if (!_mask) {
        Sprite::render(painter);
        return;
    }
    if (_isAnimated || !painter.isUsable(_picture, _area)) drawPicture(painter);
    if (_picture) painter.drawTexture(*_picture, _area);
    // An animated picture serves for one drawing only, so it is not kept.
    if (_isAnimated) _picture.reset();
}

void PixelMask::drawPicture(Painter& painter) {
    const QRectF content = transformedBounds({});
    // A picture for one drawing needs just the visible part, while one that is kept has to cover
    // all the content.
    _area = _isAnimated ? painter.visiblePart(content) : painter.wholePixels(content);
    _picture = painter.capture(_area, [&] {
        Sprite::render(painter);
        // The mask becomes a picture as large as the content, so that it also hides what lies
        // outside of its own quads.
        const auto shape = painter.capture(_area, [&] { _mask->draw(painter); });
        // The children are already in the picture; the shape now removes from them.
        painter.push({}, 1, _isInverted ? BlendMode::Erase : BlendMode::Mask);
        if (shape) painter.drawTexture(*shape, _area);
        painter.pop();
    });
}

void PixelMask::dispose() {
    if (isDisposed()) return;
    release(_mask.get());
    // The mask is disposed together with this object, whereas setMask only releases the former
    // one.
    if (_mask) _mask->dispose();
    _mask.reset();
    _picture.reset();
    Sprite::dispose();
}

}  // namespace rt
