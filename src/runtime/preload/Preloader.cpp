/*
 * Works through a queue of assets, one at a time. next() takes the first one and run() either ends
 * it at once, fetches it or takes it from a zip archive; the loader then calls back into finish()
 * or fail(). Both lead to end(), which reports the outcome and books the next round. _current
 * marks the asset in work and blocks a second round until it is cleared.
 */
#include "runtime/preload/Preloader.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"

namespace rt {

namespace {

const Logger& log() {
    static const Logger logger("preload");
    return logger;
}

}  // namespace

Preloader::~Preloader() {
    Preloader::stop();
}

void Preloader::add(const Asset::Ptr& asset) {
    _queue.push_back(asset);
}

void Preloader::add(const std::vector<Asset::Ptr>& assets) {
    _queue.insert(_queue.end(), assets.begin(), assets.end());
}

void Preloader::start() {
    _isWorking = true;
    // Calling start() twice does no harm: next() returns when an asset is in work or the work is
    // over.
    later(_life.bind([this] { next(); }));
}

// The asset in work still runs to its end; only the one after it is held back.
void Preloader::pause() {
    _isWorking = false;
}

// The asset in work is dropped without an event and not put back; the rest of the queue stays.
void Preloader::stop() {
    _isWorking = false;
    letGo();
    if (_current) _current->preloader = nullptr;
    _current = nullptr;
}

void Preloader::dispose() {
    stop();
    _queue.clear();
    _life.end();
    EventDispatcher::dispose();
}

void Preloader::attempt(const std::function<void()>& step) {
    try {
        step();
    } catch (const std::exception& error) {
        fail(QString::fromUtf8(error.what()));
    }
}

void Preloader::next() {
    if (!_isWorking || _current) return;
    if (_queue.empty()) {
        // Reset before the event, so that a listener can add assets and start again.
        _isWorking = false;
        _finished = 0;
        dispatchEventWith("complete");
        return;
    }
    _current = _queue.front();
    _queue.pop_front();
    _current->preloader = this;
    // The step holds its own pointer, because end() may clear _current while run() still uses the
    // asset.
    attempt([this, asset = _current] { run(asset); });
}

void Preloader::run(const Asset::Ptr& asset) {
    const bool isThere = !asset->overwrite && isAvailable(*asset);
    if (debug) log().debug((isThere ? "[hit cache] " : "[start] ") + asset->source);
    const bool isMember = !asset->zipSource.isEmpty() && !asset->zipBinaryData;
    if (isThere)
        end({"assetComplete", asset});
    else if (isMember)
        loadMember(asset);
    else
        load(asset);
}

void Preloader::load(const Asset::Ptr& asset) {
    _loader = AssetLoader::make(asset->fileType);
    if (!_loader) throw Error("no loader for the type \"" + asset->fileType + "\"");
    // Set before load(), which may complete at once when the member's bytes are there.
    _loader->_asset = asset;
    _loader->load(asset);
}

// May run twice for one asset. Without an archive it loads that first, as a separate asset, while
// _current stays the member; finish() then stores the archive and calls this again to read the
// member.
void Preloader::loadMember(const Asset::Ptr& asset) {
    if (!asset->zipArchive) asset->zipArchive = loadedArchive(*asset);
    if (asset->zipArchive) {
        asset->zipBinaryData = asset->zipArchive->read(asset->source);
        if (!asset->zipBinaryData)
            throw Error("no such file in " + publicAddress(asset->zipSource));
        return load(asset);
    }
    const QString type = asset->zipForceType.isEmpty() ? "zip" : asset->zipForceType;
    const auto archive = std::make_shared<Asset>(asset->zipSource, asset->zipSource, type,
                                                 asset->group, asset->overwrite);
    // Needed because the loader reports through its asset, and next() sets this only for queued
    // ones.
    archive->preloader = this;
    load(archive);
}

void Preloader::tell(const QString& type, int status) {
    AssetEvent event(type, _current, {}, status);
    send(event);
}

void Preloader::progress(qint64 loaded, qint64 total) {
    _current->bytesLoaded = loaded;
    _current->bytesTotal = total;
    // A listener may release the preloader or stop it, so it is kept alive and _current is checked
    // again.
    const auto self = shared_from_this();
    tell("assetProgress");
    if (_current) sendProgress();
}

void Preloader::finish(const Asset::Ptr& loaded) {
    letGo();
    attempt([this, loaded, asset = _current] {
        const bool isArchiveOfAsset = loaded != asset;
        if (isArchiveOfAsset) {
            asset->zipArchive = loaded->data.as<ZipArchive>();
            if (!asset->zipArchive) throw Error("no archive: " + publicAddress(loaded->source));
            return loadMember(asset);
        }
        // Comes before the end, so that an exception here still turns into "assetError".
        store(loaded);
        end({"assetComplete", loaded});
    });
}

void Preloader::fail(const QString& reason, const Asset::Ptr& culprit) {
    if (!_current) return;
    log().error("cannot load {0}: {1}", {publicAddress(_current->source), reason});
    end({"assetError", culprit ? culprit : _current, reason});
}

void Preloader::end(AssetEvent event) {
    // A listener may let go of this preloader.
    const auto self = shared_from_this();
    const Asset::Ptr asset = std::exchange(_current, nullptr);
    letGo();
    asset->preloader = nullptr;
    // Extracted bytes would only duplicate what the archive holds; bytes given without a zip
    // source are kept.
    if (!asset->zipSource.isEmpty()) asset->zipBinaryData.reset();
    asset->zipArchive.reset();
    ++_finished;
    if (debug && event.type() == "assetComplete") log().debug("[finish] " + asset->source);
    send(event);
    sendProgress();
    // Going through the event loop keeps a long run of cached assets from nesting ever deeper
    // calls.
    later(_life.bind([this] { next(); }));
}

void Preloader::letGo() {
    if (!_loader) return;
    // Closed at once, so it reports nothing more, though it is destroyed later.
    _loader->close();
    // Its own code may be what runs now.
    later([loader = std::exchange(_loader, nullptr)] {});
}

void Preloader::send(Event& event) {
    deliver([&] { dispatchEvent(event); });
}

void Preloader::sendProgress() {
    const bool isPartlyLoaded = _current && _current->bytesTotal > 0;
    // An unknown size, such as -1, counts as nothing loaded. With 2 assets finished, assetsLeft()
    // at 2 and half of the current one loaded, the event carries 2.5 / 4 of _pixelsToFill.
    const double part =
        isPartlyLoaded ? double(_current->bytesLoaded) / double(_current->bytesTotal) : 0;
    const int total = _finished + assetsLeft();
    Event event("preloadProgress", false, _pixelsToFill * (_finished + part) / total);
    send(event);
}

}  // namespace rt
