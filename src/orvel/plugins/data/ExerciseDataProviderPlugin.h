#pragma once

#include "orvel/core/OrvelPlugin.h"
#include "orvel/data/SceneData.h"

namespace orvel {

/// Holds the records of the book, and makes the plan of its scenes.
class ExerciseDataProviderPlugin : public OrvelPlugin {
public:
    using AnswerClass = objutil::ClassRef<AnswerVO>;
    struct Plan {
        SceneDatas scenes;
        SceneGroupDatas groups;
    };

    /// init() reads the courseware, unless it has records by then, and throws for a malformed one.
    explicit ExerciseDataProviderPlugin(rt::Value courseware = {}, AnswerClass answer = {})
        : answerCls(answer), _courseware(std::move(courseware)) {}

    /// Of the pages of the first unit; empty without one.
    Plan createSceneDatasByExercises();
    Plan createSceneDatasByExercises(const std::vector<ExerciseVO::Ptr>& exercises);

    QuarnRootVO::Ptr exerciseRootData;
    CourseVO::Ptr exerciseData;
    /// For the modules that name none.
    AnswerClass answerCls;

    /// Null leaves the page out.
    std::function<SceneData::Ptr(const ExerciseVO::Ptr&)> createSceneDataByExerciseFn =
        [this](const ExerciseVO::Ptr& page) { return createSceneDataByExercise(page); };
    std::function<void(Plan&)> afterCreateSceneDatasFn = [this](Plan& plan) {
        afterCreateSceneDatas(plan);
    };

protected:
    virtual SceneData::Ptr createSceneDataByExercise(const ExerciseVO::Ptr& page);
    virtual AnswerVO::Ptr createSceneDataAnswerByExercise(const SceneData& scene,
                                                          AnswerClass answer);
    /// May insert scenes and make groups.
    virtual void afterCreateSceneDatas(Plan&) {}
    /// A scene of that module, with an id of its own and neither page nor answer.
    SceneData::Ptr createSceneData(const QString& tid) const;

    void onInit() override;

private:
    rt::Value _courseware;
};

using IExerciseDataProvider = ExerciseDataProviderPlugin;

}  // namespace orvel
