#pragma once

#include "keyboard/Key.h"
#include "keyboard/KeyBoardEvent.h"
#include "runtime/display/Sprite.h"

namespace keyboard {

/// The grid of keys, as wide as the screen and measured in its pixels. It changes its layout by
/// itself, and sends every other key as a KeyBoardEvent. Two hands may type: a key is sent when its
/// finger lifts, or when the next one comes down.
class KeyBoardUI : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<KeyBoardUI>;

    explicit KeyBoardUI(std::function<void()> onHideKey);

    /// Without the name of a layout, the current one.
    void build(const QString& layout = {});
    const QString& layout() const { return _layout; }
    /// From the top left.
    const std::vector<IKey::Ptr>& keys() const { return _keys; }

protected:
    void onStageChanged(bool isOnStage) override;

private:
    rt::Sprite::Ptr makeRow(const KeyRow& descriptions, double scale);
    void changeLayout(const QString& id);
    void onTouch(const rt::TouchEvent& event);
    /// The finger on the key stays on what takes its place in the new layout.
    void keepPressed(const IKey::Ptr& key, const QRectF& place);

    std::function<void()> _onHideKey;
    QString _layout = KeyBoardTypes::ALPHABETS_LOWER;
    std::vector<IKey::Ptr> _keys;
};

}  // namespace keyboard
