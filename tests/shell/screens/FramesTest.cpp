/*
 * Measures how much of the screen the running app redraws. Each visit to a screen goes through
 * watch, which lets it settle and then looks at 50 steps of 100 ms. The lobby moves, so it must
 * draw something but less than a fifth of the screen; still screens must draw nothing.
 */
#include "pupil/FrameWatch.h"
#include "pupil/tablet/Studio.h"
#include "pupil/ways/Books.h"
#include "pupil/ways/Library.h"
#include "pupil/ways/Runs.h"
#include "pupil/ways/UserPanel.h"
#include "pupil/ways/Videos.h"

namespace {

/// Frames of the real app. `kidora-tour --frames` checks the same on all of its screens.
class AppFramesTest : public testing::Test {
protected:
    /// Draws the frames of some seconds. Answers the largest share of the screen that one drew.
    double watch(const char* place) {
        constexpr int restMs = 3000, steps = 50, stepMs = 100, mostNeedless = 5;
        screen.setRendering(false);
        // Opening movements end during this rest, with rendering off, so they do not count.
        pupil.wait(restMs);
        screen.setRendering(true);
        // The first step after rendering is back is left out, as it may have to draw the whole
        // screen.
        pupil.wait(stepMs);
        int most = 0;
        for (int step = 0; step < steps; ++step) {
            pupil.wait(stepMs);
            most = std::max(most, frames.drawnPixels());
            EXPECT_LE(frames.needlessFrames(), mostNeedless) << place;
        }
        // Drawing little is worth nothing if old pixels stay on the screen.
        EXPECT_TRUE(frames.stalePixels().isEmpty()) << place;
        screen.setRendering(false);
        return double(most) / (screen.pixels().width() * screen.pixels().height());
    }

    scripted::Studio studio{{1024, 768}};
    scripted::Tablet& tablet = studio.tablet();
    scripted::Pupil& pupil = tablet.pupil;
    rt::Screen& screen = rt::Screen::current();
    scripted::FrameWatch frames{screen};
};

}  // namespace

TEST_F(AppFramesTest, ScreensDrawWhatMovesAndAskForNoOtherFrames) {
    ways::signInAtOnce(tablet);
    const double lobby = watch("lobby");
    EXPECT_GT(lobby, 0);
    EXPECT_LT(lobby, 0.2);

    pupil.tap("exercise");
    EXPECT_EQ(watch("shelf"), 0);
    pupil.tap("touchBg");
    ways::openUserPanel(pupil);
    EXPECT_EQ(watch("user panel"), 0);
    ways::closeUserPanel(pupil);
    // The lobby has to move again after the panel, so stopping its frames for good would fail
    // here.
    EXPECT_GT(watch("lobby again"), 0);

    ways::openVideos(pupil);
    EXPECT_EQ(watch("videos"), 0);
    pupil.tap("btnBack");
    ways::openLibrary(pupil);
    EXPECT_EQ(watch("library"), 0);
    ways::openBookAtOnce(tablet, ways::KITE_BOOK_ID);
    // No share is expected of the book; only the checks inside watch apply.
    watch("book");
}
