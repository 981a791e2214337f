/*
 * Joins an editor, a prompt and up to three skins into one field. Touches on the field go to the
 * editor, and the editor's events are sent again from here after a request for layout, because the
 * skin depends on the focus and the prompt on the text. While on stage, the field also listens to
 * the stage itself: for touches elsewhere, which end the typing, and for the tab key while nothing
 * has the focus.
 */
#include "runtime/controls/TabOrder.h"

namespace rt {

TextInput::TextInput()
    : _editor(theme().makeTextEditor()),
      _prompt(theme().makeTextRenderer()),
      _touchListener(_life, [this](const TouchEvent& event) { onTouchAnywhere(event); }),
      _keyListener(_life, [this](KeyEvent& event) { onKeyAnywhere(event); }) {
    // The whole field takes the touches for them.
    _prompt->setTouchable(false);
    // Touches would otherwise reach the editor's own listener as well as the field's.
    _editor->setTouchable(false);
    addChild(_prompt);
    addChild(_editor);
    on(events::TOUCH, _life,
       [this](const TouchEvent& event) { _editor->followTouch(event, *this); });
    for (const char* type : {"change", "focusIn", "focusOut", "enter"})
        _editor->on(type, _life, [this, type] {
            requireLayout();
            dispatchEventWith(type);
        });
}

void TextInput::setPrompt(const QString& prompt) {
    _prompt->setText(prompt);
}

void TextInput::setPromptFormat(const TextFormat& format) {
    _prompt->setFormat(format);
}

void TextInput::setSkin(Skin state, DisplayObject::Ptr skin) {
    exchangePart(_skins[int(state)], std::move(skin));
}

void TextInput::setPadding(double top, double right, double bottom, double left) {
    _padding = {left, top, right, bottom};
    requireLayout();
}

void TextInput::setEnabled(bool isEnabled) {
    if (!isEnabled) clearFocus();
    _editor->setEnabled(isEnabled);
    Control::setEnabled(isEnabled);
}

const DisplayObject::Ptr& TextInput::shownSkin() const {
    const Skin state = !isEnabled() ? Skin::Disabled : hasFocus() ? Skin::Focused : Skin::Normal;
    // Without a normal skin the result may be null, and layout() then hides the others.
    return _skins[int(_skins[int(state)] ? state : Skin::Normal)];
}

void TextInput::layout() {
    const double across = _padding.left() + _padding.right();
    const double down = _padding.top() + _padding.bottom();
    const DisplayObject::Ptr& normal = _skins[int(Skin::Normal)];
    setMeasuredSize(normal ? normal->width() : _editor->width() + across,
                    normal ? normal->height() : _editor->height() + down);
    for (const DisplayObject::Ptr& skin : _skins) {
        if (!skin) continue;
        skin->setVisible(skin == shownSkin());
        skin->setWidth(ownWidth());
        skin->setHeight(ownHeight());
    }

    const double room = std::max(0.0, ownHeight() - down);
    if (_editor->isMultiline) _editor->setHeight(room);
    _prompt->setWordWrap(_editor->isMultiline);
    _prompt->setVisible(_editor->isEmpty());
    // A single line stands in the middle.
    const auto place = [&](Control& part) {
        part.setWidth(std::max(0.0, ownWidth() - across));
        const double free = _editor->isMultiline ? 0 : std::max(0.0, room - part.height());
        part.setPosition(_padding.left(), _padding.top() + free / 2);
    };
    place(*_editor);
    place(*_prompt);
}

void TextInput::onStageChanged(bool isOnStage) {
    if (isOnStage) {
        stage()->addEventListener(events::TOUCH, _touchListener);
        stage()->addEventListener(events::KEY_DOWN, _keyListener);
    } else {
        // The stage is needed on leaving too, so stage() must still lead to it during this call.
        stage()->removeEventListener(events::TOUCH, _touchListener);
        stage()->removeEventListener(events::KEY_DOWN, _keyListener);
    }
}

/// Of the fields that can be typed into the first one hears it first.
void TextInput::onKeyAnywhere(KeyEvent& key) {
    // With the focus somewhere, the editor that has it handles the tab key in moveOn(). Once one
    // field has taken the focus here, the fields that hear the key later find a client and stay
    // out.
    const bool isFree = !Screen::current().keyboardClient();
    if (key.key != Qt::Key_Tab || !isFree || !isReachable(*_editor)) return;
    _editor->setFocus();
    _editor->selectRange(0, int(text().size()));
    key.preventDefault();
}

/// A tap elsewhere ends the typing; one on another input moves the focus there by itself.
void TextInput::onTouchAnywhere(const TouchEvent& event) {
    if (!hasFocus()) return;
    for (const Touch& touch : event.touches) {
        if (touch.phase != TouchPhase::Began) continue;
        // The search goes up from what was touched to the nearest input. This field counts too, so
        // a touch on itself keeps the focus.
        const DisplayObject* hit = touch.target.get();
        while (hit && !dynamic_cast<const TextInput*>(hit))
            hit = hit->parent();
        if (!hit) clearFocus();
    }
}

}  // namespace rt
