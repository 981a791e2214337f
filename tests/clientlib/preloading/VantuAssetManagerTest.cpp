/*
 * Exercises the asset store and the helpers around it: what is released and when, which getters
 * throw and which only log, and how types, textures and pictures are chosen or made.
 * VantuAssetManagerTest gives each of its tests a fresh store of scale 1, and its add() files an
 * Item there under a name and a group. Releasing an Item throws, so the tests that replace or
 * remove one also require the store to get past a failing release. Switches such as LogColor and
 * ResUtil::useATFTexture outlive a test, so whoever changes one sets it back at the end.
 */
#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/preloading/AssetType.h"
#include "clientlib/preloading/CstSkeletontFactory.h"
#include "clientlib/preloading/GpuDisplayUtil.h"
#include "clientlib/preloading/TextureBuilder.h"
#include "clientlib/preloading/VantuAssetManager.h"
#include "clientlib/preloading/VideoPlayer.h"
#include "clientlib/utils/LogColor.h"
#include "clientlib/utils/ResUtil.h"
#include "runtime/base/Error.h"
#include "runtime/display/Image.h"
#include "runtime/display/Tween.h"
#include "runtime/text/StyleSheet.h"
#include "testing/Testing.h"

#include <QBuffer>
#include <QFile>

using namespace rt;
using namespace testing_support;
using testing::ElementsAre;

namespace {

class Item : public SharedObject {
public:
    // The flag is set before the throw, so a test can still see that a release was tried although
    // it failed.
    void dispose() override {
        isDisposed = true;
        throw Error("cannot be released");
    }
    bool isDisposed = false;
};

class VantuAssetManagerTest : public ScreenTest {
protected:
    std::shared_ptr<Item> add(const QString& name, const QString& group = {}) {
        const auto item = std::make_shared<Item>();
        store.addAsset(name, item, {}, group);
        return item;
    }
    // Turns the outcome of a call into text, so that throwing and returning calls fit into one
    // table. Only rt::Error is caught; another exception escapes and fails the test.
    template <class Call>
    static QString errorOf(const Call& call) {
        try {
            call();
        } catch (const Error& error) {
            return error.message();
        }
        return "no error";
    }

    VantuAssetManager store{1};
};

}  // namespace

// The same name in two groups means two entries, and the group left empty is the one logged as
// "null".
TEST_F(VantuAssetManagerTest, AReplacedObjectIsReleasedInItsOwnGroupOnly) {
    LogColor::setEnabled(false);
    LogCapture log;
    const auto first = add("a");
    const auto other = add("a", "g");
    // Filing the same object again must not release it, since the store goes on holding it; only
    // its source changes. Naming GROUP_DEFAULT reaches the same entry as leaving the group out.
    store.addAsset("a", first, "where.png", VantuAssetManager::GROUP_DEFAULT);
    EXPECT_FALSE(first->isDisposed);
    EXPECT_EQ(store.sourceOf("a"), "where.png");
    // A different object under the same name does release the old one. The error thrown by
    // Item::dispose must not come out of addAsset.
    add("a");
    EXPECT_TRUE(first->isDisposed);
    EXPECT_FALSE(other->isDisposed);
    EXPECT_THAT(log.lines, testing::IsSupersetOf({"debug: add asset a, on group null",
                                                  "debug: add asset a, on group g",
                                                  "debug: refresh asset a, on group null"}));
    LogColor::setEnabled(true);
}

TEST_F(VantuAssetManagerTest, GroupsGoAsAWhole) {
    const auto kept = add("kept");
    const auto a = add("a", "g");
    const auto b = add("b", "g");
    // With false as the last argument the entry goes but the object stays usable for whoever still
    // holds it.
    store.removeAsset("b", "g", false);
    EXPECT_FALSE(b->isDisposed);
    // Two assets are left, "kept" in the default group and "a" in "g"; their listing has four line
    // breaks.
    EXPECT_EQ(store.getAssetsInfo().count('\n'), 4);
    // An empty name must not be taken for the default group here: "kept" is still available
    // afterwards.
    store.removeGroup("");
    store.removeGroup("g");
    EXPECT_TRUE(a->isDisposed);
    EXPECT_FALSE(store.isAvailable("a", "g"));
    EXPECT_TRUE(store.isAvailable("kept"));
    // Disposing of the store releases what is left, even though that release throws, and from then
    // on textureBuilder() refuses to work.
    store.dispose();
    EXPECT_TRUE(kept->isDisposed);
    EXPECT_EQ(store.getAssetsInfo(), "");
    EXPECT_THROW(store.textureBuilder(), Error);
}

TEST_F(VantuAssetManagerTest, MissingAndOtherObjectsAreToldApart) {
    // From Warn upwards, so that the debug line written by add() does not get into the exact
    // comparison at the end.
    LogCapture log(LogLevel::Warn);
    add("other", "g");
    // Each getter is paired with its complaint about a missing "x". Six of them throw, each in its
    // own words, which are compared to the letter; getTexture and getBitmap return normally and
    // leave only a log line.
    const std::pair<std::function<void(QString)>, QString> cases[] = {
        {[&](QString name) { store.getAsset(name, "h"); },
         "Item not registered in library with the id: x, group:h"},
        {[&](QString name) { store.getTextureAtlas(name); },
         "TextureAtlas {x, group:null}was not found."},
        {[&](QString name) { store.getXML(name); }, "XML {x, group:null} was not found."},
        {[&](QString name) { store.getText(name, "g"); },
         "No JSON Object available for libraryName {x, group:g}"},
        {[&](QString name) { store.getSound(name, "g"); }, "Sound {x, group:g} was not found."},
        {[&](QString name) { store.getBitmapFont(name); },
         "Item not registered in library with the id: x, group:null"},
        {[&](QString name) { store.getTexture(name, "g"); }, "no error"},
        {[&](QString name) { store.getBitmap(name); }, "no error"},
    };
    for (const auto& [get, complaint] : cases) {
        EXPECT_EQ(errorOf([&] { get("x"); }), complaint);
        // An empty name is a mistake of the caller, so all eight getters throw, including the two
        // that merely log a missing asset.
        EXPECT_EQ(errorOf([&] { get(""); }), "Parameter {libraryName} cannot be null");
    }
    EXPECT_EQ(errorOf([&] { store.addAsset("a", nullptr); }), "Parameter {obj} cannot be null");
    // Here the name exists but holds an Item. Textures and atlases then come back null, while
    // fonts and byte arrays throw; a missing atlas, by contrast, throws.
    EXPECT_FALSE(store.getTexture("other", "g"));
    EXPECT_FALSE(store.getTextureAtlas("other", "g"));
    EXPECT_EQ(errorOf([&] { store.getBitmapFont("other", "g"); }),
              "BitmapFont {other} was not found.");
    EXPECT_NE(errorOf([&] { store.getByteArray("other", "g"); }), "no error");
    // Exactly two lines: neither the empty names nor the object of another type adds one.
    EXPECT_THAT(log.lines, ElementsAre("error: Texture {x, group:g} was not found",
                                       "error: Bitmap {x, group:null} was not found."));
}

TEST_F(VantuAssetManagerTest, ABuiltInSoundComesFirst) {
    QFile file(":/sound/constant.mp3");
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    // Cutting the file to 2100 bytes makes a sound shorter than the built-in one of the same name,
    // so the length tells which of the two getSound returned.
    const auto shorter = std::make_shared<Sound>(file.readAll().left(2100));
    store.addAsset("constant", shorter);
    store.addAsset("other", shorter);
    EXPECT_GT(store.getSound("constant")->length(), shorter->length());
    EXPECT_EQ(store.getSound("other"), shorter);
    // Unlike other assets, a sound keeps its data when it is removed, because it may still be
    // playing.
    store.removeAsset("other");
    EXPECT_GT(shorter->length(), 0) << "whoever plays it still needs it";
}

TEST_F(VantuAssetManagerTest, APictureOfAnArchiveComesNotBeforeItsTime) {
    QImage picture(3, 2, QImage::Format_ARGB32);
    picture.fill(Qt::red);
    QByteArray png;
    QBuffer buffer(&png);
    picture.save(&buffer, "PNG");
    // The second entry is no picture at all. Its callback must still come, with a null bitmap, or
    // a caller waiting for every file would wait forever.
    const auto zip = ZipArchive::fromBytes(zipOf({{"a.png", png}, {"b.png", "?"}}));
    std::map<QString, Bitmap::Ptr> received;
    for (const char* name : {"a.png", "b.png"})
        store.getBitmapFromZip(*zip, name, [&](const QString& file, const Bitmap::Ptr& bitmap) {
            received[file] = bitmap;
        });
    // A name that is not in the archive throws at once instead of reporting through the callback.
    EXPECT_THROW(store.getBitmapFromZip(*zip, "c.png", {}), Error);
    // Results are held back until the clock has moved by 100: at 99 there is none, at 100 both
    // have arrived.
    clock.advance(99);
    EXPECT_TRUE(received.empty());
    clock.advance(1);
    EXPECT_EQ(received.at("a.png")->image.size(), QSize(3, 2));
    EXPECT_FALSE(received.at("b.png"));
}

// 1536 / 1024 and 1152 / 768 are both 1.5, which is cut to 1 rather than rounded to 2. The screen
// has to exist before the manager, which is built without a scale and takes it from there.
TEST(VantuAssetManager, TakesTheScaleOfTheScreenWithoutItsFraction) {
    Screen screen(QSize(1536, 1152));
    screen.setStageSize(1024, 768);
    EXPECT_EQ(VantuAssetManager().scaleFactor, 1);
}

// With the switch off, "atf" in a type gives way to "png", and the prefix of a skeleton archive is
// dropped. Assets taken from a zip differ in one point: "atf_skeleton_zip" keeps its name there
// even with the switch off.
TEST(AssetFactory, AsksForCompressedTexturesOnlyWhileTheyAreOn) {
    const auto typeOf = [](const QString& type) {
        return AssetFactory::buildAsset("a", "", type)->fileType;
    };
    const auto typeInZip = [](const QString& type) {
        return AssetFactory::buildAssetFromZip("a", "zip", "", type)->fileType;
    };
    EXPECT_EQ(typeOf("xml|atf"), "xml|png");
    EXPECT_EQ(typeOf("atf_skeleton_zip"), "skeleton_zip");
    EXPECT_EQ(typeInZip("xml|atf"), "xml|png");
    EXPECT_EQ(typeInZip("atf_skeleton_zip"), "atf_skeleton_zip");
    ResUtil::useATFTexture = true;
    EXPECT_EQ(typeOf("xml|atf"), "xml|atf");
    EXPECT_EQ(typeOf("atf_skeleton_zip"), "atf_skeleton_zip");
    ResUtil::useATFTexture = false;
}

TEST(AssetType, KnowsExtensionsInAnyCase) {
    EXPECT_TRUE(AssetType::isTextFile("XML"));
    EXPECT_FALSE(AssetType::isTextFile("json"));
    EXPECT_TRUE(AssetType::isImageFile("PNG"));
    EXPECT_TRUE(AssetType::isSoundFile("Mp3"));
}

// The background is a bare texture filed under a reserved name, not an atlas. dispose(false)
// spares the textures of the atlases but still disposes of the background and forgets it.
TEST(CstSkeletontFactory, TakesItsBackgroundAlong) {
    CstSkeletontFactory factory;
    const auto background = Texture::fromColor(4, 4, 0xFF0000);
    const auto atlas = std::make_shared<TextureAtlas>(Texture::fromColor(4, 4, 0xFF0000));
    factory.addTextureAtlas(background, CstSkeletontFactory::SKELETON_BG_NAME);
    factory.addTextureAtlas(atlas, "cat");
    factory.dispose(false);
    EXPECT_TRUE(background->isDisposed());
    EXPECT_FALSE(factory.getTextureAtlas(CstSkeletontFactory::SKELETON_BG_NAME));
    EXPECT_FALSE(atlas->texture()->isDisposed());
}

// The results tell whether anything changed: adding twice or removing twice gives false the second
// time.
TEST_F(VantuAssetManagerTest, TheFrameClockTakesAnythingOnce) {
    const auto tween = std::make_shared<Tween>(screen.stage(), 1);
    EXPECT_TRUE(GpuDisplayUtil::addToJuggler(tween));
    EXPECT_FALSE(GpuDisplayUtil::addToJuggler(tween));
    EXPECT_TRUE(GpuDisplayUtil::removeFromJuggler(tween));
    EXPECT_FALSE(GpuDisplayUtil::removeFromJuggler(tween));
}

using GpuDisplayUtilTest = DrawingTest;

// The picture starts at the top left of the contents, not at the origin of the object. The two
// quads span x from 300 to 340 and y from 200 to 220, hence 40 by 20, and the far quad at (338,
// 218) ends in pixel (39, 19).
TEST_F(GpuDisplayUtilTest, APictureShowsTheWholeObjectWhereverItStands) {
    Sprite object;
    const auto red = std::make_shared<Quad>(20, 10, 0xFF0000);
    red->setPosition(300, 200);
    object.addChild(red);
    const auto far = std::make_shared<Quad>(2, 2, 0x00FF00);
    far->setPosition(338, 218);
    object.addChild(far);
    const QImage clear = GpuDisplayUtil::copyAsBitmapData(object);
    ASSERT_EQ(clear.size(), QSize(40, 20));
    EXPECT_EQ(clear.pixel(1, 1), qRgb(255, 0, 0));
    EXPECT_EQ(clear.pixel(39, 19), qRgb(0, 255, 0));
    // Pixel (30, 5) lies between the quads. It is transparent by default, and a grey of 204 when
    // transparency is declined.
    EXPECT_EQ(qAlpha(clear.pixel(30, 5)), 0);
    EXPECT_EQ(GpuDisplayUtil::copyAsBitmapData(object, false).pixel(30, 5), qRgb(204, 204, 204));
}

TEST_F(VantuAssetManagerTest, HandsOutStyleSheetsBitmapsAndVideos) {
    store.addAsset("css",
                   std::make_shared<StyleSheet>(
                       "h1, .Big { font-size: 30px; color: #102030 } h1 { font-weight: bold }"));
    // Both h1 rules add up, size and colour from the first and bold from the second. The class is
    // found in lower case although it was written ".Big", and it does not pick up the bold meant
    // for h1 alone.
    const TextFormat title = store.getStyleSheet("css")->formatOf("h1");
    EXPECT_EQ(std::tie(title.size, title.color, title.bold), std::tuple(30, 0x102030u, true));
    EXPECT_FALSE(store.getStyleSheet("css")->formatOf(".big").bold);
    // An asset of another type throws here, whereas a missing bitmap is only logged.
    EXPECT_THROW(store.getBitmap("css"), Error);
    EXPECT_THROW(store.getZip("css"), Error);

    store.addAsset("dot", std::make_shared<Bitmap>(QImage(2, 2, QImage::Format_ARGB32)));
    // Asking for a bitmap without smoothing must not alter the stored one, which is still smooth
    // on the next line.
    EXPECT_FALSE(store.getBitmap("dot", false, {}, true)->smoothing);
    EXPECT_TRUE(store.getAsset("dot").as<Bitmap>()->smoothing);

    // The player takes its source from the address given to addAsset and its metadata from
    // saveVideoMetaData. Saving metadata alone neither supplies XMP data nor counts the stream as
    // loaded.
    store.addAsset("film", std::make_shared<VideoStream>(), "film.mp4");
    store.saveVideoMetaData("film", 12);
    EXPECT_TRUE(store.getVideoXMPMetaData("film").isNone());
    EXPECT_FALSE(store.isVideoStreamLoaded("film"));
    EXPECT_EQ(store.getVideo("film")->source(), "film.mp4");
    EXPECT_EQ(store.getVideo("film")->metaData(), Value(12));
}
