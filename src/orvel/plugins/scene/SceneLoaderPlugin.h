#pragma once

#include "orvel/plugins/behavior/BehaviorPlugin.h"
#include "orvel/plugins/scene/SceneLoader.h"

#include <deque>

namespace orvel {

/// Loads scenes one after the other, and tells of each load on the bus.
class SceneLoaderPlugin : public BehaviorPlugin {
public:
    /// Gives the scene's entity, cached and not yet initialised. A load of that scene that has not
    /// begun is shared; the cache is not asked.
    objutil::Promise loadScene(const SceneData::Ptr& sceneData, bool isRunInBackground = false);
    bool isLoading() const { return _running != nullptr; }

    /// A file of the book's zip that no loader takes; nothing when it is missing or damaged.
    std::optional<QByteArray> readContent(const QString& name) const;

    /// The content of the book. It is closed with the plugin.
    std::shared_ptr<rt::ZipArchive> sceneDlcZip;

protected:
    void onInit() override;
    void onDestroy() override;

private:
    SceneLoader::Ptr jobFor(const SceneData::Ptr& sceneData);
    void startNext();
    void onLoaded();
    void onFailed();
    SceneLoader::Ptr endJob();
    /// A listener may end the app; after that nothing is told.
    void announce(const QString& event, const rt::Value& data);

    std::deque<SceneLoader::Ptr> _waiting;
    SceneLoader::Ptr _running;
    bool _hasLoadedAny = false;
};

}  // namespace orvel
