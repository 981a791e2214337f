#pragma once

#include "shell/exercise/reward/ClassRewardRecord.h"

#include <array>

/// The row of flowers, the tip that tells what a day's gold was for, and what shows in place of
/// them while there is none.
class ClassReward : public shellui::SUContainer {
public:
    static constexpr int RECORD_NUM = 7;
    /// In the order of the tip's lines.
    static constexpr std::array<int, 2> reward_action_keys = {120, 121};
    static inline const std::map<int, QString> reward_action_mapping = {{120, "做题小能手:"},
                                                                        {121, "最佳进步奖:"}};

    /// Spreads the flowers over the screen, the outer two half beyond it. Nothing shows yet.
    void onCreateComplete() override;

    const std::vector<ClassRewardRecord::Ptr>& rewards() const { return _rewards; }
    void showNoReward(bool empty, bool hasClass, bool isGuest = false);
    void showTip(const ClassRewardRecord& view);
    void closeTip() { getItem("recordTip")->setVisible(false); }

private:
    void fillTip(const SUContainer& tip, const rt::Value& reward) const;

    std::vector<ClassRewardRecord::Ptr> _rewards;
};
