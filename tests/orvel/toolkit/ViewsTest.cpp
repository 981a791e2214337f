/*
 * Checks shared views one at a time on the workbench, and last the report page, which it reaches
 * by a change of scene. A test makes a view, drives it by touches or direct calls, and reads its
 * places, its frames or the notes that its events left. The notes are compared as one ordered
 * list, so an event too many or too few fails the test as much as a wrong one.
 */
#include "ToolkitTest.h"
#include "orvel/sceneBehaviors/common/uiComponents/OptionBlock.h"
#include "orvel/sceneBehaviors/common/uiComponents/PictureBlock.h"
#include "orvel/sceneBehaviors/common/uiComponents/PlaybackView.h"
#include "orvel/sceneBehaviors/common/uiComponents/QuestionView.h"
#include "orvel/sceneBehaviors/common/uiComponents/RecordView.h"
#include "orvel/views/LBReportPageView.h"
#include "orvel/views/PageIndicatorView.h"

namespace {

using namespace orvel;
using common::QuestionView;
using testing::ElementsAre;

class ViewsTest : public ToolkitTest {
protected:
    QuestionView::Ptr stem(const QString& text, const QString& picture, const QString& sound) {
        const auto content = std::make_shared<QuestionStemVO>();
        content->text = text;
        content->imagePath = picture;
        content->soundPath = sound;
        const auto view = bench->makeView<QuestionView>(content);
        bench->addChild(view);
        return view;
    }
};

TEST_F(ViewsTest, AStemCentresThePartsThatItHasAndNoneCoversAnother) {
    const QString picture = bench->choice(0).imagePath, voice = bench->choice(0).soundPath;
    const auto placesIn = [](const QuestionView::Ptr& view) {
        // The middle is the same whatever parts the stem has: 512 is half of the page's width of
        // 1024.
        EXPECT_NEAR(view->x() + view->width() / 2, 512, 1);
        QList<double> places;
        for (const auto& part : view->children())
            places << part->x();
        return places;
    };
    // Children are listed against their order on the page: the last one stands at 0 and the
    // earlier ones to its right. The step of 220 beside a picture comes back in the full stem as
    // 385 - 165.
    EXPECT_THAT(placesIn(stem("A cow.", "", voice)), ElementsAre(100, 0));
    EXPECT_THAT(placesIn(stem("A cow.", picture, "")), ElementsAre(220, 0));
    EXPECT_THAT(placesIn(stem("A cow.", picture, voice)), ElementsAre(385, 165, 0));
    // Files that cannot be found must take no room: one child is left, at 0.
    EXPECT_THAT(placesIn(stem("A cow.", "lost.zip", "lost.mp3")), ElementsAre(0));
}

TEST_F(ViewsTest, AStemTellsWhatTapsStartAndWhatEnds) {
    const auto view = stem("", bench->choice(0).imagePath, bench->choice(0).soundPath);
    view->on(QuestionView::SOUND_START, life, note("sound"));
    view->on(QuestionView::SOUND_COMPLETE, life, note("silent"));
    view->on(QuestionView::ANIMATION_START, life, note("moves"));
    view->on(QuestionView::ANIMATION_COMPLETE, life, note("rests"));
    // The empty text adds no child, so the picture comes first and the speaker second.
    const auto& picture = *view->getChildAt(0);
    const auto& speaker = *view->getChildAt(1);

    tap(speaker);
    pupil.wait(300);
    tap(speaker);
    EXPECT_TRUE(hears("deselect"));
    tap(picture);
    pupil.wait(300);
    tap(picture);
    pupil.wait(3000);
    tap(picture);
    // Stopping the moving picture adds no "rests", and a sound started from code adds no "sound".
    // Only the end of that sound is told, which is the last "silent".
    view->stopAll();
    view->playSound();
    pupil.wait(3000);
    EXPECT_THAT(heard, ElementsAre("sound", "silent", "moves", "rests", "moves", "silent"));
}

TEST_F(ViewsTest, AnOptionIsChosenWhereverTheFingerIsLiftedButNotWhenItIsTakenAway) {
    const auto option = bench->put(bench->makeView<OptionBlock>(QSizeF(145, 145)), 300, 300);
    const auto tick = bench->helper().createSceneCommonComponentItem_correct_img();
    option->setPicture(bench->choice(0).imagePath);
    option->setTick(tick);
    option->onChosen = note("chosen");
    // A cast to a reference throws if child 0 is no movie clip, so a changed child order ends the
    // test here.
    const auto& block = dynamic_cast<rt::MovieClip&>(*option->getChildAt(0));

    pupil.press(option);
    EXPECT_EQ(block.currentFrame(), OptionBlock::Look::CHOSEN);
    pupil.cancelTouch();
    EXPECT_EQ(block.currentFrame(), OptionBlock::Look::NORMAL);
    // The finger is lifted far outside the block of 145, and that still chooses it. The cancelled
    // touch before it left no note, so one "chosen" is all there is.
    pupil.drag(option, {800, 600});
    EXPECT_THAT(heard, ElementsAre("chosen"));

    option->showWrong();
    EXPECT_TRUE(option->picture()->filter());
    option->showRight();
    pupil.wait(300);
    EXPECT_FALSE(option->picture()->filter());
    EXPECT_NEAR(tick->scaleX(), 0.5, 0.06);
    // Corner 3 reads the texture only as far as the tick is wide: at a scale of 0.5 half of the
    // picture is uncovered, not the whole picture squeezed.
    EXPECT_EQ(tick->textureCoordinates(3), QPointF(tick->scaleX(), 1));
}

TEST_F(ViewsTest, PicturesThatTakeTurnsStopEachOtherAndAtASecondTap) {
    // Both blocks must point to this same object; through it a tap on the hen stops the cow.
    OneAtATime turn;
    const auto cow =
        bench->put(bench->makeView<PictureBlock>(bench->choice(0).imagePath, 200), 100, 300);
    const auto hen =
        bench->put(bench->makeView<PictureBlock>(bench->choice(1).imagePath, 200), 400, 300);
    cow->turn = hen->turn = &turn;
    // A block made with 200 fits its picture to 190, which leaves 10 for the margins.
    EXPECT_NEAR(cow->skeletonMovie()->width(), 190, 0.01);
    tap(*cow);
    tap(*hen);
    EXPECT_TRUE(!cow->isPlaying() && hen->isPlaying());
    pupil.wait(300);
    tap(*hen);
    EXPECT_FALSE(hen->isPlaying());
}

TEST_F(ViewsTest, TheRecordButtonTellsClicksFromHoldsAndRestsWhileItAssesses) {
    const auto view = bench->helper().createSceneCommonComponentRecordView<RecordView>();
    bench->addChild(view);
    view->on(RecordView::LONG_GESTURE, life, note("long"));
    view->on(RecordView::RECORD_CLICK, life, note("click"));
    // 300 ms tells a click and 1200 ms a long gesture. The press that is taken away at once tells
    // a click too, and the wait after it shows that no "long" follows.
    pupil.hold(view, 300);
    pupil.hold(view, 1200);
    pupil.press(view);
    pupil.cancelTouch();
    pupil.wait(600);
    EXPECT_THAT(heard, ElementsAre("click", "long", "click"));

    view->playAssessing();
    view->playAssessing();
    pupil.wait(500);
    EXPECT_FALSE(pupil.canTouch(view));
    view->playIdle();
    pupil.wait(500);
    // A quarter turn is the whole result of 500 ms of assessing and 500 ms of rest, although
    // playAssessing was called twice: the second call must not make the circle turn faster.
    EXPECT_NEAR(view->getItem("waitCircle")->rotation(), M_PI / 2, 0.15);
    view->setWidth(100);
    // Measured in the bench's coordinates, so that any scaling between the button and the bench
    // counts.
    EXPECT_NEAR(view->recordBtn()->getBounds(bench.get()).width(), 100, 0.01);
}

TEST_F(ViewsTest, ThePlaybackButtonMovesUntilItIsStoppedAndTakesTapsWhileGrey) {
    const auto view = bench->helper().createSceneCommonComponentPlaybackView<PlaybackView>();
    bench->addChild(view);
    const auto mic = view->getItem<rt::MovieClip>("playbackMic");
    const auto frameSoon = [&] {
        pupil.wait(400);
        return mic->currentFrame();
    };
    EXPECT_EQ(frameSoon(), 0);
    view->playMic();
    EXPECT_EQ(frameSoon(), 1);
    // Stopping goes back to frame 0; it does not freeze the frame that is showing.
    view->stopMic();
    EXPECT_EQ(frameSoon(), 0);

    view->on(PlaybackView::PLAYBACK_CLICK, life, note("click"));
    view->playGray();
    pupil.tap(view);
    EXPECT_THAT(heard, ElementsAre("click"));
}

TEST_F(ViewsTest, TheIndicatorShowsDotsUpToTenPagesAndThenANumber) {
    const auto view = bench->helper().createSceneCommonComponentPageIndictor<PageIndicatorView>();
    bench->addChild(view);
    const auto frames = [&] {
        QList<int> shown;
        for (const auto& dot : pupil.all(Thing::of<rt::MovieClip>().in(view)))
            shown << static_cast<rt::MovieClip&>(*dot).currentFrame();
        return shown;
    };
    view->setPageCount(12);
    view->setSelectedIndex(2);
    // The index counts from 0 and the text from 1, so index 2 reads as 3.
    EXPECT_EQ(pupil.read(view), "3 / 12");
    view->setPageCount(3);
    view->setIndicatorIsComplete(0, true);
    EXPECT_EQ(pupil.read(view), "");
    // Frame 2 is a completed page, 1 an open one and 0 the selected one. Index 2 was selected
    // while there were 12 pages and stays selected with 3. The reset below selects the first page
    // and forgets the completed one.
    EXPECT_THAT(frames(), ElementsAre(2, 1, 0));
    view->reset();
    EXPECT_THAT(frames(), ElementsAre(0, 1, 1));

    const auto dot = pupil.waitFor<rt::MovieClip>(Thing::of<rt::MovieClip>().in(view))->texture();
    view->removeFromParent(true);
    EXPECT_FALSE(dot->isDisposed()) << "the next indicator takes it from the same atlas";
}

TEST_F(ViewsTest, TheReportShowsAFigureForTheScoreOrOneCode) {
    bench->helper().requestGotoTargetScene(ways::pageOnShow()->getLastSceneData()->index);
    ways::waitForPage(pupil, "LB_REPORT_PAGE");
    const auto report = pupil.waitFor<LBReportPageView>();
    // Each limit belongs to the better figure: 80.0 is a goodDog and 40.0 a normalDog. Comparisons
    // with NaN are false, so it must fall through to the badDog.
    for (const auto& [score, figure] : {std::pair{80.0, "goodDog"},
                                        {79.9, "normalDog"},
                                        {40.0, "normalDog"},
                                        {39.9, "badDog"},
                                        {qQNaN(), "badDog"}}) {
        report->setScore(score);
        EXPECT_TRUE(pupil.sees(figure)) << score;
    }
    report->setMode(LBReportPageView::MODE_UPLOAD);
    report->setQrUrl({});
    report->setQrUrl("https://school.example/share/book/301");
    report->setScore(0);
    EXPECT_EQ(pupil.all("qrImage").size(), 1u);
    // In this mode the figure does not follow the score: 0 would give the badDog.
    EXPECT_TRUE(pupil.sees("goodDog") && !pupil.sees("badDog"));
}

}  // namespace
