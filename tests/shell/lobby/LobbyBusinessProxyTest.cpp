/*
 * Follows the runs in which the lobby fetches a pupil's invitations, homework, finished homework,
 * mistakes and school logos. Signing in starts a first run, so faults are set before signIn, and
 * later runs are started by hand through business(). A run asks one thing after the other and
 * skips what is still fresh, which is why most tests compare the ordered list of calls. The others
 * delay or refuse single answers to see what happens to a run that is interrupted, overtaken or
 * left by its pupil.
 */
#include "LobbyTest.h"
#include "schoolserver/server/Grades.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/service/ServiceProxy.h"

using school::Fault;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using Names = NotificationName;

namespace {

class LobbyBusinessProxyTest : public LobbyTest {
protected:
    /// What a run asks the server, in its order.
    QStringList runOnce() {
        // The log is emptied first, so that asked() sees this run alone.
        server.clearRequests();
        business().startBusinessProcess();
        pass(2000);
        return asked();
    }
    QStringList asked() {
        // Other requests, such as those for logos and heartbeats, are left out, or they would turn
        // up at random between the calls of a run.
        static const QStringList calls = {"get_last_invite_message", "homework_course_list",
                                          "get_daily_homework_finished", "get_all_error_info"};
        QStringList names;
        for (const school::Request& request : server.requests()) {
            // The last section of the path: "/homework_course_list" becomes
            // "homework_course_list".
            const QString name = request.path.section('/', -1);
            if (calls.contains(name)) names += name;
        }
        return names;
    }
    // Hides the member of the same name in the base class, which has to be written
    // LobbyTest::pupil here.
    school::Pupil& pupil(const QString& passportId) { return *server.school().pupil(passportId); }
    std::vector<int> classes() {
        std::vector<int> ids;
        for (const ClassesVo::Ptr& clazz : facade().proxy<ClassesProxy>()->classList())
            ids.push_back(int(clazz->id));
        return ids;
    }
};

}  // namespace

TEST_F(LobbyBusinessProxyTest, ARunAsksOnlyForWhatIsStale) {
    enterLobby();
    EXPECT_THAT(asked(), IsEmpty()) << "guests have none of it";
    signIn(WANG);
    EXPECT_THAT(asked(), ElementsAre("get_last_invite_message", "homework_course_list",
                                     "get_daily_homework_finished", "get_all_error_info"));
    EXPECT_TRUE(business().curtHasHomework);
    // The run at the sign-in has answered all four, so a second one finds nothing to do.
    EXPECT_THAT(runOnce(), IsEmpty());

    const struct {
        std::function<void()> change;
        QString call;
    } changes[] = {
        {[this] { business().dirtyInviteMsgStatus(); }, "get_last_invite_message"},
        {[this] { business().dirtyHomeworkInfo(); }, "homework_course_list"},
        {[this] { business().dirtyTodayFinishedHomeworkData(); }, "get_daily_homework_finished"},
    };
    // Each round relies on the one before: its run has made the call fresh again, so only the
    // newly marked one may appear.
    for (const auto& [change, call] : changes) {
        change();
        EXPECT_THAT(runOnce(), ElementsAre(call));
    }

    // The next answer tells that a new day has begun at the school.
    server.school().clockOffsetMs = 24 * 3600 * 1000;
    // The school's time has to be taken anew, and the stale invitation gives the run an answer to
    // take it from. The finished homework then follows in the same run, although nothing here has
    // marked it.
    facade().proxy<ServiceProxy>()->hasSyncServerTime = false;
    business().dirtyInviteMsgStatus();
    EXPECT_THAT(runOnce(), ElementsAre("get_last_invite_message", "get_daily_homework_finished"));
}

TEST_F(LobbyBusinessProxyTest, WhatFailsIsAskedForAgainAndTheRestStillComes) {
    enterLobby();
    school::School& school = server.school();
    const school::Exercise& mistaken = school.curriculum.package(110101)->exercises.front();
    // One exercise graded without any points gives the error bank something to hold.
    school::grade(*school.pupil(WANG), mistaken, {}, {}, {});
    server.setFault("/homework_course_list", Fault::httpStatus(404));
    signIn(WANG);
    EXPECT_THAT(news(), IsEmpty());
    EXPECT_FALSE(business().curtHasHomework);
    // The mistakes are asked for after the homework, so having them proves that the run went on
    // past the failed call.
    EXPECT_TRUE(business().hasErrorBankData());
    server.clearFaults();
    EXPECT_THAT(runOnce(), ElementsAre("homework_course_list"));
    EXPECT_TRUE(business().curtHasHomework);
}

TEST_F(LobbyBusinessProxyTest, TheNextPupilGetsNothingOfTheFormerOne) {
    enterLobby();
    // Only the first request is slow. signIn waits 2 seconds after the change of user, so WANG's
    // answer is still out when MI signs in, and the 6 seconds that follow outlast it.
    server.setFault("/homework_course_list", Fault::delay(5000).once());
    signIn(WANG);
    EXPECT_FALSE(business().curtHasHomework) << "still on its way";
    signIn(MI);
    pass(6000);
    EXPECT_FALSE(business().curtHasHomework);
    EXPECT_EQ(business().homeworkInfo.size(), 0);
}

TEST_F(LobbyBusinessProxyTest, ACourseAddedMeanwhileDoesNotEndTheRun) {
    enterLobby();
    server.setFault("/homework_course_list", Fault::delay(4000).once());
    signIn(WANG);
    // Sent while the homework list is still on its way, thus in the middle of the run. The last
    // call of the run and the visible logo show that it got to its end.
    facade().sendNotification(Names::CHANGE_USER_COURSE_COMPLETE);
    pass(6000);
    EXPECT_THAT(asked(), Contains("get_all_error_info"));
    EXPECT_TRUE(part("advertisment")->alpha() > 0);
}

TEST_F(LobbyBusinessProxyTest, AnAnswerToAFormerRunIsKeptButLeadsNoOtherOn) {
    enterLobby();
    // Without once() both runs are slowed. The first asks at about 0 s and is answered at 4 s; the
    // second starts at about 2 s and is answered at 6 s.
    server.setFault("/homework_course_list", Fault::delay(4000));
    signIn(WANG);
    business().stopBusinessProcess();
    business().startBusinessProcess();
    const auto isAskedFor = [this](const char* call) { return asked().contains(call); };
    ASSERT_TRUE(passUntil([this] { return business().curtHasHomework; }));
    // At about 4.5 s the first answer has set curtHasHomework, but the second run still waits for
    // its own. A next call seen now could only have come from the stopped run.
    pass(500);
    EXPECT_FALSE(isAskedFor("get_daily_homework_finished"));
    EXPECT_TRUE(passUntil([&] { return isAskedFor("get_daily_homework_finished"); }));
}

TEST_F(LobbyBusinessProxyTest, HomeworkThatArrivesDuringTheCheckIsCheckedTheNextTime) {
    enterLobby();
    server.setFault("/get_daily_homework_finished", Fault::delay(5000).once());
    signIn(WANG);
    // Homework is finished while the slow check is under way, so the answer to that check can't be
    // relied on to include it. The check must stay stale when its answer comes, and the next run
    // has to repeat it.
    facade().proxy<ServiceProxy>()->finishHomework(rt::Value::object(), 1101, {}, {});
    ASSERT_TRUE(passUntil([this] { return asked().contains("get_all_error_info"); }));
    pass(1000);
    EXPECT_THAT(runOnce(), Contains("get_daily_homework_finished"));
}

TEST_F(LobbyBusinessProxyTest, InvitationsComeOneAfterTheOther) {
    enterLobby();
    signIn(MI);
    EXPECT_THAT(news(), ElementsAre("老师邀请你加入“自然拼读班”。"));
    // The run pauses at the question, and the spinner must not cover the buttons.
    EXPECT_FALSE(isWaiting());
    tapOn("btnNotJoin");
    EXPECT_THAT(news(), ElementsAre("老师邀请你加入“英语儿歌班”。"));
    tapOn("okBtn");
    EXPECT_THAT(news(), ElementsAre("加班成功！"));
    EXPECT_THAT(classes(), ElementsAre(5));
    EXPECT_THAT(facade().proxy<CourseProxy>()->userCourseIds(), ElementsAre(11));
    tapOn("confirmBtn");
    // Once the last message is closed, the run goes on to its remaining calls.
    pass(2000);
    EXPECT_THAT(asked(), Contains("get_all_error_info"));
    EXPECT_FALSE(isWaiting());
}

TEST_F(LobbyBusinessProxyTest, ARefusedPupilIsToldWhyAndMayTryAgainWhereThatHelps) {
    // Two reasons have a text of their own; the third stands for any other and gets the general
    // one.
    const struct {
        QString reason;
        QString text;
    } refusals[] = {
        {"too many clazzs", "培训学校班级已满,不能再加了〜"},
        {"too many public clazzs", "全日制学校班级只能加一个,不能再加了〜"},
        {"no", "加班出错了！"},
    };
    enterLobby();
    signIn(CHEN);
    for (const auto& [reason, text] : refusals) {
        // Every round needs an open invitation again, and the call must be marked stale, or the
        // run would not ask for it.
        pupil(CHEN).invitations = {3};
        server.setFault("/join_clazz", Fault::refuse(reason));
        business().dirtyInviteMsgStatus();
        business().startBusinessProcess();
        pass(1000);
        // Drops the invitation's own text, so that only the answer to the refusal is compared.
        news();
        tapOn("okBtn");
        EXPECT_THAT(news(), ElementsAre(text));
        tapOn("confirmBtn");
        // After a refusal by the school the invitation is not offered again.
        EXPECT_THAT(news(), IsEmpty());
        EXPECT_FALSE(isWaiting());
    }
    pupil(CHEN).invitations = {3};
    business().dirtyInviteMsgStatus();
    business().startBusinessProcess();
    pass(1000);
    // Kept for the comparison below, since setNetwork empties the news.
    const QStringList invitation = news();
    setNetwork(false);
    tapOn("okBtn");
    tapOn("confirmBtn");
    // Without a network a second try may help, so the same invitation is back once the warning is
    // closed.
    EXPECT_EQ(news().last(), invitation.last());
}

TEST_F(LobbyBusinessProxyTest, LogosComeFromSchoolsWithASafeCode) {
    enterLobby();
    signIn(WANG);
    const auto logosAsked = [this] {
        QStringList codes;
        for (const school::Request& request : server.requests("/logo.png"))
            codes += request.path.section('/', -3, -3);
        return codes;
    };
    EXPECT_THAT(logosAsked(), ElementsAre("sunshine", "rainbow"));

    rt::Value list = rt::Value::list();
    // Only "nowhere" may be requested: "sunshine" was loaded at the sign-in, and a code with a
    // slash, a backslash or a line break must not get into a path.
    for (const QString code : {"", "sunshine", "../secret", "a/b", "a\\b", "a\nb", "nowhere"})
        list.append(rt::Value::object({{"school", rt::Value::object({{"ldname", code}})}}));
    facade().proxy<ClassesProxy>()->getClasses_successHandler(list);
    // The second round shows that a code is not asked for again in a later run.
    for (int i = 0; i < 2; ++i) {
        server.clearRequests();
        business().startBusinessProcess();
        pass(2000);
        EXPECT_EQ(logosAsked(), i == 0 ? QStringList("nowhere") : QStringList());
    }
}

TEST_F(LobbyBusinessProxyTest, ALogoWhoseLoadWasStoppedComesWhenSheIsBack) {
    enterLobby();
    server.setFault("/logo.png", Fault::delay(20'000));
    signIn(WANG);
    tapOn("homework");
    // The delay is lifted while she is away, so the logo can only appear in time if the return
    // loads it anew.
    server.clearFaults();
    LobbyTest::pupil.tap("btnBack");
    EXPECT_TRUE(passUntil([this] { return part("advertisment")->alpha() == 1; }));
}
