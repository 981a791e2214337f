/*
 * Gathers what the app needs to know of its device: an id, the app's own descriptor, the network's
 * state and the last position. Id and descriptor are static and shared by the whole process; the
 * two monitors belong to an object and report through its listeners, which write the fields that
 * the getters read. Failures in reading the id or the descriptor are logged and replaced by
 * defaults.
 */
#include "clientlib/mobile/MobileNativeInfo.h"

#include "clientlib/mobile/EnvUtil.h"
#include "clientlib/utils/LogColor.h"
#include "runtime/app/Application.h"
#include "runtime/base/Directories.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"
#include "runtime/base/Xml.h"

#include <QFile>

namespace {

const rt::Logger logger("MobileNativeInfo");

// Null means that none was set; an empty text that is not null counts as an id.
QString customDeviceId;

/// The address of the first network interface that has one.
QString desktopDeviceId() {
    // Colons become underscores, as "00:1a" becomes "00_1a". Addresses shorter than two characters
    // are passed over.
    for (const QString& address : rt::hardwareAddresses()) {
        const QString id = QString(address).replace(':', '_').trimmed();
        if (id.size() > 1) return id;
    }
    return MobileNativeInfo::DEFAULT_DEVICE_ID;
}

void setKeepAwake(bool isAwake) {
    if (EnvUtil::isSimulator()) return;
    rt::application().setKeepAwake(isAwake);
    logger.info("systemIdleMode change: {0}",
                {LogColor::colorAsInfo(isAwake ? "KEEP_AWAKE" : "NORMAL")});
}

AppInfo readAppInfo() {
    AppInfo info;
    info.platform = EnvUtil::isIOS() ? AppInfo::PLATFORM_IOS : AppInfo::PLATFORM_ANDROID;
    QFile file(rt::localFile("app:/application.xml"));
    try {
        // Thrown to the handler below, so that a missing file and a bad descriptor end the same
        // way: a log entry and an AppInfo filled as far as reading got.
        if (!file.open(QIODevice::ReadOnly)) throw rt::Error(file.errorString());
        const auto descriptor = rt::XmlElement::parse(file.readAll());
        // Read before the version, so a descriptor without a versionNumber still gives its id.
        if (const auto id = descriptor->child("id")) info.id = id->text.trimmed();
        const auto version = descriptor->child("versionNumber");
        if (!version) throw rt::Error("it has no versionNumber");
        info.setVersionCode(version->text.trimmed());
    } catch (const rt::Error& error) {
        logger.error("cannot read the application descriptor: {0}", {error.message()});
    }
    return info;
}

}  // namespace

QString MobileNativeInfo::deviceId() {
    if (!customDeviceId.isNull()) return customDeviceId;
    if (EnvUtil::isSimulator()) {
        // Looked up once, so the id stays the same for the process even if the network interfaces
        // change.
        static const QString id = desktopDeviceId();
        return id;
    }
    try {
        // If no function was set, the call throws std::bad_function_call, which is caught here as
        // well and gives the default id.
        return nativeDeviceId();
    } catch (const std::exception&) {
        logger.error(LogColor::colorAsError("UDID.getInstance().getUDID() error"));
        return DEFAULT_DEVICE_ID;
    }
}

void MobileNativeInfo::setCustomDeviceId(const QString& id) {
    customDeviceId = id;
}

void MobileNativeInfo::systemIdleModeKeepWake() {
    setKeepAwake(true);
}
void MobileNativeInfo::systemIdleModeNormal() {
    setKeepAwake(false);
}

QString MobileNativeInfo::appRateUrl() {
    return "itms-apps://itunes.apple.com/app/id{0}";
}

const AppInfo& MobileNativeInfo::appInfo() {
    // The descriptor is read at the first call only; a failed read is not tried again.
    static const AppInfo info = readAppInfo();
    return info;
}

void MobileNativeInfo::activateNetworkMonitor() {
    _monitor = std::make_shared<rt::ReachabilityMonitor>(_monitorUrl);
    // Registered before start(), so that the first answer cannot be missed.
    _listeners.on(_monitor, "status", [this] {
        _networked = _monitor->isAvailable();
        logger.debug("{0} is connected? {1}", {_monitorUrl, _networked});
    });
    _monitor->start();
    logger.info("start monitoring {0}", {_monitorUrl});
}

void MobileNativeInfo::activateGeoLocationMonitor(bool powerSaving) {
    constexpr qint64 updateIntervalMs = 1'800'000;
    _powerSaving = powerSaving;
    // The receiver is optional: without a factory no position is ever known and lastKnownGPS()
    // stays empty.
    if (!createGeolocation || EnvUtil::isIOS()) return;
    _geolocation = createGeolocation();
    _geolocation->setRequestedUpdateInterval(updateIntervalMs);
    _listeners.on(_geolocation, Geolocation::STATUS, [this] { listenToPositions(); });
    // STATUS tells only of changes, so the first try is made by hand.
    listenToPositions();
}

void MobileNativeInfo::listenToPositions() {
    // Each STATUS leads here again; without this a second UPDATE listener would join the first.
    _listeners.removeEventListener(_geolocation, Geolocation::UPDATE);
    // While muted nothing listens for positions; the next STATUS tries again.
    if (_geolocation->isMuted()) return;
    _listeners.on(_geolocation, Geolocation::UPDATE, [this] {
        // Where a pupil is stays out of the log.
        logger.debug("got a position");
        _lastKnownGPS = _geolocation->position();
        if (_powerSaving) _listeners.removeEventListener(_geolocation);
    });
}

void MobileNativeInfo::deactivate() {
    // Goes first, so that nothing sent while the monitor stops can set _networked again. The last
    // known position is kept.
    _listeners.clear();
    if (_monitor) _monitor->stop();
    _monitor.reset();
    _geolocation.reset();
    _networked = false;
}
