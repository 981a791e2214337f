#include "text/render/TypingRender.h"

namespace text {

namespace {

constexpr int leastSize = 2;

}  // namespace

void TypingRender::setUp(Width width, bool removeKeyEvent) {
    TextFieldRender::setUp(width, removeKeyEvent);
    if (styleFactory().defaultFontSize > 0) _defaultFontSize = styleFactory().defaultFontSize;
    field().edit().wordWrap = false;
    setMaxWidth(width);
}

void TypingRender::setMaxWidth(Width width) {
    _maxWidth = width.value_or(nativeText().width());
    textSizeFitWidth(leastSize, _defaultFontSize);
}

void TypingRender::textSizeFitWidth(int least, int most) {
    const auto show = [&](int size) { field().format(TextStyle().setFontSize(size).textFormat()); };
    while (least < most) {
        const int middle = (least + most + 1) / 2;
        show(middle);
        if (isTooWide())
            most = middle - 1;
        else
            least = middle;
    }
    _sizeFitWidth = least;
    show(least);
}

void TypingRender::updateAllTextFormat() {
    if (_isAdaptive)
        for (const TextBlock::Ptr& block : blockManager()->blocks())
            block->style.setFontSize(_sizeFitWidth);
    formatBlocks();
    if (_isAdaptive && !isHosted()) setY(adaptiveY - textHeight());
}

void TypingRender::keyDown(const QString& key) {
    withinWidth(key == "{del}", [&] { TextFieldRender::keyDown(key); });
}

void TypingRender::onKeyDown(const rt::KeyEvent& event) {
    withinWidth(event.key == Qt::Key_Backspace, [&] { TextFieldRender::onKeyDown(event); });
}

void TypingRender::withinWidth(bool deletes, const std::function<void()>& type) {
    const auto self = rt::shared(this);
    if (_isAdaptive || deletes || !isTooWide()) type();
    const bool needsAnotherSize = deletes ? _sizeFitWidth < _defaultFontSize : isTooWide();
    if (!_isAdaptive || !needsAnotherSize) return;
    // A deleted letter may give way to a wider placeholder, so the size can go either way.
    textSizeFitWidth(leastSize, deletes ? _defaultFontSize : _sizeFitWidth);
    update();
}

}  // namespace text
