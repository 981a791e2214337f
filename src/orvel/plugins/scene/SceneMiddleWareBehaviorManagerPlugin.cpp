/*
 * Turns a scene switch into a promise chain with one link for each middleware whose filter
 * matches. Entry data enters at the first link, passes from one to the next and is stored in the
 * target scene by the last step. The middleware that started last is kept in _current, through
 * which the plugin passes on its own activation, deactivation and destruction.
 */
#include "orvel/plugins/scene/SceneMiddleWareBehaviorManagerPlugin.h"

namespace orvel {

using objutil::Promise;

Promise SceneMiddleWareBehaviorManagerPlugin::executeSceneTransitionMiddleWare(
    SceneData* from, SceneData* to, const rt::Value& entryData) {
    if (!to) return Promise::resolve();
    // Nothing runs before the next turn, so all filters are asked first; one may throw.
    const objutil::Deferred start = Promise::deferred();
    Promise chain = start.promise;
    for (const SceneMiddleWareModuleData& module : _modules) {
        const SceneMiddlewareBehavior::Ptr middleware = module.getSceneMiddleWareBehavior(from, to);
        if (!middleware) continue;
        middleware->fromSceneData = from;
        middleware->toSceneData = to;
        chain = chain.then(_life, [this, middleware](const rt::Value& input) {
            // Set when the link runs, not when the chain is built, so _current follows the
            // progress of the switch.
            _current = middleware;
            return middleware->runOn(mEntity, isActived(), input);
        });
    }
    start.resolve(entryData);
    return chain.then(
        _life, [target = rt::shared(to)](const rt::Value& result) { target->entryData = result; });
}

void SceneMiddleWareBehaviorManagerPlugin::onActive() {
    OrvelPlugin::onActive();
    if (_current) _current->active();
}

void SceneMiddleWareBehaviorManagerPlugin::onDeactive() {
    if (_current) _current->deactive();
    OrvelPlugin::onDeactive();
}

void SceneMiddleWareBehaviorManagerPlugin::onDestroy() {
    // _current is already empty when destory() runs.
    if (_current) std::exchange(_current, nullptr)->destory();
    OrvelPlugin::onDestroy();
}

}  // namespace orvel
