/*
 * Fills the callback slots of its entity at init, so that what happens to the entity becomes
 * events on the entity's own bus; without an entity or a bus it does nothing.
 */
#include "orvel/plugins/event/EventWatchDogPlugin.h"

#include "orvel/core/OrvelEntity.h"
#include "orvel/core/OrvelPluginNamesConst.h"
#include "orvel/events/OrvelEventNamesConst.h"
#include "orvel/plugins/event/EventEmitterPlugin.h"

namespace orvel {

void EventWatchDogPlugin::onInit() {
    OrvelPlugin::onInit();
    EventEmitterPlugin* bus = mEntity ? mEntity->getPlugin(EVENT_EMITTER_PLG) : nullptr;
    if (!bus) return;

    // The callbacks that carry a plugin pass it on as data; the others send the null default of
    // emitEvent().
    const auto announce = [&](const QString& type) {
        return _life.bind([bus = rt::shared(bus), type](const auto&... plugin) {
            bus->emitEvent(type, plugin...);
        });
    };
    mEntity->mOnInitedCallback = announce(APP_INITED);
    mEntity->mOnActivedCallback = announce(APP_ACTIVED);
    mEntity->mOnDeactivedCallback = announce(APP_DEACTIVED);
    mEntity->mOnAddedPluginCallback = announce(APP_ADDED_PLUGIN);
    mEntity->mOnRemovedPluginCallback = announce(APP_REMOVED_PLUGIN);
}

}  // namespace orvel
