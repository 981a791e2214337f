/*
 * Checks how layout XML turns into views and assets: how values are read, in which order
 * attributes take effect, which builder wins, and what unknown or useless input yields. A lone
 * item goes through build, while named components are first registered with define so that the
 * factory can create them by name. Further tests call the helpers for values, alignment and screen
 * size directly, without any XML.
 */
#include "clientlib/utils/ResUtil.h"
#include "plumo/SUSButton.h"
#include "plumo/ScreenAdaptation.h"
#include "plumo/ThemeTest.h"
#include "plumo/UIXMLParser.h"
#include "runtime/base/Error.h"

using namespace plumo;
using testing_support::LogCapture;

namespace {

class ThemeLayoutTest : public ThemeTest {
protected:
    void define(const QByteArray& components) {
        factory.parseCfg(rt::XmlElement::parse("<root>" + components + "</root>"));
    }
};

// foundPart records whether the child "ok" could already be reached when onCreateComplete ran,
// which proves that children are built before that call. mark stays 0 unless a registered builder
// sets it.
struct OwnView : SUContainer {
    void onCreateComplete() override { foundPart = getItem("ok") != nullptr; }
    int mark = 0;
    bool foundPart = false;
};

}  // namespace

TEST_F(ThemeLayoutTest, ValuesAreLeadingNumbersOrShares) {
    // Text after a leading number is ignored, and a percent sign makes a share only at the very
    // end: "50%" of 1024 is 512, but "5%x" is a plain 5. Text without a usable number gives 0, not
    // NaN.
    const std::pair<QString, double> cases[] = {
        {"50%", 512}, {"12.5", 12.5}, {" -3px", -3}, {"5%x", 5},  {"1%%", 0},
        {"", 0},      {"wide", 0},    {"%5", 0},     {".5", 0.5}, {"${W}", 0},
    };
    for (const auto& [text, value] : cases)
        EXPECT_EQ(UIHelper::resolveAbsOrPercentValue(text, 1024), value) << text;

    const rt::Quad view(24, 10);
    EXPECT_EQ(UIHelper::resolveCoordinateX("12px"), 12);
    // W is the stage width and w that of the view: 1024 - 24 = 1000. The axes differ for "12px",
    // which is 12 for x but NaN for y.
    EXPECT_EQ(UIHelper::resolveCoordinateX("${W-w}", true, &view), 1000);
    EXPECT_TRUE(std::isnan(UIHelper::resolveCoordinateY("12px")));
}

TEST_F(ThemeLayoutTest, PlacePivotAndSizeAreAppliedInTheirOrder) {
    const QByteArray image = "type='SUSImage' texture_args='a:t0' ";
    // Scale comes before the pivot and width after it. With scaleX 0.5 the image is 10 wide, so
    // half is 5; with width 40 the pivot is still half of 20, and the scale then becomes 2. A
    // container keeps scale 1 and takes its pivot from its content, or from the set width when
    // empty. Halves round upwards: 12.5 to 13, -2.5 to -2.
    const struct {
        QByteArray item;
        double x, pivot, width, scale;
    } cases[] = {
        {image + "x='50%'/>", 512, 0, 20, 1},
        {image + "x='12.5' pivotX='50%'/>", 13, 10, 20, 1},
        {image + "x='-2.5' pivotX='50%' scaleX='0.5'/>", -2, 5, 10, 0.5},
        {image + "pivotX='50%' width='40'/>", 0, 10, 40, 2},
        {"width='300' pivotX='50%'/>", 0, 150, 300, 1},
        {"width='300' pivotX='50%'><item " + image + "/></item>", 0, 10, 300, 1},
        {"type='SUTabBar' width='25%'><item " + image + "/></item>", 0, 0, 256, 1},
    };
    for (const auto& each : cases) {
        const auto view = build("<item " + each.item);
        EXPECT_EQ((std::array{view->x(), view->pivotX(), view->width(), view->scaleX()}),
                  (std::array{each.x, each.pivot, each.width, each.scale}))
            << each.item.data();
    }
    const auto upright = build("<item " + image + "y='50%' pivotY='100%' height='10%'/>");
    // The pivot at the lower edge puts the bottom at y, 50% of 768.
    EXPECT_EQ(upright->getBounds().bottom(), 384);
    EXPECT_DOUBLE_EQ(upright->height(), 76.8);
}

TEST_F(ThemeLayoutTest, CommonFlagsAreOffOnlyForFalse) {
    const auto page = build<SUContainer>(R"(<item>
        <item name='on' type='SUSImage' texture_args='a:t0' visible='no' touchable='0' autoShow='0'
              includeInLayout='0' blendMode='add'/>
        <item name='off' type='SUSButton' texture_args='a:t1' x='100' visible='false'
              touchable='false' includeInLayout='false'/>
        <item name='away' autoShow='false'/></item>)");
    const auto on = page->getItem("on"), off = page->getItem("off");
    EXPECT_TRUE(on->visible() && on->touchable() && on->parent());
    EXPECT_EQ(on->blendMode(), "add");
    // An item with autoShow='false' has no parent but can still be found by name.
    EXPECT_FALSE(off->visible() || off->touchable() || page->getItem("away")->parent());
    // The button at x 100 is left out of the layout, so only the 20 wide image counts.
    EXPECT_EQ(page->width(), 20);

    // A set width changes what width() reports but not the bounds, and NaN takes it back, so the
    // content counts again.
    page->setWidth(300);
    EXPECT_EQ(page->getBounds().width(), 20);
    page->setWidth(qQNaN());
    EXPECT_EQ(page->width(), 20);
}

TEST_F(ThemeLayoutTest, TheCallersBuilderBeatsThatOfTheNameAndThatTheTypes) {
    define(R"(<component name='page' type='SUSButton'>
        <item name='ok' type='SUSButton'/><item name='next' type='SUSButton'/></component>)");
    factory.registerComponentInstanceBuilder("SUSButton", "next",
                                             ObjectFactory<OwnView>([](OwnView& view) {
                                                 view.mark = 7;
                                                 view.setX(5);
                                             }));

    // The item says SUSButton, but the builder given here makes an OwnView. Inside it, "ok"
    // follows its type and "next" the builder registered for its name.
    const auto page = factory.createComponetByName<OwnView>("page", Factory::builderOf<OwnView>());
    ASSERT_TRUE(page);
    EXPECT_TRUE(page->foundPart);
    EXPECT_FALSE(page->factory());
    EXPECT_TRUE(page->getItem<SUSButton>("ok"));
    EXPECT_EQ(page->getItem<OwnView>("next")->mark, 7);
    EXPECT_EQ(page->getItem("next")->x(), 5) << "an absent x changes nothing";

    const auto next = factory.createComponetItemByName("page", "next", &SUContainer::build);
    // Only SUContainer::build leaves the factory in the view, so this shows that the caller's
    // builder also beat the one registered for "next".
    EXPECT_EQ(static_cast<SUContainer&>(*next).factory(), &factory);
}

TEST_F(ThemeLayoutTest, WhatIsUnknownIsNullWithoutAWord) {
    define("<component name='page'><item name='view' type='SceneView'/></component>");
    // Capturing starts after define, so only messages from the lookups count.
    const LogCapture log;
    EXPECT_FALSE(factory.createComponetByName("other"));
    EXPECT_FALSE(factory.createComponetItemByName("other", "view"));
    EXPECT_FALSE(factory.createComponetItemByName("page", "other"));
    EXPECT_FALSE(factory.createComponent(nullptr));
    EXPECT_TRUE(factory.createComponetByName<SUContainer>("page")->getItem<SUContainer>("view"));
    EXPECT_TRUE(log.lines.isEmpty());
}

TEST_F(ThemeLayoutTest, AnItemThatLacksEverythingIsEmptyOrRefused) {
    const QStringList refused = {"SUIconBar", "SUPageIndexBar"};
    const QStringList types =
        refused + QString(
                      "SUMaskProgressBar SUSTextField SUSImage SUFTiledImage SUSkeletonMovie "
                      "SUTabBar SUFTextInput SUSButton SUFScrollText SUFTextFieldTextRenderer "
                      "SUFScrollContainer SUFLabel SUFScale9Image SUSMovieClip SUFCheck "
                      "SUPixelMaskDisplayObejct SUSQuad SUFList SUFPageIndicator")
                      .split(' ');
    for (const QString& type : types) {
        // The attributes are present but useless: textures that do not exist, a percent sign
        // without a number, words for numbers, and a height too large for a double.
        const QByteArray item = "<item type='" + type.toUtf8() +
                                "' texture_args='none:none' skeleton_args='x' scale9_rect='x' "
                                "texture_bar='a:none' rect_bar='' x='%' width='wide' height='1e999'"
                                " pivotY='50%' alpha='x' hideScrollBarAnimationEase='x'/>";
        if (refused.contains(type)) {
            EXPECT_THROW(build(item), rt::Error) << type;
            continue;
        }
        const rt::DisplayObject::Ptr built = build(item);
        addToStage(built);
        const rt::DisplayObject& view = *built;
        // A plain SUContainer would mean that the type was not recognised. typeid needs the
        // dereferenced view to give its actual class.
        EXPECT_NE(typeid(view), typeid(SUContainer)) << type;
        EXPECT_TRUE(std::isfinite(view.width() + view.height())) << type;
    }
}

TEST_F(ThemeLayoutTest, ResourcesLieInTheFolderOfTheScale) {
    const auto layout = rt::XmlElement::parse(R"(<root>
        <resource name='atlas' path='UI/{scale}/{scale}' type='xml|png'/>
        <resource name='sound' path='UI/{scale}.mp3' type='mp3' group='own'/>
        <resource name='film' path='film' type='mp4'/></root>)");
    ResUtil::setScaleFactor(2);
    const auto assets = UIXMLParser::parseResourcesWithScale(layout, {}, "UI", "theme/");
    // The scale is shared state, so it is put back before the ASSERT, which leaves the test when
    // it fails.
    ResUtil::setScaleFactor(1);
    ASSERT_EQ(assets.size(), 2u);
    // Only the first {scale} of a path is replaced, and in the mp3 path none. The mp4 gives no
    // asset, and a resource without a group gets the one passed in.
    EXPECT_EQ(assets[0]->source + " " + assets[0]->group, "theme/UI/2x/{scale} UI");
    EXPECT_EQ(assets[1]->source + " " + assets[1]->group, "theme/UI/{scale}.mp3 own");
}

TEST_F(ThemeLayoutTest, AligningSetsThePivot) {
    rt::Quad view(101, 40);
    UIHelper::alignHorizontal(view, "center");
    UIHelper::alignHorizontal(view, "left");
    UIHelper::alignHorizontal(view, "middle");
    UIHelper::alignVertical(view, "bottom");
    // The pivot ends at half of 101 without its fraction, and at the full height of 40. The view
    // moves by its pivot alone, so x stays 0.
    EXPECT_EQ(view.getBounds().topLeft(), QPointF(-50, -40));
    EXPECT_EQ(view.x(), 0);
}

TEST(ScreenAdaptationTest, TheDesignWidthDropsItsFraction) {
    PadFixHeightScreenAdaption adaptation;
    for (const auto& [device, width] : {std::pair(QSize(1920, 1200), 1228), {{2732, 2048}, 1024}}) {
        adaptation.adaptScreenion(device.width(), device.height());
        // The height is fixed at 768 and the width follows the device: 1920 * 768 / 1200 = 1228.8
        // becomes 1228, and 2732 * 768 / 2048 = 1024.5 becomes 1024.
        EXPECT_EQ(QSize(adaptation.designWidth(), adaptation.designHeight()), QSize(width, 768));
        EXPECT_EQ(adaptation.stageViewPort(), QRect({}, device));
    }
}
