#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"

namespace orvel::sayAndTouch {

/// A row of cards, one for each question. More than five shrink to fit the page.
class SayAndTouchBehavior : public PageBehavior {
protected:
    void onReady() override;
};

}  // namespace orvel::sayAndTouch
