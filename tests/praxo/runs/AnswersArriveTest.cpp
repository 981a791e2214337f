/*
 * Plays runs in the whole app against a school server and checks what the school holds in the end.
 * A test sets a fault on a request, plays, leaves or is interrupted, and then reads held(), which
 * gives one score for each of three exercises and "-" where none has arrived. Answers that cannot
 * be sent while the run is open stay in it for another try; if the run is ended, the app keeps
 * them for the pupil they belong to and sends them later, as when she comes back to the lobby or
 * signs in. Faults set with once() hit one request, the others last until they are replaced or
 * cleared.
 */
#include "RunTest.h"
#include "orvel/data/SceneData.h"
#include "pupil/ways/Books.h"
#include "pupil/ways/Lists.h"
#include "pupil/ways/Shell.h"
#include "pupil/ways/SigningIn.h"
#include "runtime/app/Application.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/navigation/ISubAppHost.h"
#include "shell/core/model/service/ServiceProxy.h"

class AnswersArriveTest : public RunTest {
protected:
    /// Of the page where passwords are changed.
    void signInByLink(const QString& account) {
        // The link names the account and opens the login window, whoever is signed in at that
        // moment.
        rt::application().invoke({"kidora://from=reset&passport_id=" + account});
        pupil.waitFor("vantuLogin");
        ways::signIn(pupil, account);
    }
    /// As a telephone call does.
    void interrupt() {
        // Ends the run without the exit panel, so she is not asked anything. The five seconds in
        // the lobby give the app time to send what it has kept.
        facade().mediator<ISubAppHost>()->forceQuit(
            [this] { tablet.tell(NotificationName::PAGE_BACK); });
        ways::waitForLobby(pupil);
        pupil.wait(5000);
    }
    // Entering the lobby is what makes the app try to send kept answers, so a visit to the
    // homework and back stands for another try.
    void returnToLobby() {
        ways::openHomework(pupil);
        pupil.tap("btnBack");
        ways::waitForLobby(pupil);
    }
};

// The same commit fails for three reasons in turn: the school refuses it, there is no network, the
// server breaks down. Each has its own message, and btnFinish remains usable after each.
TEST_F(AnswersArriveTest, AfterFailedCommitsSheIsToldAndSendsTheSameAgain) {
    server.setFault(COMMIT, Fault::refuse("not now"));
    startRun();
    play({Attempt::Right, Attempt::Wrong, Attempt::Right});
    confirm("提交成绩失败，请重试！");

    tablet.setNetwork(false);
    pupil.tap("btnFinish");
    confirm("网络");
    tablet.setNetwork(true);
    server.setFault(COMMIT, Fault::httpStatus(500));
    pupil.tap("btnFinish");
    confirm("服务器");
    EXPECT_EQ(held(), "- - -");

    server.clearFaults();
    pupil.tap("btnFinish");
    endInLobby();
    EXPECT_EQ(held(), "100 0 100");
    const auto commits = server.requests(COMMIT);
    // The repeats must be equal to the first commit, or a later try could change what she is
    // credited with.
    for (const school::Request& commit : commits)
        EXPECT_EQ(commit.fields["results"].toJson(), commits.front().fields["results"].toJson());
}

// The server has taken the commit but its reply is cut off, so the app sends it again unasked. Two
// requests, yet the two right answers pay 2 and not 4.
TEST_F(AnswersArriveTest, ACommitWhoseReplyIsLostCountsOnceAndStillPays) {
    server.setFault(COMMIT, Fault::cut().once());
    startRun();
    play({Attempt::Right, Attempt::Right, Attempt::Wrong});
    pupil.waitToRead("txtGold", "2");
    EXPECT_EQ(server.requests(COMMIT).size(), 2u);
    EXPECT_EQ(held(), "100 100 0");
}

// The report waits for the gold, hence the long limit. The answers have arrived by then, so a
// failure to fetch the gold must not look like a failed commit.
TEST_F(AnswersArriveTest, NoErrorIsToldOfThemWhenOnlyHerNewGoldDoesNotCome) {
    server.setFault("/avatar", Fault::silence());
    startRun();
    play({Attempt::Right, Attempt::Right, Attempt::Right});
    pupil.waitFor("txtGold", 60'000);
    EXPECT_FALSE(pupil.sees("msgUI"));
    EXPECT_EQ(held(), "100 100 100");
}

TEST_F(AnswersArriveTest, LeavingInMidRunSendsWhatIsDoneAndAFailureLetsHerGoOn) {
    startRun();
    // Nothing has been answered yet, so leaving must not send an empty commit.
    leave();
    ways::waitForLobby(pupil);
    EXPECT_TRUE(server.requests(COMMIT).empty());

    server.setFault(COMMIT, Fault::refuse("not now").once());
    startRun();
    play({Attempt::Right});
    leave();
    confirm("提交成绩失败，请重试！");
    play({Attempt::Wrong});
    leave();
    endInLobby();
    EXPECT_EQ(held(), "100 0 -");
}

// The first failed exit only tells her. From the second on she is asked whether to leave without
// submitting: "no" keeps her in the run, which is why the loop can leave again, and "yes" ends it.
TEST_F(AnswersArriveTest, WhenTheyCannotBeSentAtTheSecondTryEitherSheMayLeaveWithoutThem) {
    startRun();
    play({Attempt::Right});
    tablet.setNetwork(false);
    leave();
    confirm("网络");
    for (const char* answer : {"noBtn", "okBtn"}) {
        leave();
        pupil.waitFor(Thing::textWith("不提交就退出吗"));
        pupil.tap(answer);
    }
    ways::waitForLobby(pupil);
    EXPECT_EQ(held(), "- - -");
}

// The second failure is the server's own fault, so she is not asked to give the answers up. The
// run ends, and since the fault was for one request, the answers arrive from the lobby.
TEST_F(AnswersArriveTest, AFaultOfTheServerIsNoReasonToDropThem) {
    startRun();
    play({Attempt::Right});
    server.setFault(COMMIT, Fault::refuse("not now").once());
    leave();
    confirm("提交成绩失败，请重试！");
    server.setFault(COMMIT, Fault::code("001").once());
    leave();
    confirm("服务器出错了");
    ways::waitForLobby(pupil);
    EXPECT_EQ(held(), "100 - -");
}

// She closes the login window and plays on signed out. Leaving then asks her to sign in instead of
// sending, and only the second attempt to leave commits.
TEST_F(AnswersArriveTest, SignedOutInMidRunSheSignsInAndSendsThem) {
    startRun();
    play({Attempt::Right});
    rt::application().invoke({"kidora://from=reset&passport_id=" + ACCOUNT});
    pupil.tap("vantuLogin/btnClose");
    leave();
    ways::signIn(pupil, ACCOUNT);
    leave();
    endInLobby();
    EXPECT_EQ(held(), "100 - -");
}

TEST_F(AnswersArriveTest, WhatSheOwesWhenTheServerEndsHerSessionArrivesOnceSheIsBack) {
    const QString other = "20150002";
    server.school().pupil(other)->results.clear();
    startRun();
    play({Attempt::Right, Attempt::Wrong});
    server.setFault("/avatar", Fault::code("003").once());
    // Any request would do. This one meets the fault that ends her session in the middle of the
    // run.
    facade().proxy<ServiceProxy>()->getAvatar({});
    confirm("你的账号在别的地方登录了");
    ways::waitForLobby(pupil);
    ways::signInAtOnce(tablet, other);
    // The other pupil is in the lobby, where kept answers are sent, but these are not hers.
    EXPECT_TRUE(server.requests(COMMIT).empty());

    // The first try fails, too.
    server.setFault(COMMIT, Fault::code("002").once());
    ways::signInAtOnce(tablet, ACCOUNT);
    confirm("你的登录失效了");
    // The second time round shows that signing in again does not send them once more: the two
    // commits are the one that failed and the one that arrived.
    for (int i = 0; i < 2; ++i) {
        ways::signInAtOnce(tablet, ACCOUNT);
        pupil.waitUntil("they arrive", [this] { return held() == "100 0 -"; });
    }
    EXPECT_EQ(server.requests(COMMIT).size(), 2u);
    EXPECT_EQ(held(other), "- - -");
}

// She has left the third exercise open. Finishing from the state after a failed exit must send two
// records and not add a wrong one for it.
TEST_F(AnswersArriveTest, AnUnansweredLastExerciseIsNotRecordedByASecondFinish) {
    server.setFault(COMMIT, Fault::refuse("not now").once());
    startRun();
    play({Attempt::Right, Attempt::Right});
    leave();
    confirm("提交成绩失败，请重试！");
    pupil.tap("btnFinish");
    endInLobby();
    EXPECT_EQ(held(), "100 100 -");
}

TEST_F(AnswersArriveTest, TimeInTheBackgroundLosesNothing) {
    const auto stayAway = [this] {
        pupil.goToBackground();
        pupil.wait(60'000);
        pupil.comeBack();
    };
    server.setFault(COMMIT, Fault::delay(3000));
    startRun();
    stayAway();  // while it loads
    play({Attempt::Right});
    stayAway();  // between two exercises
    play({Attempt::Wrong, Attempt::Right});
    // The commit is answered after three seconds and she is away for sixty, so the reply comes
    // while the app is in the background. It must not be taken for a failure and sent again.
    stayAway();  // while it commits
    endInLobby();
    EXPECT_EQ(held(), "100 0 100");
    EXPECT_EQ(server.requests(COMMIT).size(), 1u);
}

// The error belongs to another request than the commit, but it ends the run. The two answers given
// until then must still be sent.
TEST_F(AnswersArriveTest, AServerErrorThatEndsTheRunDoesNotCostItsAnswers) {
    startRun();
    play({Attempt::Right, Attempt::Wrong});
    server.setFault("/avatar", Fault::code("001").once());
    facade().proxy<ServiceProxy>()->getAvatar({});
    confirm("服务器出错了");
    ways::waitForLobby(pupil);
    EXPECT_EQ(held(), "100 0 -");
}

// The fault lasts, so the try from the lobby fails as well. She has been told already and must not
// be told again each time she returns.
TEST_F(AnswersArriveTest, AfterALongFaultSheIsToldOnceAndTheyGoWhenSheReturnsToTheLobby) {
    startRun();
    play({Attempt::Right});
    server.setFault(COMMIT, Fault::code("001"));
    leave();
    confirm("服务器出错了");
    ways::waitForLobby(pupil);
    returnToLobby();
    pupil.wait(5000);
    EXPECT_TRUE(ways::isInLobby(pupil)) << "another message";
    EXPECT_EQ(held(), "- - -");

    server.clearFaults();
    returnToLobby();
    pupil.waitUntil("they arrive", [this] { return held() == "100 - -"; });
}

// If the old wrong answer arrived after the new right one, it would undo it. Both kinds of next
// run are tried, each with the commit succeeding at once and with one more failure first.
TEST_F(AnswersArriveTest, WhatAFaultHasHeldUpArrivesBeforeWhatSheDoesNext) {
    const int id = exercise(0).id;
    const int unitId = server.school().curriculum.unitOfPackage(package.id)->id;
    const school::Result& result = server.school().pupil(ACCOUNT)->results[id];
    const auto practise = [&] { ways::startPractice(tablet, package.id, {id}); };
    const auto correct = [&] { ways::startErrorBank(tablet, unitId); };
    const auto meetFault = [this] {
        confirm("服务器出错了");
        ways::waitForLobby(pupil);
        pupil.wait(5000);
    };
    for (const std::function<void()>& startNext : {std::function(practise), std::function(correct)})
        for (const bool failsAgain : {false, true}) {
            SCOPED_TRACE(failsAgain);
            // This wrong answer arrives. It clears the right one of the round before, so the last
            // check cannot pass on an old result, and it gives the error bank something to offer.
            practise();
            play({Attempt::Wrong});
            endInLobby();
            server.setFault(COMMIT, Fault::code("001"));
            practise();
            play({Attempt::Wrong});
            meetFault();

            server.clearFaults();
            if (failsAgain) server.setFault(COMMIT, Fault::code("001").once());
            startNext();
            play({Attempt::Right});
            failsAgain ? meetFault() : endInLobby();
            // Time for a late old answer to do its harm before the result is read.
            pupil.wait(5000);
            EXPECT_TRUE(result.isRight);
        }
}

// Answers from practice and from a book are both stuck, each behind its own faulty request. The
// homework must get through while the faults still last, and the others follow when they are
// cleared.
TEST_F(AnswersArriveTest, HomeworkArrivesWhateverKeepsOlderAnswersToOtherThings) {
    const QString bookCommit = "/commit_library_result";
    const school::BookPlace page = server.school().curriculum.findPage("LB_QAP_MC_v2");
    school::Pupil& her = *server.school().pupil(ACCOUNT);
    const school::Package& given =
        server.school().homeworkOf(her).at(0).units.at(0).unit->packages.at(0);
    for (const Fault& fault :
         {Fault::code("001"), Fault::httpStatus(413), Fault::cut(), Fault::silence()}) {
        // The four rounds share one pupil, so each starts with an empty record.
        her.results.clear();
        her.bookResults.clear();
        her.homework.clear();
        server.setFault(COMMIT, fault);
        server.setFault(bookCommit, fault);
        startRun();
        play({Attempt::Right});
        interrupt();
        // Marks the page as done directly, so that ending it leaves a book result to be sent.
        ways::openPage(tablet, page).answer->isFinished = true;
        interrupt();

        ways::startHomework(tablet, given.id);
        play({Attempt::Right});
        leave();
        endInLobby();
        EXPECT_EQ(her.homework.size(), 1u);

        server.clearFaults();
        returnToLobby();
        pupil.waitUntil("the others arrive",
                        [&] { return held() != "- - -" && !her.bookResults.empty(); });
    }
}

// The stuck answers belong to another package of the same unit, so what is held back must not be
// held back for the unit as a whole.
TEST_F(AnswersArriveTest, HomeworkArrivesWhileOtherExercisesOfItsUnitCannot) {
    school::Pupil& her = *server.school().pupil(ACCOUNT);
    const auto& packages = server.school().homeworkOf(her).at(0).units.at(0).unit->packages;
    her.homework.clear();
    server.setFault(COMMIT, Fault::httpStatus(500));
    ways::startPractice(tablet, packages.at(1).id);
    play({Attempt::Right});
    interrupt();
    ways::startHomework(tablet, packages.at(0).id);
    play({Attempt::Right});
    leave();
    endInLobby();
    EXPECT_EQ(her.homework.size(), 1u);
}

// The school has 0, 100, 100. A second run with 0, 0 is held up, and after it she corrects
// exercise 1 in the error bank. When the held answers arrive at last, exercise 2 becomes wrong,
// since they are newer than its 100, but exercise 1 must stay right, since its correction is newer
// still.
TEST_F(AnswersArriveTest, WhatTheSchoolTakesAtLastReplacesNothingNewer) {
    auto& results = server.school().pupil(ACCOUNT)->results;
    startRun();
    play({Attempt::Wrong, Attempt::Right, Attempt::Right});
    endInLobby();
    server.setFault(COMMIT, Fault::httpStatus(413));
    startRun();
    play({Attempt::Wrong, Attempt::Wrong});
    interrupt();

    ways::startErrorBank(tablet, server.school().curriculum.unitOfPackage(package.id)->id);
    play({Attempt::Right});
    const auto hasArrived = [this] { return pupil.canTouch("btnComplete"); };
    // While the older answers are refused, the new one may need several tries. Each failure is
    // confirmed and Finish tapped again, at most five times.
    for (int i = 0; i < 5 && !pupil.comesTrue(hasArrived, 3000); ++i) {
        pupil.tap("confirmBtn");
        pupil.tap("btnFinish");
    }
    server.clearFaults();
    endInLobby();
    pupil.waitUntil("they arrive", [&] { return !results[exercise(1).id].isRight; });
    pupil.wait(5000);
    EXPECT_TRUE(results[exercise(0).id].isRight);
}

TEST_F(AnswersArriveTest, AForceQuitDoesNotRepeatACommit) {
    startRun();
    play({Attempt::Right});
    leave();
    pupil.waitFor("btnComplete");
    // First with the report on the screen and the commit answered, then, further down, with the
    // commit still under way. interrupt() waits five seconds, longer than the delay of three, so a
    // repeat would be seen.
    interrupt();
    EXPECT_EQ(server.requests(COMMIT).size(), 1u);

    server.setFault(COMMIT, Fault::delay(3000));
    startRun();
    play({Attempt::Right});
    leave();
    interrupt();
    EXPECT_EQ(server.requests(COMMIT).size(), 2u);
}

TEST_F(AnswersArriveTest, TheyNeverReachAnotherPupil) {
    const QString other = "20150002";
    server.school().pupil(other)->results.clear();
    // An empty name stands for a guest, whose answers must not pass to the pupil who signs in
    // after him either.
    for (const QString& first : {ACCOUNT, QString()}) {
        SCOPED_TRACE(first.isEmpty() ? "of a guest" : "of a pupil");
        if (first.isEmpty()) {
            facade().proxy<DBProxy>()->setUnlogged();
            facade().proxy<DBProxy>()->checkGuest();
            pupil.waitUntil("a guest",
                            [this] { return facade().proxy<DBProxy>()->currentUser()->isGuest(); });
        }
        startRun();
        play({Attempt::Right});
        signInByLink(other);
        ways::waitForLobby(pupil);
    }
    // Not even the answers of the first round have gone out. They are still there for their owner,
    // who gets them on signing in below.
    EXPECT_TRUE(server.requests(COMMIT).empty());
    EXPECT_EQ(held(other), "- - -");

    ways::signInAtOnce(tablet, ACCOUNT);
    pupil.waitUntil("they arrive", [this] { return held() == "100 - -"; });
}

// The new pupil has signed in but is not in the lobby yet. The account has already changed, so
// what is kept must not go out under it.
TEST_F(AnswersArriveTest, TheyWaitWhileAnotherPupilChoosesACharacter) {
    const QString newcomer = "20150008";
    startRun();
    play({Attempt::Right});
    signInByLink(newcomer);
    pupil.waitFor("completeAvatar");
    pupil.wait(5000);
    EXPECT_TRUE(server.requests(COMMIT).empty());
    EXPECT_EQ(held(newcomer), "- - -");

    ways::signInAtOnce(tablet, ACCOUNT);
    pupil.waitUntil("they arrive", [this] { return held() == "100 - -"; });
}

TEST_F(AnswersArriveTest, AMistakeIsPutRightInTheErrorBank) {
    const school::Unit& unit = *server.school().curriculum.unitOfPackage(package.id);
    const school::Course& course = *server.school().curriculum.courseOfUnit(unit.id);
    // Asks the app's own service for the rate, not the school's data, so the test sees what the
    // unit list would show.
    const auto rateInList = [&] {
        const rt::Value units = ways::ask(tablet, "the units", [&](auto... callbacks) {
            facade().proxy<ServiceProxy>()->getUnitList(course.id, callbacks...);
        });
        // unit is an element of course.units, so the difference of the addresses is its index in
        // the list.
        return units.at(int(&unit - course.units.data()))["correct_rate"].toInt();
    };
    startRun();
    play({Attempt::Right, Attempt::Wrong, Attempt::Right});
    endInLobby();
    // Two of three right are 66 percent, rounded down.
    EXPECT_EQ(rateInList(), 66);
    ways::startErrorBank(tablet, unit.id);
    play({Attempt::Right});
    endInLobby();
    EXPECT_EQ(held(), "100 100 100");
    EXPECT_EQ(rateInList(), 100);
}

TEST_F(AnswersArriveTest, HomeworkCountsAsHomework) {
    school::Pupil& her = *server.school().pupil(ACCOUNT);
    const school::HomeworkUnit given = server.school().homeworkOf(her).at(0).units.at(0);
    const school::Package& first = given.unit->packages.at(0);
    her.homework.clear();
    ways::startHomework(tablet, first.id);
    play({Attempt::Right});
    leave();
    endInLobby();
    // The score is filed under the homework unit's id, and only the one finished exercise is in
    // it.
    EXPECT_EQ(her.homework[given.id].scores, (std::map<int, int>{{first.exercises[0].id, 100}}));
}

TEST_F(AnswersArriveTest, HomeworkGoesOnAtTheExerciseThatSheLeftOpenWhateverSheHasPractised) {
    school::Pupil& her = *server.school().pupil(ACCOUNT);
    const school::Package& first =
        server.school().homeworkOf(her).at(0).units.at(0).unit->packages.at(0);
    her.homework.clear();
    // Makes the second exercise look practised. If homework resumed by the practice counts, this
    // would lead it to another exercise.
    her.results[first.exercises.at(1).id].times = 1;
    ways::startHomework(tablet, first.id);
    play({Attempt::Right});
    // Answered but not gone on from, so the exit leaves it out and the homework opens at it again,
    // index 1.
    ways::answerExercise(tablet, Attempt::Right);
    leave();
    endInLobby();
    ways::startHomework(tablet, first.id);
    EXPECT_EQ(ways::waitForExercise(pupil)->app().status().curtExeIndex(), 1);
}

// Ends the app itself while answers are still to be sent. The app is expected to hold back its
// exit until they have arrived or its patience is over.
class ExitTest : public AnswersArriveTest {
protected:
    void exit() {
        // The last to hear of it.
        rt::application().on(rt::Application::EXITING, _life, [this](const rt::Event& exiting) {
            // An exit that another listener has prevented does not count. The flag turns true only
            // with an exit that goes through.
            _hasExited = !exiting.isDefaultPrevented();
        });
        pupil.pressBack();
        pupil.tap("确认");
        // Right after the confirmation the app must still be there, as it has answers to send
        // first.
        EXPECT_FALSE(_hasExited);
    }
    void exitAfterOneExercise() {
        startRun();
        play({Attempt::Right});
        // Waits until the second exercise is open, so the first is surely done and belongs to the
        // commit.
        ways::waitForExercise(pupil);
        exit();
    }
    void waitForExit(qint64 longestMs) {
        pupil.waitUntil(
            "the app ends", [this] { return _hasExited; }, longestMs);
    }

private:
    bool _hasExited = false;
    rt::Lifetime _life;
};

TEST_F(ExitTest, TheAppEndsWhenHerAnswersHaveArrived) {
    // The reply takes two seconds and the exit may take three, so the app has to leave soon after
    // the reply and not wait out a fixed time.
    server.setFault(COMMIT, Fault::delay(2000));
    exitAfterOneExercise();
    waitForExit(3000);
    EXPECT_EQ(held(), "100 - -");
}

// No reply will come, so only a time limit of the app's own can end it. What becomes of the
// answers is not checked here.
TEST_F(ExitTest, ASilentSchoolKeepsTheAppForAMomentOnly) {
    server.setFault(COMMIT, Fault::silence());
    exitAfterOneExercise();
    waitForExit(6000);
}

// No run is open any more. The answers are those kept after the interruption, and the exit has to
// look for them too.
TEST_F(ExitTest, WhatAFaultHasHeldUpIsSentAlsoFromTheLobby) {
    server.setFault(COMMIT, Fault::code("001"));
    startRun();
    play({Attempt::Right});
    interrupt();
    server.clearFaults();
    exit();
    waitForExit(3000);
    EXPECT_EQ(held(), "100 - -");
}

using GuestRunTest = testing_support::AppTest;

TEST_F(GuestRunTest, TheReportLeadsToTheLoginAndToTheRegistration) {
    const school::Place place = server.school().curriculum.find("IM4_IA_VAIM", "kids");
    const auto playToReport = [&] {
        ways::startPractice(tablet, place.package->id, {place.exercise->id});
        ways::answerExercise(tablet, ways::Attempt::Right);
        ways::goOn(pupil);
    };
    // An empty account signs in a guest.
    ways::signInAtOnce(tablet, "");
    playToReport();
    pupil.tap("btnLogin");
    pupil.tap("vantuLogin/btnClose");
    ways::waitForLobby(pupil);

    playToReport();
    pupil.tap("btnReg");
    ways::passParentGate(pupil);
    pupil.waitUntil("the run ends", [] { return !ways::isInRun(); });
    // Both runs were played to their report, and each was committed although a guest played them.
    EXPECT_EQ(server.requests("/commit_exercise_results").size(), 2u);
    pupil.tap("registerPage/backBtn");
    pupil.tap("exerciseList/btnBack");
    ways::waitForLobby(pupil);
}
