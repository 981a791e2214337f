#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/display/Image.h"
#include "runtime/display/PixelMask.h"

namespace shellui {

/// "MaskProgressBar": a fill that slides in under a mask, so that its end may have any shape.
class SUMaskProgressBar : public rt::Sprite, public ILayoutItem {
public:
    /// The foreground may be null. Between an empty bar and the first step the fill jumps by
    /// padding and offset. maskBg: the mask is also shown, under the fill. isReversed: the fill
    /// comes in from the end.
    SUMaskProgressBar(rt::Image::Ptr background, const rt::Image::Ptr& mask, rt::Image::Ptr fill,
                      rt::Image::Ptr foreground = nullptr, double padding = 1, bool maskBg = false,
                      double offset = 0, bool isHorizontal = true, bool isReversed = false);
    static std::shared_ptr<SUMaskProgressBar> build(const rt::XmlElement::Ptr& item,
                                                    SUComponentFactory& factory);

    /// The ratio is shown in steps of a hundredth.
    bool isFixRatio = true;
    /// From 0 to 1.
    void setRatio(double ratio);
    double curtRatio() const { return _ratio; }
    /// How far the fill has come, for something that moves with its end.
    double getProgressOffset() const;

    const rt::Image::Ptr& skinBg() const { return _background; }
    const rt::Image::Ptr& skinFill() const { return _fill; }
    const rt::Image::Ptr& skinFg() const { return _foreground; }
    const rt::PixelMask::Ptr& maskFill() const { return _maskFill; }

protected:
    /// The fill may lie far outside, where nobody sees it.
    bool isMeasured(const rt::DisplayObject& child) const override {
        return &child != _maskFill.get();
    }

private:
    double fillPosition() const { return _isHorizontal ? _fill->x() : _fill->y(); }

    rt::Image::Ptr _background, _fill, _foreground;
    rt::PixelMask::Ptr _maskFill;
    double _padding;
    double _offset;
    bool _isHorizontal;
    bool _isReversed;
    double _range;  // that the fill moves through
    double _start;  // of the fill, wholly outside the mask
    double _ratio = 0;
};

}  // namespace shellui
