/*
 * Feeds touches to gestures on a list and on the tile inside it and compares the order in which
 * they report. Gestures compete for a finger: an inner tap beats an outer one,
 * requireGestureToFail makes one wait for another, and shouldRecognizeSimultaneously lets two run
 * side by side. The helper make connects a gesture to told, and taken hands over the entries since
 * its last call. Timed gestures move on when the clock is advanced.
 */
#include "runtime/display/Image.h"
#include "runtime/gestures/Gesture.h"
#include "testing/Testing.h"

#include <limits>

using namespace rt;
using testing_support::ScreenTest;

namespace {

/// A list with a tile at its top left, on a screen of two pixels per unit.
class GestureTest : public ScreenTest {
protected:
    GestureTest() {
        screen.setStageSize(512, 384);
        screen.stage()->multitouch = true;
        list->addChild(std::make_shared<Quad>(400, 300));
        list->addChild(tile);
        addToStage(list);
    }

    /// Makes a gesture whose events are told as "name began", "name failed" …
    template <class Kind>
    std::shared_ptr<Kind> make(const QString& name, const DisplayObject::Ptr& target) {
        auto gesture = std::make_shared<Kind>(target);
        for (const QString& type : {Gesture::RECOGNIZED, Gesture::BEGAN, Gesture::CHANGED,
                                    Gesture::ENDED, Gesture::CANCELLED, Gesture::FAILED})
            gesture->on(type, life, [this, name](Event& event) {
                // Cuts the first seven characters off the type, so that told holds bare words such
                // as began.
                told += name + " " + event.type().mid(7).toLower();
            });
        return gesture;
    }
    QStringList taken() { return std::exchange(told, {}); }

    void press(QPointF point, int id = 0) { touch(TouchPhase::Began, point, id); }
    void move(QPointF point, int id = 0) { touch(TouchPhase::Moved, point, id); }
    void lift(QPointF point, int id = 0) { touch(TouchPhase::Ended, point, id); }
    // Points are given in stage units, and the screen takes pixels, two to the unit.
    void touch(TouchPhase phase, QPointF point, int id) { screen.touch(id, phase, point * 2); }

    Sprite::Ptr list = std::make_shared<Sprite>();
    std::shared_ptr<Quad> tile = std::make_shared<Quad>(100, 100);
    Lifetime life;
    QStringList told;
};

}  // namespace

TEST_F(GestureTest, TheInnermostTapWins) {
    const auto outer = make<TapGesture>("list", list);
    const auto inner = make<TapGesture>("tile", tile);
    tap(QPointF(50, 50));
    EXPECT_EQ(taken(), QStringList({"list failed", "tile recognized"}));
    tap(QPointF(200, 200));
    EXPECT_EQ(taken(), QStringList({"list recognized"}));
    drag({50, 50}, {50, 90});
    EXPECT_EQ(taken(), QStringList({"tile failed", "list failed"}));
}

TEST_F(GestureTest, ATapWaitsForThePanAroundItToFail) {
    const auto pan = make<PanGesture>("pan", list);
    const auto tapped = make<TapGesture>("tap", tile);
    // Wide enough that the strokes of 40 below do not fail the tap by themselves; what decides is
    // the pan.
    tapped->slop = 1000;
    tapped->requireGestureToFail(pan);
    tap(QPointF(50, 50));
    EXPECT_EQ(taken(), QStringList({"pan failed", "tap recognized"}));
    drag({50, 50}, {90, 50}, 2);
    EXPECT_EQ(taken(), QStringList({"tap failed", "pan began", "pan changed", "pan ended"}));

    // Paging is switched off by a distance that no finger goes.
    pan->slop = std::numeric_limits<double>::max();
    drag({50, 50}, {90, 50});
    EXPECT_EQ(taken(), QStringList({"pan failed", "tap recognized"}));
    // A gesture that is switched off reports no failure, and the tap must not wait for it.
    pan->setEnabled(false);
    tap(QPointF(50, 50));
    EXPECT_EQ(taken(), QStringList({"tap recognized"}));
}

TEST_F(GestureTest, ALongPressTakesTheFingerFromATapAndGivesItToAPan) {
    const auto pan = make<PanGesture>("pan", list);
    const auto hold = make<LongPressGesture>("hold", tile);
    const auto tapped = make<TapGesture>("tap", tile);
    hold->minPressDuration = 200;
    tapped->requireGestureToFail(hold);
    press({50, 50});
    clock.advance(190);
    EXPECT_EQ(taken(), QStringList());
    clock.advance(10);
    // At exactly 200 ms the press begins, and since the tap required its failure, the tap fails
    // first.
    EXPECT_EQ(taken(), QStringList({"tap failed", "hold began"}));
    lift({50, 50});
    EXPECT_EQ(taken(), QStringList({"hold ended", "pan failed"}));

    press({50, 50});
    clock.advance(200);
    taken();
    move({150, 50});
    lift({150, 50});
    // The move still reaches the press as a change before the pan takes the finger away: the press
    // is cancelled first, then the pan begins.
    EXPECT_EQ(taken(), QStringList({"hold changed", "hold cancelled", "pan began", "pan ended"}));
    tap(QPointF(50, 50));
    EXPECT_EQ(taken().last(), "tap recognized");
}

TEST_F(GestureTest, PanOffsetsAreDevicePixelsAndAddUpToTheWayAfterItsBeginning) {
    const auto pan = make<PanGesture>("pan", list);
    QPointF way;
    const auto add = [&] { way += QPointF(pan->offsetX(), pan->offsetY()); };
    pan->on(Gesture::BEGAN, life, add);
    pan->on(Gesture::CHANGED, life, add);
    press({100, 100});
    move({105, 100});  // 10 pixels: a finger strays as far
    EXPECT_EQ(way, QPointF());
    move({120, 100});
    press({10, 10}, 1);  // does not drag along
    move({130, 110});
    lift({140, 110});
    // Counted from (105, 100), the last point before the pan began: 15 + 10 + 10 units to the
    // right and 10 down, doubled to pixels. The first 5 units are lost, the second finger adds
    // nothing, and the way of the lift itself is still told as a change.
    EXPECT_EQ(way, QPointF(70, 20));
}

TEST_F(GestureTest, APanInOneDirectionLeavesTheOtherAlone) {
    const auto pan = make<PanGesture>("pan", list);
    pan->direction = PanGesture::Direction::Horizontal;
    drag({100, 100}, {105, 150}, 2);
    EXPECT_EQ(taken(), QStringList({"pan failed"}));
    drag({100, 100}, {150, 105}, 1);
    EXPECT_EQ(taken(), QStringList({"pan began", "pan ended"}));
}

TEST_F(GestureTest, ZoomAndRotationRunTogetherWhenOneAllowsItAndNoneRefuses) {
    const auto zoom = make<ZoomGesture>("zoom", tile);
    const auto turn = make<RotateGesture>("turn", tile);
    double scale = 1;
    double angle = 0;
    zoom->on(Gesture::CHANGED, life, [&] { scale *= zoom->scale(); });
    turn->on(Gesture::CHANGED, life, [&] { angle += turn->rotation(); });
    const auto twist = [&] {
        press({30, 50}, 0);
        press({70, 50}, 1);
        move({90, 50}, 1);   // spread to 60
        move({30, 110}, 1);  // a quarter turn
        move({30, 170}, 1);  // spread to 120
        move({-90, 50}, 1);  // another quarter
        lift({-90, 50}, 1);
        lift({30, 50}, 0);
    };
    twist();
    EXPECT_FALSE(taken().contains("turn began"));
    zoom->shouldRecognizeSimultaneously = [](const Gesture&, const Gesture&) { return true; };
    scale = 1;
    twist();
    // The fingers go from 40 to 60 to 120 apart. The first spread began the zoom and is not among
    // the changes, so what remains is 120 / 60 = 2.
    EXPECT_NEAR(scale, 2, 1e-9);
    EXPECT_NEAR(angle, M_PI / 2, 1e-9);  // the first quarter began it
    EXPECT_EQ(taken().filter("ended").size(), 2);
    // One refusal outweighs the consent that zoom still gives.
    turn->shouldRecognizeSimultaneously = [](const Gesture&, const Gesture&) { return false; };
    twist();
    EXPECT_FALSE(taken().contains("turn began"));
}

TEST_F(GestureTest, ADoubleTapHoldsBackTheSingleOneForAMoment) {
    const auto twice = make<TapGesture>("double", tile);
    const auto once = make<TapGesture>("single", tile);
    twice->numTapsRequired = 2;
    once->requireGestureToFail(twice);
    tap(QPointF(50, 50));
    EXPECT_EQ(taken(), QStringList());
    // After 300 ms without a second tap the double one gives up, which frees the single one.
    clock.advance(300);
    EXPECT_EQ(taken(), QStringList({"double failed", "single recognized"}));
    tap(QPointF(50, 50));
    tap(QPointF(50, 50));
    EXPECT_EQ(taken(), QStringList({"single failed", "double recognized"}));
}

TEST_F(GestureTest, ListenersOfTheTouchHearOfItAfterTheGesture) {
    const auto tapped = make<TapGesture>("tap", tile);
    tapped->on(Gesture::RECOGNIZED, life, [&] {
        // Added while the tap is being recognized, yet it hears the end of that same touch, so the
        // gesture is served before the touch goes to its listeners.
        tile->on(events::TOUCH, life, [&](const TouchEvent& event) {
            if (event.touch(*tile, TouchPhase::Ended)) told += "touch";
        });
    });
    tap(QPointF(50, 50));
    EXPECT_EQ(taken(), QStringList({"tap recognized", "touch"}));
}

TEST_F(GestureTest, ARemovedObjectLeavesNothingBehind) {
    const auto pan = make<PanGesture>("pan", list);
    const auto hold = make<LongPressGesture>("hold", tile);
    press({50, 50});
    tile->removeFromParent(true);
    // A timer left over from the press would get time to fire here, and a began in told would show
    // it.
    clock.advance(1000);
    EXPECT_EQ(taken(), QStringList({"hold failed"}));
    // The list is still there, so it can be dragged by what lay on it.
    move({90, 50});
    list->removeFromParent(true);
    move({120, 50});
    lift({120, 50});
    EXPECT_EQ(taken(), QStringList({"pan began", "pan cancelled"}));
    const std::weak_ptr<Sprite> gone = list;
    list.reset();
    // The gestures do not keep their target alive, so the list goes with its last owner although
    // pan still exists.
    EXPECT_TRUE(gone.expired());
    EXPECT_FALSE(pan->target());
}

TEST_F(GestureTest, GesturesMayBeSwitchedOffAndDroppedWhileTheyAreTold) {
    auto hold = make<LongPressGesture>("hold", list);
    hold->minPressDuration = 100;
    hold->on(Gesture::BEGAN, life, [&] { hold->setEnabled(false); });
    press({50, 50});
    clock.advance(100);
    lift({50, 50});
    EXPECT_EQ(taken(), QStringList({"hold began", "hold cancelled"}));

    auto tapped = make<TapGesture>("tap", list);
    tapped->on(Gesture::RECOGNIZED, life, [&] {
        tapped->dispose();
        // Drops the owner held here inside the gesture's own event, so the gesture has to last
        // until it has finished telling.
        tapped.reset();
    });
    tap(QPointF(50, 50));
    tap(QPointF(50, 50));
    EXPECT_EQ(taken(), QStringList({"tap recognized"}));
}
