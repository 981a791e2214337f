/*
 * Shows the reward chest of a homework and opens it at the pupil's wish. The frame follows from
 * the state and score of the unit, and a click goes by the same rule: a message for a chest that
 * is opened or not yet earned, a question for one that is. After a yes the reward is fetched, the
 * avatar data updated, and the gold shown. The callbacks are bound to _life.
 */
#include "shell/exercise/RewardChest.h"

#include "runtime/base/Logger.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/Shortcuts.h"
#include "shell/core/model/account/LoginProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/lists/PageEffect.h"
#include "shell/lists/Panels.h"
#include "shell/utils/UMAnalyticsRunner.h"

using rt::Value;

namespace {

const rt::Logger logger("RewardChest");

constexpr int stateOpened = 2;
// In percent; the message in correctClickHandler() names the same 80, so change both together.
constexpr int leastScore = 80;

// {0} takes the highest possible gold of the unit, {1} its present score.
const QString MSG_OPEN =
    "正确率越高领取的奖励越多，达到100%后，能够领取{0}金贝，你目前正确率达到{1}%"
    "，确定要开启宝箱吗？";

// Opened comes before the score, so an opened chest stays so even at 60. Otherwise 79 gives Closed
// and 80 gives Earned.
RewardChest::Frame frameOf(const Value& unit) {
    if (unit["state"].toInt() == stateOpened) return RewardChest::Opened;
    return unit["score"].toInt() < leastScore ? RewardChest::Closed : RewardChest::Earned;
}

}  // namespace

void RewardChest::setGold(rt::MovieClip& goldMc, const Value& unit) {
    goldMc.setCurrentFrame(frameOf(unit));
    goldMc.setVisible(true);
}

void RewardChest::correctClickHandler(const Value& unit) {
    Panels::playClick();
    if (frameOf(unit) == Opened) return Panels::tell("你已经打开过啦~");
    if (frameOf(unit) == Closed) return Panels::tell("总正确率达到80%就能打开宝箱啦~");
    const QString question = QString(MSG_OPEN)
                                 .replace("{0}", unit["max_gold"].toText())
                                 .replace("{1}", unit["score"].toText());
    Panels::ask(question, _life.bind([this, unit] { gainReward(unit); }), {}, "作业奖励");
}

void RewardChest::gainReward(const Value& unit) {
    const auto done = [=, this](const Value& result) {
        gainRewardDone(unit, result["gold"].toInt());
    };
    const auto fail = [](const KidoraErrorEvent::Ptr& failure) {
        logger.error("gain_reward_error:{0}", {failure ? failure->toString() : QString()});
        Panels::closeWaiting();
    };
    // Closed again by showOpened(), or by the failure above.
    Panels::showWaiting();
    facade().proxy<ServiceProxy>()->gainHomeworkReward(unit["result_id"].toInt(), _life.bind(done),
                                                       _life.bind(fail));
}

void RewardChest::gainRewardDone(const Value& unit, int gold) {
    UMAnalyticsRunner::count(UMConst::KEY_BOX_OPEN);
    const auto show = _life.bind([=, this] { showOpened(unit, gold); });
    // Success and failure both go on to show(): the reward has already been granted, so a failed
    // update must not hide it.
    facade().proxy<LoginProxy>()->toUpdateAvatar(show,
                                                 [show](const KidoraErrorEvent::Ptr&) { show(); });
}

void RewardChest::showOpened(Value unit, int gold) {
    Panels::closeWaiting();
    // With no gold there is neither effect nor message, but the chest still counts as opened.
    if (gold > 0) playGoldEffect(gold);
    // Before the refresh is announced, so that a listener that loads the packages again does not
    // get the cached state.
    facade().proxy<ServiceProxy>()->dirtyHomeworkPackagesCache(unit["id"].toInt());
    unit.set("state", stateOpened);
    facade().sendNotification(NotificationName::GET_GOLD_REFRESH);
}

void RewardChest::playGoldEffect(int gold) {
    // The page takes no touches until the effect has ended; the amount is told after that.
    _lock = rt::TouchLock(_page);
    Panels::playSound(AssetsConstant::SND_SHOWTIME);
    playPageEffect(*_page, "gold_effect", _life.bind([this, gold] {
        _lock.release();
        Panels::tell("得到了" + QString::number(gold) + "个金贝");
    }));
}
