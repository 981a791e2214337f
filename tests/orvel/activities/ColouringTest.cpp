/*
 * Paints a page by tapping palettes, areas and the mixing tube. The brush loses its paint with a
 * stroke, right or wrong, and a painted area takes no more touches, so the tests read canTouch as
 * "not painted yet".
 */
#include "ActivityTest.h"
#include "orvel/sceneBehaviors/letUsColor/uiComponents/LetsColorPaletteView.h"

namespace {

using orvel::letUsColor::LetsColorBrush;
using orvel::letUsColor::LetsColorPaletteView;

class ColouringTest : public ActivityTest {
protected:
    static Thing palette(const QString& number) { return Thing("paletteView*").showing(number); }

    // The module has to be open before the brush can be found, so page must stay declared before
    // brush.
    const ways::Reading page = ways::openModule(tablet, "KJT_AP_COLOR_v2");
    const std::shared_ptr<LetsColorBrush> brush = pupil.waitFor<LetsColorBrush>();
};

TEST_F(ColouringTest, AWrongPaintSplashesUnderTheFingerAndPaintsNothing) {
    pupil.tap(palette("1"));
    EXPECT_EQ(brush->color(), 0xF20D0Du);
    const QPointF sun = pupil.waitToTouch("sun/armatures*");
    pupil.tap(sun);
    // The point (18, 25) inside the splash has to lie under the finger, compared in whole pixels.
    EXPECT_EQ(pupil.find("paintFail")->localToGlobal({18, 25}).toPoint(), sun.toPoint());
    EXPECT_FALSE(pupil.canTouch(palette("2")));

    pupil.waitUntilGone("paintFail");
    EXPECT_TRUE(brush->isEmpty());
    EXPECT_TRUE(pupil.canTouch("sun/armatures*"));
}

TEST_F(ColouringTest, TwoAreasOfOneArmatureArePaintedApart) {
    pupil.tap(palette("3"));
    pupil.tap("rightWindow/armatures*");
    EXPECT_FALSE(pupil.canTouch("rightWindow/armatures*"));
    pupil.tap("leftWindow/armatures*");  // with an empty brush
    EXPECT_TRUE(pupil.canTouch("leftWindow/armatures*"));
    // The first window used up the paint, so the brush is loaded again for the second.
    pupil.tap(palette("3"));
    pupil.tap("leftWindow/armatures*");
    EXPECT_FALSE(pupil.canTouch("leftWindow/armatures*"));
}

TEST_F(ColouringTest, AFullPaletteBreaksTheMixingOffButAResetDoesNot) {
    const auto green = pupil.waitFor<LetsColorPaletteView>(palette("4"));
    pupil.tap(green);
    pupil.tap("paintTube");
    // Tapping a full palette while the tube is out ends the mixing, and green stays empty.
    pupil.tap(palette("2"));
    EXPECT_FALSE(pupil.sees("paintTube"));
    EXPECT_TRUE(pupil.sees(brush));
    EXPECT_TRUE(green->isEmpty());

    pupil.tap(green);
    EXPECT_TRUE(brush->isEmpty());
    pupil.tap("paintTube");
    pupil.tap("paintTube");
    // The reset comes while the tube is still out, yet the mixing runs to its end and fills green.
    resetPage();
    pupil.waitUntilGone("paintTube");
    EXPECT_FALSE(green->isEmpty());
    EXPECT_EQ(green->color(), 0x6DA129u);
}

}  // namespace
