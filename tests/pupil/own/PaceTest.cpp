/*
 * Checks the clock and the server that the other tests rely on. Requests must end at exact times
 * on the test clock under several faults, the clock must stand still or keep real time depending
 * on the errand under way, a second server must be trusted on a reused port, and closing the app
 * must leave no errand.
 */
#include "pupil/ways/SigningIn.h"
#include "runtime/net/HttpClient.h"
#include "testing/AppTest.h"

#include <QElapsedTimer>
#include <QTimer>

#include <list>

using school::Fault;
using testing::Each;
using testing::ElementsAre;

namespace {

class PaceTest : public testing_support::AppTest {
protected:
    /// What became of so many requests at once, and when on the clock.
    QStringList ask(const Fault& fault, int count = 1) {
        server.setFault("/index.html", fault);
        const qint64 start = clock.runTime();
        QStringList ends;
        const auto end = [&](const char* how) {
            ends += QString("%1 %2").arg(how).arg(clock.runTime() - start);
        };
        std::list<rt::HttpClient> clients(count);
        for (rt::HttpClient& client : clients) {
            client.onComplete = [&](const rt::HttpResponse&) { end("answer"); };
            client.onFail = [&](const rt::HttpFailure&) { end("failure"); };
            client.send({.url = server.httpsUrl("/index.html"), .timeoutMs = 5000});
        }
        // The callbacks write to locals of this method, so it may not return before each request
        // has ended.
        pupil.waitUntil("all have ended", [&] { return ends.size() == count; });
        return ends;
    }
};

}  // namespace

TEST_F(PaceTest, OnTheClockTheSchoolTakesJustAsLongAsItIsTold) {
    EXPECT_THAT(ask({}), ElementsAre("answer 0"));
    EXPECT_THAT(ask(Fault::cut(20)), ElementsAre("failure 0"));
    EXPECT_THAT(ask(Fault::delay(4980)), ElementsAre("answer 4980"));
    // Only one request meets the silence. The other is answered at once and so stands first in the
    // list; the silent one ends at its timeout of 5000.
    EXPECT_THAT(ask(Fault::silence().once(), 2), ElementsAre("answer 0", "failure 5000"));
    EXPECT_THAT(ask(Fault::silence(), 9), Each("failure 5000"))
        << "more than there are connections";
    EXPECT_THAT(ask({}), ElementsAre("answer 0"));
}

TEST_F(PaceTest, TheClockWaitsForErrandsAndKeepsInStepWithVideos) {
    std::optional<rt::Errand> errand(std::in_place, "slow work");
    qint64 endedAt = -1;
    // This timer runs in real time. The clock may not advance while the errand lasts, so it still
    // reads 0 when the errand ends 50 ms later.
    QTimer::singleShot(50, [&] {
        errand.reset();
        endedAt = clock.runTime();
    });
    pupil.wait(1000);
    EXPECT_EQ(endedAt, 0);

    errand.emplace("a video", rt::Errand::Kind::Alongside);
    QElapsedTimer realTime;
    realTime.start();
    pupil.wait(200);
    // This kind of errand does not stop the clock but ties it to real time; 20 ms are allowed for
    // imprecise timers.
    EXPECT_GE(realTime.elapsed(), 180);
}

TEST_F(PaceTest, ANewSchoolIsTrustedOnThePortOfAFormerOne) {
    quint16 port = 0;
    for (const char* which : {"former", "new"}) {
        const school::SchoolServer school({.httpsPort = port});
        // Port 0 lets the system choose. The first server is gone at the end of its round, so the
        // second can take the same port with a new certificate.
        port = school.httpsPort();
        rt::trustCertificates(school.authority());
        rt::HttpClient client;
        client.onFail = [&](const rt::HttpFailure& why) { ADD_FAILURE() << which << why.text; };
        client.send({.url = school.httpsUrl("/index.html")});
        pupil.waitUntil("it has ended", [&] { return !client.isRunning(); });
    }
}

TEST_F(PaceTest, AClosedAppLeavesNoErrandForTheNextTabletToWaitFor) {
    // The report gets no reply and is therefore still under way when the tablet is closed.
    server.setFault("/analytics", Fault::silence());
    ways::openAppAs(tablet);
    pupil.waitUntil("it reports", [&] { return !server.requests("/analytics").empty(); });
    tablet.close();
    EXPECT_TRUE(rt::Errand::underWay().empty());
}
