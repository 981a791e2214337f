#include "orvel/plugins/scene/SceneMiddlewareBehavior.h"

#include "runtime/base/Error.h"
#include "runtime/base/LeadingNumber.h"

namespace orvel {

namespace {

bool matchesSide(const QString& side, const SceneData* scene) {
    if (!scene || side.isEmpty()) return !scene && side.isEmpty();
    if (const auto index = rt::leadingInteger(side))
        return scene->index == (*index < 0 ? scene->totalCount + *index : *index);
    return side == "*" || side == scene->tid || side == scene->tag;
}

bool matchesText(const QString& filter, const SceneData* from, const SceneData* to) {
    const bool isOneWay = filter.contains('~');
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
    const bool matches = text ? matchesText(*text, from, to) : !predicate || (*predicate)(from, to);
    return matches ? behaviorCls.create() : nullptr;
}

}  // namespace orvel
