#pragma once

#include "praxo/common/LearningBaseController.h"
#include "text/render/GTextFieldRender.h"

namespace praxo {

/// The on-screen keyboard in the hands of one module: it opens and closes it, lifts the exercise
/// above it, and passes the keys on. The keyboard goes with this object.
class TypingDesk {
public:
    static constexpr double OFFSET_APP = 70;

    /// How the exercise makes room.
    enum class Lift {
        Layers,    // base and foreground layer, at once
        Swinging,  // the whole player
        Gliding,   // the whole player, which takes no touches meanwhile
    };
    struct Handlers {
        std::function<void(bool isTyping)> onTyping;
        /// The keys while no rich text is followed.
        std::function<void(const QString& key)> onKey;
    };

    /// A tap on the catcher closes the keyboard.
    TypingDesk(LearningBaseController& owner, rt::DisplayObject::Ptr catcher, Lift lift,
               Handlers handlers);
    ~TypingDesk();

    /// The text gets the keys. Each report of its cursor opens the keyboard, and typing past its
    /// last field closes it.
    void follow(text::GTextFieldRender::Ptr text, std::function<void(const QRectF&)> onCursor = {});
    /// The exercise is over: forgets its text and its lock.
    void clear();

    bool isTyping() const { return _isTyping; }
    bool acceptsInput() const { return !_isLocked && !_isPaused; }
    void open();
    void close();
    /// Each of the two closes the keyboard and keeps it closed: the lock while the answer must
    /// stay as it is, the pause while a panel is open, over which the keyboard would lie.
    void setLocked(bool isLocked);
    void setPaused(bool isPaused);

    /// "<" and ">" as a rich text gets them.
    static QString withRoundBrackets(QString text) {
        return text.replace('<', '(').replace('>', ')');
    }

private:
    void updateInput();
    void setTyping(bool isTyping);
    void lift(double y);
    void onScreenKey(const QString& key);
    void onRealKey(rt::KeyEvent& event);

    LearningBaseController& _owner;
    rt::DisplayObject::Ptr _catcher;
    Lift _lift;
    Handlers _handlers;
    text::GTextFieldRender::Ptr _text;
    bool _isTyping = false;
    bool _isLocked = false;
    bool _isPaused = false;
    bool _isEnd = false;  // the report that follows the last key must not open the keyboard again
    rt::TouchLock _liftLock;
    rt::Lifetime _liftLife, _textLife, _life;
};

}  // namespace praxo
