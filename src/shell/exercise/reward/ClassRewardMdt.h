/*
 * Shows the reward page as soon as the object is registered, since onRegister() calls
 * showComponent(). The flower view, the row that moves it, the newcomer buttons and the waiting
 * sign are held here as separate members.
 */
#pragma once

#include "shell/constant/ScreenName.h"
#include "shell/constant/UMConst.h"
#include "shell/core/view/UIBaseMdt.h"
#include "shell/exercise/reward/RewardRow.h"
#include "shell/lists/NewcomerButtons.h"
#include "shell/lists/Waiting.h"

/// The page with the gold that a pupil's homework has brought her, day by day.
class ClassRewardMdt : public UIBaseMdt {
public:
    static inline const QString NAME = ScreenName::CLASS_REWARD;
    static inline const QString uiCfgUrl = "ui_cfg/class_reward_cfg.xml";

    ClassRewardMdt();
    void onRegister() override { showComponent(); }

protected:
    void registerBuilder() override;
    void initViewComponent() override;
    void afterShow() override;
    void disposeViewsAndData() override;
    QString pageName() const override { return UMConst::PAGE_CLASS_REWARD; }

private:
    bool isGuest() const;
    void getRewardsData();
    void updateRewardsData(const rt::Value& data);
    void getDataFail(const KidoraErrorEvent::Ptr& failure);

    std::shared_ptr<ClassReward> _page;
    // Declared after _page and so destroyed before it. The row holds a shared pointer of its own,
    // so resetting _page alone doesn't free the flowers.
    std::unique_ptr<RewardRow> _row;
    std::unique_ptr<NewcomerButtons> _buttons;
    Waiting _waiting;
};
