/*
 * Checks the two managers that shift a row of views along evenly spaced slots and move a view that
 * leaves one end to the other. SlidePageManager goes at most one slot per gesture and then
 * settles; SlideListManager adds up its offset over many drags, glides on after a throw and stops
 * at its ends. A gesture runs startDragMove, dragMove, stopDragMove, and until the movement after
 * it has ended or been stopped, a new drag is refused. The managers work on the views themselves,
 * so the tests read x and alpha from those.
 */
#include "clientlib/shellui/scrolling/SlideListManager.h"
#include "runtime/display/Image.h"
#include "testing/Testing.h"

using namespace testing_support;
using shellui::SlideListManager;
using shellui::SlidePageManager;
using testing::ElementsAre;

namespace {

/// Three views, 200 units apart on the screen's axis.
class SlideTest : public ScreenTest {
protected:
    SlideTest() {
        // One frame per millisecond, so that durations can be checked to within a few
        // milliseconds.
        screen.setFrameRate(1000);
        for (int i = 0; i < 3; ++i) {
            views.push_back(std::make_shared<rt::Quad>(100, 100));
            views.back()->setX(i * 200);
            // The middle slot is opaque and the outer ones half transparent, which makes fading
            // between slots visible.
            views.back()->setAlpha(i == 1 ? 1 : 0.5);
        }
    }

    template <class Manager>
    void watch(Manager& manager) {
        manager.onOrderChanged = [this] { ++orders; };
        manager.onComplete = [this] { ++completions; };
    }
    std::vector<double> places() const { return {views[0]->x(), views[1]->x(), views[2]->x()}; }
    /// Which view stands at which slot.
    std::vector<long> order(const SlidePageManager& manager) const {
        std::vector<long> numbers;
        for (const auto& view : manager.showList())
            numbers.push_back(std::find(views.begin(), views.end(), view) - views.begin());
        return numbers;
    }
    /// Milliseconds until the movement has ended.
    qint64 duration(const SlidePageManager& manager) {
        const qint64 start = clock.runTime();
        // Gives up after ten seconds, so a movement that never ends fails the test instead of
        // hanging it.
        while (manager.isTweening() && clock.runTime() < start + 10000)
            clock.advance(1);
        return clock.runTime() - start;
    }

    SlidePageManager::Items views;
    int orders = 0;
    int completions = 0;
};

}  // namespace

TEST_F(SlideTest, PastHalfASlotTheFirstViewGoesToTheOtherEnd) {
    SlidePageManager pages(views);
    watch(pages);
    EXPECT_EQ(pages.slop(), 200);
    pages.startDragMove();
    pages.dragMove(-80);
    EXPECT_THAT(places(), ElementsAre(-80, 120, 320));
    // View 1 is 80 of 200 units on its way from alpha 1 to 0.5: 1 - 0.4 * 0.5 = 0.8.
    EXPECT_DOUBLE_EQ(views[1]->alpha(), 0.8);
    pages.dragMove(-40);
    // At -120 the row is past half a slot, 100, so view 0 jumps by three slots: -120 + 600 = 480.
    EXPECT_THAT(places(), ElementsAre(480, 80, 280));
    EXPECT_THAT(order(pages), ElementsAre(1, 2, 0));
    EXPECT_EQ(pages.curIndex(), 1);
    EXPECT_EQ(orders, 1);
    pages.dragMove(120);
    // Going back over the middle undoes the change and reports it a second time.
    EXPECT_THAT(places(), ElementsAre(0, 200, 400));
    EXPECT_THAT(order(pages), ElementsAre(0, 1, 2));
    EXPECT_EQ(pages.curIndex(), 0);
    EXPECT_EQ(orders, 2);

    pages.dragMove(120);
    EXPECT_THAT(places(), ElementsAre(120, 320, -80));
    EXPECT_EQ(pages.curIndex(), -1);
    pages.dragMove(100);
    // 120 + 100 would pass the slot of 200, so the move is refused as a whole and the offset stays
    // at 120.
    EXPECT_EQ(pages.offsetSum(), 120) << "a whole slot is never reached";
}

TEST_F(SlideTest, ADragEndsOnTheNextSlotsOrOnItsOwn) {
    struct Case {
        double offset;
        bool operate;
        std::vector<long> order;
        int index;
        int ms;
    };
    // True carries the row on to the next slot, even from -80, which is less than half; false
    // takes it back. Every unit still to go takes 2 ms: from -80 it is 120 units onwards, 240 ms,
    // or 80 units back, 160 ms.
    const Case cases[] = {{-80, false, {0, 1, 2}, 0, 160},  {-80, true, {1, 2, 0}, 1, 240},
                          {-120, false, {0, 1, 2}, 0, 240}, {-120, true, {1, 2, 0}, 1, 160},
                          {80, true, {2, 0, 1}, -1, 240},   {120, false, {0, 1, 2}, 0, 240},
                          {120, true, {2, 0, 1}, -1, 160}};
    for (const Case& drag : cases) {
        SlidePageManager pages(views);
        watch(pages);
        completions = 0;
        pages.startDragMove();
        pages.dragMove(drag.offset);
        pages.stopDragMove(drag.operate);
        // Ignored, because the row is still settling.
        pages.startDragMove();
        EXPECT_FALSE(pages.isDragging());
        EXPECT_NEAR(duration(pages), drag.ms, 3) << drag.offset << drag.operate;
        EXPECT_EQ(completions, 1);
        EXPECT_EQ(order(pages), drag.order) << drag.offset << drag.operate;
        EXPECT_EQ(pages.curIndex(), drag.index);
        const auto list = pages.showList();
        for (int i = 0; i < 3; ++i)
            EXPECT_NEAR(list[size_t(i)]->x(), i * 200, 1e-6);
        // A manager takes its slots from where the views stand, so they go back to the start
        // before the next case.
        for (int i = 0; i < 3; ++i)
            views[size_t(i)]->setX(i * 200);
    }
    SlidePageManager pages(views);
    watch(pages);
    completions = 0;
    pages.startDragMove();
    // Nothing was moved, so there is nothing to settle, and onComplete comes without any tween.
    pages.stopDragMove(true);
    EXPECT_EQ(completions, 1) << "at once";
}

TEST_F(SlideTest, StepsPageByPage) {
    SlidePageManager pages(views, 0.8, true, true);
    watch(pages);
    // Replaces the handler set by watch and asks for another step from inside the callback.
    pages.onComplete = [&] {
        ++completions;
        pages.tweenToNext();
    };
    pages.tweenToNext(0.5);
    pages.tweenToNext();
    // The second call came during the step and is dropped; otherwise there would be more than one
    // completion.
    EXPECT_NEAR(duration(pages), 500, 3);
    clock.advance(20);
    EXPECT_EQ(completions, 1);
    EXPECT_FALSE(pages.isTweening()) << "a step from onComplete is ignored";
    EXPECT_EQ(pages.curIndex(), -1) << "in reverse mode";
    // The row is listed from the right here: view 0 at 400, view 2 at 200, view 1 at 0.
    EXPECT_THAT(order(pages), ElementsAre(0, 2, 1));
    EXPECT_THAT(places(), ElementsAre(400, 0, 200));
    // The duration given with a step replaces the 0.8 of the constructor and stays in force.
    EXPECT_EQ(pages.duration(), 0.5);

    views[0]->setVisible(false);
    pages.tweenToPre();
    clock.advance(260);
    // The step is only just past its half, yet the hidden view already stands at its final place.
    // A visible one would still be to the left of 0.
    EXPECT_EQ(views[0]->x(), 0) << "a hidden view does not glide in";
    // Called just to run the clock until the step has ended.
    duration(pages);
    EXPECT_EQ(pages.curIndex(), 0);
}

TEST_F(SlideTest, AClosedScreenHearsNothingMore) {
    auto pages = std::make_unique<SlidePageManager>(views);
    watch(*pages);
    pages->tweenToNext();
    // Destroyed in the middle of a step: neither the rest of it nor any later call may reach the
    // callbacks.
    pages->destroy();
    clock.advance(2000);
    pages->startDragMove();
    pages->dragMove(10);
    pages->tweenToNext();
    pages->resetItems();
    EXPECT_EQ(completions + orders, 0);

    pages = std::make_unique<SlidePageManager>(views);
    // The callback deletes the manager that is calling it, so the manager must not touch its own
    // members once the callback returns.
    pages->onComplete = [&] { pages.reset(); };
    pages->tweenToNext();
    clock.advance(2000);
    EXPECT_FALSE(pages);
}

TEST_F(SlideTest, AListKeepsItsOffsetFromDragToDrag) {
    SlideListManager list(views);
    watch(list);
    int offsets = 0;
    list.onOffsetChangeHandler = [&] { ++offsets; };
    list.setMaxSlideNum(3);
    const auto drag = [&](double offset) {
        list.startDragMove();
        list.dragMove(offset);
        list.stopDragMove();
        return list.offsetSum();
    };
    EXPECT_EQ(drag(-100), -100);
    EXPECT_THAT(places(), ElementsAre(-100, 100, 300)) << "exactly half a slot";
    // Offsets add up over drags: -140 is past half a slot, and view 0 goes to -140 + 600 = 460.
    EXPECT_EQ(drag(-40), -140);
    EXPECT_THAT(places(), ElementsAre(460, 60, 260));
    EXPECT_THAT(order(list), ElementsAre(1, 2, 0));
    EXPECT_EQ(list.curIndex(), 1);
    // The last entry, 3, lies at -600, and one more slot of 200 is allowed, so -1140 is cut to
    // -800. At the front the limit is 200 in the same way.
    EXPECT_EQ(drag(-1000), -800) << "one slot beyond the end";
    EXPECT_EQ(list.curIndex(), 4);
    EXPECT_EQ(drag(2000), 200);
    EXPECT_EQ(list.curIndex(), -1);
    // One call per drag, the cut ones included.
    EXPECT_EQ(offsets, 4);

    drag(-200);
    orders = 0;
    // Three slots turn three views once round: the order is as before, but the index is now 3, so
    // the handler still has to be told to fill the views with other entries.
    EXPECT_EQ(drag(-600), -600);
    EXPECT_THAT(order(list), ElementsAre(0, 1, 2));
    EXPECT_EQ(list.curIndex(), 3);
    EXPECT_EQ(orders, 1) << "the same order shows other entries";
}

TEST_F(SlideTest, AListGlidesOnAndStopsAtItsEnds) {
    for (int i = 0; i < 3; ++i)
        views[size_t(i)]->setX(i * 100);
    // Velocities are in units per millisecond, and negative ones lead towards the end at -300.
    struct Case {
        double start;
        double velocity;
        double end;
        int ms;
    };
    // Left to itself, -0.5 carries the list (0.5 - 0.02) * 499.5 = 239.76 units in 500 ms, from
    // -50 to -289.76. A speed of 0.02 does not move it at all. A throw that would pass an end
    // stops there sooner, but takes at least 100 ms, as from -290. A list let go beyond an end
    // returns to it, in 500 ms if it is too slow to glide.
    const Case cases[] = {
        {-50, -1, -300, 347}, {-50, -0.5, -289.76, 500}, {-50, 0.3, 0, 203},    {-50, 0.02, -50, 0},
        {60, 0, 0, 500},      {-350, 0.01, -300, 500},   {-290, -5, -300, 100}, {50, -2, -300, 216},
        {50, -0.05, 0, 100},  {-350, 0.05, -300, 100}};
    for (const Case& glide : cases) {
        SlideListManager list(views);
        watch(list);
        completions = 0;
        list.setMaxSlideNum(3);
        list.startDragMove();
        list.dragMove(glide.start);
        // Five equal samples, so that their weighted average is the velocity of the case.
        for (int i = 0; i < 5; ++i) {
            clock.advance(1);
            list.updateVelocityData(glide.velocity);
        }
        list.stopDragMove(true);
        EXPECT_NEAR(duration(list), glide.ms, 2) << glide.start << " " << glide.velocity;
        EXPECT_NEAR(list.offsetSum(), glide.end, 0.01) << glide.start << " " << glide.velocity;
        EXPECT_EQ(completions, 1);
        for (int i = 0; i < 3; ++i)
            views[size_t(i)]->setX(i * 100);
    }
}

TEST_F(SlideTest, TheLatestVelocitiesCountMost) {
    SlideListManager list(views);
    // Far enough to keep the end of the list out of reach of the glide.
    list.setMaxSlideNum(100);
    list.startDragMove();
    for (const double velocity : {-0.4, -0.6, -0.8, -1.0, -1.2}) {
        clock.advance(1);
        list.updateVelocityData(velocity);
        // A second sample within the same millisecond is ignored; 99 would otherwise swamp the
        // rest.
        list.updateVelocityData(99);
    }
    list.stopDragMove(true);
    EXPECT_EQ(duration(list), 500);
    // The plain average of the samples is 0.8; weighting later ones more gives 0.88.
    EXPECT_NEAR(list.offsetSum(), -(0.88 - 0.02) * 499.4998, 0.05);
}

TEST_F(SlideTest, AGlideStopsForTheFinger) {
    SlideListManager list(views);
    watch(list);
    list.startDragMove();
    clock.advance(10);
    list.updateVelocityData(-10);
    list.stopDragMove(true);
    clock.advance(100);
    // Touching a gliding list does not start a drag by itself. The glide has to be ended with
    // stopTween first, which keeps the offset reached and does not call onComplete.
    list.startDragMove();
    EXPECT_FALSE(list.isDragging());
    list.stopTween();
    const double offset = list.offsetSum();
    clock.advance(1000);
    EXPECT_LT(offset, -10);
    EXPECT_EQ(list.offsetSum(), offset);
    EXPECT_EQ(completions, 0);
    list.startDragMove();
    EXPECT_TRUE(list.isDragging());
}

TEST_F(SlideTest, AListCanBeSetToAnEntry) {
    SlideListManager list(views);
    list.setMaxSlideNum(-3);
    // A negative number counts as 1, so the last entry lies one slot away, at -200.
    EXPECT_EQ(list.maxOffsetPosition(), -200);
    list.setMaxSlideNum(5);
    list.setCurIndex(2);
    EXPECT_EQ(list.offsetSum(), -400);
    list.moveToLast();
    EXPECT_EQ(list.curIndex(), 5);
    EXPECT_EQ(list.offsetSum(), -1000);
    // Setting the index changes offset and index but does not shift the views. A drag over five
    // slots would have turned the three views by two places.
    EXPECT_THAT(places(), ElementsAre(0, 200, 400));
}
