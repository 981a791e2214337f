#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TouchLock.h"

/// The chest of a homework unit, which gives gold once the unit is done well enough.
class RewardChest {
public:
    enum Frame { Closed, Earned, Opened };

    /// The page holds the movie of the opening.
    explicit RewardChest(shellui::SUContainer::Ptr page) : _page(std::move(page)) {}

    /// Shows the chest of a unit.
    static void setGold(rt::MovieClip& goldMc, const rt::Value& unit);
    /// The pupil tapped it. GET_GOLD_REFRESH tells that the unit's record has changed.
    void correctClickHandler(const rt::Value& unit);
    void close() { _life.end(); }

private:
    void gainReward(const rt::Value& unit);
    void gainRewardDone(const rt::Value& unit, int gold);
    void showOpened(rt::Value unit, int gold);
    void playGoldEffect(int gold);

    shellui::SUContainer::Ptr _page;
    rt::TouchLock _lock;
    rt::Lifetime _life;
};
