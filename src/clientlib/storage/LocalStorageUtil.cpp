#include "clientlib/storage/LocalStorageUtil.h"

#include "clientlib/mobile/EnvUtil.h"
#include "clientlib/utils/LogColor.h"
#include "runtime/base/Directories.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"
#include "runtime/base/ZipArchive.h"

#include <QDir>
#include <QFile>

namespace {

const rt::Logger logger("LocalStorageUtil");

QString baseDirectory(int storageDirType) {
    if (storageDirType < StorageDirectory::APPLICATION ||
        storageDirType > StorageDirectory::TEMPORARY)
        throw rt::ArgumentError(
            "invald argument: storageDirType, please refer to StorageDirectory");
    return rt::directoryPath(rt::Directory(storageDirType));
}

/// Empty, with a warning, when the path leaves the folder.
QString pathIn(const QString& folder, const QString& path) {
    const QString file = rt::pathInside(folder, path);
    if (file.isEmpty()) logger.warn("{0} lies outside its folder", {path});
    return file;
}

QString fullPath(const QString& filePath, int storageDirType) {
    return pathIn(baseDirectory(storageDirType), filePath);
}

/// Links are left out: they can lead anywhere.
bool copy(const QFileInfo& source, const QString& target) {
    if (!source.isDir()) {
        QFile file(source.filePath());
        if (!file.open(QIODevice::ReadOnly)) return false;
        const QByteArray content = file.readAll();
        return file.error() == QFile::NoError && rt::writeFile(target, content);
    }
    // Listed first, so that a folder can be copied into itself.
    const QFileInfoList entries = QDir(source.filePath())
                                      .entryInfoList(QDir::AllEntries | QDir::Hidden |
                                                     QDir::NoDotAndDotDot | QDir::NoSymLinks);
    if (!QDir().mkpath(target)) return false;
    return std::all_of(entries.begin(), entries.end(), [&](const QFileInfo& entry) {
        return copy(entry, target + "/" + entry.fileName());
    });
}

bool unpack(const QString& zipPath, const QString& folder, int recursiveDepth,
            const LocalStorageUtil::Progress& onProgress);

/// What its name without ".zip" says lies in the folder, like the archive itself.
bool unpackInnerArchive(const QString& name, const QString& folder, int recursiveDepth) {
    const QString target = pathIn(folder, name.chopped(4));
    if (target.isEmpty()) return false;
    const QString zipPath = rt::pathInside(folder, name);
    const bool isUnpacked = unpack(zipPath, target, recursiveDepth, {});
    return QFile::remove(zipPath) && isUnpacked;
}

bool unpackMember(const rt::ZipArchive& archive, const rt::ZipArchive::Entry& member,
                  const QString& folder, int recursiveDepth) {
    const QString target = pathIn(folder, member.name);
    if (target.isEmpty()) return false;
    const QString name = LogColor::colorAsDebug(member.name);
    if (member.isDirectory) {
        logger.debug("unzip dir  --->{0}", {name});
        return QDir().mkpath(target);
    }
    const auto content = archive.read(member.name);
    if (!content) return false;
    logger.debug("unzip file --->{0}({1} bytes)",
                 {name, LogColor::colorAsDebug(qint64(content->size()))});
    if (!rt::writeFile(target, *content)) return false;
    const bool isArchive = member.name.endsWith(".zip");
    return recursiveDepth == 0 || !isArchive ||
           unpackInnerArchive(member.name, folder, recursiveDepth - 1);
}

bool unpack(const QString& zipPath, const QString& folder, int recursiveDepth,
            const LocalStorageUtil::Progress& onProgress) {
    try {
        const auto archive = rt::ZipArchive::fromFile(zipPath);
        const auto& members = archive->entries();
        bool isComplete = true;
        for (size_t i = 0; i < members.size(); ++i) {
            isComplete &= unpackMember(*archive, members[i], folder, recursiveDepth);
            if (onProgress) onProgress(double(i + 1) / double(members.size()));
        }
        return isComplete;
    } catch (const rt::Error& error) {
        logger.error("cannot unzip {0}: {1}", {zipPath, error.message()});
        return false;
    }
}

}  // namespace

QFileInfo LocalStorageUtil::getFileByPath(const QString& filePath, int storageDirType) {
    return QFileInfo(fullPath(filePath, storageDirType));
}

bool LocalStorageUtil::checkFileExist(const QString& filePath, int storageDirType) {
    return getFileByPath(filePath, storageDirType).exists();
}

qint64 LocalStorageUtil::getSpaceAvailable(const QString& filePath, int storageDirType) {
    return rt::freeSpace(fullPath(filePath, storageDirType));
}

std::unique_ptr<QFile> LocalStorageUtil::getFileStream(const QString& filePath, int storageDirType,
                                                       bool isWrite, bool needCreat, bool isAsync) {
    logger.debug("get file stream with file path {0}, is write {1}, isAsync {2}",
                 {filePath, isWrite, isAsync});
    const QFileInfo info = getFileByPath(filePath, storageDirType);
    const bool isMissing = !info.exists() && !(isWrite && needCreat);
    if (isMissing || info.filePath().isEmpty()) return nullptr;

    QIODevice::OpenMode mode = isWrite ? QIODevice::WriteOnly : QIODevice::ReadOnly;
    if (isWrite && !isAsync) mode |= QIODevice::Unbuffered;
    if (isWrite) QDir().mkpath(info.path());
    auto file = std::make_unique<QFile>(info.filePath());
    return file->open(mode) ? std::move(file) : nullptr;
}

bool LocalStorageUtil::writeByteArrayToFile(const QByteArray& ba, const QString& filePath,
                                            int storageType, bool overwrite) {
    const QString path = fullPath(filePath, storageType);
    if (!overwrite && QFileInfo::exists(path)) {
        logger.warn("writeByteArrayToFile file already exist: {0}", {path});
        return false;
    }
    return !path.isEmpty() && rt::writeFile(path, ba);
}

bool LocalStorageUtil::copyFile(const QString& sourcePath, int storageDirType,
                                const QString& destDir, int destStorageDirType, bool overwrite) {
    const QFileInfo source = getFileByPath(sourcePath, storageDirType);
    const QFileInfo target = getFileByPath(destDir, destStorageDirType);
    if (!source.exists() || target.filePath().isEmpty()) return false;
    const bool mayOverwrite = overwrite || EnvUtil::isAndroid();
    const bool isInTheWay = target.exists() && !mayOverwrite;
    if (!isInTheWay && copy(source, target.filePath())) return true;
    logger.error("copyFile error:{0}",
                 {isInTheWay ? target.filePath() + " exists" : "cannot copy " + sourcePath});
    return false;
}

std::optional<QByteArray> LocalStorageUtil::pickFileByteArrayFromZip(const QString& itemPathInZip,
                                                                     const QString& zipFilePath,
                                                                     int storageType) {
    const QString zipPath = fullPath(zipFilePath, storageType);
    if (!QFileInfo::exists(zipPath)) {
        logger.warn("zip file not exist: {0}", {zipPath});
        return std::nullopt;
    }
    try {
        auto bytes = rt::ZipArchive::fromFile(zipPath)->read(itemPathInZip);
        if (bytes)
            logger.debug("unzip file ByteArray {0} from zip {1}",
                         {LogColor::colorAsDebug(itemPathInZip), LogColor::colorAsDebug(zipPath)});
        return bytes;
    } catch (const rt::Error& error) {
        logger.error("cannot read {0}: {1}", {zipPath, error.message()});
        return std::nullopt;
    }
}

bool LocalStorageUtil::unzipFileToDirectory(const QString& zipFilePath, int zipStorageDirType,
                                            const QString& destDir, int destStorageDirType,
                                            bool keepOriginFile, int recursiveDepth,
                                            const Progress& onProgress) {
    if (recursiveDepth < 0) return false;
    const QString zipPath = fullPath(zipFilePath, zipStorageDirType);
    const QString folder = fullPath(destDir, destStorageDirType);
    if (!QFileInfo::exists(zipPath) || folder.isEmpty()) return false;
    const bool isUnpacked = unpack(zipPath, folder, recursiveDepth, onProgress);
    if (!keepOriginFile) QFile::remove(zipPath);
    return isUnpacked;
}

bool LocalStorageUtil::saveAndUnzipFile(const QByteArray& fileData, const QString& filePath,
                                        int storageDirType, const QString& destDir,
                                        int destStorageDirType, bool keepOriginFile,
                                        int recursiveDepth, const Progress& onProgress) {
    return !fileData.isEmpty() && writeByteArrayToFile(fileData, filePath, storageDirType) &&
           unzipFileToDirectory(filePath, storageDirType, destDir, destStorageDirType,
                                keepOriginFile, recursiveDepth, onProgress);
}

void LocalStorageUtil::printDirectories() {
    const char* const names[] = {
        "APPLICATION", "APPLICATION_STORAGE", "DESKTOP", "DOCUMENT", "USER", "CACHE", "TEMPORARY"};
    for (int type = StorageDirectory::APPLICATION; type <= StorageDirectory::TEMPORARY; ++type)
        logger.info("{0}: {1}", {names[type], LogColor::colorAsInfo(baseDirectory(type))});
}
