/*
 * Drives a scroll container by touch and by call, and checks where it comes to rest and who
 * receives the touch. A finger's path first has to be told apart from a tap; then the content
 * follows, glides on after release and springs back or snaps to a page. Time passes only through
 * the test clock, so tests either stop in mid-glide or wait long enough for rest. The fixture
 * records tapped buttons and completed scrolls.
 */
#include "runtime/controls/Button.h"
#include "runtime/controls/Scroller.h"
#include "runtime/display/Image.h"
#include "runtime/gestures/Gesture.h"
#include "testing/Testing.h"

using namespace rt;
using testing_support::ScreenTest;

namespace {

/// A column of ten buttons, each 100 high, in a view that shows three of them.
class ScrollerTest : public ScreenTest {
protected:
    // The content is 10 x 100 = 1000 high and the view 300, so positions run from 0 to 700.
    ScrollerTest() {
        scroller->setWidth(200);
        scroller->setHeight(300);
        for (int i = 0; i < 10; ++i) {
            auto button = std::make_shared<Button>(Texture::fromColor(200, 100, 0xFFFFFF));
            button->setY(100 * i);
            button->on(events::TRIGGERED, life, [this, i] { tapped.push_back(i); });
            scroller->addChild(button);
        }
        scroller->on("scrollComplete", life, [this] { ++completions; });
        addToStage(scroller);
    }

    std::shared_ptr<ScrollContainer> scroller = std::make_shared<ScrollContainer>();
    std::vector<int> tapped;
    int completions = 0;
    // Declared last and so destroyed first: the listeners end before the members they write to.
    Lifetime life;
};

}  // namespace

TEST_F(ScrollerTest, FollowsTheFingerAndTellsATapFromADrag) {
    // A shift of 5 is too small for a drag and remains a tap on button 1.
    drag({100, 150}, {100, 155}, 1);
    EXPECT_THAT(tapped, testing::ElementsAre(1));

    screen.touch(0, TouchPhase::Began, {100, 250});
    screen.touch(0, TouchPhase::Moved, {100, 230});
    screen.touch(0, TouchPhase::Moved, {100, 130});
    // The move to 230 starts the drag and is itself not counted; from there to 130 the content
    // follows by 100, not by 120.
    EXPECT_EQ(scroller->verticalPosition(), 100);
    // The finger rests before it lifts, so no speed is left and the content does not glide on.
    clock.advance(200);
    screen.touch(0, TouchPhase::Ended, {100, 130});
    clock.advance(20);
    EXPECT_EQ(scroller->verticalPosition(), 100);
    EXPECT_THAT(tapped, testing::ElementsAre(1));
    EXPECT_EQ(completions, 1);

    // Screen y = 150 at position 100 is 250 in the content, which is button 2.
    tap(QPointF(100, 150));
    EXPECT_THAT(tapped, testing::ElementsAre(1, 2));
}

TEST_F(ScrollerTest, GlidesOnAfterAThrowAndComesToRestForGood) {
    drag({100, 250}, {100, 150});
    const double atRelease = scroller->verticalPosition();
    // One frame for every 20 ms while the content moves. At rest no frames are asked for at all,
    // as the last check shows.
    EXPECT_EQ(framesDuring(100), 5);
    EXPECT_GT(scroller->verticalPosition(), atRelease + 50);
    EXPECT_TRUE(scroller->isScrolling());
    framesDuring(5000);
    EXPECT_FALSE(scroller->isScrolling());
    EXPECT_EQ(completions, 1);
    EXPECT_EQ(framesDuring(5000), 0);
}

TEST_F(ScrollerTest, StretchesAtTheEndsAndSpringsBack) {
    screen.touch(0, TouchPhase::Began, {100, 50});
    screen.touch(0, TouchPhase::Moved, {100, 80});
    screen.touch(0, TouchPhase::Moved, {100, 280});
    // Beyond the end the content follows only in part: the finger moved 200 after the drag began,
    // the content between 50 and 150.
    EXPECT_LT(scroller->verticalPosition(), -50);
    EXPECT_GT(scroller->verticalPosition(), -150);
    screen.touch(0, TouchPhase::Ended, {100, 280});
    clock.advance(1000);
    EXPECT_EQ(scroller->verticalPosition(), 0);

    scroller->scrollTo(0, 1e6);
    EXPECT_EQ(scroller->verticalPosition(), 700);
    double furthest = 0;
    // The overshoot is over before the test can look, so the furthest position is noted while
    // scrolling.
    scroller->on("scroll", life,
                 [&] { furthest = std::max(furthest, scroller->verticalPosition()); });
    drag({100, 250}, {100, 50});
    clock.advance(3000);
    EXPECT_GT(furthest, 700);
    EXPECT_EQ(scroller->verticalPosition(), 700);
}

TEST_F(ScrollerTest, ATouchOnMovingContentOnlyStopsIt) {
    drag({100, 250}, {100, 150});
    clock.advance(60);
    // The content is still gliding here. The touch is used up by stopping it, so the button
    // underneath is not triggered.
    tap(QPointF(100, 150));
    clock.advance(20);
    const double stopped = scroller->verticalPosition();
    clock.advance(1000);
    EXPECT_EQ(scroller->verticalPosition(), stopped);
    EXPECT_TRUE(tapped.empty());
}

TEST_F(ScrollerTest, ADragTakesTheFingerFromTapAndLongPress) {
    const auto tap = std::make_shared<TapGesture>(scroller->getItemAt(1));
    const auto press = std::make_shared<LongPressGesture>(scroller->getItemAt(1));
    int taps = 0;
    tap->on(Gesture::RECOGNIZED, life, [&] { ++taps; });
    drag({100, 150}, {100, 135}, 1);
    EXPECT_EQ(taps, 0);
    EXPECT_TRUE(scroller->isScrolling());
    // Lets the glide end before the position is set back, so that it cannot move the content
    // during the second half.
    clock.advance(5000);
    scroller->scrollTo(0, 0);

    screen.touch(0, TouchPhase::Began, {100, 150});
    clock.advance(1000);
    EXPECT_EQ(press->state(), Gesture::State::Began);
    screen.touch(0, TouchPhase::Moved, {100, 130});
    screen.touch(0, TouchPhase::Moved, {100, 30});
    // The long press had already begun, yet the drag takes the finger from it and it returns to
    // its initial state. Again the drag counts from 130: down to 30 makes 100.
    EXPECT_EQ(press->state(), Gesture::State::Possible);
    EXPECT_EQ(scroller->verticalPosition(), 100);
}

TEST_F(ScrollerTest, ItsChildrenAreTheItemsAndTheirChangesCountAtOnce) {
    EXPECT_EQ(scroller->numChildren(), 10);
    EXPECT_EQ(scroller->maxVerticalPosition(), 700);
    scroller->getChildAt(9)->setY(1400);
    // The last button now ends at 1500, less 300 for the view. The new limit holds without a call
    // to validate().
    EXPECT_EQ(scroller->maxVerticalPosition(), 1200);
    scroller->scrollTo(0, 1200);
    scroller->removeItems(true);
    EXPECT_EQ(scroller->maxVerticalPosition(), 0);
    // With the content gone, the old position of 1200 is out of range and is drawn back to 0.
    EXPECT_EQ(scroller->verticalPosition(), 0);
}

TEST_F(ScrollerTest, AnItemRemovedUnderTheFingerLeavesNoDragBehind) {
    screen.touch(0, TouchPhase::Began, {100, 50});
    screen.touch(0, TouchPhase::Moved, {100, 100});
    // The touch began on this button and has pulled the content down past its start. Its end must
    // still reach the scroller, or the content would stay stretched.
    scroller->removeChildAt(0, true);
    screen.touch(0, TouchPhase::Ended, {100, 100});
    clock.advance(1000);
    EXPECT_FALSE(scroller->isScrolling());
    EXPECT_EQ(scroller->verticalPosition(), 0);
}

TEST_F(ScrollerTest, OnlyTheInnermostScrollerThatCanMoveFollowsAFinger) {
    auto row = std::make_shared<ScrollContainer>();
    row->setWidth(200);
    row->setHeight(100);
    row->addChild(std::make_shared<Quad>(1000, 100));
    row->setY(1000);
    scroller->addChild(row);
    // The row ends at 1100, so 800 is the lowest position and the row appears at y from 200 to
    // 300.
    scroller->scrollTo(0, 800);

    // Mostly sideways, the way the row can move, so the outer scroller stays still.
    drag({150, 250}, {50, 240});
    EXPECT_GT(row->horizontalPosition(), 50);
    EXPECT_EQ(scroller->verticalPosition(), 800);
    clock.advance(5000);
    const double across = row->horizontalPosition();
    // Mostly downwards. The row has no room in that direction and leaves the finger to the outer
    // scroller.
    drag({150, 220}, {140, 280});
    EXPECT_LT(scroller->verticalPosition(), 780);
    EXPECT_EQ(row->horizontalPosition(), across);
}

TEST_F(ScrollerTest, SnapsToTheNextPageAfterAFlick) {
    scroller->snapsToPages = true;
    drag({100, 250}, {100, 170});
    clock.advance(2000);
    // The finger moved only 80, nearer to page 0 than to page 1, but its speed carries the content
    // on to the next page, one view height down.
    EXPECT_EQ(scroller->verticalPosition(), 300);
}

TEST_F(ScrollerTest, EveryBarHasSkinsOfItsOwnAndAFixedOneTakesRoom) {
    std::vector<ScrollBar::Ptr> bars;
    scroller->setBarMaker([&](bool isHorizontal) {
        bars.push_back(std::make_shared<ScrollBar>(isHorizontal));
        bars.back()->setThumb(std::make_shared<Quad>(10, 10));
        return bars.back();
    });
    scroller->setBarMode(Scroller::BarMode::Fixed);
    // As wide as the view, so that the vertical bar makes the horizontal one necessary.
    scroller->validate();
    ASSERT_EQ(bars.size(), 2U);
    // The vertical bar takes 10 of the width: 200 - 190 = 10. The horizontal bar takes 10 of the
    // height: 1000 - 290 = 710.
    EXPECT_EQ(scroller->maxHorizontalPosition(), 10);
    EXPECT_EQ(scroller->maxVerticalPosition(), 710);

    // At x = 195 the finger is on the vertical bar. Pulling the content itself downwards could not
    // raise the position, so the gain shows that the bar followed.
    drag({195, 10}, {195, 150});
    EXPECT_GT(scroller->verticalPosition(), 300);
    EXPECT_TRUE(tapped.empty());
}
