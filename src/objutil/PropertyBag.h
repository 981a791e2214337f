#pragma once

#include "objutil/EventEmitter.h"
#include "objutil/PropertyStore.h"

namespace objutil {

/// A PropertyStore that tells of a change when asked to.
class PropertyBag : public EventEmitter {
public:
    static inline const QString WRITE = "write";    // name, value
    static inline const QString UPDATE = "update";  // name, lastValue, value
    static inline const QString REMOVE = "remove";  // name, value
    static inline const QString CLEAR = "clear";

    explicit PropertyBag(const rt::Value& data = {}) : _store(data) {}

    bool has(const QString& name) const { return _store.has(name); }
    rt::Value read(const QString& name) const { return _store.read(name); }
    rt::Value write(const QString& name, const rt::Value& value, bool hasEvent = false);
    rt::Value update(const QString& name, const rt::Value& value, bool hasEvent = false);
    rt::Value remove(const QString& name, bool hasEvent = false);
    void clear(bool hasEvent = false);

    void dispose() override;
    QString toString() const override;

private:
    PropertyStore _store;
};

/// What the markers "(globalProp)" and "(stage)" of a configuration read.
class GlobalPropertyBag final : public PropertyBag {
public:
    static GlobalPropertyBag& instance();
    static inline rt::Value stage = nullptr;

private:
    GlobalPropertyBag() = default;
    GlobalPropertyBag(const GlobalPropertyBag&) = delete;
};

}  // namespace objutil
