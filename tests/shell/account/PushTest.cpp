/*
 * Checks when the tablet's push client id is uploaded and how the native push service is driven.
 * PushService stands in for the native extension: it records calls and sends the registration
 * report when a test says so. An upload needs both a client id and a signed-in pupil, in whichever
 * order they come.
 */
#include "AccountTest.h"
#include "ane/GetuiPushNotification.h"
#include "runtime/base/Device.h"
#include "shell/core/model/account/PushNotificationProxy.h"

using school::Fault;

namespace {

/// The push service as the app sees it.
struct PushService : ane::Extension {
    rt::Value call(const QString& function, const Arguments& arguments) override {
        calls += function;
        if (!arguments.empty()) credentials = arguments[0].text();
        return {};
    }
    QStringList calls;
    QString credentials;
};

}  // namespace

class PushTest : public AccountTest {
protected:
    PushTest() {
        former = ane::Extension::install(id, [this] { return native; });
        facade.registerProxy(pushes);
    }
    ~PushTest() override {
        facade.removeProxy(PushNotificationProxy::NAME);
        ane::Extension::install(id, former);
        rt::device() = rt::describeThisMachine();
        GetuiPushNotification::reset();
    }
    void poseAs(const QString& manufacturer, const QString& os) {
        rt::device().manufacturer = manufacturer;
        rt::device().os = os;
        // Must follow the new description, so that nothing set up for the former device is used
        // again.
        GetuiPushNotification::reset();
    }
    /// How many uploads a sign-in led to.
    size_t uploadsAfter(const QString& passportId) {
        // Counts from zero, and the wait gives the upload, which follows the sign-in, time to be
        // sent.
        server.clearRequests();
        EXPECT_TRUE(signIn(passportId));
        wait(2000);
        return server.requests("/upload_client_id").size();
    }

    const QString id = "com.vantu.ane.getuiPushNotification";
    ane::Extension::Maker former;
    std::shared_ptr<PushService> native = std::make_shared<PushService>();
    std::shared_ptr<PushNotificationProxy> pushes = std::make_shared<PushNotificationProxy>();
};

TEST_F(PushTest, TheServerLearnsWhoseTabletThisIs) {
    poseAs("Android Linux", "Linux");
    EXPECT_EQ(uploadsAfter(AMY), 0u);
    db->setUnlogged();
    native->onReport("GETUI_DID_REGISTER_CLIENT", "client-1");
    EXPECT_EQ(pushes->getCurtStatus(), "cid: client-1, upload success: false");

    EXPECT_EQ(uploadsAfter(AMY), 1u);
    EXPECT_EQ(pushes->getCurtStatus(), "cid: client-1, upload success: true");
    EXPECT_EQ(uploadsAfter(AMY), 0u);
    server.setFault("/upload_client_id", Fault::refuse("no"));
    // The refused upload counts as a request but not as success, so BEN's next sign-in tries
    // again.
    EXPECT_EQ(uploadsAfter(BEN), 1u);
    EXPECT_FALSE(pushes->uploadSuccess());
    server.clearFaults();
    EXPECT_EQ(uploadsAfter(BEN), 1u);

    // The answer comes when the other pupil has signed in again.
    server.setFault("/upload_client_id", Fault::delay(5000).once());
    // The helper waits 2000 of the 5000, so AMY's upload is still open when BEN signs in. Her late
    // answer must not undo his: two requests in all, then none.
    EXPECT_EQ(uploadsAfter(AMY), 1u);
    ASSERT_TRUE(signIn(BEN));
    wait(10'000);
    EXPECT_EQ(server.requests("/upload_client_id").size(), 2u);
    EXPECT_EQ(uploadsAfter(BEN), 0u);
    pushes->onDeActivate();
    EXPECT_EQ(native->calls, QStringList("initializePushNotificaiton"));
}

TEST_F(PushTest, OnlyIOSNeedsCredentialsAndPausesInTheBackground) {
    poseAs("Maker", "iPhone OS 8.1.2 iPad4,1");
    // Comes before the service is initialised and must not reach it; the list below has a single
    // pause.
    pushes->onDeActivate();
    ASSERT_TRUE(signIn(AMY));
    EXPECT_EQ(native->credentials.size(), 21);
    native->onReport("GETUI_DID_REGISTER_CLIENT", "client-1");
    pushes->onDeActivate();
    pushes->onActivate();
    EXPECT_EQ(native->calls,
              QStringList({"initializePushNotificaiton", "pauseGetuiSdk", "resumeGetuiSdk"}));
}
