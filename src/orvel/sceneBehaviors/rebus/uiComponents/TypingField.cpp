/*
 * Lets the pupil type into the gap of a sentence and reports each possible change. The parser
 * turns the markup into blocks, which the renderer and this class share, so input and isFinished
 * see what keyDown has typed. Everything that listens to the keyboard lives between open and
 * close, bound to the lifetime in _open.
 */
#include "orvel/sceneBehaviors/rebus/uiComponents/TypingField.h"

#include "keyboard/KeyBoardEvent.h"
#include "keyboard/KeyBoardTypes.h"
#include "keyboard/VirtualKeyBoard.h"
#include "orvel/sceneBehaviors/rebus/textEngine/RebusStyleFactory.h"
#include "text/parser/SubjectiveEssayParser.h"

namespace orvel::rebus {
namespace {

using keyboard::KeyBoardEvent;
using keyboard::VirtualKeyBoard;

constexpr double WIDTH = 830;
constexpr int LINES_OF_SHEET = 2;

VirtualKeyBoard& keys() {
    return VirtualKeyBoard::getInstance();
}

/// Takes no more letters than its sheet has room for.
class SentenceRender : public text::TextFieldRender {
public:
    void update() override {
        TextFieldRender::update();
        // The first layout sets the limit: a sentence of one line may grow to 2, one that starts
        // with 3 stays at 3. A later update beyond it deletes one character and lays the text out
        // again.
        if (!_mostLines) _mostLines = std::max(LINES_OF_SHEET, numline());
        if (numline() <= *_mostLines) return;
        lastBlock()->delOneCharAtFocus();
        TextFieldRender::update();
    }

private:
    std::optional<int> _mostLines;
};

}  // namespace

TypingField::TypingField(const QString& markup) {
    text::SubjectiveEssayParser parser;
    parser.parse(markup, RebusStyleFactory());
    _blocks = std::make_shared<text::BlockManager>(parser.blocks());
    _text->init<SentenceRender>(_blocks, parser.styleFactory(), WIDTH);
    _text->setEnable(false);
    addChild(_text);
    setTouchable(false);
}

void TypingField::open() {
    // A second open would otherwise register the handlers anew.
    if (_open) return;
    const rt::Lifetime& life = _open.emplace();
    keys().init();
    keys().keyboard()->on(KeyBoardEvent::UPDATE, life,
                          [this](KeyBoardEvent& key) { onKey(key.character); });
    keys().on(VirtualKeyBoard::CLOSE, life, [this] { setTyping(false); });
    _text->on(text::GTextFieldRender::EVENT_FOCUS_CHANGE, life, [this] { onFocusChange(); });
    // The keyboard would cover what the close button asks.
    rt::Screen::current().stage()->on(rt::events::TRIGGERED, life, [] { keys().hide(); });
    _text->setEnable(true);
    setTouchable(true);
    keys().setTarget(keyboard::KeyBoardTypes::ALPHABETS_LOWER);
    setTyping(keys().isActive());
}

void TypingField::close() {
    if (!_open) return;
    // Ends the handlers before the keyboard is destroyed, so its CLOSE can no longer reach
    // setTyping. mIsTyping is therefore reset by hand, and closing sends no change event.
    _open.reset();
    mIsTyping = false;
    _text->setEnable(false);
    _text->setShowCourser(false);
    setTouchable(false);
    keys().destroy();
}

void TypingField::onKey(const QString& token) {
    if (token == "{return}") return keys().hide();
    _text->keyDown(token);
    dispatchEventWith(rt::events::CHANGE);
}

void TypingField::onFocusChange() {
    if (!mIsTyping) keys().setTarget();
    setTyping(keys().isActive());
}

void TypingField::setTyping(bool isTyping) {
    // The cursor is touched only when the state flips, but the change event goes out on every
    // call.
    if (std::exchange(mIsTyping, isTyping) != isTyping) _text->setShowCourser(isTyping);
    dispatchEventWith(rt::events::CHANGE);
}

QString TypingField::input() const {
    const text::TextGroup::List fields = _blocks->getInputGroup();
    return fields.empty() ? QString() : fields.front()->input();
}

std::optional<QRectF> TypingField::inputBounds() const {
    const auto block = _blocks->getFirstInputBlock();
    const auto bounds =
        block ? _text->textFieldRender()->getBlockBounds(block->id()) : std::nullopt;
    // Were the default font size 35, a block 50 high would count as one line and one of 70 would
    // not.
    const bool isOneLine = bounds && bounds->height() < 2 * RebusStyleFactory().defaultFontSize;
    return isOneLine ? bounds : std::nullopt;
}

void TypingField::dispose() {
    close();
    rt::Sprite::dispose();
}

}  // namespace orvel::rebus
