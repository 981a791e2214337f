/*
 * Delivers events by type through a single dispatcher that exists from construction on, so
 * listeners can be added before init(). An event passes the eventEnable switch and then the
 * optional filter, and its listeners have run when emitEvent() returns.
 */
#include "orvel/plugins/event/EventEmitterPlugin.h"

namespace orvel {

EventEmitterPlugin::EventEmitterPlugin(
    const std::vector<std::pair<QString, rt::Listener>>& listeners)
    : _dispatcher(std::make_shared<rt::EventDispatcher>()) {
    for (const auto& [type, listener] : listeners)
        addEventListener(type, listener);
}

void EventEmitterPlugin::addEventListener(const QString& type, const rt::Listener& listener) {
    if (!isDestroyed()) _dispatcher->addEventListener(type, listener);
}

void EventEmitterPlugin::removeEventListener(const QString& type, const rt::Listener& listener) {
    _dispatcher->removeEventListener(type, listener);
}

void EventEmitterPlugin::removeEventListeners(const QString& type) {
    _dispatcher->removeEventListeners(type);
}

bool EventEmitterPlugin::hasEventListener(const QString& type) const {
    return _dispatcher->hasEventListener(type);
}

void EventEmitterPlugin::emitEvent(const QString& type, const rt::Value& data) {
    // The filter is not asked while eventEnable is false, so it sees no events that are switched
    // off.
    if (!eventEnable || (eventFilter && !eventFilter(type, data))) return;
    _dispatcher->dispatchEventWith(type, false, data);
}

void EventEmitterPlugin::onDestroy() {
    eventFilter = nullptr;
    removeEventListeners();
    OrvelPlugin::onDestroy();
}

}  // namespace orvel
