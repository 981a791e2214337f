/*
 * Plays sounds on the test page and checks which one is heard, from which place, and who is told
 * when it ends. It covers a group with gaps, speakers that share one sound, and a progress bar
 * that can be dragged. The note() callbacks collect in the heard list, so comparing it also shows
 * that nothing else reported. Several waits are long enough for a sound to end, so they depend on
 * the lengths of the sounds used.
 */
#include "ToolkitTest.h"
#include "orvel/sceneBehaviors/common/Speaker.h"
#include "orvel/sceneBehaviors/common/uiComponents/AudioProgressBar.h"

namespace {

using namespace orvel;
using testing::ElementsAre;

using SoundsTest = ToolkitTest;

TEST_F(SoundsTest, AGroupPassesOverWhatIsMissingAndCountsItsGaps) {
    const double first = sound(0)->length();
    const auto group = std::make_shared<SoundObjectGroup>(
        SoundObjectGroup::Sounds{nullptr, sound(0), sound(1)}, 1);
    group->on(SoundObjectGroup::SOUND_GROUP_END, life, note("end"));
    group->on(SoundObjectGroup::SOUND_GROUP_SINGLE_SOUND_END, life, note("single"));
    // The missing sound takes no time, and each of the two real ones brings a gap of 1000 ms.
    EXPECT_EQ(group->length(), first + sound(1)->length() + 2000);

    group->play();
    pupil.wait(qint64(first) + 500);
    EXPECT_FALSE(sound(1)->isPlaying());
    // During a gap the position is already that of the next sound's start.
    EXPECT_EQ(group->position(), first + 1000);

    group->playSoundAtIndex(1);  // the gap that was running leads nowhere
    EXPECT_FALSE(pupil.comesTrue([&] { return sound(1)->isPlaying(); }, 3000));

    group->playSoundAtPosition(first + 1100);
    // The second sound starts at first + 1000, so first + 1100 lies 100 ms into it.
    EXPECT_NEAR(sound(1)->position(), 100, 1);
    pupil.waitUntil("it ends", [&] { return !group->isPlaying(); });
    EXPECT_THAT(heard, ElementsAre("single", "end"));

    group->isLoop = true;
    group->play();
    pupil.waitUntil("the last sound plays", [&] { return sound(1)->isPlaying(); });
    pupil.waitUntil("the first plays again", [&] { return sound(0)->isPlaying(); });
    // A loop starts over without sending another end event.
    EXPECT_EQ(heard.size(), 2);
}

TEST_F(SoundsTest, SpeakersTakeTurnsAlsoWhenTheyShareASound) {
    Speaker left, right;
    left.attach(bench->put(bench->makeSoundView(), 100, 300), {sound(0)}, &bench->oneSound());
    right.attach(bench->put(bench->makeSoundView(), 300, 300), {sound(0)}, &bench->oneSound());
    left.onEnd = note("left ends");
    right.onEnd = note("right ends");
    right.onStoppedByTap = note("right stopped");

    tap(*left.view());
    tap(*right.view());
    // The tap on the right speaker has already displaced the left one. Stopping the left now must
    // not silence the shared sound, which the right one is playing.
    left.stop();
    EXPECT_TRUE(!left.isPlaying() && right.isPlaying() && sound(0)->isPlaying());
    pupil.wait(300);
    // A tap on a playing speaker stops it and reports that instead of an end.
    tap(*right.view());
    EXPECT_FALSE(sound(0)->isPlaying());
    pupil.wait(300);
    tap(*right.view());
    pupil.waitUntil("the waves rest", [&] { return !right.isPlaying(); });
    EXPECT_THAT(heard, ElementsAre("right stopped", "right ends"));

    left.play();
    // Returns true when the sound starts and false when the same call stops it. Starting it also
    // silences the speaker that was playing.
    EXPECT_TRUE(bench->oneSound().toggle(sound(1)));
    EXPECT_FALSE(left.isPlaying());
    EXPECT_FALSE(bench->oneSound().toggle(sound(1)));

    left.play();
    rt::DisplayObject::Ptr(left.view())->removeFromParent(true);
    EXPECT_FALSE(sound(0)->isPlaying());
}

TEST_F(SoundsTest, TheAudioBarFollowsItsSoundOrTheFinger) {
    const auto strip = [] {
        return std::make_shared<rt::Image>(rt::Texture::fromColor(400, 20, 0));
    };
    const auto song = ways::pageSound("reward_umo");
    const auto knob = std::make_shared<rt::Quad>(20, 20);
    const auto bar = bench->put(std::make_shared<AudioProgressBar>(), 100, 400);
    bar->setProgressBar(std::make_shared<plumo::SUMaskProgressBar>(strip(), strip(), strip()));
    bar->setProgressPoint(knob);
    bar->setMoreTouchArea(100);
    bar->setSoundObject(song);
    bar->on(AudioProgressBar::AUDIO_COMPLETE, life, note("complete"));

    // The bar begins at x 100 and is 400 wide, so x 300 is its middle. The tap lies 35 above it
    // and counts because of the wider touch area.
    tap({300, 365});
    bar->play();
    EXPECT_NEAR(song->position(), song->length() / 2, 1);
    bar->play(0);
    pupil.press({400, 470});
    pupil.wait(300);
    // While the finger is down, the knob stays under it at 400 - 100, although the song plays on.
    // A cancelled touch gives the knob back to the song.
    EXPECT_EQ(knob->x(), 300);
    pupil.cancelTouch();
    pupil.wait(50);
    EXPECT_NEAR(knob->x(), 400 * song->position() / song->length(), 5);
    EXPECT_LT(knob->x(), 150);

    bar->pause();
    const double place = bar->position();
    pupil.wait(500);
    bar->resume();
    // The new sound takes over the place of the old one, which stops.
    bar->setSoundObject(ways::pageSound("reward_rivi"));
    EXPECT_FALSE(song->isPlaying());
    EXPECT_NEAR(bar->soundObject()->position(), place, 1);
    pupil.wait(4000);
    EXPECT_EQ(knob->x(), 0);

    bar->play();
    pupil.press({200, 400});
    // The song ends under the resting finger and still reports. The knob goes where the finger
    // lifts, at 100 of 400, so the next play starts at a quarter.
    pupil.wait(4000);
    EXPECT_THAT(heard, ElementsAre("complete", "complete"));
    pupil.lift();
    EXPECT_EQ(knob->x(), 100);
    bar->play();
    EXPECT_NEAR(bar->position(), bar->soundObject()->length() / 4, 1);
}

}  // namespace
