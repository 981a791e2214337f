/*
 * Works through a queue of load requests, one at a time, with a new preloader for each on the
 * shared store. load() queues, startNext() takes the front request, and each request ends in
 * finish(), which tells the owner and starts the next. A set _preloader means busy and a set
 * _current means that a request can still be paused or dropped; the two differ while an owner's
 * callback runs.
 */
#include "clientlib/preloading/LoadDelegate.h"

#include "clientlib/utils/ResUtil.h"
#include "runtime/base/Error.h"
#include "runtime/net/HttpClient.h"

namespace {

VantuAssetManager::Ptr makeStore() {
    VantuAssetManager::RegisterExtendWorkers();
    const auto store = std::make_shared<VantuAssetManager>(ResUtil::scaleFactor());
    store->useATFTexture = ResUtil::useATFTexture;
    return store;
}

/// Each asset once, at its first place.
LoadDelegate::Assets withoutDuplicates(const LoadDelegate::Assets& assets) {
    // Compares each asset with those kept so far, by isEqual() and not by pointer, so the order of
    // the first occurrences stays.
    LoadDelegate::Assets unique;
    for (const rt::Asset::Ptr& asset : assets) {
        const bool isKnown = std::ranges::any_of(
            unique, [&](const rt::Asset::Ptr& other) { return other->isEqual(*asset); });
        if (!isKnown) unique.push_back(asset);
    }
    return unique;
}

}  // namespace

LoadDelegate::LoadDelegate(VantuAssetManager::Ptr assetManager, const rt::Logger& logger)
    : _assetManager(assetManager ? std::move(assetManager) : makeStore()), _logger(logger) {}

void LoadDelegate::loadRes(const rt::Asset::Ptr& asset, OnFinish onFinish, OnProgress onProgress,
                           OnFail onFail, bool errorExit) {
    loadResList({asset}, std::move(onFinish), std::move(onProgress), std::move(onFail), errorExit);
}

void LoadDelegate::loadResList(const Assets& assets, OnFinish onFinish, OnProgress onProgress,
                               OnFail onFail, bool errorExit) {
    load({assets, std::move(onFinish), std::move(onProgress), std::move(onFail), errorExit});
}

void LoadDelegate::load(Request request) {
    if (!request.onFinish) return;
    request.assets = withoutDuplicates(request.assets);
    _waiting.push_back(std::move(request));
    // Logged before startNext(), which may move this request out of the queue.
    for (const rt::Asset::Ptr& asset : _waiting.back().assets)
        _logger.debug("load asset: {0} {1} on group {2}",
                      {asset->libraryName, rt::publicAddress(asset->source), asset->group});
    startNext();
}

void LoadDelegate::startNext() {
    if (_preloader || _waiting.empty()) return;
    _current = std::move(_waiting.front());
    _waiting.pop_front();
    _preloader = std::make_shared<VantuPreloader>(_assetManager);
    // Nothing would ever report completion for an empty request, so it finishes at once, but still
    // through finish() and in its turn.
    if (_current->assets.empty()) return finish(_current->onFinish);

    _preloader->on("complete", _life, [this] { allTried(); });
    _preloader->on("preloadProgress", _life, [this](const rt::Event& event) {
        // The copy keeps the function alive when the callback drops its own request and so resets
        // _current.
        if (const OnProgress tell = _current->onProgress) tell(event.data.toNumber());
    });
    _preloader->on("assetError", _life, [this](const rt::Event& event) {
        assetFailed(dynamic_cast<const rt::AssetEvent&>(event).asset);
    });
    _preloader->add(_current->assets);
    _preloader->start();
}

void LoadDelegate::allTried() {
    // Copied because the hook may call goOn directly, and finish() then destroys the request while
    // the hook still runs.
    const auto hold = _current->beforeFinish;
    if (!hold) return finish(_current->onFinish);
    // goOn is bound to _held, which finish() resets, so it lasts no longer than the request.
    hold(_held.emplace().bind([this] { finish(_current->onFinish); }));
}

void LoadDelegate::assetFailed(const rt::Asset::Ptr& asset) {
    _logger.error("load error:" + rt::publicAddress(asset->source));
    // Holds copies, since finish() clears _current before it calls this.
    const auto tell = [asset, onFail = _current->onFail] {
        if (onFail) onFail(asset);
    };
    if (_current->errorExit)
        finish(tell);
    else
        tell();
}

// The call is taken by value because callers pass a member of _current, which the first step
// destroys. _current goes before the call, so an owner that stops or pauses from its callback
// finds nothing in progress. _preloader goes after it, so a load() made there only queues, and
// startNext() below picks it up.
void LoadDelegate::finish(std::function<void()> tell) {
    _current.reset();
    _held.reset();
    _preloader->dispose();
    if (tell) rt::deliver(tell);
    _preloader.reset();
    startNext();
}

void LoadDelegate::pause() {
    if (!_current || !_preloader->isWorking()) return;
    _logger.info("loader is working with {0} assets left, now pause", {_preloader->assetsLeft()});
    _preloader->pause();
}

void LoadDelegate::resume() {
    // While _held is set every asset was tried and only goOn is awaited, so there is nothing to
    // restart.
    if (!_current || _held || _preloader->isWorking()) return;
    // Also when none is left: the last file may have come during the pause.
    _logger.info("loader is working with {0} assets left, now resume", {_preloader->assetsLeft()});
    _preloader->start();
}

void LoadDelegate::stopCurtLoad() {
    if (_current) finish(_current->onDrop);
}

// Ends at most one request per call: the one in progress if it matches, else the first match in
// the queue.
void LoadDelegate::drop(const void* owner) {
    if (_current && _current->owner == owner) return stopCurtLoad();
    const auto found = std::ranges::find(_waiting, owner, &Request::owner);
    if (found == _waiting.end()) return;
    // Copied and erased before the call, as onDrop may itself change the queue.
    const std::function<void()> tell = found->onDrop;
    _waiting.erase(found);
    if (tell) rt::deliver(tell);
}

void LoadDelegate::stopAndCleanAll() {
    // Emptied first; otherwise ending the current request would start the next one in the queue.
    // Requests that the onDrop calls add are kept.
    const std::deque<Request> dropped = std::exchange(_waiting, {});
    stopCurtLoad();
    for (const Request& request : dropped)
        if (request.onDrop) rt::deliver(request.onDrop);
}
