#pragma once

#include "orvel/sceneBehaviors/pointMatching/uiComponents/HornItemView.h"

namespace orvel::matchTheSoundsAndPictures {

/// A horn with its point below it.
class MSPSoundView : public pointMatching::HornItemView {
public:
    using HornItemView::HornItemView;

private:
    static constexpr double POINT_Y = SOUND_WIDTH + 8;

    QPointF pointPlace(double centred) const override { return {centred, POINT_Y}; }
};

}  // namespace orvel::matchTheSoundsAndPictures
