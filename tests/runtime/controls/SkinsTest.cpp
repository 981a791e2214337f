/*
 * Draws controls and compares the colors of single pixels with what the stretching, tiling, fading
 * or text should leave there. Skins are painted in the tests in plain red and green, and points
 * are chosen just inside and just outside the borders, so a shift of a few pixels shows. White
 * means that nothing was drawn at that point.
 */
#include "runtime/controls/Label.h"
#include "runtime/controls/Scroller.h"
#include "runtime/controls/SlicedImage.h"
#include "runtime/display/Image.h"
#include "testing/Testing.h"

#include <QPainter>

using namespace rt;
using testing_support::DrawingTest;

namespace {

/// 30 x 30: a red frame, 10 wide, around a green middle.
Texture::Ptr framed() {
    QImage image(30, 30, QImage::Format_RGB32);
    image.fill(Qt::red);
    for (int y = 10; y < 20; ++y)
        for (int x = 10; x < 20; ++x)
            image.setPixel(x, y, 0xFF00FF00);
    return Texture::fromImage(image);
}

}  // namespace

TEST_F(DrawingTest, SlicedImagesStretchOnlyTheirMiddle) {
    constexpr quint32 red = 0xFF0000, green = 0x00FF00, white = 0xFFFFFF;
    const QRectF middle(10, 10, 10, 10);
    struct Point {
        int x, y;
        quint32 color;
    };
    struct Case {
        std::shared_ptr<Control> image;
        QSize size;
        std::vector<Point> points;
    };
    // In the first case the frame keeps its width of 10: x = 8 is red and 13 green, and on the
    // right the border is at 200 - 10 = 190. With a width of 10 each end gets 5. A bar 60 thick is
    // twice its natural 30, so its ends grow from 10 to 20. In the tiles, x = 45 is in the middle
    // of the second one (40 to 50), and the third is cut off at 75.
    const Case cases[] = {
        {std::make_shared<Scale9Image>(framed(), middle),
         {200, 100},
         {{8, 50, red}, {13, 13, green}, {186, 86, green}, {192, 50, red}}},
        // With too little room for both ends they share it.
        {std::make_shared<Scale9Image>(framed(), middle),
         {10, 100},
         {{5, 50, red}, {11, 50, white}}},
        // The ends grow with the thickness.
        {std::make_shared<Scale3Image>(framed(), 10, 10, true),
         {200, 60},
         {{17, 30, red}, {23, 30, green}, {177, 30, green}, {183, 30, red}}},
        {std::make_shared<Scale3Image>(framed(), 10, 10, false),
         {30, 100},
         {{15, 8, red}, {15, 12, green}, {15, 88, green}, {15, 92, red}}},
        {std::make_shared<TiledImage>(framed()),
         {75, 45},
         {{45, 15, green}, {73, 43, green}, {76, 15, white}}},
    };
    for (const Case& one : cases) {
        // Until a size is set, the image has that of its texture.
        EXPECT_EQ(one.image->width(), 30);
        one.image->setWidth(one.size.width());
        one.image->setHeight(one.size.height());
        addToStage(one.image);
        for (const Point& point : one.points)
            EXPECT_EQ(colorAt(point.x, point.y), point.color)
                << "case " << &one - cases << " at " << point.x << ", " << point.y;
        // Clears the stage for the next case, whose white points would otherwise show this image.
        one.image->removeFromParent();
    }
}

TEST_F(DrawingTest, AMiddleWithLittleRoomKeepsItsColor) {
    // A bar in an atlas, with red neighbours above and below.
    QImage atlas(300, 96, QImage::Format_RGB32);
    atlas.fill(Qt::red);
    // The painter is a temporary that finishes with this statement, so the image is complete
    // before a texture is made from it. Green covers x from 20 to 280, which leaves a red end of
    // 20 on each side of the bar.
    QPainter(&atlas).fillRect(20, 32, 260, 32, Qt::green);
    const auto bar = Texture::part(Texture::fromImage(atlas), {0, 32, 300, 32});
    const auto image = std::make_shared<Scale3Image>(bar, 20, 260, true);
    // Two ends of 20 leave 20 for a middle of 260, a reduction by 13. Sampling that mixes in
    // nearby pixels would redden the points close to the ends, at x = 21 and 38, and close to the
    // neighbours, at y = 2 and 30.
    image->setWidth(60);
    addToStage(image);
    for (const QPoint point : {QPoint(21, 16), {30, 2}, {38, 30}})
        EXPECT_EQ(colorAt(point.x(), point.y()), 0x00FF00U) << point.x();
}

TEST_F(DrawingTest, AFloatingBarFadesOnceTheContentRests) {
    auto scroller = std::make_shared<ScrollContainer>();
    scroller->setWidth(100);
    scroller->setHeight(100);
    scroller->addChild(std::make_shared<Quad>(100, 1000));
    scroller->setBarMaker([](bool isHorizontal) {
        auto bar = std::make_shared<ScrollBar>(isHorizontal);
        bar->setThumb(std::make_shared<Quad>(10, 10, 0xFF0000));
        return bar;
    });
    addToStage(scroller);
    // The vertical bar belongs at the right edge. Before any movement it is not visible there.
    EXPECT_EQ(colorAt(95, 10), 0xFFFFFFU);
    scroller->scrollTo(0, 900, 0.5);
    clock.advance(40);
    EXPECT_EQ(colorAt(95, 30), 0xFF0000U);
    // 40 + 460 ms is the full half second of the scroll, so the thumb has arrived at the bottom
    // and has not yet faded.
    clock.advance(460);
    EXPECT_EQ(colorAt(95, 90), 0xFF0000U);
    clock.advance(1000);
    EXPECT_EQ(colorAt(95, 90), 0xFFFFFFU);
}

TEST_F(DrawingTest, ALongTextIsDrawnToItsEnd) {
    auto text = std::make_shared<ScrollText>();
    TextFormat format;
    format.size = 40;
    format.color = 0xFF0000;
    text->setFormat(format);
    text->setWidth(100);
    text->setHeight(100);
    // The block character fills its cell, so a pixel inside it surely has the text color. The 400
    // lines before it make the text over 16,000 high, about the largest texture that much graphics
    // hardware takes, so it should not depend on fitting into one.
    text->setText(QString("a\n").repeated(400) + "█");
    addToStage(text);
    // Shows the last line, where a text cut off at some height would leave white.
    text->scrollTo(0, text->maxVerticalPosition());
    EXPECT_GT(text->maxVerticalPosition(), 16000);
    EXPECT_EQ(colorAt(12, 75), 0xFF0000U);
}

TEST_F(DrawingTest, AFlattenedSpriteKeepsItsTexts) {
    auto sprite = std::make_shared<Sprite>();
    auto label = std::make_shared<Label>();
    TextFormat format;
    format.size = 40;
    format.color = 0xFF0000;
    label->setFormat(format);
    label->setText("█");
    sprite->addChild(label);
    addToStage(sprite);
    // The test does not validate the label first, so flattening has to find its text ready by
    // itself.
    sprite->flatten();
    EXPECT_EQ(colorAt(12, 25), 0xFF0000U);
}
