#pragma once

#include "clientlib/shellui/scrolling/SlideListManager.h"
#include "shell/exercise/reward/ClassReward.h"
#include "shell/lists/PanFollower.h"
#include "shell/lists/WaitingTaps.h"

/// Moves the flowers under the finger, any number of days in seven views, and opens their tips.
class RewardRow {
public:
    /// The screen takes the pan, and the tap that closes a tip.
    RewardRow(const rt::DisplayObject::Ptr& screen, std::shared_ptr<ClassReward> page);
    ~RewardRow();

    /// From the left to the right; the last ones show first.
    void show(std::vector<rt::Value> days);
    /// A tap that neither a pan nor the closing of a tip takes away.
    void addTap(const rt::DisplayObject::Ptr& target, const std::function<void()>& action);

private:
    PanFollower::Handlers panHandlers();
    void refreshRewardList();
    void toggleTip(const ClassRewardRecord& view);
    void closeTip();

    std::shared_ptr<ClassReward> _page;
    shellui::SlideListManager _carousel;
    std::vector<rt::Value> _days;
    int _maxReward = 0;
    bool _usePinkColor = false;
    const ClassRewardRecord* _tipOwner = nullptr;

    std::shared_ptr<rt::PanGesture> _pan;
    std::shared_ptr<rt::TapGesture> _screenTap;
    std::shared_ptr<rt::LongPressGesture> _brake;  // while the row glides
    PanFollower _follower;
    WaitingTaps _taps;
    std::vector<rt::DisplayObject::Ptr> _tapTargets;
    rt::Lifetime _life;
};
