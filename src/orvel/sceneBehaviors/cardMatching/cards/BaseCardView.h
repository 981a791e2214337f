#pragma once

#include "orvel/sceneBehaviors/cardMatching/cards/ICards.h"
#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/utils/CommonBlock.h"

namespace orvel::cardMatching {

/// A block in one of the columns, or rows, that lines join. Its origin is the middle of its upper
/// edge. It has a side towards each neighbouring column, with a point and one line at most.
class BaseCardView : public PageView {
public:
    using Ptr = std::shared_ptr<BaseCardView>;
    using Look = CommonBlock::State;

    /// Towards the column before its own, and the one after.
    enum Direction { BEFORE, AFTER };
    struct Side {
        /// Null where there is no neighbouring column.
        rt::MovieClip::Ptr point;
        ILineView* line = nullptr;
        /// Until its line has been found right.
        bool isOpen = true;
    };

    /// That of its question.
    int index = -1;
    int column = 0;
    std::array<Side, 2> sides;

    bool isFullyLinked() const;
    /// In its parent.
    QPointF pointOf(Direction direction) const;

    /// The looks of its block; before its picture or text.
    void setBg(const SceneHelperPlugin::Textures& textures);
    /// Takes the points of "MatchCardUI" that it needs, and puts them beside the block.
    void keepPoints(bool hasLeft, bool hasRight);
    /// A hidden one still takes touches.
    void showBg() { mBg->setAlpha(1); }
    void hideBg() { mBg->setAlpha(0); }
    void hideConnectSigns() { showPoints(false); }

    Look look() const { return _look; }
    void showNormal();
    void showChosen();
    void showRightWithBlueBlock() { show(Look::RIGHT); }
    /// Shows the verdict of its lines, and closes the sides that are right.
    void updateStatus();
    /// Once it has no lines.
    virtual void reset();

protected:
    /// What a block's texture is larger than the block.
    static constexpr double MARGIN = 6;

    virtual void show(Look look);

    rt::MovieClip::Ptr mBg;
    Look mRightLook = Look::PLAIN;

private:
    void showPoints(bool areShown);

    Look _look = Look::NORMAL;
};

}  // namespace orvel::cardMatching
