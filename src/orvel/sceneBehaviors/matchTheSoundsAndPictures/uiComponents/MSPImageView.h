/*
 * Declares a square, horizontal block for a question stem that holds one skeleton picture. The
 * picture exists only once onInit() has run, so stop() must not come earlier.
 */
#pragma once

#include "orvel/sceneBehaviors/common/uiComponents/SkeletonView.h"
#include "orvel/sceneBehaviors/pointMatching/uiComponents/BlockItemView.h"

namespace orvel::matchTheSoundsAndPictures {

/// A picture, which plays once at every tap.
class MSPImageView : public pointMatching::BlockItemView {
public:
    MSPImageView(QuestionStemVO::Ptr stem, double size)
        : BlockItemView(std::move(stem), {size, size}, Qt::Horizontal) {}

    void stop() override { _picture->stop(); }

protected:
    void onInit() override;

private:
    SkeletonView::Ptr _picture;
};

}  // namespace orvel::matchTheSoundsAndPictures
