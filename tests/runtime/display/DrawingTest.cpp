#include "runtime/display/Filter.h"
#include "runtime/display/Image.h"

#include "testing/Testing.h"

#include <QPainter>

using namespace rt;
using testing_support::DrawingTest;

namespace {

Texture::Ptr fourColors() {
    QImage image(20, 20, QImage::Format_ARGB32_Premultiplied);
    QPainter painter(&image);
    painter.fillRect(0, 0, 10, 10, QColor(255, 0, 0));
    painter.fillRect(10, 0, 10, 10, QColor(0, 255, 0));
    painter.fillRect(0, 10, 10, 10, QColor(0, 0, 255));
    painter.fillRect(10, 10, 10, 10, QColor(255, 255, 0));
    painter.end();
    return Texture::fromImage(image);
}

}  // namespace

TEST_F(DrawingTest, ATextureStandsUprightOnTheScreen) {
    auto image = std::make_shared<Image>(fourColors());
    image->setPosition(100, 50);
    addToStage(image);
    EXPECT_EQ(colorAt(105, 55), 0xFF0000U);
    EXPECT_EQ(colorAt(115, 55), 0x00FF00U);
    EXPECT_EQ(colorAt(105, 65), 0x0000FFU);
    EXPECT_EQ(colorAt(99, 55), 0xFFFFFFU);
}

TEST_F(DrawingTest, APackedPartShowsJustItsPixelsWithItsBorderGivenBack) {
    // The green quarter, packed without a border of 5 pixels on each side.
    auto part = Texture::part(fourColors(), {10, 0, 10, 10}, {-5, -5, 20, 20});
    auto image = std::make_shared<Image>(part);
    addToStage(image);
    EXPECT_EQ(image->width(), 20);
    EXPECT_EQ(colorAt(2, 2), 0xFFFFFFU);
    EXPECT_EQ(colorAt(10, 10), 0x00FF00U);
    EXPECT_EQ(colorAt(17, 10), 0xFFFFFFU);
}

TEST_F(DrawingTest, ACroppedImageShowsItsShareOfAPackedPart) {
    auto image = std::make_shared<Image>(Texture::part(fourColors(), {10, 0, 10, 10}, {-5, -5, 20, 20}));
    image->setTextureCoordinates(1, {0.5, 0});
    image->setTextureCoordinates(3, {0.5, 1});
    image->setScaleX(0.5);
    addToStage(image);
    EXPECT_EQ(colorAt(2, 10), 0xFFFFFFU);
    EXPECT_EQ(colorAt(7, 10), 0x00FF00U);
    EXPECT_EQ(colorAt(12, 10), 0xFFFFFFU);
}

TEST_F(DrawingTest, ARotatedPartIsTurnedBack) {
    // Lies turned clockwise: its left column is the bottom row of the original.
    auto image = std::make_shared<Image>(Texture::part(fourColors(), {0, 0, 20, 20}, {}, true));
    addToStage(image);
    EXPECT_EQ(colorAt(5, 5), 0x00FF00U);
    EXPECT_EQ(colorAt(15, 5), 0xFFFF00U);
    EXPECT_EQ(colorAt(5, 15), 0xFF0000U);
}

TEST_F(DrawingTest, ClipsFiltersAndAlphaApplyToAllInside) {
    auto sprite = std::make_shared<Sprite>();
    sprite->addChild(std::make_shared<Quad>(40, 40, 0x000000));
    sprite->setClipRect(QRectF(0, 0, 20, 40));
    sprite->setPosition(100, 100);
    addToStage(sprite);
    EXPECT_EQ(colorAt(110, 110), 0x000000U);
    EXPECT_EQ(colorAt(130, 110), 0xFFFFFFU);

    // Black becomes red, whatever it was.
    sprite->setFilter(std::make_shared<ColorMatrixFilter>(
        ColorMatrix{0, 0, 0, 0, 255, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 0}));
    EXPECT_EQ(colorAt(110, 110), 0xFF0000U);
    sprite->setAlpha(0.5);
    EXPECT_NEAR(colorAt(110, 110) & 0xFF, 128, 1);
}

TEST_F(DrawingTest, AFlattenedSpriteKeepsItsPictureAndMovesWithIt) {
    auto sprite = std::make_shared<Sprite>();
    auto quad = std::make_shared<Quad>(10, 10, 0xFF0000);
    sprite->addChild(quad);
    addToStage(sprite);
    sprite->flatten();
    EXPECT_EQ(colorAt(5, 5), 0xFF0000U);
    quad->setColor(0x00FF00);
    sprite->setX(50);
    EXPECT_EQ(colorAt(55, 5), 0xFF0000U);
    EXPECT_EQ(colorAt(5, 5), 0xFFFFFFU);
    sprite->unflatten();
    EXPECT_EQ(colorAt(55, 5), 0x00FF00U);
}

TEST_F(DrawingTest, TexturesComeBackAfterALostContext) {
    addToStage(std::make_shared<Image>(fourColors()));
    EXPECT_EQ(colorAt(5, 5), 0xFF0000U);
    screen.setGpu(createOpenGlGpu());
    EXPECT_EQ(colorAt(5, 5), 0xFF0000U);
}
