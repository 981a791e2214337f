#pragma once

#include "runtime/text/TextFormat.h"

#include <QImage>
#include <QPointF>
#include <QRectF>
#include <QString>

#include <memory>
#include <optional>
#include <utility>
#include <vector>

namespace rt {

class TextLayout;

struct LineMetrics {
    QRectF box;  // in the coordinates of the text's box, without the leading
    double ascent;
    double descent;
    double leading;  // room below the line; its first character decides
    int firstCharacter;
    int length;  // with the line break
};

/// The text engine of the system: lays a text out in a box, tells where each character stands, and
/// draws it. It shows nothing itself; text fields of the display list draw with it. All numbers are
/// pixels; the text stands 2 pixels inside the box (the gutter).
class NativeText {
public:
    static constexpr double gutter = 2;

    NativeText();
    ~NativeText();
    NativeText(NativeText&&) noexcept;

    /// The plain text; with html, the text without its markup.
    QString text() const;
    void setText(const QString& text);
    /// Reads b, i, u, br, p (align), font (face, size, color, letterspacing), a (href), span, li
    /// and textformat (leading, indent, leftmargin, rightmargin), and the usual entities. Loads
    /// nothing and follows no links; unknown tags are passed over.
    void setHtml(const QString& html);
    void replaceText(int begin, int end, const QString& text);

    const TextFormat& defaultFormat() const;
    /// For the whole text, also one that is set later.
    void setDefaultFormat(const TextFormat& format);
    /// For the characters from begin up to, not including, end.
    void setFormat(const TextFormat& format, int begin, int end);
    TextFormat formatAt(int character) const;

    double width() const;
    double height() const;
    void setWidth(double width);
    void setHeight(double height);
    bool wordWrap = true;
    /// While this is off, line breaks are only blanks.
    bool multiline = true;

    /// Size of the laid-out text, without the gutter.
    double textWidth() const;
    double textHeight() const;
    int numLines() const;
    /// Throws ArgumentError for a line that does not exist.
    LineMetrics lineMetrics(int line) const;
    /// -1 outside the text.
    int lineOfCharacter(int character) const;

    /// The box of one character; nothing outside the text and for a line break.
    std::optional<QRectF> characterBox(int character) const;
    /// -1 where there is none.
    int characterAt(QPointF point) const;

    /// Draws the text moved by the offset; what lies outside the picture is lost. A picture with a
    /// device pixel ratio gets the same lines in more pixels.
    void drawInto(QImage& image, QPointF offset = {}) const;
    /// What lies in the area, in so many pixels for each unit.
    QImage picture(const QRectF& area, double scale) const;

private:
    const TextLayout& lines() const;

    struct Layout;
    std::unique_ptr<Layout> _layout;
};

}  // namespace rt
