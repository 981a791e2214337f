/*
 * Sets out a book's activities as tiles on a home page and leads from each to its scenes, its
 * report or its video. onReady() pairs activities with the tiles and tracks of the layout and
 * stores them in _stations; onEnter() goes through these again to update locks and colours. Each
 * tile calls back with its own activity. mLastEnterScene remembers the module opened last, which
 * decides whether cached scenes survive the next opening.
 */
#include "orvel/sceneBehaviors/libraryBookHome/LBHomeBehavior.h"

#include "clientlib/shellui/Controls.h"
#include "orvel/data/SceneModuleNamesConst.h"
#include "orvel/plugins/external/HostActions.h"
#include "orvel/plugins/external/MessagePipelinePlugin.h"
#include "orvel/plugins/scene/SceneDestroyStrategyPlugin.h"
#include "orvel/plugins/scene/SceneManagerPlugin.h"
#include "orvel/sceneBehaviors/storyTimeV2/StoryTimeExtraDataNameConst.h"

namespace orvel::libraryBookHome {
namespace {

using Modules = SceneModuleNamesConst;
using rt::Value;

// Shown when the address of the video could not be fetched.
const QString MSG_NO_VIDEO = "获取视频地址失败！";

/// Further tiles are left out.
constexpr QPointF TILE_PLACES[]{{24, 172},  {394, 58},  {748, 138},
                                {563, 435}, {211, 442}, {10, 540}};

/// The types of the layout's tiles, by module.
const std::map<QString, QString>& tileTypes() {
    // A type serves twice: as the key of the builder, and with "_1" added as the name of the tile,
    // such as "story_view_1". A module missing here gets no tile.
    static const std::map<QString, QString> types{
        {Modules::STORY_TIME_V2, "story_view"},   {Modules::REBUS, "rebus_view"},
        {Modules::WORD_LIST, "wordlist_view"},    {Modules::MULTIPLE_CHOICE, "mc_view"},
        {Modules::NONFICTION, "nonfiction_view"}, {Modules::STORY_TIME_RECORD, "record_view"}};
    return types;
}

}  // namespace

// Has the layout's tiles built as TemplateItem, the type under which addTile() looks them up.
ComponentBuilderMap LBHomeBehavior::getComponentBuilderMap() {
    ComponentBuilderMap builders;
    for (const auto& [module, type] : tileTypes())
        builders[type] = plumo::Factory::builderOf<TemplateItem>();
    return builders;
}

void LBHomeBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    // The activities are all taken from the first question, so the exercise must have one.
    for (const TempVO::Ptr& activity : TempVO::listOf(*exercise().questions.at(0))) {
        activity->sceneGroupData =
            mSceneManagerPlugin->getSceneGroupDataByGroupName(activity->post_template);
        addTile(activity);
    }
}

void LBHomeBehavior::addTile(const TempVO::Ptr& activity) {
    const auto type = tileTypes().find(activity->post_template);
    // Counts the tiles placed so far, not the activities read. If the second of three activities
    // is left out, the third takes place 1, at 394, 58, and the track named "track1".
    const size_t number = _stations.size();
    if (type == tileTypes().end() || number == std::size(TILE_PLACES)) return;
    const auto tile = mModuleView->getItem<TemplateItem>(type->second + "_1");
    // A layout tile serves one activity; a further one of the same module is left out.
    if (!tile || tile->tempVO) return;

    tile->tempVO = activity;
    // The callbacks share ownership of the activity, so it lives as long as they do.
    tile->iconClickCallback = _life.bind([this, activity] { open(*activity); });
    tile->shareClickCallback = _life.bind([this, activity] { openReport(*activity); });
    tile->ugcClickCallback = _life.bind([this, activity] { askForVideo(*activity); });
    tile->setPosition(TILE_PLACES[number]);
    mModuleView->addChild(adopted(tile));

    const rt::DisplayObject::Ptr track = mModuleView->getItem("track" + QString::number(number));
    if (track) mModuleView->addChild(track);
    _stations.push_back({tile, track});
}

// Runs at each entry, since an activity finished in the meantime may unlock another. Here a lock
// is only ever taken off, never put on. A track takes the colour of the tile it was stored with.
void LBHomeBehavior::onEnter() {
    PageBehavior::onEnter();
    const auto grey = shellui::greyFilter();
    for (const auto& [tile, track] : _stations) {
        TempVO& activity = *tile->tempVO;
        if (activity.checkPremiseFinished()) activity.isLock = false;
        tile->refresh(grey);
        if (track) track->setFilter(activity.isLock ? grey : nullptr);
    }
}

void LBHomeBehavior::forgetCachedScenes() {
    mRootEntity->getPlugin(SCENE_DESTROY_STRATEGY_PLG)->killAllCachedObjecsInCachePool();
}

void LBHomeBehavior::open(const TempVO& activity) {
    const QString& module = activity.post_template;
    // Cached scenes are kept only when REBUS or WORD_LIST is opened twice running. REBUS, then
    // WORD_LIST, then REBUS clears them each time.
    const bool mayResume =
        module == mLastEnterScene && (module == Modules::REBUS || module == Modules::WORD_LIST);
    if (!mayResume) forgetCachedScenes();
    const SceneData* first = activity.firstScene();
    if (!first) return;
    if (module == Modules::STORY_TIME_V2) {
        using Mode = storyTimeV2::StoryTimeExtraDataNameConst;
        // Written before the scene is requested, so that the story can find its mode on entry.
        first->moduleData->extraData.write(Mode::STORY_TIME_MODE, Mode::STORY_TIME_MODE_AUTO_PLAY);
    }
    mLastEnterScene = module;
    mSceneHelperPlugin->requestGotoTargetScene(first->index);
}

void LBHomeBehavior::openReport(const TempVO& activity) {
    if (!activity.firstScene()) return;
    // The report is the scene right after the activity's last one: if that has index 7, this goes
    // to 8.
    mSceneHelperPlugin->requestGotoTargetScene(activity.sceneGroupData->lastSceneData()->index + 1);
}

// Asks the host for the address and plays the video when it arrives. The loading sign is taken
// away on success and on failure alike, before anything else is shown. The activity is captured by
// reference, which holds because its tile keeps a pointer to it.
void LBHomeBehavior::askForVideo(const TempVO& activity) {
    const SceneData* first = activity.firstScene();
    if (!first) return;
    MessagePipelinePlugin* host = mAppMessagePipelinePlugin;
    const Value query =
        Value::object({{"book_id", first->exercise->unit()->id}, {"template_module", first->tid}});
    host->call(SHOW_LOADING);
    host->callAsync(GET_UGC_VIDEO_URL, query)
        .then(_life,
              [this, host, &activity](const Value& url) {
                  host->call(CLOSE_LOADING);
                  playVideo(activity, url.text());
              })
        .caught(_life, [host](const Value&) {
            host->call(CLOSE_LOADING);
            host->callAsync(SHOW_ALERT_PANEL, std::make_shared<AlertPanelVO>(
                                                  AlertPanelVO::CONFIRM_ALERT, MSG_NO_VIDEO));
        });
}

void LBHomeBehavior::playVideo(const TempVO& activity, const QString& url) {
    forgetCachedScenes();
    // The video plays behind the stage.
    const rt::DisplayObject::Ptr book = mAppViewPlugin->view();
    // Puts back the visibility found before hiding, rather than just showing the view. The weak
    // pointer lets the host keep this callback without keeping the view alive.
    const auto showBook = [book = std::weak_ptr(book), wasVisible = book->visible()] {
        if (const auto view = book.lock()) view->setVisible(wasVisible);
    };
    book->setVisible(false);
    // The index is read now, so the callback does not need the activity later. Editing brings the
    // book back before it changes the scene; closing only brings the book back.
    const auto onEdit = _life.bind([this, showBook, first = activity.firstScene()->index] {
        showBook();
        mSceneHelperPlugin->requestGotoTargetScene(first);
    });
    mAppMessagePipelinePlugin->call(
        PLAY_UGC_VIDEO, Value::object({{"videoUrl", url},
                                       {"qrCode", activity.shareUrl()},
                                       {"module", activity.post_template},
                                       {"editCallback", Value::callback([onEdit] { onEdit(); })},
                                       {"closeCallback", Value::callback(showBook)}}));
}

}  // namespace orvel::libraryBookHome
