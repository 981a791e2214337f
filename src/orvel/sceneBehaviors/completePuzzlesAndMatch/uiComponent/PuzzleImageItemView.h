#pragma once

#include "orvel/sceneBehaviors/completePuzzlesAndMatch/uiComponent/PuzzleItemView.h"
#include "orvel/sceneBehaviors/matching/uiComponents/PictureItemView.h"

namespace orvel::completePuzzlesAndMatch {

/// A slot for the two halves of any one picture, and later that picture as the left end of a line.
/// It has the same parent as the halves.
class PuzzleImageItemView : public matching::PictureItemView {
public:
    using Ptr = std::shared_ptr<PuzzleImageItemView>;

    PuzzleImageItemView() { rightLook = CommonBlock::PLAIN; }

    bool isEmpty() const { return !_halves[LEFT] && !_halves[RIGHT]; }
    bool isFull() const { return _halves[LEFT] && _halves[RIGHT]; }
    /// Lights the place of a half of that side if it is free and under the point.
    void highlightAt(QPointF global, Side side);
    void clearHighlights();
    /// Whether the half's side is lit, and the other holds no half of another picture.
    bool checkIfMatch(const PuzzleItemView& half) const;
    /// Puts it in its place. The second half completes the picture.
    void take(const PuzzleItemView::Ptr& half);
    /// Nothing happens when it holds no such half.
    void giveUp(const PuzzleItemView& half);

    /// When it is full: it fades in over its halves, as an item with their question.
    void enterMatchingStage(double seconds);
    /// Empty again; the halves are not touched.
    void resetStatus() override;
    void setBackground(const rt::MovieClip::Ptr& background) override;

protected:
    void onInitChildren() override;

private:
    void showStage(bool isMatching);
    QPointF placeFor(const PuzzleItemView& half) const;

    rt::DisplayObject::Ptr imgDashLineBG;
    // By side.
    std::array<rt::DisplayObject::Ptr, 2> _highlights;
    std::array<PuzzleItemView::Ptr, 2> _halves;
};

}  // namespace orvel::completePuzzlesAndMatch
