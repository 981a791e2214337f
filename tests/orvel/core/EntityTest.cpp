/*
 * Checks how an entity drives its plugins through init, active, deactive and destroy, what happens
 * when a step fails, what the watch dog sends on the bus, and in which order a scene behaviour
 * takes its steps. Probe plugins append "name:step" to a list owned by the fixture. A test reads
 * that list with happened(), which also empties it, so an expectation covers just what came since
 * the previous call. The entries are compared in sequence, so changing the order of calls to
 * plugins breaks these tests even when the same calls are made.
 */
#include "orvel/core/EntityFactory.h"
#include "orvel/core/OrvelPluginNamesConst.h"
#include "orvel/events/OrvelEventNamesConst.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/plugins/behavior/BehaviorPlugin.h"
#include "orvel/plugins/event/EventEmitterFilterPlugin.h"
#include "orvel/plugins/event/EventWatchDogPlugin.h"
#include "runtime/base/Error.h"
#include "testing/Testing.h"

using namespace orvel;

namespace {

/// Notes its steps, and fails in one of them when told to.
class Probe : public BehaviorPlugin {
public:
    Probe(QStringList& steps, QString failing = {}) : _steps(steps), _failing(std::move(failing)) {}
    using BehaviorPlugin::mAppConfigPlugin;
    using BehaviorPlugin::mRootEntity;

    /// As a widget does in a callback of its own.
    void leave() {
        // With true the plugin is destroyed as well as removed. The next line still uses a member,
        // so the object has to survive until this method has returned.
        mEntity->removePlugin(name(), true);
        _steps << "still here";
    }

protected:
    void onInit() override {
        BehaviorPlugin::onInit();
        note("init");
    }
    void onActive() override { note("active"); }
    void onDeactive() override { note("deactive"); }
    void onDestroy() override {
        // Noted before the base call, so a probe told to fail in "destroy" never gets to
        // BehaviorPlugin::onDestroy().
        note("destroy");
        BehaviorPlugin::onDestroy();
    }
    void onReady() override { note("ready"); }
    void onEnter() override { note("enter"); }
    void onEnterTransitionDidFinish() override { note("shown"); }
    void onExit() override { note("exit"); }
    void onExitTransitionDidFinish() override { note("away"); }
    void onReset(const rt::Value&) override { note("reset"); }

private:
    void note(const QString& step) {
        // Throws before the step is listed, so a failing step leaves no entry: probe("init") never
        // yields "b:init".
        if (step == _failing) throw rt::Error(step);
        // A probe that was never put into an entity has an empty name, which gives entries such as
        // ":ready".
        _steps << name() + ":" + step;
    }
    QStringList& _steps;
    QString _failing;
};

class EntityTest : public testing::Test {
protected:
    std::shared_ptr<Probe> probe(const QString& failing = {}) {
        return std::make_shared<Probe>(steps, failing);
    }
    /// Since it was last asked.
    QString happened() { return std::exchange(steps, {}).join(' '); }

    /// With a watch dog before its bus, whose events are noted.
    OrvelEntity::Ptr watchedApp() {
        const auto bus = std::make_shared<EventEmitterPlugin>();
        // Subscribed before the entity is built, so that the events of its init and activation are
        // heard too.
        for (const QString& type :
             {APP_INITED, APP_ACTIVED, APP_DEACTIVED, APP_ADDED_PLUGIN, APP_REMOVED_PLUGIN})
            bus->on(type, life, [this](rt::Event& event) {
                // The suffix appears only when the event carries a plugin that is active at that
                // moment, which shows whether the event came before or after a change of state.
                const auto plugin = event.data.as<OrvelPlugin>();
                steps << event.type() + (plugin && plugin->isActived() ? "(active)" : "");
            });
        return EntityFactory(
                   {{EVT_WATCH_DOG_PLG, std::make_shared<EventWatchDogPlugin>()},
                    {EVENT_EMITTER_FILTER_PLG, std::make_shared<EventEmitterFilterPlugin>()},
                    {EVENT_EMITTER_PLG, bus}})
            .createEntityAndInitAndActive();
    }

    QStringList steps;
    rt::ManualClock clock;
    // Declared after steps and so destroyed before it; the listeners bound to this lifetime write
    // to steps.
    rt::Lifetime life;
};

// Gives the message of an rt::Error, or an empty string when the call succeeds. Exceptions of
// other types pass through and fail the test.
QString errorOf(const std::function<void()>& call) {
    try {
        call();
    } catch (const rt::Error& error) {
        return error.message();
    }
    return {};
}

}  // namespace

TEST_F(EntityTest, PluginsFollowTheirEntityAndStepsOutOfTurnAreIgnored) {
    // A null plugin in the list is skipped by the factory, whereas addPlugin() throws for one.
    const auto entity =
        EntityFactory({{"a", probe()}, {"none", nullptr}, {"b", probe()}}).createEntity();
    // Before init() neither call has an effect, and this destory() does not use the entity up:
    // init() still works below.
    entity->active();
    entity->destory();
    EXPECT_EQ(happened(), "");
    EXPECT_FALSE(entity->hasPlugin("none"));

    entity->init();
    entity->init();
    entity->deactive();
    EXPECT_EQ(happened(), "a:init b:init");

    entity->active();
    const rt::Lifetime::Token token = entity->getPlugin("a")->life().token();
    entity->destory();
    entity->destory();
    // Two passes are made: both plugins are deactivated before the first is destroyed, so a plugin
    // can still reach its neighbours in onDeactive.
    EXPECT_EQ(happened(), "a:active b:active a:deactive b:deactive a:destroy b:destroy");
    EXPECT_TRUE(token.expired());
    // After a real end, repeating destory() is harmless, but the entity cannot be started or
    // extended again.
    EXPECT_THROW(entity->init(), rt::Error);
    EXPECT_THROW(entity->addPlugin("c", probe()), rt::Error);
}

TEST_F(EntityTest, AnEntityThatWasNeverInitialisedEndsNoPlugin) {
    EntityFactory({{"a", probe()}}).createEntity();
    EXPECT_EQ(happened(), "");
}

TEST_F(EntityTest, AFailingPluginLeavesNoOtherRunning) {
    const auto start = [&](const QString& failing) {
        return EntityFactory({{"a", probe(failing)}, {"b", probe()}})
            .createEntityAndInitAndActive();
    };
    EXPECT_THROW(EntityFactory({{"a", probe()}, {"b", probe("init")}}).createEntityAndInit(),
                 rt::Error);
    // The plugin that had finished its init is destroyed; "b", whose own init threw, is not.
    EXPECT_EQ(happened(), "a:init a:destroy");
    EXPECT_THROW(start("active"), rt::Error);
    // Activation stops at "a", so "b" is never activated. Both were initialised and are destroyed,
    // without a deactive step.
    EXPECT_EQ(happened(), "a:init b:init a:destroy b:destroy");
    // An error while destroying does not leave destory(). It is reported as uncaught and the
    // remaining plugin is still destroyed.
    start("destroy")->destory();
    EXPECT_TRUE(happened().endsWith("b:destroy"));
    EXPECT_EQ(testing_support::takeErrors(), QStringList("uncaught error: destroy"));
}

TEST_F(EntityTest, MisuseOfTheRegistryIsRefused) {
    OrvelEntity entity({{"a", probe()}});
    EXPECT_EQ(errorOf([&] { entity.addPlugin("", probe()); }),
              "OrvelApp addPlugin name can not be null!");
    EXPECT_EQ(errorOf([&] { entity.addPlugin("b", nullptr); }),
              "OrvelApp addPlugin : b plugin can not be null!");
    EXPECT_EQ(errorOf([&] { entity.addPlugin("a", probe()); }),
              "OrvelApp addPlugin : plugin a has already exist!");
    EXPECT_EQ(errorOf([&] { entity.removePlugin(""); }),
              "OrvelApp usePlugin : plugin's name can not be empty!");
    // An unknown name just gives an empty pointer; only an empty name throws.
    EXPECT_FALSE(entity.removePlugin("b"));
}

TEST_F(EntityTest, TheWatchDogTellsOfTheAppAndItsPlugins) {
    const auto app = watchedApp();
    EXPECT_EQ(happened(), "appInited appActived");
    app->addPlugin("w", probe());
    // A plugin added to a running app is brought up to the app's state first and announced
    // afterwards.
    EXPECT_EQ(happened(), "w:init w:active appAddedPlg(active)");

    const OrvelPlugin::Ptr removed = app->removePlugin("w");
    app->addPlugin("w", removed);
    // Removal without true leaves the plugin reusable, so there is no destroy and no second init.
    // The removal is announced while the plugin is still active, before its deactive step.
    EXPECT_EQ(happened(), "appRemovedPlg(active) w:deactive w:active appAddedPlg(active)");

    app->deactive();
    app->active();
    app->destory();
    EXPECT_EQ(happened(), "w:deactive appDeactived w:active appActived w:deactive w:destroy");
}

TEST_F(EntityTest, APluginMayRemoveItselfAndIsFreedSoonAfter) {
    const auto app = EntityFactory({{"w", probe()}}).createEntityAndInit();
    const std::weak_ptr<Probe> widget = rt::shared(app->getPlugin<Probe>("w"));
    app->getPlugin<Probe>("w")->leave();
    EXPECT_EQ(happened(), "w:init w:destroy still here");
    // Advancing by zero lets pending work run. After that nothing may hold the plugin, the entity
    // included.
    clock.advance(0);
    EXPECT_TRUE(widget.expired());
}

TEST_F(EntityTest, TheBusIsFilteredSwitchedOffAndSilentAfterItsEnd) {
    const auto app = watchedApp();
    // Holds the bus by a pointer of its own, because it is used again after the app has ended.
    const auto bus = rt::shared(app->getPlugin(EVENT_EMITTER_PLG));
    happened();
    // The filter returns true for the types that may pass.
    app->getPlugin(EVENT_EMITTER_FILTER_PLG)->setEventFilter([](const QString& type, auto&) {
        return type != APP_INITED;
    });
    bus->emitEvent(APP_INITED);
    bus->emitEvent(APP_ACTIVED);
    bus->eventEnable = false;
    bus->emitEvent(APP_DEACTIVED);
    EXPECT_EQ(happened(), "appActived");

    bus->eventEnable = true;
    app->destory();
    bus->on(APP_ACTIVED, life, [&] { steps << "late"; });
    bus->emitEvent(APP_ACTIVED);
    EXPECT_EQ(happened(), "");
}

TEST_F(EntityTest, ASceneFindsThePluginsOfItsApp) {
    const auto app = EntityFactory({{APP_CONFIG_PLG, std::make_shared<AppConfigPlugin>()},
                                    {EVENT_EMITTER_PLG, probe()}})
                         .createEntityAndInit();
    const auto scene = EntityFactory({{BEHAVIOR_PLG, probe()}}).createEntity();
    // Comes before init(), by the end of which the behaviour must have found its root entity and
    // the config plugin there.
    scene->setOwner(app.get());
    scene->init();

    const Probe* behavior = scene->getPlugin<Probe>(BEHAVIOR_PLG);
    EXPECT_EQ(behavior->mRootEntity, app.get());
    ASSERT_TRUE(behavior->mAppConfigPlugin);
    EXPECT_EQ(behavior->mAppConfigPlugin, app->getPluginByType<AppConfigPlugin>());
    EXPECT_FALSE(app->getPlugin(EVENT_EMITTER_PLG)) << "of another class";
    EXPECT_FALSE(scene->getPlugin(APP_CONFIG_PLG));
}

TEST_F(EntityTest, TheStepsOfASceneComeOnlyInTheirOrder) {
    const auto scene = probe();
    // Calls the four transitions twice in a row; the repeat must be ignored. One round is a full
    // cycle, so a second round is heard again.
    const auto everyStepTwice = [&] {
        for (const auto step : {&Probe::enter, &Probe::enterTransitionDidFinish, &Probe::exit,
                                &Probe::exitTransitionDidFinish}) {
            ((*scene).*step)();
            ((*scene).*step)();
        }
        scene->reset();
    };
    scene->ready();
    scene->init();
    everyStepTwice();
    EXPECT_EQ(happened(), ":init");

    scene->ready();
    scene->ready();
    everyStepTwice();
    everyStepTwice();
    EXPECT_EQ(happened(),
              ":ready :enter :shown :exit :away :reset :enter :shown :exit :away :reset");

    scene->destory();
    everyStepTwice();
    EXPECT_EQ(happened(), ":destroy");
}
