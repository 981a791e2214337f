/*
 * Steers the shared on-screen keyboard for one module. open() asks for it, and setTyping() brings
 * the rest into line: the catcher, the cursor of the text, the lift and the owner's handler.
 * close() only hides the keyboard, whose CLOSE event then leads to setTyping(false), so a keyboard
 * closed by other means takes the same path. Lock and pause meet in updateInput().
 */
#include "praxo/writing/TypingDesk.h"

#include "clientlib/shellui/Controls.h"
#include "keyboard/KeyBoardEvent.h"
#include "keyboard/KeyBoardTypes.h"
#include "keyboard/VirtualKeyBoard.h"
#include "runtime/display/Screen.h"
#include "runtime/display/Steps.h"
#include "text/render/TextRenderEvent.h"

using keyboard::VirtualKeyBoard;
using text::GTextFieldRender;

namespace praxo {

namespace {

constexpr double LIFT_SECONDS = 0.5;

/// What the on-screen keyboard would send; empty for a key that types nothing.
QString tokenOf(const rt::KeyEvent& event) {
    if (event.key == Qt::Key_Backspace) return "{del}";
    if (event.key == Qt::Key_Space) return "{space}";
    if (event.key == Qt::Key_Return || event.key == Qt::Key_Enter) return "{return}";
    // Only a single printable character counts; an event that carries two types nothing.
    return event.text.size() == 1 && event.text[0].isPrint() ? event.text : QString();
}

}  // namespace

TypingDesk::TypingDesk(LearningBaseController& owner, rt::DisplayObject::Ptr catcher, Lift lift,
                       Handlers handlers)
    : _owner(owner), _catcher(std::move(catcher)), _lift(lift), _handlers(std::move(handlers)) {
    VirtualKeyBoard& keys = VirtualKeyBoard::getInstance();
    keys.init();
    keys.keyboard()->on(keyboard::KeyBoardEvent::UPDATE, _life,
                        [this](keyboard::KeyBoardEvent& key) { onScreenKey(key.character); });
    keys.on(VirtualKeyBoard::CLOSE, _life, [this] { setTyping(false); });
    rt::Screen::current().stage()->on(rt::events::KEY_DOWN, _life,
                                      [this](rt::KeyEvent& event) { onRealKey(event); });
    _catcher->setTouchable(false);
    shellui::onTouch(*_catcher, rt::TouchPhase::Ended, _life, [this] { close(); });
}

TypingDesk::~TypingDesk() {
    VirtualKeyBoard::getInstance().destroy();
    LearningBaseApp& app = _owner.app();
    // Puts back both the app and the layers, whichever of them the lift had moved, and without a
    // tween.
    app.setY(0);
    app.baseLayer()->setY(0);
    app.fgLayer()->setY(0);
}

void TypingDesk::follow(GTextFieldRender::Ptr text, std::function<void(const QRectF&)> onCursor) {
    // Ends the handlers on the former text before another takes its place.
    _textLife.restart();
    _text = std::move(text);
    _text->on(GTextFieldRender::EVENT_FOCUS_CHANGE, _textLife,
              [this, onCursor](const text::TextFocusEvent& event) {
                  // The flag is read and cleared in one step, so it holds back a single report.
                  // Reports during a lock or a pause are dropped too.
                  if (std::exchange(_isEnd, false) || !acceptsInput()) return;
                  open();
                  if (onCursor) onCursor(event.frame);
              });
    _text->on(GTextFieldRender::EVENT_BLOCK_END, _textLife, [this] {
        _isEnd = true;
        close();
    });
    updateInput();
}

void TypingDesk::clear() {
    _textLife.restart();
    _text = nullptr;
    // The pause is left as it is, because it belongs to an open panel and not to the exercise.
    _isLocked = _isEnd = false;
}

void TypingDesk::open() {
    if (_isTyping || !acceptsInput()) return;
    VirtualKeyBoard& keys = VirtualKeyBoard::getInstance();
    keys.setTarget(keyboard::KeyBoardTypes::ALPHABETS_LOWER);
    // Asks the keyboard whether it is up; if it is not, nothing is lifted and onTyping is not
    // called.
    setTyping(keys.isActive());
}

void TypingDesk::close() {
    if (_isTyping) VirtualKeyBoard::getInstance().hide();
}

void TypingDesk::setLocked(bool isLocked) {
    _isLocked = isLocked;
    updateInput();
}

void TypingDesk::setPaused(bool isPaused) {
    _isPaused = isPaused;
    updateInput();
}

void TypingDesk::updateInput() {
    if (_text) _text->setEnable(acceptsInput());
    if (!acceptsInput()) close();
}

void TypingDesk::setTyping(bool isTyping) {
    // A repeated state ends here, so the handler hears only of changes.
    if (std::exchange(_isTyping, isTyping) == isTyping) return;
    _catcher->setTouchable(isTyping);
    if (_text) _text->setShowCourser(isTyping);
    lift(isTyping ? -OFFSET_APP : 0);
    _handlers.onTyping(isTyping);
}

void TypingDesk::lift(double y) {
    LearningBaseApp& app = _owner.app();
    if (_lift == Lift::Layers) {
        app.baseLayer()->setY(y);
        return app.fgLayer()->setY(y);
    }
    // setTyping() has already stored the new state. Swinging therefore goes up with "easeInBack"
    // and down with "easeOutBack", and Gliding does the same without "Back".
    const QString easing = _isTyping ? "easeIn" : "easeOut";
    if (_lift == Lift::Gliding) _liftLock = rt::TouchLock(rt::shared(&app));
    // Ends a move still under way, so that two tweens do not pull at the same y.
    _liftLife.restart();
    rt::Steps(_liftLife)
        .tween(rt::shared(&app), LIFT_SECONDS, {{"y", y}},
               _lift == Lift::Swinging ? easing + "Back" : easing)
        .then([this] { _liftLock.release(); })
        .run();
}

void TypingDesk::onScreenKey(const QString& key) {
    // The keys can still be hit while they slide away.
    if (!_isTyping) return;
    _owner.playClickSndEffect();
    // Round brackets are for a followed text only; the handler gets the key as it came.
    _text ? _text->keyDown(withRoundBrackets(key)) : _handlers.onKey(key);
}

void TypingDesk::onRealKey(rt::KeyEvent& event) {
    // A rich text listens for itself.
    if (!_isTyping || _text || tokenOf(event).isEmpty()) return;
    // Keys that type nothing have returned above and keep their default effect.
    event.preventDefault();
    _handlers.onKey(tokenOf(event));
}

}  // namespace praxo
