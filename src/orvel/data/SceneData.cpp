/*
 * Answers where a scene stands in the book. Stepping and module runs follow the pre and next
 * links, group positions come from the group's member list, and comparisons use index alone, so
 * the three must agree.
 */
#include "orvel/data/SceneData.h"

#include "runtime/base/Error.h"

#include <algorithm>

namespace orvel {

namespace {

SceneData* follow(SceneData* scene, SceneData* SceneData::*link, int count) {
    // A count of zero or less gives the scene itself; running off the end gives null.
    for (; scene && count > 0; --count)
        scene = scene->*link;
    return scene;
}

}  // namespace

QString SceneData::url() const {
    const auto written = [](const QString& text) { return text.isNull() ? "null" : text; };
    // Index 3, tid "12" and no group give "3|12|null".
    return QString::number(index) + '|' + written(tid) + '|' + written(groupName());
}

QString SceneData::groupName() const {
    return sceneGroup ? sceneGroup->name : QString();
}

int SceneData::groupIndex() const {
    if (!sceneGroup) return -1;
    const std::vector<SceneData*>& members = sceneGroup->sceneDatas;
    const auto place = std::ranges::find(members, this);
    return place == members.end() ? -1 : int(place - members.begin());
}

SceneData* SceneData::groupMemberAt(int distance) const {
    const int own = groupIndex();
    const int place = own + distance;
    // own is checked too: without a group it is -1, and a distance of +1 would make place 0 look
    // valid.
    const bool isThere = own >= 0 && place >= 0 && place < std::ssize(sceneGroup->sceneDatas);
    return isThere ? sceneGroup->sceneDatas[size_t(place)] : nullptr;
}

int SceneData::compareSceneData(const SceneData* other) const {
    if (!other) throw rt::Error("SceneData is null!");
    // Index 3 compared with 5 gives 2; an earlier scene gives a negative number.
    return other->index - index;
}

SceneData* SceneData::getPreSceneData(int count) {
    return follow(this, &SceneData::preSceneData, count);
}

SceneData* SceneData::getNextSceneData(int count) {
    return follow(this, &SceneData::nextSceneData, count);
}

std::vector<SceneData*> SceneData::getNeighbourSameModuleSceneDatas() {
    // Goes back to the start of the run first: for tids 7, 7, 8, asking the second scene gives the
    // first two.
    if (isPreSceneSameModule()) return preSceneData->getNeighbourSameModuleSceneDatas();
    std::vector<SceneData*> run{this};
    while (run.back()->isNextSceneSameModule())
        run.push_back(run.back()->nextSceneData);
    return run;
}

bool SceneGroupData::isFinished() const {
    // An empty group counts as finished.
    return std::ranges::all_of(sceneDatas, &SceneData::isFinished);
}

}  // namespace orvel
