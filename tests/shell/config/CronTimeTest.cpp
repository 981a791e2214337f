/*
 * Reads five-field time patterns and compares them with moments, asking two separate things:
 * whether the pattern is active then, and whether its single values are hit, still to come or
 * past. The table pins the edge cases of both.
 */
#include "shell/core/model/config/CronTime.h"
#include "testing/Testing.h"

TEST(CronTimeTest, PatternsMatchMoments) {
    const struct {
        const char* pattern;
        const char* time;
        bool isActive;
        int hit;
    } cases[] = {
        {"0-59/15 8-12 * * *", "2015-09-16T09:30", true, CronTime::NONE},
        {"0-59/15 8-12 * * *", "2015-09-16T09:31", false, CronTime::NONE},
        {"0-59/15 8-12 * * *", "2015-09-16T13:00", false, CronTime::NONE},
        {"30 * * * *", "2015-09-16T13:30", true, CronTime::HIT},
        {"30 * * * *", "2015-09-16T13:10", false, CronTime::INCOMING},
        {"30 * * * *", "2015-09-16T13:45", false, CronTime::PAST},
        {"* 8,20,9 * * *", "2015-09-16T07:00", false, CronTime::INCOMING},
        {"* 8,20,9 * * *", "2015-09-16T09:00", true, CronTime::HIT},
        {"* 8,20,9 * * *", "2015-09-16T10:00", false, CronTime::PAST},
        {"* * * * 0", "2015-09-20T10:00", true, CronTime::HIT},
        {"* * * * 0", "2015-09-21T10:00", false, CronTime::NONE},
        {"* * 16 9 3", "2015-09-16T10:00", true, CronTime::NONE},
        {"*/7 * * * *", "2015-09-16T10:01", true, CronTime::NONE},
        {"0-70 * * * *", "2015-09-16T10:59", true, CronTime::HIT},
        // Fields that hold nothing
        {"10- * * * *", "2015-09-16T10:10", false, CronTime::PAST},
        {"0-59/0 * * * *", "2015-09-16T10:00", false, CronTime::PAST},
        {"* * * SEP *", "2015-09-16T10:00", false, CronTime::PAST},
    };
    for (const auto& [pattern, time, isActive, hit] : cases) {
        SCOPED_TRACE(testing::Message() << pattern << " at " << time);
        const auto cron = CronTime::read(pattern);
        ASSERT_TRUE(cron);
        const QDateTime moment = QDateTime::fromString(time, Qt::ISODate);
        EXPECT_EQ(cron->isActive(moment), isActive);
        EXPECT_EQ(cron->checkTimeHit(moment), hit);
    }
    EXPECT_EQ(CronTime::read("0-59/15  8,9 *\t* 1")->toString(), "0-59 8,9 * * 1");
}

// A space at either end makes a sixth, empty field, while several blanks between fields count as
// one separator.
TEST(CronTimeTest, ATextNeedsFiveFields) {
    for (const char* text : {"", "* * * *", "* * * * * *", " * * * * *", "* * * * * "})
        EXPECT_FALSE(CronTime::read(text)) << text;
}
