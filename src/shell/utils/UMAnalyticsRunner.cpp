/*
 * The pointer to the service doubles as the sign that reporting has started. initUMAnalytics()
 * sets it once, and while it is null every report and every call for pause, resume or exit returns
 * without effect. sendAnalyticsInfo() then chooses the receivers by the kind of report, so callers
 * need not know which of the two gets what.
 */
#include "shell/utils/UMAnalyticsRunner.h"

#include "ane/UmengAnalytics.h"
#include "clientlib/mobile/EnvUtil.h"
#include "runtime/base/Logger.h"
#include "shell/core/KidoraFacade.h"
#include "shell/core/model/telemetry/LogStashProxy.h"

namespace {

/// Null before the start.
std::shared_ptr<UmengAnalytics> analytics;

// An entry is dropped silently when the facade has no log proxy.
void logInfo(const QString& type, const rt::Value& data = {}) {
    const auto log = KidoraFacade::getInstance().proxy<LogStashProxy>();
    if (log) log->logInfo(type, data);
}

}  // namespace

void UMAnalyticsRunner::initUMAnalytics(const QString& appKey, const QString& channelId) {
    // A later call changes nothing, so the first key and channel hold until reset(). On a
    // simulator or without a context the pointer stays null, and a later call may try again.
    if (analytics || EnvUtil::isSimulator()) return;
    const auto& service = UmengAnalytics::getInstance();
    if (!service->hasContext()) return;
    analytics = service;

    if (EnvUtil::isAndroid()) {
        // The service has its key from the build there.
        analytics->enableEncrypt(true);
        analytics->openActivityDurationTrack(false);
        analytics->onResume();
        return;
    }
    // An empty channel takes the start call without a channel, which names no report policy
    // either.
    if (channelId.isEmpty())
        analytics->startWithAppkey(appKey);
    else
        analytics->startWithArgs(appKey, UmengReportPolicy::STARTUP_BATCH, channelId);
    analytics->enableEncrypt(true);
}

void UMAnalyticsRunner::sendAnalyticsInfo(const QString& kind, const rt::Value& body) {
    static const rt::Logger logger("UMAnalyticsRunner");
    if (!analytics) return;
    // The body is the key itself or a list that begins with it: the list ("song", "blue") gives
    // the key "song" and the label "blue".
    const QString key = (body.isList() ? body.at(0) : body).toText();
    const rt::Value label = body.at(1);
    logger.debug("{0}, {1}", {key, label});

    // A kind that matches none of the four branches gets no further than the debug line above.
    if (kind == UMConst::UM_ANALYTICS_EVENT) {
        logInfo(key, label.isNone() ? rt::Value() : rt::Value::object({{"info_data", label}}));
    } else if (kind == UMConst::UM_ANALYTICS_EVENT_WITH_LABEL) {
        analytics->onEventWithLabel(key, label.text());
    } else if (kind == UMConst::UM_ANALYTICS_PAGE_BEGIN) {
        analytics->onPageStart(key);
        logInfo(key + "_begin");
    } else if (kind == UMConst::UM_ANALYTICS_PAGE_END) {
        analytics->onPageEnd(key);
        logInfo(key + "_end");
    }
}

void UMAnalyticsRunner::onPause() {
    if (analytics) analytics->onPause();
}

void UMAnalyticsRunner::onResume() {
    if (analytics) analytics->onResume();
}

void UMAnalyticsRunner::exitUmengAnalytics() {
    if (analytics) analytics->onKillProcess();
}

void UMAnalyticsRunner::reset() {
    analytics.reset();
}
