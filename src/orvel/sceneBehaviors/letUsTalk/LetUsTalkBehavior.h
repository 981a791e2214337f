#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/letUsTalk/uiComponents/LetUsTalkView.h"

namespace orvel::letUsTalk {

/// A dialogue to watch, with a play and a stop button.
class LetUsTalkBehavior : public PageBehavior {
protected:
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

private:
    void setPlaying(bool isPlaying);

    LetUsTalkView::Ptr mMainMovie;
    rt::DisplayObject::Ptr mPlayBtn, mStopBtn;
};

}  // namespace orvel::letUsTalk
