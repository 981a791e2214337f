#pragma once

#include "objutil/Promise.h"
#include "orvel/data/SceneData.h"
#include "orvel/plugins/asset/AssetBundle.h"
#include "orvel/plugins/behavior/AppPlugins.h"

namespace orvel {

/// The data of the events about a load.
struct SceneLoadInfo : rt::SharedObject {
    using Ptr = std::shared_ptr<SceneLoadInfo>;

    SceneData::Ptr sceneData;
    /// Nobody waits for it.
    bool isRunInBackground = false;
    bool isFirstLoadScene = false;
    /// Null for a module without a layout.
    AssetBundle::Ptr plumoUIAssetBundle;
    /// The unit's background, when it is new, and the media of the page.
    AssetBundle::Assets dynamicCommonContentAssets, dynamicContentAssets;
    /// Null for a scene without a page.
    AssetBundle::Ptr dynamicAssetBundle;
    qint64 starloadTimestamp = 0;
    qint64 loadingTime = 0;  // ms
};

/// Loads the theme and the media of one scene, makes its entity and caches that.
class SceneLoader : public rt::SharedObject, private AppPlugins {
public:
    using Ptr = std::shared_ptr<SceneLoader>;

    /// Without the book's zip at hand, that is loaded as it is needed.
    SceneLoader(SceneLoadInfo::Ptr info, OrvelEntity& app,
                std::shared_ptr<rt::ZipArchive> sceneDlcZip);

    /// What a file of the content is called inside the book's zip.
    static QString memberOf(const QString& zipName, const QString& url);

    void load();
    /// Gives the entity, not yet initialised.
    const objutil::Promise& promise() const { return _outcome.promise; }
    /// Nothing more happens.
    void clear();

    const SceneLoadInfo::Ptr loadInfo;
    /// Why it failed.
    rt::Value failure;

private:
    objutil::Promise loadTheme();
    void holdTheme(const AssetBundle::Ptr& theme);
    objutil::Promise loadContent();
    rt::Asset::Ptr contentRecord(const QString& name, const QString& group) const;
    rt::Asset::Ptr zipMemberRecord(const QString& url, const QString& name,
                                   const QString& group) const;
    void bundleContent();
    void makeEntity();

    OrvelEntity& _app;
    std::shared_ptr<rt::ZipArchive> _zip;
    const objutil::Deferred _outcome = objutil::Promise::deferred();
    rt::Lifetime _life;
};

}  // namespace orvel
