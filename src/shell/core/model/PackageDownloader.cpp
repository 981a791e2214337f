/*
 * Loads a request's packages into the asset store, then writes them to the tablet. start() hands
 * the assets to a preloader, whose "complete" event begins storeNext(); that checks, writes and
 * records one package per step until complete() reports the bytes. Events and postponed steps are
 * bound to _life, which stop() restarts, so nothing of an ended download reaches a later one. A
 * failure in loading or storing ends the whole download through fail().
 */
#include "shell/core/model/PackageDownloader.h"

#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/preloading/AssetType.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Logger.h"
#include "runtime/net/HttpClient.h"
#include "shell/core/model/LoadProxy.h"
#include "shell/core/model/LocalStorageProxy.h"

#include <algorithm>

namespace {

const rt::Logger logger("LocalStorageProxy");
const QString& group = AssetsConstant::GROUP_DOWNLOAD_DLC;

/// How much of the progress loading makes up; the rest is storing.
constexpr double loadingShare = 0.9;

QString nameOf(int packageId) {
    return "dlc_" + QString::number(packageId);
}

// Keeps the order of first appearance: {7, 9, 7} becomes {7, 9}. store() takes a package's asset
// out of the store once it is written, so a repeated id would find no bytes and fail the download.
std::vector<int> withoutRepeats(const std::vector<int>& ids) {
    std::vector<int> unique;
    for (int id : ids)
        if (std::ranges::find(unique, id) == unique.end()) unique.push_back(id);
    return unique;
}

void tell(const OnFail& onFail, const QString& reason) {
    if (onFail) onFail(std::make_shared<KidoraErrorEvent>(reason));
}

}  // namespace

PackageDownloader::~PackageDownloader() {
    stop();
}

void PackageDownloader::start(Request request) {
    if (isRunning()) return tell(request.onFail, "");
    if (request.packIds.empty()) {
        if (request.onComplete) request.onComplete(0);
        return;
    }
    request.packIds = withoutRepeats(request.packIds);
    _request = std::make_unique<Request>(std::move(request));
    _storedNum = 0;
    _storedBytes = 0;

    const auto loader = _storage.facade().proxy<LoadProxy>();
    _preloader = std::make_shared<VantuPreloader>(loader->assetManager());
    for (int id : _request->packIds)
        _preloader->add(assetOf(id));
    // The preloader is gone before the first write, so pause() has an effect only while loading.
    _preloader->on("complete", _life, [this] {
        _preloader->dispose();
        _preloader.reset();
        storeNext();
    });
    _preloader->on("preloadProgress", _life, [this](const rt::Event& event) {
        // The event carries percent: 50 becomes 0.9 * 50 / 100 = 0.45. Loading ends at 0.9, and
        // complete() reports the 1.
        progress(loadingShare * event.data.toNumber() / 100);
    });
    _preloader->on("assetError", _life, [this](const rt::Event& event) {
        const rt::Asset::Ptr& asset = dynamic_cast<const rt::AssetEvent&>(event).asset;
        logger.error("load error:" + rt::publicAddress(asset->source));
        fail(LocalStorageProxy::FAIL_ERROR);
    });
    _preloader->start();
    progress(0);
}

/// Takes what is in the asset store already, if the server still offers the same.
rt::Asset::Ptr PackageDownloader::assetOf(int packageId) {
    const QString hash = _packages.listedHash(packageId, _request->courseId);
    const auto known = _hashes.find(packageId);
    // HASH_NONE does not count as current, even when it equals the remembered hash; such a package
    // is loaded again.
    const bool isCurrent =
        known != _hashes.end() && known->second == hash && hash != PackageState::HASH_NONE;
    const auto& store = _storage.facade().proxy<LoadProxy>()->assetManager();
    const bool isThere = isCurrent && store->isAvailable(nameOf(packageId), group);
    _hashes[packageId] = hash;
    return AssetFactory::buildAsset(_paths.packageUrl(packageId), nameOf(packageId),
                                    AssetType::BINARY, group, !isThere);
}

void PackageDownloader::progress(double ratio) const {
    // The callback is copied, so it stays alive even if it ends the download and with it _request.
    if (const auto call = _request->onProgress) call(ratio);
}

/// One at a time, so that the screen goes on meanwhile.
void PackageDownloader::storeNext() {
    if (_storedNum == _request->packIds.size()) return complete();
    const QString reason = store(_request->packIds[_storedNum++]);
    // Null means success, so an empty reason would still count as a failure.
    if (!reason.isNull()) return fail(reason);
    rt::later(_life.bind([this] { storeNext(); }));
}

QString PackageDownloader::store(int packageId) {
    const auto& store = _storage.facade().proxy<LoadProxy>()->assetManager();
    const auto bytes = store->getAsset(nameOf(packageId), group).as<rt::Bytes>();
    if (!bytes || !PackageFiles::isPackage(packageId, bytes->data)) {
        logger.error("load error:{0} is no package", {packageId});
        // Bad bytes must not stay, or the next download with the same hash would take them for a
        // finished load.
        store->removeAsset(nameOf(packageId), group);
        return LocalStorageProxy::FAIL_ERROR;
    }
    // After a failed write the asset remains, so another try with an unchanged hash can go
    // straight to storing.
    if (!_files.write(packageId, bytes->data)) {
        logger.error("load io error");
        return LocalStorageProxy::FAIL_IO_ERROR;
    }
    const qint64 size = bytes->data.size();
    const DBProxy::Records changed =
        _packages.updateDlcState(packageId, _hashes[packageId], size, _request->isUpdate,
                                 _request->courseId, _request->updateCourse);
    if (const auto db = _storage.facade().proxy<DBProxy>()) db->addToBatchSave(changed);
    store->removeAsset(nameOf(packageId), group);
    _storedBytes += size;
    return {};
}

void PackageDownloader::complete() {
    if (const auto db = _storage.facade().proxy<DBProxy>()) db->doBatchSave();
    _storage.facade().proxy<LoadProxy>()->assetManager()->removeGroup(group);
    // onComplete waits for the timer, so progress(1) below reaches the caller first. Until then
    // isRunning() is still true and start() refuses.
    rt::clock().after(1, _life, [this] {
        // Copied before stop() destroys the request. Stopping first also lets the callback start
        // the next download.
        const auto onComplete = _request->onComplete;
        stop();
        if (onComplete) onComplete(_storedBytes);
    });
    progress(1);
}

void PackageDownloader::stop() {
    _life.restart();
    if (_preloader) _preloader->dispose();
    _preloader.reset();
    _request.reset();
    _beInterrupt = false;
}

void PackageDownloader::fail(const QString& reason) {
    if (!isRunning()) return;
    const OnFail onFail = _request->onFail;
    stop();
    // Some of the packages may have been stored.
    if (const auto db = _storage.facade().proxy<DBProxy>()) db->doBatchSave();
    tell(onFail, reason);
}

void PackageDownloader::pause() {
    if (!_preloader) return;
    _beInterrupt = true;
    _preloader->pause();
}

void PackageDownloader::resume() {
    // Acts only after a pause(); without the flag a running preloader would be started a second
    // time.
    if (std::exchange(_beInterrupt, false) && _preloader) _preloader->start();
}
