/*
 * Shows a ratio by cropping the fill: setRatio() narrows the texture coordinates and scales the
 * image by the same share, so the visible part keeps its proportions. The full length and the
 * resting position are taken once in the constructor, before the first setRatio() changes the
 * fill, and each later call works from these and not from the fill's present size.
 */
#include "clientlib/shellui/bars/SUProgressBar.h"

#include "clientlib/shellui/Attributes.h"
#include "clientlib/shellui/bars/Ratio.h"

namespace shellui {

SUProgressBar::SUProgressBar(rt::Image::Ptr background, rt::Image::Ptr fill,
                             rt::Image::Ptr foreground, double startPadding, double endPadding,
                             bool isHorizontal, bool isReversed)
    : _background(std::move(background)),
      _fill(std::move(fill)),
      _foreground(std::move(foreground)),
      _startPadding(startPadding),
      _endPadding(endPadding),
      _isHorizontal(isHorizontal),
      _isReversed(isReversed),
      _length(isHorizontal ? _fill->width() : _fill->height()),
      _base(isHorizontal ? _fill->x() : _fill->y()) {
    addChild(_background);
    addChild(_fill);
    if (_foreground) addChild(_foreground);
    setRatio(0);
}

std::shared_ptr<SUProgressBar> SUProgressBar::build(const rt::XmlElement::Ptr& item,
                                                    SUComponentFactory& factory) {
    const auto skins = attributes::images(*item, factory, 2);
    // Must come before the bar is made, because the constructor keeps this position as the base
    // for all later moves.
    skins[1]->setPosition(item->number("fill_x"), item->number("fill_y"));
    return std::make_shared<SUProgressBar>(
        skins[0], skins[1], skins.size() > 2 ? skins[2] : nullptr, item->number("startPadding"),
        item->number("endPadding"), item->flag("horizontal", true), item->flag("reversal"));
}

void SUProgressBar::setRatio(double ratio) {
    _ratio = limitedRatio(ratio);
    // Without a length there is nothing to crop, and the share below would divide by zero. The
    // ratio is kept all the same.
    if (_length <= 0) return;
    const double range = _length - _startPadding - _endPadding;
    // A length of 100 with paddings 10 and 20 leaves a range of 70. A ratio of 0.5 shows (35 + 10)
    // / 100 = 0.45 of the fill, a ratio of 0 still 0.1, and a ratio of 1 only 0.8. Reversed, 0.5
    // shows 0.55, from 0.45 to the far end.
    const double shown =
        (inHundredths(_ratio) * range + (_isReversed ? _endPadding : _startPadding)) / _length;
    const double begin = _isReversed ? 1 - shown : 0;
    const double end = begin + shown;

    // Corners: top left, top right, bottom left, bottom right.
    for (int corner = 0; corner < 4; ++corner) {
        // Only the coordinate along the bar is replaced; the other one stays as the image has it.
        QPointF uv = _fill->textureCoordinates(corner);
        if (_isHorizontal)
            uv.setX(corner % 2 == 0 ? begin : end);
        else
            uv.setY(corner < 2 ? begin : end);
        _fill->setTextureCoordinates(corner, uv);
    }
    // A reversed fill is moved along by the part cropped away in front, so that its far end stays
    // in place. Otherwise begin is 0 and the fill stays at its base.
    const double position = _base + _length * begin;
    if (_isHorizontal) {
        _fill->setScaleX(shown);
        _fill->setX(position);
    } else {
        _fill->setScaleY(shown);
        _fill->setY(position);
    }
}

// The images are made from the textures, not from the present state of the skins, since this fill
// may be cropped and scaled and the new bar takes its full length from the one it is given.
std::shared_ptr<SUProgressBar> SUProgressBar::clone() const {
    const auto copyOf = [](const rt::Image::Ptr& skin) {
        return skin ? std::make_shared<rt::Image>(skin->texture()) : nullptr;
    };
    return std::make_shared<SUProgressBar>(copyOf(_background), copyOf(_fill), copyOf(_foreground),
                                           _startPadding, _endPadding, _isHorizontal, _isReversed);
}

}  // namespace shellui
