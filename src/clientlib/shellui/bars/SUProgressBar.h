#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/display/Image.h"

namespace shellui {

/// "ProgressBar": a fill that is cropped, not squeezed, to the share that is done.
class SUProgressBar : public rt::Sprite, public ILayoutItem {
public:
    /// The foreground may be null. The paddings are what lies under the rim at either end of the
    /// fill: at the end that it grows from it always shows, at the other one never.
    SUProgressBar(rt::Image::Ptr background, rt::Image::Ptr fill,
                  rt::Image::Ptr foreground = nullptr, double startPadding = 0,
                  double endPadding = 0, bool isHorizontal = true, bool isReversed = false);
    static std::shared_ptr<SUProgressBar> build(const rt::XmlElement::Ptr& item,
                                                SUComponentFactory& factory);

    /// From 0 to 1, shown in steps of a hundredth.
    void setRatio(double ratio);
    double curtRatio() const { return _ratio; }

    const rt::Image::Ptr& skinBg() const { return _background; }
    const rt::Image::Ptr& skinFill() const { return _fill; }
    const rt::Image::Ptr& skinFg() const { return _foreground; }

    /// A new bar with the same look, empty.
    std::shared_ptr<SUProgressBar> clone() const;

private:
    rt::Image::Ptr _background, _fill, _foreground;
    double _startPadding;
    double _endPadding;
    bool _isHorizontal;
    bool _isReversed;
    double _length;  // of the whole fill
    double _base;    // its position
    double _ratio = 0;
};

}  // namespace shellui
