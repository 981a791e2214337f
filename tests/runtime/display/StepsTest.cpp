/*
 * Checks, on a clock moved by hand, that a chain of steps runs in order, that a Lifetime calls off
 * what hangs on it, and that touch locks on one object add up. The fixture puts one box of 100 by
 * 40 on the stage and collects callback names in notes, which the cases compare after advancing
 * the clock.
 */
#include "runtime/display/Image.h"
#include "runtime/display/Pop.h"
#include "runtime/display/Steps.h"
#include "runtime/display/TouchLock.h"
#include "testing/Testing.h"

namespace {

using namespace rt;

class StepsTest : public testing_support::ScreenTest {
protected:
    StepsTest() {
        screen.setFrameRate(50);
        addToStage(box);
    }
    std::function<void()> note(const QString& name) {
        return [this, name] { notes << name; };
    }

    std::shared_ptr<Quad> box = std::make_shared<Quad>(100, 40);
    QStringList notes;
    Lifetime life;
};

TEST_F(StepsTest, EachStepWaitsForTheOneBefore) {
    Steps::Done answer;
    Steps(life)
        .then(note("first"))
        .wait(300)
        .startTween(box, 0.4, {{"y", 80}})
        .tween(box, 0.2, {{"x", 50}})
        .await([&](Steps::Done done) { answer = done; })
        .then(note("last"))
        .run();
    clock.advance(299);
    EXPECT_EQ(box->x(), 0);
    // Now at 540 ms: startTween did not hold up the chain, so both tweens set off at 300. The one
    // on x took 200 ms and is done, the one on y has gone 240 of 400 ms, hence 80 * 0.6 = 48, give
    // or take two frames of 20 ms.
    clock.advance(241);
    EXPECT_EQ(box->x(), 50);
    EXPECT_NEAR(box->y(), 48, 8);
    EXPECT_EQ(notes, QStringList{"first"});
    answer();
    // Done counts once; a second call must not run the last step again.
    answer();
    EXPECT_EQ(notes, (QStringList{"first", "last"}));
}

TEST_F(StepsTest, NothingMovesOrRunsAfterTheLifetime) {
    Steps(life).tween(box, 1, {{"x", 100}}).then(note("moved")).run();
    Steps(life).wait(800).then(note("waited")).run();
    clock.advance(500);
    life.restart();
    box->setX(7);
    clock.advance(1000);
    EXPECT_EQ(box->x(), 7);
    EXPECT_TRUE(notes.isEmpty());
}

TEST_F(StepsTest, APopKeepsTheMiddleAndLeavesTheViewWholeWhenCalledOff) {
    box->setPosition(200, 100);
    popIn(box, 1, life, note("grown"));
    clock.advance(400);
    EXPECT_LT(box->width(), 50);
    EXPECT_EQ(box->getBounds().center().toPoint(), QPoint(250, 120));
    life.restart();
    clock.advance(1000);
    EXPECT_EQ(box->getBounds(), QRectF(200, 100, 100, 40));
    EXPECT_TRUE(notes.isEmpty());

    popOut(box, 0.2, life, note("gone"));
    clock.advance(300);
    EXPECT_FALSE(box->visible());
    EXPECT_EQ(notes, QStringList{"gone"});
}

TEST_F(StepsTest, TouchesComeBackWithTheLastLock) {
    TouchLock first(box);
    {
        TouchLock second(box);
        // The assignment gives up the lock that first held and takes a third one, which release
        // then drops, so second alone still bars the touches.
        first = TouchLock(box);
        first.release();
        EXPECT_NE(screen.objectAt({10, 10}), box);
    }
    EXPECT_EQ(screen.objectAt({10, 10}), box);
}

}  // namespace
