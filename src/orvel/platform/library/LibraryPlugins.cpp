/*
 * Shapes the library's plan of scenes and turns the pupil's results into the record to commit.
 * afterCreateSceneDatas ties each page to the group of its module, and answersOfGroup later walks
 * that same group to collect the answers. What an earlier session stored comes in through
 * createSceneDataAnswerByExercise, before the pupil does anything new.
 */
#include "orvel/platform/library/LibraryPlugins.h"

#include "orvel/data/SceneModuleNamesConst.h"
#include "orvel/data/exercise/Parsers.h"

namespace orvel {

using rt::Value;

namespace {

using Modules = SceneModuleNamesConst;

const QStringList modulesWithReport{Modules::MULTIPLE_CHOICE, Modules::WORD_LIST,
                                    Modules::STORY_TIME_RECORD, Modules::REBUS,
                                    Modules::PHOTO_PAGE};

// Appends a group when the name is new, so groups stand in the order in which their modules first
// appear. The reference is to the group itself, not to its slot in the list, so scenes can keep
// its address while the list grows.
SceneGroupData& groupNamed(const QString& name, SceneGroupDatas& groups) {
    const auto known = std::ranges::find(groups, name, &SceneGroupData::name);
    return known != groups.end() ? **known
                                 : *groups.emplace_back(std::make_shared<SceneGroupData>(name));
}

// A sound without a url becomes null but keeps its place: with the second of three missing, the
// list is sound, null, sound. An empty list is sent as null.
Value recordOf(const LibraryUGCResultVO& works) {
    Value sounds = Value::list();
    for (const LibraryMP3VO& sound : works.mp3Urls)
        sounds.append(sound.url.isEmpty()
                          ? Value(nullptr)
                          : Value::object({{"url", sound.url}, {"time", sound.time}}));
    const auto orNull = [](const Value& list) { return list.size() > 0 ? list : nullptr; };
    return Value::object({{"img_urls", orNull(works.imgUrls)}, {"mp3_urls", orNull(sounds)}});
}

}  // namespace

AnswerVO::Ptr LibraryExerciseDataProviderPlugin::createSceneDataAnswerByExercise(
    const SceneData& scene, AnswerClass kind) {
    auto answer = std::dynamic_pointer_cast<LibraryAnswerVO>(kind.create());
    // Answers here must be LibraryAnswerVO, as they carry the fields restored below; another kind
    // is replaced by a plain one.
    if (!answer) answer = std::make_shared<LibraryAnswerVO>();
    const Value earlier = scene.exercise ? scene.exercise->rawData["user_answer"] : Value();
    answer->isFinished = earlier["finished"].toFlag();
    answer->shareUrl = textOf(earlier["share_url"]);
    return answer;
}

// Works in two passes, because a group's last page is known only when all pages are in. Pages
// home, A, A, B become home, A, A, report, B if only A has a report. The second pass walks the
// groups, so inserting into the scenes does not disturb it.
void LibraryExerciseDataProviderPlugin::afterCreateSceneDatas(Plan& plan) {
    for (const SceneData::Ptr& scene : plan.scenes) {
        if (scene->tid == Modules::HOME) continue;
        scene->sceneGroup = &groupNamed(scene->tid, plan.groups);
        scene->sceneGroup->sceneDatas.push_back(scene.get());
    }
    for (const SceneGroupData::Ptr& group : plan.groups) {
        const SceneData::Ptr last = rt::shared(group->lastSceneData());
        last->tag = SceneData::GROUP_LAST_ONE;
        // A group bears the id of its module, so its name can be looked up here.
        if (modulesWithReport.contains(group->name))
            plan.scenes.insert(std::ranges::find(plan.scenes, last) + 1,
                               createSceneData(Modules::LB_REPORT_PAGE));
    }
}

Value LibraryAnswerDataProviderPlugin::createAnswerData(const SceneData& scene) const {
    const LibraryAnswerVO* answer = scene.libraryAnswer();
    Value record = answer ? AnswerDataProviderPlugin::createAnswerData(scene) : nullptr;
    // The record is an object only if there is an answer, which makes it right to read ugcResult
    // without a further test.
    if (record.isObject() && answer->ugcResult)
        record.set("ugc_urls", recordOf(*answer->ugcResult));
    return record;
}

// Null tells the caller to skip the commit. Once there are results, the page must have an
// exercise, since the book's id is read from its unit.
Value answersOfGroup(const SceneData& page, const AnswerDataProviderPlugin& answers) {
    if (!page.sceneGroup || page.tid == Modules::HOME) return nullptr;
    const Value results = answers.createAnswerDatas(page.sceneGroup->sceneDatas);
    if (results.size() == 0) return nullptr;
    return Value::object({{"book_id", page.exercise->unit()->id}, {"results", results}});
}

}  // namespace orvel
