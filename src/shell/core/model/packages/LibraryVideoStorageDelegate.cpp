/*
 * Downloads the videos of library books and keeps a database row for each. One address is split in
 * two: the part before the query names the row, the download and the stored file, and the query
 * serves as the hash. A new query therefore leads to the same row and file, and only the hash
 * tells the versions apart.
 */
#include "shell/core/model/packages/LibraryVideoStorageDelegate.h"

#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/preloading/AssetType.h"
#include "shell/constant/AssetsConstant.h"

namespace {

// "a/b.mp4?v2" gives the name "a/b.mp4" and, from hashOf(), the hash "v2". Without a query the
// name is the whole address and the hash is empty.
QString nameOf(const QString& url) {
    return url.section('?', 0, 0);
}

QString hashOf(const QString& url) {
    return url.section('?', 1, 1);
}

}  // namespace

LibraryVideoStorageDelegate::LibraryVideoStorageDelegate(LocalStorageProxy& storage,
                                                         std::shared_ptr<DBProxy> db,
                                                         std::shared_ptr<EnvProxy> env,
                                                         std::shared_ptr<ServiceProxy> service)
    : BaseStorageDelegate(storage, std::move(db), std::move(env), std::move(service),
                          LocalStoreVo::TYPE_LIBRARY_VIDEO, NO_COURSE) {}

int LibraryVideoStorageDelegate::checkDownloadState(int courseId, const QString& url) const {
    // The name is passed twice, as the row's name and as the file's address, because loadVideo()
    // builds its asset the same way.
    return downloadState(courseId, nameOf(url), hashOf(url), nameOf(url));
}

RemoteResRequest::Ptr LibraryVideoStorageDelegate::loadVideo(const QString& url,
                                                             const OnComplete& onComplete,
                                                             const OnProgress& onProgress,
                                                             const OnFail& onFail) {
    const QString name = nameOf(url);
    const auto asset = AssetFactory::buildAsset(name, name, AssetType::BINARY,
                                                AssetsConstant::GROUP_LIBRARY_COVER, true);
    const auto finish = [=, this](qint64 bytes) {
        // The query was left out of the asset's address, so this row is where the version gets
        // recorded.
        updateState(NO_COURSE, name, hashOf(url), true, bytes);
        onComplete(bytes);
    };
    return download(asset, finish, onProgress, onFail);
}

void LibraryVideoStorageDelegate::updateState(int courseId, const QString& name,
                                              const QString& hash, bool downloaded, qint64 size) {
    saveRow(courseId, name, downloaded, hash, size);
}

void LibraryVideoStorageDelegate::forgetVideo(const QString& url) {
    // The size falls back to 0 by default.
    updateState(NO_COURSE, nameOf(url), hashOf(url), false);
}

QString LibraryVideoStorageDelegate::getVideoLocalPath(const QString& url) const {
    return storedUrl(nameOf(url));
}
