/*
 * Starts sub-apps on a scripted tablet and checks how a run begins, ends and hands the screen
 * back. The tests start one through run(), steer the idle app kept in `app`, and then ask the
 * host, the current page and the lobby what remains. A page that records its payload and entries
 * makes the way back visible. What ends a run (the app, a failed start, another page or a forced
 * quit) decides where it leads.
 */
#include "HostTest.h"
#include "pupil/ways/Lobby.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/utils/ProfileUtil.h"

using rt::Value;

namespace {

/// A page that notes what it is entered with.
class Page : public rt::Mediator, public IUIMdt {
public:
    using Mediator::Mediator;
    const UIMdtConfig& config() const override { return _config; }
    void setPayload(const Value& given) override { payload = given; }
    void enterCallback() override { ++entries; }
    void exitCallback() override {}
    void resetCallback() override {}

    Value payload;
    int entries = 0;

private:
    UIMdtConfig _config;
};

class SubAppMdtTest : public HostTest {
protected:
    std::shared_ptr<Page> enterPage(const QString& name) {
        // The mediator is registered before PAGE_ENTER names it, because the message carries only
        // the name and not the object. The caller keeps the pointer to read what later entries
        // bring.
        const auto entered = std::make_shared<Page>(name);
        facade().registerMediator(entered);
        tablet.tell(Names::PAGE_ENTER, MdtSwitchContext::buildInstance(MdtClass::named(name)));
        return entered;
    }
};

}  // namespace

TEST_F(SubAppMdtTest, ARunLeadsBackToItsScreenWithWhatThatScreenLeft) {
    const auto list = enterPage("list");
    const QByteArray rest = R"(", "curtMode": "m", "initData": 7, "oldData": {"bookdata": 1,
        "wheelMsg": 2, "cwheelMsg": 3, "cwheelId": 4, "unit_id": 5, "firstLoad": 6}})";
    // The text put in front closes the quote with which `rest` begins, so it parses as {"": "",
    // "curtMode": "m", ...}. Taking oldData through the same toJson() gives the expected text the
    // same format as the payload.
    const QByteArray old = "[" + Value::fromJson("{\"\": \"" + rest)["oldData"].toJson() + "]";
    // Each source picks its own part: initData with curtMode, six members of oldData in a fixed
    // order, oldData whole as the only entry of a list, or nothing.
    const std::pair<QByteArray, QByteArray> routes[] = {{"exercise_list_mdt", R"([7,"m"])"},
                                                        {"errorbank_list_mdt", "[1,2,3,4,5,6]"},
                                                        {"history_errorbank_list_mdt", old},
                                                        {"library_mdt", old},
                                                        {"jump_to_library_mdt", "null"}};
    for (const auto& [source, payload] : routes) {
        run(R"({"source": ")" + source + rest);
        ASSERT_TRUE(host().subAppIsRun() && app->stage());
        app->destroy();
        EXPECT_FALSE(host().subAppIsRun() || app->stage());
        EXPECT_EQ(page(), "list");
        EXPECT_EQ(list->payload.toJson(), payload);
    }
    // A source outside the table leads to the lobby instead of a page.
    run(R"({"source": "elsewhere"})");
    app->destroy();
    ways::waitForLobby(pupil);
}

TEST_F(SubAppMdtTest, ThePlayersLoadingIsMeasuredUpToItsFirstExercise) {
    const QString profile = SubAppName::LEARNINGS + "_loading";
    // Asking also ends the profile. The added 1 ms makes the result positive even if no time has
    // passed, so 0 can only mean that no profile was open.
    const auto wasOpen = [&] { return ProfileUtil::profileEnd(profile, {}, 1) > 0; };
    run(practice);
    EXPECT_TRUE(wasOpen());
    app->destroy();
    // A second run is needed because the question above has ended the first measurement.
    run(practice);
    platform().message2platform(MessageConstants::A2P_SUBAPP_LOAD_COMPLETE);
    EXPECT_FALSE(wasOpen());
}

TEST_F(SubAppMdtTest, EachKindOfRunGetsItsConfiguration) {
    run(R"({"curtMode": "mode_history_errorbank"})");
    const auto player = std::dynamic_pointer_cast<LearningConfig>(app->config);
    EXPECT_EQ(player->curtMode, LearningConfig::ERRORBANK);
    EXPECT_EQ(player->dlcAssetsUrlBase + " " + player->assetsUrlBase, "dlc_zip sub_app");
    EXPECT_FALSE(app->isRunAlone());
    const auto first = app;
    // The second request comes while the first run is still going and must leave `app` as it is.
    run(practice);
    EXPECT_EQ(app, first) << "one run at a time";
    app->destroy();

    run(R"({"curtMode": "MODE_LIBRARY", "dlc_id": 12})", "{}", SubAppName::LIBRARY);
    EXPECT_EQ(std::dynamic_pointer_cast<OrvelConfig>(app->config)->appSceneDLCZipName, "12.bin");
}

TEST_F(SubAppMdtTest, ARunThatCannotStartLeavesNobodyOnAnEmptyPage) {
    // A run may fail before it has an app, hence the test of the pointer. A message has to be
    // confirmed before the lobby can be waited for.
    const auto expectWayBack = [this](bool withMessage) {
        EXPECT_FALSE(host().subAppIsRun() || (app && app->parent()));
        if (withMessage) {
            pupil.waitFor(Thing::textWith("加载程序出错了！！"));
            pupil.tap("confirmBtn");
        }
        ways::waitForLobby(pupil);
        EXPECT_FALSE(showsLoadingBar());
    };
    run(practice, "{}", "no such sub-app");
    expectWayBack(false);

    // An app that destroys itself during its own start counts as an ordinary end, without a
    // message.
    onStart = [](IdleApp& started) { started.destroy(); };
    run(practice);
    expectWayBack(false);

    onStart = [](IdleApp&) { throw rt::Error("broken"); };
    run(practice);
    expectWayBack(true);

    SubAppMdt::declare(host().getSubAppVo(SubAppName::LEARNINGS)->mainclass, nullptr);
    run(practice);
    expectWayBack(true);
}

TEST_F(SubAppMdtTest, APageThatIsEnteredOverARunStays) {
    run(practice);
    const auto registration = enterPage("registration");
    EXPECT_FALSE(host().subAppIsRun() || app->parent());
    EXPECT_EQ(page(), "registration");
    // One entry shows that the end of the run did not enter the page again.
    EXPECT_EQ(registration->entries, 1);

    tablet.tell(Names::PAGE_BACK);
    ways::waitForLobby(pupil);
}

TEST_F(SubAppMdtTest, AForceQuitWaitsForTheSubAppAndReplacesTheWayBack) {
    int calls = 0;
    // With no run there is nothing to quit, so this callback is dropped. Each callback that must
    // not be called adds 100, which would show in the sum.
    host().forceQuit([&] { calls += 100; });
    run(practice);
    pupil.goToBackground();
    pupil.comeBack();

    // The app now stays on stage after it is told to quit. The host already counts the run as
    // over, but the callback waits for destroy().
    app->quitsAtOnce = false;
    host().forceQuit([&] { ++calls; });
    host().forceQuit([&] { calls += 100; });
    host().onAppDeactive();
    EXPECT_FALSE(host().subAppIsRun());
    EXPECT_TRUE(app->parent() && calls == 0);

    app->destroy();
    // Only the first of the two requests made during the run counts: 1, not 101. The page stays
    // the sub-app's own, since the callback has replaced the way back.
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(page(), SubAppMdt::NAME);
    // Just one pair is heard, so the deactivation after the forced quit did not reach the app.
    EXPECT_EQ(app->heard, QStringList({"deactivate", "activate"}));
}

TEST_F(SubAppMdtTest, ARunThatHasEndedCannotTouchTheNext) {
    run(practice);
    const auto former = app->platformProxy();
    former->showWaiting();
    app->destroy();
    ways::waitForLobby(pupil);

    run(practice);
    // The proxy of the ended run is used while the next one loads. The second that passes lets a
    // delayed effect show itself.
    former->quit();
    former->closeLoading();
    pass(1000);
    EXPECT_TRUE(host().subAppIsRun());
    EXPECT_TRUE(showsLoadingBar());
}
