#pragma once

#include "clientlib/mobile/AppInfo.h"
#include "clientlib/mobile/Geolocation.h"
#include "clientlib/utils/ListenerManager.h"
#include "runtime/net/Network.h"

#include <QString>

#include <functional>
#include <memory>
#include <optional>

/// What the device tells of itself while the app runs.
class MobileNativeInfo {
public:
    static inline const QString DEFAULT_DEVICE_ID = "dojectKZZVubbj";

    /// Names this device to the servers. Never fails.
    static QString deviceId();
    static void setCustomDeviceId(const QString& id);
    /// Asks an Android or iOS device for its id. The bridges to native extensions lie above this
    /// library and set it.
    static inline std::function<QString()> nativeDeviceId;

    /// The screen of a device stays on, or may go dark again.
    static void systemIdleModeKeepWake();
    static void systemIdleModeNormal();

    /// Where the app can be rated; "{0}" stands for its number in the store.
    static QString appRateUrl();
    /// As the application descriptor says.
    static const AppInfo& appInfo();

    explicit MobileNativeInfo(const QString& networkMonitorUrl) : _monitorUrl(networkMonitorUrl) {}

    void activateNetworkMonitor();
    /// False until the monitor has its first answer.
    bool isNetworked() const { return _networked; }

    /// Makes the device's receiver; empty on machines without one.
    static inline std::function<std::shared_ptr<Geolocation>()> createGeolocation;
    /// With power saving one position is enough.
    void activateGeoLocationMonitor(bool powerSaving = true);
    const std::optional<GPSVo>& lastKnownGPS() const { return _lastKnownGPS; }

    /// Ends both monitors.
    void deactivate();

private:
    void listenToPositions();

    QString _monitorUrl;
    std::shared_ptr<rt::ReachabilityMonitor> _monitor;
    bool _networked = false;
    std::shared_ptr<Geolocation> _geolocation;
    bool _powerSaving = true;
    std::optional<GPSVo> _lastKnownGPS;
    ListenerManager _listeners;
};
