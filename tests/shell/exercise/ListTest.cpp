/*
 * Reads how full a bar is and counts analytics events in the requests that reached the server.
 */
#include "ListTest.h"

#include "clientlib/shellui/bars/SUProgressBar.h"

double ListTest::fillOf(const Thing& bar) {
    return pupil.waitFor<shellui::SUProgressBar>(bar)->curtRatio();
}

// Waits first, so that a batch not yet sent is counted too. The quotes keep longer names from
// matching.
int ListTest::countOf(const QString& event) {
    constexpr qint64 batchTime = 11'000;
    pupil.wait(batchTime);
    qsizetype count = 0;
    for (const school::Request& request : server.requests())
        if (request.fields.isList())
            count += request.fields.toJson().count('"' + event.toUtf8() + '"');
    return int(count);
}
