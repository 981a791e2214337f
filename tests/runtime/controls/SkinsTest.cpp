#include "runtime/controls/Label.h"
#include "runtime/controls/Scroller.h"
#include "runtime/controls/SlicedImage.h"
#include "runtime/display/Image.h"
#include "testing/Testing.h"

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

TEST_F(DrawingTest, ANineSliceImageKeepsItsFrame) {
    auto image = std::make_shared<Scale9Image>(framed(), QRectF(10, 10, 10, 10));
    EXPECT_EQ(image->width(), 30);
    image->setWidth(200);
    image->setHeight(100);
    addToStage(image);
    EXPECT_EQ(colorAt(8, 50), 0xFF0000U);
    EXPECT_EQ(colorAt(13, 13), 0x00FF00U);
    EXPECT_EQ(colorAt(186, 86), 0x00FF00U);
    EXPECT_EQ(colorAt(192, 50), 0xFF0000U);
    // With too little room for both ends they share it.
    image->setWidth(10);
    EXPECT_EQ(colorAt(5, 50), 0xFF0000U);
    EXPECT_EQ(colorAt(11, 50), 0xFFFFFFU);
}

TEST_F(DrawingTest, AThreeSliceImageScalesItsEndsWithItsThickness) {
    auto image = std::make_shared<Scale3Image>(framed(), 10, 10, true);
    image->setWidth(200);
    image->setHeight(60);
    addToStage(image);
    EXPECT_EQ(colorAt(17, 30), 0xFF0000U);
    EXPECT_EQ(colorAt(23, 30), 0x00FF00U);
    EXPECT_EQ(colorAt(177, 30), 0x00FF00U);
    EXPECT_EQ(colorAt(183, 30), 0xFF0000U);
}

TEST_F(DrawingTest, ATiledImageCutsItsLastTiles) {
    auto image = std::make_shared<TiledImage>(framed());
    image->setWidth(75);
    image->setHeight(45);
    addToStage(image);
    EXPECT_EQ(colorAt(45, 15), 0x00FF00U);
    EXPECT_EQ(colorAt(73, 43), 0x00FF00U);
    EXPECT_EQ(colorAt(76, 15), 0xFFFFFFU);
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
    EXPECT_EQ(colorAt(95, 10), 0xFFFFFFU);
    scroller->scrollTo(0, 900, 0.5);
    clock.advance(40);
    EXPECT_EQ(colorAt(95, 30), 0xFF0000U);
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
    text->setText(QString("a\n").repeated(400) + "█");
    addToStage(text);
    text->scrollTo(0, text->maxVerticalPosition());
    EXPECT_GT(text->maxVerticalPosition(), 16000);
    EXPECT_EQ(colorAt(12, 75), 0xFF0000U);
}
