/*
 * Answers three navigation events of the app by calling the scene manager. Each event passes the
 * gate in serve() before its handler runs. Next and previous requests go straight to their hooks,
 * while a target request is first unpacked and checked. The hooks are virtual, so a subclass can
 * change what a request does.
 */
#include "orvel/plugins/scene/SceneNavigationManagerPlugin.h"

#include "orvel/events/OrvelEventNamesConst.h"
#include "orvel/plugins/event/EventEmitterPlugin.h"
#include "orvel/plugins/scene/SceneManagerPlugin.h"

namespace orvel {

using Navigation = SceneNavigationManagerPlugin;

void Navigation::onInit() {
    BehaviorPlugin::onInit();
    // A call through a pointer to a virtual method still reaches the override of a subclass.
    serve(REQUEST_GO_TO_NEXT_SCENE, &Navigation::onRequestToNextScene);
    serve(REQUEST_GO_TO_PRE_SCENE, &Navigation::onRequestToPreScene);
    serve(REQUEST_GO_TO_TARGET_SCENE, &Navigation::onTargetRequest);
}

void Navigation::serve(const QString& type,
                       void (Navigation::*hook)(SceneData&, const rt::Value&)) {
    mAppEventEmitterPlugin->on(type, _life, [this, hook](rt::Event& request) {
        // Read anew for each event, because the current scene changes after onInit().
        SceneData* current = mSceneManagerPlugin->curSceneData();
        if (current && !mSceneManagerPlugin->isSwitchSceneLocking())
            (this->*hook)(*current, request.data);
    });
}

void Navigation::onTargetRequest(SceneData& curSceneData, const rt::Value& request) {
    // The request is a list of the scene index and then the entry data: [3, x] asks for scene 3
    // with x.
    if (request.items().empty()) return;
    SceneData* target = mSceneManagerPlugin->getSceneDataByIndex(request.at(0).toInt());
    // A null target and the scene already shown are both dropped without an error.
    if (target && !curSceneData.isSameSceneData(target))
        onRequestToTargetScene(curSceneData, *target, request.at(1));
}

void Navigation::onRequestToNextScene(SceneData&, const rt::Value& entryData) {
    mSceneManagerPlugin->gotoNextScene(entryData);
}

void Navigation::onRequestToPreScene(SceneData&, const rt::Value& entryData) {
    mSceneManagerPlugin->gotoPreScene(entryData);
}

void Navigation::onRequestToTargetScene(SceneData&, SceneData& targetSceneData,
                                        const rt::Value& entryData) {
    mSceneManagerPlugin->gotoScene(targetSceneData.index, entryData);
}

}  // namespace orvel
