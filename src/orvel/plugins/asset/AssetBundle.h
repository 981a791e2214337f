#pragma once

#include "runtime/base/Xml.h"
#include "runtime/preload/Asset.h"

#include <map>
#include <vector>

namespace plumo {
class SUComponentFactory;
}

namespace orvel {

class AssetsManagerPlugin;
class ObjectCachePoolPlugin;
class OrvelEntity;
class SoundManagerPlugin;

/// The objects of one group of the asset store, with the layout if they are a theme's. It counts
/// its users, and when the last lets go, the group, its sounds and its place in the cache go too.
/// Merely being dropped releases nothing.
class AssetBundle : public rt::SharedObject {
public:
    using Ptr = std::shared_ptr<AssetBundle>;
    using Assets = std::vector<rt::Asset::Ptr>;

    const QString& groupName() const { return _groupName; }
    /// A sound is a SoundObject; undefined when there is none.
    rt::Value getAssetData(const QString& libraryName) const;
    /// Of two records of one name the first counts; a later call replaces it.
    void registerAssets(const Assets& assets);
    /// Teaches the factory the layout, the atlases and the skeletons.
    void buildUI(plumo::SUComponentFactory& factory) const;

    void addReference() { ++_references; }
    /// Also releases a bundle that nobody has referenced.
    void subReferecne();
    /// For one who only kept it for others: it stays, even if nobody has come.
    void returnReference() { --_references; }
    int referenceCount() const { return _references; }
    bool hasAnyReference() const { return _references > 0; }

private:
    friend struct AssetBundleFactory;
    void release();

    QString _groupName;
    QString _cacheGroup;
    rt::XmlElement::Ptr _layout;
    std::map<QString, rt::Value> _objects;
    int _references = 0;
    std::weak_ptr<SoundManagerPlugin> _sounds;
    std::weak_ptr<ObjectCachePoolPlugin> _cache;
    std::weak_ptr<AssetsManagerPlugin> _store;
};

using IAssetBundle = AssetBundle;

struct AssetBundleFactory {
    /// With a cache group, it is found there by its own group's name.
    static AssetBundle::Ptr createAssetBundle(const OrvelEntity& app, const QString& groupName,
                                              const AssetBundle::Assets& assets,
                                              rt::XmlElement::Ptr uiConfigXML = nullptr,
                                              const QString& cachedGroupName = {});
};

}  // namespace orvel
