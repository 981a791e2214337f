/*
 * Shows a text in a box, either as a sprite of characters from a bitmap font or as a texture drawn
 * by the native text engine. Setters mark the field as stale through requireRedraw(). Questions
 * about bounds go through measure(), which fills the size, the text bounds and one of the two
 * layouts. render() first calls redraw(), which measures where needed and makes the texture for
 * the present pixel scale. The native layout is dropped after a drawing while the measured numbers
 * stay, so a new scale means a new layout.
 */
#include "runtime/text/TextField.h"

#include "runtime/base/Error.h"
#include "runtime/display/Painter.h"
#include "runtime/display/Screen.h"
#include "runtime/text/BitmapFont.h"

#include <algorithm>
#include <cmath>

namespace rt {

namespace {

constexpr double gutters = 2 * NativeText::gutter;
constexpr double smallestSize = 5;
constexpr double endless = 1 << 20;

/// Whether a line ends inside a word, because the word alone is wider than the box.
bool cutsWord(const NativeText& native) {
    const QString text = native.text();
    const auto isWordPart = [&](int character) {
        const QChar c = text[character];
        return c.isLetterOrNumber() && c < QChar(0x2E80);  // behind come the ideographs
    };
    for (int line = 1; line < native.numLines(); ++line) {
        const int first = native.lineMetrics(line).firstCharacter;
        // The last line may be empty and begin behind the text. A line that follows a blank or a
        // line break cuts no word, since one of its two neighbors is no word part.
        if (first < text.size() && isWordPart(first - 1) && isWordPart(first)) return true;
    }
    return false;
}

/// Takes the same share off every size in the text until it fits.
void shrinkToFit(NativeText& text, double maxWidth, double maxHeight) {
    const auto fits = [&] {
        return text.textWidth() <= maxWidth && text.textHeight() <= maxHeight && !cutsWord(text);
    };
    const int length = int(text.text().size());
    const double fullSize = *text.defaultFormat().size;
    // The limit holds for the default size; smaller sizes within the text may end up below it.
    if (length == 0 || fullSize <= smallestSize || fits()) return;

    // Collected before the first trial, as apply() overwrites the sizes. Each trial thus scales
    // the original sizes, and rounding errors do not add up.
    std::vector<std::pair<int, double>> sizes;  // by first character
    for (int i = 0; i < length; ++i) {
        const double size = *text.formatAt(i).size;
        if (sizes.empty() || sizes.back().second != size) sizes.emplace_back(i, size);
    }
    const auto apply = [&](double size) {
        for (size_t i = 0; i < sizes.size(); ++i) {
            const int end = i + 1 < sizes.size() ? sizes[i + 1].first : length;
            TextFormat format;
            // With a default size of 20 and a trial of 14, text of size 20 becomes 14 and text of
            // size 10 becomes 7.
            format.size = std::round(sizes[i].second * size / fullSize);
            text.setFormat(format, sizes[i].first, end);
        }
    };
    // The lower bound is taken as fitting without a test, so a text too large even for it still
    // gets this size. The upper bound is known not to fit, except for rounding up a broken size.
    double fitting = smallestSize;
    double tooLarge = std::ceil(fullSize);
    // Halves the range until the bounds are neighbors. From 5 and 20 the trials are 12, 16, 14 and
    // 15 when 14 is the largest that fits.
    while (tooLarge - fitting > 1) {
        const double middle = std::floor((fitting + tooLarge) / 2);
        apply(middle);
        (fits() ? fitting : tooLarge) = middle;
    }
    // The last trial may have been one that was too large.
    apply(fitting);
}

}  // namespace

TextField::TextField(double width, double height, const QString& text, const QString& font,
                     double size, quint32 color, bool bold)
    : _text(text), _box(width, height) {
    _format.font = font;
    _format.size = size;
    _format.color = color;
    _format.bold = bold;
    _format.align = "center";
    _format = TextFormat().with(_format);
}

template <class T>
void TextField::change(T& setting, const T& value) {
    // Setting the same value again keeps the layout and the texture.
    if (setting == value) return;
    setting = value;
    requireRedraw();
}

void TextField::setText(const QString& text) {
    change(_text, text);
}
void TextField::setHtml(bool isHtml) {
    change(_isHtml, isHtml);
}
void TextField::setAutoScale(bool autoScale) {
    change(_autoScale, autoScale);
}
void TextField::setAutoSize(const QString& autoSize) {
    change(_autoSize, autoSize);
}
void TextField::setWordWrap(bool wordWrap) {
    change(_wordWrap, wordWrap);
}
void TextField::setMultiline(bool multiline) {
    change(_multiline, multiline);
}

void TextField::setFormat(const TextFormat& format) {
    change(_format, _format.with(format));
}

void TextField::setFontName(const QString& font) {
    change(_format.font, std::optional(font));
}
void TextField::setFontSize(double size) {
    TextFormat format;
    format.size = size;
    setFormat(format);
}
void TextField::setColor(quint32 color) {
    change(_format.color, std::optional(color));
}
void TextField::setBold(bool bold) {
    change(_format.bold, std::optional(bold));
}
void TextField::setItalic(bool italic) {
    change(_format.italic, std::optional(italic));
}

void TextField::setHAlign(const QString& align) {
    if (align != "left" && align != "center" && align != "right")
        throw ArgumentError("Invalid horizontal align: " + align);
    change(_format.align, std::optional(align));
}

void TextField::setVAlign(const QString& align) {
    if (align != "top" && align != "center" && align != "bottom")
        throw ArgumentError("Invalid vertical align: " + align);
    change(_vAlign, align);
}

void TextField::setBorder(bool border) {
    // The border is drawn afresh by each render() and takes no part in the layout, so a redraw of
    // the text is not needed.
    _hasBorder = border;
    invalidate();
}

double TextField::width() const {
    return DisplayObject::width();
}
double TextField::height() const {
    return DisplayObject::height();
}

void TextField::setWidth(double width) {
    // The given width is that of the scaled field, while the box is unscaled: 200 at a scale of 2
    // makes a box of 100. The sign of a mirrored field does not count, and a scale of 0 cannot be
    // divided by.
    const double own = scaleX() == 0 ? width : width / std::abs(scaleX());
    change(_box, QSizeF(own, _box.height()));
}

void TextField::setHeight(double height) {
    const double own = scaleY() == 0 ? height : height / std::abs(scaleY());
    change(_box, QSizeF(_box.width(), own));
}

bool TextField::growsWide() const {
    return _autoSize == "horizontal" || _autoSize == "bothDirections";
}

bool TextField::growsHigh() const {
    return _autoSize == "vertical" || _autoSize == "bothDirections";
}

void TextField::requireRedraw() {
    _isMeasured = false;
    // Zero stands for "not drawn since the last change". It tells redraw() that a layout made
    // meanwhile by measure() can still be used.
    _drawnScale = 0;
    invalidate();
}

QRectF TextField::textBounds() {
    measure();
    return _textBounds;
}

double TextField::fittedFontSize() {
    // Works on a layout of its own and leaves the measured state alone. The size of the first
    // character stands for the whole text.
    const NativeText text = layOut();
    return text.text().isEmpty() ? fontSize() : *text.formatAt(0).size;
}

void TextField::shareFontSize(const std::vector<Ptr>& fields, double largest) {
    double size = largest;
    for (const Ptr& field : fields) {
        field->setAutoScale(true);
        field->setFontSize(size);
        // Each field starts with the smallest size so far, so the size can only fall: from 20,
        // fields that take 18, 14 and 16 lead to 14. The second loop is needed because the earlier
        // fields still have the larger sizes.
        size = std::min(size, field->fittedFontSize());
    }
    for (const Ptr& field : fields)
        field->setFontSize(size);
}

QRectF TextField::transformedBounds(const Matrix& matrix) const {
    // The size may depend on the laid-out text, so it is known only after measuring.
    measure();
    return matrix.map(QRectF({0, 0}, _size));
}

DisplayObject::Ptr TextField::hitTest(QPointF point, bool forTouch) {
    return DisplayObject::hitTest(point, forTouch);
}

void TextField::measure() const {
    if (_isMeasured || isDisposed()) return;
    // Bounds are asked for through const methods, yet the layout is made on the first such
    // question and kept.
    auto* self = const_cast<TextField*>(this);
    // Set before the layout, so that a call which comes back here meanwhile returns at once
    // instead of starting over.
    self->_isMeasured = true;
    self->_native.reset();
    self->_characters.reset();
    if (const BitmapFont::Ptr font = bitmapFont())
        self->layOutWith(*font);
    else
        self->layOutNatively();
}

BitmapFont::Ptr TextField::bitmapFont() const {
    return BitmapFont::find(fontName());
}

NativeText TextField::formattedText() const {
    NativeText text;
    text.setDefaultFormat(_format);
    // A box that takes its width from the text has no width yet to align or wrap in.
    if (growsWide()) {
        TextFormat left;
        left.align = "left";
        text.setDefaultFormat(left);
    }
    text.wordWrap = _wordWrap && !growsWide();
    text.multiline = _multiline;
    text.setWidth(_box.width());
    text.setHeight(_box.height());
    if (_isHtml)
        text.setHtml(_text);
    else
        text.setText(_text);
    return text;
}

void TextField::fit(NativeText& text) {
    // Comes before the shrinking and the fitting of the box, so that both see what it changes.
    formatText(text);
    if (_autoScale)
        shrinkToFit(text, growsWide() ? endless : text.width() - gutters,
                    growsHigh() ? endless : text.height() - gutters);
    fitBox(text);
}

void TextField::fitBox(NativeText& text) const {
    // Rounded up so that the box is not narrower than the text: 57.3 becomes 58, and with the
    // gutters 62.
    if (growsWide()) text.setWidth(std::ceil(text.textWidth()) + gutters);
    if (growsHigh()) text.setHeight(std::ceil(text.textHeight()) + gutters);
}

NativeText TextField::layOut() {
    NativeText text = formattedText();
    fit(text);
    return text;
}

void TextField::layOutNatively() {
    _native = std::make_unique<NativeText>(layOut());
    const NativeText& text = *_native;
    _size = {text.width(), text.height()};

    double left = endless;
    for (int line = 0; line < text.numLines(); ++line)
        left = std::min(left, text.lineMetrics(line).box.left());
    // The room left over in the height. The engine itself sets the text at the top, so the
    // vertical alignment exists only in these bounds until drawNativeText() applies it.
    const double free = text.height() - gutters - text.textHeight();
    _textBounds = {left, NativeText::gutter + free * shareAbove(), text.textWidth(),
                   text.textHeight()};
}

void TextField::layOutWith(const BitmapFont& font) {
    QString text = _text;
    // A bitmap font has one style for the whole text, so the markup is read just to be removed.
    if (_isHtml) {
        NativeText markup;
        markup.setHtml(_text);
        text = markup.text();
    }
    BitmapFont::Style style;
    style.size = *_format.size;
    style.color = *_format.color;
    style.hAlign = growsWide() ? "left" : hAlign();
    style.vAlign = growsHigh() ? "top" : _vAlign;
    style.autoScale = _autoScale;
    style.kerning = _format.kerning.value_or(true);
    style.wordWrap = _wordWrap;
    _characters = std::make_shared<Sprite>();
    font.fill(*_characters, growsWide() ? endless : _box.width(),
              growsHigh() ? endless : _box.height(), text, style);
    _textBounds = _characters->transformedBounds({});
    // In a direction that grows, the characters decide the size; in the other the box does.
    _size = {growsWide() ? _textBounds.right() : _box.width(),
             growsHigh() ? _textBounds.bottom() : _box.height()};
}

void TextField::redraw() {
    const double scale = pixelScale();
    if (scale == _drawnScale || isDisposed()) return;
    // What the native text engine laid out is not kept after a drawing.
    if (_drawnScale != 0) _isMeasured = false;
    measure();
    _drawnScale = scale;
    // The old texture was made for another text or scale and is released before a new one is made.
    if (_texture) _texture->dispose();
    _texture.reset();
    if (_native) drawNativeText(scale);
    _native.reset();
}

void TextField::drawNativeText(double scale) {
    constexpr double mostPixels = 4096;  // what every graphics processor takes
    // Lowers the sharpness where the longer side would exceed the limit: 3000 units at a scale of
    // 2 are drawn with about 1.37. This also stays below the limit at which picture() throws.
    const double sharpness = std::min(scale, mostPixels / std::max(_size.width(), _size.height()));
    if (_size.isEmpty() || _textBounds.isEmpty()) return;
    // Moves the area up instead of the text down. With 40 free pixels and half of them above, the
    // bounds begin at 22, the corner lies at -20, and the text appears 20 lower.
    const QPointF corner(0, NativeText::gutter - _textBounds.top());
    _texture =
        Texture::fromImage(_native->picture({corner, _size}, sharpness), {.scale = sharpness});
}

void TextField::drawBorder(Painter& painter) const {
    if (!_hasBorder) return;
    const double right = _size.width(), bottom = _size.height();
    // Four strips, one unit thick, that lie inside the size, so the border does not enlarge the
    // field.
    const QRectF lines[] = {
        {0, 0, right, 1}, {right - 1, 0, 1, bottom}, {0, bottom - 1, right, 1}, {0, 0, 1, bottom}};
    for (const QRectF& line : lines)
        painter.drawRect(line, *_format.color);
}

void TextField::render(Painter& painter) {
    // Comes first, as it replaces the texture and the characters that are drawn below.
    redraw();
    const bool isClipped = clipRect().has_value();
    if (isClipped) painter.pushClip(*clipRect());
    if (_texture) painter.drawTexture(*_texture, {0, 0, _texture->width(), _texture->height()});
    if (_characters) _characters->draw(painter);
    drawBorder(painter);
    // Popped before Sprite::render(), so this clip covers just the text and its border.
    if (isClipped) painter.popClip();
    Sprite::render(painter);
}

void TextField::dispose() {
    // A second call does nothing. measure() and redraw() also return early on a disposed field, so
    // nothing released here is built again.
    if (isDisposed()) return;
    if (_texture) _texture->dispose();
    _texture.reset();
    _characters.reset();
    _native.reset();
    Sprite::dispose();
}

}  // namespace rt
