#pragma once

#include "runtime/base/Value.h"
#include "shell/constant/UMConst.h"

#include <QString>

/// Tells how the app is used: pages and labelled events to the analytics service, pages and plain
/// events to the log collector. Nothing goes out before the start, which only a tablet makes.
class UMAnalyticsRunner {
public:
    UMAnalyticsRunner() = delete;

    static void initUMAnalytics(const QString& appKey, const QString& channelId = {});
    /// One of the kinds of UMConst, and a page, an event or a list of an event and its label.
    static void sendAnalyticsInfo(const QString& kind, const rt::Value& body);
    /// A plain event.
    static void count(const QString& event) {
        sendAnalyticsInfo(UMConst::UM_ANALYTICS_EVENT, event);
    }

    static void onPause();
    static void onResume();
    /// The app is about to end.
    static void exitUmengAnalytics();
    /// As before the start, for tests.
    static void reset();
};
