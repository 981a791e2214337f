/*
 * Collects answer records for a list of scenes, or for those the scene manager holds. Each scene
 * goes through createAnswerDataFn, which by default leads to the virtual createAnswerData().
 */
#include "orvel/plugins/data/AnswerDataProviderPlugin.h"

#include "orvel/plugins/scene/SceneManagerPlugin.h"

namespace orvel {

using rt::Value;

Value AnswerDataProviderPlugin::createAnswerDatas(const std::vector<SceneData*>& sceneDatas) const {
    Value records = Value::list();
    // Scenes without a record leave no gap: three scenes with the second unfinished give two
    // records.
    for (const SceneData* scene : sceneDatas)
        if (const Value record = createAnswerDataFn(*scene); !record.isNone())
            records.append(record);
    return records;
}

Value AnswerDataProviderPlugin::createAnswerDatas() const {
    std::vector<SceneData*> all;
    for (const SceneData::Ptr& scene : mRootEntity->getPlugin(SCENE_MANAGER_PLG)->sceneDatas())
        all.push_back(scene.get());
    return createAnswerDatas(all);
}

Value AnswerDataProviderPlugin::createAnswerData(const SceneData& scene) const {
    // The default record carries the exercise's id alone.
    if (!scene.exercise || !scene.isFinished()) return nullptr;
    return Value::object({{"eid", scene.exercise->id}});
}

}  // namespace orvel
