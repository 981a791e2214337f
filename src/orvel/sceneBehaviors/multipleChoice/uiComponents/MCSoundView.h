#pragma once

#include "orvel/sceneBehaviors/common/uiComponents/SoundView.h"

namespace orvel::multipleChoice {

/// The speaker of a card, which hangs on it by a vine.
class MCSoundView : public SoundView {
public:
    double vineRotation() const { return mVineImg->rotation(); }
    void setVineRotation(double radians) { mVineImg->setRotation(radians); }
    bool isFlip() const { return mVineImg->scaleX() < 0; }
    void setFlip(bool isFlip) { mVineImg->setScaleX(isFlip ? -1 : 1); }

    void onCreateComplete() override {
        SoundView::onCreateComplete();
        mVineImg = getItem("vineImg");
    }

private:
    rt::DisplayObject::Ptr mVineImg;
};

}  // namespace orvel::multipleChoice
