/*
 * Keeps each package in the application storage in one of two forms, as a zip file or as an
 * unpacked folder. usesArchives() picks the form on each call and path() derives the place from
 * it, so writing, finding, measuring and removing agree as long as the environment does not
 * change. An archive is written as it is; a folder is first unpacked beside the old one and then
 * put in its place by renaming.
 */
#include "shell/core/model/packages/PackageFiles.h"

#include "clientlib/storage/LocalStorageUtil.h"
#include "runtime/base/Error.h"
#include "runtime/base/ZipArchive.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"

#include <QDir>
#include <QDirIterator>
#include <QFile>

namespace {

constexpr int storage = StorageDirectory::APPLICATION_STORAGE;

/// Puts the new folder where the old one is.
bool replaceFolder(const QString& folder, const QString& newFolder) {
    const QString oldFolder = folder + ".old";
    // An interrupted earlier change may have left this folder behind, and renaming does not
    // replace a folder with content.
    QDir(oldFolder).removeRecursively();
    const bool hadOld = QDir().rename(folder, oldFolder);
    const bool isReplaced = QDir().rename(newFolder, folder);
    // If the new folder cannot be moved in, the old one goes back. On a first write there is none,
    // and nothing is put back.
    if (hadOld && !isReplaced) QDir().rename(oldFolder, folder);
    QDir(oldFolder).removeRecursively();
    return isReplaced;
}

}  // namespace

bool PackageFiles::isPackage(int packageId, const QByteArray& bytes) {
    const QString folder = QString::number(packageId) + "/";
    try {
        const auto archive = rt::ZipArchive::fromBytes(bytes);
        archive->verify();
        return std::ranges::any_of(archive->entries(), [&](const rt::ZipArchive::Entry& entry) {
            // The slash belongs to the test: package 12 needs an entry below "12/", and one below
            // "123/" does not count. Bytes that the archive reader refuses end in false as well.
            return entry.name.startsWith(folder);
        });
    } catch (const rt::Error&) {
        return false;
    }
}

bool PackageFiles::usesArchives() const {
    const auto env = _storage.facade().proxy<EnvProxy>();
    // Without an EnvProxy the packages are kept as archives.
    return !env || env->useZipResource();
}

QString PackageFiles::path(int packageId) const {
    const QString id = QString::number(packageId);
    return usesArchives() ? "dlc_zip/" + id + ".zip" : "dlc_assets/" + id;
}

bool PackageFiles::write(int packageId, const QByteArray& bytes) const {
    return usesArchives() ? LocalStorageUtil::writeByteArrayToFile(bytes, path(packageId), storage)
                          : unpack(packageId, bytes);
}

/// Beside the old package, so that what cannot be unpacked leaves that as it was.
bool PackageFiles::unpack(int packageId, const QByteArray& bytes) const {
    const QString place = path(packageId) + ".new";
    // Remains of an earlier try must not get mixed with the new files.
    LocalStorageProxy::deleteLocalStoreFile(place);
    const bool isUnpacked =
        LocalStorageUtil::saveAndUnzipFile(bytes, place + ".zip", storage, place, storage);
    const auto absolute = [](const QString& file) {
        return LocalStorageUtil::getFileByPath(file, storage).filePath();
    };
    // The archive has a folder named after the package at its top, as isPackage() demands. For
    // package 12 the folder "12" inside "dlc_assets/12.new" becomes "dlc_assets/12".
    const bool isReplaced =
        isUnpacked && replaceFolder(absolute(path(packageId)),
                                    absolute(place + "/" + QString::number(packageId)));
    LocalStorageProxy::deleteLocalStoreFile(place);
    return isReplaced;
}

QByteArray PackageFiles::shipped(int packageId) {
    const QString name = "packages/" + QString::number(packageId) + ".zip";
    QFile file(LocalStorageUtil::getFileByPath(name, StorageDirectory::APPLICATION).filePath());
    return file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
}

void PackageFiles::remove(int packageId) const {
    LocalStorageProxy::deleteLocalStoreFile(path(packageId));
}

bool PackageFiles::exists(int packageId) const {
    return LocalStorageUtil::checkFileExist(path(packageId), storage);
}

qint64 PackageFiles::size(int packageId) const {
    if (usesArchives()) return LocalStorageProxy::checkLocalStoreFileSize(path(packageId));
    qint64 size = 0;
    // In this form the size is that of the unpacked files, hidden ones and subfolders included,
    // and not that of the archive. A folder that does not exist adds up to 0.
    QDirIterator files(LocalStorageUtil::getFileByPath(path(packageId), storage).filePath(),
                       QDir::Files | QDir::Hidden, QDirIterator::Subdirectories);
    while (files.hasNext())
        size += files.nextFileInfo().size();
    return size;
}
