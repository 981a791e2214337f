/*
 * Holds an answer to one line by refusing keys or by changing the font size, and spaces its
 * letters evenly. Both kinds of keys pass through `withinWidth`, which measures the text before
 * and after typing. `textSizeFitWidth` tries sizes on the field itself, so a changed size needs an
 * `update` to reach the styles of the blocks.
 */
#include "text/render/TypingRender.h"

#include <utility>

namespace text {

namespace {

constexpr int leastSize = 2;

}  // namespace

void TypingRender::setUp(Width width, bool removeKeyEvent) {
    TextFieldRender::setUp(width, removeKeyEvent);
    if (styleFactory().defaultFontSize > 0) _defaultFontSize = styleFactory().defaultFontSize;
    // Has to precede `setMaxWidth`, which measures the text as one line.
    field().edit().wordWrap = false;
    setMaxWidth(width);
}

void TypingRender::setMaxWidth(Width width) {
    _maxWidth = width.value_or(nativeText().width());
    textSizeFitWidth(leastSize, _defaultFontSize);
}

void TypingRender::textSizeFitWidth(int least, int most) {
    const auto show = [&](int size) {
        field().format(TextStyle().setFontSize(size).textFormat());
        evenSlots(size);
    };
    while (least < most) {
        // Halves the range, taking it that larger letters are wider: 2 to 32 tries 17 first.
        // Rounding up ends the loop; from 4 and 5 it must try 5, or `least` would stay 4 forever.
        const int middle = (least + most + 1) / 2;
        show(middle);
        if (isTooWide())
            most = middle - 1;
        else
            least = middle;
    }
    _sizeFitWidth = least;
    // The last size tried may have been too wide, so the chosen one is set again.
    show(least);
}

void TypingRender::updateAllTextFormat() {
    if (_isAdaptive)
        for (const TextBlock::Ptr& block : blockManager()->blocks())
            block->style.setFontSize(_sizeFitWidth);
    formatBlocks();
    evenSlots(currentSize());
    if (_isAdaptive && !isHosted()) setY(adaptiveY - textHeight());
}

void TypingRender::evenSlots(int fontSize) {
    const double slot = styleFactory().slotWidth * fontSize;
    if (slot <= 0 || blockManager()->getBlocksByType<LimitInputTextBlock>().empty()) return;
    const rt::TextFormat plain = TextStyle().setFontSize(fontSize).textFormat();
    // Given letters and the blanks between the words take a slot each, too.
    for (const TextBlock::Ptr& block : blockManager()->blocks()) {
        const QString letters = block->characters();
        const auto margin = [&](int i) {
            return i < letters.size() ? (slot - measure(letters.mid(i, 1), plain).width()) / 2 : 0;
        };
        const int first = blockManager()->getChatNumBeforeBlock(block);
        double next = margin(0);
        for (int i = 0; i < letters.size(); ++i) {
            const double own = std::exchange(next, margin(i + 1));
            rt::TextFormat spaced;
            // Room can only be made behind a letter, so the first has both of its margins there.
            spaced.letterSpacing = own * (i == 0 ? 2 : 1) + next;
            updateTextFormat(spaced, first + i, first + i + 1);
        }
    }
}

void TypingRender::keyDown(const QString& key) {
    withinWidth(key == "{del}", [&] { TextFieldRender::keyDown(key); });
}

void TypingRender::onKeyDown(const rt::KeyEvent& event) {
    withinWidth(event.key == Qt::Key_Backspace, [&] { TextFieldRender::onKeyDown(event); });
}

void TypingRender::withinWidth(bool deletes, const std::function<void()>& type) {
    const auto self = rt::shared(this);
    // The width is checked before typing, so the key that first overfills the line is still taken.
    // Deleting is possible even when it is full.
    if (_isAdaptive || deletes || !isTooWide()) type();
    const bool needsAnotherSize = deletes ? _sizeFitWidth < _defaultFontSize : isTooWide();
    if (!_isAdaptive || !needsAnotherSize) return;
    // A deleted letter may give way to a wider placeholder, so the size can go either way.
    textSizeFitWidth(leastSize, deletes ? _defaultFontSize : _sizeFitWidth);
    update();
}

}  // namespace text
