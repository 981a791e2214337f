/*
 * Draws small scenes and compares single pixels of the screen with the expected colours. Each test
 * puts objects on the stage and calls colorAt, which shows the scene as it stands at that moment,
 * so a change between two calls is seen by the second. Coordinates of colorAt are screen pixels,
 * which equal stage units until a test sets another stage size. The bare stage is white, so
 * 0xFFFFFF stands for a place where nothing is drawn.
 */
#include "runtime/base/Error.h"
#include "runtime/display/Filter.h"
#include "runtime/display/Image.h"
#include "runtime/display/RenderTexture.h"
#include "runtime/display/Shape.h"
#include "testing/Testing.h"

#include <QPainter>

using namespace rt;
using testing_support::DrawingTest;

namespace {

// Red and green on top, blue and yellow below, each 10 by 10. As all quarters differ, a flipped,
// turned or shifted picture shows up in the colour of a single pixel.
Texture::Ptr fourColors() {
    QImage image(20, 20, QImage::Format_ARGB32_Premultiplied);
    QPainter painter(&image);
    painter.fillRect(0, 0, 10, 10, QColor(255, 0, 0));
    painter.fillRect(10, 0, 10, 10, QColor(0, 255, 0));
    painter.fillRect(0, 10, 10, 10, QColor(0, 0, 255));
    painter.fillRect(10, 10, 10, 10, QColor(255, 255, 0));
    // The painter has to let go of the image before the image is handed on.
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
    // The size is that of the whole frame, 20, not of the 10 stored pixels. Green stands from 5 to
    // 15 in it, so 2 and 17 fall into the empty border.
    EXPECT_EQ(image->width(), 20);
    EXPECT_EQ(colorAt(2, 2), 0xFFFFFFU);
    EXPECT_EQ(colorAt(10, 10), 0x00FF00U);
    EXPECT_EQ(colorAt(17, 10), 0xFFFFFFU);
}

TEST_F(DrawingTest, ACroppedImageShowsItsShareOfAPackedPart) {
    auto image =
        std::make_shared<Image>(Texture::part(fourColors(), {10, 0, 10, 10}, {-5, -5, 20, 20}));
    // Corners 1 and 3 are the right ones. With u = 0.5 there, the image shows the left half of the
    // 20 wide frame: 5 units of border, then 5 of green. Half the scale keeps the pixels at their
    // natural size, so green stands from 5 to 10 on the screen and 12 lies outside.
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
    // Turning back moves the stored upper right quarter to the upper left, the lower right one to
    // the upper right and the upper left one to the lower left.
    EXPECT_EQ(colorAt(5, 5), 0x00FF00U);
    EXPECT_EQ(colorAt(15, 5), 0xFFFF00U);
    EXPECT_EQ(colorAt(5, 15), 0xFF0000U);
}

TEST_F(DrawingTest, ClipsFiltersAndAlphaApplyToAllInside) {
    auto sprite = std::make_shared<Sprite>();
    sprite->addChild(std::make_shared<Quad>(40, 40, 0x000000));
    // The clip is in the sprite's own units and moves with it, so it leaves 100 to 120 of the 40
    // wide quad.
    sprite->setClipRect(QRectF(0, 0, 20, 40));
    sprite->setPosition(100, 100);
    addToStage(sprite);
    EXPECT_EQ(colorAt(110, 110), 0x000000U);
    EXPECT_EQ(colorAt(130, 110), 0xFFFFFFU);

    // Black becomes red, whatever it was.
    sprite->setFilter(std::make_shared<ColorMatrixFilter>(
        ColorMatrix{0, 0, 0, 0, 255, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 0}));
    // Each row of the matrix makes one channel, and its fifth number is added at the end. The
    // first row yields 255 for red, the next two yield 0, and the last keeps alpha as it was.
    EXPECT_EQ(colorAt(110, 110), 0xFF0000U);
    sprite->setAlpha(0.5);
    // Half of a red without blue over white leaves about 128 in the blue channel, which shows that
    // alpha is applied to the filtered result.
    EXPECT_NEAR(colorAt(110, 110) & 0xFF, 128, 1);
}

TEST_F(DrawingTest, AFilteredPictureIsMadeAnewOnlyWhenSomethingInItChanges) {
    auto sprite = std::make_shared<Sprite>();
    auto inner = std::make_shared<Quad>(20, 20, 0xFF0000);
    sprite->addChild(inner);
    sprite->setFilter(ShadowFilter::dropShadow());
    sprite->setPosition(10, 10);
    addToStage(sprite);
    screen.render();
    const int callsAtFirst = screen.drawCalls();
    screen.render();
    // The second frame only puts the kept picture on the screen, while the first also had to make
    // it.
    EXPECT_EQ(screen.drawCalls(), 1);
    EXPECT_GT(callsAtFirst, 1);

    // A move needs no new picture, but a new colour of a child does, although the child knows
    // nothing of the filter on its parent.
    sprite->setX(100);
    EXPECT_EQ(colorAt(110, 20), 0xFF0000U);
    inner->setColor(0x0000FF);
    EXPECT_EQ(colorAt(110, 20), 0x0000FFU);
    sprite->setScale(3);
    // Three times larger, the quad covers 100 to 160 across and 10 to 70 down, so this pixel lies
    // just inside its far corner.
    EXPECT_EQ(colorAt(158, 68), 0x0000FFU);
}

TEST_F(DrawingTest, AFlattenedSpriteKeepsItsPictureAndMovesWithIt) {
    auto sprite = std::make_shared<Sprite>();
    auto quad = std::make_shared<Quad>(10, 10, 0xFF0000);
    sprite->addChild(quad);
    addToStage(sprite);
    sprite->flatten();
    EXPECT_EQ(colorAt(5, 5), 0xFF0000U);
    // The new colour stays unseen while the sprite is flattened, whereas its position still
    // counts, because it applies to the picture as a whole. Only unflatten brings out the green.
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
    // The new GPU object holds none of the textures made with the former one, so the picture has
    // to be uploaded again from what the texture kept.
    screen.setGpu(createOpenGlGpu());
    EXPECT_EQ(colorAt(5, 5), 0xFF0000U);
}

TEST_F(DrawingTest, AMirroredPackedPartShowsItsOwnPixels) {
    auto image =
        std::make_shared<Image>(Texture::part(fourColors(), {10, 0, 10, 10}, {-2, 0, 12, 10}));
    // Left and right u are exchanged. Unmirrored, the frame of 12 has 2 units of border and then
    // 10 of green; mirrored, green comes first, from 0 to 10, and the border lies at 10 to 12.
    for (const auto& [corner, uv] :
         {std::pair(0, QPointF(1, 0)), {1, {0, 0}}, {2, {1, 1}}, {3, {0, 1}}})
        image->setTextureCoordinates(corner, uv);
    addToStage(image);
    EXPECT_EQ(colorAt(1, 5), 0x00FF00U);
    EXPECT_EQ(colorAt(11, 5), 0xFFFFFFU);
}

TEST_F(DrawingTest, AStretchedPartDoesNotMixWithItsNeighbours) {
    // One green column between red and white ones, stretched over 200 pixels.
    QImage image(3, 1, QImage::Format_RGB32);
    image.setPixel(0, 0, 0xFF0000);
    image.setPixel(1, 0, 0x00FF00);
    image.setPixel(2, 0, 0xFFFFFF);
    auto part = std::make_shared<Image>(Texture::part(Texture::fromImage(image), {1, 0, 1, 1}));
    part->setScaleX(200);
    part->setScaleY(20);
    addToStage(part);
    // The mask removes green and leaves red and blue, which the neighbours would bring in. The
    // first and the last pixel lie nearest to them, where smoothing between texture pixels would
    // mix the colours most.
    for (const int x : {0, 50, 199})
        EXPECT_LE(colorAt(x, 10) & 0xFF00FF, 0x020002U) << x;
}

TEST_F(DrawingTest, AClipTurnsWithItsSprite) {
    auto sprite = std::make_shared<Sprite>();
    sprite->addChild(std::make_shared<Quad>(200, 200, 0));
    sprite->setClipRect(QRectF(0, 0, 100, 100));
    sprite->setPosition(300, 100);
    sprite->setRotation(M_PI / 4);
    addToStage(sprite);
    // Turned by 45 degrees about (300, 100), the clip is a diamond whose lower tip is near y = 241
    // and whose sides reach about 71 to the left and right. The last point lies below the tip but
    // still on the quad, so only the clip can hide it.
    EXPECT_EQ(colorAt(300, 200), 0x000000U);
    EXPECT_EQ(colorAt(250, 110), 0xFFFFFFU);  // in the upright box around the clip
    EXPECT_EQ(colorAt(300, 260), 0xFFFFFFU);
}

TEST_F(DrawingTest, ARenderTextureGathersWhatIsDrawnIntoIt) {
    // Half the usual stage size gives two screen pixels to a unit, so the test also shows that the
    // canvas is as fine as the screen.
    screen.setStageSize(512, 384);
    RenderTexture canvas(100, 100);
    auto image = std::make_shared<Image>(canvas.texture());
    addToStage(image);
    Quad brush(20, 20, 0xFF0000);
    brush.setPosition(10, 10);
    canvas.draw(brush);
    const Matrix elsewhere = Matrix::translation(60, 10);
    // The given matrix takes the place of the brush's own position instead of adding to it: the
    // second square starts at 60, which is pixel 120.
    canvas.draw(brush, &elsewhere);
    EXPECT_EQ(image->width(), 100);
    // The first square runs from 10 to 30 units, thus from pixel 20 to 60; 21 and 59 are inside
    // and 61 is in the gap.
    EXPECT_EQ(colorAt(21, 21), 0xFF0000U);
    EXPECT_EQ(colorAt(59, 59), 0xFF0000U);
    EXPECT_EQ(colorAt(121, 21), 0xFF0000U);
    EXPECT_EQ(colorAt(61, 21), 0xFFFFFFU);

    brush.setBlendMode("erase");
    canvas.draw(brush);
    // Erasing takes the alpha away in the shape of the brush, so the white stage shows through,
    // while the other square stays opaque.
    EXPECT_EQ(colorAt(21, 21), 0xFFFFFFU);
    EXPECT_EQ(qAlpha(canvas.read().pixel(121, 21)), 255);
    canvas.clear();
    EXPECT_EQ(colorAt(121, 21), 0xFFFFFFU);
}

TEST_F(DrawingTest, PicturesCanBeTakenInTheMiddleOfAFrame) {
    struct Photographer : Quad {
        using Quad::Quad;
        void render(Painter& painter) override {
            Quad::render(painter);
            Quad subject(10, 10, 0x00FF00);
            // Taking a picture here draws into another target while the frame is half done.
            // Afterwards the frame must go on with its own target and clip, or the blue quad would
            // be lost and the red one would show below y = 80.
            picture = Screen::current().pictureOf(subject, {0, 0, 10, 10});
        }
        QImage picture;
    };
    auto below = std::make_shared<Photographer>(100, 100, 0xFF0000);
    auto above = std::make_shared<Quad>(50, 100, 0x0000FF);
    auto sprite = std::make_shared<Sprite>();
    sprite->setClipRect(QRectF(0, 0, 100, 80));
    sprite->addChild(below);
    sprite->addChild(above);
    addToStage(sprite);
    EXPECT_EQ(colorAt(10, 10), 0x0000FFU);
    EXPECT_EQ(colorAt(90, 10), 0xFF0000U);
    EXPECT_EQ(colorAt(90, 90), 0xFFFFFFU);
    // Unlike colorAt, the picture keeps its alpha, hence the leading FF.
    EXPECT_EQ(below->picture.pixel(5, 5), 0xFF00FF00);
}

TEST_F(DrawingTest, AShapeIsAsSharpAsTheScreen) {
    auto shape = std::make_shared<Shape>();
    // The upper left corner has a radius of 20 and the upper right one none, so the pixel just
    // inside the rectangle is empty at (11, 11) but filled at (88, 11).
    shape->drawRoundRect({10, 10, 80, 60}, {20, 0, 20, 0}, QColor(0, 0, 0));
    addToStage(shape);
    // The width is that of what was drawn, 80, without the 10 units to its left.
    EXPECT_EQ(shape->width(), 80);
    EXPECT_EQ(colorAt(11, 11), 0xFFFFFFU);
    EXPECT_EQ(colorAt(88, 11), 0x000000U);
    EXPECT_EQ(colorAt(50, 40), 0x000000U);

    // Enlarged eight times, an edge is still one pixel wide.
    shape->setScale(8);
    // The left edge now lies at pixel 80. A picture made at the first size and stretched would
    // smear it over several pixels, and these two points are only three apart.
    EXPECT_EQ(colorAt(10 * 8 - 2, 320), 0xFFFFFFU);
    EXPECT_EQ(colorAt(10 * 8 + 1, 320), 0x000000U);
}

TEST_F(DrawingTest, WhatCannotBeDrawnIsSaidOnceAndLeavesTheRest) {
    struct Faulty : Quad {
        using Quad::Quad;
        void render(Painter& painter) override {
            // The push has no matching pop because of the throw. The shift by 500 must still not
            // reach the objects drawn afterwards, which are looked for near the left upper corner.
            painter.push(Matrix::translation(500, 500), 1, BlendMode::Inherit);
            throw Error("broken");
        }
    };
    // The strip is 100 pixels wider than the GPU takes in one texture; it has to appear all the
    // same.
    QImage strip(screen.gpu()->maxTextureSize() + 100, 4, QImage::Format_RGB32);
    strip.fill(0x00FF00);
    addToStage(std::make_shared<Faulty>(10, 10));
    addToStage(std::make_shared<Image>(Texture::fromImage(strip)));
    auto quad = std::make_shared<Quad>(10, 10, 0xFF0000);
    quad->setY(20);
    addToStage(quad);

    testing_support::LogCapture log(LogLevel::Error);
    for (int i = 0; i < 3; ++i)
        EXPECT_EQ(colorAt(5, 25), 0xFF0000U);
    EXPECT_EQ(colorAt(5, 1), 0x00FF00U);
    // Three frames meet both troubles, yet there are just two lines, one for each cause. Only the
    // thrown error counts among the collected ones.
    EXPECT_EQ(log.lines.size(), 2) << log.lines.join('\n');
    EXPECT_EQ(testing_support::takeErrors().size(), 1);
}
