/*
 * Turns taps and keys into changes of the input block that has the focus, and lays the text out
 * again after them. Keys from the stage or from callers become tokens, which `edit` applies to
 * `_lastBlock`; `update` then sets markup, formats and height, places the cursor and redraws the
 * lines over the text. `setUp` has to run first, since it makes the decorations that the other
 * steps use. The texts share `keyboardOwner`, so that one of them at a time takes the real keys.
 */
#include "text/render/TextFieldRender.h"

#include "runtime/display/Screen.h"

#include <limits>

namespace text {

namespace {

constexpr double roomBelowText = 10;
constexpr double roomBelowSubjectiveText = 5;

const QString del = "{del}";
const QString space = "{space}";
const QString enter = "{return}";

// Weak, so that a text can go away while it owns the keyboard; the next text that heeds a key then
// takes over.
std::weak_ptr<TextFieldRender> keyboardOwner;

/// What the on-screen keyboard would send for the key; empty where it types nothing.
QString tokenOf(const rt::KeyEvent& event) {
    static const QString canInput = R"(,.?!"':;()>%+-*/=$0123456789)";
    if (event.key == Qt::Key_Backspace) return del;
    if (event.key == Qt::Key_Space) return space;
    if (event.key == Qt::Key_Return || event.key == Qt::Key_Enter) return enter;
    // Without this a longer text such as "12" would pass below, since `contains` looks for a
    // substring.
    if (event.text.size() != 1) return {};
    // Key and character must both be letters, so a letter key that yields a control character
    // types nothing.
    const bool isLetter =
        event.key >= Qt::Key_A && event.key <= Qt::Key_Z && event.text[0].isLetter();
    return isLetter || canInput.contains(event.text) ? event.text : QString();
}

bool isArrow(const rt::KeyEvent& event) {
    return event.key == Qt::Key_Left || event.key == Qt::Key_Right;
}

}  // namespace

void TextFieldRender::setUp(Width, bool removeKeyEvent) {
    _decorations = std::make_shared<TextShapeRender>(styleFactory());
    _decorations->blinks = !isHosted();
    addChild(_decorations);

    rt::TextFormat format;
    format.color = styleFactory().defaultTextColor;
    format.align = styleFactory().align;
    format.bold = styleFactory().bold;
    setDefaultTextFormat(format);

    if (!removeKeyEvent)
        rt::Screen::current().stage()->on(
            rt::events::KEY_DOWN, _life, [this](rt::KeyEvent& event) { onStageKey(event); },
            std::numeric_limits<int>::max());
    if (!isHosted()) on(rt::events::TOUCH, _life, [this](rt::TouchEvent& e) { onTouch(e); });
    setLastBlock(blockManager()->getFirstInputBlock());
    setBlocksAsText();
    // Counted once the text stands in the field; later updates leave this number alone.
    _defaultMaxLine = numline();
}

// The order matters: character boxes are right only after the text is laid out, and `redraw` draws
// the cursor at the point that `updateFocus` has set. The height is set once more because an
// override of `updateText` may have left another one.
void TextFieldRender::update() {
    if (isDisposed()) return;
    updateText();
    updateFocus(_lastBlock);
    updateTextHeight();
    _decorations->redraw(*blockManager(), nativeText());
    placeDisplays();
    _hasChanged = true;
}

void TextFieldRender::onFrame() {
    // The flag is cleared before the event goes out, so an update made by a listener is told in a
    // later frame instead of being lost.
    if (std::exchange(_hasChanged, false)) dispatchEventWith(TextRenderEvent::EVENT_VIEW_CHANGE);
}

void TextFieldRender::updateText() {
    setBlocksAsText();
    updateAllTextFormat();
    updateTextHeight();
}

void TextFieldRender::updateTextHeight() {
    field().edit().setHeight(_fixedHeight.value_or(textHeight() + roomBelowText));
}

void TextFieldRender::setTextHeight(double height) {
    _fixedHeight = height;
    updateText();
}

void TextFieldRender::updateAllTextFormat() {
    formatBlocks();
    makeRoomForPictures();
}

// An input block has two parts: what is typed takes the text colour, the places still open take
// the background colour. With 2 of 5 characters typed from index 10, 10 to 12 get the first and 12
// to 15 the second.
void TextFieldRender::formatBlock(TextBlock& block, int first) {
    if (!dynamic_cast<LimitInputTextBlock*>(&block)) return ITextRender::formatBlock(block, first);
    const int typedEnd = first + int(block.realInput().size());
    formatLinked(block, block.style.color(), first, typedEnd);
    formatLinked(block, block.style.backgroundColor(), typedEnd, first + block.expectCharNum());
}

void TextFieldRender::updateTextFormat(const rt::TextFormat& format, int begin, int end) {
    field().edit().setFormat(format, begin, end);
}

void TextFieldRender::setDefaultTextFormat(const rt::TextFormat& format) {
    field().edit().setDefaultFormat(format);
    field().format(format);
}

// The colour is stored in the styles, so later updates, which format from them, keep it.
void TextFieldRender::setMarked(quint32 color) {
    for (const TextBlock::Ptr& block : blockManager()->blocks())
        block->style.setColor(color);
    formatBlocks();
}

void TextFieldRender::addDisplayObject(const rt::DisplayObject::Ptr& display, int index,
                                       bool isAfter, bool scaleToFontSize, QPointF offset) {
    if (scaleToFontSize) scaleToFont(*display);
    // Half of what the picture is taller than the font: at height 60 and size 32 that is 28 >> 1 =
    // 14. The picture is raised by it, and the leading of the placeholder keeps it for
    // `makeRoomForPictures`.
    const int overhang =
        scaleToFontSize ? 0 : int(display->height() - *nativeText().defaultFormat().size) >> 1;
    const TextBlock::Ptr placeholder =
        insertPlaceholder(display, index, isAfter, offset - QPointF(0, overhang));
    if (!scaleToFontSize) {
        placeholder->setText("#");
        placeholder->style.setLeading(overhang).setColor(styleFactory().defaultBackgroundColor);
        _tallPlaceholders.push_back(placeholder);
    }
    update();
}

void TextFieldRender::makeRoomForPictures() {
    std::set<int> linesWithRoomAbove;
    for (const TextBlock::Ptr& placeholder : _tallPlaceholders) {
        const double overhang = placeholder->style.getLeading();
        const int line = nativeText().lineOfCharacter(setLeadingAfter(placeholder, overhang));
        // The first line has none above it to move away from. Several pictures on one line widen
        // the gap above it just once.
        if (line < 1 || !linesWithRoomAbove.insert(line).second) continue;
        const rt::LineMetrics above = nativeText().lineMetrics(line - 1);
        // Adds to the leading that is there: 4 with an overhang of 14 becomes 18.
        setLeading(above.firstCharacter, above.leading + overhang);
    }
}

void TextFieldRender::updateFocus(const LimitInputTextBlock::Ptr& block) {
    if (!block || block->isLock) return;
    // With 10 characters before the block and the caret at 3, the cursor goes to the left of
    // character 13. If that has no box, as at the end of the text, it goes to the right of
    // character 12. If neither has one, the cursor stays and `_lastFrame` is empty.
    const int index = blockManager()->getChatNumBeforeBlock(block) + block->focusIndex();
    if ((_lastFrame = nativeText().characterBox(index)))
        _decorations->setCursorPos(_lastFrame->topLeft());
    else if ((_lastFrame = nativeText().characterBox(index - 1)))
        _decorations->setCursorPos(_lastFrame->topRight());
}

// Moves the focus but not the drawn cursor, which follows with the next `update`. Null takes the
// focus away, and the event is sent then, too.
void TextFieldRender::setLastBlock(const LimitInputTextBlock::Ptr& block) {
    _lastBlock = block;
    if (block) block->makeFocusCorrect();
    dispatchEventWith(TextRenderEvent::EVENT_BLOCK_CHANGE);
}

std::optional<QRectF> TextFieldRender::getBlockBounds(int blockId) const {
    const auto block =
        std::dynamic_pointer_cast<LimitInputTextBlock>(blockManager()->getBlockById(blockId));
    const int first = blockManager()->getChatNumBeforeBlock(block);
    const auto from = nativeText().characterBox(first);
    // The character behind the typed ones counts as well: 3 typed from index 10 give the area from
    // box 10 to box 13. An empty block gives the box of its first character.
    const auto to = nativeText().characterBox(first + int(block->realInput().size()));
    if (!from || !to) return {};
    return QRectF(from->topLeft(), to->bottomRight());
}

void TextFieldRender::onTouch(const rt::TouchEvent& event) {
    const auto touch = event.touch(field(), rt::TouchPhase::Ended);
    if (!touch || !_isEnabled) return;
    // Asked for here already, so that a tap beside the characters also brings the real keyboard to
    // this text.
    focus();
    mockClick(touch->location(*this));
}

void TextFieldRender::mockClick(QPointF point) {
    const int character = getIndexByPoint(point);
    if (character < 0) return;
    focus();
    const auto block = std::dynamic_pointer_cast<LimitInputTextBlock>(getBlockOfTargetPoint(point));
    if (!block) return;
    // Set without `setLastBlock`, so that "EVENT_BLOCK_CHANGE" is sent once, when caret and layout
    // are up to date. A locked block becomes the last one too, but gets no caret and sends
    // nothing.
    _lastBlock = block;
    block->makeFocusCorrect();
    if (block->isLock) return;
    // Markup may link other characters to the block too.
    const int inBlock = character - blockManager()->getChatNumBeforeBlock(block);
    // The caret goes behind the tapped character: 12 in a block from 10 gives 3. A linked
    // character before the block, such as 7, would give -2 and is raised to 0.
    block->updateFocusIndex(std::max(inBlock + 1, 0));
    update();
    // Listeners may drop the last reference to this text; `self` keeps it until both events are
    // out.
    const auto self = rt::shared(this);
    dispatchEventWith(TextRenderEvent::EVENT_FOCUS_CHANGE);
    dispatchEventWith(TextRenderEvent::EVENT_BLOCK_CHANGE);
}

void TextFieldRender::focus() {
    if (stage()) keyboardOwner = rt::shared(this);
}

bool TextFieldRender::heedsKeyboard() const {
    return _isEnabled && _lastBlock && isShown(*this);
}

void TextFieldRender::onStageKey(rt::KeyEvent& event) {
    const auto owner = keyboardOwner.lock();
    // An owner that is disabled, hidden or without a block does not hold the keyboard back from
    // other texts.
    const bool isForAnother = owner && owner.get() != this && owner->heedsKeyboard();
    if (isForAnother || event.isDefaultPrevented() || !heedsKeyboard()) return;
    focus();
    if (!canType() || (tokenOf(event).isEmpty() && !isArrow(event))) return;
    // Texts called later for the same key see this and leave it. Keys that type nothing here have
    // returned above and stay free for others.
    event.preventDefault();
    const auto self = rt::shared(this);
    onKeyDown(event);
}

void TextFieldRender::onKeyDown(const rt::KeyEvent& event) {
    if (isArrow(event))
        moveCaret(event.key == Qt::Key_Left ? -1 : 1);
    else
        edit(tokenOf(event));
    update();
}

void TextFieldRender::keyDown(const QString& key) {
    if (!canType()) return;
    const auto self = rt::shared(this);
    edit(key);
    update();
}

// Needs a last block that is not locked; `keyDown` and `onStageKey` check that before.
void TextFieldRender::edit(const QString& key) {
    if (key == enter) return focusNext(Reach::AnyGroup);
    if (key == space) return typeSpace();
    if (key != del) return _lastBlock->append(key);
    _lastBlock->delOneCharAtFocus();
    if (_lastBlock->needJumpToPre(LimitInputTextBlock::MODE_EDIT)) focusPrevious(Reach::SameGroup);
}

// A blank is typed only in a free block of a `TYPE_P2` group. Elsewhere the key ends a word: at
// the end of the block it moves on within the group, and before that it does nothing.
void TextFieldRender::typeSpace() {
    const bool isFree = dynamic_cast<UnLimitInputTextBlock*>(_lastBlock.get());
    const TextGroup::Ptr group = _lastBlock->group();
    if (isFree && group && group->type == TextGroup::TYPE_P2) return _lastBlock->append(" ");
    const bool endsWord = isFree ? _lastBlock->focusIndex() >= _lastBlock->realInput().size()
                                 : _lastBlock->needJumpToNext(LimitInputTextBlock::MODE_EDIT);
    if (endsWord) focusNext(Reach::SameGroup);
}

void TextFieldRender::moveCaret(int step) {
    if (step < 0) {
        _lastBlock->backwardFocus();
        if (_lastBlock->needJumpToPre(LimitInputTextBlock::MODE_MOVE))
            focusPrevious(Reach::AnyGroup);
    } else {
        _lastBlock->forwardFocus();
        if (_lastBlock->needJumpToNext(LimitInputTextBlock::MODE_MOVE)) focusNext(Reach::AnyGroup);
    }
}

// Locked blocks are passed over. If none is left, the end is told whatever the reach; a block in
// another group is refused silently under `SameGroup`. Two blocks without a group count as the
// same one.
void TextFieldRender::focusNext(Reach reach) {
    LimitInputTextBlock::Ptr next = blockManager()->findNext(_lastBlock);
    while (next && next->isLock)
        next = blockManager()->findNext(next);
    if (!next)
        dispatchEventWith(TextRenderEvent::EVENT_BLOCK_END);
    else if (reach == Reach::AnyGroup || next->group() == _lastBlock->group())
        setLastBlock(next);
}

void TextFieldRender::focusPrevious(Reach reach) {
    LimitInputTextBlock::Ptr previous = blockManager()->findPre(_lastBlock);
    while (previous && previous->isLock)
        previous = blockManager()->findPre(previous);
    if (previous && (reach == Reach::AnyGroup || previous->group() == _lastBlock->group()))
        setLastBlock(previous);
}

void TextFieldRender::dispose() {
    // Without a block `heedsKeyboard` is false, so this text no longer claims real keys.
    _lastBlock.reset();
    ITextRender::dispose();
}

void SubjectiveEssayRender::updateText() {
    TextFieldRender::updateText();
    // Must come last, since the base method sets the field's height as well.
    field().edit().setHeight(textHeight() + roomBelowSubjectiveText);
}

}  // namespace text
