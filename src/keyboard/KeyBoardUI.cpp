/*
 * Lays out the keys of a layout and decides what a tap on them does. A key's "triggered" event
 * leads, a moment later, to changeLayout(), which builds another layout, calls the hide callback
 * or sends a KeyBoardEvent. Each build replaces all keys except one that is still held down, which
 * takes over the place of its successor.
 */
#include "keyboard/KeyBoardUI.h"

#include "runtime/base/Clock.h"
#include "runtime/display/Image.h"
#include "runtime/display/LastTap.h"
#include "runtime/display/Screen.h"

#include <QHash>

namespace keyboard {

using namespace KeyBoardTypes;

namespace {

constexpr quint32 backgroundColor = 0xD9DCE1;
constexpr double keyGap = 11;
constexpr double rowGap = 10;
constexpr double margin = 10;  // above and below; pixels at every scale

// Three outcomes: a picture, a null image for the blank space bar, or nothing, which makes the key
// show its id.
std::optional<QImage> iconOf(const QString& id) {
    static const QHash<QString, QImage> icons = {
        {"{del}", QImage(":/native/key-delete.png")},
        {"{shift}", QImage(":/native/key-shift.png")},
        {"{shiftD}", QImage(":/native/key-shift-pressed.png")},
        {"{down}", QImage(":/native/key-hide.png")},
        {"{space}", QImage()},
    };
    return icons.contains(id) ? std::optional(icons[id]) : std::nullopt;
}

/// Empty for a key that is not there to change the layout.
QString layoutAfter(const QString& id, const QString& current) {
    if (id == ".?123" || id == "123") return NUMERIC;
    if (id == "#+=") return NUMERIC_ALT;
    if (id == "ABC") return ALPHABETS_LOWER;
    if (id != "{shift}" && id != "{shiftD}") return {};
    // Shift leads to capitals only from the small letters; from anywhere else it leads back to
    // them.
    return current == ALPHABETS_LOWER ? ALPHABETS_UPPER : ALPHABETS_LOWER;
}

}  // namespace

KeyBoardUI::KeyBoardUI(std::function<void()> onHideKey) : _onHideKey(std::move(onHideKey)) {
    setName("keyboard");
    multitouch = true;
    on(rt::events::TOUCH, _life, [this](const rt::TouchEvent& event) { onTouch(event); });
}

void KeyBoardUI::onStageChanged(bool isOnStage) {
    // The sizes depend on the screen, so the keys are made anew whenever the grid comes onto a
    // stage.
    if (isOnStage) build();
}

void KeyBoardUI::onTouch(const rt::TouchEvent& event) {
    const auto next = event.touch(*this, rt::TouchPhase::Began);
    if (!next) return;
    // Finishing the older presses as the next finger lands keeps the characters in the order in
    // which the keys were pressed, even if the fingers lift in another order.
    for (const IKey::Ptr& key : _keys)
        if (key->isPressed() && key != next->target) key->finishPress();
}

void KeyBoardUI::build(const QString& layout) {
    if (isDisposed()) return;
    // An empty or unknown name leaves the layout as it is, and build() then just measures and
    // makes it again.
    if (!rowsOf(layout).empty()) _layout = layout;
    const double scale = rt::Screen::current().contentScaleFactor();
    const double width = rt::Screen::current().nativeStage()->stageWidth();
    const auto found = std::ranges::find_if(_keys, &IKey::isPressed);
    const IKey::Ptr pressed = found == _keys.end() ? nullptr : *found;
    // Measured while the key is still in the tree, then taken out so that removeChildren(true)
    // does not dispose it with the rest.
    const QRectF place = pressed ? pressed->getBounds(this) : QRectF();
    if (pressed) pressed->removeFromParent();
    removeChildren(true);
    _keys.clear();

    const auto holder = std::make_shared<rt::Sprite>();
    double y = 0;
    for (const KeyRow& descriptions : rowsOf(_layout)) {
        const rt::Sprite::Ptr row = makeRow(descriptions, scale);
        // Rounded down to whole pixels, each row centred by itself.
        row->setPosition(std::floor((width - row->width()) / 2), std::floor(y));
        holder->addChild(row);
        y += row->height() + rowGap * scale;
    }
    holder->setY(margin);
    // Added before the holder, so it lies behind the keys.
    addChild(std::make_shared<rt::Quad>(width, holder->height() + 2 * margin, backgroundColor));
    addChild(holder);
    if (pressed) keepPressed(pressed, place);
}

// Looks for a new key with exactly the old bounds. Small and capital letters have rows of equal
// widths, so a held shift finds its counterpart; without a match the held key is disposed.
// Otherwise it replaces the successor both in the row and in _keys, so the order of keys() stays.
void KeyBoardUI::keepPressed(const IKey::Ptr& key, const QRectF& place) {
    const auto successor = std::ranges::find_if(
        _keys, [&](const IKey::Ptr& each) { return each->getBounds(this) == place; });
    if (successor == _keys.end()) return key->dispose();
    key->turnInto(**successor);
    (*successor)->parent()->addChild(key);
    (*successor)->removeFromParent(true);
    *successor = key;
}

rt::Sprite::Ptr KeyBoardUI::makeRow(const KeyRow& descriptions, double scale) {
    const auto row = std::make_shared<rt::Sprite>();
    int x = 0;
    for (const auto& [id, width, kind] : descriptions) {
        const QSize size(int(width * scale), int(KeyDescription::height * scale));
        const IKey::Ptr key = KeyFactory::getKey(id, size, kind, scale, iconOf(id));
        key->setX(x);
        // Later, since the key may be replaced while its touch is still on its way.
        key->on(rt::events::TRIGGERED, _life, [this, &key = *key] {
            // The second half of a double tap would undo what the first one has changed.
            const bool isSecondTap = rt::LastTap::current().count() > 1;
            // The id is read from the key at the time of the tap, so a key that went through
            // turnInto() answers with its new id. Character keys pass, and a letter can be typed
            // twice quickly.
            if (isSecondTap && !layoutAfter(key.kid(), _layout).isEmpty()) return;
            // The id is copied, as the key may be gone when the call runs.
            rt::clock().after(1, _life, [this, id = key.kid()] { changeLayout(id); });
        });
        row->addChild(_keys.emplace_back(key));
        // Size and gap are cut to whole pixels separately, which keeps the gaps equal: at scale
        // 0.5 a normal key advances by 39 + 5 = 44.
        x += size.width() + int(keyGap * scale);
    }
    return row;
}

void KeyBoardUI::changeLayout(const QString& id) {
    if (const QString next = layoutAfter(id, _layout); !next.isEmpty()) return build(next);
    if (id == "{down}") {
        _onHideKey();
    } else {
        // The key is labelled "return", but listeners get the form in braces. The event bubbles,
        // so ancestors of the grid can listen too.
        KeyBoardEvent event(KeyBoardEvent::UPDATE, id == "return" ? "{return}" : id, true);
        dispatchEvent(event);
    }
    // Capitals last for one key: whatever was sent, the grid falls back to small letters. Done
    // last, since build() replaces the keys.
    if (_layout == ALPHABETS_UPPER) build(ALPHABETS_LOWER);
}

}  // namespace keyboard
