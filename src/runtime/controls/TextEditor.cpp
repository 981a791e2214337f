/*
 * Edits the text in _content and shows it through _native. Typed keys, pasted text and committed
 * compositions meet in type(), which filters and shortens them; edited() then asks for a layout,
 * relights the caret and sends "change" if the text differs. Positions come in two kinds: in the
 * typed text, and in the shown text, which also holds the composition at the caret.
 * typedPosition() leads from the second to the first. layout() fills _native, measures it and
 * scrolls to the caret, and render() draws from the result.
 */
#include "runtime/base/Clock.h"
#include "runtime/controls/TabOrder.h"
#include "runtime/display/Painter.h"

#include <QClipboard>
#include <QGuiApplication>

namespace rt {

namespace {

constexpr double caretWidth = 2;
constexpr quint32 selectionColor = 0x8FD6F5;

/// Control characters go; line breaks stay where there is room for several lines.
QString plain(const QString& text, bool isMultiline) {
    QString result = text;
    // The pair has to go first, or "\r\n" would end up as two line breaks.
    result.replace("\r\n", "\n").replace(u'\r', u'\n');
    if (!isMultiline) result.replace(u'\n', u' ');
    result.removeIf([](QChar c) { return c.category() == QChar::Other_Control && c != u'\n'; });
    return result;
}

/// As many characters as there is room for; none is cut in half.
QString fitting(const QString& text, int room) {
    if (text.size() <= room) return text;
    // A letter and an emoji take 3 units. With room for 2, unit 1 is the first half of the emoji,
    // so only the letter stays. A negative room gives an empty text.
    const bool cutsPair = room > 0 && text[room - 1].isHighSurrogate();
    return text.left(cutsPair ? room - 1 : std::max(0, room));
}

}  // namespace

TextEditor::TextEditor() {
    _format.color = 0x3D3560;
    // This serves an editor that stands alone. Within a TextInput it is untouchable, and the input
    // calls followTouch() for it.
    on(events::TOUCH, _life, [this](const TouchEvent& event) { followTouch(event, *this); });
}

void TextEditor::setText(const QString& text) {
    const QString before = this->text();
    if (text == before) return;
    // Text set from code does not pass through type(), so restrict and maxChars are not applied to
    // it here.
    _composition.clear();
    _content.setText(text);
    edited(before);
}

void TextEditor::setFormat(const TextFormat& format) {
    _format = _format.with(format);
    requireLayout();
}

void TextEditor::setPassword(bool isPassword) {
    _isPassword = isPassword;
    requireLayout();
}

bool TextEditor::hasFocus() const {
    return Screen::exists() && Screen::current().keyboardClient().get() == this;
}

void TextEditor::setFocus() {
    if (hasFocus() || !isEnabled() || isDisposed()) return;
    // The screen has to know the new client before lightCaret(), which lights the caret only with
    // the focus.
    Screen::current().setKeyboardClient(shared(this));
    lightCaret();
    dispatchEventWith("focusIn");
}

void TextEditor::clearFocus() {
    // Only the editor that has the focus may give it up; otherwise it would take the keyboard from
    // another one.
    if (hasFocus()) Screen::current().setKeyboardClient(nullptr);
}

Qt::InputMethodHints TextEditor::inputHints() const {
    Qt::InputMethodHints hints = Qt::ImhNone;
    if (isMultiline) hints |= Qt::ImhMultiLine;
    if (softKeyboardType == "number") hints |= Qt::ImhDigitsOnly;
    if (_isPassword) hints |= Qt::ImhHiddenText | Qt::ImhSensitiveData | Qt::ImhNoPredictiveText;
    return hints;
}

void TextEditor::softKeyboardChanged(bool isOpen) {
    dispatchEventWith(isOpen ? "softKeyboardActivate" : "softKeyboardDeactivate", true);
}

void TextEditor::focusLost() {
    _selectingFinger.reset();
    _composition.clear();
    moveCaret(_content.caret(), false);
    dispatchEventWith("focusOut");
}

void TextEditor::onStageChanged(bool isOnStage) {
    if (!isOnStage) clearFocus();
}

void TextEditor::dispose() {
    clearFocus();
    _picture.reset();
    Control::dispose();
}

void TextEditor::lightCaret() {
    // The old timer goes first so that only one runs. As each edit and move starts the interval
    // anew, the caret stays lit while someone is typing.
    clock().cancel(_blinkTimer);
    _isCaretLit = hasFocus();
    invalidate();
    if (!_isCaretLit) return;
    _blinkTimer = clock().every(500, _life, [this] {
        _isCaretLit = !_isCaretLit;
        invalidate();
    });
}

void TextEditor::selectRange(int begin, int end) {
    // The first call sets the fixed end of the selection, the second stretches it, so the caret
    // stands at the end.
    moveCaret(begin, false);
    moveCaret(end, true);
}

void TextEditor::moveCaret(int position, bool selects) {
    _content.moveTo(position, selects);
    requireLayout();
    lightCaret();
}

void TextEditor::type(const QString& text) {
    QString accepted = plain(text, isMultiline);
    if (!restrict.isEmpty()) accepted = restricted(accepted, restrict);
    // Selected text is about to be replaced and so makes room: with maxChars 10, 10 characters and
    // 3 of them selected, 7 are kept and 3 new ones fit.
    const int kept = _content.length() - (selectionEnd() - selectionBegin());
    if (maxChars > 0) accepted = fitting(accepted, maxChars - kept);
    // An empty text is how other methods delete the selection, so it must get through. If the
    // filters leave nothing of a text that was not empty, the selection stays as it is.
    const bool isRefused = accepted.isEmpty() && !text.isEmpty();
    if (isRefused) return;
    const QString before = this->text();
    _content.insert(accepted);
    edited(before);
}

void TextEditor::edited(const QString& before) {
    requireLayout();
    lightCaret();
    if (text() != before) dispatchEventWith(events::CHANGE);
}

void TextEditor::textCommitted(const QString& text) {
    _composition.clear();
    // type() may refuse the text and return without a layout, yet the composition has to vanish
    // from the view.
    requireLayout();
    type(text);
}

void TextEditor::textComposed(const QString& text) {
    if (text == _composition) return;
    // What was selected gives way to the new text from its first letter on.
    if (_content.hasSelection() && !text.isEmpty()) type({});
    // Composed text is not in _content yet. The filters and the limit apply when textCommitted()
    // hands it to type().
    _composition = text;
    requireLayout();
    lightCaret();
}

bool TextEditor::keyPressed(const KeyEvent& key) {
    return moveWith(key) || editWith(key);
}

bool TextEditor::moveWith(const KeyEvent& key) {
    // caretBox() brings the layout up to date, which lineAt() does not do, so it has to come
    // first.
    const QRectF caret = caretBox(shownCaret());
    const int line = lineAt(shownCaret());
    switch (key.key) {
        case Qt::Key_Left:
            _content.step(-1, key.shift);
            break;
        case Qt::Key_Right:
            _content.step(1, key.shift);
            break;
        case Qt::Key_Home:
            _content.moveTo(typedPosition(_native.lineMetrics(line).firstCharacter), key.shift);
            break;
        case Qt::Key_End:
            _content.moveTo(typedPosition(endOfLine(line)), key.shift);
            break;
        case Qt::Key_Up:
            // One unit above the caret is enough to land in the line before. In the first line
            // positionAt() falls back to that same line.
            _content.moveTo(positionAt({caret.x(), caret.top() - 1}), key.shift);
            break;
        case Qt::Key_Down:
            _content.moveTo(positionAt({caret.x(), caret.bottom() + 1}), key.shift);
            break;
        default:
            return false;
    }
    requireLayout();
    lightCaret();
    return true;
}

bool TextEditor::editWith(const KeyEvent& key) {
    const QString before = text();
    switch (key.key) {
        case Qt::Key_Backspace:
            _content.erase(-1);
            break;
        case Qt::Key_Delete:
            _content.erase(1);
            break;
        case Qt::Key_Tab:
        case Qt::Key_Backtab:
            return moveOn(key.key == Qt::Key_Tab ? 1 : -1);
        case Qt::Key_Return:
        case Qt::Key_Enter:
            if (isMultiline)
                type("\n");
            else
                dispatchEventWith("enter");
            return true;
        default:
            // Keys without text that mean nothing here are reported as not handled.
            if (key.text.isEmpty()) return false;
            if (key.text[0].category() == QChar::Other_Control) return useClipboard(key.text[0]);
            type(key.text);
            return true;
    }
    edited(before);
    return true;
}

/// The commands are what the control key makes of the letters a, c, v and x.
bool TextEditor::useClipboard(QChar command) {
    const bool copies = command == u'\x03' || command == u'\x18';
    // A password is neither copied nor cut, though the key still counts as handled. Cutting
    // deletes only what was also copied.
    const bool isReadable = _content.hasSelection() && !_isPassword;
    if (copies && isReadable) QGuiApplication::clipboard()->setText(_content.selectedText());
    if (command == u'\x18' && isReadable) type({});
    if (command == u'\x16') type(QGuiApplication::clipboard()->text());
    if (command == u'\x01') selectRange(0, _content.length());
    return copies || command == u'\x16' || command == u'\x01';
}

bool TextEditor::moveOn(int direction) {
    const auto next = neighbourOf(*this, direction);
    if (!next) return false;
    next->setFocus();
    next->selectRange(0, next->_content.length());
    return true;
}

void TextEditor::followTouch(const TouchEvent& event, const DisplayObject& field) {
    if (isClaimOf(event, *this)) return;
    // The tap that takes the focus only places the caret. Selecting starts with the next touch.
    if (!hasFocus()) {
        if (_press.follow(event, field) != Press::Change::Tapped) return;
        setFocus();
        const auto touch = event.touch(field, TouchPhase::Ended);
        // setFocus() does nothing for a disabled editor, and a "focusIn" listener may move the
        // focus on, hence the second look.
        if (hasFocus()) moveCaret(positionAt(touch->location(*this) + _offset), false);
        return;
    }
    for (const Touch& touch : event.touchesOn(field))
        select(touch);
}

void TextEditor::select(const Touch& touch) {
    // The offset leads from the view to the whole text: scrolled by 50, a touch at 10 means 60.
    const int position = positionAt(touch.location(*this) + _offset);
    if (touch.phase == TouchPhase::Began) {
        _isClaimed = false;
        _selectingFinger.reset();
        // No finger is remembered after a double tap, so moving it does not change the selected
        // word.
        if (touch.tapCount == 2) {
            _content.selectWordAt(position);
            return requireLayout();
        }
        _selectingFinger = touch.id;
        moveCaret(position, false);
    } else if (touch.id == _selectingFinger && touch.phase == TouchPhase::Moved) {
        // The finger is claimed once, at its first move; a mere tap leaves it unclaimed.
        if (!std::exchange(_isClaimed, true)) claimFinger(touch, shared(this));
        moveCaret(position, true);
    } else if (touch.id == _selectingFinger && touch.phase != TouchPhase::Stationary) {
        _selectingFinger.reset();
    }
}

QString TextEditor::shownText() const {
    const QString shown = QString(text()).insert(_content.caret(), _composition);
    // One dot for each character keeps every position the same as in the text behind the dots.
    return _isPassword ? QString(shown.size(), u'•') : shown;
}

void TextEditor::layout() {
    _native.wordWrap = _native.multiline = isMultiline;
    _native.setDefaultFormat(_format);
    _native.setText(shownText());
    TextFormat underlined;
    underlined.underline = true;
    if (!_composition.isEmpty()) _native.setFormat(underlined, _content.caret(), shownCaret());

    constexpr double gutters = 2 * NativeText::gutter;
    constexpr double standardWidth = 200;
    // The width has to be settled first, since the height depends on where the lines wrap. The
    // height is then measured in a second call and is at least that of the first line.
    setMeasuredSize(standardWidth, 0);
    _native.setWidth(ownWidth());
    const double lineHeight = _native.lineMetrics(0).box.height();
    setMeasuredSize(standardWidth, std::max(lineHeight, _native.textHeight()) + gutters);
    revealCaret();
    // _offset changes only in revealCaret(), just above, so dropping the picture here also covers
    // scrolling.
    _picture.reset();
}

void TextEditor::revealCaret() {
    const QRectF caret = caretBox(shownCaret());
    // Scrolls no further than needed. With a view of 100 and a caret from 150 to 152, offset 0
    // becomes 52 while 60 stays. The inner minimum keeps the bounds of std::clamp in order when
    // the view is narrower than the stretch to show; the second clamp keeps the view within the
    // text.
    const auto reveal = [](double offset, double begin, double end, double view, double whole) {
        const double nearest = std::clamp(offset, std::min(begin, end - view), begin);
        return std::clamp(nearest, 0.0, std::max(0.0, whole - view));
    };
    constexpr double room = 2 * NativeText::gutter + caretWidth;
    _offset = {
        reveal(_offset.x(), caret.left() - room, caret.right() + room, ownWidth(),
               _native.textWidth() + room),
        reveal(_offset.y(), caret.top(), caret.bottom(), ownHeight(), _native.textHeight() + room)};
}

/// The caret before a character of the shown text, or behind the last one.
QRectF TextEditor::caretBox(int position) const {
    // revealCaret() comes here from within layout(), so validate() must not start another layout
    // then.
    validate();
    const auto at = [](double x, const QRectF& box) {
        return QRectF(x, box.top(), caretWidth, box.height());
    };
    if (const auto next = _native.characterBox(position)) return at(next->left(), *next);
    const int line = lineAt(position);
    const LineMetrics metrics = _native.lineMetrics(line);
    // Behind the text the caret stands at the right edge of the last character. After a final line
    // break that character belongs to the line before, and the left edge of the new line is taken
    // instead.
    const auto last = _native.characterBox(position - 1);
    return at(last && metrics.firstCharacter < position ? last->right() : metrics.box.left(),
              metrics.box);
}

int TextEditor::lineAt(int position) const {
    const int line = _native.lineOfCharacter(position);
    return line < 0 ? _native.numLines() - 1 : line;
}

/// The last place for the caret that still is in the line.
int TextEditor::endOfLine(int line) const {
    const LineMetrics metrics = _native.lineMetrics(line);
    const int end = metrics.firstCharacter + metrics.length;
    // The last character of an earlier line is its break or the space it wraps at, and a caret
    // behind that would be in the next line. A line from 0 with 6 characters ends at 5.
    return line + 1 < _native.numLines() ? end - 1 : end;
}

/// The place for the caret that is nearest to a point of the shown text.
int TextEditor::positionAt(QPointF point) const {
    validate();
    // A point above the text falls into the first line, one below it into the last.
    int line = 0;
    while (line + 1 < _native.numLines() && _native.lineMetrics(line + 1).box.top() <= point.y())
        ++line;
    int position = _native.lineMetrics(line).firstCharacter;
    // Characters whose middle is left of the point are passed, so a tap on the right half of a
    // letter puts the caret behind it.
    while (position < endOfLine(line) &&
           _native.characterBox(position).value_or(QRectF()).center().x() < point.x())
        ++position;
    return _content.startOfCharacter(typedPosition(position));
}

/// Where a place in the shown text is without what is being composed.
int TextEditor::typedPosition(int shownPosition) const {
    // With the caret at 2 and 3 characters composed, 1 stays 1, 4 is inside the composition and
    // becomes 2, and 7 becomes 4.
    const int caret = _content.caret();
    return shownPosition <= caret ? shownPosition
                                  : std::max(caret, shownPosition - int(_composition.size()));
}

QRectF TextEditor::caretArea() const {
    // The layouts of the controls around the editor decide where it stands, so they have to be
    // current before the transformation is read.
    for (const Sprite* holder = parent(); holder; holder = holder->parent())
        if (const auto* control = dynamic_cast<const Control*>(holder)) control->validate();
    const QRectF caret = caretBox(shownCaret()).translated(-_offset);
    const double scale = pixelScale();
    return transformationTo(base()).then(Matrix::scaling(scale, scale)).map(caret);
}

void TextEditor::render(Painter& painter) {
    validate();
    const QRectF view(0, 0, ownWidth(), ownHeight());
    // The selection is painted before the text so that the letters stand on it, and each box is
    // cut to the view.
    for (int i = selectionBegin(); i < selectionEnd(); ++i)
        if (const auto box = _native.characterBox(i))
            painter.drawRect(box->translated(-_offset) & view, selectionColor);

    const double scale = pixelScale();
    // Only the visible part is pictured, and again when a layout dropped it or the pixel scale
    // changed.
    const bool isCurrent = _picture && _picture->scale() == scale;
    if (!isCurrent && !view.isEmpty())
        _picture =
            Texture::fromImage(_native.picture(view.translated(_offset), scale), {.scale = scale});
    if (_picture) painter.drawTexture(*_picture, {0, 0, _picture->width(), _picture->height()});
    if (_isCaretLit && !_content.hasSelection())
        painter.drawRect(caretBox(shownCaret()).translated(-_offset), _format.color.value_or(0));
    Control::render(painter);
}

}  // namespace rt
