/*
 * Leads a pupil or a guest through the homework cards: turning and scrolling them, opening chests,
 * reading the teacher's report, signing in, and losing data on the way. Expected values come from
 * the school behind the test server, or from JSON that a test puts in place of its answer. What a
 * list is to show is set up before the list is opened, because the app learns of it through its
 * requests. Several tests then leave the page and come back, to see that the app has kept or
 * renewed the right things.
 */
#include "ListTest.h"
#include "clientlib/shellui/bars/SUIconBar.h"
#include "pupil/exercises/Exercises.h"
#include "pupil/ways/Classes.h"
#include "pupil/ways/SigningIn.h"
#include "runtime/display/PixelMask.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/view/LoadingViewMdt.h"
#include "shell/exercise/RewardChest.h"
#include "shell/exercise/homework/HomeworkCardView.h"

namespace {

using namespace ways;

class HomeworkListTest : public ListTest {
protected:
    void open(const QString& account = WANG) {
        signIn(account);
        openHomework(pupil);
    }
    Thing onCard(const QString& name) { return Thing(name).in(homeworkCard()); }
    // Rows count from the top of what is in view, not from the first unit of the homework.
    Thing chestOf(int row) { return Thing("goldMc").in(homeworkRow(pupil, row)); }
    // After scrolling past two units this reads the third, which is how the tests measure the
    // scroll position.
    QString topRow() { return pupil.read(Thing("txtName").in(homeworkRow(pupil, 0))); }
};

TEST_F(HomeworkListTest, ShowsAllHomeworkAndAsksForFiveAtATime) {
    const std::vector<school::Homework> given = homework();
    // The checks below read the third request and the ninth homework, so a shorter list would not
    // do.
    ASSERT_GT(given.size(), 9u);
    open();
    // A turn beyond the newest card must leave it in place; the first date in the loop shows that.
    turnPage(pupil, Direction::Left);
    for (const school::Homework& one : given) {
        EXPECT_EQ(pupil.read(onCard("txtDate")), one.givenAt.toString("MM月dd日"));
        turnPage(pupil, Direction::Right);
    }
    // The loop's last turn went beyond the oldest card, which must still be there.
    EXPECT_EQ(pupil.read(onCard("txtDate")), given.back().givenAt.toString("MM月dd日"));

    const auto requests = server.requests("/all_homework_list");
    // The first request brings five, and each later one starts from the last card known and so
    // adds four. Ten homeworks need (10 + 2) / 4 = 3 requests, nine need 11 / 4 = 2.
    ASSERT_EQ(requests.size(), (given.size() + 2) / 4);
    EXPECT_EQ(requests[1].fields["id"].toInt(), given[4].id);
    EXPECT_EQ(requests[2].fields["id"].toInt(), given[8].id);
    // One request has to serve every card that was shown.
    EXPECT_EQ(server.requests("/cover.png").size(), 1u);
}

TEST_F(HomeworkListTest, UnitsScrollAndComeBackWhereSheLeftThem) {
    // Two turns from the newest card lead to index 2.
    const school::Homework saturday = homework()[2];
    ASSERT_EQ(saturday.units.size(), 4u);
    const auto title = [&](size_t unit) { return saturday.units[unit].unit->title() + "（复习）"; };
    open();
    turnPage(pupil, Direction::Right);
    turnPage(pupil, Direction::Right);
    EXPECT_TRUE(pupil.sees(onCard("tipBelow")));

    // A drag beside the rows must not move them; the next one, which starts on them, does.
    pupil.drag({200, 500}, {200, 200});
    EXPECT_EQ(topRow(), title(0));
    pupil.drag({550, 440}, {560, 190});
    // The bar goes away once the rows have come to rest, and only then is the top row settled.
    pupil.waitUntilGone("scrollBar");
    EXPECT_EQ(topRow(), title(2));
    EXPECT_FALSE(pupil.sees(onCard("tipBelow")));

    // Row 1 is in view after the scroll. The trip to its packages and back must not put the rows
    // back to the top.
    openHomeworkUnit(pupil, 1);
    pupil.tap("btnBack");
    pupil.waitFor(homeworkCard());
    EXPECT_EQ(topRow(), title(2));

    // Three cards on, the same view shows a homework of two units.
    for (int turn = 0; turn < 3; ++turn)
        turnPage(pupil, Direction::Right);
    // Index 2 plus three turns is 5. Coming back from the recommendation shows whether the
    // position of the longer homework is wrongly kept: its third row does not exist here.
    pupil.tap(onCard("recommend"));
    pupil.waitToTouch(packageTile(0));
    pupil.tap("btnBack");
    pupil.waitFor(homeworkCard());
    EXPECT_EQ(topRow(), homework()[5].units[0].unit->title());
}

TEST_F(HomeworkListTest, CardsTellOfRanksAndOfWhatIsNotReady) {
    // Three cards with awkward data. The first has a unit that is not ready and a score just below
    // the mark. The second belongs to a course the app does not have, lacks a date and gives the
    // pupil's id as text. The third has hardly any fields and must still be shown.
    answerWith("/all_homework_list", R"({"sum": 3, "unfinished_count": 1, "homeworks": [
        {"id": 1, "course_id": 11, "score": 74, "finish_rate": 99, "created_at": "2015-10-05 08:00:00",
         "homework_units": [{"course_id": 11, "unit": "A", "unit_mobile_on": false},
                            {"course_id": 11, "unit": "B", "unit_mobile_on": true, "score": 79.9}],
         "rank": [{"type": 0, "passport_id": 1, "name": "欧阳一二三四五"},
                  {"type": 2, "passport_id": 20150001, "name": "王小雨"}]},
        {"id": 2, "course_id": 999, "score": 80, "recommend_unit": {"id": 5}, "created_at": "",
         "homework_units": [{"course_id": 999, "unit": "C", "unit_mobile_on": true, "state": 2}],
         "rank": [{"type": 1}, {"type": 1}, {"type": 1}, {"passport_id": "20150001"}]},
        {"id": 3, "course_id": 11}]})");
    open();
    EXPECT_EQ(pupil.read(onCard("txtDate")), "10月05日");
    // A long name keeps its first four characters and gets three dots.
    EXPECT_EQ(pupil.read(onCard("txtUserName_0")), "欧阳一二...");
    // Her id is in the second entry of the rank, hence second place.
    EXPECT_EQ(pupil.read(onCard("txtMsg")), "太棒了~ 这次拿到了第二名！");
    EXPECT_EQ(frameOf(onCard("headBg_1")), 1);
    // Two are ranked, so the third place stays without a head.
    EXPECT_TRUE(pupil.sees(onCard("tipNoHead_2")));
    const auto heads =
        pupil.waitFor<HomeworkCardView>(homeworkCard())->getItem<rt::MovieClip>("mcHead");
    const auto head = pupil.waitFor<rt::PixelMask>(onCard("head_0"))->getChildAt(0);
    EXPECT_EQ(static_cast<rt::Image&>(*head).texture(), heads->frameTexture(5));

    // Unit A has no score and is not ready: it shows no chest, and a tap on its bar gives a
    // message instead of its packages.
    EXPECT_FALSE(pupil.sees(chestOf(0)));
    pupil.tap(Thing("progressBar").in(homeworkRow(pupil, 0)));
    EXPECT_EQ(dismissPanel(), "此单元还未准备好,先到pc上学习吧〜");
    // The score of 79.9 must not be rounded up to the 80 that opens a chest.
    pupil.tap(chestOf(1));
    EXPECT_EQ(dismissPanel(), "总正确率达到80%就能打开宝箱啦~");

    turnPage(pupil, Direction::Right);
    EXPECT_EQ(pupil.read(onCard("txtDate")), "");
    // The homework carries a recommend_unit, yet nothing is offered for it.
    EXPECT_FALSE(pupil.sees(onCard("recommend")));
    // The four of the advice, which the school ranks from 80 on.
    const auto& stars = pupil.waitFor<shellui::SUIconBar>(onCard("starBar"))->icons();
    EXPECT_EQ(std::ranges::count(stars, 1, &rt::MovieClip::currentFrame), 4);
    pupil.tap(Thing("progressBar").in(homeworkRow(pupil, 0)));
    EXPECT_EQ(dismissPanel(), "此教材还未准备好,先到pc上学习吧〜");
    // The unit's state of 2 marks its chest as opened, so a tap only says so.
    pupil.tap(chestOf(0));
    EXPECT_EQ(dismissPanel(), "你已经打开过啦~");
    // Three others stand before her in the rank, and she is the fourth.
    pupil.tap(onCard("headTouchArea"));
    EXPECT_EQ(dismissPanel(), HomeworkRanking::MSG_HEAD_RANK_FULL);

    turnPage(pupil, Direction::Right);
    EXPECT_FALSE(pupil.sees(onCard("headBg_0")));
    EXPECT_FALSE(pupil.sees(onCard("progressBar")));
}

// The unit is done before the list is opened, so its chest is earned from the start.
TEST_F(HomeworkListTest, AChestThatTheServerRefusesCanBeOpenedLater) {
    haveDone(homework().front().units[0]);
    open();
    // Only the first attempt is refused. The chest has to return to Earned, not stay Opened, or
    // the second attempt below would have nothing to gain.
    server.setFault("/gain_homework_reward", Fault::refuse("no").once());
    pupil.tap(chestOf(0));
    answerPanel(pupil, "okBtn");
    pupil.waitToTouch(chestOf(0));
    EXPECT_EQ(frameOf(chestOf(0)), RewardChest::Earned);

    // Opened among the packages, it shows so on the card.
    openHomeworkUnit(pupil);
    pupil.tap("goldMc");
    // The first panel asks and the second tells the result; both must be answered before btnBack
    // can be used.
    EXPECT_TRUE(dismissPanel("okBtn").contains("能够领取20金贝，你目前正确率达到100%"));
    answerPanel(pupil);
    pupil.tap("btnBack");
    pupil.waitFor(homeworkCard());
    EXPECT_EQ(frameOf(chestOf(0)), RewardChest::Opened);
}

TEST_F(HomeworkListTest, TheGoldOfAChestIsAmongTheRewardsAtOnce) {
    haveDone(homework().front().units[0]);
    signIn();
    // Starts and ends in the lobby, so it can be called before and after the chest. The first call
    // has the app load the rewards once, and a total kept from then would fail the last check.
    const auto rewards = [&] {
        openRewards(pupil);
        const int gold = pupil.read("txtTotalGold").toInt();
        pupil.tap("btnBack");
        waitForLobby(pupil);
        return gold;
    };
    const int before = rewards();
    openHomework(pupil);
    pupil.tap(chestOf(0));
    answerPanel(pupil, "okBtn");
    EXPECT_EQ(dismissPanel(), "得到了20个金贝");
    pupil.tap("btnBack");
    waitForLobby(pupil);
    EXPECT_EQ(rewards(), before + 20);
}

TEST_F(HomeworkListTest, JoiningAClassBringsItsHomework) {
    // wang() gives the school's own record, so the change holds for what the server answers.
    wang().clazzs.clear();
    open();
    pupil.tap("btnJoinClass");
    // Closing the dialog without a code must leave the page as it was.
    pupil.tap("joinClassUI/closeBtn");
    EXPECT_TRUE(pupil.sees("noClass"));

    pupil.tap("btnJoinClass");
    joinClass(pupil, "10030201");
    pupil.waitFor(homeworkCard());
    EXPECT_FALSE(pupil.sees("noClass"));
}

TEST_F(HomeworkListTest, AGuestIsLedToRegistrationAndLogin) {
    open("");
    // Listening starts after the homework page has opened, so that page's own entry is not heard.
    // The list must still be empty while the parents' question is up: registration is entered only
    // after it has been passed.
    const auto heard = watch({NotificationName::PAGE_ENTER});
    pupil.tap("btnToRegister");
    pupil.waitFor("parentConfirm");
    EXPECT_TRUE(heard->isEmpty());
    passParentGate(pupil);
    // Going back from registration leads to the lobby, not to the homework, so the page is opened
    // again for the login.
    pupil.tap("registerPage/backBtn");
    waitForLobby(pupil);

    openHomework(pupil);
    pupil.tap("btnToLogin");
    pupil.waitToTouch("btnLogin");
    EXPECT_TRUE(pupil.sees("goldComp"));
}

TEST_F(HomeworkListTest, WhatTheTeacherHasMarkedIsNewUntilAParentOpensTheReport) {
    wang().results[1].subjectiveStatus = school::Result::Sent;
    wang().results[1].sentAt = server.school().now().toString(Qt::ISODate);
    open();
    pupil.tap("btnBack");
    // Looking at the list does not count as reading the report, so the result stays Sent.
    EXPECT_EQ(wang().results[1].subjectiveStatus, school::Result::Sent);
    // Moves the school's clock on by 11 × 60,000 = 660,000 ms without waiting. The new mark is
    // expected only on the visit after that.
    server.school().clockOffsetMs += 11 * 60'000;

    openHomework(pupil);
    pupil.waitFor("tipNew");
    pupil.tap("btnTeacherCorrect");
    passParentGate(pupil);
    pupil.waitToTouch("btnBack");
    ASSERT_EQ(tablet.browsed.size(), 1);
    EXPECT_TRUE(tablet.browsed[0].contains(WANG));
    EXPECT_FALSE(pupil.sees("tipNew"));

    pupil.tap("btnBack");
    openHomework(pupil);
    // Gives the answer of this visit time to arrive; without the wait the check could pass too
    // early.
    pupil.wait(1000);
    EXPECT_FALSE(pupil.sees("tipNew"));
}

TEST_F(HomeworkListTest, AnAnswerFromBeforeDoesNotCallTheReportNewAgain) {
    // The answer says that there is something new, but arrives only after the report has been
    // opened.
    Fault slow = Fault::content(R"({"new": true})");
    slow.delayMs = 15'000;
    server.setFault("/check_new_study_report", slow);
    open();
    pupil.tap("btnTeacherCorrect");
    passParentGate(pupil);
    pupil.waitUntil("the report opens", [this] { return !tablet.browsed.isEmpty(); });
    // Counted from the opening of the report, so the delayed answer has come in by the end of it.
    pupil.wait(15'000);
    EXPECT_FALSE(pupil.sees("tipNew"));
}

TEST_F(HomeworkListTest, AfterSigningInForItSheSeesThatItIsOnItsWay) {
    signIn();
    // Takes the login away while the app stays in the lobby, so that tapping homework asks for it.
    facade().proxy<DBProxy>()->setUnlogged();
    server.setFault("/get_last_invite_message", Fault::delay(3000));
    server.setFault("/all_homework_list", Fault::delay(9000));
    // Requests from the first sign-in would otherwise end the wait below at once.
    server.clearRequests();
    pupil.tap("homework");
    // Needs its namespace, since the fixture's own signIn hides the function.
    ways::signIn(pupil, WANG);
    pupil.waitUntil("the list is asked for",
                    [this] { return !server.requests("/all_homework_list").empty(); });
    // After seven seconds the list is still two seconds away, while the answer that takes three
    // has had time to come. The end of the shorter one must not take the spinner down.
    pupil.wait(7000);
    EXPECT_TRUE(facade().mediator<LoadingViewMdt>()->isWaiting());
    pupil.waitFor(homeworkCard());
}

/// A link can open the login over any page.
TEST_F(HomeworkListTest, AnotherPupilWhoSignsInFindsTheLobby) {
    open();
    // The same pupil again keeps the page; only another one is sent to the lobby.
    signInAtOnce(tablet, WANG);
    EXPECT_TRUE(pupil.sees(homeworkCard()));
    signInAtOnce(tablet, "20150002");
    waitForLobby(pupil);
}

TEST_F(HomeworkListTest, AnotherPupilLeavesTheFormerOnesRunForTheLobby) {
    open();
    openHomeworkUnit(pupil, 0);
    startPackage(pupil, 0);
    // The exercise must be on the screen before the other pupil signs in, or the run would not yet
    // be there to leave.
    waitForExercise(pupil);
    signInAtOnce(tablet, "20150002");
    waitForLobby(pupil);
}

TEST_F(HomeworkListTest, AListThatIsLostWhileItWaitsLeavesNoSpinner) {
    signIn();
    server.setFault("/all_homework_list", Fault::silence(2000));
    pupil.tap("homework");
    // The request has to be open when the page is left, because the test is about a wait that gets
    // no end.
    pupil.waitUntil("the homework is asked for",
                    [&] { return !server.requests("/all_homework_list").empty(); });
    tablet.tell(NotificationName::PAGE_BACK);
    waitForLobby(pupil);
}

TEST_F(HomeworkListTest, DataThatFailLeadToTheLobbyWithOneMessage) {
    signIn();
    // Expects to start in the lobby and leaves the pupil there, so the calls can follow one
    // another. The fault strikes once, which lets a later call pass through a page that failed
    // before.
    const auto failAt = [&](const QString& path, const std::function<void()>& way) {
        SCOPED_TRACE(path);
        server.setFault(path, Fault::refuse("no").once());
        way();
        EXPECT_EQ(dismissPanel(), "获取数据出错了!!");
        waitForLobby(pupil);
    };
    failAt("/all_homework_list", [&] { pupil.tap("homework"); });
    failAt("/homework_package_list", [&] {
        openHomework(pupil);
        pupil.tap(Thing("progressBar").in(homeworkRow(pupil, 0)));
    });
    failAt("/unit_list", [&] {
        pupil.tap("exercise");
        pupil.tap("item_0/touchContainer");
    });

    // In the middle of a swipe, and with the message of the network's own.
    openHomework(pupil);
    tablet.setNetwork(false);
    // Three turns reach the fourth card, one short of the five that came with the first request.
    for (int turn = 0; turn < 3; ++turn)
        turnPage(pupil, Direction::Right);
    EXPECT_EQ(dismissPanel(), "网络好像有问题，检查下网络吧！");
    waitForLobby(pupil);
}

}  // namespace
