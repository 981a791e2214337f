#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/letUsCount/uiComponents/CountMainView.h"
#include "orvel/sceneBehaviors/letUsCount/uiComponents/CounterView.h"
#include "orvel/sceneBehaviors/letUsCount/uiComponents/ProgressContainerView.h"

namespace orvel::letUsCount {

/// The pupil taps the things of a picture one by one and hears them counted. Then the page counts
/// them once more, in her order.
class LetUsCountBehavior : public PageBehavior {
protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onEnterTransitionDidFinish() override;
    void onReset(const rt::Value& restoreData) override;

private:
    void setUpPicture(const QuestionVO& question);
    void setUpCounter(const QuestionVO& question);
    void setUpRow();

    void onCountStart();
    void onCountComplete();
    void onPlaybackComplete();
    void updateCount();
    void setSidesTouchable(bool isTouchable);
    void startTipTimer();
    void stopTip();

    std::shared_ptr<CountMainView> _picture;
    std::shared_ptr<CounterView> _counter;
    std::shared_ptr<ProgressContainerView> _row;
    int mTotalNum = 0;
    bool mHasTotalCompleted = false;
    rt::Lifetime _tipTimer;
};

}  // namespace orvel::letUsCount
