/*
 * Decides whether a middleware takes part in a switch and creates it if so. A text filter is cut
 * into two sides, and each side is tested against one scene, as an index where it yields an
 * integer and as text otherwise.
 */
#include "orvel/plugins/scene/SceneMiddlewareBehavior.h"

#include "runtime/base/Error.h"
#include "runtime/base/LeadingNumber.h"

namespace orvel {

namespace {

/// A module id, a tag, or "*" for any scene. The empty text stands for no scene.
struct SceneStringFilterMatchNode {
    QString chars;

    bool matches(const SceneData* scene) const {
        // A null scene matches only the empty text, so "*" fails for it.
        if (!scene || chars.isEmpty()) return !scene && chars.isEmpty();
        return chars == "*" || chars == scene->tid || chars == scene->tag;
    }
};

/// A negative index counts from the end.
struct SceneIntFilterMatchNode {
    qint64 intValue;

    bool matches(const SceneData* scene) const {
        // With a totalCount of 5, -1 becomes 4 and matches the scene whose index is 4.
        return scene && scene->index == (intValue < 0 ? scene->totalCount + intValue : intValue);
    }
};

bool matchesSide(const QString& side, const SceneData* scene) {
    // The integer goes first: a side that yields one is never compared with a tid or tag.
    const auto index = rt::leadingInteger(side);
    return index ? SceneIntFilterMatchNode{qint64(*index)}.matches(scene)
                 : SceneStringFilterMatchNode{side}.matches(scene);
}

bool matchesText(const QString& filter, const SceneData* from, const SceneData* to) {
    const bool isOneWay = filter.contains('~');
    // A "~" anywhere makes "=" plain text: "a=b~c" has the sides "a=b" and "c".
    const QStringList sides = filter.split(isOneWay ? '~' : '=');
    if (sides.size() < 2) throw rt::Error("Invalid SplitChar!");
    const auto leads = [&](const SceneData* first, const SceneData* second) {
        return matchesSide(sides[0], first) && matchesSide(sides[1], second);
    };
    return leads(from, to) || (!isOneWay && leads(to, from));
}

}  // namespace

SceneMiddlewareBehavior::Ptr SceneMiddleWareModuleData::getSceneMiddleWareBehavior(
    const SceneData* from, const SceneData* to) const {
    const auto* text = std::get_if<QString>(&filter);
    const auto* predicate = std::get_if<Predicate>(&filter);
    // With neither a text nor a predicate, both pointers are null and the filter matches.
    const bool matches = text ? matchesText(*text, from, to) : !predicate || (*predicate)(from, to);
    return matches ? behaviorCls.create() : nullptr;
}

}  // namespace orvel
