#pragma once

#include "orvel/sceneBehaviors/chooseThePicture/uiComponents/SkeletonsContainerView.h"
#include "orvel/sceneBehaviors/common/PageBehavior.h"

namespace orvel::chooseThePicture {

/// One question, and two to five pictures of which one answers it. Nothing is stored.
class ChooseThePictureBeHavior : public PageBehavior {
protected:
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

private:
    SkeletonsContainerView::Ptr _options;
};

}  // namespace orvel::chooseThePicture
