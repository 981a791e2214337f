/*
 * Plays downloaded films both through the whole app and in a video window standing by itself.
 * VideoTest signs in, downloads a film and can swap the stored file on disk, so its tests call
 * download() before play(). VideoWindowTest builds on it with its own list of three films and
 * notes each one that loads in one string, which gives both their number and their order. Whether
 * a film runs is judged by counting texture changes, not by asking the player.
 */
#include "ListTest.h"
#include "runtime/base/Device.h"
#include "runtime/base/Directories.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/packages/MvStorageDelegate.h"
#include "shell/video/VideoShow.h"

#include <QFile>
#include <QScopedValueRollback>
#include <QThread>
#include <QUrl>

namespace {

using namespace ways;

class VideoTest : public ListTest {
protected:
    void download() {
        signIn();
        openCourse(pupil);
        pupil.tap(videoTile());
        pupil.waitFor("tipPlay");
    }
    // The storage delegate gives the place as a URL; it is turned into a plain path because QFile
    // removes and copies by path.
    QString storedFile() {
        const auto storage = facade().proxy<LocalStorageProxy>();
        return QUrl(storage->mvDelegate().getMvLocalPath("colours", 11)).toLocalFile();
    }
    void play() {
        pupil.tap(videoTile());
        pupil.waitFor("video");
    }
    // A button out of sight is first called up by a double tap on the picture.
    void press(const QString& button) {
        if (!pupil.sees(button)) pupil.doubleTap(QPointF(500, 200));
        pupil.doubleTap(button);
    }
    // The current frame, taken from the child at index 1 of the sprite. The cast is unchecked, so
    // that child has to be an rt::Image.
    QImage picture() {
        const auto image = pupil.waitFor<rt::Sprite>("video")->getChildAt(1);
        return static_cast<rt::Image&>(*image).texture()->image();
    }
    // More than two changes must come within the time: from a count of 40 it takes 43. One or two
    // stray pictures therefore don't count as moving. The counter belongs to the texture class, so
    // a change to another texture counts too.
    bool movesDuring(qint64 ms) {
        const quint64 before = rt::Texture::changes();
        testing_support::waitUntil([&] { return rt::Texture::changes() > before + 2; }, int(ms));
        return rt::Texture::changes() > before + 2;
    }
    /// Pictures that were on their way may still come.
    bool comesToRest() {
        // Tries one window of 500 ms after another until one has at most two changes, so late
        // pictures cost another round but don't fail the test.
        return testing_support::waitUntil([&] { return !movesDuring(500); });
    }
};

TEST_F(VideoTest, PlaysInPlaceOfTheListPausesAndGoesOnAfterLeaving) {
    download();
    play();
    EXPECT_FALSE(pupil.sees("btnBack"));
    EXPECT_FALSE(picture().isNull());
    EXPECT_TRUE(movesDuring(10'000));
    // The user's record names the film by course id and key, the same 11 and colours that
    // storedFile() asks with.
    EXPECT_EQ(facade().proxy<DBProxy>()->currentUser()->mvKey, "11_colours");

    press("btnPlay");
    EXPECT_TRUE(comesToRest());
    // The controls must outlast these two seconds and then go by themselves within the next one.
    pupil.wait(2000);
    EXPECT_TRUE(pupil.sees("btnPlay"));
    pupil.waitUntilGone("btnPlay", 1000);

    press("btnFull");
    pupil.tap(videoTile());
    EXPECT_TRUE(pupil.sees("video")) << "at once, since it is still open";
    EXPECT_TRUE(movesDuring(10'000));

    pupil.goToBackground();
    pupil.comeBack();
    // After the background the film stands paused with its play button out; it doesn't run on by
    // itself.
    pupil.waitFor("btnPlay", 200);
    EXPECT_TRUE(comesToRest());

    press("btnFull");
    // Going into a unit lets go of the film that was kept open, so the tap below has to load it
    // and "video" can't be there at once.
    openUnit(pupil, "Colours");
    pupil.tap("btnBack");
    pupil.tap(videoTile());
    EXPECT_FALSE(pupil.sees("video")) << "it begins anew";
    pupil.waitFor("video");
}

TEST_F(VideoTest, RepeatsAtItsEndOrElseStandsThere) {
    download();
    // A short film in place of the stored one reaches its end within the test. The old file goes
    // first, as QFile::copy doesn't overwrite.
    QFile::remove(storedFile());
    QFile::copy(SHORT_FILM, storedFile());
    play();
    pupil.waitFor("loadingPic");
    pupil.waitFor("video");
    EXPECT_FALSE(pupil.sees("loadingPic"));

    // No time passes between these, in which the film could end.
    tap(QPointF(500, 200));
    tap(QPointF(256, 688));
    // The taps above have ended the repeating: after six seconds the film stands with its play
    // button out, and starting it goes through the loading picture again.
    pupil.wait(6000);
    EXPECT_TRUE(pupil.sees("video") && pupil.sees("btnPlay"));
    pupil.tap("btnPlay");
    pupil.waitFor("loadingPic");
    pupil.waitFor("video");
}

TEST_F(VideoTest, ABrokenOneIsDownloadedAgainAndThenPlaysFromItsBeginning) {
    download();
    play();
    press("btnFull");
    openUnit(pupil, "Colours");
    pupil.tap("btnBack");
    // First the file is missing, then it holds text that is no film. Each round ends with a new
    // download, so the second has a file to spoil and play() below finds a good one.
    for (const bool isMissing : {true, false}) {
        QFile::remove(storedFile());
        if (!isMissing) rt::writeFile(storedFile(), "no film");
        pupil.tap(videoTile());
        EXPECT_EQ(dismissPanel(), VideoShow::VIDEO_ERROR);
        EXPECT_TRUE(pupil.sees(Thing("tip_download").in(videoTile())));
        pupil.tap(videoTile());
        pupil.waitFor("tipPlay");
    }
    play();
    EXPECT_TRUE(movesDuring(10'000));
}

TEST_F(VideoTest, ControlsThatCannotBeLoadedAreToldOfAndTriedAgain) {
    download();
    {
        // The address is put back at the closing brace, so play() below loads the real controls in
        // the same running app.
        const QScopedValueRollback lost(VideoShow::VideoControlsUrl, ControlsMovie::urlOf("lost"));
        pupil.tap(videoTile());
        EXPECT_EQ(dismissPanel(), VideoShow::PLAYER_ERROR);
    }
    play();
}

/// The window by itself, over a list of three of which the second is not downloaded.
class VideoWindowTest : public VideoTest {
protected:
    // Only the key that begins with b is marked as not downloaded. The wait at the end is needed
    // because hit() reaches into the controls, which load on their own time.
    VideoWindowTest() {
        signIn("");
        window = std::make_shared<StageVideoDelegate>(list);
        for (const char* key : {"a", "b", "c"})
            list.add(key, QUrl::fromLocalFile(SHORT_FILM).toString(), *key != 'b');
        // One letter is added for each film that loads, so the length of the string is the number
        // of films started.
        window->on(StageVideoDelegate::EVENT_VIDEO_LOAD_COMPLETE, life,
                   [this] { played += list.getCurtPlayVideo(); });
        window->loadUI(VideoShow::VideoControlsUrl);
        pupil.waitUntil("the controls are there", [&] { return window->uiLoaded(); });
    }
    ~VideoWindowTest() override { window->destory(); }

    void waitForVideos(int count) {
        pupil.waitUntil("the next video", [&] { return played.size() >= count; });
    }
    /// At once, so that the film cannot end meanwhile.
    void hit(const QString& button) {
        if (!window->controls()->view()->visible()) tap(QPointF(500, 200));
        tap(*window->controls()->part(button));
    }

    // Declared before the window, and so destroyed after it, as the window works on this list.
    VideoPlaySetting list;
    std::shared_ptr<StageVideoDelegate> window;
    QString played;
    rt::Lifetime life;
};

TEST_F(VideoWindowTest, GoesRoundTheDownloadedVideosOrRepeatsOne) {
    window->playVideo();
    waitForVideos(3);
    // Frame 2 stands for going round, frame 1 for repeating one. Going round gives a, c, a, with b
    // passed over; repeating gives a once more; btnPre then leads to c, which makes "acaac".
    EXPECT_EQ(window->controls()->frameOf("btnCycle"), 2);
    hit("btnCycle");
    EXPECT_EQ(window->controls()->frameOf("btnCycle"), 1);
    waitForVideos(4);
    hit("btnPre");
    waitForVideos(5);
    EXPECT_EQ(played, "acaac");

    hit("btnFull");
    EXPECT_TRUE(pupil.sees("video")) << "no taps count for a second after a switch";
}

TEST_F(VideoWindowTest, AVideoThatSheLeavesAsItEndsIsFollowedByNone) {
    window->playVideo();
    waitForVideos(1);
    // The film ends before the app takes her tap.
    QThread::msleep(2000);
    // Sleeping, unlike pupil.wait(), gives the app no turn, so the end of the film and this tap
    // both await it when it goes on.
    hit("btnFull");
    pupil.wait(3000);
    EXPECT_FALSE(pupil.sees("video"));
    EXPECT_EQ(played, "a");

    // The first film had ended, so playing resumes with the next one, c.
    window->resumePlay();
    waitForVideos(2);
    EXPECT_EQ(played, "ac");
}

TEST_F(VideoWindowTest, TheNextVideoIsNotPassedOverWhenTheLastJustEnds) {
    window->playVideo();
    waitForVideos(1);
    QThread::msleep(2000);
    hit("btnNext");
    waitForVideos(2);
    // If the film's end and her tap each moved the list on, it would go from a past c and back to
    // a.
    EXPECT_EQ(played, "ac");
}

TEST_F(VideoWindowTest, AVideoThatFailsAsItStartsLeavesTheAppOnTheScreen) {
    window->playVideo();
    waitForVideos(1);
    hit("btnFull");
    window->playVideo();
    pupil.waitUntil("its first picture", [&] { return !window->isPause(); });

    list.reset();
    window->playVideo();
    pupil.wait(1000);
    EXPECT_FALSE(pupil.sees("video"));
}

TEST_F(VideoWindowTest, TheBackKeyLeavesItOnTheOneTabletThatNeedsThat) {
    const QScopedValueRollback model(rt::device().productModel, QString("X98 3G(HKC2)"));
    list.downloadedMap["c"] = false;
    window->playVideo();
    waitForVideos(1);
    // With b and c both not downloaded, a is the only film left, and btnNext shows frame 2 for
    // want of another.
    EXPECT_EQ(window->controls()->frameOf("btnNext"), 2);
    pupil.pressBack();
    pupil.wait(1000);
    EXPECT_TRUE(isInLobby(pupil));
    EXPECT_TRUE(window->isPause());
}

}  // namespace
