#pragma once

#include "keyboard/KeyBoardUI.h"
#include "runtime/display/Screen.h"

namespace keyboard {

/// The app's own keyboard, which slides up on the native stage.
///
///     auto& keys = VirtualKeyBoard::getInstance();
///     keys.init();
///     keys.keyboard()->on(KeyBoardEvent::UPDATE, _life,
///                         [this](KeyBoardEvent& key) { _text->keyDown(key.character); });
///     keys.setTarget(KeyBoardTypes::ALPHABETS_LOWER);
class VirtualKeyBoard : public rt::EventDispatcher {
public:
    /// Sent by every hide(), at once.
    static inline const QString CLOSE = "close";

    static VirtualKeyBoard& getInstance();

    /// Binds it to the screen; before anything else, and as often as callers like.
    void init();
    /// Its height is in pixels of the screen.
    const KeyBoardUI::Ptr& keyboard() const { return _keyboard; }
    bool isActive() const { return _isActive && !_keyboard->isDisposed(); }

    /// Shows it in that layout, or in the one it had; nothing while it is shown.
    void setTarget(const QString& keyboardType = {});
    void show();
    void hide();
    /// Hides it, and keeps it hidden as long as the panel lasts, over which it would lie.
    void hideDuring(rt::Lifetime::Token panel);
    /// Takes it away at once, without "close".
    void destroy();

private:
    VirtualKeyBoard();

    void makeGrid();
    void resize();
    void slide();
    void stopTweens();
    double restingY() const;

    KeyBoardUI::Ptr _keyboard;
    std::weak_ptr<rt::Stage> _stage;
    bool _isActive = false;
    rt::Lifetime::Token _panel;
    rt::Lifetime _life;
};

}  // namespace keyboard
