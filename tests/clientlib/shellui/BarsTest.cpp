/*
 * Checks how bars, rows of icons and number labels turn a ratio, page or value into positions,
 * crops and frames. Bars are made directly from plain images, the rest mostly from XML items
 * through build(). Rows of clips are written as strings with one character per clip, so that a
 * whole state can be compared at once. Tables of steps run on a single bar, so each step also
 * starts from the state the last one left.
 */
#include "clientlib/shellui/KitTest.h"
#include "clientlib/shellui/bars/SUMaskProgressBar.h"
#include "clientlib/shellui/bars/SUPageIndexBar.h"
#include "clientlib/shellui/bars/SUProgressBar.h"
#include "clientlib/shellui/texts/SUSNumberLabel.h"
#include "runtime/base/Error.h"

using namespace shellui;

namespace {

rt::Image::Ptr image(double width, double height) {
    return std::make_shared<rt::Image>(rt::Texture::fromColor(width, height, 0));
}

/// The frame of each icon; "-" for a hidden one.
QString framesOf(const std::vector<rt::MovieClip::Ptr>& icons) {
    // Positions in the string match the clips only while frame numbers stay below 10.
    QString frames;
    for (const auto& icon : icons)
        frames += icon->visible() ? QString::number(icon->currentFrame()) : "-";
    return frames;
}

/// The same for all clips in the order in which they stand.
QString framesIn(const rt::Sprite& sprite) {
    std::vector<rt::MovieClip::Ptr> clips;
    // Every child has to be a MovieClip: for another kind the cast gives null, which framesOf
    // would then dereference.
    for (const auto& child : sprite.children())
        clips.push_back(std::dynamic_pointer_cast<rt::MovieClip>(child));
    return framesOf(clips);
}

}  // namespace

TEST_F(KitTest, AFillSlidesInUnderItsMask) {
    SUMaskProgressBar bar(image(204, 24), image(200, 20), image(200, 20));
    EXPECT_EQ(bar.skinFill()->x(), -200);
    EXPECT_EQ(bar.getProgressOffset(), 0);
    EXPECT_EQ(bar.width(), 204);
    // The ratio is rounded to hundredths, and any progress shows at least one pixel: x is -200 + 1
    // + 199 * ratio. So 0.5 gives -99.5, and 0.456 counts as 0.46 and gives -107.46. Zero hides
    // the fill entirely, and ratios outside 0 to 1 are clamped.
    const std::pair<double, double> steps[] = {{0.5, -99.5}, {0.456, -107.46}, {7, 0}, {-1, -200}};
    for (const auto& [ratio, x] : steps) {
        bar.setRatio(ratio);
        EXPECT_NEAR(bar.skinFill()->x(), x, 1e-9) << ratio;
    }
    bar.setRatio(0.456);
    // The rounding concerns the position only; the ratio is kept as it was set.
    EXPECT_EQ(bar.curtRatio(), 0.456);

    // A reversed upright bar starts below its mask, at 200, and rises to 0.
    SUMaskProgressBar reversed(image(24, 204), image(20, 200), image(20, 200), nullptr, 1, false, 0,
                               false, true);
    EXPECT_EQ(reversed.skinFill()->y(), 200);
    reversed.setRatio(1);
    EXPECT_EQ(reversed.skinFill()->y(), 0);
}

TEST_F(KitTest, AFillIsCroppedToTheShareThatIsDone) {
    SUProgressBar bar(image(100, 20), image(100, 20), nullptr, 10, 10);
    // The two tens stay clear of the ratio, one always shown and one never: the width is 10 + 80 *
    // ratio. The right texture coordinate follows the width, 50 / 100 at one half, so the picture
    // is cropped and not squeezed.
    const std::pair<double, double> steps[] = {{0, 10}, {0.5, 50}, {1, 90}};
    for (const auto& [ratio, shown] : steps) {
        bar.setRatio(ratio);
        EXPECT_NEAR(bar.skinFill()->width(), shown, 1e-9);
        EXPECT_NEAR(bar.skinFill()->textureCoordinates(1).x(), shown / 100, 1e-9);
    }

    SUProgressBar rising(image(20, 80), image(20, 80), image(20, 80), 0, 0, false, true);
    rising.setRatio(0.25);
    // A clone takes over the set-up but not the progress, and so starts at 0.
    const auto copy = rising.clone();
    EXPECT_EQ(copy->curtRatio(), 0);
    copy->setRatio(0.25);
    for (const SUProgressBar* each : {&rising, copy.get()}) {
        // A quarter of 80 is 20, standing at the bottom from y 60. It shows the lowest quarter of
        // the texture, from 0.75 to 1.
        EXPECT_EQ(each->skinFill()->y(), 60);
        EXPECT_EQ(each->skinFill()->height(), 20);
        EXPECT_EQ(each->skinFill()->textureCoordinates(0), QPointF(0, 0.75));
        EXPECT_EQ(each->skinFill()->textureCoordinates(3), QPointF(1, 1));
    }
}

TEST_F(KitTest, IconsFillOneAfterAnother) {
    // Neither num 0 nor offset -3 is taken as it stands: there are five icons, 10 apart, the last
    // at 40.
    const auto stars = build<SUIconBar>(
        "<item type='IconBar' texture_args='a:t0,a:t1,a:t2' num='0' offset='-3'/>");
    EXPECT_EQ(stars->icons().back()->x(), 40);
    // Five icons at 0.55 make 2.75: two are full at frame 2, the third is at the middle frame and
    // the rest are empty.
    const std::pair<double, const char*> steps[] = {{0.55, "22100"}, {1, "22222"}, {-2, "00000"}};
    for (const auto& [ratio, frames] : steps) {
        stars->setRatio(ratio);
        EXPECT_EQ(framesOf(stars->icons()), frames);
    }
    EXPECT_THROW(build("<item type='IconBar' texture_args='a:t0'/>"), rt::Error);
}

TEST_F(KitTest, IconsPopUpOneAfterAnother) {
    const auto stars =
        build<SUIconBar>("<item type='IconBar' texture_args='a:t0,a:t1' num='2' offset='30'/>");
    addToStage(stars);
    int shows = 0;
    stars->animationShow(1, [&] { ++shows; });
    // A second call while the first is still running must not lead to two reports; only one
    // arrives.
    stars->animationShow(1, [&] { ++shows; });
    // By now the first icon is fully there and the second has not begun.
    clock.advance(540);
    EXPECT_EQ(stars->icons()[0]->alpha(), 1);
    EXPECT_EQ(stars->icons()[1]->alpha(), 0);
    clock.advance(600);
    EXPECT_EQ(shows, 1);
    EXPECT_EQ(stars->icons()[1]->getBounds(), QRectF(30, 0, 20, 20));
    // Once a run is over, the animation can be started again.
    stars->animationShow(1, [&] { ++shows; });
    clock.advance(1200);
    EXPECT_EQ(shows, 2);
}

TEST_F(KitTest, ThePresentPageIsLit) {
    const auto dots =
        build<SUPageIndexBar>("<item type='PageIndexBar' texture_args='a:t0,a:t1' num='5'/>");
    EXPECT_EQ(framesIn(*dots), "10000");
    // Pages are cut to whole numbers and held within the row: 2.6 lights index 2, -1 the first and
    // 7 the last.
    const std::pair<double, const char*> steps[] = {{2.6, "00100"}, {-1, "10000"}, {7, "00001"}};
    for (const auto& [page, frames] : steps) {
        dots->setRatio(page);
        EXPECT_EQ(framesIn(*dots), frames);
    }
    // A count of 0 is ignored and the row stays as it was. A real change rebuilds it with nothing
    // lit until the next setRatio.
    dots->resetIconNum(0);
    EXPECT_EQ(framesIn(*dots), "00001");
    dots->resetIconNum(3);
    EXPECT_EQ(framesIn(*dots), "000");
    dots->setRatio(1);
    EXPECT_EQ(framesIn(*dots), "010");

    // The second argument turns the row round: page 0 lights the last child, and page 1 of two
    // lights the first. The strings follow the order of the children, not their x.
    dots->resetIconNum(4, true);
    dots->setRatio(0);
    EXPECT_EQ(framesIn(*dots), "0001");
    dots->resetIconNum(2, true);
    dots->setRatio(1);
    EXPECT_EQ(framesIn(*dots), "10");
    EXPECT_EQ(dots->icons()[0]->x(), 10);
}

TEST_F(KitTest, ANumberStandsInItsPlaces) {
    const char* const digits = "a:t0,a:t1,a:t2,a:t3,a:t4,a:t5,a:t6,a:t7,a:t8,a:t9";
    // Unused places are hidden, filled with zeros or left at the end. Of a number that is too
    // long, the last digits remain, or the first ones with alignHigh. Without a value the label
    // shows 0.
    struct {
        const char* attributes;
        const char* shown;
    } const cases[] = {
        {"value='9'", "--9"},
        {"value='9' fillZero='true'", "009"},
        {"value='9' alignHigh='true'", "9--"},
        {"value='1234'", "234"},
        {"value='1234' alignHigh='true'", "123"},
        {"", "--0"},
    };
    for (const auto& [attributes, shown] : cases) {
        const auto label =
            build<SUSNumberLabel>("<item type='NumberLabel' bits='3' texture_args='" +
                                  QByteArray(digits) + "' " + attributes + "/>");
        EXPECT_EQ(framesIn(*label), shown) << attributes;
        // Places are 21 apart, and the third stays at 42 whether or not the others are visible.
        EXPECT_EQ(label->getChildAt(2)->x(), 42);
    }
    EXPECT_THROW(build("<item type='NumberLabel'/>"), rt::Error);
}
