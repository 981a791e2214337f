#include "clientlib/shellui/texts/VantuTextField.h"

#include "runtime/base/Error.h"
#include "runtime/text/BitmapFont.h"

#include <cmath>

namespace shellui {

namespace {

/// Cut to whole pixels, but for the trace that a product misses a whole number by.
double wholePixels(double size) {
    return std::max(1.0, std::floor(size + 1e-6));
}

/// Where the filters reach, seen from a text without a size.
QRectF reachOf(const std::vector<std::shared_ptr<rt::Filter>>& filters) {
    constexpr double reachOfBlur = 1.33;
    QRectF reach;
    for (const auto& filter : filters) {
        const auto shadow = std::dynamic_pointer_cast<rt::ShadowFilter>(filter);
        if (!shadow) continue;
        const QPointF half = QPointF(1, 1) * shadow->blur() * reachOfBlur / 2;
        reach |= QRectF(shadow->offset() - half, shadow->offset() + half);
    }
    return reach;
}

/// How far a text moves in from the edge at which it stands, so that its shadow has room.
double roomFor(double from, double to, double shareBefore) {
    if (shareBefore == 0) return from < 0 ? -from : 0;
    return shareBefore == 1 && from > 0 ? -to : 0;
}

QPointF filterOffset(const QRectF& reach, const rt::TextField& field) {
    return {roomFor(reach.left(), reach.right(), rt::shareBefore(field.hAlign())),
            roomFor(reach.top(), reach.bottom(), rt::shareBefore(field.vAlign()))};
}

}  // namespace

VantuTextField::VantuTextField(int width, int height, const QString& text, const QString& fontName,
                               double fontSize, quint32 color, bool bold)
    : TextField(width, height, text, fontName, fontSize, color, bold),
      _image(std::make_shared<rt::Image>(nullptr)),
      _shownText(_image) {
    _image->setTouchable(false);
}

void VantuTextField::setLeading(double leading) {
    rt::TextFormat format;
    format.leading = leading;
    setFormat(format);
}

void VantuTextField::setTextColorByArray(const std::vector<TextRange>& ranges) {
    if (ranges.empty()) return;
    TextField::requireRedraw();
    keepRanges(ranges);
}

void VantuTextField::keepRanges(const std::vector<TextRange>& ranges) {
    _ranges = ranges;
    _areRangesShown = false;
}

void VantuTextField::setNativeFilters(const std::vector<std::shared_ptr<rt::Filter>>& filters) {
    if (rt::BitmapFont::find(fontName()))
        throw rt::Error("The TextField.nativeFilters property cannot be used on Bitmap fonts.");
    const int place = getChildIndex(_shownText.get());
    _shownText->removeFromParent();
    _shownText = _image;
    for (const auto& filter : filters) {
        const auto layer = std::make_shared<rt::Sprite>();
        layer->addChild(_shownText);
        layer->setFilter(filter);
        _shownText = layer;
    }
    if (place >= 0) addChildAt(_shownText, place);
    _filterReach = reachOf(filters);
    TextField::requireRedraw();
}

void VantuTextField::requireRedraw() {
    if (_areRangesShown) _ranges.clear();
    TextField::requireRedraw();
}

rt::NativeText VantuTextField::layOut() {
    // Only now, so that what was added before lies below the text.
    if (!_shownText->parent()) addChild(_shownText);
    _measured.reset();
    rt::NativeText text = formattedText();
    for (const TextRange& range : _ranges)
        text.setFormat(range.format, range.beginIndex, range.endIndex);
    _areRangesShown = true;
    fit(text);
    return text;
}

void VantuTextField::fitBox(rt::NativeText& text) const {
    const double scale = pixelScale();
    const double textWidth = text.textWidth() * scale;
    const double textHeight = text.textHeight() * scale;
    double width = text.width() * scale;
    double height = text.height() * scale;
    if (growsWide()) width = std::ceil(textWidth + 5);
    if (growsHigh()) height = std::ceil(textHeight + 4);
    if (isAutoSizeByText) height = textHeight > 0 ? textHeight + heightBeyondText() : 10;
    text.setWidth(wholePixels(width) / scale);
    text.setHeight(wholePixels(height) / scale);
}

void VantuTextField::redraw() {
    TextField::redraw();
    const QPointF offset = filterOffset(_filterReach, *this);
    _image->setPosition(offset);
    if (_image->texture() == picture()) return;
    _image->setTexture(picture());
    _image->readjustSize();
}

QRectF VantuTextField::textBounds() {
    return TextField::textBounds().translated(filterOffset(_filterReach, *this));
}

void VantuTextField::render(rt::Painter& painter) {
    redraw();
    Sprite::render(painter);
    drawBorder(painter);
}

void VantuTextField::refresh() {
    rt::NativeText text = formattedText();
    fit(text);
    _measured.emplace(std::move(text));
}

std::optional<QRectF> VantuTextField::getCharRectangleByIndex(int startIndex, int endIndex,
                                                              bool needRefresh) {
    if (needRefresh) refresh();
    if (!_measured) return std::nullopt;
    const auto first = _measured->characterBox(startIndex);
    const auto last = _measured->characterBox(endIndex);
    if (!first || !last || first->top() != last->top()) return std::nullopt;
    return QRectF(first->topLeft(), QPointF(last->right(), first->bottom()))
        .translated(filterOffset(_filterReach, *this));
}

int VantuTextField::getCharIndexByLocalPoint(QPointF pixel, bool needRefresh) {
    if (needRefresh) refresh();
    if (!_measured) return -1;
    return _measured->characterAt(pixel / pointScale() - filterOffset(_filterReach, *this));
}

QString VantuTextField::getCharByLocalPoint(QPointF pixel, bool needRefresh) {
    const int index = getCharIndexByLocalPoint(pixel, needRefresh);
    return index < 0 ? QString() : text().mid(index, 1);
}

QString VantuTextField::getCharByGlobalPoint(QPointF point) {
    return getCharByLocalPoint(globalToLocal(point) * pointScale(), true);
}

int VantuTextField::getLineIndexOfChar(int charIndex) const {
    return _measured ? _measured->lineOfCharacter(charIndex) : -1;
}

void VantuTextField::replaceText(int startIndex, int endIndex, const QString& newText) {
    if (_measured) _measured->replaceText(startIndex, endIndex, newText);
}

}  // namespace shellui
