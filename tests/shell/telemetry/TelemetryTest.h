#pragma once

#include "runtime/net/HttpClient.h"
#include "schoolserver/server/SchoolServer.h"
#include "shell/account/StorageTest.h"
#include "shell/core/KidoraFacade.h"

/// A tablet that sends its records to the school's log collector.
class TelemetryTest : public StorageTest {
protected:
    TelemetryTest() { rt::trustCertificates(school.authority()); }
    ~TelemetryTest() override { KidoraFacade::reset(); }

    /// Lets the next batch go out and its answer arrive; answers the records that came.
    std::vector<rt::Value> nextBatch(qint64 ms = 10'000) {
        school.clearRequests();
        testing_support::LogCapture log;
        const auto isAnswered = [&] {
            return log.lines.contains("debug: send log success!!") ||
                   log.lines.contains("debug: send log failed!!");
        };
        clock.advance(ms);
        const bool isSent = log.lines.contains("debug: SEND");
        EXPECT_TRUE(!isSent || testing_support::waitUntil(isAnswered));
        return records();
    }
    /// All that the collector got since the last batch.
    std::vector<rt::Value> records() const {
        std::vector<rt::Value> all;
        for (const school::Request& request : school.requests("/data_array"))
            std::ranges::copy(request.fields.items(), std::back_inserter(all));
        return all;
    }
    /// One member of each record.
    static QString column(const std::vector<rt::Value>& records, const char* name) {
        QStringList texts;
        for (const rt::Value& record : records)
            texts += record[name].toText();
        return texts.join(' ');
    }

    school::SchoolServer school;
};
