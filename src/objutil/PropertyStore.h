#pragma once

#include "runtime/base/Value.h"

#include <QString>

#include <functional>
#include <map>

namespace objutil {

/// Values by name. One that is undefined counts as absent; null is a value. What changes an entry
/// answers the value that it had.
class PropertyStore {
public:
    /// With the members of the record.
    explicit PropertyStore(const rt::Value& record = {}) { reset(record); }

    bool has(const QString& name) const { return !read(name).isUndefined(); }
    rt::Value read(const QString& name) const;
    rt::Value write(const QString& name, const rt::Value& value);
    /// Only what is there.
    rt::Value update(const QString& name, const rt::Value& value);
    rt::Value remove(const QString& name) { return write(name, {}); }
    void clear() { _entries.clear(); }
    void reset(const rt::Value& record = {});

    /// The values are shared, not copied.
    PropertyStore clone() const { return *this; }
    void copyFrom(const PropertyStore& other) { *this = other; }

    int length() const { return int(_entries.size()); }
    /// The visit may change the store; it sees the entries that there were.
    void forEach(const std::function<void(const QString& name, const rt::Value&)>& visit) const;
    /// A line for each entry.
    QString toString() const;

private:
    std::map<QString, rt::Value> _entries;
};

}  // namespace objutil
