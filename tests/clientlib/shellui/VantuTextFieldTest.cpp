/*
 * Tests text fields through what they paint and what they report about themselves. The colour
 * tests put a field on the stage and boil a snapshot down to the letters r, g and b, so a change
 * of ranges, children or filters shows as a different string. The other tests read sizes,
 * character rectangles and hits, or build and restyle fields by XML items, fonts and filters.
 */
#include "clientlib/shellui/SUComponentFactory.h"
#include "clientlib/shellui/texts/SUATextField.h"
#include "runtime/base/Error.h"
#include "runtime/text/BitmapFont.h"
#include "testing/Testing.h"

using namespace testing_support;
using shellui::SUATextField;
using shellui::VantuTextField;

namespace {

VantuTextField::Ptr fieldOf(const QString& text, int width = 300, int height = 60) {
    const auto field = std::make_shared<VantuTextField>(width, height, text, "Arial", 20);
    field->setHAlign("left");
    field->setVAlign("top");
    return field;
}

rt::TextFormat colored(quint32 color) {
    rt::TextFormat format;
    format.color = color;
    return format;
}

}  // namespace

class ColoredTextTest : public DrawingTest {
protected:
    /// Which of red, green and blue are on the screen.
    QString colors() {
        // A colour counts if its channel exceeds 200 while both others stay below 80, so white and
        // grey pixels set no flag.
        const QImage picture = screen.snapshot();
        bool red = false, green = false, blue = false;
        for (int y = 0; y < 100; ++y)
            for (int x = 0; x < 400; ++x) {
                const QColor color = picture.pixelColor(x, y);
                red |= color.red() > 200 && color.green() < 80 && color.blue() < 80;
                green |= color.green() > 200 && color.red() < 80 && color.blue() < 80;
                blue |= color.blue() > 200 && color.red() < 80 && color.green() < 80;
            }
        return QString(red ? "r" : "") + (green ? "g" : "") + (blue ? "b" : "");
    }
};

TEST_F(ColoredTextTest, RangesHoldUntilTheNextChange) {
    const auto field = fieldOf("WWWW MMMM WWWW");
    field->setColor(0x0000FF);
    field->setAutoScale(true);
    field->setFontSize(60);
    addToStage(field);
    // Both ranges cover 5 to 9, and the later one wins there: the first word turns green, MMMM
    // red, and the last word, from index 10, keeps the field's blue.
    field->setTextColorByArray({{colored(0x00FF00), 0, 9}, {colored(0xFF0000), 5, 9}});
    field->setTextColorByArray({});
    EXPECT_EQ(colors(), "rgb") << "also when the text had to shrink";
    screen.setStageSize(900, 675);
    EXPECT_EQ(colors(), "rgb") << "only the screen changed";
    // Setting the font size ends the ranges, so the whole text falls back to blue.
    field->setFontSize(50);
    EXPECT_EQ(colors(), "b");
}

TEST_F(ColoredTextTest, ChildrenLieBelowAndAboveTheText) {
    const auto field = fieldOf("WWWW");
    field->setColor(0xFF0000);
    addToStage(field);
    // The quad is as large as the field, yet the red letters stay visible: the first child goes
    // below the text. The second one covers both.
    field->addChild(std::make_shared<rt::Quad>(300, 60, 0x00FF00));
    EXPECT_EQ(colors(), "rg");
    field->addChild(std::make_shared<rt::Quad>(300, 60, 0x0000FF));
    EXPECT_EQ(colors(), "b");
    EXPECT_EQ(field->hitTest({5, 5}, true), field);
}

TEST_F(ColoredTextTest, FiltersChangeTheTextAlone) {
    const auto field = fieldOf("WWWW");
    field->setColor(0xFF0000);
    field->setBorder(true);
    addToStage(field);
    // Each row of five makes one output channel from red, green, blue, alpha and a constant. Here
    // green takes the old red, and red becomes 0.
    const auto redToGreen = std::make_shared<rt::ColorMatrixFilter>(
        rt::ColorMatrix{0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0});
    const auto greenToBlue = std::make_shared<rt::ColorMatrixFilter>(
        rt::ColorMatrix{1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 1, 0});
    EXPECT_EQ(colors(), "r");
    field->setNativeFilters({redToGreen});
    EXPECT_EQ(colors(), "rg");
    // Filters run in list order: red becomes green, then blue. The reverse order would leave the
    // text green. The red that remains is the unfiltered border.
    field->setNativeFilters({redToGreen, greenToBlue});
    EXPECT_EQ(colors(), "rb");
    field->setNativeFilters({});
    EXPECT_EQ(colors(), "r");
}

TEST_F(ScreenTest, TheBoxOfATextHasWholePixels) {
    VantuTextField::Ptr field = std::make_shared<VantuTextField>(0, 0, "");
    EXPECT_EQ(field->getBounds().size(), QSizeF(1, 1));
    field = fieldOf("");
    field->setWidth(100.7);
    EXPECT_EQ(field->width(), 100);
    field->isAutoSizeByText = true;
    field->setText("x");
    EXPECT_EQ(field->height(), field->textBounds().height() + 5);
    field->setText("");
    EXPECT_EQ(field->height(), 10);

    // 1440 pixels over 1024 units make 1.40625 pixels per unit. A width of 528 would be 742.5
    // pixels, so it is cut to 742 and reads back as about 527.64.
    screen.setPixels({1440, 1080});
    screen.setStageSize(1024, 768);
    field = fieldOf("word");
    field->setWidth(528);
    const double width = field->width();
    EXPECT_NEAR(width, 742 / 1.40625, 1e-9);
    // Writing back the width just read must not lose a pixel each time, as cutting 741.9999 to 741
    // would.
    for (int i = 0; i < 5; ++i) {
        field->setText(QString::number(i));
        field->setWidth(field->width());
    }
    EXPECT_NEAR(field->width(), width, 1e-9);
}

TEST_F(ScreenTest, ATextThatMayGrowStandsLeftOnOneLine) {
    const auto field = fieldOf("a much longer line of words\nand one", 50);
    field->setHAlign("right");
    field->setAutoSize("horizontal");
    EXPECT_EQ(field->width(), std::ceil(field->textBounds().width() + 5));
    // Index 28 is the first letter after the line break at 27. Its left edge at 2 shows that the
    // break still starts a line and that the right alignment is overruled.
    EXPECT_EQ(field->getCharRectangleByIndex(28, 28, true)->left(), 2);
}

TEST_F(ScreenTest, FindsRunsOfCharacters) {
    screen.setStageSize(512, 384);
    const auto field = fieldOf("one two three four five six seven\neight");
    addToStage(field);
    field->setPosition(10, 20);
    // With true the text is measured anew; with false the call relies on the last measurement,
    // which a redraw of a new text discards, as the end of this test shows.
    const auto two = field->getCharRectangleByIndex(4, 6, true);
    ASSERT_TRUE(two);
    EXPECT_EQ(two->left(), field->getCharRectangleByIndex(4, 4, false)->left());
    EXPECT_EQ(two->right(), field->getCharRectangleByIndex(6, 6, false)->right());
    EXPECT_EQ(two->top(), 2);
    EXPECT_EQ(field->getLineIndexOfChar(34), 2);
    EXPECT_FALSE(field->getCharRectangleByIndex(0, 34, false)) << "on two lines";
    EXPECT_FALSE(field->getCharRectangleByIndex(33, 33, false)) << "a line break";
    EXPECT_FALSE(field->getCharRectangleByIndex(0, 39, false)) << "outside";

    const QPointF w = field->getCharRectangleByIndex(5, 5, false)->center();
    // On this stage local points count twice as fine as the rectangles, hence the factor 2. The
    // global point needs just the field's position added.
    EXPECT_EQ(field->getCharIndexByLocalPoint(w * 2), 5);
    EXPECT_EQ(field->getCharByLocalPoint(w * 2), "w");
    EXPECT_EQ(field->getCharByGlobalPoint(w + QPointF(10, 20)), "w");
    EXPECT_EQ(field->getCharByLocalPoint({590, 5}), "");

    field->setText("other");
    field->redraw();
    EXPECT_FALSE(field->getCharRectangleByIndex(0, 0, false)) << "nothing measured since";
    EXPECT_EQ(field->getCharIndexByLocalPoint({5, 5}), -1);
}

TEST_F(ScreenTest, ABitmapFontIsOnlyAName) {
    const auto description = rt::XmlElement::parse(
        "<font><info face='digits' size='10'/><common lineHeight='12'/><chars>"
        "<char id='97' x='0' y='0' width='8' height='10' xadvance='10'/></chars></font>");
    rt::BitmapFont::registerFont(
        std::make_shared<rt::BitmapFont>(rt::Texture::fromColor(8, 10, 0), description));
    const auto field = fieldOf("a");
    field->setFontName("Digits");
    EXPECT_TRUE(field->getCharRectangleByIndex(0, 0, true));
    // Unscaled, one line of this font is 12 high; exceeding 20 shows that it grew with the field's
    // font size.
    EXPECT_GT(field->textBounds().height(), 20);
    EXPECT_THROW(field->setNativeFilters({}), rt::Error);
    rt::BitmapFont::unregisterFont("digits");
}

TEST_F(ScreenTest, ALayoutItemBecomesATextField) {
    shellui::SUComponentFactory factory;
    factory.registerComponentBuilder<SUATextField>("SUATextField");
    const auto build = [&](const char* item) {
        return std::dynamic_pointer_cast<SUATextField>(
            factory.createComponent(rt::XmlElement::parse(item)));
    };
    const auto field = build(
        "<item type='SUATextField' name='title' text='Hi' tw='120' th='40' color='0xFF0000' "
        "bold='true' valign='center' autoScale='True'/>");
    ASSERT_TRUE(field);
    EXPECT_EQ(field->keyword, "title");
    EXPECT_EQ(field->getBounds(field.get()), QRectF(0, 0, 120, 40));
    EXPECT_EQ(field->fontName(), "Courier Bold");
    EXPECT_EQ(field->fontSize(), 20);
    EXPECT_EQ(field->color(), 0xFF0000U);
    EXPECT_EQ(field->hAlign() + field->vAlign(), "leftcenter");

    LogCapture log(rt::LogLevel::Warn);
    // Without th the height becomes 1 and one warning is logged, whereas an unknown valign throws.
    EXPECT_EQ(build("<item type='SUATextField' tw='120'/>")->height(), 1);
    EXPECT_EQ(log.lines.size(), 1);
    EXPECT_THROW(build("<item type='SUATextField' tw='9' th='9' valign='middle'/>"),
                 rt::ArgumentError);
}

TEST_F(ScreenTest, ATextAtAnEdgeMakesRoomForItsShadow) {
    const auto field = fieldOf("kite");
    const double plain = field->getCharRectangleByIndex(0, 0, true)->left();
    const double plainBounds = field->textBounds().left();
    // The glow needs room at the left edge, so rectangles, hits and the drawn image must all move
    // by the same 4. If hits stayed behind, the point just inside the k would fall past it.
    field->setNativeFilters({rt::ShadowFilter::glow(0, 1, 6)});
    const QRectF k = *field->getCharRectangleByIndex(0, 0, true);
    EXPECT_NEAR(k.left(), plain + 4, 0.1);
    EXPECT_EQ(field->getCharByLocalPoint({k.right() - 1, k.center().y()}), "k");
    EXPECT_NEAR(field->textBounds().left(), plainBounds + 4, 0.1);
    field->redraw();
    EXPECT_NEAR(field->getChildAt(0)->transformedBounds({}).left(), 4, 0.1);
    // Centred text already has room on both sides, so nothing is shifted.
    field->setHAlign("center");
    field->redraw();
    EXPECT_EQ(field->getChildAt(0)->transformedBounds({}).left(), 0);

    field->setFontName("mini");
    EXPECT_THROW(field->setNativeFilters({}), rt::Error);
    EXPECT_EQ(rt::BitmapFont::find("mini")->size(), 8);
}
