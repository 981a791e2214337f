/*
 * Shows a box with one of up to four skins, chosen by selection and press, and an optional label
 * to its right. Setters exchange the parts, while layout() picks the visible skin, measures and
 * places everything.
 */
#include "runtime/controls/Toggle.h"

namespace rt {

Check::Check() = default;

void Check::setSkin(Skin state, DisplayObject::Ptr skin) {
    exchangePart(_skins[int(state)], std::move(skin));
}

// Created on first use. It takes no touches, so they fall to the control itself.
Label& Check::label() {
    if (!_label) {
        _label = std::make_shared<Label>();
        _label->setTouchable(false);
        addChild(_label);
    }
    return *_label;
}

void Check::setLabel(const QString& text) {
    // An empty text does not create a label just to hold nothing.
    if (_label || !text.isEmpty()) label().setText(text);
}

void Check::setLabelFormat(const TextFormat& format) {
    label().setFormat(format);
}

const DisplayObject::Ptr& Check::shownSkin() const {
    const Skin resting = isSelected() ? Skin::SelectedUp : Skin::Up;
    const Skin pressed = isSelected() ? Skin::SelectedDown : Skin::Down;
    // A missing pressed skin falls back to the resting one, which may itself be null; then no skin
    // is visible.
    return _skins[int(isPressed() && _skins[int(pressed)] ? pressed : resting)];
}

void Check::layout() {
    const bool hasLabel = _label && !_label->text().isEmpty();
    QSizeF box;
    // Hidden skins count too, so the size stays the same between states: 20x20 and 24x18 give
    // 24x20.
    for (const DisplayObject::Ptr& skin : _skins) {
        if (!skin) continue;
        skin->setVisible(skin == shownSkin());
        // Alone, the box takes the size that was set.
        if (!hasLabel && hasExplicitWidth()) skin->setWidth(explicitWidth());
        if (!hasLabel && hasExplicitHeight()) skin->setHeight(explicitHeight());
        box = box.expandedTo({skin->width(), skin->height()});
    }
    if (!hasLabel) return setMeasuredSize(box.width(), box.height());

    constexpr double gap = 8;
    // Set before placing, as ownHeight() below falls back on it. A box of 24 and a label of 60
    // make 92.
    setMeasuredSize(box.width() + gap + _label->width(), std::max(box.height(), _label->height()));
    for (const DisplayObject::Ptr& skin : _skins)
        if (skin) skin->setY((ownHeight() - skin->height()) / 2);
    _label->setPosition(box.width() + gap, (ownHeight() - _label->height()) / 2);
}

}  // namespace rt
