/*
 * Feeds touches to a pan gesture and checks that it ends once, when the finger passes the right
 * edge of the screen, and that neither the rest of that touch nor one that starts outside gives
 * further events.
 */
#include "app/AppNativeInputAdapter.h"
#include "runtime/display/Image.h"
#include "testing/Testing.h"

using testing::ElementsAre;

namespace {

class InputTest : public testing_support::ScreenTest {};

}  // namespace

TEST_F(InputTest, GesturesEndAtTheEdgeOfTheScreen) {
    screen.touchObserver = std::make_shared<AppNativeInputAdapter>();
    // At x = 1025 the finger is still well inside this quad, so what ends the gesture is the edge
    // of the screen.
    const auto area = std::make_shared<rt::Quad>(2000, 2000);
    addToStage(area);
    const auto pan = std::make_shared<rt::PanGesture>(area);
    const rt::Lifetime life;
    QStringList events;
    for (const QString& type : {rt::Gesture::BEGAN, rt::Gesture::ENDED, rt::Gesture::FAILED})
        pan->on(type, life, [&events, type] { events += type; });

    screen.touch(0, rt::TouchPhase::Began, {500, 500});
    screen.touch(0, rt::TouchPhase::Moved, {1024, 500});
    EXPECT_THAT(events, ElementsAre("gestureBegan"));
    screen.touch(0, rt::TouchPhase::Moved, {1025, 500});
    EXPECT_THAT(events, ElementsAre("gestureBegan", "gestureEnded"));
    screen.touch(0, rt::TouchPhase::Moved, {600, 500});
    screen.touch(0, rt::TouchPhase::Ended, {500, 500});
    screen.touch(0, rt::TouchPhase::Began, {1100, 500});
    screen.touch(0, rt::TouchPhase::Ended, {500, 500});
    EXPECT_THAT(events, ElementsAre("gestureBegan", "gestureEnded"));
}
