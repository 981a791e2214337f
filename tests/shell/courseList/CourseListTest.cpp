/*
 * Plays a pupil who manages her courses in the running app: she downloads, stops, updates, clears
 * and removes those on her shelf, and adds others from the catalogue. The tests touch the screens
 * as she would and slow down or break the server's answers to reach the moments in between. What
 * she sees is then compared with the course records in the storage and with the requests that
 * reached the server.
 */
#include "pupil/ways/Classes.h"
#include "pupil/ways/Courses.h"
#include "pupil/ways/Lists.h"
#include "pupil/ways/Runs.h"
#include "pupil/ways/Shell.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/courseList/ShelfDownloads.h"
#include "testing/AppTest.h"

using namespace ways;
using school::Fault;

namespace {

const QString onShelf = "走出去学英语";
// The id of the course named above; the two must be changed together, as tests tap the name and
// check the id.
constexpr int onShelfId = 21;

// The lookup is dereferenced unchecked, so the id must belong to a course that the storage knows.
CourseVo& course(int id) {
    return *shell<LocalStorageProxy>().getCourseVoById(id);
}

class CourseManager : public testing_support::AppTest {
protected:
    CourseManager() { signInAtOnce(tablet); }

    // Returns in the middle of a download: the progress shows one part done, while each further
    // archive is held back for a second.
    void startSlowDownload() {
        openCourseManager(pupil);
        server.setFault(".zip", Fault::delay(1000));
        downloadCourse(pupil, onShelf);
        pupil.waitFor(Thing::textWith("1/").in(shelfSlot(onShelf)));
    }
    void leave() {
        pupil.tap("selectedCoursePage/btnOk");
        pupil.waitToTouch("btnConfig");
    }
};

TEST(DownloadSize, HasDecimalsBelowOneMegabyteOnly) {
    // 262,144 bytes are a quarter of 1,048,576, so a megabyte is counted in powers of two. The
    // 12.3 megabytes below lose their decimals.
    EXPECT_EQ(ShelfDownloads::sizeText(262'144), "0.250");
    EXPECT_EQ(ShelfDownloads::sizeText(12'900'000), "12");
}

TEST_F(CourseManager, SheAddsACourseSeesItDownloadClearsItAndRemovesIt) {
    const QString name = "英语小脚丫";
    openCourseManager(pupil);
    addCourse(pupil, "Expand", "听说读写", name);
    server.setFault(".zip", Fault::delay(300));
    downloadCourse(pupil, name);
    pupil.waitFor(Thing::textWith("1/").in(shelfSlot(name)));
    // While the download runs she can neither leave the page nor add another course.
    EXPECT_FALSE(pupil.sees("selectedCoursePage/btnOk") || pupil.canTouch("btnAddCourse"));
    // Without the delay the remaining archives come at once.
    server.clearFaults();
    pupil.waitFor("tipDownloaded");
    EXPECT_TRUE(course(51).checkAssetsDownloaded());

    pupil.tap("btnDelete");
    answerPanel(pupil, "okBtn");
    pupil.waitFor("tipDeleted");
    EXPECT_TRUE(pupil.sees("btnDownload"));
    EXPECT_EQ(course(51).assetsDownloadedSize, 0);

    pupil.tap("btnDeleteCourse");
    answerPanel(pupil, "okBtn");
    pupil.waitUntilGone(shelfSlot(name));
    EXPECT_FALSE(pupil.sees("selectedBg"));
    leave();
}

TEST_F(CourseManager, ACoverThatFailedIsAskedForAgainWhenItsTileIsFilled) {
    const QString cover = "/course/51/1024x768/cover.png";
    server.setFault(cover, Fault::httpStatus(404).once());
    openCourseManager(pupil);
    openCatalogue(pupil);
    pupil.tap("btnExpand");
    // The first visit meets the 404 and the second has to ask again. The pause lets the failed
    // answer arrive before she goes back.
    for (const size_t requests : {1, 2}) {
        tapTile(pupil, "听说读写");
        pupil.waitUntil("it is asked for",
                        [&] { return server.requests(cover).size() == requests; });
        pass(500);
        pupil.tap("btnBack");
    }
}

TEST_F(CourseManager, AStoppedOrFailedDownloadKeepsWhatHasCome) {
    startSlowDownload();
    pupil.tap("btnStop");
    answerPanel(pupil, "okBtn");
    pupil.waitToTouch("btnDownload");
    // Taken after the stop, as the mark that the failing second attempt must not push down.
    const int stored = course(onShelfId).assetsDownloaded;
    EXPECT_GT(stored, 0);

    server.setFault(".zip", Fault::httpStatus(404));
    downloadCourse(pupil, onShelf);
    pupil.waitFor(Thing::text(LocalStorageProxy::MSG_DOWNLOAD_FAIL));
    EXPECT_TRUE(pupil.sees("btnStop"));
    answerPanel(pupil);
    EXPECT_EQ(course(onShelfId).assetsDownloaded, stored);
    leave();
}

// The download finishes while the question whether to stop it is still open. Her yes then has
// nothing left to stop, and leaving the page must still work.
TEST_F(CourseManager, ADownloadThatEndsBehindTheStopQuestionLocksNothing) {
    startSlowDownload();
    pupil.tap("btnStop");
    server.clearFaults();
    pupil.waitFor("tipDownloaded");
    answerPanel(pupil, "okBtn");
    leave();
}

TEST_F(CourseManager, ADownloadDoesNotHoldUpThatOfThePupilWhoSignsInNext) {
    startSlowDownload();
    signInAtOnce(tablet, "20150003");
    // Waits for the first finished part again, so it would time out if the download of the first
    // pupil still held the queue.
    startSlowDownload();
}

TEST_F(CourseManager, AnOutdatedCourseIsUpdated) {
    openCourseManager(pupil);
    downloadCourse(pupil, onShelf);
    pupil.waitFor("tipDownloaded");
    leave();
    auto& storage = shell<LocalStorageProxy>();
    // Only one pack of the course is marked, which is why the update may fetch a single archive.
    storage.setDlcIsOutdate(storage.getUnitPackIds(onShelfId, 2101).at(0), onShelfId);

    // Forgets the archives of the first download, so the count at the end covers the update alone.
    server.clearRequests();
    openCourseManager(pupil);
    pupil.tap(Thing("cover").in(shelfSlot(onShelf)));
    pupil.tap("btnUpdate");
    pupil.waitFor(Thing::textWith("确定要更新"));
    answerPanel(pupil, "okBtn");
    pupil.waitFor("tipDownloaded");
    EXPECT_EQ(server.requests(".zip").size(), 1);
}

TEST_F(CourseManager, OnlyACourseThatIsReadyAndNotHersCanBeAddedAndOnlyOnline) {
    openCourseManager(pupil);
    openCatalogue(pupil);
    tapTile(pupil, "启蒙英语");
    for (const char* name : {"你好英语", "故事时间"}) {
        tapTile(pupil, name);
        EXPECT_FALSE(pupil.sees("btnAdd")) << name;
    }
    pupil.tap("courseList/btnBack");
    pupil.tap("btnExpand");
    tapTile(pupil, "听说读写");
    tapTile(pupil, "单词花园");
    tablet.setNetwork(false);
    pupil.tap("btnAdd");
    pupil.waitFor(Thing::textWith("网络好像有问题"));
    // She is still in the catalogue, so the course was not added while offline.
    EXPECT_TRUE(pupil.sees(catalogueTile("单词花园")));
}

TEST_F(CourseManager, JoiningAClassUnlocksTheCoursesOfItsSchool) {
    server.school().pupil("20150007")->invitations.clear();
    signInAtOnce(tablet, "20150007");
    openCourseManager(pupil);
    openCatalogue(pupil);
    pupil.tap("btnVelmar");
    pupil.tap("slideView/btnJoinClass");
    joinClass(pupil, "20010003");
    // The first class brings no courses of its own, so the button for joining must stay usable for
    // the second try.
    pupil.waitFor(Thing::textWith("当前班级没有专属课本"));
    answerPanel(pupil);

    pupil.tap("slideView/btnJoinClass");
    joinClass(pupil, "10030201");
    pupil.waitToTouch(Thing("cover").in(catalogueTile("校本课程")));
    EXPECT_TRUE(pupil.sees("tipNewVelmar"));
    EXPECT_FALSE(pupil.sees("slideView/btnJoinClass"));
}

TEST_F(CourseManager, SheComesBackToThePageOfACategoryAndNewMarksGoOnceSeen) {
    stockCatalogue(7);
    openCourseManager(pupil);
    openCatalogue(pupil);
    EXPECT_TRUE(pupil.sees("tipNewBase"));
    // Seven series do not fit on one page. Coming back from the seventh must show its tile again,
    // not the first page.
    turnPage(pupil, Direction::Left);
    tapTile(pupil, "系列 7");
    pupil.waitFor(catalogueTile("课本 7"));
    pupil.tap("courseList/btnBack");
    pupil.waitFor(catalogueTile("系列 7"));
    pupil.tap("courseList/btnBack");
    leave();
    EXPECT_FALSE(course(907).isNew);
}

TEST_F(CourseManager, ACourseThatOnlyTheSchoolKnowsOfDoesNotBlockTheNext) {
    openCourseManager(pupil);
    openCatalogue(pupil);
    pupil.tap("btnExpand");
    tapTile(pupil, "听说读写");
    tapTile(pupil, "单词花园");
    // The school receives the request but its answer never comes, so the app gives up with a
    // message while the school has the course on record.
    server.setFault("/add_course", Fault::silence());
    pupil.tap("btnAdd");
    pupil.waitToTouch("msgUI/confirmBtn", 120'000);
    answerPanel(pupil);
    server.clearFaults();

    server.setFault("/add_course", Fault::refuse("not now").once());
    openCatalogue(pupil);
    tapTile(pupil, "听说读写");
    tapTile(pupil, "英语小脚丫");
    pupil.tap("btnAdd");
    answerPanel(pupil);
    // The refused request was for another course, yet the earlier one is now on the shelf, so the
    // app has caught up with the school.
    EXPECT_TRUE(pupil.sees(shelfSlot("单词花园")));
    addCourse(pupil, "Expand", "听说读写", "英语小脚丫");
}

}  // namespace
