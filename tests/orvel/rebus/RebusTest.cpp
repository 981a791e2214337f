/*
 * Fills the gaps of a picture story, by options, typing, recording or drawing, and checks how the
 * story is played, uploaded and laid out. RebusTest answers the questions in order until
 * "btnFinish" appears; tapping that sends the story and then commits the result, and faults set on
 * the server break this off at either end of the connection. BoardTest adds an OpenGL context and
 * starts on the drawing board of the first question, where strokes and stamps are checked by the
 * colour of single pixels.
 */
#include "keyboard/VirtualKeyBoard.h"
#include "orvel/plugins/record/RecordControlPlugin.h"
#include "orvel/sceneBehaviors/rebus/uiComponents/AnswerImgView.h"
#include "orvel/sceneBehaviors/rebus/uiComponents/DrawScreen.h"
#include "orvel/sceneBehaviors/rebus/uiComponents/StampView.h"
#include "pupil/pages/families/Rebus.h"
#include "pupil/ways/Album.h"
#include "pupil/ways/Lobby.h"
#include "pupil/ways/Runs.h"
#include "runtime/display/Bitmap.h"
#include "runtime/media/Recorder.h"
#include "testing/AppTest.h"
#include "text/render/GTextFieldRender.h"

#include <QOffscreenSurface>
#include <QOpenGLContext>

namespace orvel::rebus {
namespace {

using namespace ways::rebus;
using rt::Value;

const QString MODULE = "LB_QAP_RBS_v2";
// Both what "penRed" leaves on the board and the fill of the test photo, so one constant serves
// the pixel checks for either.
const QColor RED(0xFE5656);

/// The first book's page: a choice of four, a typed name, a choice of four and one of three.
class RebusTest : public testing_support::AppTest {
protected:
    RebusTest() { ways::signInAtOnce(tablet); }

    ways::Reading open(const std::function<void(Value)>& edit = {}) {
        return ways::openModule(tablet, MODULE, edit);
    }

    // The questions come one after another, so the gaps must be filled in order; index tells how
    // to answer the question on show and does not go to it.
    void fillGap(int index, bool records = false) {
        index == 1 ? typeWord(pupil, "Tom") : chooseOption(pupil);
        pupil.tap("btnOK");
        if (records) record(pupil, "I go to the park.");
        goOn(pupil);
    }

    /// With a recording of the first.
    void fillAllGaps() {
        for (int i = 0; i < 4; ++i)
            fillGap(i, i == 0);
        pupil.waitFor("btnFinish");
    }

    static bool playsRecording() {
        return ways::openedBook()->getPlugin(RECORD_CONTROL)->state() ==
               RecordControlPlugin::STATE_PLAYBACK;
    }
    static bool isKeyboardUp() { return keyboard::VirtualKeyBoard::getInstance().isActive(); }
};

TEST_F(RebusTest, AfterAFailedUploadHerStoryIsStillThereAndTheSchoolKeepsItAtTheNextTry) {
    const ways::Reading page = open();
    const auto answer = std::static_pointer_cast<LibraryAnswerVO>(page.scene.answer);
    fillAllGaps();
    // The connection is cut in the first round and the server refuses in the second. After both
    // the answer must be unfinished and the story still on show, so that "btnFinish" can be tapped
    // again.
    for (const auto& [fault, message] : {std::pair{school::Fault::cut(), "请确认网络连接"},
                                         {school::Fault::refuse("full"), "服务器端异常"}}) {
        server.setFault("/ugc/upload", fault);
        pupil.tap("btnFinish");
        pupil.waitFor("confirmBtn");
        if (!pupil.sees(Thing::textWith(message))) pupil.tap("confirmBtn");  // the shell's own
        pupil.waitFor(Thing::textWith(message));
        pupil.tap("confirmBtn");
        EXPECT_FALSE(answer->ugcResult);
        EXPECT_FALSE(answer->isFinished);
        EXPECT_TRUE(pupil.sees(Thing::textWith("called Tom")));
    }
    server.clearFaults();
    pupil.tap("btnFinish");
    ways::waitForPage(pupil, "LB_REPORT_PAGE");

    const Value results = server.requests("/commit_library_result").back().fields["results"];
    const Value work = results.at(0)["ugc_urls"];
    EXPECT_TRUE(work["img_urls"].at(0).text().endsWith(".jpg"));
    QStringList kinds;
    for (const Value& sound : work["mp3_urls"].items()) {
        kinds << sound["url"].text().left(3);
        EXPECT_GT(sound["time"].toInt(), 300);
    }
    // This one string checks the number, order and kind of the ten sounds. The single "htt" fits
    // the one recording that fillAllGaps() makes.
    EXPECT_EQ(kinds.join(' '), "$$$ $$$ htt $$$ $DE $$$ $$$ $$$ $$$ $$$");

    ways::closeBook(pupil);
    const auto again = std::static_pointer_cast<LibraryAnswerVO>(open().scene.answer);
    EXPECT_TRUE(again->isFinished);
    EXPECT_FALSE(again->shareUrl.isEmpty());
}

TEST_F(RebusTest, AStoryThatMeetsTheEndOfHerSessionArrivesOnceSheIsBack) {
    open();
    fillAllGaps();
    // The fault hits a single request, so after the new sign-in the upload can succeed, and it
    // must do so without another tap on "btnFinish".
    server.setFault("/generate_upload_token", school::Fault::code("002").once());
    pupil.tap("btnFinish");
    for (const char* message : {"你的登录失效了", "上传出错"}) {
        pupil.waitFor(Thing::textWith(message));
        pupil.tap("confirmBtn");
    }
    ways::waitForLobby(pupil);
    ways::signInAtOnce(tablet);
    const auto commits = [this] { return server.requests("/commit_library_result"); };
    pupil.waitUntil("it arrives", [&] { return commits().size() == 1; });
    const Value work = commits()[0].fields["results"].at(0)["ugc_urls"];
    EXPECT_TRUE(work["img_urls"].at(0).text().endsWith(".jpg"));
    EXPECT_EQ(work["mp3_urls"].size(), 10);
}

TEST_F(RebusTest, AStoppedRecordingDoesNotMoveTheNextSoundOn) {
    const ways::Reading page = open();
    const auto& sentences = page.exercise().questions.back()->questionComponents;
    fillAllGaps();
    pupil.waitUntil("her recording plays", playsRecording);

    const auto speaker = pupil.waitFor<SoundView>("speaker");
    // The first click stops the story during her recording and the second starts it again from its
    // first sentence. If the stopped recording still moved the story on, the second sentence would
    // be heard by now.
    for (int tap = 0; tap < 2; ++tap)
        speaker->dispatchEventWith(SoundView::SOUND_VIEW_CLICKED);
    pupil.wait(300);
    EXPECT_TRUE(page.hears(sentences[0]->soundPath));
    EXPECT_FALSE(page.hears(sentences[1]->soundPath));

    // Tapping the card plays the recording by itself. When it ends, the story must not go on from
    // there, hence the long wait for a later sentence.
    pupil.tap(pupil.all(Thing::of<AnswerImgView>()).front());
    EXPECT_TRUE(playsRecording());
    EXPECT_FALSE(speaker->isPlaying());
    EXPECT_FALSE(pupil.comesTrue([&] { return page.hears(sentences[2]->soundPath); }, 8000));

    pupil.tap("speaker");
    page.waitToHear(sentences.back()->soundPath);
}

TEST_F(RebusTest, LeavingInTheMiddleOfHerRecordingEndsTheStory) {
    const ways::Reading page = open();
    const auto& sentences = page.exercise().questions.back()->questionComponents;
    fillAllGaps();
    pupil.waitUntil("her recording plays", playsRecording);
    ways::closePage(pupil);
    EXPECT_FALSE(pupil.comesTrue([&] { return page.hears(sentences[2]->soundPath); }, 4000));
}

TEST_F(RebusTest, TheLinesOfTheStoryAreEvenAndEachHasRoomForACard) {
    open();
    fillAllGaps();
    const auto story = pupil.waitFor<text::GTextFieldRender>()->textFieldRender();
    const auto topOf = [&](int line) { return story->nativeText().lineMetrics(line).box.top(); };
    // The step from the first line to the second must be greater than a card's height. It is then
    // the measure for the later lines, so the loop starts at 2.
    EXPECT_GT(topOf(1) - topOf(0), pupil.all(Thing::of<AnswerImgView>()).front()->height());
    for (int line = 2; line < story->nativeText().numLines(); ++line)
        EXPECT_NEAR(topOf(line) - topOf(line - 1), topOf(1) - topOf(0), 1);
}

TEST_F(RebusTest, ALongStoryStaysOnItsPage) {
    open([](Value page) {
        Value sentences = page["data"].items().back()["components"];
        for (int i = 0; i < 7; ++i) {
            // Without a clone, setting the text would change the first sentence as well.
            Value more = sentences.at(0).clone();
            more.set("text", "Then we all go to the [1] together.");
            sentences.append(more);
        }
    });
    fillAllGaps();
    // Three of the four gaps hold pictures, as the second is typed, and the seven added sentences
    // show one more each: 3 + 7 = 10.
    EXPECT_EQ(pupil.all(Thing::of<AnswerImgView>()).size(), 10u);
    EXPECT_LT(pupil.areaOf(Thing::of<text::GTextFieldRender>()).bottom(), 665);
}

TEST_F(RebusTest, ATypedAnswerEndsWithItsSheet) {
    open();
    fillGap(0);
    // This types 200 characters, more than the sheet takes; the text must stop above the button.
    pupil.type(QString("Tom and ").repeated(25));
    EXPECT_TRUE(pupil.sees(Thing::textWith("Tom and Tom and Tom")));
    EXPECT_LT(pupil.areaOf(Thing::of<text::GTextFieldRender>()).bottom(),
              pupil.areaOf("btnOK").top());
}

TEST_F(RebusTest, SlotsWithoutAnOptionAreHiddenAndARealKeyboardTypesUntilOk) {
    open();
    fillGap(0);
    EXPECT_FALSE(pupil.canTouch("btnOK"));
    pupil.wait(200);
    pupil.type("Ann");
    pupil.tap("btnOK");
    pupil.type("xx");
    pupil.wait(200);
    EXPECT_FALSE(isKeyboardUp());
    EXPECT_FALSE(pupil.sees(Thing::textWith("Annx")));
    goOn(pupil);
    fillGap(2);
    // The last question offers three options, so the fourth slot must not be found.
    EXPECT_EQ(pupil.all("OptionView_*").size(), 3u);
}

TEST_F(RebusTest, TheKeyboardOfAFirstQuestionIsUpOnlyWhileThePageIsOnShow) {
    // A question without components is answered by typing, so the page now opens with the
    // keyboard.
    open([](Value page) { page["data"].at(0).set("components", Value::list()); });
    EXPECT_TRUE(isKeyboardUp());
    ways::closePage(pupil);
    pupil.wait(500);
    EXPECT_FALSE(isKeyboardUp());
}

/// It must outlast the screen.
struct Graphics {
    Graphics() {
        surface.create();
        if (!context.create() || !context.makeCurrent(&surface)) throw rt::Error("no OpenGL");
    }
    // Members are destroyed in reverse order, so the context goes before the surface that it is
    // current on.
    QOffscreenSurface surface;
    QOpenGLContext context;
};

// Bases are built in the order listed and destroyed in reverse, so Graphics must stay first: the
// context is then there before the rest of the test and outlives it.
class BoardTest : private Graphics, public RebusTest {
protected:
    BoardTest() {
        screen.setGpu(rt::createOpenGlGpu());
        open();
        pupil.tap("btnPics");
    }

    QColor shownAt(QPointF point) {
        // Drawing an area of one by one gives a single pixel of what the stage shows at that point
        // of the board.
        return screen.pictureOf(*screen.stage(), {onBoard(pupil, point), QSizeF(1, 1)})
            .pixelColor(0, 0);
    }

    void stampRedPhoto() {
        QImage photo(1200, 600, QImage::Format_RGB32);
        photo.fill(RED);
        ways::putIntoAlbum(photo);
        pupil.tap("album");
        ways::pickPhoto(pupil);
    }
};

TEST_F(BoardTest, ThreeStrokesCanBeUndoneAlsoAfterALostContext) {
    EXPECT_FALSE(pupil.canTouch("btnOk"));
    takePen(pupil, "penRed");
    for (const double y : {50, 100, 150, 200, 250})
        stroke(pupil, {{50, y}, {400, y}});
    // The new GPU replaces the one that the strokes were drawn with, so undoing must not depend on
    // what the old one held.
    screen.setGpu(rt::createOpenGlGpu());

    // The strokes lie at 50, 100, 150, 200 and 250. Three undos remove 250, 200 and 150; then the
    // button is dead although two strokes remain. So 100 is red and 150 white, until one redo
    // brings 150 back.
    for (int i = 0; i < 3; ++i)
        pupil.tap("btnDrawBack");
    EXPECT_FALSE(pupil.canTouch("btnDrawBack"));
    EXPECT_EQ(shownAt({300, 100}), RED);
    EXPECT_EQ(shownAt({300, 150}), QColor(Qt::white));
    pupil.tap("btnDrawNext");
    EXPECT_EQ(shownAt({300, 150}), RED);

    // Even a cancelled stroke ends what could be redone. The dot tapped next at (400, 500) must
    // not be joined to (400, 400), where that stroke broke off, so the point halfway stays white.
    pupil.press(onBoard(pupil, {50, 400}));
    pupil.moveTo(onBoard(pupil, {400, 400}));
    pupil.cancelTouch();
    EXPECT_FALSE(pupil.canTouch("btnDrawNext"));
    pupil.tap(onBoard(pupil, {400, 500}));
    EXPECT_EQ(shownAt({400, 500}), RED);
    EXPECT_EQ(shownAt({400, 450}), QColor(Qt::white));
}

TEST_F(BoardTest, ABriskStrokeBeginsWhereTheFingerCameDownAndIsRound) {
    takePen(pupil, "penRed");
    pupil.press(onBoard(pupil, {50, 100}));
    // With no time for the move, the finger jumps from 50 to 400, so 200 is red only if the two
    // points are joined. 46 and 404 lie beyond the ends and are covered by the round caps.
    pupil.moveTo(onBoard(pupil, {400, 100}), 0);
    pupil.lift();
    for (const double x : {46, 50, 200, 404})
        EXPECT_EQ(shownAt({x, 100}), RED) << x;
}

TEST_F(BoardTest, APhotoIsDraggedBakedErasedAndBecomesTheAnswer) {
    stampRedPhoto();
    pupil.drag(onBoard(pupil, {100, 300}), onBoard(pupil, {300, 300}));
    // Leaving the board and coming back makes the photo part of the drawing, so the eraser can
    // then cut into it.
    pupil.tap("btnBack");
    pupil.tap("btnPics");
    pupil.tap("eraser");
    stroke(pupil, {{400, 100}, {400, 400}});

    QImage drawing;
    rt::Lifetime life;
    pupil.find("DrawScreen")->on(DrawScreen::COMPLETE, life, [&](rt::Event& event) {
        drawing = event.data.as<rt::Bitmap>()->image;
    });
    pupil.tap("btnOk");
    ASSERT_EQ(drawing.size(), QSize(542, 542));
    // The photo was seized at x = 100 and dragged 200 to the right: it has left 100, covers 300,
    // and has been erased along 400.
    EXPECT_EQ(drawing.pixelColor(100, 300), QColor(Qt::white));
    EXPECT_EQ(drawing.pixelColor(300, 300), RED);
    EXPECT_EQ(drawing.pixelColor(400, 300), QColor(Qt::white));
    EXPECT_TRUE(pupil.sees("drawing"));
    chooseOption(pupil);
    EXPECT_FALSE(pupil.sees("drawing"));
}

TEST_F(BoardTest, ThePictureOfTheStoryHasNoButtons) {
    // The fixture has opened the board, which must be left before the gaps can be filled.
    pupil.tap("btnBack");
    fillAllGaps();
    pupil.tap("btnFinish");
    ways::waitForPage(pupil, "LB_REPORT_PAGE");

    const QString sent = server.requests("/ugc/upload").back().fields["image_content"].text();
    const QImage page = QImage::fromData(QByteArray::fromBase64(sent.toUtf8()), "JPEG");
    ASSERT_EQ(page.size(), QSize(1024, 768));
    // JPEG does not keep colours exactly, so one channel is held against a wide bound instead of
    // comparing whole pixels.
    EXPECT_LT(page.pixelColor(486, 50).blue(), 150);    // the yellow speaker
    EXPECT_GT(page.pixelColor(1000, 46).blue(), 200);   // sky, not the red close button
    EXPECT_GT(page.pixelColor(512, 689).green(), 150);  // grass, not the rim of "btnFinish"
}

TEST_F(BoardTest, OnceSheHasDrawnASecondFingerCannotRecordWhileTheFirstGoesOn) {
    takePen(pupil, "penRed");
    stroke(pupil, {{50, 100}, {400, 100}});
    pupil.tap("btnOk");
    // The names differ in case: "btnOk" finishes the drawing on the board, "btnOK" confirms the
    // answer on the page.
    pupil.tap("btnOK");
    pupil.press("next_btn");
    pupil.press("recordBtn", 1);
    pupil.lift(1);
    pupil.lift();
    EXPECT_FALSE(pupil.comesTrue(rt::Recorder::isMicrophoneOpen, 1000));
    EXPECT_FALSE(pupil.sees("next_btn"));
}

TEST_F(BoardTest, TwoFingersShrinkAndTurnAStampAndUndoTakesItAway) {
    stampRedPhoto();
    const auto stamp = pupil.waitFor<StampContainer>();
    pupil.press(onBoard(pupil, {70, 270}));
    pupil.press(onBoard(pupil, {470, 270}), 1);
    // The fingers start 400 apart on a level line. They end 280 across and 230 down from each
    // other, which is about 362 apart and a turn of about 0.69 radians, well above the 0.4 asked
    // for.
    pupil.moveTo(onBoard(pupil, {370, 520}), 600, 1);
    pupil.moveTo(onBoard(pupil, {90, 290}), 600, 1);
    EXPECT_LT(stamp->display->scaleX(), 0.6);
    EXPECT_GT(stamp->rotation(), 0.4);
    pupil.cancelTouch(1);
    pupil.cancelTouch();

    const double before = stamp->x();
    const QPointF middle = stamp->localToGlobal({}) - QPointF(30, 0);
    pupil.drag(middle, middle - QPointF(100, 0));
    EXPECT_NEAR(stamp->x(), before - 100, 1);

    // shownAt() counts from the board's corner, so the corner's place on the screen is subtracted
    // from the stamp's.
    const QPointF onStamp = middle - QPointF(100, 0) - onBoard(pupil, {});
    // A single undo removes the stamp with all its moves, and a single redo brings it back where
    // it was.
    pupil.tap("btnDrawBack");
    EXPECT_EQ(shownAt(onStamp), QColor(Qt::white));
    pupil.tap("btnDrawNext");
    EXPECT_EQ(shownAt(onStamp), RED);
}

}  // namespace
}  // namespace orvel::rebus
