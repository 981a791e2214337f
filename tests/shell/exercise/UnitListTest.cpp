/*
 * Checks how units are put into groups and how units and packages look and behave in their lists.
 * The grouping is tested as plain functions, without the app, by turning the groups into lines of
 * text. The other tests run the app, either with the school's own course or with JSON that
 * replaces one answer to reach rare values. Such an answer is set before signing in, so that it is
 * there when the app first asks.
 */
#include "ListTest.h"
#include "clientlib/shellui/bars/SUPageIndexBar.h"
#include "runtime/text/TextField.h"
#include "shell/core/model/courses/CourseVideosVo.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/exercise/units/GroupPageViewEx.h"

namespace {

using namespace ways;
using rt::Value;

// One line for each group, such as "A: Lesson 2, U2, video one", so a failed comparison shows the
// whole division at a glance.
QStringList outlineOf(const std::vector<UnitGroup>& groups) {
    QStringList outline;
    for (const UnitGroup& group : groups) {
        QStringList labels;
        for (const GroupEntry::Ptr& entry : group.entries)
            labels += entry->isMv() ? "video " + entry->mv : entry->label;
        outline += group.name + (group.type == UnitGroup::GROUP_TYPE_TEST ? " (test): " : ": ") +
                   labels.join(", ");
    }
    return outline;
}

TEST(UnitGroupsTest, UnitsThatFollowEachOtherMakeAGroupWithTheVideoOfTheFirst) {
    // "Lesson 2: Colours" is cut at the colon, and a blank sub_name falls back to the name. The
    // unit without a group is dropped and does not part its neighbours. The last unit has the id
    // of the first group but comes after B, so it starts a new one.
    const Value units = Value::fromJson(R"([
        {"name": "U1", "sub_name": "Lesson 2: Colours", "navi_name": "U10 a", "unit_group": {"id": 1, "name": "A"}},
        {"name": "none", "navi_name": "U2"},
        {"name": "U2", "sub_name": "  ", "navi_name": "U2 test", "unit_group": {"id": 1, "name": "A"}},
        {"name": "U3", "navi_name": "Final TEST", "unit_group": {"id": 2, "name": "B"}},
        {"name": 4, "unit_group": {"id": 1, "name": "A"}}])");
    CourseVideosVo videos("11", "", {});
    // The first unit's navi_name begins with U1 and also with U10; the group gets the video of U1.
    videos.mv = {"one", "ten", "two"};
    videos.naviKeys = {"U1", "U10", "U2"};
    EXPECT_EQ(outlineOf(GroupPageView::processGroupData(units.items(), &videos)),
              QStringList({"A: Lesson 2, U2, video one", "B (test): U3", "A: 4"}));
}

TEST(UnitGroupsTest, ThePlainLookCutsThemIntoSixes) {
    std::vector<Value> units;
    // Thirteen units give groups of 6, 6 and 1. Only the last has a sub_name, which goes on a
    // second line of its label.
    for (int i = 1; i <= 13; ++i)
        units.push_back(Value::object({{"name", i}, {"sub_name", i == 13 ? "Last" : ""}}));
    EXPECT_EQ(outlineOf(GroupPageViewEx::processGroupData(units)),
              QStringList({": 1, 2, 3, 4, 5, 6", ": 7, 8, 9, 10, 11, 12", ": 13\nLast"}));
}

class UnitListTest : public ListTest {};

TEST_F(UnitListTest, OpensOnTheLastUnitAndJumpsByTheNavigationBar) {
    wang().lastUnits[11] = 1104;
    signIn();
    openCourse(pupil);
    EXPECT_EQ(pupil.read("txtGroupName"), "Things I like");

    pupil.tap("pageIndexArea");
    // A tap beside the bar closes it without a jump. It is opened again to show that this leaves
    // it usable.
    pupil.tap("mask_area");
    pupil.waitUntilGone("navi");
    pupil.tap("pageIndexArea");
    const auto icons = pupil.waitFor<shellui::SUPageIndexBar>("navi/pageIndex")->icons();
    QList<int> frames;
    for (const auto& icon : icons)
        frames += icon->currentFrame();
    EXPECT_EQ(frames, QList({0, 2, 0, 1}));

    // The fourth icon leads to "Test time". Coming back from a unit there must show that group
    // again, not the one the course opened on.
    pupil.tap(icons[3]);
    openUnit(pupil, "Show what you know");
    pupil.tap("btnBack");
    pupil.waitToRead("txtGroupName", "Test time");
    pupil.waitToTouch("pageIndexArea");
}

TEST_F(UnitListTest, WhileAThumbRestsAtTheRimTheOtherHandTurnsThePageAndGoesBack) {
    signIn();
    openCourse(pupil);
    const QString group = pupil.read("txtGroupName");
    // The last argument numbers the finger. Finger 1 stays down until it is lifted below, while
    // the swipe and the tap are made without it.
    pupil.press(QPointF(10, 400), 1);
    pupil.moveTo(QPointF(20, 400), 200, 1);
    turnPage(pupil, Direction::Left);
    EXPECT_NE(pupil.read("txtGroupName"), group);
    pupil.tap("btnBack");
    waitForLobby(pupil);
    // The page that the finger was put down on is gone by now, and lifting it must not set
    // anything off in the lobby.
    pupil.lift(1);
    EXPECT_TRUE(isInLobby(pupil));
}

TEST_F(UnitListTest, ANameThatIsTooLongForItsLineBreaksBeforeItsMeaning) {
    signIn("20150003");
    openCourse(pupil, "走出去学英语");
    const auto name = pupil.waitFor<rt::TextField>(Thing::textWith("The computer room"));
    // The break comes after the colon, so the meaning stands on a line of its own and the letters
    // need not shrink below 20.
    EXPECT_EQ(name->text(), "Unit 6\nThe computer room:\n电脑教室");
    EXPECT_GE(name->fittedFontSize(), 20);
}

TEST_F(UnitListTest, AUnitThatIsBegunLooksNeitherEmptyNorFull) {
    // The one argument fills all three places of %1. The full stop in the names keeps "rate 5."
    // from being found in "rate 50.".
    QStringList units;
    for (const int rate : {0, 5, 50, 93, 100, 7, 60})
        units +=
            QString(R"({"id": %1, "name": "rate %1.", "finish_rate": %1, "unit_group": {"id": 1}})")
                .arg(rate);
    answerWith("/unit_list", "[" + units.join(',') + "]");
    signIn();
    openCourse(pupil);
    // Bars fill in tenths, but 5 gives 0.1 rather than 0, and 93 gives 0.9 rather than 1.
    for (const auto& [rate, fill] :
         std::map<int, double>{{0, 0}, {5, 0.1}, {50, 0.5}, {93, 0.9}, {100, 1}})
        EXPECT_EQ(fillOf(Thing("progress").in(unitTile(QString("rate %1.").arg(rate)))), fill);
    // The seventh unit of the group gets no place, and no second page either.
    EXPECT_FALSE(pupil.sees(unitTile("rate 60.")));
    EXPECT_FALSE(pupil.sees("pageIndex"));
}

TEST_F(UnitListTest, AGroupWithAnOldPackageOffersItsUpdate) {
    signIn();
    openCourse(pupil);
    // The whole group has to be there first; only then can one of its packages become old.
    pupil.tap("btnDownload");
    pupil.waitFor("tipPlay");
    EXPECT_FALSE(pupil.sees("btnDownload") || pupil.sees("btnUpdate"));

    // Makes the second package of Animals old without a newer one on the server.
    facade().proxy<LocalStorageProxy>()->setDlcIsOutdate(110202, 11);
    openUnit(pupil, "Animals");
    EXPECT_TRUE(pupil.sees(Thing("tipUpdate").in(packageTile(1))));
    pupil.tap("btnBack");
    // The count at the end then covers the update alone: one file, not the whole group again.
    server.clearRequests();
    pupil.tap("btnUpdate");
    pupil.waitUntilGone("btnUpdate");
    openUnit(pupil, "Animals");
    EXPECT_TRUE(pupil.sees(Thing("tipNew").in(packageTile(1))));
    EXPECT_EQ(server.requests(".zip").size(), 1u);
}

TEST_F(UnitListTest, OlderPupilsGetThePlainLookAfterTheOther) {
    signIn();
    openCourse(pupil);
    // The first course has the other look, so opening the second one also shows that nothing of it
    // stays behind.
    pupil.tap("btnBack");
    openCourse(pupil, "走出去学英语");
    EXPECT_FALSE(pupil.sees("unitCover") || pupil.sees("btnDownload"));
    EXPECT_EQ(pupil.areaOf(Thing("progress").in(unitTile("Unit 1"))).width(), 296);
    for (const auto& name : pupil.all("txtName"))
        EXPECT_GE(static_cast<rt::TextField&>(*name).fittedFontSize(), 20);
    // The plain look has six units on a page, so Unit 7 is the first of the next.
    turnPage(pupil, Direction::Left);
    openUnit(pupil, "Unit 7");
    EXPECT_EQ(pupil.read("txtTitle"), "Last weekend: 上个周末");
}

class PackageListTest : public ListTest {
protected:
    // The packages are a JSON array that takes the place of those of unit 1101, which is
    // "Colours".
    void openWith(const QString& packages) {
        answerWith("/package_list", R"({"1101": {"packages": )" + packages + "}}");
        signIn();
        openCourse(pupil);
        openUnit(pupil, "Colours");
    }
    /// "0" for an empty one, "1" for half of one, "2" for a full one.
    QString starsOf(int place) {
        QString stars;
        for (const auto& star : pupil.all(Thing("star_*").in(packageTile(place))))
            stars += QString::number(static_cast<rt::MovieClip&>(*star).currentFrame());
        return stars;
    }
    QPointF placeOf(int place) {
        return pupil.areaOf(Thing("touchArea").in(packageTile(place))).topLeft();
    }
};

TEST_F(PackageListTest, TilesShowStarsAndKindsOnPagesOfEight) {
    openWith(R"([{"avg_score": 75, "finish_rate": 55.9}, {"avg_score": 15}, {"avg_score": 9},
                 {"type": 5, "avg_score": 0}, {"type": 10, "avg_score": 100},
                 {"package_group": {"type": 3}}, {"package_group": {"type": 7}}, {}, {"name": "ninth"}])");
    // Ten points make half a star and the rest is dropped: 75 gives seven halves, "22210", 15
    // gives one and 9 none. Type 5 shows no stars even with a score, while type 10 does.
    const QStringList stars = {"22210", "10000", "00000", "", "22222"};
    for (int place = 0; place < stars.size(); ++place)
        EXPECT_EQ(starsOf(place), stars[place]) << place;
    // 55.9 is cut to 55, not rounded to 56.
    EXPECT_EQ(fillOf(Thing("pack_normal").in(packageTile(0))), 0.55);
    EXPECT_TRUE(pupil.sees(Thing("pack_more_exe").in(packageTile(5))));
    EXPECT_TRUE(pupil.sees(Thing("pack_normal").in(packageTile(6))));
    EXPECT_TRUE(pupil.sees("imgPackType"));
    // This is 480 to the right of and 240 below place 0, which is measured on the next page.
    EXPECT_EQ(placeOf(7), QPointF(787, 394));

    turnPage(pupil, Direction::Left);
    // Places count from 0 again on each page.
    EXPECT_EQ(pupil.read(packageTile(0)), "ninth");
    EXPECT_EQ(placeOf(0), QPointF(307, 154));
    EXPECT_FALSE(pupil.sees(packageTile(1)));
}

TEST_F(PackageListTest, APackageThatTheTeacherHasMarkedOffersTheReportFirst) {
    openWith(R"([{"id": 110101, "type": 5, "exes": [{"id": 11010101, "subjective_status": 4}]}])");
    pupil.tap(packageTile(0));
    EXPECT_EQ(dismissPanel("okBtn"), "老师已经批改过了,去看看学习报告吧。");
    // Keeps the report away for five seconds. The check after two falls in between, when a tap on
    // the tile must not start a run.
    server.setFault("/generate_qm_login_token", Fault::delay(5000));
    passParentGate(pupil);
    pupil.wait(2000);
    EXPECT_FALSE(pupil.canTouch(packageTile(0)));
    pupil.waitUntil("the report opens", [&] { return !tablet.browsed.isEmpty(); });

    // The teacher may mark more at any time.
    pupil.tap("btnBack");
    openUnit(pupil, "Colours");
    // The list is asked for again on the second visit, not taken from the first.
    EXPECT_EQ(server.requests("/package_list").size(), 2u);

    // Declining the report leads straight into the run.
    pupil.tap(packageTile(0));
    answerPanel(pupil, "noBtn");
    pupil.waitUntil("the run begins", isInRun);
}

TEST_F(PackageListTest, NoRunBeginsWithoutTheNetwork) {
    signIn();
    openCourse(pupil);
    openUnit(pupil, "Colours");
    // Cut only now, so that the list is there and the failure belongs to the start of the run.
    tablet.setNetwork(false);
    pupil.tap(packageTile(0));
    EXPECT_EQ(dismissPanel(), "网络好像有问题，检查下网络吧！");
    EXPECT_FALSE(isInRun());
    tablet.setNetwork(true);
    // The failed attempt must not keep the tile from working once the network is back.
    startPackage(pupil);
}

}  // namespace
