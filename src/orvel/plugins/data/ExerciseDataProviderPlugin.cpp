/*
 * Turns courseware into the scenes of a book. onInit() parses the raw data once, then a plan is
 * made page by page, and each scene gets an id, its module's data and an answer object.
 */
#include "orvel/plugins/data/ExerciseDataProviderPlugin.h"

#include "objutil/UIDUtil.h"
#include "orvel/core/OrvelEntity.h"
#include "orvel/core/OrvelPluginNamesConst.h"
#include "orvel/data/exercise/Parsers.h"
#include "orvel/plugins/scene/SceneModuleMappingPlugin.h"

namespace orvel {

using Provider = ExerciseDataProviderPlugin;

void Provider::onInit() {
    OrvelPlugin::onInit();
    // Root data that is already set wins over the courseware. Parsing takes the raw value out, so
    // it is not kept twice.
    if (_courseware.isNone() || exerciseRootData) return;
    exerciseRootData = QuarnRootParser::parse(std::exchange(_courseware, {}));
    exerciseData = exerciseRootData->course;
}

Provider::Plan Provider::createSceneDatasByExercises() {
    // Only the first unit's exercises are used; without a unit the plan is empty and
    // afterCreateSceneDatasFn is not called.
    const bool hasUnit = exerciseData && !exerciseData->units.empty();
    return hasUnit ? createSceneDatasByExercises(exerciseData->units.front()->exercises) : Plan();
}

Provider::Plan Provider::createSceneDatasByExercises(
    const std::vector<ExerciseVO::Ptr>& exercises) {
    Plan plan;
    // A page for which no scene is made is left out, so positions in the plan can differ from
    // those in the exercise list.
    for (const ExerciseVO::Ptr& page : exercises)
        if (const SceneData::Ptr scene = createSceneDataByExerciseFn(page))
            plan.scenes.push_back(scene);
    afterCreateSceneDatasFn(plan);
    return plan;
}

SceneData::Ptr Provider::createSceneData(const QString& tid) const {
    const auto scene = std::make_shared<SceneData>();
    scene->rid = objutil::UIDUtil::createUID();
    scene->tid = tid;
    // Without an entity or mapping plugin the scene simply keeps no module data.
    if (const auto* mapping = mEntity ? mEntity->getPlugin(SCENE_MODULE_MAPPING_PLG) : nullptr)
        scene->moduleData = mapping->getSceneModuleDataByName(tid);
    return scene;
}

SceneData::Ptr Provider::createSceneDataByExercise(const ExerciseVO::Ptr& page) {
    const SceneData::Ptr scene = createSceneData(page ? page->module : "");
    scene->exercise = page;
    // The page's id replaces the generated one: page 42 has the rid "42" each time, so the scene
    // can be found again by it.
    if (page) scene->rid = QString::number(page->id);
    // A module's own answer class goes before the provider's general one.
    const bool hasOwnAnswer = scene->moduleData && scene->moduleData->answerCls;
    scene->answer = createSceneDataAnswerByExercise(
        *scene, hasOwnAnswer ? scene->moduleData->answerCls : answerCls);
    return scene;
}

AnswerVO::Ptr Provider::createSceneDataAnswerByExercise(const SceneData&, AnswerClass answer) {
    // With no class set at all the scene still gets a plain AnswerVO, not null.
    return answer ? answer.create() : std::make_shared<AnswerVO>();
}

}  // namespace orvel
