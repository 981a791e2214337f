#pragma once

#include "orvel/data/SceneModuleData.h"
#include "orvel/data/exercise/Courseware.h"

namespace orvel {

struct SceneGroupData;

/// One scene in the plan of a book. The scene manager holds them all, and their groups, for as long
/// as the app lasts; among themselves they only point to each other.
class SceneData : public rt::SharedObject {
public:
    using Ptr = std::shared_ptr<SceneData>;
    /// The tag of the last scene of each group of a library book.
    static inline const QString GROUP_LAST_ONE = "groupLastOne";

    /// The page's id as a text; also the group of its assets and sounds.
    QString rid;
    /// The module id.
    QString tid;
    QString tag;
    int index = 0;
    int totalCount = 0;
    SceneData* preSceneData = nullptr;
    SceneData* nextSceneData = nullptr;
    SceneGroupData* sceneGroup = nullptr;
    /// Null when the module table has no row for it.
    SceneModuleData::Ptr moduleData;
    /// A report page has neither.
    ExerciseVO::Ptr exercise;
    AnswerVO::Ptr answer;
    /// What it was entered with, and what it leaves for the next; both go when it has been left.
    rt::Value entryData = nullptr;
    rt::Value exitData = nullptr;
    PropertyBag extraData;

    /// The answer, in a library book.
    LibraryAnswerVO* libraryAnswer() const { return dynamic_cast<LibraryAnswerVO*>(answer.get()); }
    bool isFinished() const { return answer && answer->isFinished; }
    QString url() const;

    // Without a group: null, -1 and false.
    QString groupName() const;
    int groupIndex() const;
    bool isTheFirstOfGroup() const { return groupIndex() == 0; }
    bool isTheLastOfGroup() const { return groupIndex() >= 0 && !nextSceneDataOfGroup(); }
    SceneData* preSceneDataOfGroup() const { return groupMemberAt(-1); }
    SceneData* nextSceneDataOfGroup() const { return groupMemberAt(+1); }

    bool hasPreSceneData() const { return preSceneData; }
    bool hasNextSceneData() const { return nextSceneData; }
    bool isFirstSceneData() const { return !preSceneData; }
    bool isLastSceneData() const { return !nextSceneData; }
    bool isPreSceneSameModule() const { return preSceneData && preSceneData->tid == tid; }
    bool isNextSceneSameModule() const { return nextSceneData && nextSceneData->tid == tid; }

    /// How many scenes later the other one comes. Throws Error without one.
    int compareSceneData(const SceneData* other) const;
    bool isNeighbourSceneData(const SceneData* other) const { return compareSceneData(other) == 1; }
    /// Whether this one comes right before, or right after, the other.
    bool isPreSceneData(const SceneData* other) const {
        return other && compareSceneData(other) == 1;
    }
    bool isNextSceneData(const SceneData* other) const {
        return other && compareSceneData(other) == -1;
    }
    bool isSameSceneData(const SceneData* other) const { return other && other->index == index; }

    /// Null beyond the ends of the list.
    SceneData* getPreSceneData(int count);
    SceneData* getNextSceneData(int count);
    SceneData* getFirstSceneData() { return getPreSceneData(index); }
    SceneData* getLastSceneData() { return getNextSceneData(totalCount - 1 - index); }
    /// The run of scenes of its module that it lies in.
    std::vector<SceneData*> getNeighbourSameModuleSceneDatas();

private:
    SceneData* groupMemberAt(int distance) const;
};

/// In a library book: all scenes of one module, whose id is the name.
struct SceneGroupData {
    using Ptr = std::shared_ptr<SceneGroupData>;

    explicit SceneGroupData(QString groupName, std::vector<SceneData*> members = {})
        : name(std::move(groupName)), sceneDatas(std::move(members)) {}

    SceneData* firstSceneData() const { return sceneDatas.empty() ? nullptr : sceneDatas.front(); }
    SceneData* lastSceneData() const { return sceneDatas.empty() ? nullptr : sceneDatas.back(); }
    bool isFinished() const;

    QString name;
    std::vector<SceneData*> sceneDatas;
    PropertyBag extraData;
};

using SceneDatas = std::vector<SceneData::Ptr>;
using SceneGroupDatas = std::vector<SceneGroupData::Ptr>;

}  // namespace orvel
