#pragma once

#include "objutil/ClassRef.h"
#include "orvel/data/SceneData.h"
#include "orvel/plugins/task/TaskBehavior.h"

#include <variant>

namespace orvel {

/// A task inside a switch, before the target is loaded. Its input and its result are the entry
/// data; its failure cancels the switch.
class SceneMiddlewareBehavior : public TaskBehavior {
public:
    using Ptr = std::shared_ptr<SceneMiddlewareBehavior>;

    /// Null for the first switch.
    SceneData* fromSceneData = nullptr;
    SceneData* toSceneData = nullptr;
};

/// A middleware, and the switches that it runs in.
struct SceneMiddleWareModuleData {
    using Predicate = std::function<bool(const SceneData* from, const SceneData* to)>;
    /// Without one: every switch. A text is "from~to", or "one=other" for both directions. Each
    /// side is an index (from the end when negative), a module id, a tag, "*" for any scene, or
    /// empty for none.
    using Filter = std::variant<std::monostate, QString, Predicate>;

    /// Null when the filter does not match. Throws Error for a text of neither form.
    SceneMiddlewareBehavior::Ptr getSceneMiddleWareBehavior(const SceneData* from,
                                                            const SceneData* to) const;

    objutil::ClassRef<SceneMiddlewareBehavior> behaviorCls;
    Filter filter = {};
};

}  // namespace orvel
