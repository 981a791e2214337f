#pragma once

#include "objutil/Promise.h"
#include "orvel/core/OrvelEntity.h"
#include "orvel/data/SceneData.h"
#include "orvel/plugins/behavior/BehaviorPlugin.h"
#include "runtime/display/Sprite.h"
#include "runtime/display/TouchLock.h"

namespace orvel {

/// Holds the scenes of the book and switches between them, one switch at a time. Pages only read
/// from it: they ask for a switch through the scene helper. What is not there is null.
class SceneManagerPlugin : public BehaviorPlugin {
public:
    /// Numbers and links the scenes; one that is on show is destroyed. Throws Error before init().
    void setSceneDatas(const SceneDatas& sceneDatas, const SceneGroupDatas& groups = {});
    const SceneDatas& sceneDatas() const { return _scenes; }
    const SceneGroupDatas& sceneGroupDatas() const { return _groups; }
    int sceneLength() const { return int(_scenes.size()); }
    bool isValidSceneIndex(int index) const { return index >= 0 && index < sceneLength(); }

    SceneData* getSceneDataByIndex(int index) const;
    // The first that fits.
    SceneData* getSceneDataByTid(const QString& tid) const;
    SceneData* getSceneDataByTag(const QString& tag) const;
    SceneGroupData* getSceneGroupDataByGroupName(const QString& name) const;

    /// -1 before the first scene. It changes just before the old scene exits.
    int curSceneIndex() const { return _currentIndex; }
    SceneData* curSceneData() const { return getSceneDataByIndex(_currentIndex); }
    /// The one that was on show before.
    int lastSceneIndex() const { return _lastIndex; }
    SceneData* lastSceneData() const { return getSceneDataByIndex(_lastIndex); }
    bool hasNextScene() const { return _currentIndex < sceneLength() - 1; }
    bool hasPreScene() const { return _currentIndex > 0; }
    /// It changes at the end of a switch.
    OrvelEntity* curSceneEntity() const { return _current.get(); }

    /// Ignored during a switch, for the current scene and for an index of none. Without entry data
    /// the target gets the exit data of the current scene. A middleware or a load that fails leaves
    /// all as it was; what a scene throws on the way is announced as "appSceneLoadError".
    void gotoScene(int index, const rt::Value& entryData = nullptr);
    void gotoNextScene(const rt::Value& entryData = nullptr) {
        gotoScene(_currentIndex + 1, entryData);
    }
    void gotoPreScene(const rt::Value& entryData = nullptr) {
        gotoScene(_currentIndex - 1, entryData);
    }
    bool isSwitchSceneLocking() const { return _lock.isHeld(); }

protected:
    void onInit() override;
    void onActive() override;
    void onDeactive() override;
    void onDestroy() override;

private:
    // The steps of a switch.
    objutil::Promise runMiddleware(SceneData& target, const rt::Value& entryData);
    objutil::Promise entityOf(const SceneData::Ptr& target);
    void switchOver(int index, const OrvelEntity::Ptr& entity);
    objutil::Promise playSceneSwitchTransition();
    void putAwayOldScene();
    void finishSwitch();
    void failSwitch(const rt::Value& reason);

    void destroyScenes();
    void announce(const QString& event, SceneData* scene);

    SceneDatas _scenes;
    SceneGroupDatas _groups;
    int _currentIndex = -1;
    int _lastIndex = -1;
    OrvelEntity::Ptr _current;
    /// From when it is at hand to the end of the switch.
    OrvelEntity::Ptr _target;
    SceneLoaderPlugin* _loader = nullptr;
    SceneDestroyStrategyPlugin* _destroyStrategy = nullptr;
    SceneMiddleWareBehaviorManagerPlugin* _middleware = nullptr;
    rt::Sprite::Ptr _sceneLayer;
    rt::TouchLock _lock;
    rt::Lifetime _switch;
};

using ISceneDataManagerPlugin = SceneManagerPlugin;

}  // namespace orvel
