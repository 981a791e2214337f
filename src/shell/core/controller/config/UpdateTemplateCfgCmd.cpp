/*
 * Compares the server's version of the templates with the saved one and then either downloads them
 * or falls back on what is in memory or storage. Both ways go through build, which turns the file
 * into the TemplateManager of the record. A download is stored and its version saved only if it
 * could be built.
 */
#include "shell/core/controller/config/UpdateTemplateCfgCmd.h"

#include "clientlib/storage/LocalStorageUtil.h"
#include "learning/TemplateManager.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/config/UpdateConfigProxy.h"

#include <QFile>

namespace {

const QString folder = "v0/";
const QString& fileName = AssetsConstant::CFG_EXERCISE_TEMPALTES;

}  // namespace

void UpdateTemplateCfgCmd::update() {
    const QString base = facade().proxy<EnvProxy>()->staticDataBaseUrl() + folder;
    fetchText(base + AssetsConstant::CFG_STATIC_MD5,
              [this](const QString& file) { compareVersions(file); });
}

void UpdateTemplateCfgCmd::compareVersions(const QString& versionFile) {
    record()->lastUpdateTime = rt::clock().now();
    const auto versions = decode(versionFile.toUtf8(), "parse md5 json file error: ");
    // An unreadable version list leaves the remote version empty and leads to the local copy, so
    // templates are available even then.
    record()->remoteVersion = versions ? (*versions)[fileName].toText() : "";
    const bool isOutOfDate = versions && checkVersionOutOfDate(*record());
    if (isOutOfDate)
        fetchTemplates();
    else
        useLocalCopy();
}

void UpdateTemplateCfgCmd::useLocalCopy() {
    // Templates in memory are used on; the stored file is read only when there are none.
    if (!record()->cfgData.isNone()) return closeUpdate();
    QFile file(LocalStorageUtil::getFileByPath(fileName, StorageDirectory::APPLICATION_STORAGE)
                   .filePath());
    const bool isUsable = file.open(QIODevice::ReadOnly) && build(file.readAll());
    if (isUsable) return closeUpdate();
    // A copy that cannot be opened or built would fail again at each start, so it makes way for a
    // new download.
    file.remove();
    fetchTemplates();
}

void UpdateTemplateCfgCmd::fetchTemplates() {
    fetchBytes(facade().proxy<EnvProxy>()->staticDataBaseUrl() + folder + fileName,
               [this](const QByteArray& file) { takeTemplates(file); });
}

void UpdateTemplateCfgCmd::takeTemplates(const QByteArray& file) {
    // Built before it is written, so an unreadable file does not get into the storage. If only the
    // writing fails, the templates still serve from memory, but the saved version stays as it was.
    const bool isStored = build(file) && LocalStorageUtil::writeByteArrayToFile(
                                             file, fileName, StorageDirectory::APPLICATION_STORAGE);
    if (isStored) {
        // After an unreadable version list this is empty, which checkVersionOutOfDate takes as
        // unknown, so the next successful comparison fetches again.
        record()->version = record()->remoteVersion;
        facade().proxy<UpdateConfigProxy>()->saveCfgVersion(record());
    }
    closeUpdate();
}

bool UpdateTemplateCfgCmd::build(const QByteArray& file) {
    // Cleared first, so the result tells about this file and not about templates built earlier.
    record()->cfgData = {};
    try {
        record()->cfgData = std::make_shared<TemplateManager>(rt::Value::fromJson(file));
    } catch (const rt::Error& error) {
        log().error("cannot read the templates: " + error.message());
    }
    return !record()->cfgData.isNone();
}
