/*
 * Keeps shared objects in a map under their ids, where the first object to take an id holds it
 * until it is cleared.
 */
#include "orvel/utils/ObjectCacheMap.h"

#include "orvel/core/OrvelObject.h"

namespace orvel {

using Object = ObjectCacheMap::Object;

Object ObjectCacheMap::cacheObject(const QString& uid, const Object& object) {
    // An emplace leaves a taken id as it is, so to replace an object its old entry has to be
    // cleared first.
    const bool isKept = object && !uid.isEmpty() && _objects.emplace(uid, object).second;
    return isKept ? object : nullptr;
}

Object ObjectCacheMap::clearCachedObject(const QString& uid) {
    const auto entry = _objects.extract(uid);
    return entry ? entry.mapped() : nullptr;
}

Object ObjectCacheMap::getCachedObject(const QString& uid) const {
    return hasCachedObject(uid) ? _objects.at(uid) : nullptr;
}

std::vector<Object> ObjectCacheMap::getAllCacheObjects() const {
    std::vector<Object> all;
    for (const auto& [uid, object] : _objects)
        all.push_back(object);
    return all;
}

void ObjectCacheMap::dispose(bool disposeContent) {
    // The map is emptied before the loop runs, so a destory() that comes back to this cache finds
    // it empty and cannot upset the iteration.
    for (const auto& [uid, object] : std::exchange(_objects, {}))
        if (auto* living = dynamic_cast<OrvelObject*>(object.get()); living && disposeContent)
            living->destory();
}

}  // namespace orvel
