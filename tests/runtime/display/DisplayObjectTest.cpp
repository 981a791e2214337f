/*
 * Checks how display objects place themselves, find the target of a touch, ask for frames and are
 * moved by tweens. The tests build small trees on the fixture's screen and pass time with
 * clock.advance, in milliseconds, while tween durations are in seconds. Frames are counted through
 * a draw handler that must itself call screen.render.
 */
#include "runtime/display/Image.h"
#include "runtime/display/Tween.h"
#include "testing/Testing.h"

using namespace rt;
using testing_support::ScreenTest;

TEST_F(ScreenTest, BoundsFollowTheWholeTransformation) {
    auto outer = std::make_shared<Sprite>();
    auto inner = std::make_shared<Quad>(100, 50);
    outer->addChild(inner);
    outer->setScale(2);
    outer->setX(10);
    inner->setPivotX(50);
    inner->setRotation(M_PI / 2);
    // The pivot puts the quad's x at -50 to 50, and the quarter turn maps (x, y) to (-y, x), which
    // gives x from -50 to 0 and y from -50 to 50.
    EXPECT_EQ(inner->getBounds(outer.get()).toRect(), QRect(-50, -50, 50, 100));
    // The scale of 2 makes that -100 to 0 and -100 to 100, then x moves by 10, so the left edge is
    // at -90.
    EXPECT_EQ(outer->getBounds().toRect(), QRect(-90, -100, 100, 200));
    EXPECT_EQ(inner->globalToLocal(inner->localToGlobal({3, 4})).toPoint(), QPoint(3, 4));
}

TEST_F(ScreenTest, TouchesReachTheTopmostTouchableObjectAndBubble) {
    auto sprite = std::make_shared<Sprite>();
    auto below = std::make_shared<Quad>(100, 100);
    auto above = std::make_shared<Quad>(100, 100);
    // This quad was added last and so lies on top, but the touch has to fall through it to the one
    // below.
    above->setTouchable(false);
    sprite->addChild(below);
    sprite->addChild(above);
    addToStage(sprite);

    Lifetime life;
    DisplayObject::Ptr hit;
    screen.stage()->on(events::TOUCH, life,
                       [&](const TouchEvent& event) { hit = event.touches.front().target; });
    tap(QPointF(10, 10));
    EXPECT_EQ(hit, below);
}

TEST_F(ScreenTest, ASizeSetsTheScaleAndAFlatObjectIsNotTouched) {
    auto quad = std::make_shared<Quad>(100, 50);
    addToStage(quad);
    quad->setWidth(0);
    // A width of 0 means a scale of 0, which has no inverse, so only the stage itself is left to
    // hit.
    EXPECT_EQ(screen.stage()->hitTest({50, 25}, true), screen.stage());
    // The size has to come back from a scale of 0, where multiplying the present scale would stay
    // at 0.
    quad->setWidth(300);
    quad->setHeight(300);
    EXPECT_EQ(quad->getBounds(), QRectF(0, 0, 300, 300));
    EXPECT_EQ(screen.stage()->hitTest({299, 299}, true), quad);

    screen.render();
    // Setting the width it already has changes nothing and must not ask for a frame.
    quad->setWidth(300);
    EXPECT_FALSE(screen.needsDrawing());
}

TEST_F(ScreenTest, AListenerMayClearThePlaceThatAnObjectMovesTo) {
    const auto from = std::make_shared<Sprite>();
    const auto to = std::make_shared<Sprite>();
    const auto object = std::make_shared<Quad>(10, 10);
    from->addChild(object);
    for (int i = 0; i < 3; ++i)
        to->addChild(std::make_shared<Quad>(10, 10));
    Lifetime life;
    // Runs while addChild is under way and empties the new parent. A place of 3, worked out
    // beforehand, would then lie beyond the end of an empty list.
    object->on(events::REMOVED, life, [&] { to->removeChildren(); });
    to->addChild(object);
    EXPECT_THAT(to->children(), testing::ElementsAre(object));
}

TEST_F(ScreenTest, AFrameIsDueOnlyWhenSomethingVisibleChanged) {
    auto quad = std::make_shared<Quad>(10, 10);
    addToStage(quad);
    int frames = 0;
    screen.setDrawHandler([&] {
        ++frames;
        screen.render();
    });
    clock.advance(1000);
    EXPECT_EQ(frames, 1);
    quad->setX(5);
    clock.advance(1000);
    EXPECT_EQ(frames, 2);
    // Hiding is itself a visible change and brings the third frame; the move after it is unseen
    // and brings none.
    quad->setVisible(false);
    clock.advance(20);
    quad->setX(6);
    clock.advance(1000);
    EXPECT_EQ(frames, 3);
}

TEST_F(ScreenTest, ATweenEndsWithItsObjectAndSilently) {
    auto quad = std::make_shared<Quad>(10, 10);
    bool isComplete = false;
    auto tween = std::make_shared<Tween>(quad, 0.2);
    tween->moveTo(100, 0);
    tween->onComplete = [&] { isComplete = true; };
    screen.juggler().add(tween);
    // Half of the 0.2 seconds have passed, so x is halfway to 100.
    clock.advance(100);
    EXPECT_NEAR(quad->x(), 50, 1);
    quad->dispose();
    clock.advance(1000);
    EXPECT_FALSE(isComplete);
    EXPECT_TRUE(screen.juggler().isEmpty());
}

TEST_F(ScreenTest, ATweenRunsItsDelayRepeatsAndWayBack) {
    auto quad = std::make_shared<Quad>(10, 10);
    auto tween = std::make_shared<Tween>(quad, 0.1);
    tween->animate("x", 100);
    tween->delay = 0.1;
    tween->repeatCount = 2;
    tween->reverse = true;
    screen.juggler().add(tween);
    // The first 100 ms are the delay, the next run from 0 to 100 and the last run back to 0. The
    // delay comes once, and the count of 2 includes the way back.
    clock.advance(100);
    EXPECT_EQ(quad->x(), 0);
    clock.advance(100);
    EXPECT_EQ(quad->x(), 100);
    clock.advance(100);
    EXPECT_EQ(quad->x(), 0);
    EXPECT_TRUE(tween->isFinished());
}
