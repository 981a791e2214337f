/*
 * Remembers which display belongs to which block or character, and moves them all when render() is
 * called with a finished layout. Displays are held weakly, so one that is gone is passed over.
 */
#include "text/render/SpriteRender.h"

namespace text {

void SpriteRender::addAt(const rt::DisplayObject::Ptr& display, const TextBlock::Ptr& block,
                         QPointF offset) {
    // A block has one overlay; a second display replaces the first.
    _overlays[block] = {display, offset};
}

void SpriteRender::addUnderChar(int character, const rt::DisplayObject::Ptr& display) {
    if (character < 0)
        _underCharacters.erase(display);
    else
        _underCharacters[display] = character;
}

void SpriteRender::render(const BlockManager& blocks, const rt::NativeText& text) const {
    for (const auto& [block, overlay] : _overlays) {
        const auto display = overlay.display.lock();
        const auto box = text.characterBox(blocks.getChatNumBeforeBlock(block));
        if (!display || !box) continue;
        QPointF place = box->topLeft() + overlay.offset;
        if (const auto* gap = dynamic_cast<ParagraphBlock*>(block.get()))
            place.ry() += int(gap->size().height() - display->height()) >> 1;
        display->setPosition(place);
    }
    for (const auto& [hanging, character] : _underCharacters) {
        const auto display = hanging.lock();
        const auto box = text.characterBox(character);
        // At the left edge, wherever the character stands in its line.
        if (display && box) display->setPosition(0, box->bottom());
    }
}

}  // namespace text
