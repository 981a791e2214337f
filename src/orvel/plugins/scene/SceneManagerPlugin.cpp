/*
 * Keeps the book's scenes in order and switches between them. A switch is a promise chain:
 * middleware, entity from the cache or the loader, hooks of both scenes, transition, and the old
 * scene's return to the cache. _lock is held from gotoScene() until the chain finishes or fails,
 * and keeps a second switch out. From switchOver() to finishSwitch(), _current is still the old
 * scene and _target the new one, while the indexes already point to the new one. The chain is
 * bound to _switch, so destroyScenes() can drop it midway.
 */
#include "orvel/plugins/scene/SceneManagerPlugin.h"

#include "objutil/NextTurn.h"
#include "orvel/events/OrvelEventNamesConst.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/plugins/cache/ObjectCachePoolPlugin.h"
#include "orvel/plugins/event/EventEmitterPlugin.h"
#include "orvel/plugins/log/LoggerPlugin.h"
#include "orvel/plugins/scene/SceneDestroyStrategyPlugin.h"
#include "orvel/plugins/scene/SceneLoaderPlugin.h"
#include "orvel/plugins/scene/SceneMiddleWareBehaviorManagerPlugin.h"
#include "orvel/plugins/transition/SwitchTransitionPlugin.h"
#include "orvel/plugins/view/ViewPlugins.h"
#include "runtime/base/Error.h"

namespace orvel {

using objutil::Promise;
using rt::Value;

namespace {

// An empty text finds nothing, even if a record has an empty field.
template <class Record>
Record* firstWith(const std::vector<std::shared_ptr<Record>>& records, QString Record::*field,
                  const QString& text) {
    const auto found = std::ranges::find(records, text, field);
    return text.isEmpty() || found == records.end() ? nullptr : found->get();
}

BehaviorPlugin& behaviorOf(const OrvelEntity::Ptr& scene) {
    return *scene->getPlugin(BEHAVIOR_PLG);
}

rt::DisplayObject::Ptr viewOf(const OrvelEntity::Ptr& scene) {
    return scene->getPlugin(VIEW_PLG)->view();
}

/// A scene may quit the book in any of its hooks; the steps after that are left out.
void inTurn(const rt::Lifetime& life, std::initializer_list<std::function<void()>> steps) {
    const rt::Lifetime::Token token = life.token();
    for (const auto& step : steps)
        if (!token.expired()) step();
}

}  // namespace

void SceneManagerPlugin::setSceneDatas(const SceneDatas& sceneDatas,
                                       const SceneGroupDatas& groups) {
    if (!isInited()) throw rt::Error("u need call the method after inited.");
    // Compares the pointers in their order, not the contents of the scenes. The same list changes
    // nothing, and the groups passed with it are not taken over.
    if (sceneDatas == _scenes) return;
    destroyScenes();
    // The cached scenes still know these, until they hear of the change.
    const auto former =
        std::pair(std::exchange(_scenes, sceneDatas), std::exchange(_groups, groups));
    for (int i = 0; i < sceneLength(); ++i) {
        SceneData& scene = *getSceneDataByIndex(i);
        scene.index = i;
        scene.totalCount = sceneLength();
        // The getter gives null outside the list, which ends the chain on both sides: of three
        // scenes, the first has no previous and the last no next.
        scene.preSceneData = getSceneDataByIndex(i - 1);
        scene.nextSceneData = getSceneDataByIndex(i + 1);
    }
    // Reset before the event, so that its listeners see no current scene and scene 0 can be
    // entered again.
    _currentIndex = _lastIndex = -1;
    mAppEventEmitterPlugin->emitEvent(
        SCENE_DATAS_CHANGED, Value::list(std::vector<Value>(_scenes.begin(), _scenes.end())));
}

SceneData* SceneManagerPlugin::getSceneDataByIndex(int index) const {
    return isValidSceneIndex(index) ? _scenes[size_t(index)].get() : nullptr;
}

SceneData* SceneManagerPlugin::getSceneDataByTid(const QString& tid) const {
    return firstWith(_scenes, &SceneData::tid, tid);
}

SceneData* SceneManagerPlugin::getSceneDataByTag(const QString& tag) const {
    return firstWith(_scenes, &SceneData::tag, tag);
}

SceneGroupData* SceneManagerPlugin::getSceneGroupDataByGroupName(const QString& name) const {
    return firstWith(_groups, &SceneGroupData::name, name);
}

void SceneManagerPlugin::gotoScene(int index, const Value& entryData) {
    // The range check also makes gotoNextScene() on the last scene and gotoPreScene() on the first
    // do nothing.
    if (!isInited() || isSwitchSceneLocking() || index == _currentIndex ||
        !isValidSceneIndex(index))
        return;
    const SceneData::Ptr target = _scenes[size_t(index)];
    // Read before the switch begins, because putAwayOldScene() wipes the exit data. Entry data
    // that converts to false counts as not given.
    const Value leftBehind = curSceneData() ? curSceneData()->exitData : nullptr;
    const Value given = entryData.toFlag() ? entryData : leftBehind;

    // Taken before the first step, so a call of gotoScene() during the middleware or the load is
    // already ignored.
    _lock = rt::TouchLock(_sceneLayer);
    Promise::resolve()
        .then(_switch, [=, this] { return runMiddleware(*target, given); })
        .then(_switch, [=, this] { return entityOf(target); })
        .then(_switch,
              [=, this](const Value& entity) {
                  switchOver(index, entity.as<OrvelEntity>());
                  // In the same turn, or a frame would show the new page on top of the old one.
                  return playSceneSwitchTransition();
              })
        .then(_switch, [this] { finishSwitch(); })
        .caught(_switch, [this](const Value& reason) { failSwitch(reason); });
    // Comes last: a listener that ends the app drops the chain above, and nothing here runs after
    // it.
    announce(APP_SCENE_CHANGING, target.get());
}

// With a middleware plugin the entry data is passed to it and not written here; without one it
// goes straight into the target.
Promise SceneManagerPlugin::runMiddleware(SceneData& target, const Value& entryData) {
    if (_middleware)
        return _middleware->executeSceneTransitionMiddleWare(curSceneData(), &target, entryData);
    target.entryData = entryData;
    return Promise::resolve();
}

Promise SceneManagerPlugin::entityOf(const SceneData::Ptr& target) {
    const auto cached =
        mObjectCachePoolPlugin->getCachedObject(target->rid, CACHE_GROUP_SCENE_ENTITY);
    if (!cached) return _loader->loadScene(target);
    // The scene may have been marked when it was put away. Without the mark and outside the pool,
    // it is out of the destroy strategy's reach while it is being shown.
    _destroyStrategy->clearMarkAsDeadMan(target->rid);
    mObjectCachePoolPlugin->clearCachedObject(target->rid, CACHE_GROUP_SCENE_ENTITY);
    // Set this early because the pool no longer holds the entity: if the switch is dropped now,
    // destroyScenes() still finds it. A loaded entity stays in the pool until switchOver().
    _target = std::static_pointer_cast<OrvelEntity>(cached);
    return Promise::resolve(cached);
}

void SceneManagerPlugin::switchOver(int index, const OrvelEntity::Ptr& entity) {
    // The indexes move first, so the old scene's exit() and the ready event already see the new
    // scene as current. From scene 2 to 3 this gives last 2 and current 3; the first switch leaves
    // last at -1.
    _lastIndex = std::exchange(_currentIndex, index);
    mObjectCachePoolPlugin->clearCachedObject(entity->rid(), CACHE_GROUP_SCENE_ENTITY);
    _target = entity;
    inTurn(_switch, {
                        [&] {
                            if (_current) behaviorOf(_current).exit();
                        },
                        [&] { announce(APP_SCENE_CHANGE_READY, curSceneData()); },
                        [&] { entity->init(); },
                        [&] { behaviorOf(entity).ready(); },
                        [&] { _sceneLayer->addChild(viewOf(entity)); },
                        [&] { behaviorOf(entity).enter(); },
                        [&] {
                            // If the app is not active now, onActive() does this later, as it
                            // covers _target too.
                            if (isActived()) entity->active();
                        },
                    });
}

// Without a transition plugin, or for the first scene, which has nothing to replace, the switch
// goes on at once.
Promise SceneManagerPlugin::playSceneSwitchTransition() {
    SwitchTransitionPlugin* transition = mSceneSwitchTransitionPlugin;
    if (!transition || !_current) return Promise::resolve();
    // Settled by the complete callback alone, so the switch stays locked until the transition
    // reports its end.
    const objutil::Deferred played = Promise::deferred();
    // Both callbacks are bound to _switch, because the tween may outlast a switch that
    // destroyScenes() has dropped, when _current is already null.
    transition->onSwitchTransitionTweenPlayCallback = _switch.bind(
        [this] { mAppEventEmitterPlugin->emitEvent(APP_SCENE_SWITCH_TRANSITION_PLAY); });
    transition->onSwitchTransitionTweenCompleteCallback = _switch.bind([this, played] {
        viewOf(_current)->removeFromParent();
        played.resolve({});
        mAppEventEmitterPlugin->emitEvent(APP_SCENE_SWITCH_TRANSITION_COMPLETE);
    });
    transition->play(viewOf(_current), viewOf(_target), _lastIndex, _currentIndex);
    return played.promise;
}

void SceneManagerPlugin::putAwayOldScene() {
    // A copy, since the last step empties _current and a hook that quits the book does so too.
    const OrvelEntity::Ptr old = _current;
    inTurn(_switch,
           {
               [&] { viewOf(old)->removeFromParent(); },
               [&] { old->deactive(); },
               [&] { behaviorOf(old).exitTransitionDidFinish(); },
               [&] { behaviorOf(old).reset(); },
               [&] {
                   // A preload that came too late may have left an unused twin there.
                   mObjectCachePoolPlugin->clearCachedObject(old->rid(), CACHE_GROUP_SCENE_ENTITY);
                   // Kept under its rid, where entityOf() finds it when the reader comes back to
                   // this scene.
                   mObjectCachePoolPlugin->cacheObject(old->rid(), old, CACHE_GROUP_SCENE_ENTITY);
                   // Emptied together with the handover: from here the entity belongs to the
                   // cache, and destroyScenes() must not destroy it as the current scene.
                   _destroyStrategy->markAsDeadMan(std::exchange(_current, nullptr));
                   // The indexes moved in switchOver(), so the last scene is the one just put
                   // away. The target received its exit data at the start of the switch.
                   lastSceneData()->entryData = lastSceneData()->exitData = nullptr;
               },
           });
}

void SceneManagerPlugin::finishSwitch() {
    inTurn(_switch, {
                        [&] {
                            // Null for the first scene, which has no predecessor to put away.
                            if (_current) putAwayOldScene();
                        },
                        [&] { behaviorOf(_target).enterTransitionDidFinish(); },
                        [&] {
                            _current = std::exchange(_target, nullptr);
                            // Released before the event, so that a listener may ask for the next
                            // switch right away.
                            _lock.release();
                            announce(APP_SCENE_CHANGE_COMPLETED, curSceneData());
                        },
                    });
}

// After a failed middleware or load, _target is null and the indexes have not moved, so releasing
// the lock is enough to stay on the old scene. The error event is then left out here; a failed
// load has already been announced by the loader plugin.
void SceneManagerPlugin::failSwitch(const Value& reason) {
    _lock.release();
    const QString line = "Scene Transition Error " + objutil::messageOf(reason);
    if (const auto thrown = reason.as<objutil::ThrownError>()) {
        mAppLoggerPlugin->error(line);
        // An exception thrown by code is thrown again outside the chain, which would otherwise
        // swallow it. A plain rejection only leaves a warning.
        objutil::onNextTurn([thrown] { thrown->rethrow(); });
    } else {
        mAppLoggerPlugin->warn(line);
    }
    // The old scene has exited and the new one is not there: nothing is left to stay on.
    if (_target) mAppEventEmitterPlugin->emitEvent(APP_SCENE_LOAD_ERROR, reason);
}

void SceneManagerPlugin::announce(const QString& event, SceneData* scene) {
    mAppEventEmitterPlugin->emitEvent(event, rt::shared(scene));
}

void SceneManagerPlugin::destroyScenes() {
    // Restarted, not ended, because new scenes may follow and their switches need the lifetime. It
    // comes before the scenes are destroyed, so no step of the old switch runs on them.
    _switch.restart();
    _lock.release();
    // The member is emptied before the call, so hooks that run during the destruction find no
    // current scene.
    if (_current) std::exchange(_current, nullptr)->destory();
    if (_target) std::exchange(_target, nullptr)->destory();
}

void SceneManagerPlugin::onInit() {
    BehaviorPlugin::onInit();
    _loader = mRootEntity->getPlugin(SCENE_LOADER_PLG);
    _destroyStrategy = mRootEntity->getPlugin(SCENE_DESTROY_STRATEGY_PLG);
    _middleware = mRootEntity->getPlugin(SCENE_MIDDLE_WARE_BEHAVIOR_MANAGER_PLG);
    _sceneLayer = mAppViewPlugin->getLayer(mAppConfigPlugin->sceneLayerIdx);
}

// During a switch two scenes are alive, and both follow the app. The plugin itself is activated
// before them and deactivated after them.
void SceneManagerPlugin::onActive() {
    BehaviorPlugin::onActive();
    if (_current) _current->active();
    if (_target) _target->active();
}

void SceneManagerPlugin::onDeactive() {
    if (_current) _current->deactive();
    if (_target) _target->deactive();
    BehaviorPlugin::onDeactive();
}

void SceneManagerPlugin::onDestroy() {
    // This leaves _switch usable, so a switch requested by a dying scene could still be pending on
    // it.
    destroyScenes();
    // A scene may have asked for a switch as it ended.
    _switch.end();
    BehaviorPlugin::onDestroy();
}

}  // namespace orvel
