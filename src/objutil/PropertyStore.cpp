/*
 * Keeps undefined values out of the map by storing single entries through write(), on which
 * update(), remove() and reset() rely, so that has() and length() agree on what is there.
 */
#include "objutil/PropertyStore.h"

namespace objutil {

rt::Value PropertyStore::read(const QString& name) const {
    const auto found = _entries.find(name);
    return found == _entries.end() ? rt::Value() : found->second;
}

rt::Value PropertyStore::write(const QString& name, const rt::Value& value) {
    const rt::Value previous = read(name);
    // Writing null keeps an entry with null; writing undefined erases it.
    if (value.isUndefined())
        _entries.erase(name);
    else
        _entries[name] = value;
    return previous;
}

rt::Value PropertyStore::update(const QString& name, const rt::Value& value) {
    return has(name) ? write(name, value) : rt::Value();
}

void PropertyStore::reset(const rt::Value& record) {
    clear();
    for (const auto& [name, value] : record.members())
        write(name, value);
}

void PropertyStore::forEach(
    const std::function<void(const QString&, const rt::Value&)>& visit) const {
    // Walks a copy, because a visit that erases its own entry would otherwise invalidate the
    // iterator of the loop.
    for (const auto& [name, value] : std::map(_entries))
        visit(name, value);
}

QString PropertyStore::toString() const {
    QString text;
    for (const auto& [name, value] : _entries)
        text += "key: " + name + " value: " + value.toText() + "\n";
    return text;
}

}  // namespace objutil
