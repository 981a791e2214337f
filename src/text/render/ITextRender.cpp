/*
 * Lays the blocks of a text out in one field, formats each block's range of characters and moves
 * displays to the boxes of their characters. After init(), the first frame runs update() and
 * announces "EVENT_READY"; later frames go to onFrame(). A block has no stored position: it begins
 * at the sum of expectCharNum() of the blocks before it. Formatting, links, boxes and displays all
 * count on that, so the field must hold just as many characters as the blocks expect.
 */
#include "text/render/ITextRender.h"

#include "runtime/display/Screen.h"

namespace text {

namespace {

const QString linkPrefix = "event:";
constexpr quint32 outlineColor = 0xFF0000;

/// The blocks without their markup, each just as long as it says.
QString plainTextOf(const BlockManager& blocks) {
    QString plain;
    // Pads or cuts each block to its expected length: "abc" becomes "abc", newline, newline for a
    // length of 5, and "ab" for a length of 2.
    for (const TextBlock::Ptr& block : blocks.blocks())
        plain += block->characters().leftJustified(block->expectCharNum(), u'\n', true);
    return plain.replace(u'\r', u'\n');
}

}  // namespace

ITextRender::ITextRender() {
    addChild(_field);
    addChild(_outlines);
}

void ITextRender::init(BlockManager::Ptr blockManager, const IStyleFactory& styleFactory,
                       Width width, bool removeKeyEvent) {
    _blockManager = std::move(blockManager);
    _styleFactory = styleFactory;
    rt::TextFormat format;
    format.font = styleFactory.defaultMonospacedFont;
    format.size = styleFactory.defaultFontSize;
    format.leading = styleFactory.defaultLeading;
    // The default format comes before setUp(), where a renderer may already call measure(), which
    // builds on it.
    _field->edit().setDefaultFormat(format);
    if (width) setWidth(*width);
    setUp(width, removeKeyEvent);
    rt::Screen::current().stage()->on(rt::events::ENTER_FRAME, _life, [this] { nextFrame(); });
}

void ITextRender::nextFrame() {
    const auto self = rt::shared(this);
    if (std::exchange(_isReady, true)) return onFrame();
    update();
    dispatchEventWith(TextRenderEvent::EVENT_READY, true);
}

void ITextRender::setBlocksAsText() {
    _field->edit().setHtml(_blockManager->html());
    // Markup that moves characters away from where the blocks count them is given up for plain
    // text of the right length; formatBlocks() can then still style each range.
    if (!areBlocksInPlace()) _field->edit().setText(plainTextOf(*_blockManager));
}

/// Broken markup, such as a tag that is never closed, reads differently as a whole than in pieces.
bool ITextRender::areBlocksInPlace() const {
    const QString shown = nativeText().text();
    qsizetype first = 0;
    for (const TextBlock::Ptr& block : _blockManager->blocks()) {
        const int length = block->expectCharNum();
        // The characters of a block with markup are not compared, but a wrong length there shows
        // in a later block or in the total. Blocks "ab" and "c" against a field with "abcd" both
        // match, yet end at 3 of 4 characters, which gives false.
        if (!block->hasMarkup() && shown.mid(first, length) != block->characters()) return false;
        first += length;
    }
    return first == shown.size();
}

void ITextRender::formatBlocks() {
    int first = 0;
    for (const TextBlock::Ptr& block : _blockManager->blocks()) {
        // Formatting may shorten a gap, but not the characters that are in the field already.
        const int length = block->expectCharNum();
        formatBlock(*block, first);
        first += length;
    }
}

void ITextRender::formatBlock(TextBlock& block, int first) {
    _field->edit().setFormat(block.style.textFormat(), first, first + block.expectCharNum());
}

void ITextRender::formatLinked(const TextBlock& block, quint32 color, int begin, int end) {
    rt::TextFormat format = block.style.textFormat();
    format.color = color;
    // Every character carries the block's id, such as "event:7", from which
    // getBlockOfTargetPoint() finds the block again.
    format.url = linkPrefix + QString::number(block.id());
    _field->edit().setFormat(format, begin, end);
}

QString ITextRender::linkAt(QPointF point) const {
    const int character = getIndexByPoint(point);
    if (character < 0) return {};
    const QString link = nativeText().formatAt(character).url.value_or(QString());
    return link.startsWith(linkPrefix) ? link.mid(linkPrefix.size()) : link;
}

TextBlock::Ptr ITextRender::getBlockOfTargetPoint(QPointF point) const {
    bool isId = false;
    const int id = linkAt(point).toInt(&isId);
    // An empty link or one that is not a number fails in toInt() and gives null, so ordinary links
    // in the text are not mistaken for blocks.
    return isId ? _blockManager->getBlockById(id) : nullptr;
}

std::vector<QRectF> ITextRender::characterBoxes(const TextBlock::Ptr& block) const {
    std::vector<QRectF> boxes;
    const int first = _blockManager->getChatNumBeforeBlock(block);
    for (int index = first, end = first + block->expectCharNum(); index < end; ++index)
        if (const auto box = nativeText().characterBox(index)) boxes.push_back(*box);
    return boxes;
}

void ITextRender::placeDisplays() {
    _placer.render(*_blockManager, nativeText());
    // Cleared even without debugging, so that the old outlines go with the first update after it
    // is switched off.
    _outlines->clear();
    if (!_isDebug) return;
    _outlines->addOutline(_field->box(), outlineColor);
    for (const TextBlock::Ptr& block : _blockManager->blocks())
        for (const QRectF& box : characterBoxes(block))
            _outlines->addOutline(box, outlineColor);
}

int ITextRender::getFirstCharAtBlock(const TextBlock::Ptr& block) const {
    // The index just after the block: one that begins at 10 with 4 characters gives 14, and the
    // line that holds character 14 is taken. Behind the last block there may be no such character;
    // then the last line counts.
    const int next = _blockManager->getChatNumBeforeBlock(block) + block->expectCharNum();
    const int line = nativeText().lineOfCharacter(next);
    return nativeText().lineMetrics(line < 0 ? nativeText().numLines() - 1 : line).firstCharacter;
}

int ITextRender::setLeadingAfter(const TextBlock::Ptr& block, double leading) {
    const int first = getFirstCharAtBlock(block);
    setLeading(first, leading);
    // A character in a format of its own is not kerned, so the lines may break elsewhere now.
    const int firstNow = getFirstCharAtBlock(block);
    if (firstNow != first) setLeading(firstNow, leading);
    return firstNow;
}

void ITextRender::setLeading(int character, double leading) {
    _field->edit().setFormat(TextStyle().setLeading(leading).textFormat(), character,
                             character + 1);
}

QSizeF ITextRender::measure(const QString& characters, const rt::TextFormat& format) const {
    // Measured in a text of its own, without wrapping, so that neither the field's content nor its
    // width has a say.
    rt::NativeText line;
    line.wordWrap = false;
    line.setDefaultFormat(nativeText().defaultFormat().with(format));
    line.setText(characters);
    return line.lineMetrics(0).box.size();
}

void ITextRender::scaleToFont(rt::DisplayObject& display) const {
    if (display.height() <= 0) return;
    const double size = *nativeText().defaultFormat().size;
    // Worked out before either setter runs, as it needs both old measures. At a font size of 30, a
    // display of 40 by 20 becomes 60 by 30.
    const double width = size * display.width() / display.height();
    display.setHeight(size);
    display.setWidth(width);
}

TextBlock::Ptr ITextRender::insertPlaceholder(const rt::DisplayObject::Ptr& display, int index,
                                              bool isAfter, QPointF offset) {
    const auto placeholder = std::make_shared<EmptyBlock>();
    // The blank's own width and its letter space add up to the display's: for a display 60 wide
    // and a blank of 8, the space is 52. The display must have its final size by now, and the
    // caller has to update() afterwards.
    placeholder->style.setFontSize(int(*nativeText().defaultFormat().size))
        .setLetterSpace(display->width() - measure(" ").width());
    _blockManager->pushTo(placeholder, isAfter ? index + 1 : index);
    _placer.addAt(display, placeholder, offset);
    return placeholder;
}

void ITextRender::dispose() {
    if (isDisposed()) return;
    // Leaving the parent may drop the last reference to this object while it is still being taken
    // down.
    const auto self = rt::shared(this);
    removeFromParent();
    _placer.dispose();
    // Blocks may hold, as their callers' data, what holds this renderer.
    _blockManager = std::make_shared<BlockManager>();
    Sprite::dispose();
}

bool isShown(const rt::DisplayObject& object) {
    for (const rt::DisplayObject* each = &object; each; each = each->parent())
        if (!each->visible()) return false;
    return object.stage();
}

}  // namespace text
