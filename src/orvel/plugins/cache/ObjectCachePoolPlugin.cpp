#include "orvel/plugins/cache/ObjectCachePoolPlugin.h"

namespace orvel {

using Pool = ObjectCachePoolPlugin;

Pool::Object Pool::cacheObject(const QString& uid, const Object& object, const QString& group) {
    const bool isKept = object && !uid.isEmpty() && _groups[group].emplace(uid, object).second;
    return isKept ? object : nullptr;
}

void Pool::clearCachedObject(const QString& uid, const QString& group) {
    if (_groups.contains(group)) _groups[group].erase(uid);
}

std::vector<Pool::Object> Pool::getAllCacheObjects(const QString& group) const {
    std::vector<Object> all;
    for (const auto& [uid, object] : objectsOf(group))
        all.push_back(object);
    return all;
}

int Pool::getCachedObjectsCount(const QString& group) const {
    return int(objectsOf(group).size());
}

const Pool::ObjectCacheMap& Pool::objectsOf(const QString& group) const {
    static const ObjectCacheMap none;
    return _groups.contains(group) ? _groups.at(group) : none;
}

Pool::Object Pool::find(const QString& uid, const QString& group) const {
    const ObjectCacheMap& objects = objectsOf(group);
    return objects.contains(uid) ? objects.at(uid) : nullptr;
}

void Pool::onDestroy() {
    for (const auto& [group, objects] : std::exchange(_groups, {}))
        for (const auto& [uid, object] : objects)
            if (auto* living = dynamic_cast<OrvelObject*>(object.get())) living->destory();
    OrvelPlugin::onDestroy();
}

}  // namespace orvel
