/*
 * Holds a formatted text with its box and lays it out on demand. Setters that bear on the lines
 * drop the finished ones, and lines() builds them again at the next question about size, position
 * or drawing. The formats of the characters are laid over a standard format, which outlasts a
 * change of text. A reference from lines() holds until the next such change.
 */
#include "runtime/text/NativeText.h"

#include "runtime/base/Error.h"
#include "runtime/text/HtmlReader.h"
#include "runtime/text/TextLayout.h"

#include <QPainter>

namespace rt {

namespace {

// Font, size, color and alignment have values from the start, so that a text without any format of
// its own can be laid out.
TextFormat standardFormat() {
    TextFormat format;
    format.font = "Verdana";
    format.size = 12;
    format.color = 0;
    format.align = "left";
    return format;
}

}  // namespace

/// The text with its settings, and its lines once somebody asks for them.
struct NativeText::Layout {
    FormattedText text;
    TextFormat standard = standardFormat();
    double width = 100;
    double height = 100;

    std::optional<TextLayout> lines;
    bool wordWrap = true;
    bool multiline = true;
};

NativeText::NativeText() : _layout(std::make_unique<Layout>()) {}
// Stands here because Layout is incomplete in the header, and the unique_ptr needs the whole type
// to delete it.
NativeText::~NativeText() = default;
NativeText::NativeText(NativeText&&) noexcept = default;

const TextLayout& NativeText::lines() const {
    // The two switches are public fields without setters, so nothing drops the lines when they
    // change. Their values at the last layout are kept for this comparison.
    const bool isCurrent =
        _layout->lines && _layout->wordWrap == wordWrap && _layout->multiline == multiline;
    if (!isCurrent) {
        _layout->wordWrap = wordWrap;
        _layout->multiline = multiline;
        _layout->lines.emplace(
            _layout->text,
            TextLayout::Settings{_layout->standard, _layout->width, wordWrap, multiline});
    }
    return *_layout->lines;
}

QString NativeText::text() const {
    return _layout->text.text();
}

void NativeText::setText(const QString& text) {
    _layout->text = FormattedText(text);
    _layout->lines.reset();
}

void NativeText::setHtml(const QString& html) {
    _layout->text = readHtml(html);
    _layout->lines.reset();
}

void NativeText::replaceText(int begin, int end, const QString& text) {
    _layout->text.replace(begin, end, text);
    _layout->lines.reset();
}

const TextFormat& NativeText::defaultFormat() const {
    return _layout->standard;
}

void NativeText::setDefaultFormat(const TextFormat& format) {
    // Adds to the standard: a format with just a size keeps the font and color set before.
    _layout->standard = _layout->standard.with(format);
    _layout->lines.reset();
}

void NativeText::setFormat(const TextFormat& format, int begin, int end) {
    _layout->text.setFormat(format, begin, end);
    _layout->lines.reset();
}

TextFormat NativeText::formatAt(int character) const {
    return _layout->standard.with(_layout->text.formatAt(character));
}

double NativeText::width() const {
    return _layout->width;
}
double NativeText::height() const {
    return _layout->height;
}

void NativeText::setWidth(double width) {
    if (width == _layout->width) return;
    _layout->width = width;
    _layout->lines.reset();
}

void NativeText::setHeight(double height) {
    // The height is no part of the layout settings, so the lines stay valid.
    _layout->height = height;
}

double NativeText::textWidth() const {
    return lines().width();
}
double NativeText::textHeight() const {
    return lines().height();
}
int NativeText::numLines() const {
    return lines().numLines();
}

LineMetrics NativeText::lineMetrics(int line) const {
    if (line < 0 || line >= numLines())
        throw ArgumentError("there is no line " + QString::number(line));
    return lines().metrics(line);
}

int NativeText::lineOfCharacter(int character) const {
    return lines().lineOf(character);
}

std::optional<QRectF> NativeText::characterBox(int character) const {
    return lines().characterBox(character);
}

int NativeText::characterAt(QPointF point) const {
    return lines().characterAt(point);
}

void NativeText::drawInto(QImage& image, QPointF offset) const {
    QPainter painter(&image);
    // A painter heeds the picture's ratio only above 1.
    const double ratio = image.devicePixelRatio();
    if (ratio < 1) painter.scale(ratio, ratio);
    lines().draw(painter, offset);
}

QImage NativeText::picture(const QRectF& area, double scale) const {
    constexpr double mostPixels = 16384;
    // Tested before the conversion to int, which a huge length would overflow. A scale that is not
    // a number fails the test as well.
    const bool hasPicture = std::max(area.width(), area.height()) * scale <= mostPixels;
    if (!hasPicture) throw Error("a text is too large for one picture");
    // Less a trace: an area of whole pixels is no larger than that.
    const auto pixels = [&](double length) { return int(std::ceil(length * scale - 1e-6)); };
    QImage image(pixels(area.width()), pixels(area.height()), QImage::Format_ARGB32_Premultiplied);
    // An area without width or height gives a null image, on which nothing can be painted.
    if (image.isNull()) return image;
    // A new QImage has undefined contents, and the text is painted over what is there.
    image.fill(Qt::transparent);
    image.setDevicePixelRatio(scale);
    drawInto(image, -area.topLeft());
    // The ratio served the drawing alone; the caller gets an image measured in plain pixels.
    image.setDevicePixelRatio(1);
    return image;
}

}  // namespace rt
