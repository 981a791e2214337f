/*
 * Builds a bundle from loaded records, hands out its objects by name and takes everything back
 * when its last user leaves. The factory links the bundle to the sound, cache and store plugins,
 * registerAssets fills the table of objects, and buildUI passes that table on to a component
 * factory. The links are weak, so a bundle kept somewhere does not keep the plugins alive.
 */
#include "orvel/plugins/asset/AssetBundle.h"

#include "orvel/core/OrvelEntity.h"
#include "orvel/core/OrvelPluginNamesConst.h"
#include "orvel/plugins/asset/AssetsManagerPlugin.h"
#include "orvel/plugins/cache/ObjectCachePoolPlugin.h"
#include "orvel/plugins/sound/SoundManagerPlugin.h"
#include "plumo/SUComponentFactory.h"

namespace orvel {

namespace {

/// The app may be half way through its end.
template <class Plugin>
std::shared_ptr<Plugin> living(const std::weak_ptr<Plugin>& known) {
    // A plugin that still exists but is no longer inited counts as gone.
    const auto plugin = known.lock();
    return plugin && plugin->isInited() ? plugin : nullptr;
}

}  // namespace

AssetBundle::Ptr AssetBundleFactory::createAssetBundle(const OrvelEntity& app,
                                                       const QString& groupName,
                                                       const AssetBundle::Assets& assets,
                                                       rt::XmlElement::Ptr uiConfigXML,
                                                       const QString& cachedGroupName) {
    const auto bundle = std::make_shared<AssetBundle>();
    bundle->_groupName = groupName;
    bundle->_cacheGroup = cachedGroupName;
    bundle->_layout = std::move(uiConfigXML);
    // The sound link must be set before registerAssets, which otherwise stores the bare rt::Sound
    // instead of a SoundObject.
    bundle->_sounds = rt::shared(app.getPlugin(SOUND_MANAGER_PLG));
    bundle->_cache = rt::shared(app.getPlugin(OBJECT_CACHE_POOL_PLG));
    bundle->_store = rt::shared(app.getPlugin(ASSETS_MANAGER_PLG));
    bundle->registerAssets(assets);
    if (!cachedGroupName.isEmpty())
        bundle->_cache.lock()->cacheObject(groupName, bundle, cachedGroupName);
    return bundle;
}

rt::Value AssetBundle::getAssetData(const QString& libraryName) const {
    const auto found = _objects.find(libraryName);
    return found == _objects.end() ? rt::Value() : found->second;
}

void AssetBundle::registerAssets(const Assets& assets) {
    const auto sounds = living(_sounds);
    // Goes from back to front and overwrites, so of two records with one name the first is written
    // last and stays. A record without data leaves an earlier object in place.
    for (const rt::Asset::Ptr& asset : Assets(assets.rbegin(), assets.rend())) {
        const QString& name = asset->libraryName;
        if (const auto sound = asset->data.as<rt::Sound>(); sound && sounds)
            _objects[name] = sounds->addSound(sound, name, _groupName);
        else if (!asset->data.isNone())
            _objects[name] = asset->data;
    }
}

void AssetBundle::buildUI(plumo::SUComponentFactory& factory) const {
    if (_layout) factory.parseCfg(_layout);
    // Sounds are no parts of a component, so they are left out and reached through getAssetData.
    for (const auto& [name, object] : _objects)
        if (!object.as<SoundObject>()) factory.registerAssets(name, object);
}

// At zero the count stays there and release runs, even if it was zero before.
void AssetBundle::subReferecne() {
    if (_references > 0) --_references;
    if (_references == 0) release();
}

void AssetBundle::release() {
    // Clearing the cache may drop the last owner, so the bundle holds itself until the end.
    const auto held = shared_from_this();
    // Emptying the links makes a second release harmless: it finds no plugins and returns before
    // it removes a group that may have been loaded anew.
    const auto cache = living(std::exchange(_cache, {}));
    const auto sounds = living(std::exchange(_sounds, {}));
    const auto store = living(std::exchange(_store, {}));
    if (!_cacheGroup.isEmpty()) {
        if (!cache) return;
        cache->clearCachedObject(_groupName, _cacheGroup);
    }
    _layout.reset();
    if (!sounds) return;
    sounds->removeSoundByGroup(_groupName);
    if (store) store->removeGroup(_groupName);
}

}  // namespace orvel
