/*
 * Drives a chant page by taps on its buttons and lyric rows, and judges it mainly by the state and
 * position of its two sounds. Each test calls open first, since that loads the page and fills song
 * and tune. Positions are in milliseconds and are compared with a margin, because playback runs on
 * between a tap and the check.
 */
#include "ActivityTest.h"
#include "orvel/sceneBehaviors/common/uiComponents/AudioProgressBar.h"

namespace {

const QString CHANT = "KJT_QAP_CHANT_v2";
const Thing BAR = Thing::of<orvel::AudioProgressBar>();

class ChantTest : public ActivityTest {
protected:
    // The first path is the song and the second the tune that bgSongBtn switches to.
    void open(const std::function<void(Value)>& edit = {}) {
        const auto& stem =
            *ways::openModule(tablet, CHANT, edit).exercise().questions[0]->questionStem;
        song = ways::pageSound(stem.resources->soundPaths[0]);
        tune = ways::pageSound(stem.resources->soundPaths[1]);
    }
    // Rows count the lines of the laid-out text, gaps included: row 1 is a gap and row 2 the
    // second sung line.
    void tapRow(int row) {
        const auto text = pupil.waitFor<plumo::SUFTextFieldTextRenderer>("lyrics");
        pupil.waitToTouch("resetBtn");
        pupil.tap(text->localToGlobal(text->nativeText().lineMetrics(row).box.center()));
    }
    long redPoints() const {
        return std::ranges::count_if(pupil.all("pointImg*"), [](const auto& point) {
            return dynamic_cast<rt::Image&>(*point).color() == 0xFF0000;
        });
    }
    // The song may already be a little past the given position when this returns.
    void playUntil(double ms) {
        pupil.waitUntil("the song is so far", [&] { return song->position() >= ms; });
    }

    SoundObject::Ptr song, tune;
};

TEST_F(ChantTest, ALinePlaysAloneUnlessTheWholeSongPlays) {
    open();
    tapRow(1);  // between two lines
    EXPECT_FALSE(song->isPlaying());
    tapRow(2);
    EXPECT_NEAR(song->position(), 9500, 200);
    EXPECT_FALSE(pupil.canTouch(BAR));
    // The button comes back when the line is over, and only then does the progress bar take
    // touches again.
    pupil.waitFor("playBtn", 4000);
    EXPECT_TRUE(pupil.canTouch(BAR));

    pupil.tap("playBtn");
    EXPECT_NEAR(song->position(), 13000, 200);
    pupil.wait(500);
    tapRow(2);
    EXPECT_NEAR(song->position(), 9500, 200);
    // During the whole song a tapped line is only a jump: playing passes the line's end near 13000
    // without stopping.
    playUntil(13500);
}

TEST_F(ChantTest, ALineThatEndsWithTheSongStopsAlsoInALoop) {
    open([](Value page) {
        Value lines = stemOf(page)["lyrics"];
        lines.at(1).set("lyric", "[9.5,9.6,60]Clap");
        // Only two lines are kept, so the edited one is also the last.
        stemOf(page).set("lyrics", Value::list({lines.at(0), lines.at(1)}));
    });
    pupil.tap("unloopBtn");
    tapRow(2);
    pupil.waitFor("playBtn", 20'000);
    EXPECT_FALSE(song->isPlaying());
    EXPECT_TRUE(pupil.canTouch(BAR));
}

TEST_F(ChantTest, ThreePointsCountDownToTheFirstLine) {
    open();
    pupil.tap("playBtn");
    for (int red = 0; red <= 3; ++red) {
        // The points turn red a second apart: none at 1200, one at 2200, two at 3200 and all three
        // at 4200.
        playUntil(1200 + 1000 * red);
        EXPECT_EQ(redPoints(), red);
    }
    playUntil(4700);
    EXPECT_FALSE(pupil.sees("countDownView"));
}

TEST_F(ChantTest, TheLastLineRisesToWhereTheFirstWasSung) {
    open();
    const auto text = pupil.waitFor<plumo::SUFTextFieldTextRenderer>("lyrics");
    const auto yOf = [&](const rt::LineMetrics& row) {
        return text->localToGlobal(row.box.center()).y();
    };
    pupil.tap("playBtn");
    playUntil(1000);
    const double sungAt = yOf(text->nativeText().lineMetrics(0));
    playUntil(song->length() - 500);
    int last = text->nativeText().numLines() - 1;
    // Rows shorter than two characters are passed over as blank, so that the last row with words
    // is measured.
    while (text->nativeText().lineMetrics(last).length < 2)
        --last;
    EXPECT_NEAR(yOf(text->nativeText().lineMetrics(last)), sungAt, 12);
}

TEST_F(ChantTest, TheButtonKeepsLoopAndSongButLeavingDoesNot) {
    open();
    EXPECT_EQ(song->length(), tune->length());
    pupil.tap("unloopBtn");
    pupil.tap("playBtn");
    playUntil(2000);
    pupil.tap("bgSongBtn");
    EXPECT_FALSE(song->isPlaying());
    // The switch carries the position over, which makes sense because both sounds are equally
    // long.
    EXPECT_NEAR(tune->position(), 2300, 400);

    pupil.tap("resetBtn");
    EXPECT_FALSE(tune->isPlaying());
    pupil.tap("playBtn");
    // The reset button stops the sound but keeps the choice of tune and loop; only the page reset
    // restores the song without a loop.
    EXPECT_TRUE(tune->isPlaying() && tune->isLoop());
    resetPage();
    pupil.tap("playBtn");
    EXPECT_TRUE(song->isPlaying() && !song->isLoop() && !tune->isPlaying());
}

TEST_F(ChantTest, WithABrokenLineTheSongPlaysWithoutWords) {
    // One line with two numbers in its brackets is enough to drop the words of all lines.
    open([](Value page) { stemOf(page)["lyrics"].at(2).set("lyric", "[1,2]Nod"); });
    EXPECT_FALSE(pupil.sees(Thing::textWith("tap your feet")));
    pupil.tap("playBtn");
    playUntil(500);
    pupil.tap("pauseBtn");
}

}  // namespace
