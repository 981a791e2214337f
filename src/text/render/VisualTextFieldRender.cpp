/*
 * Changes the font size until a text keeps to a number of lines or to the height of its field.
 * Sizes are tried on the live field and its layout is read back, so the last one tried stays set.
 */
#include "text/render/VisualTextFieldRender.h"

#include "runtime/base/Clock.h"
#include "text/model/FontFit.h"

namespace text {

namespace {

constexpr int autoSizeDelay = 2;

rt::TextFormat inSize(int size) {
    return TextStyle().setFontSize(size).textFormat();
}

}  // namespace

void VisualTextFieldRender::setMaxLine(int lines) {
    if (lines == _maxLine) return;
    // Never more lines than the text had at first: 5 asked of a text with 3 gives 3. Zero lifts
    // the limit and brings back the default size.
    _maxLine = std::min(lines, defaultMaxLine());
    const int oldSize = int(*nativeText().defaultFormat().size);
    const int size = _maxLine == 0 ? styleFactory().defaultFontSize : sizeForMaxLine(oldSize);
    setDefaultTextFormat(inSize(size));
    // Blocks with a size of their own move by the same step: from 32 to 28, a block of 40 gets 36,
    // and none falls below 1.
    for (const TextBlock::Ptr& block : blockManager()->blocks())
        if (const int ownSize = block->style.fontSize())
            block->style.setFontSize(std::max(1, ownSize + size - oldSize));
    update();
}

int VisualTextFieldRender::sizeForMaxLine(int size) {
    const auto linesAt = [&](int tried) {
        setDefaultTextFormat(inSize(tried));
        return numline();
    };
    int lines = numline();
    if (lines > _maxLine)
        return shrinkFontUntil(size - 1, [&](int tried) { return linesAt(tried) <= _maxLine; });
    while (lines < _maxLine && size <= styleFactory().defaultFontSize)
        lines = linesAt(++size);
    return size;
}

void VisualTextFieldRender::autoSize() {
    rt::clock().after(autoSizeDelay, _life, [this] { shrinkToField(); });
}

void VisualTextFieldRender::shrinkToField() {
    const auto showsLastLine = [&] {
        // A single line is accepted even if it is taller than the field.
        return numline() == 1 ||
               nativeText().lineMetrics(numline() - 1).box.bottom() <= nativeText().height();
    };
    field().edit().wordWrap = true;
    if (showsLastLine()) return;
    // The present size has just failed, so the search starts one below it.
    shrinkFontUntil(int(*nativeText().formatAt(0).size) - 1, [&](int size) {
        field().format(inSize(size));
        return showsLastLine();
    });
}

}  // namespace text
