/*
 * Checks how the app describes its device, reads versions, watches network and position, and opens
 * pages. Much of what is tested hangs on global state: the described machine, the static hooks of
 * MobileNativeInfo and the browser of the application. The fixture restores the machine after each
 * test, but the hooks must be reset by the test that sets them. Receiver stands in for a
 * positioning device, and a local server for the one that the app tries to reach.
 */
#include "clientlib/mobile/AndroidAvtivityNavUtil.h"
#include "clientlib/mobile/AppUpdateVersionVo.h"
#include "clientlib/mobile/EnvUtil.h"
#include "clientlib/mobile/MobileNativeInfo.h"
#include "runtime/app/Application.h"
#include "runtime/base/Device.h"
#include "runtime/base/Directories.h"
#include "runtime/base/Error.h"
#include "testing/LocalServer.h"
#include "testing/Testing.h"

using namespace testing_support;

namespace {

class MobileTest : public testing::Test {
protected:
    // The description is global, so it is made anew here, also when a test has ended early.
    ~MobileTest() override { rt::device() = rt::describeThisMachine(); }

    // Also sets an x86 processor, whichever system is posed. The cases that use this therefore
    // expect isCpuX86Arch() to be true.
    static void poseAs(const QString& manufacturer, const QString& os) {
        rt::device().manufacturer = manufacturer;
        rt::device().os = os;
        rt::device().cpuArchitecture = "x86-64";
    }
};

// A receiver that the test drives by hand. Both tell() and mute() store the new state before they
// send the event, so a listener that asks back at once sees the new value.
class Receiver : public Geolocation {
public:
    void setRequestedUpdateInterval(qint64 ms) override { interval = ms; }
    bool isMuted() const override { return muted; }
    GPSVo position() const override { return {116.3, latitude}; }
    void tell(double newLatitude) {
        latitude = newLatitude;
        dispatchEventWith(UPDATE);
    }
    void mute(bool isMuted) {
        muted = isMuted;
        dispatchEventWith(STATUS);
    }

    qint64 interval = 0;
    bool muted = false;
    double latitude = 0;
};

}  // namespace

TEST_F(MobileTest, ADesktopIsAnAndroidTablet) {
    EXPECT_EQ(EnvUtil::platform(), "Android");
    EXPECT_EQ(EnvUtil::osFullName(), "Android 4.4.2");
    EXPECT_EQ(EnvUtil::osVersionNumber(), 19U);
    EXPECT_EQ(EnvUtil::manufacturer(), rt::device().brand);
    EXPECT_FALSE(EnvUtil::isCpuX86Arch());
    EXPECT_TRUE(EnvUtil::allowVersionCheck());
}

TEST_F(MobileTest, TellsOtherMachinesByTheirDescription) {
    struct Case {
        const char* os;
        const char* platform;
        const char* fullName;
        const char* model;
        const char* manufacturer;
        unsigned version;
    };
    // Only an iPhone OS text that ends in a numbered model counts as iOS: with "iPad" alone the
    // whole text is passed through as a simulator. A model that is not known still gives its
    // system version, so 9.3 becomes 9 * 1000 + 3 = 9003.
    const Case cases[] = {
        {"iPhone OS 8.1.2 iPad4,1", "iOS", "iPhone OS 8.1.2", "iPad Air", "Apple", 8001002},
        {"iPhone OS 9.3 iPad9,9", "iOS", "iPhone OS 9.3", "invalid model", "Apple", 9003},
        {"iPhone OS 8.1 iPad", "Simulator", "iPhone OS 8.1 iPad", "iPhone OS 8.1 iPad",
         "iPhone OS 8.1 iPad", 0},
        {"Windows 7", "Simulator", "Windows 7", "Windows 7", "Microsoft", 0},
        {"Mac OS 10.9.5", "Simulator", "Mac OS 10.9.5", "Mac OS 10.9.5", "Apple", 0},
    };
    for (const Case& machine : cases) {
        poseAs("Maker", machine.os);
        EXPECT_EQ(EnvUtil::platform(), machine.platform) << machine.os;
        EXPECT_EQ(EnvUtil::osFullName(), machine.fullName);
        EXPECT_EQ(EnvUtil::deviceModel(), machine.model);
        EXPECT_EQ(EnvUtil::manufacturer(), machine.manufacturer);
        EXPECT_EQ(EnvUtil::osVersionNumber(), machine.version) << machine.os;
        EXPECT_TRUE(EnvUtil::isCpuX86Arch());
    }
}

TEST_F(MobileTest, VersionsAreCountedFromTheirEnd) {
    const std::pair<QString, int> cases[] = {
        {"2.3.15", 2003015},    {"19", 19},          {"8.1", 8001},  {"1.2.3.4", 2003004},
        {"1.x.3", 1000000},     {"1.4b.2", 1004002}, {QString(), 0}, {"", 0},
        {"1.99999999999.7", 7},
    };
    for (const auto& [version, number] : cases)
        EXPECT_EQ(EnvUtil::getVersionNum(version), number) << version;

    AppInfo info;
    // The versions are compared as numbers, 1000005 against 1000010. As plain text "1.0.10" would
    // come before "1.0.5".
    info.setVersionCode("1.0.5");
    EXPECT_FALSE(info.isVersionOutdated("1.0.5"));
    EXPECT_TRUE(info.isVersionOutdated("1.0.10"));
}

TEST_F(MobileTest, TheDeviceIdNeverFails) {
    EXPECT_EQ(MobileNativeInfo::deviceId(), MobileNativeInfo::DEFAULT_DEVICE_ID);
    MobileNativeInfo::nativeDeviceId = [] { return QString("tablet-7"); };
    EXPECT_EQ(MobileNativeInfo::deviceId(), "tablet-7");
    // An error from the hook must not reach the caller, who gets the default id instead.
    MobileNativeInfo::nativeDeviceId = []() -> QString { throw rt::Error("no extension"); };
    EXPECT_EQ(MobileNativeInfo::deviceId(), MobileNativeInfo::DEFAULT_DEVICE_ID);
    MobileNativeInfo::nativeDeviceId = {};

    // Posing as Linux leads to another source for the id: it must be longer than one character,
    // without colons, and not the address of the loopback.
    poseAs("Maker", "Linux");
    EXPECT_GT(MobileNativeInfo::deviceId().size(), 1);
    EXPECT_FALSE(MobileNativeInfo::deviceId().contains(':'));
    EXPECT_NE(MobileNativeInfo::deviceId(), "00_00_00_00_00_00");  // the loopback's
    MobileNativeInfo::setCustomDeviceId("mine");
    EXPECT_EQ(MobileNativeInfo::deviceId(), "mine");
    // The custom id is static and goes before the others, so it would otherwise show up in later
    // tests.
    MobileNativeInfo::setCustomDeviceId({});
}

TEST_F(MobileTest, OnlyADeviceIsKeptAwake) {
    MobileNativeInfo::systemIdleModeKeepWake();
    EXPECT_TRUE(rt::application().keepsAwake());
    MobileNativeInfo::systemIdleModeNormal();
    EXPECT_FALSE(rt::application().keepsAwake());
    // Linux does not count as a device, so the same call that worked above must now change
    // nothing.
    poseAs("Maker", "Linux");
    MobileNativeInfo::systemIdleModeKeepWake();
    EXPECT_FALSE(rt::application().keepsAwake());
}

TEST_F(MobileTest, ReadsItsVersionFromTheDescriptor) {
    // The element sits in a namespace, so the version has to be found with one present. 2.10.3
    // gives 2 * 1000000 + 10 * 1000 + 3.
    rt::writeFile(rt::directoryPath(rt::Directory::Application) + "/application.xml",
                  "<application xmlns='urn:test'><versionNumber>2.10.3</versionNumber>"
                  "</application>");
    EXPECT_EQ(MobileNativeInfo::appInfo().versionCode(), "2.10.3");
    EXPECT_EQ(MobileNativeInfo::appInfo().versionNum(), 2010003);
}

TEST_F(MobileTest, KnowsWhetherTheServerCanBeReached) {
    LocalServer server;
    server.on("/status", {"up"});
    MobileNativeInfo info(server.url("/status"));
    info.activateNetworkMonitor();
    // The answer arrives later, so right after the start the server still counts as out of reach.
    // After deactivate() it does so again, although the server is running.
    EXPECT_FALSE(info.isNetworked());
    EXPECT_TRUE(waitUntil([&] { return info.isNetworked(); }));
    info.deactivate();
    EXPECT_FALSE(info.isNetworked());
}

TEST_F(MobileTest, ListensToPositionsWhileItMayAndMust) {
    const auto receiver = std::make_shared<Receiver>();
    MobileNativeInfo info("");
    info.activateGeoLocationMonitor();
    EXPECT_FALSE(info.lastKnownGPS()) << "a machine without a receiver";

    // The hook captures the local `receiver` by reference, so it has to be cleared before the test
    // returns.
    MobileNativeInfo::createGeolocation = [&] { return receiver; };
    receiver->muted = true;
    LogCapture log;
    info.activateGeoLocationMonitor(false);
    // A position sent while the receiver is muted is ignored. Once the mute is lifted, listening
    // begins without another call, and each new position replaces the last.
    receiver->tell(1);
    EXPECT_FALSE(info.lastKnownGPS());
    receiver->mute(false);
    receiver->tell(2);
    receiver->tell(39.9);
    EXPECT_EQ(info.lastKnownGPS()->latitude, 39.9);
    // The position is used but must not appear in the log.
    EXPECT_FALSE(log.lines.join('\n').contains("39.9"));

    info.deactivate();
    // With `true` the monitor stops after its first position, so the 5 does not replace the 4.
    info.activateGeoLocationMonitor(true);
    receiver->tell(4);
    receiver->tell(5);
    EXPECT_EQ(info.lastKnownGPS()->latitude, 4) << "one position is enough";
    MobileNativeInfo::createGeolocation = {};
}

TEST_F(MobileTest, TakesOverWhatTheVersionFileSays) {
    AppUpdateVersionVo update;
    EXPECT_THROW(update.getResponse(nullptr), rt::ArgumentError);
    // Without "latestVersion" the data does not count as fetched, though the other fields are
    // taken over. The 1 is read as true.
    update.getResponse(rt::Value::fromJson(R"({"newAppName": "Kidora 2", "forceUpgrade": 1})"));
    EXPECT_FALSE(update.hasDataFetached());
    EXPECT_EQ(update.newAppName, "Kidora 2");
    EXPECT_TRUE(update.forceUpgrade);
    // A second answer replaces the first as a whole: fields that it does not name go back to null
    // or false instead of keeping their old values.
    update.getResponse(rt::Value::fromJson(R"({"latestVersion": "1.2.0"})"));
    EXPECT_TRUE(update.hasDataFetached());
    EXPECT_TRUE(update.newAppName.isNull());
    EXPECT_FALSE(update.forceUpgrade);
}

TEST_F(MobileTest, OpensOnlyWebAndStorePages) {
    QStringList opened;
    rt::application().browser = [&](const QString& url) { opened += url; };
    // Only the https and itms-apps addresses may reach the browser. The file address, the bare
    // path and the ready-made intent are dropped without an error.
    for (const char* url : {"https://a.example/x?y=1", "itms-apps://b.example/1", "file:///etc/x",
                            "/etc/x", "intent:file:///etc/x#Intent;end"})
        navigateToBrowserURL(url);
    EXPECT_EQ(opened, QStringList({"https://a.example/x?y=1", "itms-apps://b.example/1"}));

    opened.clear();
    rt::device().productModel = "Nexus 7";
    // Here the address is wrapped in an intent that names the browser. Its own "#" becomes "%23",
    // so everything after it stays part of the address and cannot be read as the intent's
    // component. The file address is dropped in this mode too.
    navigateToBrowserURL("http://a.example/#Intent;component=evil/x;end", true);
    navigateToBrowserURL("file:///etc/x", true);
    EXPECT_EQ(opened, QStringList("intent:http://a.example/%23Intent;component=evil/x;end"
                                  "#Intent;action=android.intent.action.VIEW;"
                                  "category=CATEGORY_BROWSABLE;component=com.android.chrome/"
                                  "com.google.android.apps.chrome.Main;end"));
    rt::application().browser = {};
}
