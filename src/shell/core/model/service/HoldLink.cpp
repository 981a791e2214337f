/*
 * Keeps one timer that runs only between calls. When it runs out, linkHoldOn sends the heartbeat,
 * and both outcomes arm the timer again while the heartbeat is on. An answer ends a series of
 * failures and marks the listed data as stale; a failure lengthens the series.
 */
#include "shell/core/model/service/HoldLink.h"

#include "shell/core/model/service/AnswerReader.h"
#include "shell/core/model/service/ILobbyCache.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/core/model/telemetry/LogStashProxy.h"

namespace {

constexpr int HOLD_ON_TIME = 60'000;  // ms
constexpr int MAX_LINK_HOLD_FAIL_TIMES = 3;
const QString HOLD_ON_ERROR_MSG = "服务器连接断开，请检查网络后重试！";

}  // namespace

void HoldLink::start() {
    _isOn = true;
    _failTimes = 0;
    wait();
}

void HoldLink::reset() {
    if (_timer) wait();
}

void HoldLink::stop() {
    _isOn = false;
    rt::clock().cancel(std::exchange(_timer, 0));
}

void HoldLink::wait() {
    rt::clock().cancel(_timer);
    _timer = rt::clock().after(HOLD_ON_TIME, _life, [this] { linkHoldOn(); });
}

void HoldLink::linkHoldOn() {
    // The heartbeat's own request also comes back to reset. With the timer at 0, reset does
    // nothing, so no second heartbeat is planned while this one is under way.
    _timer = 0;
    _send(_url(), _life.bind([this](const rt::Value& answer) { answered(answer); }),
          _life.bind([this](const KidoraErrorEvent::Ptr& failure) { failed(failure); }));
}

void HoldLink::answered(const rt::Value& answer) {
    markStale(answer["outtime_list"]);
    // One failure before this answer is enough to count as lost here.
    const bool wasLost = std::exchange(_failTimes, 0) > 0;
    const auto log = _facade.proxy<LogStashProxy>();
    if (wasLost && log) log->checkAndStartLogStash();
    if (_isOn) wait();
}

void HoldLink::failed(const KidoraErrorEvent::Ptr& failure) {
    // Equality, not "at least": the third failure in a row shows the panel, the fourth stays
    // silent until an answer sets the count to 0.
    const bool isLost = ++_failTimes == MAX_LINK_HOLD_FAIL_TIMES;
    if (isLost && !failure->hasShowMsgPanel) showErrorPanel(_facade, HOLD_ON_ERROR_MSG, _url());
    if (_isOn) wait();
}

void HoldLink::markStale(const rt::Value& outtimeList) const {
    const auto service = _facade.proxy<ServiceProxy>();
    const auto lobby = _facade.proxy<ILobbyCache>();
    if (!service || !lobby) return;
    for (const rt::Value& item : outtimeList.items()) {
        const QString name = item.text();
        if (name == "errorbank") service->dirtyErrorBankData();
        if (name == "homework") lobby->dirtyHomeworkInfo();
        if (name == "clazz_message") lobby->dirtyInviteMsgStatus();
    }
}
