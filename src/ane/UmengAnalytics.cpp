/*
 * Sends analytics calls to the native extension through one function, umengAnalyticsCall, whose
 * first argument is a number that selects the action. Each public method picks its number and
 * hands its arguments to tell(), or to tellAndroid() or tellIOS() when only one platform has the
 * action. Those two drop the call elsewhere, so callers need no platform check of their own.
 * Nothing is returned to the caller.
 */
#include "ane/UmengAnalytics.h"

#include "clientlib/mobile/EnvUtil.h"

using Id = UmengAnalyticsConst;

// The platform is read once here, and both filters rely on these two flags for the life of the
// instance.
UmengAnalytics::UmengAnalytics()
    : Bridge("UmengAnalytics", "com.vantu.ane.umengAnalytics", EnvUtil::isDevice(),
             "umeng analytics"),
      _isAndroid(EnvUtil::isAndroid()),
      _isIOS(EnvUtil::isIOS()) {}

// Puts the number in front of the arguments, keeping their order: onEvent("login") sends 6,
// "login". An action without arguments sends its number alone.
void UmengAnalytics::tell(int function, const Arguments& arguments) {
    Arguments all{function};
    all.insert(all.end(), arguments.begin(), arguments.end());
    call("umengAnalyticsCall", all);
}

// Does nothing on iOS or a desktop, without a log line or an error.
void UmengAnalytics::tellAndroid(int function, const Arguments& arguments) {
    if (_isAndroid) tell(function, arguments);
}

// The counterpart for iOS; on Android the call ends here.
void UmengAnalytics::tellIOS(int function, const Arguments& arguments) {
    if (_isIOS) tell(function, arguments);
}

// From here to enableEncrypt() the calls use tell() directly, so they go out on both platforms.
void UmengAnalytics::setDebugMode(bool enable) {
    tell(Id::ID_SET_DEBUG_MODE, {enable});
}
void UmengAnalytics::onEventBegin(const QString& eventId) {
    tell(Id::ID_ON_EVENT_BEGIN, {eventId});
}
void UmengAnalytics::onEventEnd(const QString& eventId) {
    tell(Id::ID_ON_EVENT_END, {eventId});
}
void UmengAnalytics::onEvent(const QString& eventId) {
    tell(Id::ID_ON_EVENT, {eventId});
}
void UmengAnalytics::onEventWithLabel(const QString& eventId, const QString& label) {
    tell(Id::ID_ON_EVENT_WITH_LABEL, {eventId, label});
}
void UmengAnalytics::onPageStart(const QString& page) {
    tell(Id::ID_ON_PAGE_START, {page});
}
void UmengAnalytics::onPageEnd(const QString& page) {
    tell(Id::ID_ON_PAGE_END, {page});
}
void UmengAnalytics::enableEncrypt(bool enable) {
    tell(Id::ID_ENABLE_ENCRYPT, {enable});
}

// From here to reportError() the calls go out on Android only.
void UmengAnalytics::setSessionContinueMillis(int ms) {
    tellAndroid(Id::ID_SET_SESSION_CONTINUE_MILLIS, {ms});
}
void UmengAnalytics::onPause() {
    tellAndroid(Id::ID_ON_PAUSE);
}
void UmengAnalytics::onResume() {
    tellAndroid(Id::ID_ON_RESUME);
}
void UmengAnalytics::onKillProcess() {
    tellAndroid(Id::ID_ON_KILL_PROCESS);
}
void UmengAnalytics::setAppKey(const QString& key) {
    tellAndroid(Id::ID_SET_APP_KEY, {key});
}
void UmengAnalytics::setChannel(const QString& channel) {
    tellAndroid(Id::ID_SET_CHANNEL, {channel});
}
void UmengAnalytics::openActivityDurationTrack(bool enable) {
    tellAndroid(Id::ID_OPEN_ACTIVITY_DURATION_TRACK, {enable});
}
void UmengAnalytics::setCatchUncaughtExceptions(bool enable) {
    tellAndroid(Id::ID_SET_CATCH_UNCAUGHT_EXCEPTIONS, {enable});
}
void UmengAnalytics::reportError(const QString& error) {
    tellAndroid(Id::ID_REPORT_ERROR, {error});
}

// From here on the calls go out on iOS only; Android gets its key through setAppKey() and its
// channel through setChannel().
void UmengAnalytics::startWithAppkey(const QString& key) {
    tellIOS(Id::ID_START_WITH_APP_KEY, {key});
}
void UmengAnalytics::startWithArgs(const QString& key, unsigned policy, const QString& channelId) {
    tellIOS(Id::ID_START_WITH_ARGS, {key, policy, channelId});
}
void UmengAnalytics::setBackgroundTaskEnable(bool enable) {
    tellIOS(Id::ID_SET_BACKGROUND_TASK_ENABLE, {enable});
}
void UmengAnalytics::setCrashReportEnable(bool enable) {
    tellIOS(Id::ID_SET_CRASH_REPORT_ENABLE, {enable});
}
