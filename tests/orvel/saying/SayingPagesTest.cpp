/*
 * Plays the speaking pages as a pupil would, by tapping, waiting and listening, with emphasis on
 * what happens when she interrupts them. Each test opens one module through ways::openModule() and
 * compares what is heard with the sound paths in the page's own exercise. leave() and comeBack()
 * drive the behavior's life cycle directly, so a page can be left and entered again without
 * closing the book. SongTest adds a video whose time and status show whether it plays, ends or
 * starts again.
 */
#include "orvel/plugins/behavior/SceneBehavior.h"
#include "orvel/sceneBehaviors/sayAndTouch/uiComponents/SkeletonCardView.h"
#include "orvel/sceneBehaviors/sayTheSound/uiComponents/OptionSkItem.h"
#include "orvel/sceneBehaviors/sayTheSound/uiComponents/QuestionSkItem.h"
#include "orvel/sceneBehaviors/sayTheWord/uiComponents/STWLetterView.h"
#include "orvel/sceneBehaviors/studentBookListeningExercise/uiComponents/HornView.h"
#include "orvel/sceneBehaviors/totsTitlePage/HintView.h"
#include "pupil/pages/Pages.h"
#include "pupil/ways/Runs.h"
#include "runtime/controls/Slider.h"
#include "runtime/video/VideoImage.h"
#include "testing/AppTest.h"

namespace {

using orvel::sayTheSound::OptionSkItem;
using orvel::sayTheSound::QuestionSkItem;
using orvel::studentBookListeningExercise::HornView;
using scripted::Thing;
using ways::Reading;

class SayingPagesTest : public testing_support::AppTest {
protected:
    SayingPagesTest() { ways::signInAtOnce(tablet); }

    static const orvel::QuestionVO& questionOf(const Reading& page) {
        return *page.exercise().questions.at(0);
    }
    static QString soundOfPart(const Reading& page, size_t index) {
        return questionOf(page).questionComponents.at(index)->soundPath;
    }
    // The cast is unchecked, so pass just cards found as OptionSkItem, as waitForOptions() returns
    // them.
    static bool isColoured(const rt::DisplayObject::Ptr& card) {
        return static_cast<OptionSkItem&>(*card).isOnColor();
    }

    // Leaving takes these three calls in this order; comeBack() is the counterpart and relies on
    // the reset having been done.
    static void leave() {
        ways::pageBehavior().exit();
        ways::pageBehavior().exitTransitionDidFinish();
        ways::pageBehavior().reset();
    }
    static void comeBack() {
        ways::pageBehavior().enter();
        ways::pageBehavior().enterTransitionDidFinish();
    }
    // A false result has used up the whole time, so it also serves as a wait during which the
    // sound stayed away.
    bool hearsWithin(const Reading& page, const QString& sound, qint64 ms) {
        return pupil.comesTrue([&] { return page.hears(sound); }, ms);
    }
    // The reset button can be touched only once the opening presentation is over, so the cards are
    // ready for taps after this.
    std::vector<rt::DisplayObject::Ptr> waitForOptions() {
        pupil.waitToTouch("reset_btn");
        return pupil.all(Thing::of<OptionSkItem>());
    }
};

TEST_F(SayingPagesTest, AnIdlePupilGetsHintsUntilSheTapsOrLeaves) {
    const Reading page = ways::openModule(tablet, "KJT_AP_SAY_v2");
    const auto cards = waitForOptions();
    // The hint is due between 4500 and 5500 ms of idleness: nothing is heard in the first 4500,
    // and the card wobbles within the next 1000.
    EXPECT_FALSE(hearsWithin(page, "hint", 4500));
    pupil.waitUntil(
        "the first card wobbles", [&] { return cards[0]->scaleX() > 1.01; }, 1000);
    // Tapping another card has to silence the hint and also put the wobbling card back to its
    // exact size.
    pupil.tap(cards[1]);
    EXPECT_FALSE(page.hears("hint"));
    EXPECT_EQ(cards[0]->scaleX(), 1);

    leave();
    EXPECT_FALSE(hearsWithin(page, "hint", 12'000));
    comeBack();
    // The count starts afresh on return, so the 12 seconds spent away do not bring the hint at
    // once.
    EXPECT_TRUE(hearsWithin(page, "hint", 5500));
}

TEST_F(SayingPagesTest, TheRewardWaitsForTheLastPlayAndComesAfterAReturn) {
    const Reading page = ways::openModule(tablet, "KJT_AP_SAY_v2");
    const auto cards = waitForOptions();
    for (const auto& card : cards)
        pupil.tap(card);
    // The card tapped last is still uncoloured at this point, while the first already has its
    // colour.
    EXPECT_TRUE(isColoured(cards[0]));
    EXPECT_FALSE(isColoured(cards.back()));
    // Every tap on the letter puts the reward off again: four rounds of 2000 ms pass without it,
    // yet after the return it comes within 2500 ms.
    for (int tap = 0; tap < 4; ++tap) {
        pupil.tap(Thing::of<QuestionSkItem>());
        EXPECT_FALSE(pupil.comesTrue([&] { return pupil.sees("reward_*"); }, 2000));
    }
    leave();
    comeBack();
    pupil.waitFor("reward_*", 2500);
    pupil.tap("reset_btn");
    EXPECT_FALSE(pupil.sees("reward_*"));
    EXPECT_TRUE(std::ranges::none_of(waitForOptions(), isColoured));
}

TEST_F(SayingPagesTest, AnInterruptedPresentationStartsAnew) {
    const Reading page = ways::openModule(tablet, "KJT_AP_SAY_v2");
    const QString letter = questionOf(page).questionStem->resources->soundPaths.first();
    page.waitToHear(letter);
    leave();
    // The right side is evaluated after the 3000 ms have passed in vain, so it would also notice a
    // flight that began late.
    EXPECT_FALSE(hearsWithin(page, letter, 3000) || page.hears("flyUp"));
    comeBack();
    page.waitToHear(letter);
    waitForOptions();
    // The presentation has to end at the regular place; it is the one CardPlaces gives a single
    // letter above two or three options.
    EXPECT_EQ(pupil.areaOf(Thing::of<QuestionSkItem>()), QRectF(402, 190, 220, 220));
}

TEST_F(SayingPagesTest, CardsThatShareASoundAreAllHeard) {
    const Reading page = ways::openModule(tablet, "KJT_AP_SAY_v2", [](rt::Value changed) {
        // The page is changed through this handle, so the appended entries reach the exercise and
        // yield a second letter card with the same picture and sound.
        const rt::Value letters = changed["data"].at(0)["question"]["resources"];
        for (const char* kind : {"image", "sound"})
            letters[kind].append(letters[kind].at(0));
    });
    waitForOptions();
    const auto letters = pupil.all(Thing::of<QuestionSkItem>());
    pupil.tap(letters.at(0));
    pupil.tap(letters.at(1));
    // Stopping the first card must not silence the second, although both use one sound path. The
    // hint afterwards shows that the page noticed the end of the sound and counts idleness again.
    EXPECT_TRUE(page.hears(questionOf(page).questionStem->resources->soundPaths.first()));
    EXPECT_TRUE(hearsWithin(page, "hint", 8000));
}

TEST_F(SayingPagesTest, ATouchedCardSilencesTheOneBefore) {
    const Reading page = ways::openModule(tablet, "KJ_AP_ST_v2");
    const auto cards = pupil.all(Thing::of<orvel::sayAndTouch::SkeletonCardView>());
    const auto heard = [&](size_t card) {
        return page.hears(page.exercise().questions[card]->questionStem->soundPath);
    };
    // Card 1 is tapped twice, since a repeated tap has to leave it sounding rather than stop it.
    for (const size_t card : {0, 1, 1})
        pupil.tap(cards.at(card));
    EXPECT_TRUE(heard(1) && !heard(0));
    leave();
    EXPECT_FALSE(heard(1));
}

// Part n - 1 belongs to "mc-n". The button silences the figure and the markers are back; the title
// "mc-1" then speaks with all four still shown, while the figure "mc-3" removes them and cuts the
// title off.
TEST_F(SayingPagesTest, FiguresEndTheHintsAndTheTitleDoesNot) {
    const Reading page = ways::openModule(tablet, "KJT_QA_TTP_v2");
    const Thing marker = Thing::of<orvel::totsTitlePage::HintView>();
    pupil.tap("mc-2");
    pupil.tap("hideAndShowBtn");
    EXPECT_FALSE(page.hears(soundOfPart(page, 1)));
    pupil.tap("mc-1");
    EXPECT_EQ(pupil.all(marker).size(), 4u);
    EXPECT_TRUE(page.hears(soundOfPart(page, 0)));
    pupil.tap("mc-3");
    EXPECT_FALSE(pupil.sees(marker) || page.hears(soundOfPart(page, 0)));
    EXPECT_TRUE(page.hears(soundOfPart(page, 2)));
}

TEST_F(SayingPagesTest, ASecondTapStopsThePicturePage) {
    const Reading page = ways::openModule(tablet, "KJ_QAP_RW_v2");
    const QStringList sounds = questionOf(page).questionStem->resources->soundPaths;
    pupil.tap({512, 384});
    EXPECT_TRUE(page.hears(sounds[0]));
    pupil.tap({512, 384});
    // The second tap ends the whole series: the sound stops and the next one does not follow
    // within 5000 ms.
    EXPECT_FALSE(page.hears(sounds[0]) || hearsWithin(page, sounds[1], 5000));
}

TEST_F(SayingPagesTest, UncoveredPartsSpeakOrShowThatTheyAreSilent) {
    const Reading page = ways::openModule(tablet, "KJ_QAP_SW_v2");
    const auto parts = pupil.all(Thing::of<orvel::sayTheWord::STWLetterView>());
    EXPECT_EQ(parts.at(1)->x(), 445.5);
    // Playing the page through uncovers the word; before that the parts do not speak, as the end
    // of this test shows after a reset.
    ways::Playing::of("KJ_QAP_SW_v2").way(page);
    pupil.tap(parts[1]);
    EXPECT_TRUE(page.hears(soundOfPart(page, 1)));
    EXPECT_FALSE(page.hears(questionOf(page).questionStem->soundPath));

    // Part 3 has no sound and shows a mark instead. A second tap after 1000 ms renews its time:
    // 2200 ms after the first tap it is still opaque, and 2200 ms after the second it is gone.
    pupil.tap(parts[3]);
    const auto mark = pupil.waitFor("mute_img");
    pupil.wait(1000);
    pupil.tap(parts[3]);
    pupil.wait(1200);
    EXPECT_EQ(mark->alpha(), 1);
    pupil.wait(1000);
    EXPECT_EQ(mark->alpha(), 0);

    pupil.tap("reset_btn");
    pupil.tap(parts[1]);
    EXPECT_FALSE(page.hears(soundOfPart(page, 1)) || pupil.sees("word_bg"));
}

TEST_F(SayingPagesTest, TheSliderFollowsAndMovesThePlayback) {
    // The text is itself JSON inside a string, so it is replaced as a whole.
    const Reading page = ways::openModule(tablet, "KJ_QAP_LP_v2", [](rt::Value changed) {
        changed["explain"].set("text", R"({"show_process": "1"})");
    });
    const auto horn = pupil.waitFor<HornView>();
    const auto slider = pupil.waitFor<rt::Slider>();
    EXPECT_FALSE(pupil.sees("showAnswerBtn"));
    // Moving the point at rest sets the place to 50 without starting the sound. Playback then
    // begins there, so half a second later the value lies a little above 50 instead of near 0.
    pupil.drag("point", pupil.areaOf(slider).center());
    EXPECT_FALSE(horn->isPlaying());
    pupil.tap(horn);
    pupil.wait(500);
    pupil.tap("stopBtn");
    const double stoppedAt = slider->value();
    EXPECT_TRUE(stoppedAt > 51 && stoppedAt < 65) << stoppedAt;

    pupil.tap(horn);
    // The slider runs from 0 to 100, so the position is turned into a percentage before the two
    // are compared.
    EXPECT_NEAR(horn->soundGroup().position() / horn->soundGroup().length() * 100, stoppedAt, 3);
    // The horn comes back into view when the playback is over. Another tap then starts with the
    // first sound again.
    pupil.waitFor(horn);
    EXPECT_EQ(slider->value(), 100);
    pupil.tap(horn);
    EXPECT_EQ(horn->soundGroup().playingIndex(), 0);
    pupil.wait(200);
    pupil.press(pupil.areaOf("point").center());
    pupil.moveTo({1000, 170});
    pupil.lift();
    EXPECT_TRUE(pupil.sees(horn) && !horn->isPlaying());
}

class SongTest : public SayingPagesTest {
protected:
    // Requires a video that plays within its first five seconds, so after a loop it also waits for
    // the new start. It listens before it seeks, or the stop could slip by unnoticed; the
    // subscription ends with the local lifetime, as the lambda refers to a local flag.
    void playToTheEnd() {
        pupil.waitUntil("it plays", [&] {
            return video->duration() > 0 && video->time() > 0.1 && video->time() < 5;
        });
        bool hasEnded = false;
        const rt::Lifetime waiting;
        video->on("status", waiting, [&](const rt::Event& event) {
            hasEnded = event.data.text() == "NetStream.Play.Stop";
        });
        video->seek(video->duration() - 0.3);
        pupil.waitUntil("it has ended", [&] { return hasEnded; });
    }
    // The upper bound keeps the old position near the end from passing as a new start.
    bool startsAgain(qint64 withinMs) {
        return pupil.comesTrue([&] { return video->time() > 0.1 && video->time() < 5; }, withinMs);
    }

    // These are initialised in this order after the base has signed in: the page must be open
    // before its video can be found.
    const Reading page = ways::openModule(tablet, "KJT_P_SING_v2");
    const std::shared_ptr<rt::VideoStream> video = pupil.waitFor<rt::VideoImage>()->stream();
};

TEST_F(SongTest, ALoopStartsAgainUnlessItIsPausedAtItsEnd) {
    pupil.tap("imgIsLoop");
    // A double tap has to leave the video playing, which playToTheEnd() then waits for.
    pupil.doubleTap("imgPlayPause");
    playToTheEnd();
    EXPECT_TRUE(startsAgain(pupil.PATIENCE));
    playToTheEnd();
    // Pausing at the end cancels the restart but not the rewinding, so the time still returns to
    // 0.
    pupil.tap("imgPlayPause");
    EXPECT_FALSE(startsAgain(2500));
    const rt::Errand rewinding("a video", rt::Errand::Kind::Alongside);
    pupil.waitUntil("it stands at its start", [&] { return video->time() == 0; });
}

TEST_F(SongTest, PlayPressedAtTheEndIsNotUndone) {
    pupil.tap("imgPlayPause");
    playToTheEnd();
    pupil.tap("imgPlayPause");
    // Rewinding after the end must not stop the video that she has just started; passing 1.5
    // seconds proves that it runs on.
    pupil.waitUntil("it plays on", [&] { return video->time() > 1.5 && video->time() < 10; });
}

}  // namespace
