/*
 * Lays out plain or HTML text with the native engine and draws it through tiles. The setters only
 * ask for a layout, which runs at the next validate(), before drawing or measuring. The theme's
 * default makers are here too.
 */
#include "runtime/controls/TextRenderer.h"

#include "runtime/controls/TextInput.h"

namespace rt {

NativeTextRenderer::NativeTextRenderer() {
    _native.wordWrap = false;
}

void NativeTextRenderer::readText() {
    if (_isHtml)
        _native.setHtml(_text);
    else
        _native.setText(_text);
    requireLayout();
}

void NativeTextRenderer::setText(const QString& text) {
    if (text == _text) return;
    _text = text;
    readText();
}

void NativeTextRenderer::setHtml(bool isHtml) {
    if (isHtml == _isHtml) return;
    _isHtml = isHtml;
    readText();
}

void NativeTextRenderer::setFormat(const TextFormat& format) {
    _format = _format.with(format);
    _native.setDefaultFormat(_format);
    requireLayout();
}

void NativeTextRenderer::setWordWrap(bool wordWrap) {
    if (wordWrap == _native.wordWrap) return;
    _native.wordWrap = wordWrap;
    requireLayout();
}

void NativeTextRenderer::setMaxSize(double width, double height) {
    if (width == _maxWidth && height == _maxHeight) return;
    _maxWidth = width;
    _maxHeight = height;
    requireLayout();
}

const NativeText& NativeTextRenderer::nativeText() const {
    validate();
    return _native;
}

void NativeTextRenderer::layout() {
    constexpr double gutters = 2 * NativeText::gutter;
    constexpr double widest = 1 << 20;  // what the text engine can lay out
    _picture.clear();
    // Without an explicit width the text is first laid out as wide as allowed, to learn what it
    // needs, and then narrowed: a text 80.3 wide gets 81 plus the gutters.
    _native.setWidth(hasExplicitWidth() ? explicitWidth() : std::min(_maxWidth, widest));
    if (!hasExplicitWidth())
        _native.setWidth(std::min(_maxWidth, std::ceil(_native.textWidth()) + gutters));
    setMeasuredSize(_native.width(),
                    std::min(_maxHeight, std::ceil(_native.textHeight()) + gutters));
    _native.setHeight(ownHeight());
}

void NativeTextRenderer::render(Painter& painter) {
    validate();
    // Drawing after dispose() would fill the tiles again.
    if (!isDisposed()) _picture.draw(painter, _native, {ownWidth(), ownHeight()}, pixelScale());
    Control::render(painter);
}

void NativeTextRenderer::dispose() {
    _picture.clear();
    TextRenderer::dispose();
}

Theme& theme() {
    // TextInput calls these makers in its constructor, so a replaced one only affects inputs made
    // afterwards.
    static Theme instance{[] { return std::make_shared<NativeTextRenderer>(); },
                          [] { return std::make_shared<TextEditor>(); }};
    return instance;
}

}  // namespace rt
