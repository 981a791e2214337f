/*
 * Carries out one request for packages at a time. start() splits the ids into those already stored
 * in this round and those still missing; load() fetches the missing ones, and each file that
 * arrives is checked, written and recorded before it leaves _missing. The last one to leave brings
 * on complete(), while any error ends the whole request through fail(). _request marks the running
 * download and _life carries its callbacks, so stop() drops both together. _hashes outlives a
 * failed download, which lets the next one go on with what has already come.
 */
#include "shell/core/model/packages/PackageDownloader.h"

#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/preloading/AssetType.h"
#include "runtime/base/Aside.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Logger.h"
#include "runtime/net/HttpClient.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/resources/LoadProxy.h"

#include <algorithm>

namespace {

const rt::Logger logger("LocalStorageProxy");
const QString& group = AssetsConstant::GROUP_DOWNLOAD_DLC;

/// How much of the progress loading makes up; the rest is storing.
constexpr double loadingShare = 0.9;

// Keeps the first of each id in its order: 5, 3, 5 becomes 5, 3. A repeat would otherwise add its
// size twice or be queued twice.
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

void PackageDownloader::start(Request request) {
    if (isRunning()) return tell(request.onFail, "");
    if (request.packIds.empty()) {
        if (request.onComplete) request.onComplete(0);
        return;
    }
    _request = std::make_unique<Request>(std::move(request));
    _storedBytes = 0;
    for (int id : withoutRepeats(_request->packIds)) {
        const Item item = itemOf(id);
        if (isStored(item))
            _storedBytes += _packages.checkUpdateLocalDlcSize(id);
        else
            _missing.push_back(item);
    }
    progress(0);
    // The progress callback may have stopped the download. _missing would then be empty, and
    // complete() would go on without a request.
    if (!isRunning()) return;
    if (_missing.empty())
        complete();
    else
        load();
}

PackageDownloader::Item PackageDownloader::itemOf(int packageId) {
    const QString hash = _packages.listedHash(packageId, _request->courseId);
    const bool isListed = hash != PackageState::HASH_NONE;
    // What came earlier is good only for the hash it came with. If a package came under "a1" and
    // the server now lists "b2", its entry goes and the file is fetched again.
    if (!isListed || _hashes[packageId] != hash) _hashes.erase(packageId);
    const QString name = "dlc_" + QString::number(packageId);
    const bool hasCome = _hashes.contains(packageId) && assets().isAvailable(name, group);
    return {packageId, hash,
            AssetFactory::buildAsset(_paths.packageUrl(packageId), name, AssetType::BINARY, group,
                                     !hasCome)};
}

VantuAssetManager& PackageDownloader::assets() const {
    return *_storage.facade().proxy<LoadProxy>()->assetManager();
}

bool PackageDownloader::isStored(const Item& item) const {
    // A current row alone is not enough: complete() empties _hashes, so a later request fetches
    // even an unchanged package again. The skip serves a retry, where packages stored before the
    // failure only add their size.
    return _hashes.contains(item.id) && !_packages.checkDlcNeedUpdate(item.id, _request->courseId);
}

void PackageDownloader::load() {
    const auto loader = _storage.facade().proxy<LoadProxy>();
    _preloader = std::make_shared<VantuPreloader>(loader->assetManager());
    for (const Item& item : _missing)
        _preloader->add(item.file);
    _preloader->on("assetComplete", _life, [this](const rt::Event& event) {
        loaded(dynamic_cast<const rt::AssetEvent&>(event).asset);
    });
    _preloader->on("preloadProgress", _life, [this](const rt::Event& event) {
        // The event carries percent: 50 becomes 0.45 and 100 becomes 0.9. The rest comes with the
        // last call from complete().
        progress(loadingShare * event.data.toNumber() / 100);
    });
    _preloader->on("assetError", _life, [this](const rt::Event& event) {
        const rt::Asset::Ptr& file = dynamic_cast<const rt::AssetEvent&>(event).asset;
        logger.error("load error:" + rt::publicAddress(file->source));
        // The school may have replaced the package since its list was fetched.
        _packages.setCourseDlcDirty(_request->courseId, true);
        fail(LocalStorageProxy::FAIL_ERROR);
    });
    // During a pause the preloader is only made ready; resume() starts it.
    if (!_beInterrupt) _preloader->start();
}

void PackageDownloader::loaded(const rt::Asset::Ptr& file) {
    // A copy, because store() erases the entry from _missing. The search finds one, since the
    // preloader was given only files from that list.
    const Item item = *std::ranges::find(_missing, file, &Item::file);
    // Noted before the check and the write. If writing fails, the file is still in its group, and
    // the next download can use it without fetching it again.
    _hashes[item.id] = item.hash;
    const auto bytes = assets().getAsset(file->libraryName, group).as<rt::Bytes>();
    const QByteArray content = bytes ? bytes->data : QByteArray();
    rt::askAside([id = item.id, content] { return PackageFiles::isPackage(id, content); }, _life,
                 [=, this](bool isPackage) { isPackage ? store(item, content) : reject(item); });
}

void PackageDownloader::reject(const Item& item) {
    logger.error("load error:{0} is no package", {item.id});
    // Without this the next itemOf() would find the file under its noted hash and take the same
    // bad bytes again.
    assets().removeAsset(item.file->libraryName, group);
    fail(LocalStorageProxy::FAIL_ERROR);
}

void PackageDownloader::store(const Item& item, const QByteArray& content) {
    // The file comes before the row, so that no row tells of a package that could not be written.
    if (!_files.write(item.id, content)) {
        logger.error("load io error");
        return fail(LocalStorageProxy::FAIL_IO_ERROR);
    }
    record(item, content.size());
    assets().removeAsset(item.file->libraryName, group);
    std::erase_if(_missing, [&](const Item& other) { return other.id == item.id; });
    if (_missing.empty()) complete();
}

void PackageDownloader::record(const Item& item, qint64 size) {
    const DBProxy::Records changed = _packages.updateDlcState(
        item.id, item.hash, size, _request->isUpdate, _request->courseId, _request->updateCourse);
    if (const auto db = _storage.facade().proxy<DBProxy>()) db->addToBatchSave(changed);
    _storedBytes += size;
}

void PackageDownloader::complete() {
    _hashes.clear();
    assets().removeGroup(group);
    // The end is reported a moment later, and until then isRunning() stays true. onComplete is
    // copied out and called after stop(), so it may start the next download.
    rt::clock().after(1, _life, [this] {
        const auto onComplete = _request->onComplete;
        stop();
        if (onComplete) onComplete(_storedBytes);
    });
    // Stays last, because the callback may call stop(), and _request is gone after that.
    progress(1);
}

void PackageDownloader::progress(double ratio) const {
    // Called through a copy: a callback that stops the download destroys the request that holds
    // it.
    if (const auto call = _request->onProgress) call(ratio);
}

void PackageDownloader::stop() {
    if (!isRunning()) return;
    _life.restart();
    if (_preloader) _preloader->dispose();
    _preloader.reset();
    _request.reset();
    _missing.clear();
    // Also when not all have come.
    if (const auto db = _storage.facade().proxy<DBProxy>()) db->doBatchSave();
}

void PackageDownloader::fail(const QString& reason) {
    if (!isRunning()) return;
    // Copied before stop() frees the request; called after it, so that the callback may start
    // anew.
    const OnFail onFail = _request->onFail;
    stop();
    tell(onFail, reason);
}

void PackageDownloader::pause() {
    _beInterrupt = true;
    if (_preloader) _preloader->pause();
}

void PackageDownloader::resume() {
    // The flag is cleared even when nothing is loading. A resume() without a pause before it does
    // not start the preloader a second time.
    if (std::exchange(_beInterrupt, false) && _preloader) _preloader->start();
}
