/*
 * Puts the service through its paces against a test server that can be told to refuse, cut off,
 * delay or stay silent. A call ends in done() or failed(), which leave a line in outcomes; panels
 * holds the texts shown to the pupil, and the server remembers what it was asked. Queues, retries,
 * timeouts and heartbeats follow the clock of the fixture, while answers really travel, so the
 * tests alternate between moving the clock and waiting for a result. Moving the clock before a
 * request has arrived would test a different moment, which is why the waits come first.
 */
#include "ServiceTest.h"
#include "shell/core/model/navigation/ISubAppHost.h"

#include <sched.h>
#include <sys/wait.h>
#include <unistd.h>

using rt::Value;
using school::Fault;
using testing::ElementsAre;
using testing::IsEmpty;
using testing_support::LogCapture;
using testing_support::waitUntil;

namespace {

const QString WEB_FAIL = "访问出错啦, 过两分钟再试下~";
const QString CLOSING_DOWN = "服务器正在维护中，请过段时间再来!";
const QString OFFLINE = "网络好像有问题，检查下网络吧！";

class RequestTest : public ServiceTest {
protected:
    // ASSERT cannot be used in a constructor, so a failed sign-in is only noted here and the test
    // still runs.
    RequestTest() { EXPECT_TRUE(signIn(AMY)); }

    /// Which page of the homework was asked for, in the order of the requests.
    QStringList pages() {
        QStringList pages;
        for (const auto& request : server.requests("/homework_list"))
            pages += request.fields["page_size"].toText();
        return pages;
    }
    // The size also serves as a label by which pages() tells the requests apart.
    void askForPage(int size) {
        service->getHomeworkList(Value::object({{"page_size", size}}), done(), failed());
    }
};

class SubApps : public rt::Mediator, public ISubAppHost {
public:
    SubApps() : Mediator(ISubAppHost::NAME) {}
    bool subAppIsRun() const override { return true; }
    // Only keeps the callback, so that the test decides when the sub-app is gone.
    void forceQuit(const std::function<void()>& callback) override { whenGone = callback; }
    std::function<void()> whenGone;
};

}  // namespace

TEST_F(RequestTest, RequestsToOneAddressGoOneAfterTheOther) {
    for (int size = 1; size <= 3; ++size)
        askForPage(size);
    service->getCourseList(done(), failed());
    // The second outcome is the course list: it has another address and does not wait behind the
    // homework.
    ASSERT_TRUE(hasOutcomes(2));
    // One millisecond short of the pause between two requests to the same address, so 2 and 3 are
    // still held back.
    clock.advance(99);
    idle();
    EXPECT_EQ(pages(), QStringList("1"));

    // The newest request overtakes those that wait: 4 arrives before 2 and 3, which then follow at
    // 100 ms each.
    askForPage(4);
    ASSERT_TRUE(hasOutcomes(3));
    for (int answers = 4; answers <= 5; ++answers) {
        clock.advance(100);
        ASSERT_TRUE(hasOutcomes(answers));
    }
    EXPECT_EQ(pages(), QStringList({"1", "4", "2", "3"}));
}

TEST_F(RequestTest, TheFieldsOfACallerStayAsTheyAre) {
    // Objects in a Value are shared, so a field that the service added in place would turn up in
    // the caller's names.
    const Value query = Value::object({{"page_size", 1}});
    const Value body = Value::object({{"results", Value::list()}});
    service->getHomeworkList(query, done(), failed());
    service->commmitExercise(body, done(), failed());
    ASSERT_TRUE(hasOutcomes(2));
    EXPECT_EQ(query.names(), QStringList("page_size"));
    EXPECT_EQ(body.names(), QStringList("results"));
}

TEST_F(RequestTest, FailuresOfTheTransportAreTriedAgainWithoutHaste) {
    struct Case {
        Fault fault;
        int attempts;
        QString outcome;
        QString panel;
    };
    // A 503 is final and has a text of its own. The other failures are tried three times before
    // the pupil hears of them.
    const Case cases[] = {
        {Fault::httpStatus(404), 3, "(HTTP_COMMON_ERROR)", WEB_FAIL},
        {Fault::httpStatus(503), 1, "(SERVER_CLOSING_DOWN)", CLOSING_DOWN},
        {Fault::cut(10), 3, "(HTTP_COMMON_ERROR)", WEB_FAIL},
        {Fault::silence(), 3, "(HTTP_COMMON_ERROR)", WEB_FAIL},
    };
    for (const char* scheme : {"http", "https"})
        for (const Case& wanted : cases) {
            SCOPED_TRACE(scheme + std::to_string(wanted.fault.status));
            useScheme(scheme);
            server.setFault("/course_list", wanted.fault);
            server.clearRequests();
            outcomes.clear();
            panels->texts.clear();
            LogCapture log;
            const auto failures = [&] { return log.lines.filter("service error").size(); };

            service->getCourseList(done(), failed());
            // The server's count at the end of the previous attempt. Comparing with it, instead of
            // with the attempt's number, leaves room for more than one request within an attempt.
            int before = 0;
            for (int attempt = 1; attempt <= wanted.attempts; ++attempt) {
                ASSERT_TRUE(waitUntil([&] { return timesAsked("/course_list") > before; }));
                // When the connection stays open, nothing but the time limit ends the attempt: 25
                // s for the first, 10 s for each later one.
                if (wanted.fault.staysOpen) clock.advance(attempt == 1 ? 25'000 : 10'000);
                ASSERT_TRUE(waitUntil([&] { return failures() == attempt; }));
                const int asked = timesAsked("/course_list");
                // The next attempt is due 500 ms after a failure. At 499 nothing may have gone
                // out; the last millisecond further down releases it.
                clock.advance(499);
                idle();
                EXPECT_EQ(timesAsked("/course_list"), asked);
                before = asked;
                clock.advance(1);
            }
            // However many attempts were made, the caller and the pupil are told once.
            EXPECT_THAT(outcomes, ElementsAre(wanted.outcome));
            EXPECT_THAT(panels->texts, ElementsAre(wanted.panel));
            EXPECT_EQ(last->source.text(), ServiceProxy::API_URL_BASE + "/course_list");
            // The token of the session must appear neither in the text of the error nor in the
            // log.
            EXPECT_FALSE(last->toString().contains(service->requestToken()));
            EXPECT_TRUE(log.lines.filter(service->requestToken()).isEmpty());
        }

    server.setFault("/ip2location", Fault::httpStatus(404));
    panels->texts.clear();
    service->getLocation(done(), failed());
    // The line of the last case is still in outcomes, so this failure is the second. It reaches
    // the caller without a panel.
    ASSERT_TRUE(hasOutcomes(2));
    EXPECT_EQ(outcomes.last(), "HTTP_COMMON_ERROR");
    EXPECT_TRUE(panels->texts.isEmpty());
}

TEST_F(RequestTest, WithoutNetworkEveryoneWhoWaitsIsToldAndThePupilOnce) {
    server.setFault("/homework_list", Fault::silence());
    for (int size = 1; size <= 3; ++size)
        askForPage(size);
    ASSERT_TRUE(wasAsked("/homework_list", 1));
    rt::device().hasNetwork = false;
    // Goes beyond the 25 s that the first request may take. Without a network it is not tried
    // again, and the two queued behind it fail with it, yet one panel appears.
    clock.advance(26'000);
    EXPECT_THAT(outcomes,
                ElementsAre("(WEB_CONNECT_ERROR)", "WEB_CONNECT_ERROR", "WEB_CONNECT_ERROR"));
    EXPECT_THAT(panels->texts, ElementsAre(OFFLINE));
    EXPECT_EQ(service->netType(), "offline");

    rt::device().hasNetwork = true;
    service->getCourseList(done(), failed());
    ASSERT_TRUE(hasOutcomes(4));
    EXPECT_EQ(outcomes.last(), "done") << "as soon as the network is back";
    rt::device().hasNetwork = false;
    // With the date set back by a year the lost network must still be noticed, so the check cannot
    // rest on the wall clock.
    clock.setWallTime(clock.wallTime() - 365LL * 24 * 3600 * 1000);
    // While this flag is set no further panel is opened; the result of the check stays the same.
    ErrorMsgStatus::error_msg_is_popup = true;
    EXPECT_FALSE(service->checkWebConnected());
    EXPECT_EQ(panels->texts.size(), 1);
    ErrorMsgStatus::error_msg_is_popup = false;
    EXPECT_FALSE(service->checkWebConnected());
    EXPECT_EQ(panels->texts.size(), 2);
}

TEST_F(RequestTest, AMachineWithoutAnyConnectionIsOffline) {
    ServiceProxy::API_URL_BASE = "https://school.example/api";
    clock.advance(20'001);
    enum Result { Offline, Online, NotAllowed };
    // The network is taken away from a child process, so that the test run itself keeps its own.
    const pid_t machine = fork();
    if (machine == 0) {
        // A new network namespace starts without a usable connection. The user namespace that
        // comes with it lets an ordinary user create one, where the system permits that.
        const bool isCutOff = unshare(CLONE_NEWUSER | CLONE_NEWNET) == 0;
        // Leaves without running the destructors and exit handlers copied from the parent, which
        // would otherwise act a second time.
        _exit(!isCutOff ? NotAllowed : service->webConnected() ? Online : Offline);
    }
    int status = 0;
    waitpid(machine, &status, 0);
    if (WEXITSTATUS(status) == NotAllowed) GTEST_SKIP() << "nobody may cut a process off here";
    // Offline is 0, so the whole status equals it only if the child ended normally with that
    // answer. A child killed by a signal fails here too.
    EXPECT_EQ(status, Offline);
}

TEST_F(RequestTest, MobileDataAreUsedOnlyAsThePupilAllows) {
    QStringList answers;
    const auto ask = [&] {
        service->checkUseWifiConnected([&](bool isAllowed) { answers += isAllowed ? "yes" : "no"; },
                                       "3G?");
    };
    ask();
    EXPECT_THAT(answers, ElementsAre("yes"));

    rt::device().isWifi = false;
    ask();
    EXPECT_EQ(panels->message->messageType, MessageVo::MSG_TYPE_NO_USE_WIFI);
    panels->message->cancelCallBack({});
    ask();
    // Ticks the box before confirming. The answer is then stored with the user, while the plain
    // refusal before it was good for one question.
    panels->message->getOtherFun(MessageVo::FUN_KEY_CHECKBOX_CHANGED)(1);
    panels->message->conformCallback({});
    EXPECT_THAT(answers, ElementsAre("yes", "no", "yes"));
    EXPECT_TRUE(db->checkPassportIdExistence(AMY)->ignoreWifiWarn);
    // Answered from the stored choice: a fourth answer arrives, but the panels stay at two.
    ask();
    EXPECT_THAT(panels->texts, ElementsAre("3G?", "3G?"));
    EXPECT_EQ(answers.size(), 4);
}

TEST_F(RequestTest, CentralErrorsLeadBackToTheLobby) {
    const std::pair<const char*, QString> cases[] = {
        {"001", "坏了"},
        {"004", "坏了"},
        {"server_error", "坏了"},
        {"002", "你的登录失效了，请重新登录！"},
        {"003", "你的账号在别的地方登录了，请重新登录！"},
    };
    const auto subApps = std::make_shared<SubApps>();
    for (const auto& [code, text] : cases) {
        SCOPED_TRACE(code);
        // Codes 002 and 003 end the session, so each round needs a new sign-in.
        ASSERT_TRUE(signIn(AMY));
        outcomes.clear();
        panels->texts.clear();
        server.setFault("/course_list", Fault::code(code, "坏了"));
        service->getCourseList(done(), failed());
        ASSERT_TRUE(hasOutcomes(1));
        EXPECT_EQ(outcomes.first(), "(坏了)");
        EXPECT_TRUE(last->forceBackLobby);
        // True for 001 and 004, which show the server's text, and for server_error, which does not
        // begin with 00. False for 002 and 003, which have texts of their own.
        EXPECT_EQ(db->currentUser()->logged, !QString(code).startsWith("00") || text == "坏了");
        EXPECT_THAT(panels->texts, ElementsAre(text));
        panels->message->conformCallback({});
        EXPECT_THAT(panels->texts, ElementsAre(text, "LobbyMdt"));
    }

    // With a sub-app running, confirming first asks it to quit. The lobby follows only when its
    // callback is called, so the count stays at two until then.
    facade.registerMediator(subApps);
    panels->message->conformCallback({});
    EXPECT_EQ(panels->texts.size(), 2);
    subApps->whenGone();
    EXPECT_EQ(panels->texts.size(), 3);

    // Nobody is signed in any more.
    service->getCourseList(done(), failed());
    ASSERT_TRUE(hasOutcomes(2));
    // The caller still learns of the error, but with no session left to end the pupil gets no
    // further panel.
    EXPECT_EQ(outcomes.last(), "(坏了)");
    EXPECT_EQ(panels->texts.size(), 3);
}

TEST_F(RequestTest, SheHearsNothingOfWhatSheDoesNotWaitForNorOfWhatFollowsFromIt) {
    const auto ask = [this] {
        // The course list is requested from within the answer to the class list, after
        // sendAwaited() has returned. The silence must therefore pass on to requests that follow
        // from a silent one.
        service->getClassList([this](const Value&) { service->getCourseList(done(), failed()); },
                              failed());
    };
    for (const Fault& fault : {Fault::code("001"), Fault::httpStatus(503)}) {
        server.setFault("/course_list", fault);
        outcomes.clear();
        service->sendAwaited(false, ask);
        ASSERT_TRUE(hasOutcomes(1));
        EXPECT_THAT(panels->texts, IsEmpty());
        ask();
        ASSERT_TRUE(hasOutcomes(2));
        // Takes the texts out as it counts them, so the next round starts with none.
        EXPECT_EQ(std::exchange(panels->texts, {}).size(), 1);
    }
}

TEST_F(RequestTest, TheEndOfAFormerSessionDoesNotConcernTheNextPupil) {
    // The refusal arrives after 5 s, when the next pupil is already signed in. It belongs to the
    // earlier session and must not end hers.
    server.setFault("/course_list", {.delayMs = 5000, .refusal = "x", .errorCode = "003"});
    service->getCourseList(done(), failed());
    ASSERT_TRUE(wasAsked("/course_list", 1));
    ASSERT_TRUE(signIn(BEN));
    clock.advance(5000);
    ASSERT_TRUE(hasOutcomes(1));
    EXPECT_TRUE(db->currentUser()->logged);
    EXPECT_TRUE(panels->texts.isEmpty());
}

TEST_F(RequestTest, WhatAPupilDidIsNotCreditedToTheNext) {
    // The first attempt gets no answer, so the first edit awaits its retry and the second its turn
    // while the pupils change. Both must still go out in the name of the pupil who made them.
    server.setFault("/avatar_edit", Fault::silence().once());
    for (const char* name : {"first", "second"})
        service->editAvatarName(name, done(name), failed());
    ASSERT_TRUE(wasAsked("/avatar_edit", 1));
    ASSERT_TRUE(signIn(BEN));
    ASSERT_TRUE(finish([&] { return outcomes.size() == 2; }));
    EXPECT_THAT(outcomes, ElementsAre("first", "second"));
    EXPECT_EQ(server.school().pupil(AMY)->name, "second");
    EXPECT_EQ(server.school().pupil(BEN)->name, "李子涵");
}

TEST_F(RequestTest, AGuestGetsANewAccountButNotOnAndOn) {
    db->logoutCurrentUser();
    db->checkGuest();
    ASSERT_TRUE(settle() && db->currentUser() && db->currentUser()->isGuest());
    panels->texts.clear();
    server.clearRequests();
    server.setFault("/course_list", Fault::code("002").once());
    const User::Ptr guest = db->currentUser();
    service->getCourseList(done(), failed());
    // The refused guest is replaced by a new user object, without a panel and with one request for
    // an account.
    ASSERT_TRUE(finish([&] { return db->currentUser() != guest; }));
    EXPECT_EQ(timesAsked("/init_guest"), 1);
    EXPECT_TRUE(panels->texts.isEmpty());

    server.setFault("", Fault::code("001", "坏了"));
    server.clearRequests();
    // Watches three minutes of app time in which the new account is refused as well. The limits
    // below are upper bounds: they keep a guest from asking for accounts on and on.
    const qint64 begin = clock.runTime();
    finish([&] { return clock.runTime() - begin > 180'000; });
    EXPECT_LE(timesAsked("/init_guest"), 3);
    EXPECT_LE(timesAsked(""), 10);
    EXPECT_FALSE(panels->texts.isEmpty());
    EXPECT_TRUE(settle());
}

TEST_F(RequestTest, TheServerTellsTheTime) {
    // The panels are not cleared between cases, so the count adds up: 23 hours raise no alert, 48
    // raise one, and -72 add no other.
    const std::pair<int, int> cases[] = {{23, 0}, {48, 1}, {-72, 1}};  // hours, alerts so far
    for (const auto& [hours, alerts] : cases) {
        server.school().clockOffsetMs = hours * 3'600'000LL;
        // Lets the next answer set the time again; otherwise the offset of the previous case would
        // remain.
        service->hasSyncServerTime = false;
        outcomes.clear();
        service->getLocation(done(), failed());
        ASSERT_TRUE(hasOutcomes(1));
        const qint64 difference = service->getCurtTime() - clock.wallTime();
        EXPECT_NEAR(double(difference), hours * 3'600'000.0, 1000);
        EXPECT_EQ(panels->texts.size(), alerts);
    }
}

TEST_F(RequestTest, AHeartbeatGoesOutAfterAMinuteOfSilence) {
    clock.advance(59'000);
    // This request starts the minute anew. Counted from the start, the beat would come 1 s later;
    // it comes only after a further 60 s.
    service->getLocation(done(), failed());
    ASSERT_TRUE(hasOutcomes(1));
    clock.advance(59'999);
    idle();
    EXPECT_EQ(timesAsked("/hold_on"), 0);
    clock.advance(1);
    ASSERT_TRUE(wasAsked("/hold_on", 1));
    idle();

    server.setFault("/hold_on", Fault::httpStatus(404));
    for (int beat = 2; beat <= 6; ++beat) {
        LogCapture log;
        clock.advance(60'000);
        // Waits until the failure has been dealt with, not just until the request has arrived,
        // because the panel depends on it.
        ASSERT_TRUE(waitUntil([&] { return !log.lines.filter("service error").isEmpty(); }));
        EXPECT_EQ(timesAsked("/hold_on"), beat);
        // Beats 2 and 3 fail silently. The third failure in a row, at beat 4, brings the panel,
        // and beats 5 and 6 do not repeat it.
        EXPECT_EQ(panels->texts.size(), beat < 4 ? 0 : 1);
    }
    EXPECT_EQ(panels->texts.value(0), "服务器连接断开，请检查网络后重试！");

    service->stopHoldLink();
    clock.advance(600'000);
    idle();
    EXPECT_EQ(timesAsked("/hold_on"), 6);
}

TEST_F(ScriptedTest, AnswersAreReadByTheirEnvelope) {
    // Info is the answer if present, otherwise the whole body. A false or null status or an error
    // code makes it a failure, and so does an answer of null. A page of HTML or a bare string, as
    // a foreign network may send, counts as a failed transport.
    const std::pair<QByteArray, QString> cases[] = {
        {R"({"status":true,"info":[]})", "done []"},
        {R"({"status":1,"info":{"a":1}})", R"(done {"a":1})"},
        {R"({"info":"text"})", "done text"},
        {R"({"a":1})", R"(done {"a":1})"},
        {R"({"status":true,"info":null})", "return data is null"},
        {"null", "return data is null"},
        {R"({"status":false,"info":"no"})", "no"},
        {R"({"status":null})", "null"},
        {R"({"status":true,"info":"no","error_code":"77"})", "no"},
        {R"({"info":"no","error_code":1})", "no"},
        {"<html>Welcome to our hotel</html>", "HTTP_COMMON_ERROR"},
        {R"("Welcome to our hotel")", "HTTP_COMMON_ERROR"},
    };
    for (const auto& [body, outcome] : cases) {
        SCOPED_TRACE(body.toStdString());
        answerWith("/course_list", body);
        outcomes.clear();
        service->getCourseList(done(), failed());
        ASSERT_TRUE(hasOutcomes(1));
        // The text of a list has no brackets, so an empty list would look like an empty text
        // without them.
        const QString text = answer.isList() ? "[" + answer.toText() + "]" : answer.toText();
        EXPECT_EQ(outcomes.first() == "done" ? "done " + text : outcomes.first(), outcome);
    }
    EXPECT_TRUE(panels->texts.isEmpty());
}
