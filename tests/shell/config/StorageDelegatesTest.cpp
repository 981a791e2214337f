/*
 * Runs the storage delegates that download books, course videos and book videos against a test
 * server whose answers can be made to fail. A typical test starts a load, lets finishLoading drive
 * it to its end, and then compares which callback fired, which state the delegate reports and what
 * lies on disk. The loading helpers fold success, failure and a dropped load into one string, so
 * that a single comparison tells them apart. Course counters, the list of videos and covers are
 * checked in the same way, with the number of requests at the server showing what came from the
 * storage or from memory.
 */
#include "ConfigTest.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/courses/CourseVideosVo.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/packages/LibraryStorageDelegate.h"
#include "shell/core/model/packages/LibraryVideoStorageDelegate.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/packages/MvStorageDelegate.h"
#include "shell/core/model/resources/LoadProxy.h"

#include <QDir>

using school::Fault;
using testing::ElementsAre;

namespace {

// Passed as the course id in state queries for books and book videos, which are asked about here
// without any course.
constexpr int noCourse = -1;

class StorageDelegatesTest : public ConfigTest {
protected:
    /// "done", "dropped", or the name of the file that failed.
    QString loadPack(const QString& hash, bool isUpdate = false) {
        // The callbacks write into this local by reference, so finishLoading must bring the load
        // to its end before the method returns. An empty result means that neither callback ran.
        QString result;
        books.loadPack(
            301, hash, [&](qint64) { result = "done"; }, {}, told(result), isUpdate);
        finishLoading();
        return result;
    }
    QString loadMv(const QString& name, bool updateCourse = false) {
        QString result;
        videos.loadMv(
            name, 11, [&](qint64) { result = "done"; }, {}, told(result), updateCourse);
        finishLoading();
        return result;
    }
    // A null asset marks a load that was dropped, while a failed one carries its asset, so a
    // failed book gives "301" and a failed video "colours". The string is held by reference and
    // must outlive the load.
    static BaseStorageDelegate::OnFail told(QString& result) {
        return [&result](const rt::Asset::Ptr& asset) {
            result = asset ? asset->libraryName : "dropped";
        };
    }
    // The hash is the version that is wanted, not the one stored: after loading "a", asking with
    // "b" gives DL_STATE_OUT_DATE.
    int stateOf(const QString& hash) const { return books.checkDownloadState(301, noCourse, hash); }

    // Must stay above the delegates, since members are initialised in the order of declaration and
    // the three references below are taken from it.
    LocalStorageProxy& storage = *facade.proxy<LocalStorageProxy>();
    LibraryStorageDelegate& books = storage.libraryDelegate();
    MvStorageDelegate& videos = storage.mvDelegate();
    LibraryVideoStorageDelegate& bookVideos = storage.libraryVideoDelegate();
};

}  // namespace

TEST_F(StorageDelegatesTest, ABookIsDownloadedUpdatedAndOpened) {
    EXPECT_EQ(stateOf("a"), LocalStorageProxy::DL_STATE_NO);
    EXPECT_EQ(loadPack("a"), "done");
    EXPECT_EQ(stored("library_package/301.bin"),
              *server.files().read("/resources/library-package-output/301_1x.bin"));
    EXPECT_EQ(stateOf("a"), LocalStorageProxy::DL_STATE_OK);
    EXPECT_EQ(stateOf("b"), LocalStorageProxy::DL_STATE_OUT_DATE);
    // The same pack loaded as an update ends in DL_STATE_NEW instead of DL_STATE_OK, until
    // oldLibraryNewStatus takes the mark away.
    EXPECT_EQ(loadPack("b", true), "done");
    EXPECT_EQ(stateOf("b"), LocalStorageProxy::DL_STATE_NEW);
    // Book 300 was never downloaded; its id in the list must not keep 301 from being changed.
    books.oldLibraryNewStatus(noCourse, {300, 301});
    EXPECT_EQ(stateOf("b"), LocalStorageProxy::DL_STATE_OK);

    // The rows outlive the run, the file may not.
    storage.initDataCfg(rt::Value::object(), nullptr);
    // Fetched again after initDataCfg, so the checks do not depend on the reference that the
    // fixture took before it.
    const auto& rows = storage.libraryDelegate();
    EXPECT_EQ(rows.checkDownloadState(301, noCourse, "b"), LocalStorageProxy::DL_STATE_OK);
    // The row for "b" is still there, so the change from OK to NO can only come from looking for
    // the file itself.
    ASSERT_TRUE(QFile::remove(folder.filePath("storage/library_package/301.bin")));
    EXPECT_EQ(rows.checkDownloadState(301, noCourse, "b"), LocalStorageProxy::DL_STATE_NO);
}

TEST_F(StorageDelegatesTest, AFailedUpdateLeavesTheOldBook) {
    ASSERT_EQ(loadPack("a"), "done");
    const QByteArray good = stored("library_package/301.bin");
    // An error status, an answer that breaks off and a complete answer that is no archive. Each
    // fault is used up by one load, and as the old book stays outdated, every round starts from
    // the same state.
    for (const Fault& fault : {Fault::httpStatus(404), Fault::cut(1000), Fault::answer("no zip")}) {
        server.setFault("/301_1x.bin", fault.once());
        EXPECT_EQ(loadPack("b", true), "301");
        EXPECT_EQ(stateOf("b"), LocalStorageProxy::DL_STATE_OUT_DATE);
        EXPECT_EQ(stored("library_package/301.bin"), good);
    }
    const QString address = QUrl(books.getLibraryDLCUrl(301)).path();
    // Now the server's own file is spoilt, with no fault involved. Only one byte differs from the
    // good pack, so a good status and a plausible archive are not enough for the load to succeed.
    server.files().put(address, testing_support::withFlippedByte(good));
    EXPECT_EQ(loadPack("b", true), "301");
    EXPECT_EQ(stored("library_package/301.bin"), good);
}

TEST_F(StorageDelegatesTest, AFileThatCannotBeWrittenFails) {
    // A plain file takes the name of the folder that the book has to go into, so the download can
    // arrive but cannot be stored.
    store("library_package", "in the way");
    EXPECT_EQ(loadPack("a"), "301");
    EXPECT_EQ(stateOf("a"), LocalStorageProxy::DL_STATE_NO);
}

// Three loads are open at once. Stopping with a request drops that one alone; stopping without one
// drops the book too, but the video of the book runs on to its end.
TEST_F(StorageDelegatesTest, WhoeverOwnsADroppedDownloadIsTold) {
    QString first, second, third;
    // Shared by the two loads that get dropped: being told of the drop must not be followed by a
    // success.
    const auto done = [](qint64) { ADD_FAILURE() << "was dropped"; };
    const auto stop = [this](const rt::Value& request = {}) {
        facade.sendNotification(NotificationName::STOP_CURT_REMOTE_LOAD, request);
    };
    bool isSecondDone = false;
    books.loadPack(301, "a", done, {}, told(first));
    bookVideos.loadVideo(
        server.httpUrl("/app/dorvi/course/11/mv/fruit.mp4?v=1"),
        [&](qint64) { isSecondDone = true; }, {}, told(second));
    // The returned value identifies this load, and is what the stop notification needs to single
    // it out.
    const auto waiting = videos.loadMv("colours", 11, done, {}, told(third));
    stop(waiting);
    EXPECT_EQ(third, "dropped");
    EXPECT_EQ(first, "");
    stop();
    EXPECT_EQ(first, "dropped");
    finishLoading();
    EXPECT_TRUE(isSecondDone);
    EXPECT_EQ(stateOf("a"), LocalStorageProxy::DL_STATE_NO);
}

// The query serves as the version and the rest of the address as the identity. After loading ?v=1,
// both ?v=2 and no query at all count as outdated, yet the local path for ?v=2 leads to the file
// stored for ?v=1.
TEST_F(StorageDelegatesTest, AVideoOfAnAddressIsKnownByItsQuery) {
    const QString url = server.httpUrl("/app/dorvi/course/11/mv/fruit.mp4");
    QString result;
    bookVideos.loadVideo(
        url + "?v=1", [&](qint64) { result = "done"; }, {}, told(result));
    finishLoading();
    EXPECT_EQ(result, "done");
    EXPECT_EQ(bookVideos.checkDownloadState(noCourse, url + "?v=1"),
              LocalStorageProxy::DL_STATE_OK);
    EXPECT_EQ(bookVideos.checkDownloadState(noCourse, url + "?v=2"),
              LocalStorageProxy::DL_STATE_OUT_DATE);
    EXPECT_EQ(bookVideos.checkDownloadState(noCourse, url), LocalStorageProxy::DL_STATE_OUT_DATE);
    EXPECT_TRUE(QFile::exists(QUrl(bookVideos.getVideoLocalPath(url + "?v=2")).toLocalFile()));
}

TEST_F(StorageDelegatesTest, TheListOfVideosIsAskedForUntilItCame) {
    int answers = 0;
    const auto fetch = [&] {
        // The callback also comes after a failed fetch, so waiting for one more answer than before
        // works for all four calls. A timeout leaves only this lambda, not the test.
        const int before = answers;
        videos.fetchMvData([&] { ++answers; });
        ASSERT_TRUE(testing_support::waitUntil([&] { return answers > before; }));
    };
    server.setFault("/vorizeviz.mv.conf", Fault::answer("<html>").once());
    fetch();
    EXPECT_FALSE(videos.isMvDataFetched());
    server.setFault("/vorizeviz.mv.conf", Fault::httpStatus(404).once());
    fetch();
    EXPECT_FALSE(videos.getMvDataVo("11"));
    fetch();
    fetch();
    // Four fetches make three requests: the page that is no list, the 404 and the good answer. The
    // last fetch is answered from what the third brought.
    EXPECT_EQ(server.requests("/vorizeviz.mv.conf").size(), 3);
    ASSERT_TRUE(videos.getMvDataVo("11"));
    EXPECT_THAT(videos.getMvDataVo("11")->mv,
                ElementsAre("colours", "animals", "fruit", "toys", "zoo"));
}

TEST_F(StorageDelegatesTest, AFailureThatComesLateDoesNotTakeTheListOfVideosAway) {
    int answers = 0;
    // Only the first of the two requests is hit, and its 404 is held back until the clock moves on
    // by 50 ms. The second brings the list in the meantime, and the late failure must not clear
    // it.
    server.setFault("/vorizeviz.mv.conf", Fault{.delayMs = 50, .status = 404, .times = 1});
    for (int i = 0; i < 2; ++i)
        videos.fetchMvData([&] { ++answers; });
    ASSERT_TRUE(testing_support::waitUntil([&] { return answers == 1; }));
    EXPECT_TRUE(videos.getMvDataVo("11"));
    clock.advance(50);
    ASSERT_TRUE(testing_support::waitUntil([&] { return answers == 2; }));
    EXPECT_TRUE(videos.getMvDataVo("11"));
}

// The counters must hold one video and its size once, however often it is loaded. The same course
// object is read throughout, so it has to be updated in place.
TEST_F(StorageDelegatesTest, ACourseCountsItsVideosOnce) {
    const auto course = storage.saveAndUpdateCourse(11, rt::Value::object({{"timestamp", 1}}));
    EXPECT_EQ(loadMv("colours", true), "done");
    const qint64 size = stored("11/mv/colours.mp4").size();
    EXPECT_TRUE(videos.checkMvDownloaded(11, "colours"));
    EXPECT_EQ(videos.checkUpdateMvSize(11, "colours"), size);
    EXPECT_EQ(course->assetsDownloaded, 1);
    EXPECT_EQ(course->assetsDownloadedSize, size);

    // Marking the video as outdated makes it count as not downloaded, so the next load fetches it
    // again. That load must replace its share in the counters: 1 stays 1 and the size does not
    // double.
    videos.updateMvState(11, "colours", false, MvStorageDelegate::HASH_OUTDATE);
    EXPECT_FALSE(videos.checkMvDownloaded(11, "colours"));
    EXPECT_EQ(loadMv("colours", true), "done");
    EXPECT_EQ(course->assetsDownloaded, 1);
    EXPECT_EQ(course->assetsDownloadedSize, size);

    bool isDeleted = false;
    storage.deleteCourseAll(11, [&] { isDeleted = true; }, {});
    EXPECT_TRUE(isDeleted);
    // A count of 1 after this load shows that deleting the course had set the counters back;
    // otherwise they would stand at 2.
    EXPECT_EQ(loadMv("colours", true), "done");
    EXPECT_EQ(course->assetsDownloaded, 1);
    EXPECT_EQ(course->assetsDownloadedSize, size);
}

// An answer can arrive whole and still be a web page. This one begins with a line break, so
// looking at the first character alone would not find the tag.
TEST_F(StorageDelegatesTest, ALoginPageIsNoVideo) {
    server.setFault("/colours.mp4", Fault::answer("\n<html>Sign in first</html>").once());
    EXPECT_EQ(loadMv("colours"), "colours");
    EXPECT_FALSE(videos.checkMvDownloaded(11, "colours"));
}

TEST_F(StorageDelegatesTest, CoversAreDownloadedOnceAndLoadedFromTheStorage) {
    const auto& assets = facade.proxy<LoadProxy>()->assetManager();
    const auto load = [&] {
        bool isDone = false;
        books.loadLibraryCover({301, 999}, [&] { isDone = true; });
        finishLoading();
        EXPECT_TRUE(isDone);
        const bool isThere = assets->isAvailable("library_cover_301", "group_library_cover");
        // Drops the cover from memory, so the next load has to take it from the storage or the
        // server.
        assets->removeGroup("group_library_cover");
        return isThere;
    };
    EXPECT_TRUE(load());
    EXPECT_TRUE(load());
    EXPECT_EQ(server.requests("/library/301/1024x768/cover.png").size(), 1);

    // One that cannot be read is deleted, and there again the next time.
    store("library/301/1024x768/cover.png", "no picture");
    // The spoilt file costs this load its picture, though it still reports that it is done. The
    // load after it makes the second request.
    EXPECT_FALSE(load());
    EXPECT_TRUE(load());
    EXPECT_EQ(server.requests("/library/301/1024x768/cover.png").size(), 2);

    bool isDone = false;
    videos.loadMvCover([&] { isDone = true; }, {});
    // There is no finishLoading before this check: the callback must already have run when
    // loadMvCover returns.
    EXPECT_TRUE(isDone);
}
