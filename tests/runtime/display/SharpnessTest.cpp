/*
 * Checks that pictures stay sharp where texture pixels can match screen pixels, and smooth where
 * they cannot. Most scenes show a pattern of lines one pixel wide, in which the least shift or
 * stretch produces grey. The tests place it at broken positions, directly, behind a filter or
 * inside a mask, and examine a snapshot of the screen. The last two turn to shrunk pictures and to
 * the soft edges of shapes.
 */
#include "runtime/display/Filter.h"
#include "runtime/display/Image.h"
#include "runtime/display/PixelMask.h"
#include "runtime/display/Shape.h"
#include "testing/Testing.h"

#include <QPainter>

using namespace rt;
using testing_support::DrawingTest;

namespace {

/// Upright black and white lines of one pixel: whatever is not sharp turns grey.
QImage lines(int width, int height) {
    QImage image(width, height, QImage::Format_ARGB32_Premultiplied);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            image.setPixel(x, y, x % 2 ? 0xFFFFFFFF : 0xFF000000);
    return image;
}

class SharpnessTest : public DrawingTest {
protected:
    /// Whether the pixels of the row from x on are purely black and white in turn.
    bool isSharp(int x, int y, int count = 10) {
        const QImage picture = screen.snapshot();
        for (int i = 0; i < count; ++i) {
            const int grey = qGray(picture.pixel(x + i, y));
            const int next = qGray(picture.pixel(x + i + 1, y));
            // Both parts are needed: 128 beside 127 also adds up to 255 but is grey, and two black
            // pixels in a row are pure but do not alternate.
            if ((grey != 0 && grey != 255) || grey + next != 255) return false;
        }
        return true;
    }
};

}  // namespace

TEST_F(SharpnessTest, WhatRestsBetweenPixelsIsSharp) {
    auto image = std::make_shared<Image>(Texture::fromImage(lines(40, 40)));
    addToStage(image);
    for (const double x : {10.0, 10.3, 10.5, 10.8}) {
        image->setPosition(x, 20.5);
        EXPECT_TRUE(isSharp(15, 30)) << x;
    }
    // Also on a screen whose pixels are no multiple of the design units.
    screen.setPixels({1920, 1200});
    // 1920 / 1228.8 and 1200 / 768 both give 1.5625 pixels to a unit. The texture below has the
    // same scale, so one of its pixels again matches one of the screen.
    screen.setStageSize(1228.8, 768);
    image->setTexture(Texture::fromImage(lines(40, 40), {.scale = 1.5625}));
    // The new texture measures 40 / 1.5625 = 25.6 units, so the image must take its size anew or
    // it would be stretched to the former 40.
    image->readjustSize();
    image->setPosition(10.1, 10.1);
    EXPECT_TRUE(isSharp(20, 30));
}

TEST_F(SharpnessTest, AFrameAfterTheLastMoveMakesItSharp) {
    auto image = std::make_shared<Image>(Texture::fromImage(lines(40, 40)));
    addToStage(image);
    framesDuring(100);
    image->setX(10.5);
    // One frame shows the move at its broken position and another follows once the image rests, to
    // make it sharp. A move to a whole position needs no second one.
    EXPECT_EQ(framesDuring(1000), 2);
    image->setX(20);
    EXPECT_EQ(framesDuring(1000), 1);
}

TEST_F(SharpnessTest, FiltersAndMasksKeepThePixels) {
    auto sprite = std::make_shared<Sprite>();
    sprite->addChild(std::make_shared<Image>(Texture::fromImage(lines(40, 40))));
    // This matrix leaves each colour as it is, so any grey would come from the detour through the
    // filter's picture.
    sprite->setFilter(std::make_shared<ColorMatrixFilter>(
        ColorMatrix{1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0}));
    sprite->setPosition(10.4, 20.6);
    addToStage(sprite);
    EXPECT_TRUE(isSharp(15, 40));

    auto mask = std::make_shared<PixelMask>(false);
    mask->setMask(std::make_shared<Quad>(30, 40));
    mask->addChild(std::make_shared<Image>(Texture::fromImage(lines(40, 40))));
    mask->setPosition(100.4, 20.6);
    addToStage(mask);
    EXPECT_TRUE(isSharp(105, 40));
    // The mask is not animated and may reuse its picture, now at another fraction of a pixel,
    // where it has to be sharp too.
    mask->setPosition(100.9, 20.2);
    EXPECT_TRUE(isSharp(105, 40));
}

TEST_F(SharpnessTest, ShrunkPicturesDoNotFlicker) {
    // Three times smaller, single lines would be skipped or doubled, one or the other with
    // every step; seen from afar they are an even grey.
    auto image = std::make_shared<Image>(Texture::fromImage(lines(80, 80)));
    image->setScale(0.3);
    addToStage(image);
    for (const double x : {10.0, 10.2, 10.4, 10.7}) {
        image->setX(x);
        const QImage picture = screen.snapshot();
        // The image is 80 * 0.3 = 24 pixels wide, so these ten stay clear of both its edges at
        // each of the positions.
        for (int i = 14; i < 24; ++i)
            EXPECT_NEAR(qGray(picture.pixel(i, 10)), 128, 16) << x;
    }
}

TEST_F(SharpnessTest, SoftEdgesHaveNoDarkFringe) {
    // Red on red: a half covered edge pixel mixes red with red and should not be seen at all. If
    // the edge carried black from the empty surroundings, its red would drop below the limit of
    // 253.
    screen.stage()->color = 0xFF0000;
    auto sprite = std::make_shared<Sprite>();
    auto shape = std::make_shared<Shape>();
    shape->drawCircle({50, 50}, 40, QColor(255, 0, 0));
    sprite->addChild(shape);
    addToStage(sprite);
    const auto isAllRed = [&] {
        // Large enough to hold the whole circle also after it has been scaled, turned and moved.
        const QImage picture = screen.snapshot().copy(0, 0, 220, 220);
        for (int y = 0; y < picture.height(); ++y)
            for (int x = 0; x < picture.width(); ++x)
                if (qRed(picture.pixel(x, y)) < 253) return false;
        return true;
    };
    EXPECT_TRUE(isAllRed());
    // A broken scale and a turn make the edge pass through smoothing between pixels, and the
    // filter then adds a picture in between; each could bring in black of its own.
    sprite->setScale(1.37);
    sprite->setRotation(0.2);
    sprite->setX(40);
    EXPECT_TRUE(isAllRed()) << "turned";
    sprite->setFilter(std::make_shared<ColorMatrixFilter>(
        ColorMatrix{1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0}));
    EXPECT_TRUE(isAllRed()) << "filtered";
}
