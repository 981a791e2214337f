/*
 * Plays activity pages of the signed-in app as a pupil would, mostly at awkward moments: tapping
 * while a word is spoken, leaving midway, resetting during the ending. `openModule` brings up a
 * page and gives a Reading, through which a test asks what is being heard or waits for it; `pupil`
 * taps, drags and looks. Some pages are cut down to a few components first, so that the end comes
 * soon. `leave` and `enter` call the behaviour of the page directly, without switching scenes.
 */
#include "orvel/plugins/behavior/SceneBehavior.h"
#include "orvel/sceneBehaviors/common/uiComponents/PencilDrawCanvas.h"
#include "orvel/sceneBehaviors/common/uiComponents/TurningSprite.h"
#include "orvel/sceneBehaviors/letUsCount2/uiComponents/TextBtnView.h"
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/PencilContainer.h"
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/draw/SkShowItem.h"
#include "orvel/sceneBehaviors/letUsLearn/uiComponents/ImageCardView.h"
#include "orvel/utils/GpuDisplayObjectUtil.h"
#include "pupil/pages/Colouring.h"
#include "pupil/pages/Pages.h"
#include "pupil/ways/Runs.h"
#include "runtime/controls/Scroller.h"
#include "runtime/display/HandCursor.h"
#include "testing/AppTest.h"

namespace {

using namespace orvel;
using namespace ways;
using letUsDraw::PencilContainer;

// Signs in before each test, so that the tests can open a module straight away.
class LetUsPagesTest : public testing_support::AppTest {
protected:
    LetUsPagesTest() { signInAtOnce(tablet); }

    /// With the first components of its first question only.
    Reading openShortened(const QString& module, int count) {
        return openModule(tablet, module, [count](rt::Value page) {
            // `cell` refers to the data of the page itself, so setting its components changes the
            // page about to open. `count` must not exceed the number of components there.
            rt::Value cell = page["data"].at(0), kept = rt::Value::list();
            for (int i = 0; i < count; ++i)
                kept.append(cell["components"].at(i));
            cell.set("components", kept);
        });
    }
    static QString soundOfPart(const Reading& page, size_t index) {
        return page.exercise().questions[0]->questionComponents.at(index)->soundPath;
    }

    // The calls follow the order of a real departure, with the reset last, so `enter` meets a page
    // that has already been put back.
    static void leave() {
        pageBehavior().exit();
        pageBehavior().exitTransitionDidFinish();
        pageBehavior().reset();
    }
    static void enter() {
        pageBehavior().enter();
        pageBehavior().enterTransitionDidFinish();
    }
    // Returns as soon as the sound is heard. Expecting false therefore watches for the whole of
    // `ms`, not just at its end.
    bool comesToHear(const Reading& page, const QString& sound, int ms) {
        return pupil.comesTrue([&] { return page.hears(sound); }, ms);
    }

    const Thing canvas = Thing::of<PencilDrawCanvas>();
    const Thing card = Thing::of<letUsDraw::SkShowItem>();
};

// Four different apples have to be counted; tapping "apple1" twice or the bee does not bring the
// answers any nearer.
TEST_F(LetUsPagesTest, CountingFinishesWhenTheLastAnswerIsCutShort) {
    const Reading page = openShortened("KJT_AP_COUNT2_v2", 1);
    for (const char* apple : {"apple1", "apple1", "bee1", "apple2", "apple3", "apple4"}) {
        EXPECT_FALSE(pupil.sees("TextBtnUI_1")) << "before " << apple;
        pupil.tap(pupil.areaOf(apple).center());
        pupil.wait(500);
    }
    const Thing number = Thing::of<letUsCount2::TextBtnView>();
    const Thing right = number.showing("4");
    // The wrong answers on offer vary, so whichever neighbour of 4 is there is tapped. The right
    // one follows at once and must cut the "wrong" sound short.
    pupil.tap(pupil.sees(number.showing("3")) ? number.showing("3") : number.showing("5"));
    pupil.tap(right);
    EXPECT_FALSE(page.hears("wrong"));
    EXPECT_TRUE(page.hears("finished"));
    EXPECT_EQ(pupil.all(number).size(), 1u);

    pupil.waitFor("reward_*");
    // Another tap on the answer must not finish the page a second time.
    pupil.tap(right);
    EXPECT_FALSE(comesToHear(page, "finished", 4000));
}

// A balloon takes colour only while a pen is loaded, and only once.
TEST_F(LetUsPagesTest, APartIsColouredOnceAndOnlyWithAFullPen) {
    const Reading page = openModule(tablet, "KJT_AP_COUNT3_v2");
    const auto colours = [&](const char* balloon) {
        pupil.tap(balloon);
        return page.hears("correct");
    };
    pupil.tap(Thing("OptionUI").showing("3"));
    pupil.waitToRead("SUSTextField_5", "3");
    EXPECT_FALSE(colours("balloon2"));
    pupil.tap("PaletteUI_1");
    // The second tap on the same paint puts it down again, so the balloon still stays as it was.
    pupil.tap("PaletteUI_1");
    EXPECT_FALSE(colours("balloon2"));
    pupil.tap("PaletteUI_1");
    EXPECT_TRUE(colours("balloon2"));

    pupil.waitToRead("SUSTextField_2", "-");
    pupil.tap(Thing("OptionUI").showing("2"));
    pupil.tap("PaletteUI_2");
    // "balloon2" was coloured in the round before and does not count for the new colour.
    EXPECT_FALSE(colours("balloon2"));
    EXPECT_TRUE(colours("balloon3"));
}

// The tray reports a colour when a pencil is picked up, and a drop is noted here as 0. Taking
// another pencil is a swap and reports just the new colour; tapping the one in hand, or the empty
// tray, puts it down.
TEST_F(LetUsPagesTest, ATapSwapsThePencilOrPutsItDown) {
    openModule(tablet, "KJT_AP_DRAW3_v2");
    const auto tray = pupil.waitFor<PencilContainer>();
    rt::Lifetime life;
    std::vector<int> told;
    tray->on(PencilContainer::PENCIL_PICKED_EVENT, life,
             [&](rt::Event& event) { told.push_back(int(event.data.toNumber())); });
    tray->on(PencilContainer::PENCIL_DROPPED_EVENT, life, [&] { told.push_back(0); });

    takePencil(pupil, 1);
    takePencil(pupil, 5);
    colourIn(pupil, canvas, 0.2);
    takePencil(pupil, 5);
    // Without a pencil the canvas does not react to touches.
    EXPECT_FALSE(pupil.canTouch(canvas));
    takePencil(pupil, 0);
    pupil.tap(tray->localToGlobal({10, 700}));
    EXPECT_EQ(told, (std::vector{0x4262E1, 0xF20D0D, 0, 0x222222, 0}));
}

TEST_F(LetUsPagesTest, AShortStrokeRightAfterADabIsDrawnToo) {
    openModule(tablet, "KJT_AP_DRAW_v2");
    takePencil(pupil, 0);
    const auto sheet = pupil.waitFor<PencilDrawCanvas>();
    // The strokes are the last child of the canvas, and its picture is counted pixel by pixel.
    const auto strokes = std::dynamic_pointer_cast<rt::Image>(sheet->children().back());
    const auto painted = [&] {
        return GpuDisplayObjectUtil::countColoredPixels(strokes->texture()->image());
    };
    const QPointF middle = pupil.areaOf(canvas).center();
    pupil.tap(middle);
    const qint64 dab = painted();
    EXPECT_GT(dab, 0);
    // The stroke starts where the dab was made and is only 20 long. If it were taken as part of
    // the tap, the count would not grow.
    pupil.tapAndDrag(middle, middle + QPointF(20, 0));
    EXPECT_GT(painted(), dab);
}

// Both cards are done and the last word is playing. Choosing the first card again now must not
// cancel the ending that waits for that word.
TEST_F(LetUsPagesTest, ACardTouchedDuringTheLastWordDoesNotKeepThePageFromFinishing) {
    const Reading page = openShortened("KJT_AP_DRAW_v2", 2);
    takePencil(pupil, 0);
    colourIn(pupil, canvas);
    pupil.tap(pupil.all(card).at(1));
    colourIn(pupil, canvas);
    pupil.waitUntilGone(canvas);
    page.waitToHear(soundOfPart(page, 1));
    pupil.tap(pupil.all(card).at(0));
    pupil.waitFor("reward_*");
}

// The ending is due after the last word. A reset in between has to call it off, or the page would
// finish after having been cleared.
TEST_F(LetUsPagesTest, AResetDuringTheLastWordDropsTheEnding) {
    const Reading page = openShortened("KJT_AP_DRAW_v2", 1);
    takePencil(pupil, 0);
    colourIn(pupil, canvas);
    pupil.waitUntilGone(canvas);
    page.waitToHear(soundOfPart(page, 0));
    pupil.tap("reset_btn");
    EXPECT_FALSE(comesToHear(page, "finished", 5000));
    EXPECT_TRUE(pupil.sees(canvas));
    // The canvas is back, but the reset has also taken the pencil from her hand.
    EXPECT_FALSE(pupil.canTouch(canvas));
}

// The hint must not sound while the page is left, and has to start anew when she returns.
TEST_F(LetUsPagesTest, ALeftPageIsSilentAndHintsAgainWhenSheIsBack) {
    const Reading page = openModule(tablet, "KJT_AP_DRAW_v2");
    takePencil(pupil, 0);
    colourIn(pupil, canvas);
    page.waitToHear("hint");
    leave();
    EXPECT_FALSE(comesToHear(page, "hint", 7000));
    enter();
    page.waitToHear("hint");
    pupil.tap(pupil.all(card).at(1));
    pupil.waitToTouch(canvas);  // she still holds her pencil
}

TEST_F(LetUsPagesTest, ColouringBySoundGoesOnWhereverItWasLeft) {
    const Reading page = openShortened("KJT_AP_DRAW2_v2", 2);
    const auto canvases = pupil.all(canvas);
    pupil.tap("speaker");
    // Either part may be asked for first, so the test listens to find out which canvas is wanted;
    // the other one is then `1 - first`.
    const size_t first = page.hears(soundOfPart(page, 0)) ? 0 : 1;
    // Leaves the page while the sound is playing, makes sure it does not come again for 1.5
    // seconds, and returns. The page has to take up its course by itself afterwards.
    const auto goAwayDuring = [&](const QString& sound) {
        page.waitToHear(sound);
        leave();
        EXPECT_FALSE(comesToHear(page, sound, 1500)) << sound;
        enter();
    };
    takePencil(pupil, 0);
    colourIn(pupil, canvases[first]);
    goAwayDuring("correct");
    goAwayDuring("nextQuestion");
    page.waitToHear(soundOfPart(page, 1 - first));
    // No pencil is taken again here: the one from before must have lasted through leaving and
    // returning twice.
    colourIn(pupil, canvases[1 - first]);
    goAwayDuring("finished");
    pupil.waitFor("reward_*");
    pupil.waitToTouch("reset_btn");
}

// The word has to appear letter for letter, with neither the tag nor the entity interpreted. It
// comes first because "Z" has a lower character code than the small letters.
TEST_F(LetUsPagesTest, AWordIsNoMarkupAndCapitalsAreSortedFirst) {
    const QString word = "Z<b>&amp;";
    openModule(tablet, "KJT_QAP_LEARN_v2",
               [&](rt::Value page) { page["data"].at(0)["question"].set("text", word); });
    pupil.tap(pupil.all("textCardCtn/CardViewUI").front());
    pupil.waitToRead("showCtn/word", word);
}

// One page of the list is 388 high. A drag of 40 is too short and springs back, one of 150 turns a
// single page, and at the last position, 776, another drag changes nothing.
TEST_F(LetUsPagesTest, ADragTurnsOnePageOfTheListAtMost) {
    const Reading page = openModule(tablet, "KJT_QAP_LEARN_v2");
    const auto list = pupil.waitFor<rt::Scroller>("scrollContainer");
    const QPointF middle = pupil.areaOf(list).center();
    const std::pair<int, int> dragsAndPositions[]{
        {-40, 0}, {-150, 388}, {-150, 776}, {-150, 776}, {150, 388}};
    for (const auto& [drag, position] : dragsAndPositions) {
        pupil.drag(middle, middle + QPointF(0, drag));
        page.waitUntilFree();
        EXPECT_EQ(list->verticalPosition(), position);
        EXPECT_EQ(pupil.sees("prePageBtn"), position > 0);
        EXPECT_EQ(pupil.sees("nextPageBtn"), position < 776);
    }
    EXPECT_TRUE(pupil.sees("nullCtn"));
}

// The panel is caught in mid-turn, after 470 ms, when it is narrower than 200. Its middle must
// still be that of the panel measured at the start, within 10 units.
TEST_F(LetUsPagesTest, ANarrowPanelTurnsAboutTheSameMiddle) {
    const Reading page = openModule(tablet, "KJT_QAP_LEARN_v2");
    const double middle = pupil.areaOf("showBg").center().x();
    pupil.tap("btn_2");
    page.waitUntilFree();
    pupil.tap(pupil.all(Thing::of<letUsLearn::ImageCardView>()).front());
    pupil.wait(470);
    const QRectF fromTheSide = pupil.areaOf(Thing::of<TurningSprite>());
    EXPECT_LT(fromTheSide.width(), 200);
    EXPECT_NEAR(fromTheSide.center().x(), middle, 10);
}

// The panel has nothing to offer until a card has been chosen and the page is free again, so the
// hand appears only then.
TEST_F(LetUsPagesTest, TheMouseIsAHandOnlyWhereATapDoesSomething) {
    const Reading page = openModule(tablet, "KJT_QAP_LEARN_v2");
    const auto panel = pupil.waitFor("showBg");
    EXPECT_FALSE(rt::showsHandCursor(*panel));
    pupil.tap(pupil.all("textCardCtn/CardViewUI").front());
    page.waitUntilFree();
    EXPECT_TRUE(rt::showsHandCursor(*panel));
}

// The dialogue does not resume after a return: neither the interrupted line nor the next is heard,
// and the play button is ready to start it afresh.
TEST_F(LetUsPagesTest, ALeftDialogueComesBackResting) {
    const Reading page = openModule(tablet, "KJT_AP_TALK_v2");
    pupil.tap("play_btn");
    page.waitToHear(soundOfPart(page, 0));
    leave();
    enter();
    EXPECT_FALSE(page.hears(soundOfPart(page, 0)));
    EXPECT_FALSE(comesToHear(page, soundOfPart(page, 1), 5000));
    EXPECT_TRUE(pupil.canTouch("play_btn"));
}

}  // namespace
