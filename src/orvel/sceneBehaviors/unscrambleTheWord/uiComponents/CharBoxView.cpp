/*
 * Keeps a box, its block and the block's curBox in step as blocks come and go.
 */
#include "orvel/sceneBehaviors/unscrambleTheWord/uiComponents/CharBoxView.h"

namespace orvel::unscrambleTheWord {

void CharBoxView::put(CharBlockView::Ptr block) {
    if (isFull()) return;
    if (!block->originBox) block->originBox = this;
    block->curBox = this;
    // _block is still null here, so this resets the box's frame and leaves the block's look alone.
    setUnhitted();
    block->setScale(1);
    block->setPosition(0, 0);
    addChild(block);
    _block = std::move(block);
}

void CharBoxView::removeChildAt(int index, bool dispose) {
    if (getChildAt(index) == _block) _block = nullptr;
    SUContainer::removeChildAt(index, dispose);
}

void CharBoxView::showHit(bool isHit) {
    // A locked box keeps the look of its right letter.
    if (isLock()) return;
    _frames->setCurrentFrame(isHit ? 1 : 0);
    if (_block) isHit ? _block->setChosen() : _block->setNormal();
}

}  // namespace orvel::unscrambleTheWord
