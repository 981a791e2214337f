/*
 * Drives the native update extension: checks for a new version, changes its settings, and
 * downloads and installs the package. Requests pass through tell(), which traces them before the
 * call, and settings pass through set(), which returns the object so that they can be chained. A
 * check returns no result here; what the extension finds comes through receive() and goes to the
 * listeners as an event.
 */
#include "ane/UmengUpdate.h"

#include "clientlib/mobile/EnvUtil.h"

#include <QStringList>

UmengUpdate::UmengUpdate()
    : Bridge("UmengUpdate", "com.vantu.ane.umengUpdate", EnvUtil::isDevice(), "UmengUpdate") {}

rt::Value UmengUpdate::tell(const QString& function, const ane::Extension::Arguments& arguments) {
    // The arguments are wrapped in a list only to get one text for the log line.
    trace(function + ", " + rt::Value::list(arguments).toText());
    return call(function, arguments);
}

// Each setting is its own call, sent at once: setDefault().setUpdateOnlyWifi(true) sends 3 and
// then 6, true. In a chain the order is therefore the order in which the extension gets them.
UmengUpdate& UmengUpdate::set(const ane::Extension::Arguments& setting) {
    tell("setting", setting);
    return *this;
}

// The three kinds of check share the function "update" and differ only in the number sent.
void UmengUpdate::update() {
    tell("update", {FunctionConst::ID_UPDATE_NORMAL});
}
void UmengUpdate::forceUpdate() {
    tell("update", {FunctionConst::ID_UPDATE_FORCE});
}
void UmengUpdate::silentUpdate() {
    tell("update", {FunctionConst::ID_UPDATE_SLIENT});
}

UmengUpdate& UmengUpdate::setDefault() {
    return set({FunctionConst::ID_SET_DEFAULT});
}
UmengUpdate& UmengUpdate::setUpdateOnlyWifi(bool enable) {
    return set({FunctionConst::ID_SET_UPDATE_ONLY_WIFI, enable});
}
UmengUpdate& UmengUpdate::setDeltaUpdate(bool enable) {
    return set({FunctionConst::ID_SET_DELTA_UPDATE, enable});
}
UmengUpdate& UmengUpdate::setUpdateAutoPopup(bool enable) {
    return set({FunctionConst::ID_SET_UPDATE_AUTO_POPUP, enable});
}
UmengUpdate& UmengUpdate::setRichNotification(bool enable) {
    return set({FunctionConst::ID_SET_RICH_NOTIFICATION, enable});
}
// Both style methods send the same setting, 10, followed by 99 for the dialog or 100 for the
// notification.
UmengUpdate& UmengUpdate::useUpdateUIStyleDialog() {
    return set({FunctionConst::ID_SET_UPDATE_UI_STYLE, FunctionConst::STYLE_DIALOG});
}
UmengUpdate& UmengUpdate::useUpdateUIStyleNotification() {
    return set({FunctionConst::ID_SET_UPDATE_UI_STYLE, FunctionConst::STYLE_NOTIFICATION});
}
// Changes only this object and sends nothing. Put it first in a chain to have the settings after
// it traced.
UmengUpdate& UmengUpdate::setDebug(bool enable) {
    isDebug = enable;
    return *this;
}

bool UmengUpdate::isDownload() {
    return tell("is_downloaded").toFlag();
}
void UmengUpdate::startDownload() {
    tell("start_download");
}
void UmengUpdate::startInstall() {
    tell("start_install");
}
void UmengUpdate::showUpdateDialog() {
    tell("show_update_dialog");
}

void UmengUpdate::receive(const QString& code, const QString& level) {
    using Event = UmengUpdateEvent;
    static const QStringList known{Event::USER_STATUS_EVENT, Event::UPDATE_STATUS_EVENT,
                                   Event::DOWNLOAD_START_EVENT, Event::DOWNLOAD_UDPATE_EVENT,
                                   Event::DOWNLOAD_END_EVENT};
    // Traced before sorting, so the log shows the code as it came.
    trace(code + " | " + level);
    // An unlisted code stays readable in the data: code FOO with level 1 becomes LOG_INFO with
    // "FOO, 1".
    Event event =
        known.contains(code) ? Event(code, level) : Event(Event::LOG_INFO, code + ", " + level);
    dispatchEvent(event);
}
