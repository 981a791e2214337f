/*
 * Brings remote files into the application storage and, for LOAD_SAVE_REMOTE_RES_LIST, loads them
 * from there. downloadMissing() queues what is absent or fails the file check, checkDownloads()
 * tests what came, storeDownloads() writes it and loadStored() loads the local copies; complete(),
 * fail() or drop() ends the request. The steps share _request, which close() takes away, and a
 * download group in the asset store. They follow each other through callbacks of the background
 * loader, for which queue() keeps the command alive.
 */
#include "shell/core/controller/LoadSaveRemoteResCmd.h"

#include "clientlib/preloading/AssetType.h"
#include "clientlib/storage/LocalStorageUtil.h"
#include "runtime/base/Aside.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/resources/LoadProxy.h"

#include <QFile>

namespace {

/// A type as "xml|png" stands for one file of each kind.
QStringList urlsOf(const rt::Asset& asset) {
    // Source "a/pic" with type "xml|png" gives "a/pic.xml" and "a/pic.png"; with a single type the
    // source is taken as the whole URL.
    if (!asset.fileType.contains('|')) return {asset.source};
    QStringList urls;
    for (const QString& extension : asset.fileType.split('|'))
        urls += asset.source + "." + extension;
    return urls;
}

}  // namespace

LoadSaveRemoteResCmd::LoadSaveRemoteResCmd() {
    // The number gives each command a group of its own, such as group_remote_download_3, so that
    // close() clears no other command's downloads.
    static int count = 0;
    _downloadGroup = "group_remote_download_" + QString::number(++count);
}

void LoadSaveRemoteResCmd::execute(const rt::Notification& notification) {
    const auto request = notification.body.as<RemoteResRequest>();
    if (notification.name == NotificationName::STOP_CURT_REMOTE_LOAD) {
        LoadDelegate& loader = facade().proxy<LoadProxy>()->backgroundLoadDelegate();
        // The request is known by its address, which queue() sets as the owner, so the sender has
        // to pass the same object that it started with. Without one, the current load is stopped.
        return request ? loader.drop(request.get()) : loader.stopCurtLoad();
    }
    if (!request) return;
    _request = request;
    _isToBeLoaded = notification.name == NotificationName::LOAD_SAVE_REMOTE_RES_LIST;
    downloadMissing();
}

QString LoadSaveRemoteResCmd::localPath(const QString& url) const {
    return facade().proxy<LocalStorageProxy>()->getLocalPath(url);
}

QFileInfo LoadSaveRemoteResCmd::localFile(const QString& url) const {
    return LocalStorageUtil::getFileByPath(localPath(url), StorageDirectory::APPLICATION_STORAGE);
}

void LoadSaveRemoteResCmd::downloadMissing() {
    LoadDelegate::Assets downloads;
    for (const rt::Asset::Ptr& asset : _request->assets) {
        for (const QString& url : urlsOf(*asset)) {
            const QFileInfo file = localFile(url);
            const bool isUsable =
                file.isFile() && (!_request->fileCheck || _request->fileCheck(file));
            if (isUsable) continue;
            // Past the HTTP cache, which may hold what was deleted here for being old or broken.
            downloads.push_back(
                std::make_shared<rt::Asset>(url, url, AssetType::BINARY, _downloadGroup, true));
            // Leads from the file back to the asset it belongs to, for that is what onFail
            // reports.
            downloads.back()->payload = asset;
        }
    }
    if (downloads.empty()) return loadStored();

    LoadDelegate::Request batch{downloads, [=, this] { storeDownloads(downloads); }};
    batch.onFail = [this](const rt::Asset::Ptr& download) {
        fail(download->payload.as<rt::Asset>());
    };
    if (_request->contentCheck)
        batch.beforeFinish =
            std::bind_front(&LoadSaveRemoteResCmd::checkDownloads, this, downloads);
    queue(std::move(batch), 0);
}

// Runs only when the request has a contentCheck. Otherwise _unsound stays empty and whatever came
// counts as sound.
void LoadSaveRemoteResCmd::checkDownloads(const LoadDelegate::Assets& downloads,
                                          const LoadDelegate::OnFinish& goOn) {
    const VantuAssetManager::Ptr store = facade().proxy<LoadProxy>()->assetManager();
    std::map<QString, QByteArray> contents;
    for (const rt::Asset::Ptr& download : downloads)
        if (const QString& name = download->libraryName; store->isAvailable(name, _downloadGroup))
            contents[name] = store->getByteArray(name, _downloadGroup);
    // Works on copies and touches no member, as it runs aside. Its result comes back through the
    // second function, which sets _unsound before the batch goes on.
    const auto findUnsound = [contents, isSound = _request->contentCheck] {
        QStringList names;
        for (const auto& [name, content] : contents)
            if (!isSound(content)) names += name;
        return names;
    };
    rt::askAside(findUnsound, _life, [this, goOn](const QStringList& names) {
        _unsound = names;
        goOn();
    });
}

void LoadSaveRemoteResCmd::storeDownloads(const LoadDelegate::Assets& downloads) {
    const VantuAssetManager::Ptr store = facade().proxy<LoadProxy>()->assetManager();
    for (const rt::Asset::Ptr& download : downloads) {
        // A download can be absent here when the request has no onFail, because then a failure
        // does not end the batch.
        const bool hasCome = store->isAvailable(download->libraryName, _downloadGroup);
        const bool isLost = hasCome && !storeDownload(*download);
        if (isLost && _request->onFail) return fail(download->payload.as<rt::Asset>());
    }
    loadStored();
}

bool LoadSaveRemoteResCmd::storeDownload(const rt::Asset& download) {
    const VantuAssetManager::Ptr store = facade().proxy<LoadProxy>()->assetManager();
    const QByteArray content = store->getByteArray(download.libraryName, _downloadGroup);
    store->removeAsset(download.libraryName, _downloadGroup);
    const bool isSound = !_unsound.contains(download.libraryName);
    const bool isStored =
        isSound && LocalStorageUtil::writeByteArrayToFile(content, localPath(download.source),
                                                          StorageDirectory::APPLICATION_STORAGE);
    if (isStored) _bytesWritten += content.size();
    return isStored;
}

void LoadSaveRemoteResCmd::loadStored() {
    if (!_isToBeLoaded || _request->assets.empty()) return complete();
    LoadDelegate::Assets copies;
    for (const rt::Asset::Ptr& asset : _request->assets) {
        const QString url = urlsOf(*asset)[0];
        // From "a/pic" and "a/pic.xml" come 9 - 5 = 4 characters to cut, so that the copy's source
        // is again without an extension. With a single type nothing is cut.
        const auto extensionSize = url.size() - asset->source.size();
        // A clone, so that the request's asset keeps its remote source, by which loadFailed()
        // finds it.
        copies.push_back(asset->clone());
        copies.back()->source = localFile(url).filePath().chopped(extensionSize);
    }
    LoadDelegate::Request batch{copies, [this] { complete(); }};
    batch.onFail = [this](const rt::Asset::Ptr& part) { loadFailed(part->source); };
    queue(std::move(batch), 50);
}

void LoadSaveRemoteResCmd::loadFailed(const QString& path) {
    const auto isPartOf = [&](const rt::Asset::Ptr& asset) {
        return std::ranges::any_of(
            urlsOf(*asset), [&](const QString& url) { return localFile(url).filePath() == path; });
    };
    const auto failed = std::ranges::find_if(_request->assets, isPartOf);
    if (failed == _request->assets.end()) return;
    // They are downloaded again the next time.
    for (const QString& url : urlsOf(**failed))
        QFile::remove(localFile(url).filePath());
    fail(*failed);
}

void LoadSaveRemoteResCmd::queue(LoadDelegate::Request batch, double shift) {
    // The callbacks made by the steps hold only a plain this; self keeps the command alive as long
    // as the loader holds the batch.
    const auto self = std::static_pointer_cast<LoadSaveRemoteResCmd>(shared_from_this());
    // With loading to follow, downloads fill 0 to 50 and loading 50 to 100: 60 percent of a batch
    // is told as 30 in the first and as 80 in the second.
    const double share = _isToBeLoaded ? 0.5 : 1;
    batch.onFinish = [self, next = batch.onFinish] { next(); };
    batch.onFail = [self, next = batch.onFail](const rt::Asset::Ptr& asset) { next(asset); };
    batch.onDrop = [self] { self->drop(); };
    if (_request->onProgress)
        batch.onProgress = [=, tell = _request->onProgress](double percent) {
            tell(shift + share * percent);
        };
    // fail() gives the request away, so no later step may run after it. Without an onFail nothing
    // is closed, and the batch goes on to its end.
    batch.errorExit = bool(_request->onFail);
    batch.owner = _request.get();
    facade().proxy<LoadProxy>()->backgroundLoadDelegate().load(std::move(batch));
}

void LoadSaveRemoteResCmd::complete() {
    const auto request = close();
    if (request->onComplete) request->onComplete(_bytesWritten);
}

void LoadSaveRemoteResCmd::fail(const rt::Asset::Ptr& asset) {
    if (_request->onFail) close()->onFail(asset);
}

void LoadSaveRemoteResCmd::drop() {
    const auto request = close();
    if (request->onDrop) request->onDrop();
}

// Empties _request before the caller's function is called, so that an outcome is told with the
// command already done.
RemoteResRequest::Ptr LoadSaveRemoteResCmd::close() {
    facade().proxy<LoadProxy>()->assetManager()->removeGroup(_downloadGroup);
    return std::exchange(_request, nullptr);
}
