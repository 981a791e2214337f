#pragma once

#include "orvel/sceneBehaviors/unscrambleTheWord/uiComponents/CharBlockView.h"

namespace orvel::unscrambleTheWord {

/// A place for one block.
class CharBoxView : public plumo::SUContainer {
public:
    using Ptr = std::shared_ptr<CharBoxView>;

    const CharBlockView::Ptr& block() const { return _block; }
    bool isFull() const { return _block != nullptr; }
    /// A blank while it is empty.
    QString alphabet() const { return _block ? _block->alphabet() : " "; }
    /// Takes the block from wherever it is, unless the box is full.
    void put(CharBlockView::Ptr block);

    /// A locked box holds a right letter: it takes no touches, and no block overlaps it.
    bool isLock() const { return !touchable(); }
    void setLock(bool isLocked) { setTouchable(!isLocked); }
    double width() const override { return isLock() ? 0 : SUContainer::width(); }
    double height() const override { return isLock() ? 0 : SUContainer::height(); }

    void setHitted() { showHit(true); }
    void setUnhitted() { showHit(false); }

    void onCreateComplete() override { _frames = getItem<rt::MovieClip>("SUSMovieClip_1"); }
    void removeChildAt(int index, bool dispose = false) override;

private:
    void showHit(bool isHit);

    rt::MovieClip::Ptr _frames;
    CharBlockView::Ptr _block;
};

}  // namespace orvel::unscrambleTheWord
