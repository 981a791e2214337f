/*
 * Follows an app through its end, using a fake host that counts quit calls and can run a hook
 * inside them. Ending first takes away the listener and sound managers, then tells the host to
 * quit, and releases the assets two seconds later on the test clock. The last tests check default
 * and template settings of the app configurations.
 */
#include "clientlib/subapp/BaseApp.h"
#include "testing/Testing.h"

using namespace rt;

namespace {

class Host : public IPlatformProxy {
public:
    void quit() override {
        ++quits;
        // Runs in the middle of the app's shutdown, so a test can look at the app or drop it
        // there.
        if (onQuit) onQuit();
    }
    Value getSessionIdentifier(const QString&) override { return nullptr; }
    void showLoading() override {}
    void updateLoading(double) override {}
    void closeLoading(std::function<void()>) override {}
    void showWaiting() override {}
    void closeWaiting() override {}
    void message2platform(const QString&, const Value&, Callback, Callback) override {}
    Value message2platformSync(const QString&, const Value&) override { return nullptr; }
    const SubAppContext& context() const override { return _context; }
    QString httpServerUrlBase() const override { return {}; }
    QStringList dlcDomainPrefixList() const override { return {}; }
    QString toNativePath(const QString&, int) const override { return {}; }
    std::optional<UserData> userData() const override { return {}; }
    void logstash(const QString&, const Value&) override {}

    int quits = 0;
    std::function<void()> onQuit;

private:
    SubAppContext _context;
};

// An asset that records its release instead of freeing anything.
class Item : public SharedObject {
public:
    void dispose() override { isDisposed = true; }
    bool isDisposed = false;
};

using BaseAppTest = testing_support::ScreenTest;

}  // namespace

TEST_F(BaseAppTest, EndsInOrderAndOnce) {
    const auto app = std::make_shared<BaseApp>("learnings");
    const auto host = std::make_shared<Host>();
    const auto picture = std::make_shared<Item>();
    app->assetManager()->addAsset("picture", picture);
    app->setPlatformProxy(host);
    int heard = 0;
    app->listenerManager()->on(app, "event", [&] { ++heard; });
    host->onQuit = [&] {
        EXPECT_FALSE(app->listenerManager());
        EXPECT_FALSE(app->soundManager());
        // The listener manager is gone by now, so this event reaches nobody and heard stays at 1.
        app->dispatchEventWith("event");
    };
    app->dispatchEventWith("event");
    app->forceQuit();
    EXPECT_EQ(heard, 1);
    clock.advance(1999);
    // A second end during the delay neither releases the assets early nor starts the two seconds
    // again: 1999 + 1 is enough.
    app->destroy();
    EXPECT_TRUE(app->assetManager()->isAvailable("picture"));
    clock.advance(1);
    EXPECT_TRUE(picture->isDisposed);
    clock.advance(5000);
    EXPECT_EQ(host->quits, 1);
}

TEST_F(BaseAppTest, ItsAssetsAreReleasedEvenWhenItIsGone) {
    const auto picture = std::make_shared<Item>();
    const auto host = std::make_shared<Host>();
    auto app = std::make_shared<BaseApp>("learnings");
    app->assetManager()->addAsset("picture", picture);
    app->setPlatformProxy(host);
    // Drops the test's pointer while destroy() is still running. The delayed release must
    // therefore not depend on the app being alive.
    host->onQuit = [&] { app.reset(); };
    app->destroy();
    EXPECT_FALSE(app);
    clock.advance(2000);
    EXPECT_TRUE(picture->isDisposed);
}

TEST(SubAppConfig, TheTimedTestJudgesNothingUntilItsEnd) {
    const auto config = LearningConfig::templateCfgForOvina();
    EXPECT_EQ(config->maxTries, 1);
    EXPECT_FALSE(config->quickFeedback);
    EXPECT_EQ(config->titleFunction(Value::object({{"name", "Unit 1"}})), "Unit 1");
}

TEST(SubAppConfig, TheSceneEngineGetsItsSettingsAsJson) {
    const Value fresh = OrvelConfig().toJson()["appConfig"];
    EXPECT_EQ(fresh["appType"], Value("library"));
    EXPECT_EQ(fresh["appSceneDLCUseZip"], Value(false));
    EXPECT_EQ(fresh["appPathPrefix"], Value(nullptr));
    EXPECT_EQ(fresh["appFirstSceneInitData"], Value(nullptr));
    EXPECT_EQ(OrvelConfig::templateCfgForLibrary()->toJson()["appConfig"]["appSceneDLCUseATF"],
              Value(true));
}
