/*
 * Rebuilds the whole passage at every update, so changed blocks need no tracking. The order
 * matters: text, formats and gap sizes, room under lines, field height, and last the positions of
 * displays, which depend on all of these. ClozeRender repeats the pass when a gap had to lose
 * text.
 */
#include "text/render/ParagraphRender.h"

#include "runtime/base/Error.h"

namespace text {

namespace {

constexpr double defaultWidth = 60;
constexpr double roomBelowText = 5;
constexpr double roomBelowDisplay = 10;

}  // namespace

void ParagraphRender::setUp(Width width, bool) {
    setWidth(width.value_or(defaultWidth));
    const QString symbol(ParagraphBlock::SYMBOL);
    // Measured in the default font that init() has set; the fraction is dropped.
    ParagraphBlock::ONE_SYMBOL_SIZE = int(measure(symbol).width());
}

void ParagraphRender::update() {
    if (isDisposed()) return;
    setBlocksAsText();
    updateAllTextFormat();
    // Read after formatting, since fonts and leading change the height of the text.
    field().edit().setHeight(textHeight() + roomBelowText);
    placeDisplays();
    dispatchEventWith(TextRenderEvent::EVENT_VIEW_CHANGE);
}

void ParagraphRender::updateAllTextFormat() {
    // Formats decide where lines break, so they must stand before the lines to widen are looked
    // up. A display 30 high gets a leading of 40; one that no longer exists gets no room.
    formatBlocks();
    for (const auto& [hanging, block] : _hanging)
        if (const auto display = hanging.lock())
            placer().addUnderChar(setLeadingAfter(block, display->height() + roomBelowDisplay),
                                  display);
}

void ParagraphRender::formatBlock(TextBlock& block, int first) {
    auto* gap = dynamic_cast<ParagraphBlock*>(&block);
    if (!gap) return ITextRender::formatBlock(block, first);
    formatLinked(block, block.style.backgroundColor(), first, first + block.expectCharNum());
    updateParagraphBlockSize(*gap);
}

QSizeF ParagraphRender::updateParagraphBlockSize(ParagraphBlock& gap) {
    gap.setSize(measure(gap.characters(), gap.style.textFormat()));
    return gap.size();
}

void ParagraphRender::addDisplayObject(const rt::DisplayObject::Ptr&, int, bool, bool, QPointF) {
    throw rt::Error("not implement");
}

void ParagraphRender::addOverlayDisplayObject(const rt::DisplayObject::Ptr& display,
                                              const TextBlock::Ptr& block) {
    placer().addAt(display, block);
    update();
}

void ParagraphRender::addDisplayObjectAtBlockLine(const TextBlock::Ptr& block,
                                                  const rt::DisplayObject::Ptr& display) {
    // A display that hangs elsewhere is moved, not listed twice.
    forget(display);
    _hanging.push_back({display, block});
    update();
}

void ParagraphRender::removeDisplayObjectA(const rt::DisplayObject::Ptr& display) {
    forget(display);
    update();
}

void ParagraphRender::forget(const rt::DisplayObject::Ptr& display) {
    std::erase_if(_hanging, [&](const Hanging& each) { return each.display.lock() == display; });
    // A negative character takes the display out of the placer, which then no longer moves it.
    placer().addUnderChar(-1, display);
}

void ParagraphRender::dispose() {
    _hanging.clear();
    ITextRender::dispose();
}

void ClozeRender::update() {
    const auto self = rt::shared(this);
    do {
        // A gap turns out too wide only during formatting, when its longer text is already in the
        // field, so another pass writes the shorter one. Each repeat follows the loss of at least
        // one character, which brings the loop to an end.
        ParagraphRender::update();
    } while (std::exchange(_hasShortened, false));
}

QSizeF ClozeRender::updateParagraphBlockSize(ParagraphBlock& gap) {
    // What a line holds between its two gutters, less one symbol: a width of 300 with gutters of 2
    // and a symbol of 10 would leave 286.
    const double room =
        nativeText().width() - 2 * rt::NativeText::gutter - ParagraphBlock::ONE_SYMBOL_SIZE;
    // Cuts one character at a time and measures again; an empty text ends the loop even if the gap
    // is still too wide.
    while (ParagraphRender::updateParagraphBlockSize(gap).width() > room && !gap.text().isEmpty()) {
        gap.setText(gap.text().chopped(1));
        _hasShortened = true;
    }
    return gap.size();
}

}  // namespace text
