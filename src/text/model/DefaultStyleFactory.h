#pragma once

#include "text/model/TextStyle.h"

namespace text {

/// The look of one text, from which its blocks get their styles. A value: parsers and renderers
/// keep a copy. A screen sets what differs: `DefaultStyleFactory{.defaultFontSize = 25}`.
struct DefaultStyleFactory {
    quint32 defaultTextColor = 0x000000;
    /// Must be the colour of what lies behind a text with gaps.
    quint32 defaultBackgroundColor = 0xFFFFFF;
    int defaultFontSize = 42;
    QString defaultMonospacedFont = "Courier New";
    quint32 defaultHintTextColor = 0xFF0000;
    quint32 cursorColor = 0xFF0000;
    quint32 underlineColor = 0x0099FF;
    quint32 midLineColor = 0x000000;
    int defaultLeading = 10;
    QString align = "left";
    bool bold = false;
    /// The width of a letter slot in font sizes, for a TypingRender. 0: each is as wide as its
    /// letter.
    double slotWidth = 0;

    TextStyle normal() const {
        return TextStyle()
            .setFontSize(defaultFontSize)
            .setColor(defaultTextColor)
            .setBackgroundColor(defaultBackgroundColor);
    }
    /// For the parts of an answer that are given.
    TextStyle hint() const { return normal().setColor(defaultHintTextColor); }
    /// For letter slots.
    TextStyle limitInput() const { return unLimitInput().setUnderlineStyle(TextStyle::DOTTED); }
    /// For free input.
    TextStyle unLimitInput() const { return normal().setUnderline(true); }
};

using IStyleFactory = DefaultStyleFactory;

}  // namespace text
