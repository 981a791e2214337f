/*
 * Plays the error bank's wheel, on which up to seven units with mistakes sit as monsters that
 * shrink and vanish as she practises. Mistakes are planted at the school or made in a practice,
 * then a monster is tapped, the exercises are answered, and the wheel, the counter and the
 * requests are compared. Failed starts must bring the wheel back to life.
 */
#include "ErrorBankTest.h"
#include "shell/errorBank/component/WheelListView.h"

namespace {

using namespace ways;
using school::Fault;

class WheelTest : public ErrorBankTest {
protected:
    // Looked up afresh on each call, so no reference outlives a wheel that was rebuilt after a
    // practice.
    WheelItem& slot(int number) { return *pupil.waitFor<WheelListView>()->wheels()[number]; }
    /// Their names without "Unit", and "-" for an empty slot.
    QString units() {
        QStringList names;
        for (int i = 0; i < WheelListView::SLOTS; ++i)
            names += slot(i).unitData()["course_unit_name"].text("-").remove("Unit ");
        return names.join(' ');
    }
    /// Until the wheel takes touches again; answers whether a cloud came over it.
    bool practise(int number, const std::vector<Attempt>& attempts) {
        pupil.tap(monster(number));
        return finish(attempts);
    }
    bool finish(const std::vector<Attempt>& attempts) {
        play(attempts);
        bool sawCloud = false;
        pupil.waitUntil("the wheel rests", [&] {
            // The cloud is there only for a while, so each poll adds to the result instead of
            // replacing it.
            sawCloud |= pupil.sees("wheelList/cloud");
            // The approach belongs to entering from the lobby and must not play again after a
            // practice.
            EXPECT_FALSE(pupil.sees("approach"));
            return pupil.canTouch("btnHistoryErrorBank");
        });
        return sawCloud;
    }
    QString counter() { return pupil.read("txtUnfinished"); }
};

TEST(MonsterTest, GrowsWithTheMistakes) {
    // From 3 on, a kind spans two amounts, and 7 is where the largest begins. A negative amount
    // also gets the largest.
    const std::map<int, int> kinds{{0, 0}, {1, 1}, {2, 2}, {3, 3},  {4, 3},
                                   {5, 4}, {6, 4}, {7, 5}, {25, 5}, {-1, 5}};
    for (const auto& [amount, kind] : kinds)
        EXPECT_EQ(WheelListView::monsterType(amount), kind) << amount;
}

TEST_F(WheelTest, AWrongAnswerComesIntoTheBankAndLeavesItWhenPractised) {
    const school::Package& package = unit(1).packages.at(0);
    signInAtOnce(tablet, OFTEN_WRONG);
    // Starts a practice with just the second exercise, so that the id sent back later can be told
    // from that of the first.
    startPractice(tablet, package.id, {package.exercises.at(1).id});
    play({Attempt::Wrong});
    waitForLobby(pupil);

    pupil.tap("errorbank");
    pupil.waitFor("approach");
    EXPECT_FALSE(pupil.canTouch("btnBack"));
    waitForErrorBank(pupil);
    EXPECT_EQ(units(), "2 - - - - - -");
    EXPECT_EQ(counter(), "1");

    pupil.tap(monster(0));
    waitForExercise(pupil);
    EXPECT_EQ(pupil.read("txtTitle"), "Unit 2 > 错题库");
    EXPECT_TRUE(finish({Attempt::Right}));
    const rt::Value answers = server.requests("/commit_error_exercise").at(0).fields["results"];
    EXPECT_EQ(answers.at(0)["eid"].toInt(), package.exercises[1].id);
    EXPECT_EQ(counter(), "0");
    EXPECT_TRUE(pupil.sees("beatAll"));
    EXPECT_FALSE(pupil.sees("wheelList"));

    openHistory(pupil);
    EXPECT_TRUE(pupil.sees(Thing("tipAllFixed").in(historyTile("Unit 2"))));
    pupil.tap("btnBack");
    pupil.waitFor("beatAll");
    pupil.tap("btnBack");
    waitForLobby(pupil);
}

TEST_F(WheelTest, AMisreadSentenceIsHeardWordByWord) {
    const int sentence = server.school().curriculum.find("RA_IQA_SRA", "kids").exercise->id;
    // One mistake is set directly on the sentence, which makes its unit the only one on the wheel.
    server.school().pupil(OFTEN_WRONG)->results[sentence].times = 1;
    enter();
    pupil.tap(monster(0));
    pupil.waitToTouch("question_txt");
}

TEST_F(WheelTest, AClearedUnitMakesRoomForTheNextEvenWithTheSameMonster) {
    haveOneMistakeIn(9);
    enter();
    EXPECT_EQ(units(), "1 2 3 4 5 6 7");
    EXPECT_EQ(counter(), "9");
    EXPECT_TRUE(practise(2, {Attempt::Right}));
    // Seven slots hold nine units. Unit 8 moves into the freed slot while the others stay where
    // they are, and unit 9 goes on waiting.
    EXPECT_EQ(units(), "1 2 8 4 5 6 7");
    EXPECT_EQ(counter(), "8");

    openHistory(pupil);
    pupil.tap("btnBack");
    pupil.waitFor(monster(0), 1000);
    // Built anew, the wheel is in the order of the units, without the gap that unit 3 left.
    EXPECT_EQ(units(), "1 2 4 5 6 7 8");
}

TEST_F(WheelTest, AMonsterChangesOnlyWhenItsKindDoes) {
    haveMistakes(unit(1), 2);
    enter();
    // Two mistakes remain two, so the kind stays 2 and no cloud may come. In the next run one is
    // fixed, the kind falls to 1 and the monster is changed under a cloud.
    EXPECT_FALSE(practise(0, {Attempt::Wrong, Attempt::Wrong}));
    EXPECT_TRUE(practise(0, {Attempt::Right, Attempt::Wrong}));
    EXPECT_EQ(slot(0).unitData()["amount"].toInt(), 1);
    EXPECT_TRUE(pupil.canTouch(monster(0)));
    EXPECT_EQ(counter(), "1");
}

TEST_F(WheelTest, ThePackagesOfAllMistakesAreLoadedAndNamedOnce) {
    const auto& packages = unit(1).packages;
    // One more than the first package holds, so the last mistake falls into the second package and
    // both must be loaded.
    haveMistakes(unit(1), int(packages.at(0).exercises.size()) + 1);
    enter();
    pupil.tap(monster(0));
    waitForExercise(pupil);
    EXPECT_TRUE(
        whereSheIs().endsWith(QString("errorBank, courseId:11, unitName:Unit 2, packageIds:[%1,%2]")
                                  .arg(packages[0].id)
                                  .arg(packages.at(1).id)))
        << whereSheIs().toStdString();
    EXPECT_EQ(server.requests("x.zip").size(), 2u);
}

TEST_F(WheelTest, AfterAFailedStartTheMonstersPlayOn) {
    // The first unit comes with the app.
    haveMistakes(unit(1), 1);
    haveMistakes(unit(2), 1);
    enter();
    // The start fails first when the mistakes of the unit are asked for, then when its package is
    // loaded. The delay keeps the overlay up long enough to see the other monster stand still.
    for (const char* path : {"/get_unit_error_info", "x.zip"}) {
        server.setFault(path, {.delayMs = 1000, .status = 404});
        pupil.tap(monster(0));
        pupil.waitFor("downloadOverlay");
        EXPECT_FALSE(slot(1).monster()->isPlaying()) << path;
        pupil.waitUntilGone("downloadOverlay");
        // A message is answered if there is one; the monsters must play again either way.
        if (pupil.sees("msgUI")) answerPanel(pupil);
        EXPECT_TRUE(slot(1).monster()->isPlaying()) << path;
        server.clearFaults();
    }
    pupil.tap(monster(0));
    waitForExercise(pupil);
}

TEST_F(WheelTest, NothingStartsOfflineOrForAnUnknownCourse) {
    // The unit belongs to a course that the app does not know, so it fails online as well, but
    // with a different message.
    server.setFault("/get_all_error_info",
                    Fault::content(R"([{"course_unit_id": 1, "course_id": 999, "amount": 0}])"));
    enter();
    tablet.setNetwork(false);
    pupil.tap(monster(0));
    pupil.waitFor(Thing::text("网络好像有问题，检查下网络吧！"));
    answerPanel(pupil);
    tablet.setNetwork(true);
    pupil.tap(monster(0));
    pupil.waitFor(Thing::textWith("此教材还未准备好"));
    EXPECT_TRUE(slot(0).monster()->isPlaying());
    // Both refusals happen in the app, before anything is asked of the server.
    EXPECT_TRUE(server.requests("/get_unit_error_info").empty());
}

TEST_F(WheelTest, WithoutTheBookOnlyTheWayBackIsLeft) {
    // Stays in force, so asking again cannot help.
    server.setFault("/get_all_error_info", Fault::refuse("no"));
    signInAtOnce(tablet, OFTEN_WRONG);
    pupil.tap("errorbank");
    pupil.waitFor("errorbankList");
    pupil.wait(2000);
    if (pupil.sees("msgUI")) answerPanel(pupil);
    EXPECT_FALSE(pupil.sees("btnHistoryErrorBank"));
    pupil.tap("btnBack");
    waitForLobby(pupil);
}

}  // namespace
