/*
 * Checks the loading bar and the waiting spinner, which LoadingViewMdt shows and hides by
 * notification. The main rule is that whoever closes the bar gets an answer, whether the bar is
 * full, missing, switched off or taken away by others. The fixture loads both layouts first, as
 * their pictures are needed to show anything. Time is moved by hand, so each step and delay can be
 * met to the millisecond.
 */
#include "ShellTest.h"
#include "shell/core/view/LoadingViewMdt.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class LoadingViewMdtTest : public ShellTest {
protected:
    LoadingViewMdtTest() {
        facade.registerMediator(loading);
        send(NotificationName::LOAD_UI, rt::Value::list({"ui_cfg/startup_load.xml"}));
        send(NotificationName::LOAD_UI, rt::Value::list({"ui_cfg/loading_cfg.xml"}));
        finishLoading();
    }
    /// The step that the bar shows; -1 without a bar.
    int step() const {
        if (shown().empty()) return -1;
        const auto& bar = dynamic_cast<const rt::Sprite&>(*shown()[0]);
        const auto& movie = dynamic_cast<const shellui::SUSkeletonMovie&>(*bar.getChildAt(1));
        // The step is the number after the underscore in the movement's name, so a name that ends
        // in "_40" gives 40.
        return movie.curtMovement().section('_', 1).toInt();
    }
    void close(const QString& name) {
        const auto tell = rt::Value::callback(
            [=, this](const rt::Value& argument) { closed += name + " " + argument.toText(); });
        send(NotificationName::CLOSE_LAODING, rt::Value::list({tell, rt::Value::list({"done"})}));
    }

    std::shared_ptr<LoadingViewMdt> loading = std::make_shared<LoadingViewMdt>();
    QStringList closed;
};

}  // namespace

TEST_F(LoadingViewMdtTest, TheTimedBarFillsInElevenSteps) {
    send(NotificationName::SHOW_LOADING);
    clock.advance(10);
    std::vector<int> steps;
    for (const int time : {20, 43, 69, 100, 135, 175, 221, 275, 336, 406, 487}) {
        // Times are readings of the clock, not gaps: with the clock at 10, the first advance is 20
        // + 8 - 10 = 18. The extra 8 ms look just after each change.
        clock.advance(time + 8 - clock.runTime());
        steps.push_back(step());
    }
    // The pictures go in twenties, so several of the eleven steps look the same.
    EXPECT_THAT(steps, ElementsAre(0, 20, 20, 40, 40, 60, 60, 80, 80, 80, 100));
    close("full");
    EXPECT_THAT(shown(), IsEmpty());
    EXPECT_THAT(closed, ElementsAre("full done"));
}

TEST_F(LoadingViewMdtTest, TheBarFollowsTheLoadAndNeverGoesBack) {
    // With false the bar has no timer, so the second that passes does not move it.
    send(NotificationName::SHOW_LOADING, false);
    clock.advance(1000);
    std::vector<int> steps;
    for (const double ratio : {0.35, 0.5, 0.3, 0.99, 1.5}) {
        send(NotificationName::UPDATE_LOADING, ratio);
        steps.push_back(step());
    }
    // Ratios are cut down to twenties: 0.35 shows 20 and 0.99 shows 80. The lower 0.3 leaves the
    // bar at 40, and 1.5 stops at 100.
    EXPECT_THAT(steps, ElementsAre(20, 40, 40, 80, 100));
}

TEST_F(LoadingViewMdtTest, AClosingBarIsSeenFullForAMoment) {
    // Without a bar there is nothing to wait for, and the callback runs at once.
    close("none");
    send(NotificationName::SHOW_LOADING);
    send(NotificationName::SHOW_LOADING);
    clock.advance(90);
    close("first");
    // The bar is already closing for "first", so "second" is answered at once, while "first" waits
    // until the bar has gone.
    close("second");
    EXPECT_EQ(step(), 100);
    EXPECT_THAT(closed, ElementsAre("none done", "second done"));
    // The full bar stays for 200 ms: after 199 it is still there, and one more removes it.
    clock.advance(199);
    EXPECT_EQ(shown().size(), 1);
    clock.advance(1);
    EXPECT_THAT(shown(), IsEmpty());
    EXPECT_EQ(closed.last(), "first done");
}

TEST_F(LoadingViewMdtTest, ALoadThatBeginsWhileTheBarClosesHasItsOwn) {
    send(NotificationName::SHOW_LOADING, false);
    close("first");
    // The new load cuts the closing short: "first" is answered now, and the bar begins again at 0.
    // The old closing must not touch it later, or the step would be -1 or 100.
    send(NotificationName::SHOW_LOADING, false);
    EXPECT_THAT(closed, ElementsAre("first done"));
    clock.advance(1000);
    EXPECT_EQ(step(), 0);
}

TEST_F(LoadingViewMdtTest, OneCloseEndsTheSpinner) {
    for (int i = 0; i < 3; ++i)
        send(NotificationName::SHOW_WAITING);
    ASSERT_EQ(shown().size(), 1);
    const auto turning = std::dynamic_pointer_cast<rt::Sprite>(shown()[0])->getChildAt(1);
    // A touch in the corner also hits something, so the spinner keeps touches from what lies
    // below.
    EXPECT_NE(layer->hitTest({1, 1}, true), nullptr);
    clock.advance(1000);
    const double angle = turning->rotation();
    EXPECT_NEAR(angle, 2.1, 0.2);
    // The showings are not counted: one close is enough for three of them.
    send(NotificationName::CLOSE_WAITING);
    EXPECT_THAT(shown(), IsEmpty());
    clock.advance(1000);
    EXPECT_EQ(turning->rotation(), angle);
    send(NotificationName::SHOW_WAITING);
    clock.advance(100);
    // The turning goes on from the angle where it stopped, by about 0.2 in 100 ms.
    EXPECT_NEAR(turning->rotation(), angle + 0.2, 0.1);
}

TEST_F(LoadingViewMdtTest, NothingNewIsShownWhileItIsOff) {
    loading->enable = false;
    send(NotificationName::SHOW_LOADING);
    send(NotificationName::SHOW_WAITING);
    EXPECT_THAT(shown(), IsEmpty());
    // A close is answered even while nothing may be shown, so a load does not hang on it.
    close("off");
    EXPECT_THAT(closed, ElementsAre("off done"));
}

TEST_F(LoadingViewMdtTest, WhenAllPopUpsGoItCanShowAgain) {
    // The second round shows that nothing remembers the removed popups as still being there.
    for (int i = 0; i < 2; ++i) {
        send(NotificationName::SHOW_LOADING);
        send(NotificationName::SHOW_WAITING);
        EXPECT_EQ(shown().size(), 2);
        close("loaded");
        send(NotificationName::REMOVE_COMMONPOPS);
        EXPECT_THAT(shown(), IsEmpty());
        // The bar was still closing when it was taken away, and its callback must have run by now,
        // once per round.
        EXPECT_EQ(closed.size(), i + 1);
    }
    send(NotificationName::SHOW_LOADING);
    close("removed");
    facade.removeMediator(LoadingViewMdt::NAME);
    EXPECT_EQ(closed.last(), "removed done");
    // Runs well past the 200 ms of closing, so a timer left behind by the removed mediator would
    // act here.
    clock.advance(1000);
}

TEST_F(LoadingViewMdtTest, WithoutItsPicturesTheAppGoesOn) {
    // Takes away the pictures that the fixture has loaded; showing then does nothing, but closing
    // still answers.
    store().removeGroup("background_mdt");
    store().removeGroup("group_common");
    send(NotificationName::SHOW_LOADING);
    send(NotificationName::SHOW_WAITING);
    EXPECT_THAT(shown(), IsEmpty());
    close("no bar");
    EXPECT_THAT(closed, ElementsAre("no bar done"));
}
