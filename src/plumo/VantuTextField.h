#pragma once

#include "clientlib/shellui/texts/VantuTextField.h"

namespace plumo {

using shellui::TextRange;

/// A text whose characters can be coloured and found one by one. Unlike the shell's it is asked
/// for characters by points in design units, and with isAutoSizeByText it is just as high as its
/// text. Underline and kerning are set with setFormat(), bitmap fonts with rt::BitmapFont.
class VantuTextField : public shellui::VantuTextField {
public:
    using Ptr = std::shared_ptr<VantuTextField>;
    using shellui::VantuTextField::VantuTextField;

    /// The looks appear when something else makes the field draw anew, as a new text does.
    void setTextColorByArray(const std::vector<TextRange>& ranges) override;

    double textWidth() { return textBounds().width(); }
    double textHeight() { return textBounds().height(); }

protected:
    double heightBeyondText() const override { return 0; }
    double pointScale() const override { return 1; }
    double shareAbove() const override;
};

}  // namespace plumo
