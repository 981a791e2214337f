#pragma once

#include "orvel/sceneBehaviors/pointMatching/uiComponents/HornItemView.h"

namespace orvel::matchTheSoundWithSentences {

/// A horn with its point beside it.
class MSSSoundView : public pointMatching::HornItemView {
public:
    using HornItemView::HornItemView;

private:
    static constexpr double POINT_X = 80;

    QPointF pointPlace(double centred) const override { return {POINT_X, centred}; }
};

}  // namespace orvel::matchTheSoundWithSentences
