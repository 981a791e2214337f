#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/uiComponents/OptionBlock.h"

namespace orvel::chooseThePicture {

/// A picture to choose, with its sound.
class SkeletonItemView : public OptionBlock {
public:
    using Ptr = std::shared_ptr<SkeletonItemView>;

    SkeletonItemView(QuestionComponentVO::Ptr component, double size)
        : OptionBlock({size, size}), _component(std::move(component)) {}

    /// On its block, edges included.
    bool liesUnder(QPointF global) const { return _block.contains(globalToLocal(global)); }
    /// From their start. They take the page's oneSound(), which stops both.
    void playSkeletonMovieAndSound();
    /// To its middle, without moving it.
    void changePivot();
    /// The caller puts it back in its place.
    void reset();

protected:
    void onInit() override;

private:
    QuestionComponentVO::Ptr _component;
    QRectF _block;
};

}  // namespace orvel::chooseThePicture
