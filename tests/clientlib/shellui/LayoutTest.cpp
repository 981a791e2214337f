/*
 * Builds views from small XML layouts through the factory and checks what comes out: place and
 * look, lookup by name, references between components, life cycle, measuring, error messages and
 * resource lists. A test either passes one item straight to build, or loads named components with
 * parseCfg and creates them by name. Faulty input is expected to cost no more than the part it
 * concerns, so several tests capture the log and also check that the rest was built.
 */
#include "clientlib/shellui/KitTest.h"
#include "clientlib/shellui/UIXMLParser.h"
#include "clientlib/shellui/pictures/SUSImage.h"
#include "clientlib/shellui/scrolling/SUFScrollContainer.h"
#include "clientlib/shellui/texts/SUSTextField.h"
#include "clientlib/utils/ResUtil.h"

using namespace shellui;
using testing::ElementsAre;
using testing::HasSubstr;
using testing_support::LogCapture;

namespace {

QString placeOf(const rt::DisplayObject& view) {
    return QString("%1,%2 %3x%4").arg(view.x()).arg(view.y()).arg(view.width()).arg(view.height());
}

/// Writes down what happens to it.
class Diary : public SUContainer {
public:
    // Shared by all diaries and kept from one test to the next, so a test has to clear it before
    // it builds or disposes anything it wants to read about.
    static inline std::vector<std::string> lines;
    void onCreateComplete() override {
        // A parent at this moment would mean that the view was added before it was complete.
        lines.push_back((getUIName() + (parent() ? " is inside" : " is complete")).toStdString());
    }
    void dispose() override {
        // The flag is read before the base class disposes the view, so a second dispose writes
        // nothing.
        if (!isDisposed()) lines.push_back((getUIName() + " is gone").toStdString());
        SUContainer::dispose();
    }
};

}  // namespace

// Sizes are settled before places: a width of 201 gives x = (1024 - 201) / 2 = 411.5, rounded to
// 412. Halves in x and y round upwards, so 2.5 becomes 3 and -2.5 becomes -2. Percentages refer to
// the screen: 3% of 768 is 23.04, so y is 23. A formula in width, an unreadable number and a scale
// of 0 are passed over, leaving the default.
TEST_F(KitTest, PlacesAView) {
    // A picture of 20 x 20 on a screen of 1024 x 768.
    const std::pair<const char*, const char*> cases[] = {
        {"", "0,0 20x20"},
        {"x='2.5' y='-2.5'", "3,-2 20x20"},
        {"x='50%' y='3%'", "512,23 20x20"},
        {"width='50%' height='30'", "0,0 512x30"},
        {"width='201' x='${(W-w)/2}' y='${(H-h)/2+20}'", "412,394 201x20"},
        {"width='${W}' x='oops' y='${1+}'", "0,0 20x20"},
        {"scaleX='2' scaleY='0' x='${scaleX*10}'", "20,0 40x20"},
        {"fitscreen='x' x='5'", "5,0 1024x20"},
        {"scaleX='2' fitscreen='xy'", "0,0 1024x768"},
        {"width='101.5' hgravity='center' vgravity='bottom' x='7'", "461,748 101.5x20"},
        {"width='2001' hgravity='center'", "-489,0 2001x20"},
        {"hgravity='right' halign='right'", "984,0 20x20"},
        {"width='99.9' x='100' halign='center' valign='bottom'", "51,-20 99.9x20"},
        {"x='9' hgravity='middle' halign='middle'", "9,0 20x20"},
    };
    for (const auto& [attributes, place] : cases) {
        SCOPED_TRACE(attributes);
        // Gravity replaces x: at a width of 101.5 it gives 922.5 / 2 = 461.25, so 461, and at 2001
        // it gives -488.5, here -489. Alignment then shifts the view by its own size: right
        // gravity gives 1024 - 20 = 1004, and right alignment 984. Centring 99.9 on x = 100 gives
        // 50.05, which comes out as 51. The unknown word "middle" changes nothing.
        const auto view =
            build("<item type='Image' texture_args='a:t1' " + QByteArray(attributes) + "/>");
        EXPECT_EQ(placeOf(*view), place);
    }
}

TEST_F(KitTest, SetsTheLookOfAView) {
    const auto view = build(
        "<item type='Image' texture_args='a:t1' pivotX='4px' alpha='0.5' "
        "blendmode='none' touchable='yes'/>");
    EXPECT_EQ(view->pivotX(), 4);
    EXPECT_EQ(view->alpha(), 0.5);
    EXPECT_EQ(view->blendMode(), "none");
    EXPECT_FALSE(view->touchable());
    // Alpha is limited to 1.
    EXPECT_EQ(build("<item alpha='1.5'/>")->alpha(), 1);
}

// Attribute names are case-sensitive: "autoshow" has no effect, so that item is shown, while
// "autoShow" with the misspelt "fales" hides its item.
TEST_F(KitTest, FindsPartsByNameShownOrHidden) {
    const auto view = build<SUContainer>(R"(
        <component name="list" type="UISprite">
          <payload name="baseH" dataStr="290"/>
          <item name="shown" autoshow="false"><item name="inner"/></item>
          <item name="hidden" autoShow="fales" x="30"/>
          <item name="twin" x="1"/>
          <item name="twin" x="2"/>
        </component>)");
    EXPECT_EQ(view->getUIName(), "list");
    EXPECT_EQ(view->getPayload("baseH"), "290");
    EXPECT_TRUE(view->getPayload("other").isNull());
    // The shown item and both twins; the hidden one is built and can be found, but is not a child.
    EXPECT_EQ(view->numChildren(), 3);

    EXPECT_EQ(view->getItem("shown")->parent(), view.get());
    EXPECT_EQ(view->getItem("hidden")->parent(), nullptr);
    EXPECT_EQ(view->getItem("hidden")->x(), 30);
    // Of two items with the same name, the later one is found.
    EXPECT_EQ(view->getItem("twin")->x(), 2);
    // The search does not go below the direct items, so "inner" has to be asked of "shown".
    EXPECT_EQ(view->getItem("inner"), nullptr);
    EXPECT_TRUE(view->getItem<SUContainer>("shown")->getItem("inner"));
}

TEST_F(KitTest, AReferenceTakesTheDefinitionWithTheItemsOwnAttributes) {
    factory.parseCfg(rt::XmlElement::parse(R"(
        <root>
          <component name="selectCourse" type="Diary" autoShow="true" x="5" y="6">
            <payload name="baseH" dataStr="290"/><item name="star"/>
          </component>
          <component name="page">
            <item name="selectCourseView" typeref="selectCourse" autoShow="false" x="7"/>
            <item name="lost" typeref="nothing"/>
            <item name="last"/>
          </component>
        </root>)"));
    // Registered after the layout was parsed, which works because the type is looked up when a
    // component is created.
    factory.registerComponentBuilder<Diary>("Diary");
    const LogCapture log;
    const auto page = factory.createComponetByName<SUContainer>("page");
    const auto view = page->getItem<Diary>("selectCourseView");
    ASSERT_TRUE(view);
    EXPECT_EQ(view->getUIName(), "selectCourseView");
    EXPECT_EQ(view->getPayload("baseH"), "290");
    EXPECT_TRUE(view->getItem("star"));
    // x = 7 comes from the item and overrides the 5 of the definition; y = 6 is inherited, as the
    // item has none.
    EXPECT_EQ(QPointF(view->x(), view->y()), QPointF(7, 6));
    EXPECT_EQ(view->parent(), nullptr);

    EXPECT_FALSE(page->getItem("lost"));
    // An unresolved reference costs only its own item; the next one is still built.
    EXPECT_TRUE(page->getItem("last"));
    EXPECT_EQ(factory.createComponetByName("nothing"), nullptr);
    EXPECT_THAT(log.lines, ElementsAre("error: there is no component[nothing]",
                                       "error: there is no component[nothing]"));
}

TEST_F(KitTest, ATreeIsCompletedAndDisposedFromTheInside) {
    factory.registerComponentBuilder<Diary>("Diary");
    factory.registerComponentBuilder<SUFScrollContainer>("Scroll");
    Diary::lines.clear();
    const auto screenView = build<Diary>(R"(
        <item name="screen" type="Diary">
          <item name="panel" type="Diary"><item name="button" type="Diary"/></item>
          <item name="list" type="Scroll">
            <item name="entry" type="Diary"/><item name="spare" type="Diary" autoShow="false"/>
          </item>
        </item>)");
    // The scroll container is no Diary and writes nothing. Its hidden item is completed like the
    // shown one.
    EXPECT_THAT(Diary::lines,
                ElementsAre("button is complete", "panel is complete", "entry is complete",
                            "spare is complete", "screen is complete"));
    const auto list = screenView->getItem<SUFScrollContainer>("list");
    EXPECT_EQ(list->numItems(), 1);
    addToStage(screenView);
    Diary::lines.clear();
    list->dispose();
    // The container also disposes of the hidden item, which no display list holds. The order of
    // the two is left open.
    EXPECT_THAT(Diary::lines, testing::UnorderedElementsAre("entry is gone", "spare is gone"));
    EXPECT_FALSE(screenView->getItem("list"));

    Diary::lines.clear();
    screenView->dispose();
    screenView->dispose();
    // Screen, panel and button, once each: the list's items went before, and the second dispose
    // adds nothing.
    EXPECT_EQ(Diary::lines.size(), 3U);
    EXPECT_EQ(screen.stage()->numChildren(), 0);
}

TEST_F(KitTest, AViewThatOnlyTheScreenHoldsCanBeDisposed) {
    factory.registerComponentBuilder<SUFScrollContainer>("Scroll");
    for (const char* item : {"<item type='SUContainer'/>", "<item type='Scroll'/>"}) {
        addToStage(build(item));
        // A raw pointer on purpose: a shared one would keep the view alive. Leaving the stage can
        // drop the last reference while dispose is still running, and the view has to survive
        // until it returns. It must not be used afterwards.
        rt::DisplayObject* const view = screen.stage()->getChildAt(0).get();
        view->dispose();
        EXPECT_EQ(screen.stage()->numChildren(), 0);
    }
}

TEST_F(KitTest, PartsCanBeGraftedAndRemoved) {
    const auto view = build<SUContainer>("<item name='view'/>");
    const auto separate =
        factory.createComponentStructrue(rt::XmlElement::parse("<item name='graft'/>"));
    // Grafting the node makes the view both findable by name and a child of the container.
    view->vo()->addSubSUObject(separate.node);
    EXPECT_EQ(view->getItem("graft"), separate.view);
    EXPECT_EQ(separate.view->parent(), view.get());

    EXPECT_FALSE(view->vo()->removeSubSUObject("other"));
    EXPECT_TRUE(view->vo()->removeSubSUObject("graft"));
    // Removing a part also disposes of it; it can still be asked because "separate" holds a
    // reference.
    EXPECT_TRUE(separate.view->isDisposed());
    EXPECT_EQ(view->numChildren(), 0);
}

TEST_F(KitTest, AContainerMeasuresWhatBelongsToItsLayout) {
    const QByteArray far =
        "<item type='Image' texture_args='a:t1' x='500' includeInLayout='false'/>";
    const QByteArray near = "<item type='Image' texture_args='a:t1'/>";
    const QByteArray alwaysCounted[] = {
        "<item type='Scale9Image' texture_args='a:t1' x='80' "
        "scale9_rect='8,8,4,4' includeInLayout='false'/>",
        "<item type='PixelMaskDisplayObject' texture_args='a:t1,a:t1' x='80' "
        "includeInLayout='false'/>",
    };
    // A lone child is measured even with includeInLayout='false', and its x of 500 does not add to
    // the width.
    EXPECT_EQ(build("<item>" + far + "</item>")->width(), 20);
    EXPECT_EQ(build("<item>" + near + far + "</item>")->width(), 20);
    // These two types count despite the flag: x = 80 plus a width of 20 makes 100, while the plain
    // image at 500 stays out.
    for (const QByteArray& item : alwaysCounted)
        EXPECT_EQ(build("<item>" + near + far + item + "</item>")->width(), 100);
    // With several children of which none belongs to the layout, the width is 0, unlike with a
    // single one.
    EXPECT_EQ(build("<item>" + far + far + "</item>")->width(), 0);
}

TEST_F(KitTest, ReportsWhatIsNotRegistered) {
    const LogCapture log(rt::LogLevel::Info);
    factory.registerAssets("complete", std::make_shared<rt::Bytes>());
    EXPECT_TRUE(build<SUSImage>("<item type='Image' texture_args='b:x' width='60'/>"));
    EXPECT_TRUE(build("<item type='SkeletonMovie' skeleton_args='icon:3'/>"));
    // Four entries give three results with a null in the middle, so positions in the result need
    // not match those in the list.
    const auto textures = UIHelper::getTextureArrFromFactoryByCfg("a:t1,a,a:x,a:t2", factory);
    EXPECT_THAT(textures, ElementsAre(testing::NotNull(), nullptr, testing::NotNull()));
    EXPECT_THAT(log.lines,
                ElementsAre("info: not support this type assets: complete",
                            "error: error on get texture[x] in textureAtlas[b]: ",
                            "error: error on get armature[armatures/skeleton_movie_3] in "
                            "skeletonFactory[icon]: ",
                            "error: texture is null:a,x"));
    factory.clear();
    // After clear the factory must still build; the cast inside build would return null for
    // anything but an SUContainer.
    EXPECT_TRUE(build<SUContainer>("<item type='Image'/>"));
}

TEST_F(KitTest, ListsTheResourcesOfALayout) {
    ResUtil::setTextureBaseUrlPattern("textures/{scale}");
    ResUtil::setSkeletonBaseUrlPattern("skeleton/{scale}");
    ResUtil::setSoundBaseUrlPattern("sound");
    ResUtil::setScaleFactor(1);
    const auto layout = rt::XmlElement::parse(R"(
        <root>
          <resource name="common" path="common/common" group="group_common"/>
          <resource name="icon" path="icon.zip" type="skeleton_zip"/>
          <resource name="done" path="complete" type="mp3"/>
          <resource name="film" path="film" type="avi"/>
        </root>)");
    const auto list = [&](const QString& filter, const QString& group, const QString& prefix) {
        std::vector<std::string> found;
        for (const auto& asset : UIXMLParser::parseResources(layout, filter, group, prefix))
            found.push_back((asset->libraryName + " " + asset->fileType + " " + asset->group + " " +
                             asset->source)
                                .toStdString());
        return found;
    };
    const LogCapture log;
    EXPECT_THAT(list({}, {}, "p/"),
                ElementsAre("common xml|png group_common p/textures/1x/common/common",
                            "icon skeleton_zip group_default p/skeleton/1x/icon.zip",
                            "done mp3 group_default p/sound/complete.mp3"));
    // Checked before the next unfiltered call, which would report the film again. An entry of
    // unknown type is left out of the list.
    EXPECT_THAT(log.lines, ElementsAre("error: not sppurt type for: avi, film"));
    // The first argument selects by the group written in the layout. The second takes the place of
    // "group_default" for entries that name no group, as the icon at index 1 shows.
    EXPECT_THAT(list("group_common", "group_lobby", {}), ElementsAre(HasSubstr("common")));
    EXPECT_THAT(list({}, "group_lobby", {})[1], HasSubstr("group_lobby"));
}

// The hen holds an egg whose inner part holds a hen again. Building stops at that second hen,
// which is left out. Using the egg twice side by side is no circle, so both are built and each
// reports its own hen.
TEST_F(KitTest, APartThatLeadsBackToItsComponentIsLeftOut) {
    factory.parseCfg(rt::XmlElement::parse(R"(<root>
        <component name='hen'>
          <item name='egg' typeref='egg'/><item name='twin' typeref='egg'/>
        </component>
        <component name='egg'>
          <item name='inside'><item name='hen' typeref='hen'/></item>
        </component>
        <component name='mirror' typeref='mirror'/></root>)"));
    const LogCapture log(rt::LogLevel::Error);
    const auto hen = factory.createComponetByName<SUContainer>("hen");
    for (const QString egg : {"egg", "twin"})
        EXPECT_EQ(hen->getItem<SUContainer>(egg)->getItem<SUContainer>("inside")->numChildren(), 0);
    EXPECT_EQ(log.lines, QStringList(2, "error: component[hen] contains itself"));
    EXPECT_FALSE(factory.createComponetByName("mirror"));
    EXPECT_TRUE(factory.createComponetItemByName("egg", "inside"));
}
