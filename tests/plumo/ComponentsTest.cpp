/*
 * Builds theme components from item XML, puts those that need it on the test screen, drives them
 * with touches, a mouse and the test clock, and then reads the textures, positions or sizes that
 * result. The digits from shownIn are the numbers of the textures t0, t1 and so on, so a string
 * such as "021" tells successive looks or the looks of several children. Gestures reach a
 * component only after it is on the stage, and timed motion needs clock.advance before its result
 * is read.
 */
#include "plumo/Attributes.h"
#include "plumo/SUATextField.h"
#include "plumo/SUFPageIndicator.h"
#include "plumo/SUFTextInput.h"
#include "plumo/SUSButton.h"
#include "plumo/SUSQuad.h"
#include "plumo/SUSkeletonMovie.h"
#include "plumo/ThemeTest.h"
#include "runtime/base/Error.h"
#include "runtime/display/Hover.h"

using namespace plumo;
using rt::TouchPhase;
using testing_support::LogCapture;

namespace {

class ThemeComponentsTest : public ThemeTest {
protected:
    // The content is five times as wide and high as the view, so there is room to scroll both
    // ways. The stage is emptied first because tests call this repeatedly and touch the same
    // coordinates, where an earlier scroller would still be lying.
    std::shared_ptr<SUFScrollContainer> scroller(const QByteArray& attributes) {
        const auto view = build<SUFScrollContainer>(
            "<item type='SUFScrollContainer' width='200' height='200' " + attributes +
            "><item type='SUSQuad' width='1000' height='1000'/></item>");
        screen.stage()->removeChildren(true);
        addToStage(view);
        return view;
    }
};

}  // namespace

TEST_F(ThemeComponentsTest, AButtonShowsItsStates) {
    const auto button =
        build<SUSButton>("<item type='SUSButton' texture_args='a:t0,a:t1,a:t2,a:t3'/>");
    addToStage(button);
    QString seen = shownIn(*button);
    rt::Hover mouse;
    mouse.moveTo(screen.objectAt({5, 5}));
    seen += shownIn(*button);
    screen.touch(0, TouchPhase::Began, {5, 5});
    seen += shownIn(*button);
    screen.touch(0, TouchPhase::Ended, {5, 5});
    seen += shownIn(*button);
    mouse.moveTo(nullptr);
    seen += shownIn(*button);
    button->setEnabled(false);
    // In order: 0 at rest, 2 under the mouse, 1 pressed, 2 again because the mouse is still over
    // it after the release, 0 once the mouse has left, 3 disabled.
    EXPECT_EQ(seen + shownIn(*button), "021203");
}

TEST_F(ThemeComponentsTest, ASelectedCheckKeepsItsLookWhilePressed) {
    const auto check = build<SUFCheck>("<item type='SUFCheck' texture_args='a:t0,a:t1'/>");
    addToStage(check);
    QString seen = shownIn(*check);
    tap(*check);
    seen += shownIn(*check);
    // The touch is left open on purpose: the last look is that of a selected check under the
    // finger, which must stay 1.
    screen.touch(0, TouchPhase::Began, {5, 5});
    EXPECT_EQ(seen + shownIn(*check), "011");
}

TEST_F(ThemeComponentsTest, GridsAreInsets) {
    const auto item = rt::XmlElement::parse("<item rect='1,2,3,4'/>");
    // The four numbers are left, top, right and bottom insets. On a 20 by 20 texture the middle is
    // 20 - 1 - 3 = 16 wide and 20 - 2 - 4 = 14 high.
    EXPECT_EQ(attributes::grid(*item, "rect", texture(0)), QRectF(1, 2, 16, 14));
}

TEST_F(ThemeComponentsTest, AQuadShowsItsColourSquaredUnlessItHasAnAtlas) {
    const LogCapture log(rt::LogLevel::Warn);
    const auto quad = build<SUSQuad>("<item type='SUSQuad' width='100%' color='0xFFCC00'/>");
    // Each channel is multiplied by itself and divided by 255: 0xCC is 204, and 204 * 204 / 255
    // gives 163, which is 0xA3. 0xFF and 0x00 stay as they are.
    EXPECT_EQ(quad->color(), 0xFFA300u);
    EXPECT_EQ(quad->getBounds(), QRectF(0, 0, 1024, 100));
    EXPECT_EQ(log.lines, QStringList{"warn: SUSQuad width and height must be set, here use the "
                                     "default value 100."});

    rt::TextureAtlas atlas(rt::Texture::fromColor(40, 20, 0xFFFFFF));
    atlas.addRegion("white", {10, 5, 8, 6});
    // The atlas is set on the class, not on one quad, so it has to follow the check of the squared
    // colour. The region for quads is the named one less a pixel on each side, 8 by 6 becoming 6
    // by 4. Quads made from now on keep their colour, without the top byte.
    SUSQuad::setTextureAtlasWithRegionName(atlas, "white");
    EXPECT_EQ(atlas.getTexture("common_texture_region_color_quad")->image().size(), QSize(6, 4));
    EXPECT_EQ(SUSQuad(1, 1, 0xFFFFCC00).color(), 0xFFCC00u);
}

TEST_F(ThemeComponentsTest, AScrollerHasOneDirectionAndATrackOnlyWhenHeavy) {
    const QByteArray bar = "texture_bar='a:t1' texture_track='a:t2' ";
    auto view = scroller(bar + "direction='Horizontal' paddingTop='10'");
    // The finger moves 100 along both axes, yet only the vertical position follows, even with
    // direction='Horizontal'.
    drag({150, 150}, {50, 50});
    EXPECT_EQ(view->horizontalPosition(), 0);
    EXPECT_GT(view->verticalPosition(), 0);
    // The padding counts as content: 10 + 1000 - 200 = 810.
    EXPECT_EQ(view->maxVerticalPosition(), 810);

    // A fixed bar takes the touches that the track or the thumb is under.
    const auto shownAtTheEnd = [&](const QByteArray& attributes) {
        view = scroller(bar + "scrollBarDisplayMode='fixed' " + attributes);
        return shownIn(*screen.objectAt({195, 195}));
    };
    // Texture 2 is the track. It is given in both cases but found only with the heavy type;
    // otherwise just the thumb's texture 1 is there.
    EXPECT_EQ(shownAtTheEnd("scrollBarType='heavy'"), "2");
    EXPECT_EQ(shownAtTheEnd(""), "1");
}

TEST_F(ThemeComponentsTest, AScrollerStretchesAndPagesAsItsItemSays) {
    const auto stretch = [&](const QByteArray& attributes) {
        const auto view = scroller(attributes);
        screen.touch(0, TouchPhase::Began, {50, 10});
        screen.touch(0, TouchPhase::Moved, {50, 30});
        screen.touch(0, TouchPhase::Moved, {50, 130});
        // The position has to be read while the finger is still down, since a stretched edge
        // springs back after the release. Beyond the top it is negative, hence the sign in the
        // return.
        const double position = view->verticalPosition();
        screen.touch(0, TouchPhase::Ended, {50, 130});
        return -position;
    };
    EXPECT_EQ(stretch("hasElasticEdges='no'"), 0);
    EXPECT_NEAR(stretch("elasticity='0.1'"), 9.5, 0.1);
    EXPECT_GT(stretch(""), 40);

    // The page height of 150 differs from the view's 200, which shows which of them counts: a drag
    // of 140 settles at 150. The 250 ms waited are well beyond the throw of 0.05 s.
    const auto paged = scroller("pageHeight='150' pageWidth='-5' pageThrowDuration='0.05'");
    paged->snapsToPages = true;
    drag({50, 190}, {50, 50});
    clock.advance(250);
    EXPECT_EQ(paged->verticalPosition(), 150);
}

TEST_F(ThemeComponentsTest, AThrownScrollerMovesAsItsItemSays) {
    /// The way of each tenth of a second after the finger has let go.
    const auto waysAfterThrow = [&](const QByteArray& attributes) {
        const auto view = scroller(attributes);
        drag({50, 190}, {50, 90});
        std::vector<double> ways;
        for (int i = 0; i < 3; ++i) {
            const double before = view->verticalPosition();
            clock.advance(100);
            ways.push_back(view->verticalPosition() - before);
        }
        return ways;
    };
    const auto slowing = waysAfterThrow("throwEase='none'");
    EXPECT_GT(slowing[1], 1.1 * slowing[2]);
    // The fraction here gives the check of whole pixels below its meaning: without snapping, the
    // same throw does not land on whole numbers.
    EXPECT_NE(slowing[1], std::round(slowing[1]));
    const auto even = waysAfterThrow("throwEase='linear'");
    // A view that stands still would also move evenly, so a real movement is required first.
    EXPECT_GT(even[1], 5);
    EXPECT_NEAR(even[1], even[2], 1e-6);
    const auto whole = waysAfterThrow("snapScrollPositionsToPixels='true'");
    EXPECT_GT(whole[1], 5);
    EXPECT_EQ(whole[1], std::round(whole[1]));
}

TEST_F(ThemeComponentsTest, APageIndicatorLinesItsDotsUp) {
    const auto dots = build<SUFPageIndicator>(
        "<item type='SUFPageIndicator' texture_args='a:t0' selected_texture_args='a:t1' gap='5' "
        "paddingLeft='10' horizontalAlign='right'/>");
    dots->setPageCount(3);
    dots->setSelectedIndex(7);
    // Index 7 is beyond three pages and falls back to the last one. The width is 10 padding + 3 *
    // 20 + 2 * 5 = 80.
    EXPECT_EQ(shownIn(*dots), "001");
    EXPECT_EQ(dots->getBounds(), QRectF(0, 0, 80, 20));

    dots->setPageCount(2);
    dots->setWidth(200);
    dots->setHeight(40);
    EXPECT_EQ(shownIn(*dots), "01");
    // The first child holds the whole row of dots, 20 + 5 + 20 = 45 wide. Aligned right it begins
    // at 200 - 45 = 155, and in the height of 40 it is centred at 10.
    EXPECT_EQ(dots->getChildAt(0)->getBounds(), QRectF(155, 10, 45, 20));
}

TEST_F(ThemeComponentsTest, TextsTakeTheirBoxesAndLimitsFromTheThemesAttributes) {
    const QByteArray text = " text='one two three four five six' size='20' ";
    EXPECT_EQ(build("<item type='SUSTextField' width='50%'" + text + "/>")->getBounds(),
              QRectF(0, 0, 512, 100));
    EXPECT_THROW(build("<item type='SUSTextField' halign='justify'/>"), rt::ArgumentError);

    const double oneLine = build("<item type='SUFLabel' wordWrap='true'" + text + "/>")->width();
    // Shows that the text is wider than 100 when nothing limits it; otherwise the next check would
    // prove nothing.
    EXPECT_GT(oneLine, 150);
    EXPECT_LE(build("<item type='SUFLabel' wordWrap='true' maxWidth='100'" + text + "/>")->width(),
              100);

    const auto renderer =
        build<SUFTextFieldTextRenderer>("<item type='SUFTextFieldTextRenderer'" + text + "/>");
    EXPECT_GT(renderer->textWidth(), 150);
    EXPECT_NEAR(renderer->width(), renderer->textWidth(), 6);
}

TEST_F(ThemeComponentsTest, InputsShareALimitApartFromTheShells) {
    const int shells = shellui::SUFTextInput::permitMaxChar;
    const auto input =
        build<SUFTextInput>("<item type='SUFTextInput' autoCheckMax='false' maxChars='3'/>");
    input->setText("four");
    EXPECT_FALSE(input->checkMaxChars());
    // Building a second input is enough to raise the limit for the first, because the limit is
    // shared. With autoCheckMax off the four letters stay in the field and checkMaxChars only
    // judges them.
    build("<item type='SUFTextInput' autoCheckMax='false' maxChars='4'/>");
    EXPECT_TRUE(input->checkMaxChars());
    EXPECT_EQ(shellui::SUFTextInput::permitMaxChar, shells);
}

TEST_F(ThemeComponentsTest, ABarShowsHundredthsUnlessToldOtherwise) {
    const auto bar = build<SUMaskProgressBar>(
        "<item type='SUMaskProgressBar' texture_args='a:t0,a:t1,a:t2' padding='0'/>");
    bar->setRatio(0.333);
    // The ratio is cut to 0.33 and taken of a 20 wide texture: 6.6. With isFixRatio off the full
    // 0.333 gives 6.66.
    EXPECT_NEAR(bar->getProgressOffset(), 6.6, 1e-9);
    bar->isFixRatio = false;
    bar->setRatio(0.333);
    EXPECT_NEAR(bar->getProgressOffset(), 6.66, 1e-9);
}

TEST_F(ThemeComponentsTest, AFigureHasNoFadesAndPlaysUntilItsMovementEnds) {
    const auto skeletons = std::make_shared<rt::SkeletonFactory>();
    skeletons->addSkeletonData(rt::SkeletonData::parse(rt::XmlElement::parse(R"(
        <skeleton name="s"><armature name="armatures/skeleton_movie_1"><bone name="body"/>
          <movement name="movie_1" fade="0.5"><move bone="body"><key/><key time="1" x="10"/></move>
          </movement></armature></skeleton>)")));
    // The number selects the armature by the end of its name. There is no skeleton_movie_2, so the
    // result is null, while the default finds number 1. The factory is passed as a bare pointer
    // and is kept alive by the shared one here.
    EXPECT_FALSE(SUSkeletonMovie::createSkeletonMovie(skeletons.get(), 2));
    const auto movie = SUSkeletonMovie::createSkeletonMovie(skeletons.get());
    EXPECT_EQ(movie->armature()->animation().movements()[0].fadeInTime, 0);
    EXPECT_FALSE(movie->isPlaying());
    movie->play(1);
    // The last key lies at one second, so the figure still plays after 500 ms and has stopped
    // after 1100.
    clock.advance(500);
    EXPECT_TRUE(movie->isPlaying());
    clock.advance(600);
    EXPECT_FALSE(movie->isPlaying());
}

TEST_F(ThemeComponentsTest, CharactersAreFoundByDesignUnits) {
    // Half the usual 1024 by 768, so that stage units and design units differ and a mix-up would
    // hit another letter.
    screen.setStageSize(512, 384);
    const auto field = std::make_shared<SUATextField>(300, 40, "a red cat", "Arial", 20);
    addToStage(field);
    const QPointF point = field->getCharRectangleByIndex(6, 6, true)->center();
    EXPECT_EQ(field->getCharIndexByLocalPoint(point, true), 6);
    EXPECT_EQ(field->getCharByGlobalPoint(point), "c");
}

TEST_F(ThemeComponentsTest, AFieldAsHighAsItsTextHoldsAllOfIt) {
    for (const QString align : {"top", "center", "bottom"}) {
        VantuTextField field(300, 200, "Jiggly\npuppy", "Arial", 30);
        field.isAutoSizeByText = true;
        field.setVAlign(align);
        // With the height drawn in from 200 to that of the text there is no room left to
        // distribute, so each alignment starts at 0.
        EXPECT_NEAR(field.height(), field.textHeight(), 1);
        EXPECT_NEAR(field.textBounds().top(), 0, 0.5) << align;
    }
}

TEST_F(ThemeComponentsTest, RangesWaitForTheNextChangeAndLastForOne) {
    VantuTextField field(600, 100, "cat", "Arial", 20);
    const double plain = field.textWidth();
    rt::TextFormat large;
    large.size = 40;
    // The range only lies ready: redraw() does not apply it. The next setColor() does, doubling
    // the size of all three letters, and the one after that drops it again.
    field.setTextColorByArray({{large, 0, 3}});
    field.redraw();
    EXPECT_EQ(field.textWidth(), plain);
    field.setColor(1);
    EXPECT_GT(field.textWidth(), 1.5 * plain);
    field.setColor(2);
    EXPECT_EQ(field.textWidth(), plain);
}
