/*
 * Checks the thin bridges between the app and its native extensions, in both directions. One
 * recorder is installed for six extension ids: calls made through a bridge are compared as texts,
 * and reports sent from the recorder have to arrive as events or run a callback. What a bridge
 * sends depends on the platform, which is told from the device description, so the fixture poses
 * as Android, iOS or a desktop and resets the bridges each time. Order matters in the tests of
 * reports: a bridge has to be opened before the recorder can report to it.
 */
#include "ane/GetuiPushNotification.h"
#include "ane/MobilePermission.h"
#include "ane/MobileTools.h"
#include "ane/UDID.h"
#include "ane/UmengAnalytics.h"
#include "ane/UmengUpdate.h"
#include "clientlib/mobile/MobileNativeInfo.h"
#include "runtime/base/Device.h"
#include "testing/Testing.h"

using namespace testing_support;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// Notes what reaches the native side: "function[arguments]".
class Recorder : public ane::Extension {
public:
    rt::Value call(const QString& function, const Arguments& arguments) override {
        calls += function + QString::fromUtf8(rt::Value::list(arguments).toJson());
        return answer;
    }
    QStringList calls;
    // Is none until a test sets it, so calls return nothing by default.
    rt::Value answer;
};

class BridgesTest : public testing::Test {
protected:
    BridgesTest() {
        for (const char* name : {"getuiPushNotification", "mobileTools", "umengAnalytics",
                                 "umengUpdate", "udid", "mobilePermission"}) {
            const QString id = QString("com.vantu.ane.") + name;
            // Reads native when a bridge opens its extension, not now. Setting native to null is
            // therefore enough to make the extensions missing.
            former[id] = ane::Extension::install(id, [this] { return native; });
        }
        poseAsAndroid();
    }
    ~BridgesTest() override {
        // The makers refer to this fixture and must be gone before it is.
        for (const auto& [id, make] : former)
            ane::Extension::install(id, make);
        rt::device() = rt::describeThisMachine();
        // Comes last, so that no bridge made for the test, with its recorder and posed platform,
        // is left to the next one.
        resetBridges();
    }

    // The manufacturer makes the difference to the desktop, whose os is "Linux" as well; iOS is
    // told from the os.
    void poseAsAndroid() { poseAs("Android Linux", "Linux"); }
    void poseAsIOS() { poseAs("Maker", "iPhone OS 8.1.2 iPad4,1"); }
    void poseAsDesktop() { poseAs("Maker", "Linux"); }

    /// What a call sends to the native side.
    QString sent(const std::function<void()>& call) {
        native->calls.clear();
        call();
        return native->calls.join(' ');
    }
    /// Notes events as "type=data".
    void listen(rt::EventDispatcher& bridge, const QStringList& types) {
        // Forgets what was heard, but not the earlier listeners, which stay bound to life.
        heard.clear();
        for (const QString& type : types)
            bridge.on(type, life, [this](rt::Event& event) {
                heard += event.type() + "=" + event.data.toText();
            });
    }

    /// Every bridge opens this one; null where extensions are missing.
    std::shared_ptr<Recorder> native = std::make_shared<Recorder>();
    QStringList heard;
    rt::Lifetime life;

private:
    void poseAs(const QString& manufacturer, const QString& os) {
        rt::device().manufacturer = manufacturer;
        rt::device().os = os;
        // Bridges made under the former description would keep acting for it, so the next
        // getInstance has to make new ones.
        resetBridges();
    }
    static void resetBridges() {
        GetuiPushNotification::reset();
        MobileTools::reset();
        UmengAnalytics::reset();
        UmengUpdate::reset();
        UDID::reset();
        MobilePermission::reset();
    }

    std::map<QString, ane::Extension::Maker> former;
};

}  // namespace

// Runs one table under three platforms. An empty text means that nothing may be sent.
TEST_F(BridgesTest, CallsReachTheNativeSideOfThePlatformsThatKnowThem) {
    struct Case {
        std::function<void()> call;
        QString android;
        QString ios;
    };
    // These fetch the bridge at the moment of the call, because each pose in between replaces the
    // instances.
    const auto tools = [] { return MobileTools::getInstance(); };
    const auto push = [] { return GetuiPushNotification::getInstance(); };
    const auto analytics = [] { return UmengAnalytics::getInstance(); };
    const auto update = [] { return UmengUpdate::getInstance(); };
    // Several calls of one row are joined by blanks, as in the chained update settings. The row of
    // setAlertCloseProcess also fixes the defaults: two arguments are given, and two more true
    // follow them. A toast with an empty text is dropped on Android too.
    const Case cases[] = {
        {[=] { tools()->showWaiting({}, "更新"); }, R"(waiting["show",null,"更新"])",
         "show_waiting[]"},
        {[=] { tools()->updateWaiting("a", "b"); }, R"(waiting["update","a","b"])", ""},
        {[=] { tools()->closeWaiting(); }, R"(waiting["close"])", "close_waiting[]"},
        {[=] { tools()->setAlertCloseProcess(true, false); }, "setting[1,true,false,true,true]",
         ""},
        {[=] { tools()->moveToBack(); }, "move_to_back[]", ""},
        {[=] { tools()->showToast("hi"); }, R"(show_toast["hi"])", R"(show_toast["hi"])"},
        {[=] { tools()->showToastWithOption("hi"); }, R"(show_toast["hi",2,1])",
         R"(show_toast["hi",2,1])"},
        {[=] { tools()->showToastWithOption("", 1, 2); }, "", ""},
        {[=] { push()->initializePushNotificaiton(); },
         R"(initializePushNotificaiton["","","",""])",
         R"(initializePushNotificaiton["","","",""])"},
        {[=] { analytics()->onEventWithLabel("e", "l"); }, R"(umengAnalyticsCall[7,"e","l"])",
         R"(umengAnalyticsCall[7,"e","l"])"},
        {[=] { analytics()->onResume(); }, "umengAnalyticsCall[10]", ""},
        {[=] { analytics()->onKillProcess(); }, "umengAnalyticsCall[11]", ""},
        {[=] { analytics()->startWithArgs("key"); }, "", R"(umengAnalyticsCall[21,"key",1,""])"},
        {[=] { analytics()->startWithAppkey("key"); }, "", R"(umengAnalyticsCall[20,"key"])"},
        {[=] { update()->setDeltaUpdate(false).useUpdateUIStyleDialog().forceUpdate(); },
         "setting[7,false] setting[10,99] update[1]", "setting[7,false] setting[10,99] update[1]"},
        {[] { MobilePermission::getInstance()->checkIOSCameraPermisson(); }, "",
         "checkCameraPermission[]"},
    };
    // The constructor has already posed as Android.
    for (const Case& each : cases)
        EXPECT_EQ(sent(each.call), each.android);
    poseAsIOS();
    for (const Case& each : cases)
        EXPECT_EQ(sent(each.call), each.ios);
    // The extensions are still installed here, so the silence comes from the platform alone.
    poseAsDesktop();
    for (const Case& each : cases)
        EXPECT_EQ(sent(each.call), "");
}

TEST_F(BridgesTest, WithoutTheirExtensionTheyDoNothing) {
    // From here on the makers return null; the recorder is kept for the last step.
    const auto extension = std::exchange(native, nullptr);
    EXPECT_FALSE(GetuiPushNotification::getInstance()->setTag("a"));
    EXPECT_TRUE(MobileTools::getInstance()->dnsLookup("localhost").isNone());
    // Asks about the platform, not the extension, and so holds while hasContext does not.
    EXPECT_TRUE(MobileTools::isSupported());
    EXPECT_FALSE(MobileTools::getInstance()->hasContext());
    UmengAnalytics::getInstance()->onResume();

    LogCapture log;
    // The setters still return the bridge without an extension, so a chain does not break, and
    // debug mode logs the setting that goes nowhere.
    EXPECT_FALSE(UmengUpdate::getInstance()->setDebug(true).setDeltaUpdate(false).isDownload());
    EXPECT_TRUE(log.lines.contains("debug: setting, 7,false"));

    // Unlike the others, this bridge refuses to exist without its extension. The failed try leaves
    // no half-made instance behind, so the next one succeeds.
    EXPECT_THROW(UDID::getInstance(), rt::Error);
    native = extension;
    EXPECT_TRUE(UDID::getInstance()->getUDID().isNull()) << "made at the next try";
}

TEST_F(BridgesTest, ReportsBecomeEvents) {
    const auto push = GetuiPushNotification::getInstance();
    listen(*push, {"TOKEN_FAIL", "LOG_EVENT", "OTHER_EVENT"});
    // Codes are compared with their case: "token_fail" is unknown and ends up in OTHER_EVENT
    // together with its level. TOKEN_SUCCESS has no listener here and must not turn up as
    // OTHER_EVENT.
    for (const char* code : {"TOKEN_FAIL", "LOG_EVENT", "token_fail", "TOKEN_SUCCESS"})
        native->onReport(code, "x");
    EXPECT_THAT(heard, ElementsAre("TOKEN_FAIL=x", "LOG_EVENT=x", "OTHER_EVENT=token_fail , x"));

    // The bridges share one recorder, and its reports go to the bridge opened last, so each is
    // opened right before its own reports.
    const auto update = UmengUpdate::getInstance();
    listen(*update, {"DOWNLOAD_UDPATE_EVENT", "LOG_INFO"});
    native->onReport("DOWNLOAD_UDPATE_EVENT", "35");
    // The known code is the one spelled UDPATE; this spelling is unknown and is passed on as
    // LOG_INFO.
    native->onReport("DOWNLOAD_UPDATE_EVENT", "36");
    EXPECT_THAT(heard,
                ElementsAre("DOWNLOAD_UDPATE_EVENT=35", "LOG_INFO=DOWNLOAD_UPDATE_EVENT, 36"));

    const auto tools = MobileTools::getInstance();
    listen(*tools, {"EVENT_CHECK_CAMERA_PERMISSION_RESULT", "LOG_INFO"});
    native->onReport("STATUS_ANDROID_CAMERA_PERMISSION", "true");
    // The codes of both platforms lead to the same event. Just the exact text "true" counts as
    // permission, so "TRUE" gives false.
    native->onReport("STATUS_IOS_CAMERA_PERMISSION", "TRUE");
    native->onReport("other", "1");
    EXPECT_THAT(heard,
                ElementsAre("EVENT_CHECK_CAMERA_PERMISSION_RESULT=true",
                            "EVENT_CHECK_CAMERA_PERMISSION_RESULT=false", "LOG_INFO=other, 1"));

    poseAsIOS();
    const auto permission = MobilePermission::getInstance();
    listen(*permission, {"EVENT_IOS_CAMERA_PERMISSION", "EVENT_OTHER"});
    // "1" is not "true" either and becomes false.
    native->onReport("EVENT_IOS_CAMERA_PERMISSION", "1");
    native->onReport("other", "level");
    EXPECT_THAT(heard, ElementsAre("EVENT_IOS_CAMERA_PERMISSION=false", "EVENT_OTHER=level"));
}

TEST_F(BridgesTest, TheButtonOfAnAlertRunsItsCallbackOnce) {
    const auto tools = MobileTools::getInstance();
    QStringList pressed;
    const auto note = [&](const char* name) { return [&pressed, name] { pressed += name; }; };

    // The empty first label becomes "OK". The second is empty as well, so "three" takes its place
    // together with its callback, and the third slot is sent as null.
    EXPECT_EQ(sent([&] {
                  tools->showAlert("t", "m", "", note("first"), "", note("second"), "three",
                                   note("third"));
              }),
              R"(show_alert["t","m","OK","three",null,false,2])");
    native->onReport("show_alert_callback", "1");
    // The first report used the callback up, so this one runs nothing.
    native->onReport("show_alert_callback", "1");
    EXPECT_THAT(pressed, ElementsAre("third")) << "it moved to the free second slot";

    pressed.clear();
    tools->showAlert("", "a", "A", [&] {
        pressed += "A";
        // Shown from within the callback of the first alert. The bridge has to let go of the old
        // callbacks before it runs one, or it would throw away those just set for B.
        tools->showAlert("", "b", "B", note("B"));
    });
    native->onReport("show_alert_callback", "0");
    native->onReport("show_alert_callback", "0");
    EXPECT_THAT(pressed, ElementsAre("A", "B"));

    // Hides the fixture's lifetime on purpose: the listener refers to pressed, so it must not
    // outlast this test.
    const rt::Lifetime life;
    tools->on(MobileToolsEvent::ALERT_DISMISSED, life, [&] { pressed += "none"; });
    tools->showAlert("", "c", "C", note("C"));
    // -1 names no button. It raises the event and drops the callbacks, so the late 0 below does
    // not run C.
    native->onReport("show_alert_callback", "-1");
    native->onReport("show_alert_callback", "0");
    EXPECT_THAT(pressed, ElementsAre("A", "B", "none")) << "it was closed without a button";
}

TEST_F(BridgesTest, OnlyATextIsADeviceId) {
    // Makes MobileNativeInfo ask this bridge for the id.
    UDID::serveDeviceInformation();
    native->answer = "tablet-1";
    EXPECT_EQ(MobileNativeInfo::deviceId(), "tablet-1");
    // A number is not turned into a text but counts as no id.
    native->answer = 17;
    EXPECT_TRUE(UDID::getInstance()->getUDID().isNull());
    poseAsDesktop();
    EXPECT_TRUE(UDID::getInstance()->getUDID().isNull());
    // Two entries for three requests: the id is asked for anew each time, but not at all on a
    // desktop.
    EXPECT_THAT(native->calls, ElementsAre("getUDID[]", "getUDID[]"));
    // The hook is static and would otherwise still be there for later tests.
    MobileNativeInfo::nativeDeviceId = {};
}

TEST_F(BridgesTest, ThereIsOneOfEach) {
    EXPECT_EQ(MobileTools::getInstance(), MobileTools::getInstance());
    // The instance made above already exists when the constructor is called directly.
    EXPECT_THROW(MobileTools(), rt::Error);
    EXPECT_EQ(MobileToolsEvent("LOG_INFO", "x").toString(),
              "[ type: LOG_INFO, data: x, bubbles: false,cancelable: false ]");
}
