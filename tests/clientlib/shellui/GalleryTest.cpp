/*
 * Takes the gallery layout through the whole path of the app: read the XML, load its resources
 * into the store, register them with the factory, build the view and put it on the stage. One test
 * then walks layout and view side by side and checks the class of each listed component; the other
 * compares pixels of a snapshot. GalleryTest does the entire set-up in its constructor, so both
 * tests start from a finished gallery.
 */
#include "clientlib/preloading/VantuPreloader.h"
#include "clientlib/shellui/Gallery.h"
#include "clientlib/shellui/UIHelper.h"
#include "clientlib/shellui/UIXMLParser.h"
#include "clientlib/shellui/bars/SUMaskProgressBar.h"
#include "clientlib/shellui/bars/SUPageIndexBar.h"
#include "clientlib/shellui/bars/SUProgressBar.h"
#include "clientlib/shellui/buttons/SUFCheck.h"
#include "clientlib/shellui/buttons/SUSButton.h"
#include "clientlib/shellui/buttons/SUTabBar.h"
#include "clientlib/shellui/pictures/SUFScale3Image.h"
#include "clientlib/shellui/pictures/SUFScale9Image.h"
#include "clientlib/shellui/pictures/SUPixelMaskDisplayObejct.h"
#include "clientlib/shellui/pictures/SUSImage.h"
#include "clientlib/shellui/pictures/SUSMovieClip.h"
#include "clientlib/shellui/pictures/SUSkeletonMovie.h"
#include "clientlib/shellui/scrolling/SUFScrollContainer.h"
#include "clientlib/shellui/texts/SUATextField.h"
#include "clientlib/shellui/texts/SUFLabel.h"
#include "clientlib/shellui/texts/SUFScrollText.h"
#include "clientlib/shellui/texts/SUFTextFieldTextRenderer.h"
#include "clientlib/shellui/texts/SUFTextInput.h"
#include "clientlib/shellui/texts/SUSNumberLabel.h"
#include "clientlib/shellui/texts/SUSTextField.h"
#include "clientlib/utils/ResUtil.h"
#include "runtime/base/Directories.h"
#include "testing/Testing.h"

#include <QFile>

#include <set>

using namespace shellui;
using namespace testing_support;

namespace {

// Compares the exact class. A dynamic_cast would also accept a subclass, and so miss a builder
// that makes the wrong one of two related types.
template <class T>
bool is(const rt::DisplayObject& view) {
    return typeid(view) == typeid(T);
}

// Maps the type attribute of an item to the class that must be built for it. A type added to the
// gallery is checked only once it has an entry here.
const std::map<QString, bool (*)(const rt::DisplayObject&)> types = {
    {"IconBar", is<SUIconBar>},
    {"PageIndexBar", is<SUPageIndexBar>},
    {"MaskProgressBar", is<SUMaskProgressBar>},
    {"ProgressBar", is<SUProgressBar>},
    {"SBitmapText", is<SUSTextField>},
    {"Image", is<SUSImage>},
    {"SkeletonMovie", is<SUSkeletonMovie>},
    {"STabBar", is<SUTabBar>},
    {"TextInput", is<SUFTextInput>},
    {"STLButton", is<SUSButton>},
    {"SUContainer", is<SUContainer>},
    {"SUFScrollText", is<SUFScrollText>},
    {"SUFTextRenderer", is<SUFTextFieldTextRenderer>},
    {"Label", is<SUFLabel>},
    {"Scale9Image", is<SUFScale9Image>},
    {"Scale3Image", is<SUFScale3Image>},
    {"MovieClip", is<SUSMovieClip>},
    {"CheckButton", is<SUFCheck>},
    {"PixelMaskDisplayObject", is<SUPixelMaskDisplayObejct>},
    {"NumberLabel", is<SUSNumberLabel>},
    {"SUFScrollContainer", is<SUFScrollContainer>},
    {"SUATextField", is<SUATextField>},
};

}  // namespace

/// The gallery as the app shows it: loaded, built and drawn.
class GalleryTest : public DrawingTest {
protected:
    GalleryTest() {
        VantuAssetManager::RegisterExtendWorkers();
        // The directories and address patterns come first, since the layout is opened through
        // localFile and the resources are located by the patterns.
        rt::setDirectories(APP_FILES, {});
        ResUtil::setTextureBaseUrlPattern("textures/{scale}");
        ResUtil::setSkeletonBaseUrlPattern("skeleton/{scale}");
        ResUtil::setSoundBaseUrlPattern("sound");
        ResUtil::setScaleFactor(1);
        UIHelper::screenWidth = 1024;
        UIHelper::screenHeight = 768;

        QFile file(rt::localFile("ui_cfg/gallery_cfg.xml"));
        // A fatal assertion cannot be used in a constructor, so a missing layout throws, which
        // GoogleTest reports as a failure.
        if (!file.open(QIODevice::ReadOnly)) throw std::runtime_error("there is no gallery");
        layout = rt::XmlElement::parse(file.readAll());
        const auto resources = UIXMLParser::parseResources(layout);
        // The loading has to be complete before the factory is given the resources and the gallery
        // is built from them.
        load(resources);
        UIHelper::registerUIRes(&factory, store.get(), layout, resources);
        gallery = createGallery(factory);
        addToStage(gallery);
    }
    // The directories are shared by the whole process and would otherwise remain for the tests
    // that follow.
    ~GalleryTest() override { rt::setDirectories({}, {}); }

    void load(const std::vector<rt::Asset::Ptr>& resources) {
        bool isComplete = false;
        const auto preloader = std::make_shared<VantuPreloader>(store);
        preloader->on("complete", life, [&] { isComplete = true; });
        preloader->add(resources);
        preloader->start();
        // Each look at the flag also moves the test clock by 100, so that steps of the loader
        // waiting for that clock can go on. If loading does not finish, the expectation fails, but
        // the set-up continues.
        EXPECT_TRUE(waitUntil([&] {
            clock.advance(100);
            return isComplete;
        }));
    }

    /// Compares the items with their views, and notes the types that were met.
    void compare(const rt::XmlElement& item, const ISUContainer& view) {
        for (const auto& part : item.childrenNamed("item")) {
            const auto found = view.getItem(part->attribute("name"));
            // A missing view ends the comparison at this level only; the levels above go on with
            // their next item.
            ASSERT_TRUE(found) << part->attribute("name");
            const QString type = part->attribute("type");
            if (const auto expected = types.find(type); expected != types.end()) {
                EXPECT_TRUE(expected->second(*found)) << part->attribute("name");
                seen.insert(type);
            }
            // Names are looked up within their own container, so nested items are compared against
            // the inner view. Items inside a component that is no ISUContainer are not visited.
            if (const auto* inner = dynamic_cast<const ISUContainer*>(found.get()))
                compare(*part, *inner);
        }
    }

    rt::XmlElement::Ptr layout;
    // Members are destroyed from the last to the first. The store stands before the factory and
    // the gallery so that it outlives both, as registerUIRes was given a bare pointer to it.
    VantuAssetManager::Ptr store = std::make_shared<VantuAssetManager>(1);
    SUComponentFactory factory;
    SUContainer::Ptr gallery;
    std::set<QString> seen;
    rt::Lifetime life;
};

TEST_F(GalleryTest, ShowsEveryTypeOfComponent) {
    compare(*factory.getComponentDefinition("gallery"), *gallery);
    // Only types from the table get into the set, and each counts once, so equal sizes mean that
    // every entry was met in the gallery.
    EXPECT_EQ(seen.size(), types.size());
}

TEST_F(GalleryTest, DrawsItsComponents) {
    clock.advance(500);
    const QImage picture = screen.snapshot();
    constexpr QRgb sun = 0xFFFFCF56, plum = 0xFFA98BE0, cream = 0xFFFFF9EC;
    struct {
        const char* what;
        QPoint point;
        QRgb color;
    } const cases[] = {
        {"a masked bar at 70 %", {500, 146}, sun},      {"and its empty end", {620, 146}, plum},
        {"a cropped bar at 40 %", {470, 188}, sun},     {"and its empty end", {520, 188}, plum},
        {"a reversed bar at 25 %", {620, 230}, sun},    {"and its empty end", {560, 230}, plum},
        {"around a masked picture", {312, 128}, cream},
    };
    for (const auto& [what, point, color] : cases)
        EXPECT_EQ(QColor(picture.pixel(point)).name(), QColor(color).name()) << what;
}
