/*
 * Follows whole journeys from the lobby through a list, a package and its run, and back again. On
 * the way it checks that stars, gold, chests and titles agree wherever they are shown. Earlier
 * results are given to the school before the app opens, and gold is read before and after to
 * compare. Homework and practice share the same package page, so several checks tell which of the
 * two a run was counted as.
 */
#include "ListTest.h"
#include "pupil/exercises/Exercises.h"
#include "pupil/ways/SigningIn.h"
#include "shell/exercise/RewardChest.h"

namespace {

using namespace ways;

class RoadsTest : public ListTest {
protected:
    /// From the tile to the report.
    void doPackage(int place, const school::Package& package) {
        startPackage(pupil, place);
        // Takes exactly one answer for each exercise. The last goOn leads to the report, so the
        // package given must be the one behind the tile.
        for (size_t i = 0; i < package.exercises.size(); ++i) {
            answerExercise(tablet, Attempt::Right);
            goOn(pupil);
        }
    }
    void doPackageAndReturn(int place, const school::Package& package) {
        doPackage(place, package);
        closeReport(pupil);
        // The tile can be touched only when the list is back, so the checks that follow read the
        // list and not the report.
        pupil.waitToTouch(packageTile(place));
    }

    // Frame 2 is a full star. Half stars do not count: frames 2, 2, 2, 1, 0 give 3.
    int fullStarsOf(const Thing& tile) {
        int stars = 0;
        for (int i = 0; i < 5; ++i)
            stars += frameOf(Thing("star_" + QString::number(i)).in(tile)) == 2;
        return stars;
    }
    // The name must begin the subName of a unit in course 11, since the result is used without a
    // check. The first match wins.
    const school::Unit& unitNamed(const QString& name) {
        const auto& units = server.school().curriculum.course(11)->units;
        return *std::ranges::find_if(
            units, [&](const school::Unit& unit) { return unit.subName.startsWith(name); });
    }
    int goldInLobby() {
        waitForLobby(pupil);
        return pupil.read("goldValue").toInt();
    }
};

TEST_F(RoadsTest, HomeworkFromTheLobbyToTheChestAndBack) {
    // All but one package is done, and she had that one right in an earlier week.
    const school::Homework given = homework().front();
    // Unit 1 lacks only its first package, so the single run below completes both the unit and the
    // homework.
    const school::HomeworkUnit& unit = given.units[1];
    const school::Package& package = unit.unit->packages[0];
    haveDone(given.units[0]);
    haveDone(unit, unit.unit->packages[1]);

    openAppAs(tablet);
    // Gold and the unfinished count are read before the run, as the later checks compare with
    // them.
    const int goldBefore = goldInLobby();
    openHomework(pupil);
    const int unfinished = pupil.read("txtUnfinished").toInt();
    EXPECT_EQ(frameOf(Thing("tipFinished").in(homeworkCard())), 0);
    openHomeworkUnit(pupil, 1);
    EXPECT_EQ(fullStarsOf(packageTile(0)), 0);
    EXPECT_EQ(frameOf("goldMc"), RewardChest::Closed);

    doPackageAndReturn(0, package);
    EXPECT_EQ(pupil.read("txtTitle"), unit.unit->subName);
    EXPECT_EQ(fullStarsOf(packageTile(0)), 5);
    EXPECT_FALSE(pupil.sees(Thing("tipNew").in(packageTile(0))));
    EXPECT_EQ(pupil.read("txtCorrect"), "总正确率：100%");
    pupil.tap("goldMc");
    answerPanel(pupil, "okBtn");
    EXPECT_EQ(dismissPanel(), "得到了20个金贝");

    pupil.tap("btnBack");
    pupil.waitFor("finished_one");
    // The order matters here: the old count stands while finished_one is shown, and it drops by
    // one by the time btnBack can be touched.
    EXPECT_EQ(pupil.read("txtUnfinished").toInt(), unfinished);
    pupil.waitToTouch("btnBack");
    EXPECT_EQ(pupil.read("txtUnfinished").toInt(), unfinished - 1);
    EXPECT_EQ(frameOf(Thing("tipFinished").in(homeworkCard())), 1);
    // The unit keeps its row although it is now finished.
    EXPECT_EQ(pupil.read(homeworkRow(pupil, 1)), unit.unit->title());
    EXPECT_EQ(frameOf(Thing("goldMc").in(homeworkRow(pupil, 1))), RewardChest::Opened);
    EXPECT_EQ(pupil.read(Thing("txtMsg").in(homeworkCard())), "太棒了~ 这次拿到了第一名！");

    pupil.tap("btnBack");
    // One gold for each exercise and 20 from the chest: a package of ten would bring 30.
    EXPECT_EQ(goldInLobby(), goldBefore + int(package.exercises.size()) + 20);
    EXPECT_EQ(countOf("homework_done"), 1);
}

TEST_F(RoadsTest, PracticeFromTheShelfToTheStarsAndBack) {
    const school::Unit& unit = unitNamed("Breakfast");
    const school::Package& package = unit.packages[1];
    openAppAs(tablet);
    const int goldBefore = goldInLobby();
    openCourse(pupil);
    // Two pages on is the group that holds Breakfast.
    turnPage(pupil, Direction::Left);
    turnPage(pupil, Direction::Left);
    openUnit(pupil, "Breakfast");
    // The overall rate belongs to homework and must not show in practice.
    EXPECT_FALSE(pupil.sees("txtCorrect"));

    doPackageAndReturn(1, package);
    // The run was on the second tile, so the first one must stay without stars.
    EXPECT_EQ(fullStarsOf(packageTile(0)), 0);
    EXPECT_EQ(fullStarsOf(packageTile(1)), 5);
    EXPECT_EQ(fillOf(Thing("pack_base").in(packageTile(1))), 1);

    pupil.tap("btnBack");
    pupil.waitToTouch(unitTile("Breakfast"));
    EXPECT_DOUBLE_EQ(fillOf(Thing("progress").in(unitTile("Breakfast"))), 0.33);
    pupil.tap("btnBack");
    // Practice has no chest, so only the exercises bring gold.
    EXPECT_EQ(goldInLobby(), goldBefore + int(package.exercises.size()));
}

TEST_F(RoadsTest, WhatSheDidBeforeAFaultLedHerToTheLobbyIsInTheLists) {
    signIn();
    openCourse(pupil);
    turnPage(pupil, Direction::Left);
    turnPage(pupil, Direction::Left);
    openUnit(pupil, "Breakfast");
    startPackage(pupil, 0);
    answerExercise(tablet, Attempt::Right);
    goOn(pupil);
    // The next exercise has begun, so exactly one answer was given before the fault.
    waitForExercise(pupil);
    server.setFault("/hold_on", Fault::code("001").once());
    // Long enough for the app to send its next /hold_on, which gets the error.
    pupil.wait(60'000);
    dismissPanel();
    waitForLobby(pupil);

    openCourse(pupil);
    // No page is turned this time, because the course opens on the group of the last unit.
    openUnit(pupil, "Breakfast");
    EXPECT_EQ(fullStarsOf(packageTile(0)), 5);
}

TEST_F(RoadsTest, AGuestHasNoHomeworkButPractises) {
    openApp(tablet);
    openHomework(pupil);
    // A guest gets the login in place of homework, and no way to the teacher's report.
    pupil.waitToTouch("btnToLogin");
    EXPECT_FALSE(pupil.sees("btnTeacherCorrect"));
    pupil.tap("btnBack");

    openCourse(pupil);
    openUnit(pupil, "Colours");
    doPackageAndReturn(0, unitNamed("Colours").packages[0]);
    EXPECT_EQ(fullStarsOf(packageTile(0)), 5);
}

TEST_F(RoadsTest, ARecommendationIsPracticeAndTheNextRunIsHomeworkAgain) {
    const school::Homework given = homework().front();
    const school::Homework finished = homework()[1];
    for (const school::HomeworkUnit& unit : finished.units)
        haveDone(unit);
    // Old results would already give the tile stars, and the change from 0 to 5 would prove
    // nothing.
    for (const school::Exercise& exercise : given.recommended->packages[1].exercises)
        wang().results.erase(exercise.id);
    signIn();
    openHomework(pupil);
    pupil.tap(Thing("recommend").in(homeworkCard()));
    pupil.waitToTouch(packageTile(1));
    EXPECT_FALSE(pupil.sees("goldMc"));
    EXPECT_EQ(fullStarsOf(packageTile(1)), 0);

    doPackageAndReturn(1, given.recommended->packages[1]);
    // After the run the page must still be that of the recommended unit, not of the homework it
    // was reached from.
    EXPECT_EQ(pupil.read("txtTitle"), given.recommended->subName);
    EXPECT_EQ(fullStarsOf(packageTile(1)), 5);
    // Nothing may be handed in as homework, although the pupil came from a homework card.
    EXPECT_TRUE(server.requests("/commit_homework_results").empty());

    pupil.tap("btnBack");
    pupil.waitFor(homeworkCard());
    // The same app now runs a homework package. Its title and the overall rate show that the
    // practice before has left no trace.
    openHomeworkUnit(pupil);
    doPackageAndReturn(1, given.units[0].unit->packages[1]);
    EXPECT_EQ(pupil.read("txtTitle"), given.units[0].unit->subName);
    EXPECT_TRUE(pupil.sees("txtCorrect"));

    // One that was finished long ago.
    pupil.tap("btnBack");
    turnPage(pupil, Direction::Right);
    openHomeworkUnit(pupil);
    EXPECT_EQ(pupil.read("txtCorrect"), "总正确率：100%");
    // The older homework was complete before the app opened, and one package does not complete the
    // newer one, so none was finished here.
    EXPECT_EQ(countOf("homework_done"), 0);
    EXPECT_EQ(countOf("PR_Package_List_begin"), 2);
    EXPECT_EQ(countOf("PR_Package_List_end"), 2);
    EXPECT_EQ(countOf("homework_rcd_show"), 1);
}

}  // namespace
