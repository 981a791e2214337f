#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/completePuzzlesAndMatch/uiComponent/HalfShape.h"
#include "runtime/display/PixelMask.h"

namespace orvel::completePuzzlesAndMatch {

enum Side { LEFT, RIGHT };

/// Half of a question's picture, cut like a jigsaw piece. Its position is that of its middle.
class PuzzleItemView : public PageView {
public:
    using Ptr = std::shared_ptr<PuzzleItemView>;

    /// Once, after init().
    void build(Side side, const QuestionVO::Ptr& question);
    Side side() const { return _side; }
    const QuestionVO::Ptr& data() const { return _data; }

    QPointF positionInPool;
    double rotationInPool = 0;
    void backToPuzzleItemPool();
    QPointF middle() const { return {x(), y()}; }
    void setMiddle(QPointF point) { setPosition(point); }

    void setHeld(bool isHeld) { imgDownBG->setVisible(isHeld); }
    /// The look of a joined pair, which takes no touches: the left half shows the whole picture.
    void userSquareMask();
    void resetStatus();

    /// Only its shape is hit, and that covers what lies beneath also when it is untouchable.
    rt::DisplayObject::Ptr hitTest(QPointF point, bool forTouch = false) override;
    QRectF transformedBounds(const rt::Matrix& matrix) const override { return matrix.map(_box); }

private:
    void addPicture();
    void showSquare(bool isSquare);

    Side _side = LEFT;
    QuestionVO::Ptr _data;
    QRectF _box;
    HalfShape _shape;
    rt::Image::Ptr imgDownBG, imgCoolMask;
    rt::DisplayObject::Ptr quadSquareMask;
    rt::PixelMask::Ptr pmdPuzzleItem;
};

}  // namespace orvel::completePuzzlesAndMatch
