/*
 * Plays each kind of transition between two plain squares and reads their places, widths and
 * opacity partway and at the end. Time passes only when a test advances the juggler, so every
 * position can be worked out exactly. `use` makes a new plugin for given settings, and `looks`
 * turns the stage into a text that also shows which view lies on top.
 */
#include "orvel/plugins/transition/SwitchTransitionPlugin.h"
#include "runtime/display/Image.h"
#include "testing/Testing.h"

using namespace orvel;

namespace {

class TransitionTest : public testing_support::ScreenTest {
protected:
    TransitionTest() {
        // The order counts: the later child lies on top, and `atRest` expects `next` there.
        addToStage(current);
        addToStage(next);
    }
    void use(const SwitchTransitionProps& props) {
        plugin = std::make_shared<SwitchTransitionPlugin>(props);
        plugin->onSwitchTransitionTweenCompleteCallback = [this] { ++completions; };
        completions = 0;
    }
    /// Each view as "x,y width alpha", the upper one last.
    QString looks() const {
        QStringList both;
        for (const auto& view : screen.stage()->children()) {
            // The bounds include scaling, so a shrinking view shows up as a smaller width.
            const QRectF area = view->getBounds();
            both << QString("%1,%2 %3 %4")
                        .arg(area.x())
                        .arg(area.y())
                        .arg(area.width())
                        .arg(view->alpha());
        }
        return both.join(" | ");
    }

    const rt::DisplayObject::Ptr current = std::make_shared<rt::Quad>(100, 100);
    const rt::DisplayObject::Ptr next = std::make_shared<rt::Quad>(200, 200);
    const QString atRest = "0,0 100 1 | 0,0 200 1";
    // With linear easing, 400 units in one second make 100 units for each quarter of a second.
    const SwitchTransitionProps slide{.name = "slide",
                                      .duration = 1,
                                      .ease = "linear",
                                      .direction = "horizontal",
                                      .distance = 400};
    std::shared_ptr<SwitchTransitionPlugin> plugin;
    int completions = 0;
};

}  // namespace

TEST_F(TransitionTest, EachKindMovesTheViewsAndPutsThemBack) {
    const struct {
        SwitchTransitionProps props;
        int nextIndex;
        QString afterAQuarter;
    } cases[] = {
        {{}, 2, "-100,0 100 1 | 300,0 200 1"},
        {{}, 0, "100,0 100 1 | -300,0 200 1"},
        {{.ease = +[](double t) { return std::sqrt(t); }}, 2, "-200,0 100 1 | 200,0 200 1"},
        {{.direction = "vertical"}, 2, "0,100 100 1 | 0,-300 200 1"},
        {{.name = "cover", .direction = "bottom"}, 2, "0,0 100 1 | 0,300 200 1"},
        {{.name = "reveal", .hasShadow = true}, 2, "0,0 200 1 | -100,0 100 1"},
        {{.name = "fade", .aimAlphaRatio = 0.2}, 2, "0,0 100 0.8 | 0,0 200 0.4"},
        {{.name = "popup", .aimScaleRatio = 0.2}, 2, "20,20 60 1 | 100,100 0 1"},
    };
    for (const auto& each : cases) {
        use(slide.with(each.props));
        plugin->play(current, next, 1, each.nextIndex);
        screen.juggler().advanceTime(0.25);
        EXPECT_EQ(looks(), each.afterAQuarter);
        screen.juggler().advanceTime(0.75);
        // "reveal" puts `next` underneath while it runs, so this also checks that the old stacking
        // order is restored.
        EXPECT_EQ(looks(), atRest);
        EXPECT_FALSE(current->filter());
        EXPECT_EQ(completions, 1);
    }
}

TEST_F(TransitionTest, ATemporaryOneInheritsAndServesOnce) {
    use(slide);
    plugin->useTempSwitchTransition({.name = "fade"});
    // Replaces the fade set just before. Direction, easing and distance come from the slide: after
    // one of its two seconds the cover has 200 of 400 units left.
    plugin->useTempSwitchTransition({.name = "cover", .duration = 2}, true);
    plugin->play(current, next);
    screen.juggler().advanceTime(1);
    EXPECT_EQ(looks(), "0,0 100 1 | 200,0 200 1");
    screen.juggler().advanceTime(1);
    EXPECT_EQ(completions, 1);

    // The temporary setting is used up, so this is the slide again.
    plugin->play(current, next);
    screen.juggler().advanceTime(0.5);
    EXPECT_EQ(looks(), "-200,0 100 1 | 200,0 200 1");
    // Stopping puts both views back in place but does not report completion, so the count stays at
    // 1.
    plugin->stop();
    screen.juggler().advanceTime(1);
    EXPECT_EQ(looks(), atRest);
    EXPECT_EQ(completions, 1);
}

// "none" completes with the next advance of the juggler, while settings without a name complete
// within `play` itself.
TEST_F(TransitionTest, NoneTakesAFrameAndNoTransitionNoTime) {
    use({.name = "none"});
    plugin->play(current, next);
    EXPECT_EQ(completions, 0);
    screen.juggler().advanceTime(0.01);
    EXPECT_EQ(completions, 1);
    use({});
    plugin->play(current, next);
    EXPECT_EQ(completions, 1);
}

// Rejected settings must leave the old ones in force. A temporary transition without a name is
// refused too, and a `play` that throws must not leave the plugin marked as running.
TEST_F(TransitionTest, WhatIsIllegalChangesNothing) {
    use(slide);
    const SwitchTransitionProps illegal[] = {{.name = "spin"},
                                             {.direction = "up"},
                                             {.name = "fade", .aimAlphaRatio = 2},
                                             {.name = "popup", .aimScaleRatio = -1}};
    for (const SwitchTransitionProps& props : illegal)
        EXPECT_THROW(plugin->updateCurrentSwitchTransitionProperties(props), rt::Error);
    EXPECT_THROW(plugin->useTempSwitchTransition({.duration = 1}), rt::Error);
    EXPECT_EQ(plugin->switchTransitionName(), "slide");

    use({.name = "cover"});
    EXPECT_THROW(plugin->play(current, std::make_shared<rt::Sprite>()), rt::Error);
    EXPECT_FALSE(plugin->isRunning());
}
