/*
 * Runs scene loads one at a time from a queue. loadScene() finds or makes a job, startNext() moves
 * the front one into _running, and onLoaded() or onFailed() ends it, tells the bus and starts the
 * next. A failed load therefore does not stop the queue.
 */
#include "orvel/plugins/scene/SceneLoaderPlugin.h"

#include "orvel/events/OrvelEventNamesConst.h"
#include "orvel/plugins/event/EventEmitterPlugin.h"
#include "orvel/plugins/log/LoggerPlugin.h"
#include "orvel/plugins/path/AppPathFilterPlugin.h"

namespace orvel {

objutil::Promise SceneLoaderPlugin::loadScene(const SceneData::Ptr& sceneData,
                                              bool isRunInBackground) {
    const SceneLoader::Ptr job = jobFor(sceneData);
    // The flag only ever goes from true to false: a switch that asks for a waiting preload turns
    // it into a load somebody waits for, though its place in the queue stays the same.
    if (!isRunInBackground) job->loadInfo->isRunInBackground = false;
    if (!job->loadInfo->isRunInBackground) announce(APP_CURRENT_SCENE_LOAD_WAITING, job->loadInfo);
    startNext();
    return job->promise();
}

SceneLoader::Ptr SceneLoaderPlugin::jobFor(const SceneData::Ptr& sceneData) {
    for (const SceneLoader::Ptr& job : _waiting)
        if (job->loadInfo->sceneData->rid == sceneData->rid) return job;

    const auto info = std::make_shared<SceneLoadInfo>();
    info->sceneData = sceneData;
    info->isRunInBackground = true;
    info->isFirstLoadScene = !_hasLoadedAny;
    const auto job = std::make_shared<SceneLoader>(info, *mRootEntity, sceneDlcZip);
    job->promise().then(
        _life, [this] { onLoaded(); }, [this] { onFailed(); });
    return _waiting.emplace_back(job);
}

void SceneLoaderPlugin::startNext() {
    if (_running || _waiting.empty()) return;
    // Taken off the queue before the events, so a listener that calls loadScene() finds a job
    // running and merely queues. The local pointer keeps the loader alive if a listener ends the
    // app.
    const SceneLoader::Ptr job = _running = _waiting.front();
    _waiting.pop_front();
    if (job->loadInfo->isFirstLoadScene) announce(APP_FIRST_SCENE_LOAD_START, job->loadInfo);
    announce(APP_SCENE_LOAD_START, job->loadInfo);
    job->load();
}

SceneLoader::Ptr SceneLoaderPlugin::endJob() {
    // Emptied before the events, so isLoading() no longer counts this job when listeners hear of
    // its end.
    const SceneLoader::Ptr job = std::exchange(_running, nullptr);
    job->clear();
    if (!job->loadInfo->isRunInBackground)
        announce(APP_CURRENT_SCENE_LOAD_WAITING_FINISH, job->loadInfo);
    return job;
}

void SceneLoaderPlugin::onLoaded() {
    // Set on success alone, so a job made after a failed first load still counts as the first.
    _hasLoadedAny = true;
    const SceneLoadInfo::Ptr info = endJob()->loadInfo;
    if (info->isFirstLoadScene) announce(APP_FIRST_SCENE_LOAD_COMPLETE, info);
    announce(APP_SCENE_LOAD_COMPLETE, info);
    if (isInited())
        mAppLoggerPlugin->debug("scene {0}load time {1}",
                                {info->sceneData->rid, info->loadingTime});
    startNext();
}

void SceneLoaderPlugin::onFailed() {
    const SceneLoader::Ptr job = endJob();
    if (job->loadInfo->isFirstLoadScene) announce(APP_FIRST_SCENE_LOAD_ERROR, job->loadInfo);
    // Carries the loader, not its info as the other load events do, so that listeners can read the
    // failure.
    announce(APP_SCENE_LOAD_ERROR, job);
    startNext();
}

void SceneLoaderPlugin::announce(const QString& event, const rt::Value& data) {
    if (isInited()) mAppEventEmitterPlugin->emitEvent(event, data);
}

std::optional<QByteArray> SceneLoaderPlugin::readContent(const QString& name) const {
    if (!sceneDlcZip) return {};
    try {
        return sceneDlcZip->read(
            SceneLoader::memberOf(mAppPathFilterPlugin->appSceneDLCZipName, name));
    } catch (const rt::Error&) {
        return {};
    }
}

void SceneLoaderPlugin::onInit() {
    BehaviorPlugin::onInit();
    mAppEventEmitterPlugin->on(SCENE_DATAS_CHANGED, _life, [this] { _hasLoadedAny = false; });
}

void SceneLoaderPlugin::onDestroy() {
    // Waiting jobs hold no theme reference yet and can simply be dropped; the running one must be
    // cleared to return its own. The zip is closed after the loader that may read from it has
    // stopped.
    _waiting.clear();
    if (_running) std::exchange(_running, nullptr)->clear();
    if (sceneDlcZip) std::exchange(sceneDlcZip, nullptr)->dispose();
    BehaviorPlugin::onDestroy();
}

}  // namespace orvel
