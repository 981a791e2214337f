#pragma once

#include "orvel/plugins/event/EventEmitterPlugin.h"

namespace orvel {

/// Puts its filter on a bus, where it stays also after this plugin's end.
class EventEmitterFilterPlugin : public OrvelPlugin {
public:
    /// Without a bus: that of its entity.
    explicit EventEmitterFilterPlugin(EventEmitterPlugin* eventEmitter = nullptr)
        : mTargetEventEmitter(eventEmitter) {}

    const EventEmitterPlugin::Filter& eventFilter() const { return _filter; }
    void setEventFilter(EventEmitterPlugin::Filter filter);

protected:
    void onInit() override;
    void onDestroy() override;

private:
    EventEmitterPlugin* mTargetEventEmitter;
    EventEmitterPlugin::Filter _filter;
};

}  // namespace orvel
