/*
 * Keeps the version's text and number in step, so that versions compare as numbers: "2.10" (2010)
 * beats "2.9" (2009).
 */
#include "clientlib/mobile/AppInfo.h"

#include "clientlib/mobile/EnvUtil.h"

void AppInfo::setVersionCode(const QString& version) {
    _versionCode = version;
    _versionNum = EnvUtil::getVersionNum(version);
}

bool AppInfo::isVersionOutdated(const QString& newVersion) const {
    return EnvUtil::getVersionNum(newVersion) > _versionNum;
}
