/*
 * Breaks four kinds of download in different ways and checks what the pupil then sees. A row of
 * the table names the file to disturb and how to reach the button that fetches it. The fixture
 * signs in and opens that page before a test body runs. Each test spoils one download or leaves
 * it, then clears the fault and runs the same download to its end on the same app.
 */
#include "ListTest.h"
#include "runtime/base/Directories.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/lists/Panels.h"

#include <QDirIterator>

namespace {

using namespace ways;

// The table is filled before main runs, so the Things come from functions, which are called afresh
// at each use.
struct Download {
    // Ends up in the test's name, so it must be unique and hold letters, digits or underscores
    // only.
    const char* name;
    /// The end of the path of the file that goes wrong.
    QString file;
    // Starts in the lobby and ends on the page that has the button.
    std::function<void(Pupil&)> open;
    /// What starts it, and what shows as long as something is missing.
    std::function<Thing()> button;
    std::function<Thing()> tip;
};

// openCourse can also be given a course, so it needs this form with one argument to fit the field.
void openUnits(Pupil& pupil) {
    openCourse(pupil);
}

// The first unit comes with the app.
const Download downloads[] = {
    {"Package", ".zip",
     [](Pupil& pupil) {
         openHomework(pupil);
         openHomeworkUnit(pupil, 1);
     },
     [] { return packageTile(0); }, [] { return Thing("tipDownload").in(packageTile(0)); }},
    {"Unit", "110202_1x.zip", openUnits, [] { return unitTile("Animals"); },
     [] { return Thing("tip_download").in(unitTile("Animals")); }},
    {"Video", ".mp4", openUnits, videoTile, [] { return Thing("tip_download").in(videoTile()); }},
    {"Group", "110201_1x.zip", openUnits, [] { return Thing("btnDownload"); },
     [] { return Thing("btnDownload"); }},
};

class DownloadsTest : public ListTest, public testing::WithParamInterface<Download> {
protected:
    // The member download is already bound here, because default member initialisers run before
    // this body.
    DownloadsTest() {
        signIn();
        download.open(pupil);
    }

    void startHeld() {
        // The fault must be in place before the tap. Waiting for both the request and dlProgress
        // makes sure that the download is under way on the server's side and on the screen when a
        // test goes on.
        server.setFault(download.file, Fault::silence(2000));
        pupil.tap(download.button());
        pupil.waitUntil("the file is asked for",
                        [&] { return !server.requests(download.file).empty(); });
        pupil.waitFor("dlProgress");
    }
    // Needs at least one earlier request for the file, as its name is taken from the last one.
    void expectNothingHalf() {
        pupil.waitToTouch(download.button());
        EXPECT_TRUE(pupil.sees(download.tip()));
        EXPECT_FALSE(pupil.sees("dlProgress") || pupil.sees("msgUI"));
        // For a path that ends in /110202_1x.zip the name is 110202_1x.zip and the stem 110202. A
        // stored file whose path holds the stem counts as a leftover, unless it lies under /icon/.
        const QString name = server.requests(download.file).back().path.section('/', -1);
        const QString stem = name.section('.', 0, 0).section('_', 0, 0);
        const QString storage = rt::directoryPath(rt::Directory::ApplicationStorage);
        for (QDirIterator file(storage, QDir::Files, QDirIterator::Subdirectories);
             file.hasNext();) {
            const QString path = file.next();
            EXPECT_FALSE(path.contains(stem) && !path.contains("/icon/")) << path;
        }
    }
    void expectItCanBeDoneAgain() {
        // With the fault still set, the new attempt would fail like the first.
        server.clearFaults();
        pupil.tap(download.button());
        pupil.waitUntilGone(download.tip());
        pupil.waitToTouch("btnBack");
        pupil.waitUntilGone("dlProgress");
        // Leaves time for a late message or a returning tip to show itself.
        pupil.wait(1000);
        EXPECT_FALSE(pupil.sees(download.tip()) || pupil.sees("msgUI"));
    }

    const Download& download = GetParam();
};

TEST_P(DownloadsTest, OneThatIsCutOrRefusedSaysSoAndCanBeStartedAgain) {
    // The second fault meets a download that has just failed, so the loop also covers a restart
    // that fails again.
    for (const Fault& fault : {Fault::cut(2000), Fault::httpStatus(403)}) {
        server.setFault(download.file, fault);
        pupil.tap(download.button());
        EXPECT_EQ(dismissPanel(), LocalStorageProxy::MSG_DOWNLOAD_FAIL);
        expectNothingHalf();
    }
    expectItCanBeDoneAgain();
}

TEST_P(DownloadsTest, OneThatIsLeftEndsWithoutAnErrorAndCanBeStartedAgain) {
    startHeld();
    // Some downloads have a stop button and block the way back meanwhile. The others block their
    // own button and let btnBack ask: noBtn keeps the download going, okBtn leaves it.
    if (pupil.sees("btnStop")) {
        EXPECT_FALSE(pupil.canTouch("btnBack"));
        pupil.tap("btnStop");
    } else {
        EXPECT_FALSE(pupil.canTouch(download.button()));
        pupil.tap("btnBack");
        EXPECT_EQ(dismissPanel("noBtn"), Panels::MSG_LEAVE_DOWNLOAD);
        EXPECT_TRUE(pupil.sees("dlProgress"));
        pupil.tap("btnBack");
        answerPanel(pupil, "okBtn");
        // Opening starts from the lobby, so a pupil who lands on the homework card has one more
        // step to go.
        if (pupil.sees(homeworkCard())) pupil.tap("btnBack");
        download.open(pupil);
    }
    expectNothingHalf();
    expectItCanBeDoneAgain();
}

TEST_P(DownloadsTest, OneThatLosesItsScreenDoesNotStandInTheWayOfTheNext) {
    startHeld();
    // Told directly, since btnBack would be blocked or would ask first. The next download has to
    // work although this one was neither stopped nor answered for.
    tablet.tell(NotificationName::PAGE_BACK);
    download.open(pupil);
    expectItCanBeDoneAgain();
}

INSTANTIATE_TEST_SUITE_P(Lists, DownloadsTest, testing::ValuesIn(downloads),
                         [](const auto& info) { return info.param.name; });

}  // namespace
