/*
 * Follows a pupil through the history of her mistakes, where each course has a tab and each unit a
 * tile with its fixed and unfixed counts. The tests plant mistakes at the school or replace its
 * answer, open the history, and check the tiles, the panel for choosing exercises and the practice
 * that starts from it. Failed, empty and unready data must leave her a way on.
 */
#include "ErrorBankTest.h"
#include "pupil/ways/SigningIn.h"
#include "shell/constant/ScreenName.h"
#include "shell/errorBank/component/ErrorPackItemView.h"

namespace {

using namespace ways;
using school::Fault;

const QString HISTORY = "/get_current_course_error_bank";
const QString EXERCISES = "/get_error_exercises";

class HistoryTest : public ErrorBankTest {
protected:
    void enterHistory() {
        enter();
        openHistory(pupil);
    }
    /// Fixed and still wrong.
    std::pair<int, int> counts(const QString& unitName) {
        const auto tile = pupil.waitFor<ErrorPackItemView>(historyTile(unitName));
        return {tile->numFixed()->getCurtValue(), tile->numError()->getCurtValue()};
    }
    // Counts only tiles within the screen, so those on other pages are left out.
    size_t tilesOnShow() { return pupil.all(onScreen(Thing::of<ErrorPackItemView>())).size(); }
    // Reads the latest request, so a practice must have been asked for before.
    QString askedType() { return server.requests(EXERCISES).back().fields["exercise_type"].text(); }
};

TEST_F(HistoryTest, APracticeLeadsBackToItsCourseAndPage) {
    // The course with two pages comes second.
    auto& courses = server.school().curriculum.courses;
    // Units 1 to 8 fill the first page of course 11 and the ninth unit opens a second. Course 21
    // gets a single tile, and after the reversal it stands first.
    haveOneMistakeIn(8);
    haveMistakes(unit(8), 1, 1);
    haveMistakes(unit(0, 21), 1);
    std::ranges::reverse(courses);
    enterHistory();
    EXPECT_EQ(tilesOnShow(), 1u);
    EXPECT_FALSE(pupil.sees("pageIndex"));
    // The tab of the course on show cannot be touched, which is how the test tells which one is
    // chosen.
    EXPECT_FALSE(pupil.canTouch("course0"));

    pupil.tap("course1");
    pupil.waitFor("pageIndex");
    EXPECT_EQ(tilesOnShow(), 8u);
    pupil.swipe(historyTile("Unit 3"), Direction::Left);
    pupil.tap(historyTile("Unit 9"));
    pupil.tap("btnUnfixed");
    play({Attempt::Right});
    EXPECT_EQ(askedType(), "error");
    // Unit 9 began with one fixed and one wrong; the right answer moves the second across. The
    // single tile shows that she is back on page two.
    EXPECT_EQ(counts("Unit 9"), std::pair(2, 0));
    EXPECT_EQ(tilesOnShow(), 1u);
    EXPECT_FALSE(pupil.canTouch("course1"));

    // With nothing wrong there is nothing to choose.
    pupil.tap(historyTile("Unit 9"));
    waitForExercise(pupil);
    EXPECT_EQ(askedType(), "all");
    EXPECT_TRUE(whereSheIs().contains("historyErrorBank, courseId:11, unitName:Unit 9"));
}

TEST_F(HistoryTest, TheHelpOpensByItselfOnlyOnceOnATablet) {
    haveOneMistakeIn(1);
    enterHistory();
    // The diary tells that the help was there, although enterHistory has already closed it on the
    // way.
    EXPECT_TRUE(pupil.diary().join('\n').contains("btnOK"));
    openApp(tablet);
    signIn(pupil, OFTEN_WRONG);
    openErrorBank(pupil);
    // Opened by hand rather than with openHistory, so that help coming up by itself would not go
    // unnoticed.
    pupil.tap("btnHistoryErrorBank");
    pupil.waitFor(historyTile("Unit 1"));
    EXPECT_FALSE(pupil.sees("btnOK"));
    pupil.tap("btnHelp");
    pupil.waitFor("btnOK");
    EXPECT_FALSE(pupil.sees("btnAll"));
}

TEST_F(HistoryTest, ThePanelGoesWithTheScreen) {
    haveOneMistakeIn(1);
    enterHistory();
    pupil.tap(historyTile("Unit 1"));
    pupil.waitToTouch("btnAll");
    // Leaves the screen from outside while the panel is open. Reaching the error bank again shows
    // that nothing was left lying over the lobby.
    tablet.tell(NotificationName::PAGE_ENTER,
                MdtSwitchContext::buildInstance(MdtClass::named(ScreenName::LOBBY)));
    waitForLobby(pupil);
    openErrorBank(pupil);
}

TEST_F(HistoryTest, WhatIsNotReadyDoesNotStart) {
    // Three units that fail at different points: the first is not released for mobile, the second
    // has no mistakes, and the third gets as far as asking for exercises, whose package belongs to
    // no known course.
    server.setFault(HISTORY, Fault::content(R"([{"course_id": 999, "course_unit_error_banks": [
        {"unit_name": "At the computer", "unit_group_short_name": "M1", "error_exercise_count": 1},
        {"unit_name": "Nothing", "unit_group_short_name": null, "all_mobile_on": true},
        {"unit_name": "Fixed", "corrected_exercise_count": 1, "all_mobile_on": true}]}])"));
    server.setFault(EXERCISES, Fault::content(R"({"data": [{"package_id": 1}]})"));
    enterHistory();
    EXPECT_TRUE(pupil.sees("course0/tipComingSoon"));
    EXPECT_THAT(pupil.texts(), testing::IsSupersetOf({"M1 At the computer", "Nothing"}));

    pupil.tap(historyTile("Nothing"));
    // This tap works only if the one on the empty unit opened nothing.
    pupil.tap(historyTile("At the computer"));
    pupil.waitFor(Thing::textWith("此单元还未准备好"));
    answerPanel(pupil);
    EXPECT_TRUE(server.requests(EXERCISES).empty());

    pupil.tap(historyTile("Fixed"));
    pupil.waitFor(Thing::textWith("此教材还未准备好"));
    answerPanel(pupil);
    pupil.waitToTouch("btnBack");
}

TEST_F(HistoryTest, OfManyCoursesTheFirstSixStandInTheMiddleOfTheBar) {
    // Every course with units gets a mistake, so that there are more tabs than the six measured
    // below.
    for (const school::Course& course : server.school().curriculum.courses)
        if (!course.units.empty()) haveMistakes(course.units.front(), 1);
    enterHistory();
    const QRectF row = pupil.areaOf("course0") | pupil.areaOf("course5");
    EXPECT_NEAR(row.center().x(), 512, 2);
    EXPECT_LE(row.width(), 737);
}

TEST_F(HistoryTest, AnEmptyHistorySaysSoAndAMissingOneLeadsToTheLobby) {
    // Fails once only: the first visit ends in the lobby, and the second gets the real, empty
    // history.
    server.setFault(HISTORY, Fault::refuse("no").once());
    enter();
    pupil.tap("btnHistoryErrorBank");
    answerPanel(pupil);
    waitForLobby(pupil);

    openErrorBank(pupil);
    openHistory(pupil);
    EXPECT_TRUE(pupil.sees("noHistoryError"));
    for (const char* name : {"btnHelp", "line", "course0", "btnOK"})
        EXPECT_FALSE(pupil.sees(name)) << name;
}

}  // namespace
