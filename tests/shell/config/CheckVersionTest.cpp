/*
 * Drives the Android version check from a version file on the school server to the alerts and page
 * addresses it leads to. A test offers a file, sends one of the three check notifications with a
 * shared version record, and waits until the record is no longer checking. Listener stands where
 * the user interface would be and keeps the alerts and the other notifications apart, so a test
 * can press an alert's button through its callback. The record carries the state between checks,
 * which is why an open alert or a running download holds back the next one.
 */
#include "ConfigTest.h"
#include "ane/UmengUpdate.h"
#include "ane/extension/UpdateExtension.h"
#include "clientlib/mobile/AppUpdateVersionVo.h"
#include "runtime/app/Application.h"
#include "runtime/base/Device.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/controller/start/CheckAndroidVersionCmd.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/view/NativeAlertMdt.h"

using school::Fault;
using testing::ElementsAre;
using testing::IsEmpty;
using Names = NotificationName;

namespace {

const QString versionFile = "/vorizeviz_android.version.txt";

class Listener : public rt::Mediator {
public:
    Listener() : Mediator("Listener") {}
    QStringList listNotificationInterests() const override {
        return {Names::SHOW_ALERT, Names::CHECK_VERSION_FIRST_DONE, Names::SHOW_WAITING,
                Names::CLOSE_WAITING};
    }
    // Alerts keep their body, because press() later calls the callbacks stored in it. Of the other
    // notifications the name is enough, and their order in told is what the tests compare.
    void handleNotification(const rt::Notification& notification) override {
        if (notification.name == Names::SHOW_ALERT)
            alerts.push_back(notification.body);
        else
            told += notification.name;
    }
    std::vector<rt::Value> alerts;
    QStringList told;
};

/// The app is version 1.0.5 on an Android tablet.
class CheckVersionTest : public ConfigTest {
protected:
    CheckVersionTest() {
        facade.registerMediator(listener);
        for (const QString& name :
             {Names::CHECK_VERSION_FIRST, Names::CHECK_VERSION, Names::CHECK_VERSION_UPDATE})
            facade.registerCommand<CheckAndroidVersionCmd>(name);
        // Collects the addresses instead of opening a browser. The handler captures this, so the
        // destructor has to take it away again.
        rt::application().browser = [this](const QString& url) { pages += url; };
    }
    ~CheckVersionTest() override {
        rt::application().browser = {};
        // The address and the UmengUpdate instance outlive the fixture. Left as they are, they
        // would lead the next test to a server that has gone.
        ane::UpdateExtension::serverUrl.clear();
        UmengUpdate::reset();
    }
    void check(const QString& name) {
        facade.sendNotification(name, version);
        // The command reports back through the shared record, not by a return value. A failed
        // ASSERT leaves just this helper, and the test itself goes on.
        ASSERT_TRUE(testing_support::waitUntil([this] { return !version->isChecking; }));
    }
    // The answer stays in place for later requests until another one is set, unlike a fault marked
    // with once().
    void offer(const char* file) { server.setFault(versionFile, Fault::answer(file)); }
    void press(const char* button) {
        // Needs at least one alert, as back() of an empty vector is undefined. "btn1" calls the
        // entry "btn1Callback" of the newest alert.
        const rt::Value alert = listener->alerts.back();
        alert[QString(button) + "Callback"].call();
    }
    QString lastAlert() const {
        return listener->alerts.empty() ? "" : listener->alerts.back()["content"].text();
    }
    /// What the self-update service says to the next question.
    void selfUpdate(const QByteArray& answer) {
        ASSERT_TRUE(server.files().put("/update", answer));
        ane::UpdateExtension::serverUrl = server.httpUrl("/update");
    }

    rt::Screen screen{QSize(1024, 768)};
    std::shared_ptr<Listener> listener = std::make_shared<Listener>();
    AppUpdateVersionVo::Ptr version = std::make_shared<AppUpdateVersionVo>();
    QStringList pages;
};

}  // namespace

// Being held means that CHECK_VERSION_FIRST_DONE is not sent. Version 1.0.5 with minForceVersion
// 1.0.5 may go on, with 1.0.6 it may not, but without a newer latestVersion even 1.0.6 raises no
// alert. A newAppURL holds the user as well, unless it is blank; together with a forced update,
// the update's text is the one shown.
TEST_F(CheckVersionTest, TheFirstCheckHoldsOnlyThoseWhoMustUpdate) {
    const struct {
        const char* file;
        const char* alert;
        bool isHeld;
    } cases[] = {
        {R"({"latestVersion": "1.0.5"})", "", false},
        {R"({"latestVersion": "1.1.0", "versionDescription": " "})", "有新版本1.1.0,下载更新?",
         false},
        {R"({"latestVersion": "1.1.0", "minForceVersion": "1.0.5", "versionDescription": "News"})",
         "有新版本1.1.0,下载更新?\nNews", false},
        {R"({"latestVersion": "1.1.0", "minForceVersion": "1.0.6"})",
         "有新版本1.1.0,升级后才能继续使用。", true},
        {R"({"latestVersion": "1.0.5", "minForceVersion": "1.0.6"})", "", false},
        {R"({"latestVersion": "1.1.0", "forceUpgrade": true, "newAppURL": "http://a.example"})",
         "有新版本1.1.0,升级后才能继续使用。", true},
        {R"({"latestVersion": "1.1.0", "newAppURL": "http://a.example",
             "newAppDescription": "Moved"})",
         "Moved\n", true},
        {R"({"latestVersion": "1.0.5", "newAppURL": "  "})", "", false},
    };
    for (const auto& [file, alert, isHeld] : cases) {
        SCOPED_TRACE(file);
        // A fresh record for each case: the alert of the case before was not answered, and its
        // open state would suppress the next one.
        version = std::make_shared<AppUpdateVersionVo>();
        listener->alerts.clear();
        listener->told.clear();
        offer(file);
        check(Names::CHECK_VERSION_FIRST);
        // Compares just the beginning, since more text may follow. An empty expectation would
        // match whatever is shown, so the next line also checks whether there was an alert.
        EXPECT_EQ(lastAlert().left(QString(alert).size()), alert);
        EXPECT_EQ(listener->alerts.empty(), QString(alert).isEmpty());
        EXPECT_EQ(listener->told.isEmpty(), isHeld);
    }
}

TEST_F(CheckVersionTest, ACheckWithoutAnAnswerEndsQuietly) {
    version->lockScreenDuringUpdateCheck = true;
    // The first check meets a server error, the second a file that is not JSON. Both must still
    // send CHECK_VERSION_FIRST_DONE, or the start of the app would wait for good.
    server.setFault(versionFile, Fault::httpStatus(500).once());
    check(Names::CHECK_VERSION_FIRST);
    EXPECT_THAT(listener->told, ElementsAre(Names::SHOW_WAITING, Names::CLOSE_WAITING,
                                            Names::CHECK_VERSION_FIRST_DONE));
    EXPECT_FALSE(version->hasDataFetached());
    offer("no json");
    check(Names::CHECK_VERSION_FIRST);
    EXPECT_EQ(listener->told.back(), Names::CHECK_VERSION_FIRST_DONE);
    EXPECT_THAT(listener->alerts, IsEmpty());
}

TEST_F(CheckVersionTest, OneAlertAtATime) {
    offer(R"({"latestVersion": "1.1.0"})");
    check(Names::CHECK_VERSION);
    check(Names::CHECK_VERSION);
    check(Names::CHECK_VERSION_UPDATE);
    // Three checks, one alert: while it is open, neither kind of check adds another. Once the
    // button is pressed, the next check may show the second.
    EXPECT_EQ(listener->alerts.size(), 1);
    press("btn1");
    check(Names::CHECK_VERSION_UPDATE);
    EXPECT_EQ(listener->alerts.size(), 2);
    // Four checks caused two requests, so a check does not necessarily fetch the file again.
    EXPECT_EQ(server.requests(versionFile).size(), 2);
}

TEST_F(CheckVersionTest, AForcedUpdateIsOfferedAgainUntilItWorked) {
    offer(R"({"latestVersion": "1.1.0", "forceUpgrade": true})");
    check(Names::CHECK_VERSION_FIRST);
    const auto isFree = [this] { return !version->isAlertShown; };

    // The service knows no update: the browser shows a page for it.
    press("btn1");
    // The press starts a question to the update service, and the alert counts as shown until that
    // has ended. Otherwise a check in between could put a second alert on top.
    EXPECT_FALSE(isFree());
    ASSERT_TRUE(testing_support::waitUntil(isFree));
    ASSERT_EQ(pages.size(), 1);
    EXPECT_TRUE(pages[0].contains("app=com.vantu.dorvi.vorizeviz&method=download")) << pages[0];

    // A package that is not signed counts as none.
    selfUpdate(rt::Value::object(
                   {{"status", "UPDATE_STATUS_HAS_UPDATE"}, {"url", server.httpUrl("/index.html")}})
                   .toJson());
    check(Names::CHECK_VERSION_UPDATE);
    press("btn1");
    // Catches the moment while the package is being fetched. The check sent now must add no alert,
    // so the count stays at 2 and rises to 3 only after the download has failed.
    ASSERT_TRUE(testing_support::waitUntil([this] { return version->isDownloading; }));
    check(Names::CHECK_VERSION_UPDATE);
    EXPECT_EQ(listener->alerts.size(), 2);
    ASSERT_TRUE(testing_support::waitUntil(isFree));
    EXPECT_FALSE(version->isDownloading);
    check(Names::CHECK_VERSION_UPDATE);
    EXPECT_EQ(listener->alerts.size(), 3);

    // The service does not answer.
    UmengUpdateEvent timeout(UmengUpdateEvent::UPDATE_STATUS_EVENT,
                             UmengUpdateEvent::UPDATE_STATUS_TIMEOUT);
    press("btn1");
    // Plays the timeout by hand instead of waiting for a real one. The event is handled during the
    // call, so the alert is free again at once.
    UmengUpdate::getInstance()->dispatchEvent(timeout);
    EXPECT_TRUE(isFree());
}

// The stored account is listed in the alert so that the pupil can note it before moving to the new
// app. The same alert passes through NativeAlertMdt, and there its title may reach the log but the
// passport id may not.
TEST_F(CheckVersionTest, TheNewAppIsFoundByItsNameAndTheAccountsStayOutOfTheLog) {
    const auto pupil = std::make_shared<User>();
    pupil->passportId = "20150001";
    pupil->avatarName = "Anna";
    pupil->state = User::STATE_GUIDE_FINISHED;
    facade.proxy<DBProxy>()->updateUser(pupil);
    facade.registerMediator(std::make_shared<NativeAlertMdt>());
    testing_support::LogCapture log;
    offer(R"({"newAppURL": "http://a.example", "newAppName": "next&method=x"})");
    check(Names::CHECK_VERSION);
    EXPECT_TRUE(lastAlert().contains("20150001")) << lastAlert();
    EXPECT_TRUE(log.lines.join('\n').contains("新应用上架啦"));
    EXPECT_FALSE(log.lines.join('\n').contains("20150001"));
    press("btn1");
    ASSERT_EQ(pages.size(), 1);
    // The & and = of the name arrive as %26 and %3D, so a name from the version file cannot add a
    // parameter of its own to the address.
    EXPECT_TRUE(pages[0].contains("app=com.vantu.dorvi.next%26method%3Dx&")) << pages[0];
}
