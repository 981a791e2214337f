/*
 * Checks when text fields are laid out, how they fit text and box to each other, which textures
 * they hold, and where bitmap fonts place characters. TextureCounter stands in for the graphics
 * device and remembers live textures and the last uploaded size, while CountingField counts
 * layouts through formatText. Fields on the stage draw when the screen renders; for the others
 * textBounds is enough to force a layout.
 */
#include "runtime/base/Error.h"
#include "runtime/text/BitmapFont.h"
#include "runtime/text/TextField.h"
#include "testing/Testing.h"

#include <set>

using namespace rt;
using testing_support::ScreenTest;

namespace {

/// Knows which textures are in use.
class TextureCounter : public Gpu {
public:
    GpuTexture createTexture(const QImage& image, bool) override {
        lastSize = image.size();
        // Handles start at 1 and are not given out twice. Those of createTarget stay out of the
        // set, so its size counts image textures alone.
        textures.insert(++_last);
        return _last;
    }
    void updateTexture(GpuTexture, const QImage& image) override { lastSize = image.size(); }
    GpuTexture createTarget(QSize) override { return ++_last; }
    void deleteTexture(GpuTexture texture) override { textures.erase(texture); }
    void setTarget(GpuTexture, QSize) override {}
    void clear(quint32, double) override {}
    void setClip(const std::optional<QRect>&) override {}
    void drawQuads(const DrawState&, const std::vector<Vertex>&) override {}
    QImage read(const QRect&) override { return {}; }

    std::set<GpuTexture> textures;
    QSize lastSize;

private:
    GpuTexture _last = 0;
};

class CountingField : public TextField {
public:
    using TextField::TextField;
    int layouts = 0;

protected:
    void formatText(NativeText&) override { ++layouts; }
};

/// Three characters of 8 x 10 pixels and a blank: "a", "b", "c".
BitmapFont::Ptr makeBitmapFont() {
    // The positions tested below follow from these numbers: each letter moves on by 10 and is
    // drawn 1 to the right and 1 down, and a b after an a moves 3 back.
    const auto description = XmlElement::parse(
        "<font><info face='Digits' size='10'/><common lineHeight='12'/><chars>"
        "<char id='32' x='0' y='0' width='0' height='0' xoffset='0' yoffset='0' xadvance='5'/>"
        "<char id='97' x='0' y='0' width='8' height='10' xoffset='1' yoffset='1' xadvance='10'/>"
        "<char id='98' x='8' y='0' width='8' height='10' xoffset='1' yoffset='1' xadvance='10'/>"
        "</chars><kernings><kerning first='97' second='98' amount='-3'/></kernings></font>");
    QImage picture(16, 10, QImage::Format_ARGB32_Premultiplied);
    picture.fill(Qt::white);
    return std::make_shared<BitmapFont>(Texture::fromImage(picture), description);
}

std::vector<QPointF> positionsIn(const BitmapFont& font, const QString& text, double width,
                                 double height, const BitmapFont::Style& style) {
    Sprite sprite;
    // Adds one child for each visible character, in order; a blank adds none.
    font.fill(sprite, width, height, text, style);
    std::vector<QPointF> positions;
    for (const auto& child : sprite.children())
        positions.emplace_back(child->x(), child->y());
    return positions;
}

}  // namespace

TEST_F(ScreenTest, ATextIsLaidOutOnceAndNotBeforeItIsNeeded) {
    const auto field = std::make_shared<CountingField>(100, 30, "one");
    addToStage(field);
    field->setText("two");
    field->setFontSize(20);
    EXPECT_EQ(field->layouts, 0);
    // Forces the single layout. The renders below use it, and setting the same text again must not
    // discard it.
    field->textBounds();
    screen.setGpu(std::make_shared<TextureCounter>());
    screen.render();
    screen.render();
    field->setText("two");
    screen.render();
    EXPECT_EQ(field->layouts, 1);
}

TEST_F(ScreenTest, AChangedTextKeepsOneTextureAsSharpAsTheScreen) {
    const auto gpu = std::make_shared<TextureCounter>();
    screen.setGpu(gpu);
    const auto field = std::make_shared<TextField>(100, 30, "one");
    addToStage(field);
    for (const char* text : {"two", "three", "four"}) {
        field->setText(text);
        screen.render();
        EXPECT_EQ(gpu->textures.size(), 1U);
    }
    EXPECT_EQ(gpu->lastSize, QSize(100, 30));
    // On this stage a unit covers two pixels, so the 100 x 30 field needs a texture of 200 x 60.
    screen.setStageSize(512, 384);
    screen.render();
    EXPECT_EQ(gpu->textures.size(), 1U);
    EXPECT_EQ(gpu->lastSize, QSize(200, 60));
    field->dispose();
    EXPECT_TRUE(gpu->textures.empty());
}

TEST_F(ScreenTest, ATextShrinksToItsBoxWithoutCuttingWords) {
    TextField field(120, 40, "Congratulations", "Arial", 40);
    field.setAutoScale(true);
    // The box less a gutter of 2 on each side: 120 - 4 and 40 - 4.
    EXPECT_TRUE(QRectF(2, 2, 116, 36).contains(field.textBounds()));
    EXPECT_LT(field.textBounds().height(), 30);  // one line
    EXPECT_GT(field.textBounds().width(), 100);
    EXPECT_EQ(field.format().size, 40);

    field.setHtml(true);
    field.setText("<font size='80'>Big</font> and small, all of it in here");
    EXPECT_TRUE(QRectF(2, 2, 116, 36).contains(field.textBounds()));
}

TEST_F(ScreenTest, TheBoxTakesTheSizeOfTheTextWhereItMay) {
    TextField field(60, 10, "some words to show", "Arial", 20);
    EXPECT_EQ(field.width(), 60);
    field.setAutoSize("vertical");
    EXPECT_EQ(field.width(), 60);
    EXPECT_EQ(field.height(), field.textBounds().height() + 4);
    EXPECT_GT(field.height(), 60);
    field.setAutoSize("bothDirections");
    // One line of 23 and a gutter of 2 above and below.
    EXPECT_EQ(field.height(), 27);
    EXPECT_NEAR(field.width(), field.textBounds().width() + 4, 1);

    field.setAutoSize("none");
    field.setScale(2);
    // Changes the box and not the scale, though the width asked for is the scaled one.
    field.setWidth(300);
    EXPECT_EQ(field.width(), 300);
    EXPECT_EQ(field.scaleX(), 2);
}

TEST_F(ScreenTest, TextsAreAlignedInTheirBox) {
    TextField field(200, 100, "word", "Arial", 20);
    EXPECT_EQ(field.textBounds().center().toPoint(), QPoint(100, 50));
    field.setHAlign("right");
    field.setVAlign("bottom");
    EXPECT_EQ(field.textBounds().bottomRight(), QPointF(198, 98));
    // A refused value must leave the old one in place.
    EXPECT_THROW(field.setHAlign("justify"), ArgumentError);
    EXPECT_THROW(field.setVAlign("middle"), ArgumentError);
    EXPECT_EQ(field.hAlign(), "right");
}

TEST_F(ScreenTest, ABitmapFontPlacesItsCharacters) {
    const auto font = makeBitmapFont();
    BitmapFont::Style style;
    style.hAlign = "left";
    style.vAlign = "top";
    using Points = std::vector<QPointF>;
    // The b stands at 10 - 3 + 1 = 8.
    EXPECT_EQ(positionsIn(*font, "ab", 100, 50, style), (Points{{1, 1}, {8, 1}}));
    // All five characters would take 45, so the line breaks at the blank; the second is 12 lower,
    // at 13. The pair "ba" has no kerning, hence 11.
    EXPECT_EQ(positionsIn(*font, "ba bb", 27, 50, style),
              (Points{{1, 1}, {11, 1}, {1, 13}, {11, 13}}));
    style.kerning = false;
    style.size = 20;
    // Twice the font's size doubles offsets and advances: 20 + 2 = 22 without kerning.
    EXPECT_EQ(positionsIn(*font, "ab", 100, 50, style), (Points{{2, 2}, {22, 2}}));
    // 12 high is room for the font's own size only.
    EXPECT_EQ(positionsIn(*font, "ab", 100, 12, style), (Points{{1, 1}, {11, 1}}));
    style.hAlign = "right";
    style.vAlign = "bottom";
    // At size 20 the letter takes 20 x 24, which leaves 80 and 26; the doubled offset of 2 gives
    // 82 and 28.
    EXPECT_EQ(positionsIn(*font, "a", 100, 50, style), (Points{{82, 28}}));

    const auto empty = XmlElement::parse("<font><info/><common/><chars/></font>");
    EXPECT_THROW(BitmapFont(Texture::fromColor(1, 1, 0), empty), Error);
}

TEST_F(ScreenTest, AFieldUsesTheBitmapFontOfItsName) {
    BitmapFont::registerFont(makeBitmapFont());
    TextField field(100, 50, "ab", "DIGITS", 10);
    // Measured from the left edge of the a at 1 to the right edge of the b at 8 + 8 = 16. The name
    // is found although its case differs.
    EXPECT_EQ(field.textBounds().size(), QSizeF(15, 10));
    BitmapFont::unregisterFont("digits");
    field.setText("ba");
    EXPECT_NE(field.textBounds().size(), QSizeF(15, 10));
}
