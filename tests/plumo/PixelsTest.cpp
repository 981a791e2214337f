/*
 * Checks the drawing helpers and two touchable views against results worked out by hand. The first
 * four tests put views on a stage and ask for the object at a point, a hit test or the colour of a
 * pixel. Pixel-exact hits need the clock to move first; until then the bounds decide. The last two
 * tests look at bitmaps and atlas layouts directly, without a stage.
 */
#include "plumo/PixelClickableDisplayObject.h"
#include "plumo/SUSButton.h"
#include "plumo/ShapeUtil.h"
#include "plumo/ThemeTest.h"
#include "runtime/base/Error.h"

using namespace plumo;
using testing_support::DrawingTest;
using testing_support::ScreenTest;

namespace {

using PixelClickableTest = ScreenTest;
using ThemeDrawingTest = DrawingTest;

// Writes an atlas as its size and the top left corner of each region. Corners are fractions of the
// atlas, so 0.25 of a width of 832 reads as 208.
QString regionsOf(const std::vector<QImage>& bitmaps, int gap) {
    const auto atlas = ShapeUtil::textureAtlasFromBitmapDatas(bitmaps, gap, 1);
    const QSizeF size(atlas->texture()->width(), atlas->texture()->height());
    QString text = QString("%1x%2:").arg(size.width()).arg(size.height());
    for (const QString& name : ShapeUtil::getTextureAtlasNames(int(bitmaps.size()))) {
        const QPointF corner = atlas->getTexture(name)->corners()[0];
        text += QString(" %1,%2")
                    .arg(qRound(corner.x() * size.width()))
                    .arg(qRound(corner.y() * size.height()));
    }
    return text;
}

}  // namespace

TEST_F(PixelClickableTest, TakesOverAnImageAndIsTouchedWhereThatIsDrawn) {
    // The bitmap is 200 pixels wide, which is 100 units at texture scale 2 and 200 again after
    // setScale(2). With the parent at x 10 the bounds begin at 110.
    const auto disc = std::make_shared<rt::Image>(
        rt::Texture::fromImage(ShapeUtil::drawRect({.cornerRadius = 100}, 2), {.scale = 2}));
    disc->setPosition(100, 100);
    disc->setScale(2);
    disc->setAlpha(0.5);
    const auto around = std::make_shared<rt::Sprite>();
    around->setX(10);
    around->addChild(disc);
    addToStage(around);

    const auto proxy = std::make_shared<PixelClickableDisplayObject>();
    proxy->setHitTestTarget(around->children()[0]);
    around->addChild(proxy);
    EXPECT_EQ(around->numChildren(), 1);
    // The sum shows that 0.5 sits on one of the two only; on both it would fade the picture twice
    // and add up to 1.
    EXPECT_EQ(proxy->alpha() + disc->alpha(), 1.5);
    EXPECT_EQ(around->getBounds(), QRectF(110, 100, 200, 200));

    EXPECT_EQ(screen.objectAt({115, 105}), proxy) << "by its bounds at first";
    clock.advance(1);
    // This point lies in the square but about 134 from the centre at (210, 200), outside the
    // radius of 100. The next one is 90 away.
    EXPECT_NE(screen.objectAt({115, 105}), proxy);
    EXPECT_EQ(screen.objectAt({300, 200}), proxy);

    proxy->dispose();
    EXPECT_TRUE(disc->isDisposed());
}

TEST_F(ThemeDrawingTest, PartsBeforeTheOriginAndBeyondTheScreenAreTouchedToo) {
    const auto figure = std::make_shared<rt::Sprite>();
    for (const QPointF place : {QPointF(-40, -40), QPointF(1200, 20)}) {
        figure->addChild(std::make_shared<rt::Quad>(20, 20));
        figure->children().back()->setPosition(place);
    }
    const auto proxy = std::make_shared<PixelClickableDisplayObject>();
    addToStage(proxy);
    proxy->setHitTestTarget(figure);
    clock.advance(1);
    EXPECT_TRUE(proxy->hitTest({-30, -30}, true));
    EXPECT_TRUE(proxy->hitTest({1210, 30}, true));
    // Within the box around both quads, but on neither of them.
    EXPECT_FALSE(proxy->hitTest({-30, 30}, true));
}

TEST_F(ThemeDrawingTest, APressedButtonIsAsLargeAsItIsTold) {
    const auto button = std::make_shared<SUSButton>(rt::Texture::fromColor(200, 200, 0));
    addToStage(button);
    screen.touch(0, rt::TouchPhase::Began, {100, 100});
    EXPECT_EQ(colorAt(3, 100), 0xFFFFFFu);
    // The finger is still down and no new touch follows, so the setter itself has to resize the
    // button.
    button->setScaleWhenDown(1);
    EXPECT_EQ(colorAt(3, 100), 0u);
}

TEST_F(ThemeDrawingTest, ADashedLineIsCutAtItsEnd) {
    // Dashes of 30 and gaps of 10 repeat every 40. The third dash starts at 80 and would reach
    // 110, so 105 is blank only if it is cut at 100.
    const auto line = ShapeUtil::getDottedLine(100, 30, 10, 4, 0);
    line->setY(10);
    addToStage(line);
    QString seen;
    for (const int x : {15, 35, 55, 75, 95, 105})
        seen += colorAt(x, 10) == 0 ? '-' : ' ';
    EXPECT_EQ(seen, "- - - ");
    // With neither dash nor gap the line would make no progress.
    EXPECT_THROW(ShapeUtil::getDottedLine(100, 0, 0), rt::ArgumentError);
}

TEST(ShapeUtilTest, BorderAndShadowMakeARectangleLarger) {
    EXPECT_EQ(ShapeUtil::drawRect({}, 2).size(), QSize(200, 200));
    RoundedRect block{.width = 200,
                      .height = 60,
                      .fillColor = 0xFFFFFF,
                      .strokeThickness = 2,
                      .strokeColor = 0x0000FF,
                      .shadowOffset = {4, 4}};
    // The border adds 2 in each direction. The shadow offset does not count while its alpha is
    // left at the default.
    EXPECT_EQ(ShapeUtil::drawRect(block).size(), QSize(202, 62));

    block.shadowAlpha = 0.15;
    const QImage picture = ShapeUtil::drawRect(block);
    EXPECT_EQ(picture.size(), QSize(204, 64));
    EXPECT_EQ(picture.pixel(0, 0), 0u);
    EXPECT_EQ(picture.pixel(199, 30), 0xFFFFFFFFu);
    EXPECT_EQ(picture.pixel(201, 30), 0xFF0000FFu);
    // 0.15 of 255 is 38.
    EXPECT_NEAR(qAlpha(picture.pixel(203, 30)), 38, 1);
}

TEST(ShapeUtilTest, BitmapsArePackedInRows) {
    const auto blocks = [](size_t count, double width, double height) {
        return std::vector(count, ShapeUtil::drawRect({.width = width, .height = height}));
    };
    // The width includes a gap after the last column, 4 * 208 = 832, while the height has none
    // below the last row.
    EXPECT_EQ(regionsOf(blocks(4, 206, 66), 2), "832x66: 0,0 208,0 416,0 624,0");
    // A fourth block would need 1240, so the row ends after three. A block of 1100 still gets a
    // row to itself.
    EXPECT_EQ(regionsOf(blocks(5, 300, 50), 10), "930x110: 0,0 310,0 620,0 0,60 310,60");
    EXPECT_EQ(regionsOf(blocks(2, 1100, 50), 2), "1102x102: 0,0 0,52");
}
