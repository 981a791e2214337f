/*
 * Downloads library packages and covers, keeps a database row for each package and answers from it
 * whether the package is there and current. The id in decimal is the row's name, and one address
 * built from id and scale leads download, state check and damage check to the same file. A
 * finished download writes the row before the caller hears of it. A later damage check or the
 * opening of a book changes that row, and so the next answer about the state.
 */
#include "shell/core/model/packages/LibraryStorageDelegate.h"

#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/preloading/AssetType.h"
#include "clientlib/storage/LocalStorageUtil.h"
#include "clientlib/utils/ResUtil.h"
#include "runtime/base/Aside.h"
#include "runtime/base/Error.h"
#include "runtime/base/ZipArchive.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"

#include <QFile>
#include <QUrl>

namespace {

// verify() reports damage by throwing. The bool lets one check serve both fresh downloads and
// stored files.
bool isArchive(const QByteArray& content) {
    try {
        rt::ZipArchive::fromBytes(content)->verify();
        return true;
    } catch (const rt::Error&) {
        return false;
    }
}

}  // namespace

LibraryStorageDelegate::LibraryStorageDelegate(LocalStorageProxy& storage,
                                               std::shared_ptr<DBProxy> db,
                                               std::shared_ptr<EnvProxy> env,
                                               std::shared_ptr<ServiceProxy> service)
    : BaseStorageDelegate(storage, std::move(db), std::move(env), std::move(service),
                          LocalStoreVo::TYPE_LIBRARY, NO_COURSE) {}

int LibraryStorageDelegate::checkDownloadState(int packId, int courseId,
                                               const QString& hash) const {
    const QString name = QString::number(packId);
    const int state = downloadState(courseId, name, hash, getLibraryDLCUrl(packId));
    // This return must stay ahead of the next step: row() can give null, and the scale is read
    // from it without a test.
    if (state == LocalStorageProxy::DL_STATE_NO) return state;
    // The server has a file for each scale, but names one hash for all.
    const int scale = row(courseId, name)->scale;
    // A row with scale 0 fits every screen. With 2 in the row and a scale factor of 3 the answer
    // is DL_STATE_OUT_DATE, even when the hash matches.
    const bool isForThisScreen = scale == 0 || scale == ResUtil::scaleFactor();
    return isForThisScreen ? state : LocalStorageProxy::DL_STATE_OUT_DATE;
}

RemoteResRequest::Ptr LibraryStorageDelegate::loadPack(int packId, const QString& hash,
                                                       const OnComplete& onComplete,
                                                       const OnProgress& onProgress,
                                                       const OnFail& onFail, bool isUpdate) {
    const auto asset =
        AssetFactory::buildAsset(getLibraryDLCUrl(packId), QString::number(packId),
                                 AssetType::BINARY, AssetsConstant::GROUP_LIBRARY, true);
    // The row is written first, so that a caller who asks for the state inside onComplete gets the
    // new one. onComplete is called without a test and must not be empty.
    const auto finish = [=, this](qint64 bytes) {
        updateLibraryPackState(NO_COURSE, packId, true, hash, bytes, isUpdate);
        onComplete(bytes);
    };
    return download(asset, finish, onProgress, onFail, isArchive);
}

void LibraryStorageDelegate::updateLibraryPackState(int courseId, int packId, bool downloaded,
                                                    const QString& hash, qint64 size,
                                                    bool isUpdate) {
    saveRow(courseId, QString::number(packId), downloaded, hash, size, isUpdate);
}

void LibraryStorageDelegate::checkStoredPack(int packId) {
    // The path is worked out here and captured as a string, so the check itself touches nothing of
    // the delegate. A file that cannot be opened counts as damaged, like one that is no archive.
    const auto isSound = [path = storedFile(getLibraryDLCUrl(packId)).filePath()] {
        QFile file(path);
        return file.open(QFile::ReadOnly) && isArchive(file.readAll());
    };
    rt::askAside(isSound, _life, [this, packId](bool isSound) {
        // The defaults also reset the recorded hash to "" and the size to 0. A sound package keeps
        // its row, as the trouble then lies elsewhere.
        if (!isSound) updateLibraryPackState(NO_COURSE, packId, false);
    });
}

void LibraryStorageDelegate::oldLibraryNewStatus(int courseId, const std::vector<int>& packIds) {
    for (const int packId : packIds) {
        const LocalStoreVo::Ptr vo = row(courseId, QString::number(packId));
        // Packages without a row, or already opened, are passed over, so opening a book again
        // writes nothing to the database.
        if (!vo || !vo->isNew) continue;
        vo->isNew = false;
        _db->saveAndUpdateLocalStore(vo);
    }
}

void LibraryStorageDelegate::loadLibraryCover(const std::vector<int>& ids,
                                              const std::function<void()>& onComplete,
                                              const std::function<void()>& onFail,
                                              const QString& group) {
    std::vector<rt::Asset::Ptr> covers;
    for (const int id : ids)
        covers.push_back(AssetFactory::buildAsset(getLibraryCoverUrl(id),
                                                  COVER_NAME_PREFIX + QString::number(id),
                                                  AssetType::TEXTURE_PNG, group));
    // onFail goes in as the callback for a stopped load, so a single cover that cannot be had does
    // not trigger it.
    _storage.loadPictures(covers, onComplete, onFail);
}

QString LibraryStorageDelegate::getLibraryDLCUrl(int id) const {
    // For id 12 this is the base address, "12_", the converted scale and ".bin". The scale is part
    // of the name, so another scale means another file.
    return _env->libraryDlcBaseUrl() + QString::number(id) + "_" + ResUtil::convertUrl("{scale}") +
           dlcFileExtName();
}

QString LibraryStorageDelegate::getLibraryCoverUrl(int id) const {
    return _env->libraryBaseUrl() + QString::number(id) + "/" + _storage.assets_scale_factor() +
           "/cover.png";
}

QString LibraryStorageDelegate::appSceneDLCPathPrefix() const {
    const QFileInfo folder =
        LocalStorageUtil::getFileByPath(RES_BASE_PATH, StorageDirectory::APPLICATION_STORAGE);
    // The scene engine gets a file address, not a bare path. The slash at the end lets it append
    // the id directly.
    return QUrl::fromLocalFile(folder.filePath()).toString() + "/";
}
