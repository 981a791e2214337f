/*
 * Runs the page of class rewards: it asks the server for the pupil's rewards, puts the days in
 * order and hands them to the row. afterShow() starts the request, and the newcomer buttons can
 * start it again. Success and failure both end the waiting, and both are bound to _entry, which is
 * restarted when the page is disposed of.
 */
#include "shell/exercise/reward/ClassRewardMdt.h"

#include "clientlib/shellui/UIHelper.h"
#include "shell/constant/BackgroundDef.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/utils/UMAnalyticsRunner.h"

using rt::Value;
using shellui::SUContainer;

ClassRewardMdt::ClassRewardMdt()
    : UIBaseMdt(NAME,
                {.isPermanentLifecycle = false,
                 .backgournd = BackgroundDef::BG_EXERCISE,
                 .needProfile = true},
                uiCfgUrl, "classRewardList", NAME) {}

void ClassRewardMdt::registerBuilder() {
    _factory->registerComponentBuilder<ClassReward>("ClassReward");
    _factory->registerComponentBuilder<ClassRewardRecord>("ClassRewardRecord");
}

void ClassRewardMdt::initViewComponent() {
    _page = _view->getItem<ClassReward>("rewardPage");
    _row = std::make_unique<RewardRow>(_view, _page);
    _row->addTap(_view->getItem("btnBack"),
                 [this] { sendNotification(NotificationName::PAGE_BACK); });
    const auto forGuests = _page->getItem<SUContainer>("noRewardGuest");
    // After one of these buttons has done its work the rewards are fetched anew, as the pupil or
    // the class may be another.
    _buttons = std::make_unique<NewcomerButtons>(
        NewcomerButtons::Buttons{
            _page->getItem<SUContainer>("noRewardJoinClass")->getItem("btnJoinClass"),
            forGuests->getItem("btnLogin"), forGuests->getItem("btnRegister")},
        [this] { getRewardsData(); });
}

void ClassRewardMdt::afterShow() {
    UMAnalyticsRunner::count(UMConst::KEY_ENTER_REWARD);
    getRewardsData();
}

void ClassRewardMdt::disposeViewsAndData() {
    // Comes first, so that a late answer does not reach views that are gone. The buttons and the
    // row were built on parts of the page and go before it.
    _entry.restart();
    _waiting.end();
    _buttons.reset();
    _row.reset();
    _page.reset();
    UIBaseMdt::disposeViewsAndData();
}

bool ClassRewardMdt::isGuest() const {
    return !facade().proxy<DBProxy>()->isPupilCurrent();
}

void ClassRewardMdt::getRewardsData() {
    // A guest has no rewards to ask for; an empty record takes the usual path and brings up the
    // message for guests.
    if (isGuest()) return updateRewardsData({});
    _waiting.begin();
    facade().proxy<ServiceProxy>()->getClassRewards(
        facade().proxy<DBProxy>()->currentUserPassportId(),
        _entry.bind(std::bind_front(&ClassRewardMdt::updateRewardsData, this)),
        _entry.bind(std::bind_front(&ClassRewardMdt::getDataFail, this)));
}

void ClassRewardMdt::updateRewardsData(const Value& data) {
    const Value newestFirst = data["rewards"];
    // The server sends the newest day first, while the row is given the oldest first.
    std::vector<Value> days(newestFirst.items().rbegin(), newestFirst.items().rend());
    // Entries that are not a list hold no day. They go before the test for empty below, so an
    // answer made of nothing else counts as no reward.
    std::erase_if(days, [](const Value& day) { return !day.isList(); });
    const double total = shellui::UIHelper::rounded(data["reward_amount"].toNumber());
    _view->getItem<SUContainer>("goldComp")
        ->getItem<rt::TextField>("txtTotalGold")
        ->setText(QString::number(total, 'f', 0));
    // Must stay ahead of show(), which takes the days away by move.
    _page->showNoReward(days.empty(), facade().proxy<ClassesProxy>()->numOfAllCla() > 0, isGuest());
    _row->show(std::move(days));
    _waiting.end();
}

void ClassRewardMdt::getDataFail(const KidoraErrorEvent::Ptr& failure) {
    // The waiting ends before the message, and then the page is left, since it has nothing to
    // show.
    _waiting.end();
    Panels::tellFailure(failure, "获取数据出错了！！");
    sendNotification(NotificationName::PAGE_BACK);
}
