/*
 * Draws a colour or a picture below the children, at a size that is kept apart from theirs. The
 * setters go through change(), which drops the finished quad when a value really differs. The next
 * render() with a visible background builds it again with makeQuad(), at the place that
 * backgroundRect() works out.
 */
#include "orvel/views/BackgroundSprite.h"

#include "plumo/UIHelper.h"
#include "runtime/base/Error.h"
#include "runtime/display/Image.h"

namespace orvel {

using plumo::UIHelper;

/// A colour or a picture, at any size.
using SizeableImage = rt::Quad;

void BackgroundSprite::setBackgroundTextureFillType(const QString& fillType) {
    const QStringList known{BG_TEXT_NONE_FILL, BG_TEXT_STRETCH_FILL, BG_TEXT_MAX_EQUAL_RATIO_FILL};
    // Tested before anything is changed, so a wrong value leaves the old one in force.
    if (!known.contains(fillType)) throw rt::ArgumentError("must pass the right value!");
    change(_fillType, fillType);
}

QRectF BackgroundSprite::backgroundRect() const {
    if (!_texture || _fillType == BG_TEXT_STRETCH_FILL) return {{0, 0}, _size};
    const QSizeF picture(_texture->width(), _texture->height());
    if (_fillType == BG_TEXT_NONE_FILL) return {{0, 0}, picture};
    // A picture of 100 x 100 on a size of 200 x 100 grows to 200 x 200 and starts at y = -50, so
    // 50 stick out above and below.
    const QSizeF covering = picture.scaled(_size, Qt::KeepAspectRatioByExpanding);
    const QSizeF rest = _size - covering;
    return {QPointF(UIHelper::half(rest.width()), UIHelper::half(rest.height())), covering};
}

rt::DisplayObject::Ptr BackgroundSprite::makeQuad() const {
    const QRectF area = backgroundRect();
    // A plain colour is a quad of 1 x 1, stretched to the area below.
    const std::shared_ptr<SizeableImage> quad =
        _texture ? std::make_shared<rt::Image>(_texture) : std::make_shared<SizeableImage>(1, 1);
    quad->setColor(_color);
    quad->setPosition(area.topLeft());
    quad->setWidth(area.width());
    quad->setHeight(area.height());
    return quad;
}

void BackgroundSprite::render(rt::Painter& painter) {
    // This leaves out the children too.
    if (width() == 0 || height() == 0) return;
    if (_isBackgroundVisible) {
        if (!_quad) _quad = makeQuad();
        _quad->draw(painter);
    }
    rt::Sprite::render(painter);
}

void BackgroundSprite::dispose() {
    _quad.reset();
    _texture.reset();
    rt::Sprite::dispose();
}

}  // namespace orvel
