#pragma once

#include "orvel/sceneBehaviors/pointMatching/uiComponents/BaseItemView.h"
#include "orvel/utils/CommonBlock.h"

namespace orvel::pointMatching {

/// What the horns are joined to: a block, on which a family shows a picture or a sentence.
class BlockItemView : public BaseItemView {
public:
    /// Its point lies above it when the blocks stand in a row, and before it in a column.
    BlockItemView(QuestionStemVO::Ptr stem, QSizeF size, Qt::Orientation axis)
        : BaseItemView(std::move(stem)), mSize(size), _axis(axis) {}

    void showNormal() override;
    void showSelected() override;
    void showRight() override;
    void showError() override;
    void hideBg() override;
    void reset() override;

protected:
    void onInit() override;

    QSizeF mSize;
    rt::MovieClip::Ptr mBgMovieClip;

private:
    Qt::Orientation _axis;
};

}  // namespace orvel::pointMatching
