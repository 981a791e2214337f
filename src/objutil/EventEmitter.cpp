/*
 * Keeps the listeners in a map from event type to list, where a type has an entry only while it
 * has a listener, so the presence of the key is all that dispatching checks before it calls them.
 */
#include "objutil/EventEmitter.h"

#include "runtime/base/ClassName.h"

#include <algorithm>

namespace objutil {

void EventEmitter::addEventListener(const QString& type, const rt::Listener& listener) {
    std::vector<rt::Listener>& known = _listeners[type];
    if (std::find(known.begin(), known.end(), listener) == known.end()) known.push_back(listener);
}

void EventEmitter::removeEventListener(const QString& type, const rt::Listener& listener) {
    std::erase(_listeners[type], listener);
    // The lookup above creates an entry for an unknown type, and this clears that one too. An
    // empty list left behind would make hasEventListener() answer true.
    if (_listeners[type].empty()) _listeners.erase(type);
}

void EventEmitter::removeEventListeners(const QString& type) {
    std::erase_if(_listeners,
                  [&](const auto& entry) { return type.isEmpty() || entry.first == type; });
}

void EventEmitter::dispatchEvent(const QString& type, const rt::Value& eventObject) const {
    if (!hasEventListener(type)) return;
    rt::Event event(type, false, eventObject);
    // A copy, so that a listener may add or remove listeners while the loop runs.
    const std::vector<rt::Listener> listeners = _listeners.at(type);
    for (const rt::Listener& listener : listeners)
        listener(event);
}

void EventEmitter::dispose() {
    _listeners.clear();
    _owner = nullptr;
}

QString EventEmitter::toString() const {
    QString text = "class: " + rt::classNameOf(typeid(*this)) + "\n";
    for (const auto& [type, listeners] : _listeners)
        text += "listen eventType: " + type + " count: " + QString::number(listeners.size()) + "\n";
    return text;
}

}  // namespace objutil
