/*
 * Downloads course 11 from a test server into local storage and checks the notes, files and counts
 * that result. A wish for a course, unit or group is answered first; if it is ready, a task sends
 * progress notes and then one closing note, whose numbers are total, done, left and failed after
 * the update flag. Packages can also be fetched directly, with callbacks instead of notes, once
 * loadList has brought the course's lists. restart opens the storage anew to show what was kept.
 */
#include "PackagesTest.h"
#include "runtime/base/Error.h"
#include "shell/constant/NotificationName.h"

#include <QDir>

using school::Fault;
using testing::ElementsAre;
using testing_support::zipOf;

namespace {

using Storage = LocalStorageProxy;
// Two packages for each of the units 1101 to 1104. With the videos colours and fruit they make the
// ten assets that the closing notes count.
const std::vector<int> packages{110101, 110102, 110201, 110202, 110301, 110302, 110401, 110402};

class CourseDownloadTest : public PackagesTest {
protected:
    /// Answers what became of the wish, and waits for the end of the task.
    QString downloadCourse(bool isUpdate = false) {
        QString result;
        // Without this, the closing note of an earlier task would end the wait at once.
        notes->all.clear();
        storage().tryDownloadCourseAll(
            11,
            [&](const QString& answer, const rt::Value& info) {
                result = answer + " " + info.toJson();
            },
            [&](const KidoraErrorEvent::Ptr& failure) { result = failure->reason; }, isUpdate);
        // A refused wish starts no task and sends no closing note, so only a ready one is waited
        // for to its end.
        EXPECT_TRUE(finish([&] { return !result.isEmpty() && (isOver() || !isReady(result)); }));
        return result;
    }
    static bool isReady(const QString& result) { return result.startsWith(Storage::TASK_READY); }
    bool isOver() const {
        return notes->has("LOAD_TASK_COMPLETE") || notes->has("LOAD_TASK_FAIL") ||
               notes->has("LOAD_TASK_INTERRUPT");
    }

    /// "done", or why not.
    QString update(const std::vector<int>& ids, const std::function<void()>& meanwhile = {}) {
        // The ratios of successive calls pile up in the fixture, so a test that checks them clears
        // them first. `meanwhile` runs after the download has been started and before anything
        // waits for it.
        QString result;
        storage().updatePackDlc(
            ids, [&](double ratio) { ratios.push_back(ratio); }, [&](qint64) { result = "done"; },
            [&](const KidoraErrorEvent::Ptr& failure) { result = failure->reason; }, 11);
        if (meanwhile) meanwhile();
        EXPECT_TRUE(finish([&] { return !result.isEmpty(); }));
        return result;
    }
    void loadList() {
        bool isThere = false;
        storage().initDlcState(11, [&] { isThere = true; }, {});
        // A failed ASSERT leaves only this helper; the test that called it goes on.
        ASSERT_TRUE(finish([&] { return isThere; }));
    }
    /// The server has another version of the package.
    void renew(int id, qint64 passed = 43'200'001) {
        // The lists are loaded once before the package changes and once after, so that storage can
        // see the difference between them.
        storage().checkAndDirtyAllCourseDlc();
        loadList();
        const QString name = QString::number(id) + "/package.json";
        server.files().put(addressOf(id), zipOf({{name, "new"}}));
        // Twelve hours are 43'200'000 milliseconds, and the default is one more. A negative value
        // sets the clock back instead.
        clock.setWallTime(clock.wallTime() + passed);
        storage().checkAndDirtyAllCourseDlc();
        loadList();
    }

    std::vector<double> ratios;
};

}  // namespace

TEST_F(CourseDownloadTest, AWholeCourseIsDownloadedAndKept) {
    EXPECT_EQ(downloadCourse(), R"(TASK_READY [0,"0/10"])");
    // Ten progress notes, one for each asset, and the closing note.
    ASSERT_EQ(notes->all.size(), 11);
    EXPECT_EQ(notes->all[0], R"(LOAD_TASK_PROGRESS [0.1,"1/10"])");
    EXPECT_EQ(notes->all[9], R"(LOAD_TASK_PROGRESS [1,"10/10"])");
    EXPECT_EQ(notes->all[10], "LOAD_TASK_COMPLETE [false,10,10,0,0]");
    qint64 size = stored("11/mv/colours.mp4").size() + stored("11/mv/fruit.mp4").size();
    for (int id : packages) {
        EXPECT_TRUE(isStored(id));
        size += stored(packageOf(id)).size();
    }
    EXPECT_TRUE(storage().getCourseVoById(11)->checkAssetsDownloaded());
    // The size kept for the course is the sum of the stored files, eight packages and two videos.
    EXPECT_EQ(storage().getCourseVoById(11)->assetsDownloadedSize, size);

    restart();
    EXPECT_TRUE(storage().getCourseVoById(11)->checkAssetsDownloaded());
    EXPECT_TRUE(storage().checkDlcExist(110101));
    // Nothing is left to load, so the task is ready at 1 and sends its closing note without any
    // progress.
    EXPECT_EQ(downloadCourse(), R"(TASK_READY [1,"10/10"])");
    EXPECT_THAT(notes->all, ElementsAre("LOAD_TASK_COMPLETE [false,10,10,0,0]"));
}

TEST_F(CourseDownloadTest, AnInterruptedCourseGoesOnWhereItWas) {
    // Interrupts from inside the second progress note, so two assets are done and eight are left.
    notes->onNote = [&] {
        if (notes->all.size() == 2) storage().interruptCurtDownloadTask();
    };
    downloadCourse();
    EXPECT_EQ(notes->all.last(), "LOAD_TASK_INTERRUPT [false,10,2,8,0]");
    notes->onNote = {};
    const int seen = int(notes->all.size());
    // This wait is meant to run out: no note may follow the one that told of the interruption.
    finish([&] { return notes->all.size() > seen; }, 50);
    EXPECT_EQ(notes->all.size(), seen);

    restart();
    EXPECT_EQ(downloadCourse(), R"(TASK_READY [0.2,"2/10"])");
    EXPECT_EQ(notes->all.last(), "LOAD_TASK_COMPLETE [false,10,10,0,0]");
    // One request over both runs shows that the second did not load the first package again.
    EXPECT_EQ(server.requests(addressOf(110101)).size(), 1);
}

TEST_F(CourseDownloadTest, WhatHasComeCanBeClearedAlsoWhenTheSystemEndsTheApp) {
    std::vector<std::pair<int, bool>> kept;
    // Reads the course list from the database at each note, while the task still runs. The count
    // and size must be there already, since an app ended by the system gets no chance to save them
    // later.
    notes->onNote = [&] {
        for (const CourseVo::Ptr& course : facade.proxy<DBProxy>()->getCourseList())
            if (course->courseId == 11)
                kept.emplace_back(course->assetsDownloaded, course->assetsDownloadedSize > 0);
        if (kept.size() == 2) storage().interruptCurtDownloadTask();
    };
    downloadCourse();
    // The closing note adds a third entry, which does not matter here.
    kept.resize(2);
    EXPECT_THAT(kept, ElementsAre(std::pair(1, true), std::pair(2, true)));
}

TEST_F(CourseDownloadTest, AFaultOfAListenerHoldsNothingUp) {
    // Each note throws, the progress notes as well as the last. The task must still reach its end,
    // and the faults are collected for takeErrors.
    notes->onNote = [] { throw rt::Error("a fault"); };
    downloadCourse();
    EXPECT_EQ(notes->all.last(), "LOAD_TASK_COMPLETE [false,10,10,0,0]");
    EXPECT_EQ(downloadCourse(), R"(TASK_READY [1,"10/10"])");
    EXPECT_FALSE(testing_support::takeErrors().isEmpty());
}

TEST_F(CourseDownloadTest, ACourseThatIsGivenUpBeforeItsListsCameStaysWhereItIs) {
    server.onFault = [&](const school::Request&, const Fault&) {
        rt::later([&] { storage().interruptCurtDownloadTask(); });
    };
    // The delay leaves time to give up the wish while the list is on its way. It then fails
    // without a single note, and the next wish starts at 0 of 10.
    server.setFault("/package_bin_resource_list", Fault::delay(50).once());
    EXPECT_EQ(downloadCourse(), Storage::FAIL_EXIT);
    EXPECT_THAT(notes->all, testing::IsEmpty());
    EXPECT_EQ(downloadCourse(), R"(TASK_READY [0,"0/10"])");
}

TEST_F(CourseDownloadTest, ATaskEndsWhenItsVideoIsStopped) {
    const auto downloadUntilVideo = [&](const std::function<void()>& stop) {
        server.clearRequests();
        server.setFault("/colours.mp4", Fault::silence(100).once());
        // The packages come before the videos, so eight assets are done when the first video is
        // asked for. The stop is put off with rt::later, to run outside the server's own handler.
        server.onAnswer = [=](const school::Request& request, int) {
            if (request.path.endsWith("/colours.mp4")) rt::later(stop);
        };
        downloadCourse();
        // Removed so that a later download is not stopped at its video too.
        server.onAnswer = {};
    };
    // An interrupted video still counts as left, 8 done and 2 left. Stopped by the notification
    // below, it counts as failed, 8 done, 1 left and 1 failed.
    downloadUntilVideo([&] { storage().interruptCurtDownloadTask(); });
    EXPECT_EQ(notes->all.last(), "LOAD_TASK_INTERRUPT [false,10,8,2,0]");
    downloadUntilVideo([&] { facade.sendNotification(NotificationName::STOP_CURT_REMOTE_LOAD); });
    EXPECT_EQ(notes->all.last(), "LOAD_TASK_FAIL [false,10,8,1,1]");
    EXPECT_EQ(downloadCourse(), R"(TASK_READY [0.8,"8/10"])");
    EXPECT_EQ(notes->all.last(), "LOAD_TASK_COMPLETE [false,10,10,0,0]");
}

TEST_F(CourseDownloadTest, WhatCannotBeHadEndsTheTaskAndIsTriedAgain) {
    // The package before it is stored in the first round and kept. Each round therefore ends with
    // the same numbers: 1 done, 8 left and 1 failed, because a failure ends the task at that
    // asset. No part of the refused package may stay behind.
    const auto failToLoad = [&] {
        downloadCourse();
        EXPECT_EQ(notes->all.last(), "LOAD_TASK_FAIL [false,10,1,8,1]");
        EXPECT_FALSE(storage().checkDlcExist(110102));
        EXPECT_EQ(stored(packageOf(110102)), QByteArray());
    };
    for (const Fault& fault :
         {Fault::httpStatus(404), Fault::cut(300), Fault::answer("<html>Sign in first</html>")}) {
        server.setFault(addressOf(110102), fault.once());
        failToLoad();
    }
    // Copied first, since the next line overwrites the server's file.
    const QByteArray package = *server.files().read(addressOf(110102));
    // The archive itself is whole but belongs to another package, and must be refused like a
    // damaged one.
    server.files().put(addressOf(110102), *server.files().read(addressOf(210101)));
    failToLoad();
    server.files().put(addressOf(110102), testing_support::withFlippedByte(package));
    failToLoad();

    server.files().put(addressOf(110102), package);
    downloadCourse();
    EXPECT_EQ(notes->all.last(), "LOAD_TASK_COMPLETE [false,10,10,0,0]");
    EXPECT_TRUE(isStored(110102));
}

TEST_F(CourseDownloadTest, OneDownloadRunsAtATime) {
    QStringList results;
    const auto note = [&](const QString& answer, const rt::Value&) { results += answer; };
    const auto fail = [&](const KidoraErrorEvent::Ptr& failure) { results += failure->reason; };
    loadList();
    // Holds up the first package so that the task is still running when the direct downloads are
    // asked for.
    server.setFault(addressOf(110101), Fault::delay(50).once());
    storage().tryDownloadCourseAll(99, note, fail);
    // Both pass the first test, before the list of videos has come.
    storage().tryDownloadCourseAll(11, note, fail);
    storage().tryDownloadGroupAll(11, {1101}, {}, note, fail);
    ASSERT_TRUE(finish([&] { return results.size() == 3; }));
    // While a task runs, both direct downloads are refused at once with an empty reason. These are
    // the last two results.
    storage().updatePackDlc({110402}, {}, {}, fail, 11);
    storage().downloadErrorSrc(11, {110402}, {}, {}, fail);
    EXPECT_THAT(results, ElementsAre("TASK_NO_COURSE", "TASK_READY", "TASK_PENDING", "", ""));
    ASSERT_TRUE(finish([&] { return isOver(); }));
    EXPECT_EQ(notes->all.last(), "LOAD_TASK_COMPLETE [false,10,10,0,0]");

    // Now the other way round: a direct download is under way, and a wish for a unit is refused.
    storage().updatePackDlc({110402}, {}, {}, fail, 11);
    storage().tryDownloadOneUnitAll(11, 1101, note, fail);
    EXPECT_EQ(results.last(), "TASK_DOING");
}

TEST_F(CourseDownloadTest, AnUpdateReplacesOnePackage) {
    downloadCourse();
    // More than twelve hours backwards. A clock that was set back must lead to a fresh look at the
    // lists just as one that moved on.
    const qint64 setBack = -44'000'000;
    renew(110201, setBack);
    storage().checkCourseDlcUpdate();
    const CourseVo::Ptr course = storage().getCourseVoById(11);
    EXPECT_TRUE(course->needUpdate);
    EXPECT_TRUE(storage().checkUnitDlcNeedUpdate(11, 1102));
    EXPECT_FALSE(storage().checkUnitDlcNeedUpdate(11, 1101));

    const QByteArray old = stored(packageOf(110201));
    const qint64 size = course->assetsDownloadedSize;
    server.setFault(addressOf(110201), Fault::httpStatus(500).once());
    // The outdated package counts as missing for the update, which therefore starts at 9 of 10.
    // When its download fails, the old file, the count of 10 and the size must remain.
    EXPECT_EQ(downloadCourse(true), R"(TASK_READY [0.9,"9/10"])");
    EXPECT_EQ(notes->all.last(), "LOAD_TASK_FAIL [true,10,9,0,1]");
    EXPECT_EQ(stored(packageOf(110201)), old);
    EXPECT_EQ(course->assetsDownloaded, 10);
    EXPECT_EQ(course->assetsDownloadedSize, size);

    downloadCourse(true);
    EXPECT_EQ(notes->all.last(), "LOAD_TASK_COMPLETE [true,10,10,0,0]");
    EXPECT_TRUE(isStored(110201));
    // The old package's bytes are taken off before the new ones are added, or the size would grow
    // with each update.
    EXPECT_EQ(course->assetsDownloadedSize, size - old.size() + stored(packageOf(110201)).size());
    EXPECT_FALSE(course->needUpdate);
    // Only a package that replaced another counts as new, not one loaded for the first time. The
    // mark is cleared on request and stays cleared after a restart.
    EXPECT_TRUE(storage().checkDlcPackIsNew(110201));
    EXPECT_FALSE(storage().checkDlcPackIsNew(110101));
    storage().oldDlcIsNewStatus(110201);
    restart();
    EXPECT_FALSE(storage().checkDlcPackIsNew(110201));
}

TEST_F(CourseDownloadTest, PackagesThatCouldNotBeWrittenAreNotLoadedAgain) {
    loadList();
    // A plain file takes the place of the folder for the packages, so nothing can be written below
    // it.
    store("dlc_zip", "in the way");
    EXPECT_EQ(update({110101, 110102}), Storage::FAIL_IO_ERROR);
    EXPECT_FALSE(storage().checkDlcExist(110101));

    ASSERT_TRUE(QFile::remove(folder.filePath("storage/dlc_zip")));
    // The bytes of both packages have come by now but are not on disk. The renewed one must be
    // fetched again, while the other is written without a second request.
    renew(110102);
    ratios.clear();
    // The first package is named twice and must be neither loaded nor counted twice. The ratio
    // starts at 0, does not fall and ends at 1.
    EXPECT_EQ(update({110101, 110102, 110101}), "done");
    EXPECT_EQ(server.requests(addressOf(110101)).size(), 1);
    EXPECT_TRUE(isStored(110101));
    EXPECT_TRUE(isStored(110102));
    EXPECT_FALSE(storage().checkDlcNeedUpdate(110102, 11));
    EXPECT_EQ(ratios.front(), 0);
    EXPECT_TRUE(std::ranges::is_sorted(ratios));
    EXPECT_EQ(ratios.back(), 1);
}

TEST_F(CourseDownloadTest, ADownloadSurvivesTheBackgroundAndEndsWithTheScreen) {
    const auto atFirstPackage = [&](const std::function<void()>& call) {
        // The handler keeps its own copy of `call`, since it outlives this function and the
        // temporary passed in. `isFirst` lets it act only once, so later packages, and later
        // downloads under the same handler, are left alone.
        server.onAnswer = [=, isFirst = true](const school::Request& request, int) mutable {
            if (!request.path.endsWith("_1x.zip")) return;
            if (std::exchange(isFirst, false)) rt::later(call);
        };
    };
    atFirstPackage([&] { storage().interruptByLock(); });
    const QString result = update({110101, 110102}, [&] {
        // Waits for a second request that must not come while the tablet is locked, so running out
        // of time is the good case. Unlocking then lets the download finish.
        finish([&] { return server.requests("_1x.zip").size() > 1; }, 50);
        EXPECT_EQ(server.requests("_1x.zip").size(), 1);
        storage().recoverFromLock();
    });
    EXPECT_EQ(result, "done");

    // A task, which downloads each package by itself, waits too.
    loadList();
    const rt::Lifetime life;
    size_t askedMeanwhile = 0;
    // The requests of the download above would otherwise be counted with those of the task.
    server.clearRequests();
    atFirstPackage([&] {
        storage().interruptByLock();
        clock.after(50, life, [&] {
            // Taken just before unlocking. Of the unit's two packages, only the first may have
            // been asked for by then.
            askedMeanwhile = server.requests("_1x.zip").size();
            storage().recoverFromLock();
        });
    });
    storage().tryDownloadOneUnitAll(11, 1103, [](const QString&, const rt::Value&) {}, {});
    ASSERT_TRUE(finish([&] { return isOver(); }));
    EXPECT_EQ(askedMeanwhile, 1);
    EXPECT_EQ(notes->all.last(), "LOAD_TASK_COMPLETE [false,2,2,0,0]");

    // The server falls silent within the package, so the exit comes in the middle of a download.
    // The fault holds for one request, and the next try succeeds.
    server.setFault(addressOf(110201), Fault::silence(300).once());
    atFirstPackage([&] { storage().interruptByExit(); });
    EXPECT_EQ(update({110201}), Storage::FAIL_EXIT);
    EXPECT_EQ(update({110201}), "done");
}

TEST_F(CourseDownloadTest, OnlyMissingAndBrokenPackagesOfErrorBanksAreLoaded) {
    loadList();
    // One of the two packages is on the tablet beforehand, so the first load asks only for the
    // other.
    update({110101});
    const auto load = [&] {
        bool isDone = false;
        storage().downloadErrorSrc(11, {110101, 110102}, {}, [&](qint64) { isDone = true; }, {});
        EXPECT_TRUE(finish([&] { return isDone; }));
    };
    load();
    EXPECT_EQ(server.requests(addressOf(110101)).size(), 1);
    EXPECT_EQ(server.requests(addressOf(110102)).size(), 1);
    // Marked as outdated, the package still counts as existing but is loaded again: 2 requests for
    // it against 1 for its neighbour.
    storage().setDlcIsOutdate(110101, 11);
    EXPECT_TRUE(storage().checkDlcExist(110101));
    load();
    EXPECT_EQ(server.requests(addressOf(110101)).size(), 2);
    EXPECT_EQ(server.requests(addressOf(110102)).size(), 1);
}

TEST_F(CourseDownloadTest, AClearedCourseIsGoneFromTheTablet) {
    downloadCourse();
    bool isDone = false;
    storage().deleteCourseAll(11, [&] { isDone = true; }, {});
    // Nothing is waited for here: the answer comes before deleteCourseAll returns.
    EXPECT_TRUE(isDone);
    for (const QString& path : {packageOf(110101), QString("11/mv/colours.mp4")})
        EXPECT_FALSE(QFile::exists(folder.filePath("storage/" + path)));
    restart();
    const CourseVo::Ptr course = storage().getCourseVoById(11);
    EXPECT_FALSE(storage().checkDlcExist(110101));
    EXPECT_EQ(course->assetsDownloaded, 0);
    EXPECT_EQ(course->assetsDownloadedSize, 0);
    // The total stays known after clearing, so the next wish can start at 0 of 10.
    EXPECT_EQ(course->assetsTotal, 10);
    EXPECT_EQ(downloadCourse(), R"(TASK_READY [0,"0/10"])");
    // The pointer was taken before the download, so the course is brought up to date in place and
    // not exchanged for another object.
    EXPECT_TRUE(course->checkAssetsDownloaded());
}

TEST_F(CourseDownloadTest, ACourseThatGotAnotherPackageIsNotWholeAnyMore) {
    downloadCourse();
    auto& courses = server.school().curriculum.courses;
    // Replaces 110402, the last package of the last unit. The course still has ten assets, but one
    // of them is not on the tablet, so comparing the totals alone would not show it.
    std::ranges::find(courses, 11, &school::Course::id)->units[3].packages[1].id = 110501;
    restart();
    bool isKnown = false;
    storage().initCourserRemoteResData(11, [&] { isKnown = true; }, {});
    ASSERT_TRUE(finish([&] { return isKnown; }));
    EXPECT_FALSE(storage().getCourseVoById(11)->checkAssetsDownloaded());
}

TEST_F(CourseDownloadTest, APackageThatTheSchoolHasReplacedHoldsTheOthersUpOnce) {
    loadList();
    auto& courses = server.school().curriculum.courses;
    // Changed after the lists were loaded, so the app still asks for 110101, which the server no
    // longer gives.
    std::ranges::find(courses, 11, &school::Course::id)->units[0].packages[0].id = 110501;
    server.files().put(addressOf(110501), zipOf({{"110501/package.json", "new"}}));
    server.setFault(addressOf(110101), Fault::httpStatus(404));
    downloadCourse();
    EXPECT_EQ(notes->all.last(), "LOAD_TASK_FAIL [false,10,0,9,1]");
    // The refusal of 110101 still stands, so this run can only succeed by loading the lists again
    // after the failure and asking for 110501.
    downloadCourse();
    EXPECT_EQ(notes->all.last(), "LOAD_TASK_COMPLETE [false,10,10,0,0]");
}

TEST_F(CourseDownloadTest, AUnitAndAGroupCountForTheirCourse) {
    const CourseVo::Ptr course = storage().getCourseVoById(11);
    // Takes any of the wishes as a generic call and hands it callbacks that ignore the answer. The
    // notes are cleared first, so isOver speaks of this task.
    const auto start = [&](const auto& download) {
        notes->all.clear();
        download([](const QString&, const rt::Value&) {}, [](const KidoraErrorEvent::Ptr&) {});
        ASSERT_TRUE(finish([&] { return isOver(); }));
    };
    loadList();
    start([&](auto... calls) { storage().tryDownloadOneUnitAll(11, 1101, calls...); });
    EXPECT_EQ(notes->all.last(), "LOAD_TASK_COMPLETE [false,2,2,0,0]");
    EXPECT_TRUE(storage().checkUnitDlcDownloaded(11, 1101));
    start([&](auto... calls) {
        storage().tryDownloadGroupAll(11, {1101, 1102}, {"colours"}, calls...);
    });
    // Two units with two packages each and one video make five. The two packages loaded before
    // count as done from the start.
    EXPECT_EQ(notes->all.last(), "LOAD_TASK_COMPLETE [false,5,5,0,0]");
    // The course counts the same files, 5 of its own 10, and its total must not shrink to that of
    // the group.
    EXPECT_EQ(course->assetsDownloaded, 5);
    EXPECT_EQ(course->assetsTotal, 10);
}

TEST_F(CourseDownloadTest, WithoutTheListOfVideosACourseCountsAsBefore) {
    downloadCourse();
    restart();
    // The restarted app cannot get the list of videos. The total must stay at 10 instead of
    // falling to the eight packages, and the size kept from before must not change.
    server.setFault("/vorizeviz.mv.conf", Fault::httpStatus(404).once());
    const qint64 size = storage().getCourseVoById(11)->assetsDownloadedSize;
    downloadCourse();
    EXPECT_EQ(storage().getCourseVoById(11)->assetsTotal, 10);
    EXPECT_TRUE(storage().getCourseVoById(11)->checkAssetsDownloaded());
    EXPECT_EQ(storage().getCourseVoById(11)->assetsDownloadedSize, size);
}
