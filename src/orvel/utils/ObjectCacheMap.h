#pragma once

#include "runtime/base/SharedObject.h"

#include <QString>

#include <map>
#include <vector>

namespace orvel {

/// Objects by id. What is not there is null.
class ObjectCacheMap {
public:
    using Object = std::shared_ptr<rt::SharedObject>;

    /// Answers the object; null without one, without an id, and when the id is taken.
    Object cacheObject(const QString& uid, const Object& object);
    // These two destroy nothing.
    Object clearCachedObject(const QString& uid);
    void clearAllCacheObjects() { _objects.clear(); }

    Object getCachedObject(const QString& uid) const;
    bool hasCachedObject(const QString& uid) const { return _objects.contains(uid); }
    std::vector<Object> getAllCacheObjects() const;
    int cachedObjectsCount() const { return int(_objects.size()); }

    /// Empties it, and on request destroys the entities and plugins in it.
    void dispose(bool disposeContent = false);

private:
    std::map<QString, Object> _objects;
};

}  // namespace orvel
