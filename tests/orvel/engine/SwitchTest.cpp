/*
 * Checks how the engine moves from one scene to another: the order of the steps, what is loaded,
 * cached and released, and what happens when the book ends or goes to the background midway. Scene
 * steps and watched bus events land in the same `steps` list, so their order can be compared as
 * one text. `goTo` carries a switch through, whereas `scenes().gotoScene` merely begins it and
 * leaves the test to advance the time. The last two tests run the middleware by itself, outside a
 * real switch.
 */
#include "Book.h"
#include "orvel/events/OrvelEventNamesConst.h"
#include "orvel/plugins/asset/AssetsManagerPlugin.h"
#include "orvel/plugins/cache/ObjectCachePoolPlugin.h"
#include "orvel/plugins/event/EventEmitterPlugin.h"
#include "orvel/plugins/scene/SceneDestroyStrategyPlugin.h"
#include "orvel/plugins/scene/SceneLoaderPlugin.h"
#include "orvel/plugins/scene/SceneMiddleWareBehaviorManagerPlugin.h"
#include "orvel/plugins/sound/SoundManagerPlugin.h"

using namespace orvel;
using rt::Value;

namespace {

// Adds ways to look into the event bus, the object pool and the asset manager. All of them need an
// opened book, since the plugins belong to the running app.
class SwitchTest : public BookTest {
protected:
    // From here on the events are written among the scene steps. The list is emptied last, so it
    // starts with what happens after the call.
    void watch(const QStringList& events) {
        for (const QString& type : events)
            plugin(EVENT_EMITTER_PLG).on(type, life, [this, type] { steps << type; });
        steps.clear();
    }
    // The rids of the scenes held in the pool, in the order the pool gives them. The cast relies
    // on "sey" holding nothing but scene entities.
    QString cached() {
        QStringList rids;
        for (const auto& entity : plugin(OBJECT_CACHE_POOL_PLG).getAllCacheObjects("sey"))
            rids << static_cast<OrvelEntity&>(*entity).rid();
        return rids.join(' ');
    }
    bool isLoaded(const QString& name, const QString& group) {
        return plugin(ASSETS_MANAGER_PLG).isAvailable(name, group);
    }
};

/// Adds its letter to the entry data; "!" fails.
template <char letter>
class Adding : public SceneMiddlewareBehavior {
    void onDoTask() override {
        // Exactly one of the two ends the task. The letter is added to what the task before handed
        // on, so "-" becomes "-a" and then "-ab".
        letter == '!' ? doTaskError("no") : doTaskComplete(data.text() + letter);
    }
};

template <char letter>
constexpr auto adding = objutil::ClassRef<SceneMiddlewareBehavior>::of<Adding<letter>>();

}  // namespace

// The old scene exits only once the new one is loaded, and is deactivated only after the
// transition, so both are on the stage while it plays.
TEST_F(SwitchTest, TakesBothScenesThroughTheirStepsInOrder) {
    open({HOME, THEMED});
    EXPECT_EQ(steps.join(", "), "1 ready, 1 enter, 1 active, 1 shown");
    // APP_FIRST_SCENE_LOAD_START is watched too and must be missing from the result, because the
    // first load was over before watching began.
    watch({APP_SCENE_CHANGING, APP_SCENE_CHANGE_READY, APP_SCENE_SWITCH_TRANSITION_PLAY,
           APP_SCENE_SWITCH_TRANSITION_COMPLETE, APP_SCENE_CHANGE_COMPLETED,
           APP_CURRENT_SCENE_LOAD_WAITING, APP_CURRENT_SCENE_LOAD_WAITING_FINISH,
           APP_FIRST_SCENE_LOAD_START, APP_SCENE_LOAD_START, APP_SCENE_LOAD_COMPLETE});
    goTo(1);
    EXPECT_EQ(steps.join(", "),
              "appSceneChanged, appCurSceneLoadWaiting, appSceneLoadStart, "
              "appCurSceneLoadWaitingFinish, appSceneLoadComplete, 1 exit, appSceneChangeReady, "
              "2 ready, 2 enter, 2 active, appSceneSwitchTransitionPlay, "
              "appSceneSwitchTransitionComplete, 1 deactive, 1 away, 1 reset, 2 shown, "
              "appSceneChangeCompleted");

    // Scene 0 was kept in the cache, so going back shows it without a load and without a second
    // "ready".
    steps.clear();
    goTo(0);
    EXPECT_THAT(steps, testing::Contains("1 shown"));
    EXPECT_EQ(steps.filter("Load") + steps.filter("1 ready"), QStringList());
}

// Requests for the current scene, for an index outside the list, or for one before the first are
// ignored and leave no lock behind.
TEST_F(SwitchTest, OneAtATimeAndNothingCanBeTouchedMeanwhile) {
    open({HOME, THEMED, THEMED});
    for (const int index : {-1, 0, 3})
        scenes().gotoScene(index);
    scenes().gotoPreScene();
    EXPECT_FALSE(scenes().isSwitchSceneLocking());

    scenes().curSceneData()->exitData = "left behind";
    // This starts the switch to scene 1. The request for scene 2 on the next line comes while it
    // runs and is dropped, not queued.
    plugin(EVENT_EMITTER_PLG).emitEvent(REQUEST_GO_TO_NEXT_SCENE);
    scenes().gotoScene(2);
    EXPECT_FALSE(pupil.canTouch("exit_bookmodule_btn"));
    pupil.wait(800);
    EXPECT_TRUE(pupil.canTouch("exit_bookmodule_btn"));
    EXPECT_EQ(scenes().curSceneData()->url(), "1|THEMED|THEMED");
    EXPECT_EQ(scenes().curSceneData()->entryData.text(), "left behind");
    // The exit data moves on to the next scene as its entry data; it is not left on the old one,
    // where it would be handed over again.
    EXPECT_TRUE(scenes().lastSceneData()->exitData.isNone());
    goTo(2, "given");
    EXPECT_EQ(scenes().curSceneData()->entryData.text(), "given");
}

// Beside the shown scene the pool holds the one just left and the next of the same group. With rid
// 2 on show that is "1 3". On rid 4, the last of its group, it is just "3", and on the report just
// "4".
TEST_F(SwitchTest, KeepsTheSceneBeforeAndPreloadsTheNextOfTheGroup) {
    open({HOME, CHOICE, CHOICE, CHOICE});
    EXPECT_EQ(cached(), "");
    for (const QString expected : {"1 3", "2 4", "3", "4"}) {
        goTo(scenes().curSceneIndex() + 1);
        EXPECT_EQ(cached(), expected);
    }
    EXPECT_EQ(steps.filter("destroy").join(", "), "1 destroy, 2 destroy, 3 destroy");
    // The media of a scene go with it: they are filed under its rid, so "cat.mp3" is gone for 3
    // but still there for 4.
    EXPECT_FALSE(isLoaded("cat.mp3", "3"));
    EXPECT_FALSE(plugin(SOUND_MANAGER_PLG).getSoundObject("cat.mp3", "3"));
    EXPECT_TRUE(plugin(SOUND_MANAGER_PLG).getSoundObject("cat.mp3", "4"));
}

// A theme is shared by its scenes and counted once for each: the one on show and the one preloaded
// make 2.
TEST_F(SwitchTest, AThemeStaysForAsLongAsOneOfItsScenes) {
    open({HOME, THEMED, THEMED, REBUS});
    goTo(1);
    // Holding this pointer does not keep the theme in use; "ding" is unloaded below while it is
    // still in scope.
    const auto theme = plugin(OBJECT_CACHE_POOL_PLG).getCachedObject<AssetBundle>(THEMED, "ssa");
    EXPECT_EQ(theme->referenceCount(), 2);
    goTo(2);
    goTo(3);
    // REBUS is on show, but the last THEMED scene is still cached and keeps the theme. The next
    // move pushes that scene out, and the theme goes with it.
    EXPECT_TRUE(isLoaded("ding", THEMED));
    goTo(0);
    EXPECT_FALSE(isLoaded("ding", THEMED));
    goTo(2);
    EXPECT_TRUE(assetsOnShow().getUIAssetData<SoundObject>("ding"));
}

// Rid 3 lies in the cache with the theme while rid 2, which needs the same theme, is being loaded.
// Destroying rid 3 at that moment must not unload the theme for the other.
TEST_F(SwitchTest, ALoadKeepsItsThemeWhenTheCacheIsEmptiedUnderIt) {
    firstScene = 2;
    open({HOME, THEMED, THEMED});
    goTo(0);
    scenes().gotoScene(1);
    // Enough to get the load going but not to finish it; the check below makes sure of that, since
    // otherwise the test would prove nothing.
    clock.advance(0);
    ASSERT_TRUE(plugin(SCENE_LOADER_PLG).isLoading());
    plugin(SCENE_DESTROY_STRATEGY_PLG).killAllCachedObjecsInCachePool();
    pupil.wait(800);
    EXPECT_THAT(steps, testing::Contains("3 destroy"));
    EXPECT_TRUE(assetsOnShow().createComponentByName(THEMED));
    EXPECT_TRUE(plugin(SOUND_MANAGER_PLG).getSoundObject("ding", THEMED));
}

// The scene is requested in the background and again by the switch. Emptying the cache afterwards
// must not take away the media of the scene on show.
TEST_F(SwitchTest, ASceneThatIsLoadedTwiceKeepsItsMedia) {
    open({HOME, CHOICE});
    plugin(SCENE_LOADER_PLG).loadScene(scenes().sceneDatas()[1], true);
    goTo(1);
    plugin(SCENE_DESTROY_STRATEGY_PLG).killAllCachedObjecsInCachePool();
    EXPECT_TRUE(isLoaded("cat.png.zip", "2"));
    EXPECT_EQ(assetsOnShow().getDynamicAssetData<SoundObject>("cat.mp3"),
              plugin(SOUND_MANAGER_PLG).getSoundObject("cat.mp3", "2"));
}

// A second load of the scene on show finishes as a twin. When the shown scene is left it is the
// one to be cached, so coming back must give the same entity.
TEST_F(SwitchTest, ALateTwinDoesNotTakeThePlaceOfTheSceneThatIsLeft) {
    open({HOME, CHOICE});
    goTo(1);
    const OrvelEntity* shown = scenes().curSceneEntity();
    plugin(SCENE_LOADER_PLG).loadScene(scenes().sceneDatas()[1], true);
    pupil.wait(300);
    goTo(0);
    goTo(1);
    EXPECT_EQ(scenes().curSceneEntity(), shown);
}

TEST_F(SwitchTest, AWaitingLoadIsShared) {
    open({HOME, CHOICE, REBUS});
    watch({APP_SCENE_LOAD_START, APP_CURRENT_SCENE_LOAD_WAITING_FINISH});
    SceneLoaderPlugin& loader = plugin(SCENE_LOADER_PLG);
    loader.loadScene(scenes().sceneDatas()[1], true);
    // The first load is running, so this one waits its turn. Asking for it again in the foreground
    // gives the same promise and turns the waiting sign on; two load starts in all show that no
    // third load was made.
    const auto inBackground = loader.loadScene(scenes().sceneDatas()[3], true);
    EXPECT_FALSE(host->isWaiting);
    EXPECT_TRUE(loader.loadScene(scenes().sceneDatas()[3]) == inBackground);
    EXPECT_TRUE(host->isWaiting);
    pupil.wait(300);
    EXPECT_EQ(steps.join(' '), "appSceneLoadStart appSceneLoadStart appCurSceneLoadWaitingFinish");
}

// Ending the book inside any step must still quit once, destroy every scene that became ready, and
// leave no animation in the juggler.
TEST_F(SwitchTest, TheBookMayEndAtAnyStepAndTakesItsScenesAlong) {
    for (const QString last : {"1 exit", "2 ready", "2 enter", "2 active", "1 deactive", "1 away",
                               "1 reset", "2 shown", "in the transition"}) {
        SCOPED_TRACE(last.toStdString());
        open({HOME, THEMED});
        onStep = [&](const QString& step) {
            if (step == last) app->forceQuit();
        };
        scenes().gotoScene(1);
        // No step bears the name "in the transition", so this case stops after 300 ms and is ended
        // by the call below. In the other cases that call is a second one and must change nothing.
        pupil.wait(last.startsWith("in") ? 300 : 800);
        app->forceQuit();
        pupil.wait(2500);
        // The handler refers to `last`, which ends with this round of the loop.
        onStep = nullptr;
        EXPECT_EQ(host->calls.join(' '), "showLoading closeLoading quit");
        EXPECT_EQ(steps.filter("destroy").size(), steps.filter("ready").size());
        EXPECT_TRUE(screen.juggler().isEmpty());
    }
}

// A scene may still send events while it is destroyed; a request for the next page must then start
// nothing.
TEST_F(SwitchTest, ASceneThatEndsWithTheBookTurnsNoPage) {
    open({HOME, THEMED});
    EventEmitterPlugin& bus = plugin(EVENT_EMITTER_PLG);
    onStep = [&](const QString& step) {
        if (step == "1 destroy") bus.emitEvent(REQUEST_GO_TO_NEXT_SCENE);
    };
    app->forceQuit();
    pupil.wait(800);
    EXPECT_EQ(steps.last(), "1 destroy");
}

TEST_F(SwitchTest, InTheBackgroundSoundsAndLoadsWait) {
    open({HOME, THEMED});
    const auto sound = plugin(SOUND_MANAGER_PLG).playSound("cat.mp3", "1");
    scenes().gotoScene(1);
    clock.advance(0);
    app->onDeactivate();
    // However long the app is in the background, the load does not go on and the sound stays
    // paused. Both resume after `onActivate`.
    pupil.wait(5000);
    EXPECT_EQ(steps.last(), "1 deactive");
    EXPECT_TRUE(sound->paused());

    app->onActivate();
    EXPECT_TRUE(sound->isPlaying());
    pupil.wait(800);
    EXPECT_EQ(steps.last(), "2 shown");
}

TEST_F(SwitchTest, MiddlewareRunInTurnUntilOneFails) {
    open({HOME, CHOICE});
    SceneData* to = scenes().getSceneDataByIndex(1);
    // Runs a list of middleware on the way to scene 1, with "-" as the data passed in. The result
    // is the entry data that arrived, or the reason of the failure.
    const auto run = [&](const SceneMiddleWareBehaviorManagerPlugin::Modules& modules) {
        const auto manager = std::make_shared<SceneMiddleWareBehaviorManagerPlugin>(modules);
        manager->init();
        QString outcome;
        manager->executeSceneTransitionMiddleWare(scenes().curSceneData(), to, "-")
            .then(
                life, [&] { outcome = to->entryData.text(); },
                [&](const Value& why) { outcome = why.text(); });
        // The promise settles here, while `outcome` still exists for the callbacks.
        clock.advance(0);
        return outcome;
    };
    const auto never = [](const SceneData*, const SceneData*) { return false; };
    EXPECT_EQ(run({}), "-");
    // The failing one is passed over because its condition says no, so the data grows from "-" to
    // "-a" and "-ab". In the next case it does run, and the one after it is not reached.
    EXPECT_EQ(run({{adding<'a'>}, {adding<'!'>, never}, {adding<'b'>, "*~*"}}), "-ab");
    EXPECT_EQ(run({{adding<'!'>}, {adding<'a'>}}), "no");
    EXPECT_THROW(run({{adding<'a'>, ""}}), rt::Error);
}

// A filter reads "from~to". "*" needs a scene to be there, while an empty left side stands for
// having none, as when the book opens. A negative index counts from the end, so with three scenes
// "-1" is scene 2. With "=" the pair also matches in reverse: CHOICE to 0 accepts 0 to CHOICE.
TEST_F(SwitchTest, FiltersOfMiddleware) {
    open({HOME, CHOICE});
    const struct {
        QString filter;
        int from, to;
        bool matches;
    } cases[] = {
        {"*~*", -1, 0, false},        {"~*", -1, 0, true},         {"~0", 1, 0, false},
        {"-1~*", 2, 0, true},         {"-1~*", 1, 0, false},       {"groupLastOne~2~x", 1, 2, true},
        {CHOICE + "~0", 0, 1, false}, {CHOICE + "=0", 0, 1, true},
    };
    for (const auto& [filter, from, to, matches] : cases) {
        const auto made = SceneMiddleWareModuleData{adding<'a'>, filter}.getSceneMiddleWareBehavior(
            scenes().getSceneDataByIndex(from), scenes().getSceneDataByIndex(to));
        EXPECT_EQ(made != nullptr, matches) << filter << ' ' << from;
    }
}
