/*
 * Sorts cached objects into one ObjectCacheMap per group and passes each request on to the map
 * concerned. Only cacheObject() creates a group; reads and removals leave unknown groups absent.
 */
#include "orvel/plugins/cache/ObjectCachePoolPlugin.h"

namespace orvel {

using Pool = ObjectCachePoolPlugin;

Pool::Object Pool::cacheObject(const QString& uid, const Object& object, const QString& group) {
    return _groups[group].cacheObject(uid, object);
}

void Pool::clearCachedObject(const QString& uid, const QString& group) {
    if (_groups.contains(group)) _groups[group].clearCachedObject(uid);
}

std::vector<Pool::Object> Pool::getAllCacheObjects(const QString& group) const {
    return objectsOf(group).getAllCacheObjects();
}

int Pool::getCachedObjectsCount(const QString& group) const {
    return objectsOf(group).cachedObjectsCount();
}

const ObjectCacheMap& Pool::objectsOf(const QString& group) const {
    // One shared empty map answers for unknown groups, so a const lookup can return a reference.
    static const ObjectCacheMap none;
    return _groups.contains(group) ? _groups.at(group) : none;
}

Pool::Object Pool::find(const QString& uid, const QString& group) const {
    return objectsOf(group).getCachedObject(uid);
}

void Pool::onDestroy() {
    // The groups are detached first, so an object that asks the pool during its disposal finds it
    // empty.
    for (auto& [group, objects] : std::exchange(_groups, {}))
        objects.dispose(true);
    OrvelPlugin::onDestroy();
}

}  // namespace orvel
