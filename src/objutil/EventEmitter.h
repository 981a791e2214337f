#pragma once

#include "runtime/base/EventDispatcher.h"

#include <QString>

#include <map>
#include <vector>

namespace objutil {

/// The listeners of a property bag, by the type of event. Unlike an rt::EventDispatcher it is a
/// plain value.
class EventEmitter {
public:
    explicit EventEmitter(EventEmitter* owner = nullptr) : _owner(owner) {}
    virtual ~EventEmitter() = default;

    /// Itself when none was given.
    EventEmitter& owner() { return _owner ? *_owner : *this; }

    /// One listener is held once for a type.
    void addEventListener(const QString& type, const rt::Listener& listener);
    void removeEventListener(const QString& type, const rt::Listener& listener);
    /// Those of the type, or all.
    void removeEventListeners(const QString& type = {});
    bool hasEventListener(const QString& type) const { return _listeners.contains(type); }
    /// To the listeners that there are now, with the object as the event's data.
    void dispatchEvent(const QString& type, const rt::Value& eventObject = nullptr) const;

    virtual void dispose();
    virtual QString toString() const;

private:
    EventEmitter* _owner;
    std::map<QString, std::vector<rt::Listener>> _listeners;
};

using IEventEmitter = EventEmitter;

}  // namespace objutil
