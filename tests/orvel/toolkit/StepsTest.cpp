/*
 * Runs chains of page steps and checks that locks, animations and sounds begin and end together. A
 * chain is put together on bench->steps() and starts with run(); a note at its end shows whether
 * it got that far. Resets, stopped sounds and a stay in the background cut into running chains,
 * which must not leave a lock behind. The remaining tests cover the sound effects, rewards, block
 * textures and report widget that the helper or Reward provides.
 */
#include "ToolkitTest.h"
#include "orvel/sceneBehaviors/common/Reward.h"
#include "orvel/widgetBehaviors/LBReportPageWidget.h"

namespace {

using namespace orvel;
using testing::ElementsAre;
using testing::IsEmpty;

using StepsTest = ToolkitTest;

TEST_F(StepsTest, AWrongAnswerBlinksBehindALockAndThenAsksAgain) {
    const auto card = bench->put(std::make_shared<rt::Quad>(50, 50), 100, 200);
    bench->steps()
        .lockApp()
        .wrongBlinkTryAgain([card](bool isShown) { card->setVisible(isShown); })
        .then(note("home"))
        .run();
    EXPECT_TRUE(hears("wrong"));
    // The waits add up, so the card is looked at 500, 800, 1150, 1500 and 2500 ms after the start.
    // Each moment lies inside a phase and not at its edge, and the lock holds through all of them.
    for (const auto& [ms, isShown] :
         {std::pair{500, true}, {300, false}, {350, true}, {350, false}, {1000, true}}) {
        pupil.wait(ms);
        EXPECT_EQ(card->visible(), isShown);
        EXPECT_TRUE(isLocked());
    }
    pupil.wait(200);
    EXPECT_FALSE(isLocked());
    EXPECT_TRUE(hears("try_again"));
    EXPECT_THAT(heard, ElementsAre("home"));
}

TEST_F(StepsTest, AResetEndsAllThatIsUnderWayAndPutsItAtRest) {
    const auto card = bench->put(std::make_shared<rt::Quad>(50, 50), 100, 200);
    const auto tick =
        bench->put(bench->helper().createSceneCommonComponentItem_checkmark_movie(), 0, 0);
    // A resting scale other than 1 shows that the reset restores the card's own value and not a
    // default.
    card->setScale(0.5);
    bench->steps().lockApp().blink({card}).then(note("blinked")).run();
    bench->steps().lockScene().wait(0.5).shake(card, 0.2).then(note("shaken")).run();
    bench->steps().wait(0.5).wiggle(card).then(note("wiggled")).run();
    bench->steps().wait(0.5).hear(sound(0)).then(note("heard")).run();
    bench->steps().watch(tick).then(note("watched")).run();
    // The chains with a wait of 0.5 are 180 ms into their second step by now, while the blink has
    // the card hidden. The assertions below make sure that the reset really meets all five at
    // work.
    pupil.wait(680);
    ASSERT_TRUE(!card->visible() && card->rotation() != 0 && card->scaleX() != 0.5);
    ASSERT_TRUE(sound(0)->isPlaying() && tick->isPlaying());

    ways::pageBehavior().reset();
    EXPECT_FALSE(isLocked() || sound(0)->isPlaying() || tick->isPlaying());
    // Plays the same sound again, so that a listener left over from the dropped chain would give
    // itself away in the list.
    sound(0)->play();
    pupil.wait(4000);
    EXPECT_TRUE(card->visible() && card->rotation() == 0 && card->scaleX() == 0.5);
    EXPECT_THAT(heard, IsEmpty());
}

TEST_F(StepsTest, NoLockOutlivesASoundThatIsStoppedOrMissing) {
    // The missing sound is passed over and the chain waits for the next one. When that is cut, the
    // rest is dropped by default but the lock is still released; GoOn in the second chain carries
    // on instead.
    bench->steps().lockApp().hear("nothing").hear(Effect::FINISHED).then(note("dropped")).run();
    bench->steps().hear(Effect::FINISHED, PageSteps::WhenCut::GoOn).then(note("goes on")).run();
    pupil.wait(200);
    EXPECT_TRUE(isLocked());
    bench->helper().stopAllSoundEffect();
    pupil.wait(100);
    EXPECT_FALSE(isLocked());

    bench->steps().hear(Effect::FINISHED).then(note("ended")).run();
    pupil.goToBackground();
    // The chain may not go on while the app is away, however long that lasts; it ends after the
    // return.
    pupil.wait(5000);
    EXPECT_THAT(heard, ElementsAre("goes on"));
    pupil.comeBack();
    pupil.wait(3000);
    EXPECT_THAT(heard, ElementsAre("goes on", "ended"));
}

TEST_F(StepsTest, AnEffectCallsBackOnceAlsoWhenRestartedButNotWhenStopped) {
    SceneHelperPlugin& helper = bench->helper();
    helper.playSoundEffect_correct(note("stopped"));
    helper.stopAllSoundEffect();
    helper.playSoundEffect_correct(note("first"));
    // Restarting the effect does not lose the first callback, whereas stopping it above drops the
    // one that was waiting.
    helper.playSoundEffect_correct(note("second"));
    pupil.wait(2000);
    // Played without a callback, which must not call an earlier one again.
    helper.playSoundEffect_correct();
    pupil.wait(2000);
    EXPECT_THAT(heard, ElementsAre("first", "second"));
}

TEST_F(StepsTest, EveryRewardComesWithItsOwnSoundAndGoesByItself) {
    Reward reward;
    reward.helper = &bench->helper();
    QSet<QString> seen;
    // Which reward comes is left to chance, so it is drawn until all eight names have turned up,
    // with 100 draws as the limit. Each show() replaces the reward before it without calling that
    // one's callback, as the final list proves.
    for (int draws = 0; draws < 100 && seen.size() < 8; ++draws) {
        reward.show(*bench, Reward::Ends::WithMovie, note("replaced"));
        ASSERT_EQ(bench->numChildren(), 1);
        seen << bench->getChildAt(0)->name();
        EXPECT_TRUE(hears(bench->getChildAt(0)->name()));
    }
    EXPECT_EQ(seen.size(), 8);

    for (const auto ends : {Reward::Ends::WithMovie, Reward::Ends::WithSound}) {
        reward.show(*bench, ends, note("over"));
        // The reward has to last 2500 ms and be gone by 3500, whether the movie or the sound ends
        // it.
        pupil.wait(2500);
        EXPECT_TRUE(reward.isShown());
        pupil.wait(1000);
        EXPECT_EQ(bench->numChildren(), 0);
    }
    EXPECT_THAT(heard, ElementsAre("over", "over"));
}

TEST_F(StepsTest, BlocksAreDrawnOncePerSizeAndKind) {
    SceneHelperPlugin& helper = bench->helper();
    const auto blocks = helper.createCommonBlockTextures(150, 40, true);
    ASSERT_EQ(blocks.size(), 4u);
    // The same size and kind give the same textures again, so they are not drawn twice.
    EXPECT_EQ(blocks, helper.createCommonBlockTextures(150, 40, true));
    // The picture is 6 pixels larger than asked for in both directions. The pixel near its left
    // edge tells the two kinds apart.
    EXPECT_EQ(blocks[2]->image().size(), QSize(156, 46));
    EXPECT_EQ(blocks[2]->image().pixel(1, 20), 0xFF32B1E7);
    EXPECT_EQ(helper.createCommonBlockTextures(150, 40, false)[2]->image().pixel(1, 20),
              0xFFFFFFFF);
    // A size of zero or less still gives a texture at least one pixel wide.
    EXPECT_EQ(helper.createWhiteBlockTextrue(0, -5)->width(), 1);
}

TEST_F(StepsTest, TheReportWidgetIsReplacedByTheNextAndGoesAtASwitch) {
    // Both are held here, so the first can still be asked for its state after the second has
    // replaced it.
    const auto first = rt::shared(bench->helper().createReportPageWidget());
    const auto second = rt::shared(bench->helper().createReportPageWidget());
    EXPECT_TRUE(!first->isInited() && second->isInited());
    bench->helper().requestGotoNextScene();
    pupil.wait(100);
    EXPECT_FALSE(second->isInited());
}

}  // namespace
