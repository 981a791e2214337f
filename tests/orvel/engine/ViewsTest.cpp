/*
 * Checks the views around and inside the scenes: backgrounds, layers, pop-ups, components with
 * plugins, widgets and the page indicator. Most tests open a small book and look at what the
 * current scene or the app shows. Layers, the background sprite and a bundle with its own
 * component factory are built directly, without a book.
 */
#include "Book.h"
#include "orvel/plugins/behavior/WidgetBehaviorModuleMgrPlugin.h"
#include "orvel/plugins/view/PopupManagerPlugin.h"
#include "orvel/views/CustomPlumoView.h"
#include "orvel/views/PageIndicatorView.h"
#include "orvel/widgetBehaviors/WidgetViewBehavior.h"

using namespace orvel;

namespace {

using ViewsTest = BookTest;
using BackgroundTest = testing_support::DrawingTest;

// A view that can tell whether it has its plugins, both now and at the moment it was created.
struct Box : CustomPlumoView {
    bool hasPlugins() const {
        return mSoundManagerPlugin && mSceneViewPlugin && mViewAssetsBundlePlugin;
    }
    // Runs during creation, before a test can put the box on the stage, which is what tells the
    // lazy kind from the other.
    void onCreateComplete() override { hadPluginsAtOnce = hasPlugins(); }
    bool hadPluginsAtOnce = false;
};

}  // namespace

// Half of the spare width is rounded down on both sides of zero: (1365 - 1536) / 2 is -85.5 and
// becomes -86, and 170.5 beside a page 1024 wide becomes 170.
TEST_F(ViewsTest, APageIsCentredOnItsOwnBackgroundOrThatOfItsUnit) {
    screen.setStageSize(1365, 768);
    write({HOME, HOME, HOME});
    // The folder in front of the name is ignored when the picture is looked up. The sound on the
    // page after it cannot serve as a picture, so that page shows no background at all.
    page(2).set("exercise_bg", "x/cat.png.zip");
    page(3).set("exercise_bg", "cat.mp3");
    start();
    pupil.wait(300);
    const auto view = [&] {
        return scenes().curSceneEntity()->getPlugin<BackgroundSpriteViewPlugin>(VIEW_PLG)->b_view();
    };
    const auto picture = [&](const char* name) {
        return assetsOnShow().getDynamicAssetData<rt::Texture>(name);
    };

    EXPECT_EQ(view()->getChildByName("SceneContentView")->x(), 170);
    EXPECT_EQ(view()->backgroundRect(), QRectF(-86, 0, 1536, 768));
    EXPECT_EQ(view()->backgroundTexture(), picture("bg.png.zip"));
    goTo(1);
    EXPECT_EQ(view()->backgroundTexture(), picture("cat.png.zip"));
    goTo(2);
    EXPECT_FALSE(view()->backgroundVisible());
}

// A lazy box has neither its plugins nor its place from the layout until later; the other has both
// as soon as it is created. Removal with disposal takes the plugins from either.
TEST_F(ViewsTest, ALazyViewGetsItsPluginsOnTheStage) {
    open({THEMED});
    for (const bool isLazy : {true, false}) {
        // Registering "Box" again in the second round replaces the builder of the first.
        assetsOnShow().registerComponentBuilder(
            "Box", CustomPlumoViewFactory<Box>(scenes().curSceneEntity(), isLazy));
        const auto box = assetsOnShow().createComponentItemByName<Box>(THEMED, "box", isLazy);
        EXPECT_EQ(box->x(), isLazy ? 0 : 30);
        EXPECT_EQ(box->hadPluginsAtOnce, !isLazy);
        addToStage(box);
        EXPECT_TRUE(box->hasPlugins());
        box->removeFromParent(true);
        EXPECT_FALSE(box->hasPlugins());
    }
    EXPECT_TRUE(assetsOnShow().createComponentByName("CommonExitPanelUI"));
    // An unknown component gives null and does not throw.
    EXPECT_FALSE(assetsOnShow().createComponentByName("Nothing"));
}

// Layers are made when first asked for and sorted by index, not by the order of the requests;
// asking for 0 twice gives one layer.
TEST_F(ViewsTest, LayersLieInOrderAndLocksAreCounted) {
    const auto layers = std::make_shared<LayersViewPlugin>();
    for (const int index : {1009, 0, 3, 0})
        layers->getLayer(index);
    QStringList names;
    for (const auto& layer : layers->s_view()->children())
        names << layer->name();
    EXPECT_EQ(names.join(' '), "Layer-0 Layer-3 Layer-1009");

    QString touchable;
    // The view can be touched while the count is not above zero. After "0" clears it, the extra
    // "-" takes it to -1, so the next "+" merely brings it back to zero and the last one locks.
    for (const char step : std::string("++--++0-++")) {
        step == '+'   ? layers->lockView()
        : step == '-' ? layers->unLockView()
                      : layers->clearLockView();
        touchable += layers->view()->touchable() ? 'y' : 'n';
    }
    EXPECT_EQ(touchable, "nnnynnyyyn");
}

// The window is centred on 1024 by 768: (1024 - 301) / 2 is 361.5, rounded to 362. Adding it again
// does not move it, and a single removal takes it away although it was added twice.
TEST_F(ViewsTest, APopUpIsCentredAndStaysWhereItIs) {
    open({HOME});
    PopupManagerPlugin& popUps = plugin(POPUP_MANAGER);
    const auto window = std::make_shared<rt::Quad>(301, 200);
    popUps.addPopUp(PopUpViewConfig(window));
    popUps.addPopUp(PopUpViewConfig(window, 0, 0));
    EXPECT_EQ(window->getBounds(), QRectF(362, 284, 301, 200));
    popUps.removePopUp(window);
    EXPECT_FALSE(popUps.hasPopUp(window));
    EXPECT_THROW(popUps.addPopUp(PopUpViewConfig(nullptr)), rt::Error);
}

// One name may be used both for the app and for scenes, but not twice for the same place. A place
// that is not known, such as "Scene" with a capital, is refused by the constructor.
TEST_F(ViewsTest, WidgetsComeAndGoWithTheirRegistrationOrTheirScene) {
    using Widget = WidgetBehaviorModuleData;
    const auto kind = objutil::ClassRef<BehaviorPlugin>::of<WidgetViewBehavior>();
    // Decides for each scene whether it gets the widget; here just the second one does.
    const auto onSecond = [](const Widget&, const SceneData* scene) { return scene->index == 1; };
    open({HOME, HOME});
    WidgetBehaviorModuleMgrPlugin& widgets = plugin(WIDGET_BEHAVIOR_MGR);
    widgets.addWidgetBehaviorModule(std::make_shared<Widget>("w", "app", kind, 5));
    widgets.addWidgetBehaviorModule(std::make_shared<Widget>("w", "scene", kind, 0, onSecond));
    EXPECT_THROW(widgets.addWidgetBehaviorModule(std::make_shared<Widget>("w", "app", kind)),
                 rt::Error);
    EXPECT_THROW(Widget("w", "Scene", kind), rt::Error);

    EXPECT_EQ(app->appEntity()->getPlugin<WidgetViewBehavior>("w")->data.toInt(), 5);
    widgets.removeScheduleBehaviorModule("w", "app");
    EXPECT_FALSE(app->appEntity()->hasPlugin("w"));

    goTo(1);
    // This reference outlasts the move back to scene 0 because the scene just left stays in the
    // cache.
    const OrvelEntity& second = *scenes().curSceneEntity();
    EXPECT_TRUE(second.hasPlugin("w"));
    goTo(0);
    // The cached scene has lost its widget on being left, and the first scene is turned down by
    // the condition.
    EXPECT_FALSE(second.hasPlugin("w") || scenes().curSceneEntity()->hasPlugin("w"));
}

// The indicator belongs to a group, so it is hidden on HOME and on the report at index 4.
TEST_F(ViewsTest, TheIndicatorShowsThePageInItsGroupAndThoseThatAreFinished) {
    open({HOME, CHOICE, CHOICE, CHOICE});
    const auto indicator = scripted::Thing::of<PageIndicatorView>();
    EXPECT_FALSE(pupil.sees(indicator));
    goTo(1);
    scenes().curSceneData()->answer->isFinished = true;
    goTo(2);
    QString looks;
    // The frame of a dot tells its state: 0 for the page on show, 1 for an open one, 2 for a
    // finished one.
    for (const auto& dot : pupil.all(scripted::Thing::of<rt::MovieClip>().in(indicator)))
        looks += QStringList{"here ", "open ", "done "}.at(
            static_cast<rt::MovieClip&>(*dot).currentFrame());
    EXPECT_EQ(looks, "done here open ");
    goTo(4);
    EXPECT_FALSE(pupil.sees(indicator));
}

TEST_F(BackgroundTest, IsDrawnOnlyWithASizeAndFollowsIt) {
    const auto sprite = std::make_shared<BackgroundSprite>();
    sprite->setBackgroundColor(0xFF0000);
    sprite->setBackgroundVisible(true);
    sprite->addChild(std::make_shared<rt::Quad>(10, 10, 0x00FF00));
    addToStage(sprite);
    // Without a size the child is not drawn either, not just the background.
    EXPECT_NE(colorAt(5, 5), 0x00FF00u);
    sprite->setSize(100, 100);
    EXPECT_EQ(colorAt(5, 5), 0x00FF00u);
    // (150, 50) lies outside the first size of 100 by 100 and inside once the width is 200.
    EXPECT_NE(colorAt(150, 50), 0xFF0000u);
    sprite->setWidth(200);
    EXPECT_EQ(colorAt(150, 50), 0xFF0000u);
    EXPECT_THROW(sprite->setBackgroundTextureFillType("tile"), rt::ArgumentError);
}

// The lookup takes two steps: the factory's layout maps the component "a" to the type "Box", and
// the map given to the constructor supplies the builder for that type, which sets x to 7.
TEST_F(ViewsTest, ABundlePluginMayBringItsOwnFactory) {
    struct Own : ViewAssetsBundlePlugin {
        using ViewAssetsBundlePlugin::ViewAssetsBundlePlugin;
        std::unique_ptr<plumo::SUComponentFactory> createDefaultComponentFactory() const override {
            auto factory = std::make_unique<plumo::SUComponentFactory>();
            factory->parseCfg(
                rt::XmlElement::parse(R"(<root><component name="a" type="Box"/></root>)"));
            return factory;
        }
    };
    Own assets({{"Box", plumo::ObjectFactory<rt::Sprite>([](rt::Sprite& box) { box.setX(7); })}});
    const auto built = assets.createComponentByName("a");
    ASSERT_TRUE(built);
    EXPECT_EQ(built->x(), 7);
}
