/*
 * Draws underlines, middle lines and the cursor as bars placed by the character boxes of a
 * laid-out text. `redraw` walks the blocks in the order of the text and adds up their lengths to
 * know where each begins. The cursor has bars of its own, so blinking only switches their
 * visibility and leaves the lines alone.
 */
#include "text/render/TextShapeRender.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Logger.h"

namespace text {

namespace {

const rt::Logger logger("TextShapeRender");

constexpr double lineThickness = 2;
constexpr double dashGap = 1;
constexpr double slotGap = 5;

}  // namespace

TextShapeRender::TextShapeRender(IStyleFactory styles) : _styles(std::move(styles)) {
    setTouchable(false);
    addChild(_lines);
    addChild(_cursor);
}

void TextShapeRender::redraw(const BlockManager& blocks, const rt::NativeText& text) {
    _lines->clear();
    int first = 0;
    for (const TextBlock::Ptr& block : blocks.blocks()) {
        if (block->style.underline()) underline(*block, first, text);
        // Blocks without a line count too, or the lines of later blocks would shift.
        first += block->expectCharNum();
    }
    drawCursor();
}

void TextShapeRender::underline(const TextBlock& block, int first, const rt::NativeText& text) {
    const bool isDotted = block.style.underlineStyle() == TextStyle::DOTTED;
    if (isDotted && _styles.slotWidth > 0) return underlineSlots(block, first, text);
    // A dotted bar leaves one unit free at its left: a box from 10 to 30 gets a bar from 11 to 30,
    // a solid one from 10 to 30.
    const double gap = isDotted ? dashGap : 0;
    for (int index = first, end = first + block.expectCharNum(); index < end; ++index) {
        const auto box = text.characterBox(index);
        if (!box) {
            logger.debug("{0}: missing rect at {1}:{2}",
                         {isDotted ? "drawLimitBlocks" : "drawUnLimitBlocks", index,
                          text.text().mid(index, 1)});
            continue;
        }
        // Letters lie between the pixels; on whole units all gaps are alike and a line has none.
        const double left = std::round(box->left());
        const double width = std::round(box->right()) - left;
        _lines->add({left + gap, box->bottom(), width - gap, lineThickness},
                    _styles.underlineColor);
        if (block.style.midLine())
            _lines->add({left, box->bottom() - (int(box->height()) >> 1), width, lineThickness},
                        _styles.midLineColor);
    }
}

void TextShapeRender::underlineSlots(const TextBlock& block, int first,
                                     const rt::NativeText& text) {
    const int count = block.expectCharNum();
    const auto from = text.characterBox(first);
    const auto to = text.characterBox(first + count - 1);
    if (!from || !to) return;
    // The width is shared evenly, whatever each letter takes: 3 characters from 0 to 90 give slots
    // of 30, with bars 25 wide at 0, 30 and 60. All lie at the bottom of the first character, so
    // the block has to stand on one line.
    const double slot = (to->right() - from->left()) / count;
    for (int i = 0; i < count; ++i)
        _lines->add({std::round(from->left() + i * slot), from->bottom(),
                     std::round(slot - slotGap), lineThickness},
                    _styles.underlineColor);
}

void TextShapeRender::drawCursor() {
    _cursor->clear();
    // Blinking may just have hidden it; after a redraw it is seen at once.
    _cursor->setVisible(true);
    if (!_showCourser || !_cursorPoint) return;
    _cursor->add({*_cursorPoint, QSizeF(CURSOR_WIDTH, _styles.defaultFontSize)},
                 _styles.cursorColor);
}

void TextShapeRender::setShowCourser(bool isShown) {
    // Showing it twice must not start the blinking anew. `blinks` is read only when the cursor
    // turns on, so it has to be set before.
    if (std::exchange(_showCourser, isShown) == isShown) return;
    drawCursor();
    rt::clock().cancel(_blinkTimer);
    if (!isShown || !blinks) return;
    _blinkTimer =
        rt::clock().every(INTERVAL, _life, [this] { _cursor->setVisible(!_cursor->visible()); });
}

}  // namespace text
