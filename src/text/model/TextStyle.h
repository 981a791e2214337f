#pragma once

#include "runtime/text/TextFormat.h"

namespace text {

/// How one block looks. A value: what is not set leaves the characters as their markup made them.
class TextStyle {
public:
    /// One line under all characters, or a dash under each.
    enum UnderlineStyle { SOLID, DOTTED };

    bool bold() const { return _format.bold.value_or(false); }
    bool italic() const { return _format.italic.value_or(false); }
    bool underline() const { return _underline; }
    UnderlineStyle underlineStyle() const { return _underlineStyle; }
    bool deleteLine() const { return _deleteLine; }
    /// A line through the characters; only of an underlined block.
    bool midLine() const { return _midLine; }
    int fontSize() const { return int(_format.size.value_or(0)); }
    quint32 color() const { return _format.color.value_or(0); }
    /// Placeholders are drawn in it, so that they take room without being seen.
    quint32 backgroundColor() const { return _backgroundColor; }
    std::optional<double> letterSpace() const { return _format.letterSpacing; }
    double getLeading() const { return _format.leading.value_or(0); }
    /// What the text engine draws of it; lines are drawn by the renderers.
    const rt::TextFormat& textFormat() const { return _format; }

    TextStyle& setBold(bool bold) { return set(_format.bold, bold); }
    TextStyle& setItalic(bool italic) { return set(_format.italic, italic); }
    TextStyle& setUnderline(bool underline) { return set(_underline, underline); }
    TextStyle& setUnderlineStyle(UnderlineStyle style) { return set(_underlineStyle, style); }
    TextStyle& setDeleteLine(bool deleteLine) { return set(_deleteLine, deleteLine); }
    TextStyle& setMidLine(bool midLine) { return set(_midLine, midLine); }
    TextStyle& setFontSize(int size) { return set(_format.size, size); }
    /// Without a colour, that of the markup shows.
    TextStyle& setColor(std::optional<quint32> rgb) { return set(_format.color, rgb); }
    TextStyle& setBackgroundColor(quint32 rgb) { return set(_backgroundColor, rgb); }
    TextStyle& setLetterSpace(double space) { return set(_format.letterSpacing, space); }
    TextStyle& setLeading(double leading) { return set(_format.leading, leading); }

    bool operator==(const TextStyle&) const = default;

private:
    template <class Attribute, class Value>
    TextStyle& set(Attribute& attribute, Value value) {
        attribute = value;
        return *this;
    }

    rt::TextFormat _format;
    quint32 _backgroundColor = 0;
    UnderlineStyle _underlineStyle = SOLID;
    bool _underline = false;
    bool _deleteLine = false;
    bool _midLine = false;
};

/// Describes styles by some of their attributes: `{.underline = true}`.
struct StyleQuery {
    std::optional<bool> bold{}, italic{}, underline{}, deleteLine{}, midLine{};
    std::optional<TextStyle::UnderlineStyle> underlineStyle{};
    std::optional<int> fontSize{};
    std::optional<quint32> color{}, backgroundColor{};
    std::optional<double> letterSpace{};
    std::optional<rt::TextFormat> textFormat{};

    bool matches(const TextStyle& style) const {
        const auto is = [](const auto& wanted, const auto& value) {
            return !wanted || *wanted == value;
        };
        return is(bold, style.bold()) && is(italic, style.italic()) &&
               is(underline, style.underline()) && is(deleteLine, style.deleteLine()) &&
               is(midLine, style.midLine()) && is(underlineStyle, style.underlineStyle()) &&
               is(fontSize, style.fontSize()) && is(color, style.color()) &&
               is(backgroundColor, style.backgroundColor()) &&
               is(letterSpace, style.letterSpace()) && is(textFormat, style.textFormat());
    }
};

namespace CloneUtils {

/// The style of a cloned block. It takes over nothing: a key that is shown after a wrong answer has
/// neither the line nor the colour of the field that it was cloned from.
inline TextStyle clone(const TextStyle&) {
    return {};
}

}  // namespace CloneUtils

}  // namespace text
