/*
 * Changes the store first and then, on request, tells the listeners, so that one which reads the
 * bag finds the new state; the changes of a single entry also answer its earlier value.
 */
#include "objutil/PropertyBag.h"

namespace objutil {

rt::Value PropertyBag::write(const QString& name, const rt::Value& value, bool hasEvent) {
    const rt::Value previous = _store.write(name, value);
    // Sent even when the value is the same as before, or undefined, which removes the entry.
    if (hasEvent) dispatchEvent(WRITE, rt::Value::object({{"name", name}, {"value", value}}));
    return previous;
}

rt::Value PropertyBag::update(const QString& name, const rt::Value& value, bool hasEvent) {
    const rt::Value previous = _store.update(name, value);
    // An absent name is left absent, so there is no change to tell of.
    if (hasEvent && !previous.isUndefined())
        dispatchEvent(
            UPDATE, rt::Value::object({{"name", name}, {"lastValue", previous}, {"value", value}}));
    return previous;
}

rt::Value PropertyBag::remove(const QString& name, bool hasEvent) {
    const rt::Value previous = _store.remove(name);
    if (hasEvent) dispatchEvent(REMOVE, rt::Value::object({{"name", name}, {"value", previous}}));
    return previous;
}

void PropertyBag::clear(bool hasEvent) {
    _store.clear();
    if (hasEvent) dispatchEvent(CLEAR);
}

void PropertyBag::dispose() {
    EventEmitter::dispose();
    clear();
}

QString PropertyBag::toString() const {
    return EventEmitter::toString() + _store.toString();
}

GlobalPropertyBag& GlobalPropertyBag::instance() {
    static GlobalPropertyBag bag;
    return bag;
}

}  // namespace objutil
