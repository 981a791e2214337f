/*
 * Plays a pupil who opens the video list of the whole app, downloads, plays and turns pages, and
 * checks what she sees, what is stored and what the server was asked. The fixture's helpers wait
 * until a page or panel can be touched, so that the next step does not come too early. What the
 * server offers is changed before the list opens, while faults and stored files are also changed
 * in between. The tests reach into the app's proxies for what the screen does not show: covers
 * held, downloads recorded and the last video.
 */
#include "pupil/ways/Lists.h"
#include "pupil/ways/Lobby.h"
#include "pupil/ways/Runs.h"
#include "pupil/ways/Videos.h"
#include "runtime/base/Directories.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/KidoraFacade.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/packages/MvStorageDelegate.h"
#include "shell/core/model/resources/LoadProxy.h"
#include "shell/video/VideoShow.h"
#include "shell/video/view/VideoListExMdt.h"
#include "shell/video/view/VideoShowView.h"
#include "testing/AppTest.h"

#include <QFile>
#include <QUrl>

namespace {

using namespace ways;
using rt::Value;
using school::Fault;

const QString courses = "/app/dorvi/course/";

class VideoListTest : public testing_support::AppTest {
protected:
    void enter() {
        signInAtOnce(tablet);
        openVideos(pupil);
    }
    // The list picks its video anew from the saved one when it opens, so a changed lastVideo()
    // shows only after this.
    void enterAgain() {
        pupil.tap("btnBack");
        openVideos(pupil);
    }
    // Returns only when the page can be touched again, so that a tap right after it is not lost
    // while the pages move.
    void turn(const QString& arrow) {
        pupil.tap(arrow);
        pupil.waitToTouch("btnBack");
    }
    QString selected() { return pupil.read("txtVideoName"); }
    // The text is read before the answer, while the panel is still open, and handed back for the
    // test to compare.
    QString dismissPanel(const QString& button = "confirmBtn") {
        pupil.waitToTouch("msgUI/" + button);
        const QString text = pupil.read("msgUI/text");
        answerPanel(pupil, button);
        return text;
    }

    /// Courses from 101 on with so many videos, whose keys and names are "a0", "a1", … "b0", ….
    void offer(const std::vector<int>& sizes) {
        // One real picture serves as the cover of every video, so that the covers can be decoded.
        const QByteArray cover =
            server.files().read(courses + "11/mv/icon/1024x768/zoo.png").value();
        Value list = Value::object();
        for (int course = 0; course < std::ssize(sizes); ++course) {
            const QString id = QString::number(101 + course);
            Value keys = Value::list();
            for (int video = 0; video < sizes[size_t(course)]; ++video) {
                // The letter stands for the course and the number for the place: offer({5, 5, 5,
                // 5, 2}) gives courses 101 to 105, from "a0" to "e1".
                const QString key = QChar('a' + course) + QString::number(video);
                keys.append(key);
                server.files().put(courses + id + "/mv/1024x768/" + key + ".png", cover);
            }
            // A size of 0 still lists its course, with no videos in it.
            list.set(id, Value::object({{"mv", keys}, {"name", keys}, {"position", course}}));
        }
        // Takes the place of the server's own list, so it has to happen before the app asks for
        // it, which means before signing in.
        server.files().put(courses + "vorizeviz.mv.conf", list.toJson());
    }
    static bool holdsCover(const QString& key) {
        return proxy<LoadProxy>()->assetManager()->isAvailable(key, AssetsConstant::GROUP_MV_COVER);
    }

    template <class T>
    static std::shared_ptr<T> proxy() {
        return KidoraFacade::getInstance().proxy<T>();
    }
    static MvStorageDelegate& videos() { return proxy<LocalStorageProxy>()->mvDelegate(); }
    // A reference into the current user, so that a test can also set it. It holds course and key,
    // as in "21_transport".
    static QString& lastVideo() { return proxy<DBProxy>()->currentUser()->mvKey; }
    // The storage gives the place as a URL, while QFile needs a plain path.
    static QString fileOf(const QString& key, int course) {
        return QUrl(videos().getMvLocalPath(key, course)).toLocalFile();
    }
    // QFile::copy does not overwrite, so the downloaded film has to go first. The short one lets a
    // test reach the end of a video soon.
    static void shorten(const QString& file) {
        QFile::remove(file);
        QFile::copy(SHORT_FILM, file);
    }
};

TEST_F(VideoListTest, SheDownloadsAVideoPlaysItAndFindsItAgain) {
    enter();
    EXPECT_EQ(selected(), "Colours");
    EXPECT_EQ(pupil.read("txtCourseName"), "你好英语");
    // The first course has none before it, and nothing can be started until it is downloaded.
    EXPECT_FALSE(pupil.sees("btnPre") || pupil.sees("startBtn"));
    EXPECT_EQ(pupil.waitFor(videoSlot(4))->x(), 895);
    EXPECT_EQ(pupil.waitFor<rt::MovieClip>(onScreen("unitName_1"))->currentFrame(), 0);

    turn("btnNext");
    EXPECT_EQ(selected(), "The weather");
    EXPECT_FALSE(pupil.sees("btnNext"));
    EXPECT_EQ(pupil.waitFor<rt::MovieClip>(onScreen("unitName_1"))->currentFrame(), 1);
    selectVideo(pupil, 3);
    downloadVideo(pupil);
    pupil.tap("btnPlayAll");
    EXPECT_TRUE(pupil.sees("btnPlayOne"));
    // Taken before the film starts, since the rate is higher while it plays and has to come back
    // to this value afterwards.
    const int appRate = screen.frameRate();
    startVideo(pupil);
    EXPECT_FALSE(pupil.sees("btnBack"));
    EXPECT_GT(screen.frameRate(), appRate);
    // The player's button changes the same setting as the list's: btnPlayOne showed before, and
    // btnPlayAll shows once the player is left.
    pressPlayerButton(pupil, "btnCycle");
    pressPlayerButton(pupil, "btnFull");
    EXPECT_TRUE(pupil.sees("btnPlayAll"));
    EXPECT_EQ(screen.frameRate(), appRate);
    pupil.tap("startBtn");
    EXPECT_TRUE(pupil.sees("video")) << "at once, since it is still open";
    pressPlayerButton(pupil, "btnFull");

    enterAgain();
    // The video chosen on the second page was saved, so the list opens on that page and not on the
    // first.
    EXPECT_EQ(selected(), "Wild animals");
    EXPECT_TRUE(pupil.sees("startBtn"));
    EXPECT_EQ(pupil.waitFor(videoSlot(3))->y(), 768 - 76 - 36);
}

TEST_F(VideoListTest, ALastVideoThatIsNoLongerListedGivesWayToAFirstOne) {
    enter();
    // Course 21 exists without such a video, so its own first one is taken. Course 99 does not
    // exist, so it is the first video of the first course. The third is listed and stays.
    const std::pair<QString, QString> cases[] = {
        {"21_gone", "The weather"}, {"99_fruit", "Colours"}, {"11_fruit", "Fruit"}};
    for (const auto& [saved, name] : cases) {
        lastVideo() = saved;
        enterAgain();
        EXPECT_EQ(selected(), name) << saved;
    }
}

TEST_F(VideoListTest, PlayAllRunsIntoTheNextCourseWhereABrokenVideoBringsTheListBack) {
    enter();
    // Only this video and "transport" in the next course are downloaded, so playing on goes from
    // the one to the other and passes over those between them.
    downloadVideo(pupil);
    shorten(fileOf("colours", 11));
    for (const bool isMissing : {true, false}) {
        // The first round starts on the first course. The second finds the list where the broken
        // video left it, on the last course, which has no next one.
        if (pupil.sees("btnNext")) turn("btnNext");
        selectVideo(pupil, 1);
        downloadVideo(pupil);
        // The file changes behind the app's back: it is missing in the first round and holds no
        // film in the second. The record of the download still stands when playing begins.
        QFile::remove(fileOf("transport", 21));
        if (!isMissing) rt::writeFile(fileOf("transport", 21), "no film");
        turn("btnPre");
        startVideo(pupil);

        EXPECT_EQ(dismissPanel(), "视频损坏啦，请重新下载~");
        EXPECT_EQ(selected(), "Getting there");
        EXPECT_FALSE(pupil.sees("loadingPic") || pupil.sees("video"));
        pupil.waitToTouch("btnDownload");
        // The failure has also cleared the record, so the video can be downloaded again, as the
        // next round and the lines after the loop do.
        EXPECT_FALSE(videos().checkMvDownloaded(21, "transport"));
    }
    downloadVideo(pupil);
    startVideo(pupil);
    EXPECT_EQ(lastVideo(), "21_transport");

    tablet.tell(NotificationName::PAGE_BACK);
    waitForLobby(pupil);
}

TEST_F(VideoListTest, AVideoThatBeginsWhileSheIsAwayWaitsForHer) {
    enter();
    downloadVideo(pupil);
    shorten(fileOf("colours", 11));
    startVideo(pupil);
    // She has to leave while the film is still loading. Once "video" shows, it would have begun in
    // front of her.
    pupil.waitFor("loadingPic");
    pupil.goToBackground();
    pupil.waitFor("video");
    pupil.comeBack();
    EXPECT_TRUE(pupil.sees("btnPlay")) << "the buttons show by themselves only for a paused video";
}

TEST_F(VideoListTest, ADownloadLocksTheListAndMayFailOrBeLeft) {
    enter();
    server.setFault(".mp4", Fault::httpStatus(404));
    pupil.tap("btnDownload");
    EXPECT_EQ(dismissPanel(), "下载出错了，请检查网络或者稍候重试。");
    EXPECT_FALSE(pupil.sees("dlProgress"));

    server.clearFaults();
    // Holds the download up for long enough to look at the locked list and to answer both panels.
    server.setFault(".mp4", Fault::silence(50'000));
    pupil.tap("btnDownload");
    const auto bar = pupil.waitFor<shellui::SUMaskProgressBar>("dlProgress");
    pupil.waitUntil("the bar fills", [&] { return bar->curtRatio() > 0; });
    EXPECT_FALSE(pupil.canTouch(videoSlot(1)) || pupil.canTouch("btnNext"));
    // Leaving has to be confirmed: "noBtn" lets the download go on, and "okBtn" gives it up and
    // leads to the lobby.
    pupil.tap("btnBack");
    EXPECT_EQ(dismissPanel("noBtn"), Panels::MSG_LEAVE_DOWNLOAD);
    EXPECT_TRUE(pupil.sees("dlProgress"));
    pupil.tap("btnBack");
    dismissPanel("okBtn");
    waitForLobby(pupil);

    server.clearFaults();
    openVideos(pupil);
    // A download given up halfway does not count as one, and it can be started afresh.
    EXPECT_FALSE(videos().checkMvDownloaded(11, "colours"));
    downloadVideo(pupil);
}

TEST_F(VideoListTest, NothingCanBeTouchedWhileThePagesSettleAfterASwipe) {
    enter();
    selectVideo(pupil, 2);
    pupil.swipe(scripted::Direction::Right);
    // Asked at once after the swipe, since any waiting would let the pages come to rest.
    EXPECT_FALSE(pupil.canTouch("btnDownload"));
    pupil.waitToTouch("btnDownload");
    // There is no page before the first, so the chosen video stays chosen. A real turn, as below,
    // chooses the first video of the new page.
    EXPECT_EQ(selected(), "Fruit") << "the first page springs back";
    EXPECT_TRUE(pupil.waitFor<VideoUnitView>(videoSlot(2))->isBig());

    turnPage(pupil, scripted::Direction::Left);
    EXPECT_EQ(selected(), "The weather");
}

TEST_F(VideoListTest, BeyondFifteenCoversOnlyThoseOfTheThreePagesStay) {
    offer({5, 5, 5, 5, 2});
    enter();
    // Goes through 3 × 5 = 15 covers. Place 0 is left out because a turned page has already chosen
    // it.
    for (int page = 0; page < 3; ++page) {
        for (int place = 1; place < 5; ++place)
            selectVideo(pupil, place);
        turn("btnNext");
    }
    // "d0" is the sixteenth cover, yet "a0" is still held on this page. The next turn, to the
    // fifth course, drops the first three courses and keeps the fourth, its neighbour.
    EXPECT_TRUE(holdsCover("a0") && holdsCover("d0"));
    turn("btnNext");
    EXPECT_FALSE(holdsCover("a0") || holdsCover("c4"));
    EXPECT_TRUE(holdsCover("d0"));
    EXPECT_FALSE(pupil.sees(videoSlot(2))) << "the course has two videos";

    turn("btnPre");
    turn("btnPre");
    // Two turns back lead from the fifth course to the third, whose covers were dropped. Loading
    // takes time, hence the wait.
    pupil.waitUntil("the cover is loaded again", [] { return holdsCover("c0"); });
    // offer() puts no icons on the server, so the request fails. The page has been open twice by
    // now, but the icon was asked for once.
    EXPECT_EQ(server.requests("/icon/1024x768/c0.png").size(), 1) << "a missing icon stays so";
    pupil.tap("btnBack");
    waitForLobby(pupil);
    EXPECT_FALSE(holdsCover("c0"));
}

TEST_F(VideoListTest, WithoutVideosSheIsToldAndLedBack) {
    offer({0});
    // enter() would not do here, as it expects the list to open.
    signInAtOnce(tablet);
    // A list that cannot be loaded and one without any videos lead to the same message and back to
    // the lobby.
    for (const bool isReachable : {false, true}) {
        server.clearFaults();
        if (!isReachable) server.setFault(".mv.conf", Fault::httpStatus(404));
        pupil.tap("mv");
        EXPECT_EQ(dismissPanel(), VideoListExMdt::MSG_NOT_READY);
        waitForLobby(pupil);
    }
}

}  // namespace
