/*
 * Shows a ratio by sliding a whole fill picture along one axis beneath a fixed mask. The
 * constructor works out the starting position and the range of travel, stacks the layers from
 * background to foreground and sets the bar to empty. From then on setRatio() moves the fill and
 * has the masked picture drawn again, which it needs after every move.
 */
#include "clientlib/shellui/bars/SUMaskProgressBar.h"

#include "clientlib/shellui/Attributes.h"
#include "clientlib/shellui/bars/Ratio.h"

namespace shellui {

SUMaskProgressBar::SUMaskProgressBar(rt::Image::Ptr background, const rt::Image::Ptr& mask,
                                     rt::Image::Ptr fill, rt::Image::Ptr foreground, double padding,
                                     bool maskBg, double offset, bool isHorizontal, bool isReversed)
    : _background(std::move(background)),
      _fill(std::move(fill)),
      _foreground(std::move(foreground)),
      _maskFill(std::make_shared<rt::PixelMask>(false)),
      _padding(padding),
      _offset(offset),
      _isHorizontal(isHorizontal),
      _isReversed(isReversed) {
    const auto lengthOf = [&](const rt::Image& image) {
        return isHorizontal ? image.width() : image.height();
    };
    _range = lengthOf(*mask) - padding;
    // Reads _fill, as the parameter has already been moved from. A normal bar starts before the
    // mask and moves forwards, a reversed one starts behind it and moves back.
    _start = isReversed ? lengthOf(*_fill) : -lengthOf(*_fill);

    _maskFill->addChild(_fill);
    _maskFill->setMask(mask);
    addChild(_background);
    if (maskBg) addChild(std::make_shared<rt::Image>(mask->texture()));
    addChild(_maskFill);
    if (_foreground) addChild(_foreground);
    setRatio(0);
}

std::shared_ptr<SUMaskProgressBar> SUMaskProgressBar::build(const rt::XmlElement::Ptr& item,
                                                            SUComponentFactory& factory) {
    const auto skins = attributes::images(*item, factory, 3);
    return std::make_shared<SUMaskProgressBar>(
        skins[0], skins[1], skins[2], skins.size() > 3 ? skins[3] : nullptr,
        item->number("padding", 1), item->flag("maskBg"), item->number("offset"),
        item->attribute("horizontal") != "false", item->flag("reversal"));
}

void SUMaskProgressBar::setRatio(double ratio) {
    _ratio = limitedRatio(ratio);
    const double shown = isFixRatio ? inHundredths(_ratio) : _ratio;
    // With mask and fill 100 long, padding 1 and no offset, the range is 99 and the start -100. A
    // ratio of 0.5 gives a way of 50.5 and puts the fill at -49.5; a ratio of 1 puts it at 0. The
    // test uses the unrounded ratio, so 0.004 already shows the padding although it rounds to 0.
    const double way = _ratio > 0 ? _offset + _padding + shown * _range : 0;
    const double position = _isReversed ? _start - way : _start + way;
    if (_isHorizontal)
        _fill->setX(position);
    else
        _fill->setY(position);
    // The masked picture is made anew once and then used again.
    _maskFill->setAnimated(true);
    _maskFill->setAnimated(false);
}

// Negative in a reversed bar, whose fill moves towards lower coordinates.
double SUMaskProgressBar::getProgressOffset() const {
    return fillPosition() - _start;
}

}  // namespace shellui
