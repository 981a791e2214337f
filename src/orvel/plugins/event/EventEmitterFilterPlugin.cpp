/*
 * Hands one filter to a bus, either the bus given at construction or the one found on the entity
 * at init.
 */
#include "orvel/plugins/event/EventEmitterFilterPlugin.h"

#include "orvel/core/OrvelEntity.h"
#include "orvel/core/OrvelPluginNamesConst.h"

namespace orvel {

void EventEmitterFilterPlugin::setEventFilter(EventEmitterPlugin::Filter filter) {
    _filter = std::move(filter);
    // After init() a new filter replaces the one on the bus at once, including one that somebody
    // else put there.
    if (isInited() && mTargetEventEmitter) mTargetEventEmitter->eventFilter = _filter;
}

void EventEmitterFilterPlugin::onInit() {
    OrvelPlugin::onInit();
    if (mTargetEventEmitter || !mEntity) return;
    mTargetEventEmitter = mEntity->getPlugin(EVENT_EMITTER_PLG);
    if (mTargetEventEmitter) mTargetEventEmitter->eventFilter = _filter;
}

void EventEmitterFilterPlugin::onDestroy() {
    mTargetEventEmitter = nullptr;
    _filter = nullptr;
    OrvelPlugin::onDestroy();
}

}  // namespace orvel
