#pragma once

#include "runtime/display/DisplayObject.h"
#include "runtime/text/NativeText.h"
#include "text/model/BlockManager.h"

namespace text {

/// Keeps displays at the characters of a text. It only moves them: whoever made one adds it to the
/// GTextFieldRender, or to the renderer, and holds it.
class SpriteRender {
public:
    using Display = std::weak_ptr<rt::DisplayObject>;

    /// Over the block's first character; over a gap, in the middle of its height. A block has one.
    void addAt(const rt::DisplayObject::Ptr& display, const TextBlock::Ptr& block,
               QPointF offset = {});
    /// At the left edge, below the character. A negative index lets go of the display.
    void addUnderChar(int character, const rt::DisplayObject::Ptr& display);
    /// A display whose character has no box stays where it is.
    void render(const BlockManager& blocks, const rt::NativeText& text) const;
    void dispose() { *this = {}; }

private:
    struct Overlay {
        Display display;
        QPointF offset;
    };
    std::map<TextBlock::Ptr, Overlay> _overlays;
    std::map<Display, int, std::owner_less<>> _underCharacters;
};

using PrargraphDisplayRender = SpriteRender;

}  // namespace text
