/*
 * Completes the start of an app when the inherited queue has run out. The order matters: the
 * scenes are set first, since the search for the first scene reads them from the scene manager,
 * and the app is told that it is ready before that scene is requested.
 */
#include "orvel/plugins/task/AppBootstrapTaskManagerPlugin.h"

#include "orvel/events/OrvelEventNamesConst.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/plugins/data/ExerciseDataProviderPlugin.h"
#include "orvel/plugins/event/EventEmitterPlugin.h"
#include "orvel/plugins/scene/SceneManagerPlugin.h"
#include "runtime/base/Error.h"

namespace orvel {

using Bootstrap = AppBootstrapTaskManagerPlugin;

void Bootstrap::onInit() {
    TaskManagerPlugin::onInit();
    // The base class emits this event after onDoTaskComplete() has returned, so the plugin is
    // removed only when the first scene has been requested.
    mAppEventEmitterPlugin->on(TASK_EXCUTE_COMPLETE, _life,
                               [this] { mEntity->removePlugin(name(), true); });
}

void Bootstrap::onDoTaskComplete() {
    setupExercisesToSceneDatasFn();
    if (BehaviorPlugin* app = mRootEntity->getPlugin(BEHAVIOR_PLG)) app->ready();
    mAppEventEmitterPlugin->emitEvent(APP_READIED);
    // Checked again because ready() and the event handlers have run in between.
    if (isInited()) gotoInitSceneFn();
}

void Bootstrap::setupExercisesToSceneDatas() {
    const auto [scenes, groups] = mExerciseDataProviderPlugin->createSceneDatasByExercises();
    mSceneManagerPlugin->setSceneDatas(scenes, groups);
}

int Bootstrap::firstSceneIndex() const {
    const rt::Value& wish = mAppConfigPlugin->appFirstSceneInitData;
    // A number is returned unchecked; gotoInitScene() tests its range.
    if (wish.isNumber()) return wish.toInt();
    // A tid wins over a tag, and a text that matches neither leads to scene 0.
    const SceneData* named = mSceneManagerPlugin->getSceneDataByTid(wish.text());
    if (!named) named = mSceneManagerPlugin->getSceneDataByTag(wish.text());
    return named ? named->index : 0;
}

void Bootstrap::gotoInitScene() {
    const int index = firstSceneIndex();
    if (!mSceneManagerPlugin->isValidSceneIndex(index))
        throw rt::Error(QString("the book has no scene %1").arg(index));
    mSceneManagerPlugin->gotoScene(index);
}

}  // namespace orvel
