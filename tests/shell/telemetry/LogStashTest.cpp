/*
 * Tests the sender of log records by itself: how it orders and stamps a batch, when it sends, and
 * what it does while the collector fails. Records enter through logEvent() and leave when the
 * fixture's clock passes the interval. Failed records stay with the sender, which stops after
 * eleven failures, hands over a copy and can be started again.
 */
#include "TelemetryTest.h"
#include "shell/core/model/telemetry/LogItemFactory.h"
#include "shell/core/model/telemetry/LogStash.h"

using rt::Value;
using school::Fault;
using testing_support::waitUntil;

namespace {

class LogStashTest : public TelemetryTest {
protected:
    void log(const char* name, bool immediately = false) {
        const Value data = Value::object({{"name", name}});
        sender.logEvent(LogItemFactory::INSTANCE().objectBorrow("info_log", data), immediately);
    }

    // The interval of 10 seconds matches the 10,000 ms that nextBatch() advances by default, so
    // one call lets one batch go.
    LogStash sender{school.httpsUrl(), school.school().collectorToken(), 10};
};

}  // namespace

TEST_F(LogStashTest, SendsWhatWaitsAsOneBatchWithTheNewestFirst) {
    sender.origin.uid = "2015 0001";
    sender.origin.platform = "Android";
    sender.origin.formatVersion = 13;
    EXPECT_TRUE(nextBatch().empty());
    ASSERT_TRUE(school.requests().empty()) << "nothing waits";

    // The record brings its own "platform" and "category". Both are overwritten, by the sender's
    // origin and by the kind of the item.
    sender.logEvent(std::make_shared<LogItem>(
        "startup", Value::object({{"name", "A"}, {"platform", "mine"}, {"category", "mine"}})));
    // One item may hold several records as ready JSON. They keep their order within it, which
    // gives B C between D and A.
    sender.logEvent(std::make_shared<MockLogItem>("recover_log", R"({"name":"B"},{"name":"C"})"));
    log("D");
    const auto records = nextBatch();
    EXPECT_EQ(column(records, "name"), "D B C A");
    const Value& first = records.back();
    EXPECT_EQ(first["category"].text(), "startup");
    EXPECT_EQ(first["platform"].text(), "Android");
    // The space in the uid set above is removed.
    EXPECT_EQ(first["uid"].text(), "20150001");
    EXPECT_EQ(first["app_name"].text(), "unknown");
    EXPECT_EQ(first["client_session"].text().size(), 10);
    EXPECT_THAT(first["ctimestamp"].text().toStdString(),
                testing::MatchesRegex("Thu Jan 1 [0-9:]+ GMT[+-][0-9]+ 2015"));
}

TEST_F(LogStashTest, WithoutAnIntervalEachRecordGoesAlone) {
    // With interval 0 nothing is collected: two records make two requests, without moving the
    // clock.
    LogStash direct(school.httpsUrl(), school.school().collectorToken(), 0);
    for (const char* name : {"A", "B"})
        direct.logEvent(std::make_shared<LogItem>("info_log", Value::object({{"name", name}})));
    EXPECT_TRUE(waitUntil([&] { return school.requests("/data_array").size() == 2; }));
}

TEST_F(LogStashTest, GivesUpAfterElevenFailuresAndGoesOnWithTheSameRecords) {
    std::vector<KidoraErrorEvent::Ptr> notices;
    sender.onTooMuchFail = [&](const auto& notice) { notices.push_back(notice); };
    school.setFault("/data_array", Fault::httpStatus(503));
    log("A");
    // The failed record is kept and sent again each time, so each attempt carries one record.
    for (int i = 1; i <= 10; ++i)
        EXPECT_EQ(nextBatch().size(), 1u);
    EXPECT_TRUE(sender.isRunning());
    // A broken connection counts like an error status and makes the eleventh failure.
    school.setFault("/data_array", Fault::cut());
    log("B");
    nextBatch();

    EXPECT_FALSE(sender.isRunning());
    ASSERT_EQ(notices.size(), 1u);
    EXPECT_EQ(notices[0]->reason, "EVENT_SEND_LOG_TOO_MUCH_FAIL");
    EXPECT_FALSE(notices[0]->text.contains(school.school().collectorToken()));
    // The notice holds the records joined by commas without brackets, so these are added before
    // parsing.
    const Value kept = Value::fromJson("[" + notices[0]->data.text().toUtf8() + "]");
    EXPECT_EQ(column(kept.items(), "name"), "B A");

    // A stopped sender drops new records, but A and B remain and go out with C after the restart.
    log("lost");
    EXPECT_TRUE(nextBatch().empty());
    school.clearFaults();
    sender.start();
    log("C");
    EXPECT_EQ(column(nextBatch(), "name"), "C B A");
    EXPECT_TRUE(nextBatch().empty());
}
