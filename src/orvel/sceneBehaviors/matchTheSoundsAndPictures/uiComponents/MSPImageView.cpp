/*
 * Fills an initialised block with its picture, inset by a narrow frame, and starts one play of it
 * when the view is released.
 */
#include "orvel/sceneBehaviors/matchTheSoundsAndPictures/uiComponents/MSPImageView.h"

#include "orvel/sceneBehaviors/common/utils/Release.h"

namespace orvel::matchTheSoundsAndPictures {

constexpr QMarginsF FRAME(3, 3, 2, 2);

void MSPImageView::onInit() {
    BlockItemView::onInit();
    _picture = makeView<SkeletonView>(data().imagePath, QRectF({}, mSize) - FRAME);
    addChild(_picture);
    onRelease(*this, _life, [this] { _picture->play(1); });
}

}  // namespace orvel::matchTheSoundsAndPictures
