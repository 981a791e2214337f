/*
 * Keeps track of covers while a queue loads them into the shell's asset store. A key waits in
 * _loading until the queue reports its target, then moves to _loaded or, unless it may be asked
 * for again, to _failed. The textures themselves are looked up in the store each time.
 */
#include "shell/lists/CoverCache.h"

#include "shell/core/KidoraFacade.h"
#include "shell/core/model/resources/LoadProxy.h"

namespace {

VantuAssetManager& store() {
    return *KidoraFacade::getInstance().proxy<LoadProxy>()->assetManager();
}

}  // namespace

CoverCache::CoverCache(std::shared_ptr<CoverLoadQueue> queue, Options options)
    : _queue(std::move(queue)), _options(std::move(options)) {
    _queue->on(CoverLoadQueue::EVT_LOAD_COMPLETE, _life,
               [this](const rt::Event& event) { ended(event.data); });
    _queue->onFail = _life.bind([this](const rt::Value& target) { ended(target); });
}

CoverCache::~CoverCache() {
    _queue->destroy();
}

rt::Texture::Ptr CoverCache::find(const QString& key) const {
    const QString name = _options.prefix + key;
    if (!store().isAvailable(name, _options.group)) return nullptr;
    return store().getTexture(name, _options.group);
}

rt::Texture::Ptr CoverCache::get(const QString& key, const rt::Value& target) {
    const bool isWanted = !find(key) && !_loading.contains(key) && !_failed.contains(key);
    if (isWanted) {
        // Noted before the queue starts, so that ended() finds the entry even if the report comes
        // at once.
        _loading[key] = target;
        _queue->loadTarget(target);
    }
    return find(key);
}

void CoverCache::ended(const rt::Value& target) {
    // The queue reports targets, not keys. A target that clear() has forgotten is not found and is
    // ignored.
    const auto load =
        std::ranges::find_if(_loading, [&](const auto& entry) { return entry.second == target; });
    if (load == _loading.end()) return;
    const QString key = _loading.extract(load).key();
    // Success and failure both arrive here; the store tells them apart.
    const rt::Texture::Ptr cover = find(key);
    if (!cover) {
        if (!_options.asksAgain) _failed += key;
        return;
    }
    _loaded += key;
    if (onLoaded) onLoaded(key, cover);
}

void CoverCache::keepOnly(const QStringList& keys) {
    // Walks a copy, because _loaded shrinks inside the loop.
    for (const QString& key : QSet(_loaded)) {
        if (keys.contains(key)) continue;
        store().removeAsset(_options.prefix + key, _options.group);
        _loaded -= key;
    }
}

void CoverCache::clear() {
    _queue->clean();
    _loading.clear();
    keepOnly({});
}
