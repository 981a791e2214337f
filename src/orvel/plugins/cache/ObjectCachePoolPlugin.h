#pragma once

#include "orvel/core/OrvelPlugin.h"
#include "orvel/utils/ObjectCacheMap.h"

#include <map>
#include <vector>

namespace orvel {

inline namespace OrvelCacheGroupNamesConst {

/// The entities of the scenes that are not on show, by rid.
inline const QString CACHE_GROUP_SCENE_ENTITY = "sey";
/// The bundles of theme layouts, by their names.
inline const QString CACHE_GROUP_SCENE_SHARED_ASSET = "ssa";

}  // namespace OrvelCacheGroupNamesConst

/// Keeps objects by group and id. The entities and plugins among them are destroyed with it.
class ObjectCachePoolPlugin : public OrvelPlugin {
public:
    using Object = ObjectCacheMap::Object;
    static inline const QString DEFAULT_GROUP = "df";

    /// Answers the object; null without one, without an id, and when the id is taken.
    Object cacheObject(const QString& uid, const Object& object,
                       const QString& group = DEFAULT_GROUP);
    /// These two destroy nothing.
    void clearCachedObject(const QString& uid, const QString& group = DEFAULT_GROUP);
    void clearCachedObjectByGroup(const QString& group = DEFAULT_GROUP) { _groups.erase(group); }

    std::vector<Object> getAllCacheObjects(const QString& group = DEFAULT_GROUP) const;
    int getCachedObjectsCount(const QString& group = DEFAULT_GROUP) const;
    /// Null when there is none, or one of another class.
    template <class T = rt::SharedObject>
    std::shared_ptr<T> getCachedObject(const QString& uid,
                                       const QString& group = DEFAULT_GROUP) const {
        return std::dynamic_pointer_cast<T>(find(uid, group));
    }
    bool hasCachedObject(const QString& uid, const QString& group = DEFAULT_GROUP) const {
        return find(uid, group) != nullptr;
    }

protected:
    void onDestroy() override;

private:
    const ObjectCacheMap& objectsOf(const QString& group) const;
    Object find(const QString& uid, const QString& group) const;

    std::map<QString, ObjectCacheMap> _groups;
};

using IObjectCachePoolPlugin = ObjectCachePoolPlugin;

}  // namespace orvel
