/*
 * Checks that a PixelMask shows its content only where another object covers it, and when it may
 * go on using a picture made earlier. The fixture's show builds the same scene for each test,
 * animated or not, and the tests then change the mask, the content or the screen and look at
 * single pixels. An animated mask follows such changes at once, while one that is not animated
 * keeps its picture until something forces a new one.
 */
#include "runtime/display/Image.h"
#include "runtime/display/PixelMask.h"
#include "testing/Testing.h"

using namespace rt;
using testing_support::DrawingTest;

namespace {

constexpr quint32 red = 0xFF0000;
constexpr quint32 green = 0x00FF00;
constexpr quint32 background = 0xFFFFFF;

/// A red square of 100 units at 100, 100 behind a mask over its left half.
class PixelMaskTest : public DrawingTest {
protected:
    void show(bool isAnimated) {
        mask = std::make_shared<PixelMask>(isAnimated);
        content = std::make_shared<Quad>(100, 100, red);
        mask->addChild(content);
        // The window is handed over as the mask and not added as a child. It uses the units of the
        // mask object, so it covers 100 to 150 on the stage.
        window = std::make_shared<Quad>(50, 100);
        mask->setMask(window);
        mask->setPosition(100, 100);
        addToStage(mask);
    }

    PixelMask::Ptr mask;
    std::shared_ptr<Quad> content;
    std::shared_ptr<Quad> window;
};

}  // namespace

TEST_F(PixelMaskTest, HidesWhatTheMaskDoesNotCoverOrTheOppositeWhenInverted) {
    show(true);
    EXPECT_EQ(colorAt(110, 150), red);
    EXPECT_EQ(colorAt(190, 150), background);
    mask->setInverted(true);
    EXPECT_EQ(colorAt(110, 150), background);
    EXPECT_EQ(colorAt(190, 150), red);
    // Without a mask the whole content appears, even though the mask is still set to be inverted.
    mask->setMask(nullptr);
    EXPECT_EQ(colorAt(110, 150), red);
    EXPECT_EQ(colorAt(190, 150), red);
}

TEST_F(PixelMaskTest, FollowsTheScaleOfTheScreenAndARotation) {
    show(true);
    screen.setStageSize(512, 384);
    // With two pixels to a unit, the visible half runs from pixel 200 to 300.
    EXPECT_EQ(colorAt(202, 250), red);
    EXPECT_EQ(colorAt(298, 250), red);
    EXPECT_EQ(colorAt(302, 250), background);

    screen.setStageSize(1024, 768);
    mask->setRotation(M_PI / 2);  // the left half becomes the upper one, left of x = 100
    EXPECT_EQ(colorAt(50, 125), red);
    EXPECT_EQ(colorAt(50, 175), background);
    mask->setRotation(M_PI / 4);
    // Turned back by 45 degrees, this point is about (14, 14) inside the mask and the next about
    // (85, 85), which is on the content but beyond the window's 50.
    EXPECT_EQ(colorAt(100, 120), red);
    EXPECT_EQ(colorAt(100, 220), background);
}

TEST_F(PixelMaskTest, KeepsItsPictureWhileNotAnimated) {
    show(false);
    EXPECT_EQ(colorAt(110, 150), red);
    content->setColor(green);
    EXPECT_EQ(colorAt(110, 150), red);
    mask->setX(200);
    EXPECT_EQ(colorAt(210, 150), red);

    mask->setAnimated(true);
    EXPECT_EQ(colorAt(210, 150), green);
    mask->setAnimated(false);
    // This comes after the switch but before the next drawing, and red is what is kept: the
    // picture is made when it is drawn, not when animation is turned off.
    content->setColor(red);
    EXPECT_EQ(colorAt(210, 150), red);
}

TEST_F(PixelMaskTest, DrawsAKeptPictureAnewForALargerScaleAndANewContext) {
    show(false);
    EXPECT_EQ(colorAt(110, 150), red);
    content->setColor(green);
    // The kept picture is too small for three times the size. Making it anew also brings in the
    // colour that had been held back.
    mask->setScale(3);
    EXPECT_EQ(colorAt(110, 150), green);
    content->setColor(red);
    screen.setGpu(createOpenGlGpu());
    EXPECT_EQ(colorAt(110, 150), red);
}

TEST_F(PixelMaskTest, AMovingMaskAsksForFrames) {
    show(true);
    // Lets the frames that building the scene asked for pass, so that the next count holds only
    // what the move causes.
    framesDuring(100);
    window->setX(50);
    EXPECT_EQ(framesDuring(100), 1);
    EXPECT_EQ(colorAt(110, 150), background);
    EXPECT_EQ(colorAt(190, 150), red);
}
