/*
 * Declares the analytics bridge and the numbers it shares with its native extension. The numbers
 * choose the action, since all calls go through one native function. The private tell methods add
 * the number and, where needed, check the platform. Reports of the extension end here, so
 * listeners get no events.
 */
#pragma once

#include "ane/Bridge.h"

/// What a call of the analytics extension does.
struct UmengAnalyticsConst {
    // These values are what the extension receives, so a changed one would select another action
    // or none. They are not consecutive: 2, 8, 22 and 23 have no constant here.
    static constexpr int ID_SET_DEBUG_MODE = 1;
    static constexpr int ID_SET_SESSION_CONTINUE_MILLIS = 3;
    static constexpr int ID_ON_EVENT_BEGIN = 4;
    static constexpr int ID_ON_EVENT_END = 5;
    static constexpr int ID_ON_EVENT = 6;
    static constexpr int ID_ON_EVENT_WITH_LABEL = 7;
    static constexpr int ID_ON_PAUSE = 9;
    static constexpr int ID_ON_RESUME = 10;
    static constexpr int ID_ON_KILL_PROCESS = 11;
    static constexpr int ID_SET_APP_KEY = 12;
    static constexpr int ID_SET_CHANNEL = 13;
    static constexpr int ID_OPEN_ACTIVITY_DURATION_TRACK = 14;
    static constexpr int ID_ON_PAGE_START = 15;
    static constexpr int ID_ON_PAGE_END = 16;
    static constexpr int ID_ENABLE_ENCRYPT = 17;
    static constexpr int ID_SET_CATCH_UNCAUGHT_EXCEPTIONS = 18;
    static constexpr int ID_REPORT_ERROR = 19;
    static constexpr int ID_START_WITH_APP_KEY = 20;
    static constexpr int ID_START_WITH_ARGS = 21;
    static constexpr int ID_SET_BACKGROUND_TASK_ENABLE = 24;
    static constexpr int ID_SET_CRASH_REPORT_ENABLE = 25;
};

struct UmengReportPolicy {
    // Passed on as the policy of startWithArgs(); these values too are not consecutive.
    static constexpr unsigned REALTIME = 0;
    static constexpr unsigned STARTUP_BATCH = 1;
    static constexpr unsigned SEND_INTERVAL = 6;
};

/// The analytics service. It answers nothing.
class UmengAnalytics : public Bridge, public SingleBridge<UmengAnalytics> {
public:
    UmengAnalytics();

    void setDebugMode(bool enable);
    void onEventBegin(const QString& eventId);
    void onEventEnd(const QString& eventId);
    void onEvent(const QString& eventId);
    void onEventWithLabel(const QString& eventId, const QString& label);
    void onPageStart(const QString& page);
    void onPageEnd(const QString& page);
    void enableEncrypt(bool enable);
    // Still callable, but the body is empty and nothing reaches the extension.
    [[deprecated("已弃用")]] void updateOnlineConfig() {}

    // Android only
    void setSessionContinueMillis(int ms);
    void onPause();
    void onResume();
    void onKillProcess();
    void setAppKey(const QString& key);
    void setChannel(const QString& channel);
    void openActivityDurationTrack(bool enable);
    void setCatchUncaughtExceptions(bool enable);
    void reportError(const QString& error);

    // iOS only
    void startWithAppkey(const QString& key);
    // With the key alone, the policy 1 and an empty channel are sent: startWithArgs("k") gives 21,
    // "k", 1, "".
    void startWithArgs(const QString& key, unsigned policy = UmengReportPolicy::STARTUP_BATCH,
                       const QString& channelId = "");
    void setBackgroundTaskEnable(bool enable);
    void setCrashReportEnable(bool enable);

protected:
    // The base class requires this method; the empty body drops each report.
    void receive(const QString&, const QString&) override {}

private:
    using Arguments = ane::Extension::Arguments;
    // Sends on any platform; the next two filter first and then use it.
    void tell(int function, const Arguments& arguments = {});
    void tellAndroid(int function, const Arguments& arguments = {});
    void tellIOS(int function, const Arguments& arguments = {});

    // Constant for the life of the instance. After reset(), the next instance reads the platform
    // again.
    const bool _isAndroid;
    const bool _isIOS;
};
