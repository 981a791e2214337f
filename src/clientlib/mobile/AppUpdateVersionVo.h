#pragma once

#include "runtime/base/SharedObject.h"
#include "runtime/base/Value.h"

#include <QDateTime>
#include <QString>

#include <memory>

/// What the last look for a new version found, and how its callers want it shown.
struct AppUpdateVersionVo : rt::SharedObject {
    using Ptr = std::shared_ptr<AppUpdateVersionVo>;

    /// Takes over what the server's version file says. Throws ArgumentError when that is no object.
    void getResponse(const rt::Value& json);
    bool hasDataFetached() const { return !latestVersion.isNull(); }

    // Null where the file has no such entry.
    QString latestVersion, versionDescription, appURL;
    QString newAppURL, newAppDescription, newAppName;
    QString minForceVersion;
    bool forceUpgrade = false;

    bool hasUpdate = false;
    bool hasNewApp = false;
    bool showSuccessPopup = false;
    bool showErrorPopup = false;
    bool lockScreenDuringUpdateCheck = false;
    QDateTime lastCheckDate;

    // What is under way
    bool isChecking = false;
    bool isAlertShown = false;  // or a forced update runs
    bool isDownloading = false;
};
