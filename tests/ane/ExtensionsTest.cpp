/*
 * Runs the app's own implementations of the extensions and checks what they report, from alerts
 * and permissions to analytics and signed updates. Each test opens an extension by its short name,
 * calls its functions as a bridge would and collects the reports as "code=level". Most reports
 * come after the call has returned, so tests wait for them with reported(), which also empties the
 * list. Dialogs and periodic sending follow the manual clock, while requests go to a local server
 * in real time. Server addresses are static and are cleared at the end of the tests that set them.
 */
#include "ane/extension/AnalyticsExtension.h"
#include "ane/extension/DeviceIdExtension.h"
#include "ane/extension/UpdateExtension.h"
#include "runtime/app/Dialogs.h"
#include "runtime/base/Device.h"
#include "runtime/base/Directories.h"
#include "testing/LocalServer.h"
#include "testing/Testing.h"

#include <QDir>
#include <sodium.h>

using namespace testing_support;
using testing::ElementsAre;

namespace {

class ExtensionsTest : public ScreenTest {
protected:
    ane::Extension::Ptr open(const QString& name) {
        const auto extension = ane::Extension::open("com.vantu.ane." + name);
        extension->onReport = [this](const QString& code, const QString& level) {
            reports += code + "=" + level;
        };
        return extension;
    }
    /// Waits for that many reports, and makes sure that no other comes.
    QStringList reported(int count) {
        waitUntil([&] { return reports.size() >= count; });
        // The condition cannot become true, so this waits its full time and gives a surplus report
        // the chance to show up.
        waitUntil([] { return false; }, 20);
        // Hands the reports over and leaves an empty list, so the next check starts afresh.
        return std::exchange(reports, {});
    }

    QStringList reports;
};

}  // namespace

TEST_F(ExtensionsTest, AnAlertReportsItsButtonLater) {
    const auto tools = open("mobileTools");
    tools->call("show_alert", {"提示", "确认退出么？", "取消", "确认", nullptr, false, 0});
    press("确认");
    // The button is down, but the report must not come from within the press.
    EXPECT_TRUE(reports.isEmpty());
    EXPECT_THAT(reported(1), ElementsAre("show_alert_callback=1"));

    tools->call("show_alert", {"", "first", "A"});
    press("A");
    // Opened before the report of "A" was delivered. That report has to be dropped, since a bridge
    // could not tell it from an answer to this alert.
    tools->call("show_alert", {"", "second", "B"});
    EXPECT_THAT(reported(0), testing::IsEmpty()) << "it would be taken for an answer to the second";
    clock.advance(300);
    press("B");
    EXPECT_THAT(reported(1), ElementsAre("show_alert_callback=0"));

    const auto pressBack = [&] { screen.key(rt::events::KEY_DOWN, Qt::Key_Back, ""); };
    // The argument before the last says whether the back key may close the alert: with false the
    // key is ignored, with true it reports -1, which stands for no button.
    tools->call("show_alert", {"", "fixed", "A", nullptr, nullptr, false, 0});
    pressBack();
    EXPECT_THAT(reported(0), testing::IsEmpty());
    tools->call("show_alert", {"", "cancelable", "A", nullptr, nullptr, true, 0});
    pressBack();
    EXPECT_THAT(reported(1), ElementsAre("show_alert_callback=-1"));
}

TEST_F(ExtensionsTest, TheCameraIsRefusedOnlyByTheSystem) {
    const auto tools = open("mobileTools");
    for (const bool isAllowed : {true, false}) {
        rt::device().allowsCamera = isAllowed;
        tools->call("checkCameraPermission");
    }
    // Put back before the reports are awaited, so each of them has to carry the setting from the
    // time of its call.
    rt::device() = rt::describeThisMachine();
    EXPECT_THAT(reported(2), ElementsAre("STATUS_ANDROID_CAMERA_PERMISSION=true",
                                         "STATUS_ANDROID_CAMERA_PERMISSION=false"));
}

TEST_F(ExtensionsTest, FindsHostsWithoutHoldingTheAppUp) {
    const auto tools = open("mobileTools");
    // On a busy machine the address is only known by a later call.
    const auto address = [&] { return tools->call("lookup", {"localhost"}).at(0).text(); };
    EXPECT_TRUE(waitUntil([&] { return address() == "127.0.0.1"; }));
    // The top-level name "invalid" is reserved and never resolves. None is the answer both while
    // the search runs and after it has failed.
    EXPECT_TRUE(tools->call("lookup", {"no-such-host.invalid"}).isNone());
}

TEST_F(ExtensionsTest, ADeviceKeepsItsNames) {
    const QString id = open("udid")->call("getUDID").text();
    EXPECT_GT(id.size(), 16);
    const auto push = open("getuiPushNotification");
    push->call("initializePushNotificaiton", {"", "", "", ""});
    const QStringList client = reported(1);

    // Takes away the app's own storage; the device id has to be the same when the extension is
    // opened anew, so it must not rest on that folder alone.
    QDir(rt::directoryPath(rt::Directory::ApplicationStorage)).removeRecursively();
    EXPECT_EQ(open("udid")->call("getUDID").text(), id);
    push->call("initializePushNotificaiton", {"", "", "", ""});
    EXPECT_EQ(reported(1), client);
    // The client id is sent to others and must not give the device id away.
    EXPECT_FALSE(client.value(0).contains(id));
}

TEST_F(ExtensionsTest, AnalyticsWaitForTheirServerAndLoseNothing) {
    LocalServer server;
    // Answers the calls in the next request to the server, written as "function:arguments".
    // Advancing 15 seconds is enough to trigger a sending, also after one that failed.
    const auto sendsTo = [&](const LocalAnswer& answer) {
        server.on("/analytics", answer);
        // Requests of the round before would end the wait below at once.
        server.requests.clear();
        clock.advance(15'000);
        EXPECT_TRUE(waitUntil([&] { return !server.requests.empty(); }));
        waitUntil([] { return false; }, 50);  // the answer arrives
        const rt::Value body = rt::Value::fromJson(server.requests.at(0).body);
        EXPECT_EQ(body["device_id"].text(), ane::deviceIdentifier());
        QStringList calls;
        for (const rt::Value& call : body["calls"].items())
            calls += call["function"].toText() + ":" + call["arguments"].toText();
        return calls;
    };

    auto analytics = open("umengAnalytics");
    // 10 is what the analytics bridge sends for onResume. 17 never appears in the requests below,
    // while 10 and 15 are kept.
    analytics->call("umengAnalyticsCall", {10});
    analytics->call("umengAnalyticsCall", {17, true});
    analytics->call("umengAnalyticsCall", {15, "Lobby"});
    // Without a server address a minute passes and nothing may be lost.
    clock.advance(60'000);
    ane::AnalyticsExtension::serverUrl = server.url("/analytics");
    // The hang-up and the 503 leave the calls in the queue, so they are sent again unchanged. The
    // empty answer of the last round succeeds and takes them off.
    const LocalAnswer answers[] = {
        {.body = "x", .fault = LocalAnswer::Fault::HungUp}, {"busy", 503}, {""}};
    for (const LocalAnswer& answer : answers)
        EXPECT_THAT(sendsTo(answer), ElementsAre("10:", "15:Lobby"));

    for (int i = 0; i < 1001; ++i)  // more than it keeps
        analytics->call("umengAnalyticsCall", {16, "Lobby"});
    // 11 is what the bridge sends for onKillProcess. The calls have to survive the object that
    // noted them, as the next one sends them.
    analytics->call("umengAnalyticsCall", {11});
    analytics = open("umengAnalytics");  // the next start of the app
    // Of the 1001 calls one had to go.
    EXPECT_EQ(sendsTo({""}).count("16:Lobby"), 1000);
    ane::AnalyticsExtension::serverUrl.clear();
}

TEST_F(ExtensionsTest, OnlyASignedPackageCountsAsDownloaded) {
    QByteArray publicKey(crypto_sign_PUBLICKEYBYTES, 0);
    QByteArray secretKey(crypto_sign_SECRETKEYBYTES, 0);
    QByteArray signature(crypto_sign_BYTES, 0);
    const QByteArray package(100'000, 'p');
    const auto bytes = [](auto& data) { return reinterpret_cast<unsigned char*>(data.data()); };
    crypto_sign_keypair(bytes(publicKey), bytes(secretKey));
    // The length is not asked for with nullptr, because a detached signature has a fixed size, the
    // one its buffer was made with.
    crypto_sign_detached(bytes(signature), nullptr,
                         reinterpret_cast<const unsigned char*>(package.constData()),
                         quint64(package.size()), bytes(secretKey));

    const auto update = open("umengUpdate");
    // No server address is set yet, which counts as no update and not as an error.
    update->call("update", {1});
    EXPECT_THAT(reported(1), ElementsAre("UPDATE_STATUS_EVENT=UPDATE_STATUS_NO_UPDATE"));

    LocalServer server;
    const rt::Value offer = rt::Value::object({{"status", "UPDATE_STATUS_HAS_UPDATE"},
                                               {"url", server.url("/app")},
                                               {"size", qint64(package.size())},
                                               {"signature", QString(signature.toBase64())}});
    server.on("/update", {offer.toJson()});
    // One byte is replaced by one byte, so the size still fits the offer and just the signature
    // can tell.
    server.on("/app", {QByteArray(package).replace(7, 1, "x")});
    ane::UpdateExtension::serverUrl = server.url("/update");
    ane::UpdateExtension::publicKey = publicKey;
    update->call("update", {1});
    // Asked while the first request is still under way, this adds no second report.
    update->call("update", {1});
    EXPECT_THAT(reported(1), ElementsAre("UPDATE_STATUS_EVENT=UPDATE_STATUS_HAS_UPDATE"));

    const auto download = [&] {
        update->call("start_download");
        // Likewise a second start must not lead to a second download; the count below expects one
        // end.
        update->call("start_download");
        waitUntil([&] { return reports.contains("DOWNLOAD_END_EVENT="); });
        return reported(1);
    };
    EXPECT_EQ(download().count("DOWNLOAD_END_EVENT="), 1);
    // The end of a download is reported even for a bad package, so is_downloaded is what decides
    // whether it may be used.
    EXPECT_FALSE(update->call("is_downloaded").toFlag()) << "a byte was changed on its way";

    // Now the bytes are right, but the transfer breaks off before the end.
    server.on("/app", {.body = package, .fault = LocalAnswer::Fault::Short});
    download();
    EXPECT_FALSE(update->call("is_downloaded").toFlag());

    server.on("/app", {package});
    EXPECT_TRUE(download().contains("DOWNLOAD_UDPATE_EVENT=100"));
    EXPECT_TRUE(update->call("is_downloaded").toFlag());
    ane::UpdateExtension::serverUrl.clear();
}
