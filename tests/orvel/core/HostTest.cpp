/*
 * Starts a whole app inside a host view on a test stage and checks what passes between the two:
 * settings, scene and bootstrap events, rendering, and actions sent through the message pipelines.
 * start() builds a Host from the library schema, without its bootstrap task manager and with one
 * described plugin under a chosen key. Host lists the handlers that were called in heard, tasks
 * list themselves in done, and the tests move the clock to let tasks and promises finish. The last
 * test needs no app and only sorts failures.
 */
#include "clientlib/subapp/PlatformFailure.h"
#include "objutil/Description.h"
#include "orvel/events/OrvelEventNamesConst.h"
#include "orvel/platform/library/LibraryAppJsonSchema.h"
#include "orvel/plugins/app/AppBehavior.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/plugins/event/EventEmitterPlugin.h"
#include "orvel/plugins/external/HostActions.h"
#include "orvel/plugins/external/MessagePipelinePlugin.h"
#include "orvel/plugins/task/TaskManagerPlugin.h"
#include "runtime/base/Error.h"
#include "testing/Testing.h"

using namespace orvel;
using objutil::describe;
using objutil::Promise;
using rt::Value;

namespace {

class Host : public OrvelAppWrapperView {
public:
    using OrvelAppWrapperView::OrvelAppWrapperView;
    QStringList heard;

protected:
    void onAppFirstSceneLoadCompleteHandler(rt::Event& event) override {
        // The base handler is kept here, unlike in the other overrides. Waiting events are
        // expected to reach the host only after this event.
        OrvelAppWrapperView::onAppFirstSceneLoadCompleteHandler(event);
        heard << "first";
    }
    void onAppBootStrapErrorHandler(rt::Event& event) override {
        heard << "bootstrap " + objutil::messageOf(event.data);
    }
    void onAppSceneLoadErrorHandler(rt::Event&) override { heard << "load"; }
    void onAppCurSceneLoadWaitingHandler(rt::Event&) override { heard << "wait"; }
    void onAppCurSceneLoadWaitingFinishHandler(rt::Event&) override { heard << "waited"; }
};

/// Does as its name says.
class Task : public TaskBehavior {
public:
    Task(QString how, QStringList* done) : _how(std::move(how)), _done(done) {}

protected:
    void onDoTask() override {
        *_done << _how;
        // Fails inside the call itself, whereas "fails" reports through doTaskError() later. Both
        // must reach the host in the same way.
        if (_how == "throws") throw rt::Error("thrown");
        // Bound to the task's lifetime, so a task whose app ends before the 10 have passed reports
        // nothing.
        rt::clock().after(10, _life,
                          [this] { _how == "fails" ? doTaskError("failed") : doTaskComplete(); });
    }

private:
    QString _how;
    QStringList* _done;
};

// Fails in its init, before there is a task to run, and is not a task manager at all.
class Unreadable : public OrvelPlugin {
    void onInit() override { throw rt::Error("no courseware"); }
};

// Fails after the last task has completed, or straight away when it has no tasks.
class StumblingBootstrap : public TaskManagerPlugin {
    using TaskManagerPlugin::TaskManagerPlugin;
    void onDoTaskComplete() override { throw rt::Error("no scenes"); }
};

class HostTest : public testing_support::ScreenTest {
protected:
    /// A library app, with one more plugin or another in the place of one.
    void start(const QString& key = "none", const Value& description = {}) {
        host = std::make_shared<Host>([=, this](OrvelAppWrapperView& context) {
            // Counts how often the host asks for a schema; one start must ask once.
            ++schemas;
            Value schema = LibraryAppJsonSchema::create(context, config, {});
            // Removed before the set, so that passing BOOT_STRAP_TASK_MANAGER as key puts another
            // plugin in its place. With the default key the app has no bootstrap.
            schema.remove(BOOT_STRAP_TASK_MANAGER);
            schema.set(key, description);
            return schema;
        });
        addToStage(host);
    }
    objutil::Descriptions<TaskBehavior> tasks(const QStringList& hows) {
        objutil::Descriptions<TaskBehavior> all;
        for (const QString& how : hows)
            all.push_back(describe<Task>(how, &done));
        return all;
    }
    template <class T>
    T& plugin(PluginKey<T> key) {
        // Not checked: the host must have been started, and the app must have a plugin of this
        // class under the key.
        return *host->appEntity()->getPlugin(key);
    }
    QString outcomeOf(const Promise& promise) {
        QString outcome = "pending";
        // Declared after outcome, which the callbacks write to by reference, and so ended before
        // it. A promise that settles later must not write to a dead local.
        const rt::Lifetime watching;
        promise.then(
            watching, [&](const Value& value) { outcome = value.toText(); },
            [&](const Value& reason) { outcome = "rejected " + reason.toText(); });
        // Promise callbacks run when the clock is advanced, even by zero; a promise still
        // unsettled then leaves "pending".
        clock.advance(0);
        return outcome;
    }

    OrvelConfig config;
    int schemas = 0;
    QStringList done;
    std::shared_ptr<Host> host;
};

}  // namespace

TEST_F(HostTest, StartsOnceWithTheSettingsOfStageAndShell) {
    const testing_support::LogCapture log;
    screen.setStageSize(1365, 768);
    config.appSceneDLCZipName = "301.bin";
    config.appFirstSceneInitData = "(int)3";
    start();
    // The stage has already started the host, so this second init must not ask for another schema.
    host->init();
    EXPECT_EQ(schemas, 1);

    const AppConfigPlugin& settings = plugin(APP_CONFIG_PLG);
    EXPECT_EQ(settings.appStageWidth, 1365);
    EXPECT_EQ(settings.sceneThemeName, "lb_kids");
    EXPECT_EQ(settings.appSceneDLCZipName, "301.bin");
    EXPECT_EQ(settings.appFirstSceneInitData.toText(), "(int)3");
    EXPECT_TRUE(settings.sceneDefaultFontIsEmbed());
    EXPECT_THAT(log.lines, testing::Contains("info: AppBehavior onActive [pauseRending false]"));

    // Keeps the entity alive past dispose(), so that its state can still be read.
    const auto app = rt::shared(host->appEntity());
    EXPECT_TRUE(app->isActived());
    host->dispose();
    EXPECT_FALSE(app->isInited());
}

TEST_F(HostTest, WithoutAutoInitTheStageStartsNothing) {
    host = std::make_shared<Host>([&](auto&) { return ++schemas; });
    host->autoInit = false;
    addToStage(host);
    // Disposed before its first init, so the explicit init() must do nothing either.
    host->dispose();
    host->init();
    EXPECT_EQ(schemas, 0);
}

TEST_F(HostTest, HearsOfWaitingAfterTheFirstSceneAndOfTheBootstrapBefore) {
    start();
    // In the first round the two waiting events come before the first scene is complete and are
    // not heard. In the second they are, but the bootstrap error and the completion no longer
    // count, while load errors are heard in both.
    for (int round = 0; round < 2; ++round)
        for (const QString& type :
             {APP_CURRENT_SCENE_LOAD_WAITING, APP_CURRENT_SCENE_LOAD_WAITING_FINISH,
              TASK_EXCUTE_ERROR, APP_SCENE_LOAD_ERROR, APP_FIRST_SCENE_LOAD_COMPLETE})
            plugin(EVENT_EMITTER_PLG).emitEvent(type, "x");
    EXPECT_EQ(host->heard.join(','), "bootstrap x,load,first,wait,waited,load");
}

TEST_F(HostTest, EveryFailureOfTheStartReachesTheHost) {
    const auto queue = [&](const QStringList& hows) {
        return describe<TaskManagerPlugin>(tasks(hows));
    };
    const struct {
        Value bootstrap;
        QString done, heard;
    } cases[] = {
        {queue({"a", "b"}), "a b", ""},
        {queue({"a", "fails", "b"}), "a fails", "bootstrap failed"},
        {queue({"throws", "b"}), "throws", "bootstrap thrown"},
        {queue({"a", "throws"}), "a throws", "bootstrap thrown"},
        {describe<StumblingBootstrap>(tasks({"a"})), "a", "bootstrap no scenes"},
        {describe<StumblingBootstrap>(), "", "bootstrap no scenes"},
        {describe<Unreadable>(), "", "bootstrap no courseware"},
    };
    // start() makes a new host with an empty heard, but done belongs to the fixture and has to be
    // cleared here.
    for (const auto& each : cases) {
        done.clear();
        start(BOOT_STRAP_TASK_MANAGER, each.bootstrap);
        // Enough for two tasks that take 10 one after the other. A failure stops the queue, so the
        // "b" after it never runs.
        clock.advance(100);
        EXPECT_EQ(done.join(' '), each.done);
        EXPECT_EQ(host->heard.join(','), each.heard);
    }
}

TEST_F(HostTest, TheBootstrapAnnouncesItsEndUnlessTheAppEndsFirst) {
    const rt::Lifetime life;
    for (const bool isQuit : {false, true}) {
        done.clear();
        start(BOOT_STRAP_TASK_MANAGER, describe<TaskManagerPlugin>(tasks({"a", "b"})));
        // Attached before the clock moves, so the end cannot have been missed: the first task
        // still needs its 10.
        plugin(EVENT_EMITTER_PLG).on(TASK_EXCUTE_COMPLETE, life, [&] { done << "end"; });
        // By now "a" has begun but not completed, so "b" must never start and no end is announced.
        if (isQuit) host->dispose();
        clock.advance(100);
        EXPECT_EQ(done.join(' '), isQuit ? "a" : "a b end");
    }
}

TEST_F(HostTest, RenderingPausesInTheBackgroundOnlyWhenAskedAndOutlivesTheApp) {
    start();
    OrvelEntity& app = *host->appEntity();
    app.deactive();
    EXPECT_TRUE(screen.isRendering());
    app.active();
    app.getPlugin<AppBehavior>(BEHAVIOR_PLG)->isPauseRendingWhenActivedAndDeactived = true;
    app.deactive();
    EXPECT_FALSE(screen.isRendering());
    app.active();
    EXPECT_TRUE(screen.isRendering());
    // The app ends with its pause flag still set, and must not leave the stage paused.
    host->dispose();
    EXPECT_TRUE(screen.isRendering());
}

TEST_F(HostTest, ActionsReachTheReceiversOfTheOtherEnd) {
    start();
    MessagePipelinePlugin& inside = plugin(INSIDE_MESSAGE_PIPELINE_PLG);
    MessagePipelinePlugin& outside = plugin(OUTSIDE_MESSAGE_PIPELINE_PLG);
    EXPECT_THROW(inside.call(""), rt::Error);
    // No receiver is set on the other end yet, so the promise is rejected, with undefined as its
    // reason.
    EXPECT_EQ(outcomeOf(inside.callAsync(SHARE_WORKS)), "rejected undefined");

    outside.receiveMessageFn = [](const MessageInfo& message) { return message.actionName; };
    outside.addCallback(SHARE_WORKS, [](const MessageInfo& message) {
        // The answer travels through resolve(); the undefined value returned below is not what the
        // caller gets. Here 1 comes back as 2.
        message.resolve(message.data.toInt() + 1);
        return Value();
    });
    EXPECT_EQ(inside.call(SHOW_LOADING).toText(), SHOW_LOADING);
    EXPECT_EQ(outcomeOf(inside.callAsync(SHARE_WORKS, 1)), "2");
    outside.addCallback(SHARE_WORKS, {});
    // With an empty callback the promise is neither resolved nor rejected.
    EXPECT_EQ(outcomeOf(inside.callAsync(SHARE_WORKS)), "pending");
}

TEST_F(HostTest, AnActionMayEndTheAppUnderItsCaller) {
    start();
    MessagePipelinePlugin& inside = plugin(INSIDE_MESSAGE_PIPELINE_PLG);
    plugin(OUTSIDE_MESSAGE_PIPELINE_PLG).receiveMessageFn = [&](const MessageInfo&) {
        // Empties the fixture's pointer before removing the view, so the app ends while
        // inside.call() is still on the stack. The call must still return the receiver's value.
        std::exchange(host, nullptr)->removeFromParent(true);
        return Value(schemas);
    };
    EXPECT_EQ(inside.call(QUIT_APP).toInt(), 1);
    // Once the app is gone a call gives undefined, and callAsync() resolves with it instead of
    // rejecting as it does without a receiver.
    EXPECT_TRUE(inside.call(QUIT_APP).isUndefined());
    EXPECT_EQ(outcomeOf(inside.callAsync(SEND_LOG)), "undefined");
}

TEST(HostFailureTest, OnlyTheTransportAndBeingOfflineAreTheNetworks) {
    const auto failure = [](const QString& reason, const Value& data = nullptr) {
        const auto made = std::make_shared<PlatformFailure>(reason);
        made->data = data;
        return Value(made);
    };
    // Either sign is enough: an IO_ERROR event as data, or the connect error as reason. A reply
    // with an object as data is the server's own failure.
    EXPECT_TRUE(isNetworkFailure(failure("x", std::make_shared<ErrorEvent>(ErrorEvent::IO_ERROR))));
    EXPECT_TRUE(isNetworkFailure(failure("WEB_CONNECT_ERROR")));
    EXPECT_FALSE(isNetworkFailure(failure("server_error", Value::object())));
    EXPECT_FALSE(isNetworkFailure({}));
}
