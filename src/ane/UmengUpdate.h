#pragma once

#include "ane/Bridge.h"

/// Numbers that the update extension understands.
struct FunctionConst {
    // How to look for an update
    static constexpr int ID_UPDATE_NORMAL = 0;
    static constexpr int ID_UPDATE_FORCE = 1;
    static constexpr int ID_UPDATE_SLIENT = 2;
    // Settings
    static constexpr int ID_SET_DEFAULT = 3;
    static constexpr int ID_SET_UPDATE_ONLY_WIFI = 6;
    static constexpr int ID_SET_DELTA_UPDATE = 7;
    static constexpr int ID_SET_UPDATE_AUTO_POPUP = 8;
    static constexpr int ID_SET_RICH_NOTIFICATION = 9;
    static constexpr int ID_SET_UPDATE_UI_STYLE = 10;
    static constexpr int STYLE_DIALOG = 99;
    static constexpr int STYLE_NOTIFICATION = 100;
};

class UmengUpdateEvent : public BridgeEvent {
public:
    using BridgeEvent::BridgeEvent;

    static inline const QString USER_STATUS_EVENT = "USER_STATUS_EVENT";
    static inline const QString UPDATE_STATUS_EVENT = "UPDATE_STATUS_EVENT";
    static inline const QString DOWNLOAD_START_EVENT = "DOWNLOAD_START_EVENT";
    /// The data is the percentage.
    static inline const QString DOWNLOAD_UDPATE_EVENT = "DOWNLOAD_UDPATE_EVENT";
    /// Also after a download that failed; isDownload() tells.
    static inline const QString DOWNLOAD_END_EVENT = "DOWNLOAD_END_EVENT";
    static inline const QString LOG_INFO = "LOG_INFO";

    // Data of USER_STATUS_EVENT
    static inline const QString USER_STATUS_UDPATE = "USER_STATUS_UDPATE";
    static inline const QString USER_STATUS_IGNORE = "USER_STATUS_IGNORE";
    static inline const QString USER_STATUS_NOT_NOW = "USER_STATUS_NOT_NOW";

    // Data of UPDATE_STATUS_EVENT
    static inline const QString UPDATE_STATUS_HAS_UPDATE = "UPDATE_STATUS_HAS_UPDATE";
    static inline const QString UPDATE_STATUS_NO_UPDATE = "UPDATE_STATUS_NO_UPDATE";
    static inline const QString UPDATE_STATUS_NONE_WIFI = "UPDATE_STATUS_NONE_WIFI";
    static inline const QString UPDATE_STATUS_TIMEOUT = "UPDATE_STATUS_TIMEOUT";
};

/// Looks for a newer version of the app and fetches it. Each check is answered by one
/// UPDATE_STATUS_EVENT; listen before the call.
class UmengUpdate : public Bridge, public SingleBridge<UmengUpdate> {
public:
    UmengUpdate();

    void update();
    void forceUpdate();
    void silentUpdate();

    UmengUpdate& setDefault();
    UmengUpdate& setUpdateOnlyWifi(bool enable);
    UmengUpdate& setDeltaUpdate(bool enable);
    UmengUpdate& setUpdateAutoPopup(bool enable);
    UmengUpdate& setRichNotification(bool enable);
    UmengUpdate& useUpdateUIStyleDialog();
    UmengUpdate& useUpdateUIStyleNotification();
    UmengUpdate& setDebug(bool enable);

    /// Whether a complete package waits to be installed.
    bool isDownload();
    void startDownload();
    void startInstall();
    void showUpdateDialog();

protected:
    void receive(const QString& code, const QString& level) override;

private:
    rt::Value tell(const QString& function, const ane::Extension::Arguments& arguments = {});
    UmengUpdate& set(const ane::Extension::Arguments& setting);
};
