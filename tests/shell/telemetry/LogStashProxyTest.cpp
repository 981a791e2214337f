/*
 * Follows records from the logging proxy to the school's collector, and into the keychain while
 * the collector is down. The fixture starts a small app made of the service, environment,
 * configuration, database and log proxies; the tests move the clock to let batches go out and then
 * read what arrived. Batches come newest first, so the expected texts run backwards. The last
 * tests cover analytics calls and time profiles, which also end up as records.
 */
#include "TelemetryTest.h"
#include "ane/MobileTools.h"
#include "ane/UmengAnalytics.h"
#include "ane/extension/AnalyticsExtension.h"
#include "runtime/base/Device.h"
#include "shell/constant/AppConfig.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/controller/start/CheckCDNCmd.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/core/model/telemetry/LogStashProxy.h"
#include "shell/utils/ProfileUtil.h"
#include "shell/utils/UMAnalyticsRunner.h"

using rt::Value;
using school::Fault;
using testing::ElementsAre;
using testing_support::waitUntil;

namespace {

class LogStashProxyTest : public TelemetryTest {
protected:
    // The app is started here, so each test finds its proxies registered.
    LogStashProxyTest() { start(); }
    ~LogStashProxyTest() override {
        // These states are global and would otherwise reach the next test; several tests change
        // the device.
        UMAnalyticsRunner::reset();
        UmengAnalytics::reset();
        rt::device() = rt::describeThisMachine();
    }

    /// Starts the app, also anew.
    void start() {
        // The old facade goes first, so that starting again in the middle of a test leaves no
        // proxy of the former app behind. What was stored is read again through the new DBProxy.
        KidoraFacade::reset();
        KidoraFacade& facade = KidoraFacade::getInstance();
        facade.registerCommand<CheckCDNCmd>(NotificationName::COMMAND_CHECK_CDN_INFO);
        service = std::make_shared<ServiceProxy>();
        facade.registerProxy(service);
        facade.registerProxy(std::make_shared<EnvProxy>(Value::object(
            {{"env", Value::object({{AppConfig::PRODUCT_MODE, school.environment()}})}})));
        facade.registerProxy(config());
        db = std::make_shared<DBProxy>(shippedMigrations());
        facade.registerProxy(db);
        log = std::make_shared<LogStashProxy>();
        facade.registerProxy(log);
    }
    QString storedLog() { return db->getKeychainValue(LogStashProxy::DB_LOG_KEY); }
    /// The collector refuses everything until the sender gives up.
    void exhaustSender() {
        school.setFault("/data_array", Fault::httpStatus(500));
        // The sender stops at the eleventh failure in a row. At least one record must wait,
        // because an empty batch is not sent and so cannot fail.
        for (int i = 0; i < 11; ++i)
            nextBatch();
        school.clearFaults();
    }

    std::shared_ptr<ServiceProxy> service;
    std::shared_ptr<DBProxy> db;
    std::shared_ptr<LogStashProxy> log;
};

}  // namespace

TEST_F(LogStashProxyTest, EveryRecordTellsWhereItComesFrom) {
    service->setSession({"20150001", "secret-token"});
    User user;
    user.city = "杭州";
    log->updateUser("20150001");
    log->updateUserLocation(user);
    // The record must be independent of this object: logging adds no members to it, and the later
    // change of "page" does not reach the collector.
    Value data = Value::object({{"page", "Lobby"}});
    log->logInfo("shown", data);
    EXPECT_EQ(data.names(), QStringList("page"));
    data.set("page", "changed after the call");
    // A record without data is dropped, which is why just one arrives.
    log->log("info_log", nullptr);
    const auto records = nextBatch();
    ASSERT_EQ(records.size(), 1u);
    // Missing values stay distinguishable as text: the province that was never set reads "null",
    // the second address "undefined".
    const std::pair<const char*, QString> expected[] = {{"page", "Lobby"},
                                                        {"info_type", "shown"},
                                                        {"env_mode", "ipad-production"},
                                                        {"net_type", "wifi"},
                                                        {"OriginIP", "127.0.0.1"},
                                                        {"OriginIP2", "undefined"},
                                                        {"user_province", "null"},
                                                        {"user_city", "杭州"},
                                                        {"index", "1"},
                                                        {"uid", "20150001"},
                                                        {"resolution", "1024x768"},
                                                        {"app_id", "com.vantu.dorvi.vorizeviz"},
                                                        {"format_version", "13"}};
    for (const auto& [name, value] : expected)
        EXPECT_EQ(records[0][name].toText(), value) << name;
    // A text of 64 characters stands for the session, and the token itself must not appear
    // anywhere in the record.
    EXPECT_EQ(records[0]["server_session"].text().size(), 64);
    EXPECT_FALSE(records[0].toJson().contains("secret-token"));
}

TEST_F(LogStashProxyTest, UrgentRecordsGoAtOnceButNotInBursts) {
    // One second after the start an urgent record still has to wait. At 2500 ms the next one goes
    // at once and takes the waiting one along, which makes two.
    clock.advance(1000);
    log->logError("too early");
    clock.advance(1500);
    log->logError("first");
    EXPECT_TRUE(waitUntil([this] { return records().size() == 2; }));
    // Only 500 ms after that batch, the urgent record waits for the regular one. nextBatch()
    // clears the earlier requests first, so it returns this record alone.
    clock.advance(500);
    log->logStartup("launched");
    EXPECT_TRUE(log->startupEnd());
    EXPECT_FALSE(waitUntil([this] { return records().size() > 2; }, 50));
    EXPECT_EQ(column(nextBatch(), "step"), "launched");
}

TEST_F(LogStashProxyTest, AsksForTheKindOfNetworkWithEveryTenthRecord) {
    log->logInfo("x");
    EXPECT_EQ(column(nextBatch(30'000), "net_type"), "wifi");
    // Records 2 to 10 still carry the answer obtained for the first one. Record 11 asks again and,
    // being the newest, stands in front: "3g" and then nine times "wifi".
    rt::device().isWifi = false;
    for (int i = 2; i <= 11; ++i)
        log->logInfo("x");
    EXPECT_EQ(column(nextBatch(), "net_type"), "3g" + QString(" wifi").repeated(9));
}

TEST_F(LogStashProxyTest, TellsWhyLoginsFail) {
    const auto failure = [](const QString& reason) {
        return Value(std::make_shared<KidoraErrorEvent>(reason));
    };
    // Known server messages are translated, "invalid token" for instance into session_timeout,
    // while reasons that are already codes pass unchanged. A failure may also come as plain text
    // instead of an event.
    const std::pair<QString, Value> steps[] = {{"3_avatar", "something"},
                                               {"1c_login_with_phone_num_begin", {}},
                                               {"0_login_fail", failure("invalid token")},
                                               {"0_login_fail", failure("帐号或密码错误")},
                                               {"0_login_fail", failure("WEB_CONNECT_ERROR")},
                                               {"0_login_fail", failure("SERVER_CLOSING_DOWN")},
                                               {"2_server_authenticated", {}},
                                               {"0_login_fail", "no answer"},
                                               {"8_login_end", {}}};
    for (const auto& [step, info] : steps)
        log->logLogin(step, info);
    auto records = nextBatch();
    // Turned round, the records stand in the order of the steps, and index 8 is the last step.
    std::ranges::reverse(records);
    EXPECT_EQ(column(records, "fail_analyse"),
              "unkonwn total session_timeout wrong_account_or_passwd WEB_CONNECT_ERROR "
              "SERVER_CLOSING_DOWN undefined 2_server_authenticated undefined no");
    EXPECT_EQ(records[8]["profile_type"].text(), "login");
}

TEST_F(LogStashProxyTest, RecordsOutliveACollectorThatIsDown) {
    log->logInfo("A");
    exhaustSender();
    // When the sender gives up, its records go to the keychain, where they survive the end of the
    // app.
    EXPECT_TRUE(storedLog().contains("\"A\""));

    start();  // the app was ended and begins anew
    log->logInfo("B");
    exhaustSender();
    // The second call must not fetch the stored records again, or they would arrive twice.
    log->checkAndStartLogStash();
    log->checkAndStartLogStash();
    EXPECT_EQ(column(nextBatch(), "info_type"), "B A") << "each of them once";
    // The store is marked as empty after the recovered records were sent. A record about the
    // recovery itself follows in the next batch.
    EXPECT_EQ(storedLog(), "NO_LOG");
    EXPECT_EQ(column(nextBatch(), "info_type"), "recover_local_log");
}

TEST_F(LogStashProxyTest, WhatWasKeptMeanwhileIsNotForgotten) {
    log->logInfo("A");
    exhaustSender();
    log->checkAndStartLogStash();
    // This is stored after A was fetched but before A is sent. The success of that batch must not
    // empty the store, since B was not part of it.
    db->saveAndUpdateKeychainVo(LogStashProxy::DB_LOG_KEY, R"({"info_type":"B"})");
    EXPECT_EQ(column(nextBatch(), "info_type"), "A");
    EXPECT_EQ(storedLog(), R"({"info_type":"B"})");
}

TEST_F(LogStashProxyTest, ACollectorThatNeverAnswersDoesNotFillTheTablet) {
    // The flag decides whether the stored log is fetched before the sender gives up. Both ways
    // have to get rid of the oversized text.
    for (const bool isSignedIn : {true, false}) {
        start();
        // The stored log is 1,000,003 characters long. It is neither sent nor extended: after the
        // next failure the store holds the new record and stays under 1000 characters.
        db->saveAndUpdateKeychainVo(LogStashProxy::DB_LOG_KEY, QString(1'000'001, ' ') + "{}");
        if (isSignedIn) log->checkAndStartLogStash();
        EXPECT_TRUE(nextBatch().empty());
        log->logInfo("A");
        exhaustSender();
        EXPECT_TRUE(storedLog().contains("\"A\""));
        EXPECT_LT(storedLog().size(), 1000);
    }
}

TEST_F(LogStashProxyTest, LooksUpTheServerAtMostEveryTenMinutes) {
    int lookUps = 0;
    // Takes the place of the real command registered in start(), so look-ups are counted and not
    // carried out.
    struct Counter : rt::Command {
        explicit Counter(int& count) : count(count) {}
        void execute(const rt::Notification& notification) override {
            EXPECT_EQ(notification.body.text(), "127.0.0.1");
            ++count;
        }
        int& count;
    };
    KidoraFacade::getInstance().registerCommand(NotificationName::COMMAND_CHECK_CDN_INFO,
                                                [&] { return std::make_shared<Counter>(lookUps); });
    const qint64 start = clock.wallTime();
    // The distance to the last look-up must exceed 600,000 ms, in either direction. At exactly
    // 600,000 nothing happens, and one more gives the first look-up. Going back to the start is
    // 600,001 away and gives the second; the last time is again exactly 600,000 away, so the count
    // stays 2.
    const std::pair<qint64, int> checks[] = {
        {start + 600'000, 0}, {start + 600'001, 1}, {start, 2}, {start - 600'000, 2}};
    for (const auto& [time, expected] : checks) {
        clock.setWallTime(time);
        log->checkCDNInfo();
        EXPECT_EQ(lookUps, expected);
    }
}

TEST_F(LogStashProxyTest, OnADesktopTheSystemsOwnLookUpAnswers) {
    rt::device().manufacturer = "Maker";
    MobileTools::reset();
    // These addresses differ from the expected one, so the test passes only when the look-up has
    // replaced them.
    log->setServerAddresses({"10.0.0.1", "10.0.0.2"});
    KidoraFacade::getInstance().sendNotification(NotificationName::COMMAND_CHECK_CDN_INFO,
                                                 "127.0.0.1");
    // The answer comes at its own time, so each turn logs a fresh record until one carries the
    // address. The comparison holds only for a batch of a single record.
    EXPECT_TRUE(waitUntil([this] {
        log->logInfo("x");
        return column(nextBatch(), "OriginIP") == "127.0.0.1";
    }));
    MobileTools::reset();
}

TEST_F(LogStashProxyTest, AnalyticsTellPagesAndEvents) {
    const auto send = [](const QString& kind, const Value& body) {
        UMAnalyticsRunner::sendAnalyticsInfo(kind, body);
    };
    // Nothing is initialised yet, so this event appears in neither list below.
    send(UMConst::UM_ANALYTICS_EVENT, "before the start");
    UMAnalyticsRunner::initUMAnalytics(AppConfig::UMMENG_KEY(), AppConfig::PRODUCT_CHANNEL);
    send(UMConst::UM_ANALYTICS_PAGE_BEGIN, UMConst::PAGE_LOBBY);
    // A list with one entry has no label, and its info_data reads "undefined".
    send(UMConst::UM_ANALYTICS_EVENT, QStringList(UMConst::KEY_CHANGE_PASSWD_DONE));
    send(UMConst::UM_ANALYTICS_EVENT, QStringList{UMConst::KEY_ADD_USER, "label"});
    // An event of this kind goes to the analytics service only, the two plain events above go to
    // the collector only, and the beginning of a page goes to both.
    send(UMConst::UM_ANALYTICS_EVENT_WITH_LABEL, QStringList{UMConst::KEY_ERROR_LOG, "label"});
    send(UMConst::UM_ANALYTICS_EVENT_BEGIN, "ignored");
    const auto records = nextBatch();
    EXPECT_EQ(column(records, "info_type"), "add_user change_passwd_done Lobby_begin");
    EXPECT_EQ(column(records, "info_data"), "label undefined undefined");

    clock.advance(5000);
    ASSERT_TRUE(waitUntil([this] { return !school.requests("/analytics").empty(); }));
    QString calls;
    // Each call is written as its function number followed directly by its arguments, so one
    // comparison checks the functions, the arguments and their order.
    for (const Value& call : school.requests("/analytics")[0].fields["calls"].items())
        calls += call["function"].toText() + call["arguments"].toText() + " ";
    EXPECT_EQ(calls, "10 15Lobby 7error_log,label ");
}

TEST_F(LogStashProxyTest, ProfilesLeaveTheTimeInTheBackgroundOut) {
    // Ending a profile that was never begun gives 0.
    EXPECT_EQ(ProfileUtil::profileEnd("launch"), 0);
    ProfileUtil::profileBegin("launch");
    ProfileUtil::addStaticFile("http://a/b.json");
    ProfileUtil::addServiceRequest("/login");
    clock.advance(2000);
    ProfileUtil::deactivateProfile();
    clock.advance(30'000);
    ProfileUtil::activateProfie();
    // The 30 seconds in the background are taken out of all that is being measured: 2000 + 30,000
    // + 3000 - 30,000 leaves 5000 ms, as the static file shows below.
    ProfileUtil::adjustTimeByInterrupt(30'000);
    ProfileUtil::addUseCacheCount("launch");
    clock.advance(3000);

    // The request was open during the break and has counted it. Once removed, it answers with
    // nothing but its address.
    EXPECT_EQ(ProfileUtil::getServiceRequestProfieData("/login").toJson(),
              R"({"url":"/login","deactivate_count":1,"activate_count":1})");
    ProfileUtil::removeServiceRequest("/login");
    EXPECT_EQ(ProfileUtil::getServiceRequestProfieData("/login").toJson(), R"({"url":"/login"})");
    EXPECT_EQ(ProfileUtil::getStaticFileProfileData("http://a/b.json")["cost"].toInt(), 5000);
    ProfileUtil::removeStaticFile("http://a/b.json");
    EXPECT_EQ(ProfileUtil::getStaticFileProfileData("http://a/b.json").size(), 1);

    // The last argument is added to the measured time: 5000 + 200. Ending it also closes the
    // profile and writes its record, so the second call gives 0 and adds none.
    EXPECT_EQ(ProfileUtil::profileEnd("launch", {}, 200), 5200);
    EXPECT_EQ(ProfileUtil::profileEnd("launch"), 0);
    const auto records = nextBatch();
    ASSERT_EQ(records.size(), 1u);
    EXPECT_EQ(records[0]["profile_type"].text(), "launch");
    EXPECT_EQ(records[0]["cost"].toInt(), 5200);
    EXPECT_EQ(records[0]["use_cache_count"].toInt(), 1);
    EXPECT_EQ(records[0]["deactivate_count"].toInt(), 1);
}
