#pragma once

#include "orvel/plugins/data/AnswerDataProviderPlugin.h"
#include "orvel/plugins/data/ExerciseDataProviderPlugin.h"
#include "orvel/plugins/scene/SceneLoadStrategyPlugin.h"

namespace orvel {

/// Restores what the pupil has finished before, groups the pages by module, and puts a report
/// after the modules that have one.
class LibraryExerciseDataProviderPlugin : public ExerciseDataProviderPlugin {
public:
    using ExerciseDataProviderPlugin::ExerciseDataProviderPlugin;

protected:
    AnswerVO::Ptr createSceneDataAnswerByExercise(const SceneData& scene,
                                                  AnswerClass answer) override;
    void afterCreateSceneDatas(Plan& plan) override;
};

/// Adds what the pupil has made.
class LibraryAnswerDataProviderPlugin : public AnswerDataProviderPlugin {
protected:
    rt::Value createAnswerData(const SceneData& scene) const override;
};

/// What COMMIT_ANSWER sends of the page's group; null when nothing in it is finished.
rt::Value answersOfGroup(const SceneData& page, const AnswerDataProviderPlugin& answers);

/// Preloads within a group only.
class LibrarySceneLoadStrategyPlugin : public SceneLoadStrategyPlugin {
protected:
    SceneData* getPreloadTargetSceneByCurrentScene(const SceneData& curSceneData) const override {
        return curSceneData.nextSceneDataOfGroup();
    }
};

}  // namespace orvel
