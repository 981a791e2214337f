/*
 * Plays touches against a FingerFollower that watches named squares on a page shifted 170 to the
 * right, and checks layBar, which stretches a quad between two points. The handlers write what
 * happened and to which square into heard, so the order of grab, drag, tap, drop and cancel can be
 * compared. Squares are placed in the page's coordinates, while touches are given in those of the
 * stage.
 */
#include "runtime/display/Bar.h"
#include "runtime/display/HandCursor.h"
#include "runtime/display/Image.h"
#include "runtime/gestures/FingerFollower.h"
#include "testing/Testing.h"

#include <QLineF>

namespace {

using rt::TouchPhase;
using testing::ElementsAre;

class FingerFollowerTest : public testing_support::ScreenTest {
protected:
    FingerFollowerTest() {
        screen.stage()->multitouch = true;
        page->setX(170);
        addToStage(page);
        follower.slop = 10;
        follower.onGrab = note("grab");
        follower.onDragStart = note("drag");
        follower.onTap = note("tap");
        follower.onDrop = note("drop");
        follower.onCancel = note("cancel");
    }

    rt::DisplayObject::Ptr card(const QString& name, double x) {
        const auto quad = std::make_shared<rt::Quad>(100, 100);
        quad->setName(name);
        quad->setX(x);
        page->addChild(quad);
        follower.watch(quad);
        return quad;
    }

    rt::FingerFollower::Handler note(const QString& what) {
        return [=, this](const auto& grip) { heard << what + " " + grip.object->name(); };
    }

    const rt::Sprite::Ptr page = std::make_shared<rt::Sprite>();
    rt::FingerFollower follower;
    QStringList heard;
};

TEST_F(FingerFollowerTest, TheMouseIsAHandOverWhatIsWatched) {
    const auto a = card("a", 0);
    EXPECT_TRUE(rt::showsHandCursor(*a));
    EXPECT_FALSE(rt::showsHandCursor(*page));
    follower.unwatch(*a);
    EXPECT_FALSE(rt::showsHandCursor(*a));
}

TEST_F(FingerFollowerTest, AShakyTapMovesNothingAndADragKeepsTheGripInAnyParent) {
    const auto a = card("a", 0);
    // The finger strays by (6, 6), about 8.5, which is within the slop of 10 and so remains a tap.
    drag({200, 30}, {206, 36});
    EXPECT_EQ(a->x(), 0);

    drag({200, 30}, {500, 230});
    EXPECT_EQ(QPointF(a->x(), a->y()), QPointF(300, 200));

    // Moving the square to the stage as the drag begins turns its x from 300 in the page into 470;
    // the 100 of the drag then make 570. This handler also replaces the one that notes the drag,
    // so the last round has no drag entry.
    follower.onDragStart = [&](const auto& grip) { addToStage(grip.object); };
    drag({500, 230}, {600, 230});
    EXPECT_EQ(a->x(), 570);
    EXPECT_THAT(heard,
                ElementsAre("grab a", "tap a", "grab a", "drag a", "drop a", "grab a", "drop a"));
}

TEST_F(FingerFollowerTest, ASecondFingerIsPassedOverAndACancelledOneDropsNothing) {
    card("a", 0);
    card("b", 200);
    screen.touch(1, TouchPhase::Began, {200, 30});
    // Lies on b, at 230 in the page, yet b is not grabbed while the first finger is down.
    screen.touch(2, TouchPhase::Began, {400, 30});
    screen.touch(1, TouchPhase::Cancelled, {200, 30});
    screen.touch(2, TouchPhase::Ended, {400, 30});
    EXPECT_THAT(heard, ElementsAre("grab a", "cancel a"));
}

TEST_F(FingerFollowerTest, AfterLettingGoTheFingerCountsNoMore) {
    const auto a = card("a", 0);
    screen.touch(1, TouchPhase::Began, {200, 30});
    follower.letGo();
    screen.touch(1, TouchPhase::Moved, {400, 30});
    screen.touch(1, TouchPhase::Ended, {400, 30});
    EXPECT_EQ(a->x(), 0);
    EXPECT_THAT(heard, ElementsAre("grab a"));
}

TEST(Bar, ItsFarEndLiesOnThePointWhateverItReachedBefore) {
    rt::Quad along(20, 4), down(4, 20);
    const QPointF from(10, 20);
    // The second target is the starting point itself, so the bar has no length there and must
    // still find the right one for the next target.
    for (const QPointF to : {QPointF(110, 90), from, QPointF(-50, 20), QPointF(10, -300)}) {
        rt::layBar(along, from, to);
        rt::layBar(down, from, to, Qt::Vertical);
        EXPECT_NEAR(QLineF(along.transformation().map(QPointF(20, 0)), to).length(), 0, 1e-6);
        EXPECT_NEAR(QLineF(down.transformation().map(QPointF(0, 20)), to).length(), 0, 1e-6);
        EXPECT_EQ(along.scaleY(), 1);
    }
}

}  // namespace
