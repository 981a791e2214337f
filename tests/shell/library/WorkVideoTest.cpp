/*
 * Watches the pupil's own works in the library's video window, opened from a book's tile or by a
 * message such as a page of a book sends. The first way needs a work in place before the library
 * opens; the second hands over two callbacks whose calls are gathered in one list. Faults on the
 * server make a film late, broken or missing. One test drives the player without its window and
 * uses the same list for the player's events.
 */
#include "LibraryTest.h"
#include "runtime/base/Device.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/library/LibraryBook.h"
#include "shell/library/LibraryStageVideoMdt.h"
#include "shell/library/LibraryStageVideoPlayer.h"

#include <QScopedValueRollback>

namespace {

using namespace ways;
using rt::Value;
using school::Fault;

class WorkVideoTest : public LibraryTest {
protected:
    void enterWith(const QString& module) {
        // The work is put in place before she signs in, so the library already knows it when its
        // tiles are made.
        haveWork(tablet, module);
        enter(2);
    }
    /// As a page of a book does.
    void openFromBook(const QString& url) {
        // Both callbacks write to the same list, so it shows how she left: the module's name after
        // a wish to change the work, "closed" after closing.
        const Value payload = Value::object(
            {{"videoUrl", url},
             {"module", "M"},
             {"editCallback",
              Value::callback([this](const Value& module) { told += module.text(); })},
             {"closeCallback", Value::callback([this] { told += "closed"; })}});
        tablet.tell(NotificationName::POPUP,
                    MdtSwitchContext::buildInstance(MdtClass::named(LibraryStageVideoMdt::NAME),
                                                    true, payload));
    }

    QStringList told;
};

TEST_F(WorkVideoTest, HerReadingPlaysToItsEndIsSharedAndPlaysAgain) {
    enterWith(LibraryBook::MODULE_RECORD);
    // With only a reading made, the button for the other kind of work shows but takes no touch.
    EXPECT_TRUE(pupil.sees(ofKite("mcRebus")) && !pupil.canTouch(ofKite("mcRebus")));
    watchWork(pupil);
    EXPECT_FALSE(pupil.sees("libraryView") || pupil.sees("btnLibClose"));
    // The play button comes back when the film has run to its end, which may take up to two
    // minutes.
    pupil.waitFor("btnLibPlay", 120'000);
    pass(6000);

    pupil.tap("btnLibShare");
    pupil.tap("qrCode");
    EXPECT_TRUE(pupil.sees("shareMsg") && !pupil.canTouch("btnLibClose"));
    pupil.tap(QPointF(100, 400));
    EXPECT_FALSE(pupil.sees("qrCode"));
    pass(500);
    // The pause button means that the film is playing again after the code was put away.
    EXPECT_TRUE(pupil.sees("btnLibPause"));

    pupil.goToBackground();
    pupil.comeBack();
    pupil.tap("btnLibPlay");
    pupil.tap("btnLibPause");
    pupil.waitUntilGone("btnLibClose", 5000);
    // From here each of her taps comes twice, and closing must still lead back to a tile that can
    // be touched.
    pupil.tapsTwice = true;
    pressVideoButton(pupil, "btnLibClose");
    pupil.waitToTouch(ofKite("bookBg"));
}

TEST_F(WorkVideoTest, ChangingAWorkDownloadsItsBookAndOpensItThere) {
    enterWith(LibraryBook::MODULE_REBUS);
    watchWork(pupil, "mcRebus");
    pressVideoButton(pupil, "btnLibClose");
    watchWork(pupil, "mcRebus");
    // The second look takes the film from the tablet; only the first one asked the server.
    EXPECT_EQ(server.requests(".mp4").size(), 1u);
    pressVideoButton(pupil, "btnLibChange");
    waitForPage(pupil, LibraryBook::MODULE_REBUS);
}

TEST_F(WorkVideoTest, SheCanLeaveWhileTheBookThatSheWantsToChangeArrives) {
    enterWith(LibraryBook::MODULE_RECORD);
    watchWork(pupil);
    // She puts her finger down before the second pack arrives and lifts it after four seconds,
    // while the courseware is still awaited. The button under her finger must go on working
    // through that change.
    server.setFault(packFile(1), Fault::delay(2000));
    server.setFault("/library_book_json", Fault::silence());
    pressVideoButton(pupil, "btnLibChange");
    pupil.press("btnBack");
    pass(4000);
    pupil.lift();
    waitForLobby(pupil);
    pupil.waitToTouch("library");
}

TEST_F(WorkVideoTest, AWorkThatCameBrokenIsFetchedAgainTheNextTime) {
    enterWith(LibraryBook::MODULE_REBUS);
    // The answer arrives in good order but is no film, so the failure shows only on playing. What
    // came must not be kept, or the next look would fail too.
    server.setFault(".mp4", Fault::answer("<html>Sign in first</html>").once());
    pupil.tap(ofKite("mcRebus"));
    pupil.waitFor(Thing::text("视频播放出错了！"));
    pressVideoButton(pupil, "btnLibClose");
    watchWork(pupil, "mcRebus");
}

TEST_F(WorkVideoTest, AWorkThatArrivesWhileSheIsAwayWaitsForHer) {
    enterWith(LibraryBook::MODULE_REBUS);
    // The film arrives after three of the six seconds that she is away. It must not start then,
    // but wait for her to press play.
    server.setFault(".mp4", Fault::delay(3000));
    pupil.tap(ofKite("mcRebus"));
    pupil.waitFor(Thing::text("视频缓冲中..."));
    pupil.goToBackground();
    pass(6000);
    EXPECT_FALSE(pupil.sees("video"));
    pupil.comeBack();
    pupil.tap("btnLibPlay");
    pupil.waitFor("video");
}

TEST_F(WorkVideoTest, ADeclinedChangeIsForgottenAtHerNextTap) {
    enterWith(LibraryBook::MODULE_RECORD);
    watchWork(pupil);
    {
        // Without Wi-Fi the app asks before it downloads. The setting is put back at the closing
        // brace, so the book below downloads without that question.
        const QScopedValueRollback mobileData(rt::device().isWifi, false);
        pressVideoButton(pupil, "btnLibChange");
        pupil.waitFor("msgUI");
        answerPanel(pupil, "noBtn");
    }
    openBookFromTile(pupil, KITE_BOOK);
    // The home page shows that the wish to change the reading is gone; otherwise the book would
    // open at that work.
    waitForPage(pupil, "LB_QAP_HOME_v2");
}

TEST_F(WorkVideoTest, AFailureIsToldAndTheOpenerHearsHowSheLeft) {
    signInAtOnce(tablet);
    openFromBook(server.httpUrl("/none.mp4"));
    pupil.waitFor(Thing::text("视频文件未找到！"));
    // The change button works even though no film came, and reports the module "M" to the opener.
    pressVideoButton(pupil, "btnLibChange");

    // This file exists but can't be played, so the message differs from the one for a missing
    // film.
    server.files().put("/broken.mp4", "no film");
    openFromBook(QUrl::fromLocalFile(server.files().find("/broken.mp4")).toString());
    pupil.waitFor(Thing::text("视频播放出错了！"));
    pressVideoButton(pupil, "btnLibClose");
    waitForLobby(pupil);
    EXPECT_EQ(told, (QStringList{"M", "closed"}));
}

TEST_F(WorkVideoTest, ThePlayerSeeksInAStreamAndRestsAtTheBeginningAfterItsEnd) {
    using Player = LibraryStageVideoPlayer;
    signInAtOnce(tablet);
    VideoSurface surface;
    const auto player = std::make_shared<Player>(surface);
    const rt::Lifetime life;
    for (const QString& type :
         {Player::EVENT_VIDEO_READY, Player::EVENT_VIDEO_COMPLETE, Player::EVENT_VIDEO_ERROR})
        player->on(type, life, [this, type] { told += type; });
    // Nothing below calls play() before the first end, so the film has to start by itself.
    player->autoPlay = true;
    player->setVideoSource(server.httpUrl("/app/dorvi/course/11/mv/fruit.mp4"));
    // The film is not ready yet, so this seek leaves the time at 0.
    player->seek(3);
    EXPECT_EQ(player->currentTime(), 0);
    // Decoding takes real time, and more on a busy machine.
    constexpr qint64 longest = 60'000;
    pupil.waitUntil(
        "it is ready", [&] { return !told.isEmpty() && player->totalTime() > 3; }, longest);

    // Starting one second before the end keeps the wait short.
    player->seek(player->totalTime() - 1);
    pupil.waitUntil(
        "it ends", [&] { return !player->isPlaying(); }, longest);
    EXPECT_EQ(told, (QStringList{"VIDEO_READY", "VIDEO_COMPLETE"}));
    EXPECT_EQ(player->currentTime(), 0);

    player->play();
    pupil.waitUntil(
        "it plays again", [&] { return player->currentTime() > 0.5; }, longest);
    // Playing again reports neither readiness nor an end a second time so far, so the list still
    // has its two entries.
    EXPECT_EQ(told.size(), 2);
    player->destroy();
}

TEST_F(WorkVideoTest, WithoutItsControlsItClosesAndSaysSo) {
    signInAtOnce(tablet);
    // The file of the controls is gone before the window opens. The opener must hear "closed" all
    // the same, or it would wait for good.
    files.remove(ControlsMovie::urlOf("libraryVideoUI"));
    openFromBook(server.httpUrl("/none.mp4"));
    pupil.waitUntil("the book is told", [&] { return told == QStringList{"closed"}; });
    waitForLobby(pupil);
}

}  // namespace
