/*
 * Describes the app by id, platform and version, whose text and number change together through one
 * setter.
 */
#pragma once

#include <QString>

/// Which app this is.
class AppInfo {
public:
    static inline const QString PLATFORM_ANDROID = "android";
    static inline const QString PLATFORM_IOS = "ios";

    const QString& versionCode() const { return _versionCode; }
    void setVersionCode(const QString& version);
    /// The version as EnvUtil::getVersionNum() counts it.
    int versionNum() const { return _versionNum; }
    bool isVersionOutdated(const QString& newVersion) const;

    QString id;
    QString platform;

private:
    QString _versionCode;
    // Stays 0 until a version is set, and then any counted version is newer.
    int _versionNum = 0;
};
