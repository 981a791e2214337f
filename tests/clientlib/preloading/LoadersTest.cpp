/*
 * Loads generated pictures, atlases, fonts, particles and packed skeletons through the preloader
 * and checks what the store then holds. The helpers at the top build the files in memory; a local
 * server delivers them, or a test writes them to the application directory. load queues the
 * assets, polls until the preloader is complete and returns the events in their order, while the
 * objects are fetched from the store by name and group. One store serves all loads of a test, so a
 * test that loads a name several times in turn removes the group first or marks the asset as
 * overwriting.
 */
#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/preloading/AssetType.h"
#include "clientlib/preloading/AtfFile.h"
#include "clientlib/preloading/GpuDisplayUtil.h"
#include "clientlib/preloading/SkeletonWorkers.h"
#include "clientlib/preloading/VantuPreloader.h"
#include "runtime/base/Device.h"
#include "runtime/base/Directories.h"
#include "runtime/display/Image.h"
#include "runtime/display/ParticleSystem.h"
#include "testing/LocalServer.h"
#include "testing/Testing.h"

#include <QBuffer>
#include <QFile>
#include <QOpenGLContext>
#include <QSslConfiguration>

using namespace rt;
using namespace testing_support;
using testing::ElementsAre;
using testing::HasSubstr;
using Fault = LocalAnswer::Fault;

namespace {

using Members = std::vector<std::pair<QString, QByteArray>>;

// One region of 10 by 6 pixels in the 20 by 12 picture; the widths in later tests derive from
// these sizes.
const QByteArray atlasXml =
    "<TextureAtlas><SubTexture name='dot' x='0' y='0' width='10' height='6'/></TextureAtlas>";
const QByteArray fontXml =
    "<font><info face='f' size='8'/><common lineHeight='9'/>"
    "<chars><char id='48' width='4' height='4' xadvance='5'/></chars></font>";
const QByteArray particleXml = "<particles perSecond='5'><life value='1'/></particles>";
const QByteArray skeletonXml =
    "<skeleton name='cat'><armature name='cat'><bone name='body'/>"
    "<slot bone='body'><picture name='dot'/></slot></armature></skeleton>";

QImage picture(int width = 20, int height = 12) {
    QImage image(width, height, QImage::Format_ARGB32);
    image.fill(qRgb(200, 40, 40));
    return image;
}

QByteArray png(const QImage& image = picture()) {
    QBuffer file;
    image.save(&file, "PNG");
    return file.data();
}

QByteArray atf(int levels = 4) {
    return AtfFile{picture(), levels}.toBytes();
}

/// A skeleton with everything that any type looks for, but for what the changes replace; a null
/// content leaves the member out.
QByteArray skeletonZip(const Members& changes = {}) {
    Members members = {
        {"skeleton.xml", skeletonXml}, {"texture.xml", atlasXml}, {"texture.png", png()},
        {"texture.atf", atf()},        {"bg.png", png()},         {"bg.atf", atf()},
        {"background.png", png()}};
    for (const auto& [name, content] : changes)
        for (auto& member : members)
            if (member.first == name) member.second = content;
    // Only null content removes a member; an empty but non-null one would stay as an empty file.
    std::erase_if(members, [](const auto& member) { return member.second.isNull(); });
    return zipOf(members);
}

class LoadersTest : public DrawingTest {
protected:
    LoadersTest() { VantuAssetManager::RegisterExtendWorkers(); }

    // The type serves as library name too, so results are looked up in the store under their type.
    Asset::Ptr asset(const QString& path, const QString& type) const {
        return std::make_shared<Asset>(server.url(path), type, type, "group");
    }

    /// What became of the assets, as "assetError name: reason".
    std::vector<std::string> load(const std::vector<Asset::Ptr>& assets) {
        std::vector<std::string> events;
        bool isComplete = false;
        const auto preloader = std::make_shared<VantuPreloader>(store);
        for (const char* type : {"assetComplete", "assetError"})
            preloader->on(type, life, [&](const AssetEvent& about) {
                events.push_back((about.type() + " " + about.asset->libraryName + ": " + about.text)
                                     .toStdString());
            });
        preloader->on("complete", life, [&] { isComplete = true; });
        preloader->add(assets);
        preloader->start();
        EXPECT_TRUE(waitUntil([&] {
            // Each poll moves the manual clock by msPerStep. With the default of 0 no time passes,
            // so a timeout or a retry needs a test that sets it.
            clock.advance(msPerStep);
            return isComplete;
        }));
        return events;
    }

    template <class T>
    std::shared_ptr<T> stored(const QString& name) const {
        return store->getAsset(name, "group").as<T>();
    }
    static std::shared_ptr<Texture> background(const SkeletonFactory& factory) {
        return std::dynamic_pointer_cast<Texture>(
            factory.getTextureAtlas(CstSkeletontFactory::SKELETON_BG_NAME));
    }

    LocalServer server;
    qint64 msPerStep = 0;  // that pass while assets load
    VantuAssetManager::Ptr store = std::make_shared<VantuAssetManager>(2);
    Lifetime life;
};

}  // namespace

TEST_F(LoadersTest, EveryTypeGivesItsOwnKindOfObject) {
    const QSslConfiguration system = QSslConfiguration::defaultConfiguration();
    trustCertificates(LocalServer::authorityFile());
    LocalServer secure(LocalServer::Scheme::Https);
    const QByteArray zip = skeletonZip();
    // The second round repeats everything over TLS, which needs the authority trusted above; the
    // process-wide defaults are restored after the loop.
    for (LocalServer* place : {&server, &secure}) {
        place->on("/a.xml", {atlasXml});
        place->on("/a.png", {png()});
        place->on("/a.atf", {atf()});
        place->on("/a.fnt", {fontXml});
        place->on("/a.pex", {particleXml});
        place->on("/a.zip", {zip});
        std::vector<Asset::Ptr> assets;
        for (const char* type : {"xml|png", "xml|atf", "fnt|png", "pex|png"})
            assets.push_back(std::make_shared<Asset>(place->url("/a?v=2"), type, type, "group"));
        for (const char* type : {"skeleton_zip", "atf_skeleton_zip", "png_skeleton_zip",
                                 "skeleton_movie", "movie", "binary"})
            assets.push_back(std::make_shared<Asset>(place->url("/a.zip"), type, type, "group"));
        assets.push_back(
            std::make_shared<Asset>(place->url("/a.png"), "png", "texture_png", "group"));
        for (const std::string& event : load(assets))
            EXPECT_THAT(event, testing::StartsWith("assetComplete"));

        // Each half of the type becomes an extension placed before the query: /a?v=2 is fetched as
        // /a.xml?v=2 and /a.png?v=2. The server records path and query without the question mark.
        EXPECT_EQ(place->requests[0].path + place->requests[0].query, "/a.xmlv=2");
        EXPECT_EQ(place->requests[1].path + place->requests[1].query, "/a.pngv=2");
        // The store was created with 2: a region of 10 pixels measures 5 in the PNG atlas, and
        // font size 8 becomes 4. The ATF atlas keeps 10.
        EXPECT_EQ(store->getTextureAtlas("xml|png", "group")->getTexture("dot")->width(), 5);
        EXPECT_EQ(store->getTextureAtlas("xml|atf", "group")->getTexture("dot")->width(), 10);
        EXPECT_EQ(store->getBitmapFont("fnt|png", "group")->size(), 4);
        EXPECT_TRUE(stored<ParticleSystem>("pex|png"));
        for (const char* type : {"skeleton_zip", "atf_skeleton_zip"}) {
            const auto factory = stored<CstSkeletontFactory>(type);
            EXPECT_EQ(factory->buildArmature("cat")->display()->width(), 10) << type;
            EXPECT_EQ(background(*factory)->width(), 10) << type;
        }
        const auto result = stored<PNGSkeletonWorkResult>("png_skeleton_zip");
        EXPECT_EQ(result->background->image.size(), QSize(20, 12));
        EXPECT_TRUE(result->skeletonFactory->buildArmature("cat"));
        EXPECT_TRUE(stored<SkeletonFactory>("skeleton_movie")->buildArmature("cat"));
        EXPECT_TRUE(store->getLoadedMovie("movie", "group")->buildArmature("cat"));
        EXPECT_EQ(store->getByteArray("binary", "group"), zip);
        EXPECT_EQ(store->getTexture("png", "group")->width(), 10);
        EXPECT_EQ(store->getAssetsInfo().count('\n'), 12) << "more than the results is stored";
        // The other server delivers the same names, so the store has to be empty again.
        store->removeAllGroup();
    }
    QSslConfiguration::setDefaultConfiguration(system);
}

TEST_F(LoadersTest, AFaultyFileFailsItsOwnRecordWithTheReason) {
    // Keeps the first two thirds, so the file starts correctly and breaks only further in.
    const auto damaged = [](const QByteArray& file) { return file.left(file.size() * 2 / 3); };
    struct Case {
        QString type;
        QByteArray file;
        const char* reason;
    };
    // A member that is absent is named in the reason; one that is present but unusable gives the
    // reason of its own reader. A well-formed XML file with another root than skeleton must fail
    // as well.
    const Case cases[] = {
        {"texture_png", "no picture", "no picture"},
        {"texture_png", damaged(png(picture(200, 200))), "no picture"},
        {"skeleton_zip", damaged(skeletonZip()), "zip"},
        {"skeleton_zip", skeletonZip({{"skeleton.xml", {}}}), "no skeleton.xml"},
        {"skeleton_zip", skeletonZip({{"texture.xml", {}}}), "no texture.xml"},
        {"skeleton_zip", skeletonZip({{"texture.png", {}}}), "no texture.png"},
        {"skeleton_zip", skeletonZip({{"skeleton.xml", "<skeleton>"}}), "parse skeleton xml error"},
        {"skeleton_zip", skeletonZip({{"skeleton.xml", "<a/>"}}), "parse skeleton xml error"},
        {"skeleton_zip", skeletonZip({{"texture.png", "?"}}), "no picture"},
        {"skeleton_zip", skeletonZip({{"bg.png", "?"}}), "no picture"},
        {"atf_skeleton_zip", skeletonZip({{"texture.atf", png()}}), "fromAtfData error: "},
        {"atf_skeleton_zip", skeletonZip({{"bg.atf", damaged(atf())}}), "damaged"},
        {"png_skeleton_zip", skeletonZip({{"background.png", "?"}}), "no picture"},
        {"movie", "no zip", "zip"},
    };
    std::vector<Asset::Ptr> assets;
    std::vector<testing::Matcher<std::string>> expected;
    for (const Case& each : cases) {
        // Each case gets the path of its index, and events come in queue order, so they can be
        // compared position by position.
        const QString path = "/" + QString::number(assets.size());
        server.on(path, {each.file});
        assets.push_back(asset(path, each.type));
        expected.push_back(
            testing::AllOf(testing::StartsWith("assetError"), HasSubstr(each.reason)));
    }
    // A good file at the end shows that the fourteen failures before it have not stopped the
    // queue.
    server.on("/good", {"good"});
    assets.push_back(asset("/good", "binary"));
    expected.push_back(testing::StartsWith("assetComplete"));
    EXPECT_THAT(load(assets), testing::ElementsAreArray(expected));
}

TEST_F(LoadersTest, ACutOrStalledDownloadDoesNotHoldTheQueue) {
    server.on("/short", {"binary", 200, {}, Fault::Short});
    server.on("/stalled.xml", {atlasXml});
    server.on("/stalled.png", [&](const LocalRequest&) {
        // Time starts to run only when the stalled request is there. Each poll then adds 1000 ms
        // until that download times out; running earlier, the clock could end another request
        // first.
        msPerStep = 1000;
        return LocalAnswer{png(), 200, {}, Fault::Stalled};
    });
    writeFile(directoryPath(Directory::Application) + "/good.bin", "good");
    const auto good = std::make_shared<Asset>("good.bin", "good", "binary");
    EXPECT_THAT(load({asset("/short", "binary"), asset("/stalled", "xml|png"), good}),
                ElementsAre(HasSubstr("assetError binary"), HasSubstr("/stalled.png"),
                            HasSubstr("assetComplete good")));
    // The XML part arrived, but half an atlas is not stored.
    EXPECT_FALSE(store->isAvailable("xml|png", "group"));
}

TEST_F(LoadersTest, APackageServesItsFilesAfterOneDownload) {
    QFile sound(":/sound/constant.mp3");
    ASSERT_TRUE(sound.open(QIODevice::ReadOnly));
    server.on("/package", {zipOf({{"cat/skeleton.zip", skeletonZip()},
                                  {"img.png", png()},
                                  {"a.mp3", sound.readAll()},
                                  {"a.xml", atlasXml}})});
    // The source is both the path inside the package and the library name. Left without a type,
    // img.png loads as a bitmap and a.mp3 as a sound.
    const auto member = [&](const QString& source, const QString& type = {}) {
        return AssetFactory::buildAssetFromZip(source, server.url("/package"), source, type, "zip",
                                               "group", false, true);
    };
    // The last two fail although a.xml is in the package: neither binary nor xml|png is served
    // from one.
    EXPECT_THAT(load({member("cat/skeleton.zip", "atf_skeleton_zip"), member("img.png"),
                      member("a.mp3"), member("img.png", "texture_png"), member("a.xml", "binary"),
                      member("a.xml", "xml|png")}),
                ElementsAre(HasSubstr("assetComplete cat"), HasSubstr("assetComplete img"),
                            HasSubstr("assetComplete a.mp3"), HasSubstr("assetComplete img"),
                            HasSubstr("assetError"), HasSubstr("assetError")));
    EXPECT_TRUE(background(*stored<SkeletonFactory>("cat/skeleton.zip")));
    EXPECT_GT(store->getSound("a.mp3", "group")->length(), 0);
    EXPECT_TRUE(store->getBitmap("img.png", true, "group"));
    EXPECT_TRUE(store->getZip(server.url("/package"), "group"));
    // Six records share one download, since the package itself is kept in the store.
    EXPECT_EQ(server.requests.size(), 1u);
}

TEST_F(LoadersTest, MipmapsFollowTheRecordThenTheStore) {
    server.on("/a", {png()});
    server.on("/zip", {skeletonZip({{"texture.atf", atf(1)}})});
    store->useMipmaps = true;
    // The flag is three-valued: empty leaves the choice to the defaults, 0 turns mipmaps off and 1
    // turns them on.
    const auto hasMipmaps = [&](const QString& path, const QString& type, std::optional<int> flag) {
        const auto record = asset(path, type);
        record->mipmapFlagValue = flag;
        record->overwrite = true;
        load({record});
        const auto factory = record->data.as<SkeletonFactory>();
        const auto texture =
            factory ? std::dynamic_pointer_cast<TextureAtlas>(factory->getTextureAtlas("cat"))
                          ->texture()
                    : record->data.as<Texture>();
        return texture->picture()->mipmaps;
    };
    EXPECT_TRUE(hasMipmaps("/a", "texture_png", {}));
    EXPECT_FALSE(hasMipmaps("/a", "texture_png", 0));
    // The store's useMipmaps is on, yet a skeleton without a flag gets none; the setting reaches
    // the single texture above but not a skeleton.
    EXPECT_FALSE(hasMipmaps("/zip", "skeleton_zip", {}));
    EXPECT_TRUE(hasMipmaps("/zip", "skeleton_zip", 1));
    EXPECT_FALSE(hasMipmaps("/zip", "atf_skeleton_zip", 1)) << "the file has one level only";
}

TEST_F(LoadersTest, TwoQueuesMayLoadTheSameAtlas) {
    server.on("/a.xml", {atlasXml});
    server.on("/a.png", {png()});
    const auto first = std::make_shared<VantuPreloader>(store);
    std::vector<Asset::Ptr> results;
    first->on("assetComplete", life,
              [&](const AssetEvent& event) { results.push_back(event.asset); });
    first->add(asset("/a", "xml|png"));
    first->start();
    const auto second = asset("/a", "xml|png");
    EXPECT_THAT(load({second}), ElementsAre(HasSubstr("assetComplete")));
    ASSERT_TRUE(waitUntil([&] { return results.size() == 1; }));
    // Both queues worked on one library name at the same time and must deliver the same object:
    // had the later atlas replaced the earlier, the first receiver would hold a disposed one.
    EXPECT_EQ(results[0]->data, second->data);
    EXPECT_FALSE(store->getTextureAtlas("xml|png", "group")->texture()->isDisposed());
}

TEST_F(LoadersTest, AZipWithoutBackground) {
    // skeleton_zip looks for bg.png and png_skeleton_zip for background.png, so both are left out.
    server.on("/a", {skeletonZip({{"bg.png", {}}, {"background.png", {}}})});
    LogCapture log(LogLevel::Warn);
    load({asset("/a", "skeleton_zip"), asset("/a", "png_skeleton_zip")});
    EXPECT_FALSE(background(*stored<SkeletonFactory>("skeleton_zip")));
    const QImage stand_in = stored<PNGSkeletonWorkResult>("png_skeleton_zip")->background->image;
    EXPECT_EQ(stand_in.size(), QSize(2, 2));
    EXPECT_EQ(qAlpha(stand_in.pixel(1, 1)), 0);
    // Only the second type warns, as it must supply a picture: a transparent one of 2 by 2. The
    // first simply has no background.
    EXPECT_THAT(log.lines, ElementsAre("warn: no background found ,use mock img"));
}

TEST_F(LoadersTest, AGraphicsProcessorThatIsAwayIsTriedOnceMore) {
    writeFile(directoryPath(Directory::Application) + "/a.png", png());
    writeFile(directoryPath(Directory::Application) + "/a.zip", skeletonZip());
    QOpenGLContext* const context = QOpenGLContext::currentContext();
    QSurface* const surface = context->surface();
    msPerStep = 10;
    for (const bool comesBack : {true, false}) {
        int tries = 0;
        // The log message marks the moment between the tries; in the first round the context is
        // given back right there, in the second it stays away.
        const int target = Logger::addTarget([&](const LogRecord& record) {
            if (!record.message.contains("try again wait for 100ms")) return;
            ++tries;
            if (comesBack) context->makeCurrent(surface);
        });
        for (const char* type : {"texture_png", "skeleton_zip", "png_skeleton_zip"}) {
            context->doneCurrent();
            const QString file = QString(type) == "texture_png" ? "a.png" : "a.zip";
            const qint64 begin = clock.runTime();
            const auto events = load({std::make_shared<Asset>(file, type, type, "g", true)});
            EXPECT_THAT(events, ElementsAre(HasSubstr(comesBack ? "assetComplete" : "assetError")));
            EXPECT_GE(clock.runTime() - begin, 100);
        }
        // Three types with one retry each. A further try in the failing round would raise the
        // count.
        EXPECT_EQ(tries, 3);
        // The target refers to tries, which ends with this round.
        Logger::removeTarget(target);
    }
    // The failing round leaves no current context, and later drawing needs one.
    context->makeCurrent(surface);
}

TEST_F(LoadersTest, AnOverwritingAssetIsFetchedAnewAndReplacesTheOld) {
    server.on("/a", [this](const LocalRequest&) {
        // The body is the number of requests so far, which tells a fresh answer from a cached one;
        // the header allows the answer to be cached for 3600 s.
        return LocalAnswer{QByteArray::number(qint64(server.requests.size())),
                           200,
                           {{"Cache-Control", "max-age=3600"}}};
    });
    const auto result = [&](bool overwrite) {
        const auto record = asset("/a", "binary");
        record->overwrite = overwrite;
        load({record});
        return store->getByteArray("binary", "group");
    };
    EXPECT_EQ(result(false), "1");
    // This empties the store, not the HTTP cache, so the next load gets 1 again without a second
    // request.
    store->removeGroup("group");
    EXPECT_EQ(result(false), "1") << "the answer was not kept";
    const auto old = stored<Bytes>("binary");
    // Overwriting goes past the cache, and the replaced bytes are emptied even though old still
    // holds the object.
    EXPECT_EQ(result(true), "2");
    EXPECT_EQ(old->data, "") << "not released";
}

TEST_F(LoadersTest, PixelsStayOnlyWhereALostContextNeedsThemAgain) {
    server.on("/a", {png()});
    for (const bool restores : {true, false}) {
        device().restoresGpuContexts = restores;
        load({asset("/a", "texture_png")});
        const Texture::Ptr texture = store->getTexture("texture_png", "group");
        // With restoring contexts the pixels are kept for a new upload; otherwise they are dropped
        // after the first.
        EXPECT_EQ(texture->picture()->image.isNull(), !restores);
        // Even where the image was dropped, the pixels of a part can still be obtained: opaque
        // alpha before the C82828 of the picture.
        EXPECT_EQ(Texture::part(texture, {4, 2, 2, 2})->image().pixel(1, 1), 0xFFC82828u);
        addToStage(std::make_shared<Image>(texture));
        EXPECT_EQ(colorAt(5, 3), 0xC82828u);
        screen.stage()->removeChildren();
        store->removeAllGroup();
    }
    device().restoresGpuContexts = true;
}

TEST_F(LoadersTest, AMovieDefinesFiguresPicturesAndSounds) {
    Members members = {{"skeleton.xml", skeletonXml},
                       {"texture.xml", atlasXml},
                       {"texture.png", png()},
                       {"native/star.png", png()}};
    store->addAsset("movie", SkeletonFactory::fromPacked(zipOf(members)));
    const QString figure = XmlElement::parse(skeletonXml)->child("armature")->attribute("name");

    const auto clip = store->getClipFromMovieLibrary("movie", figure);
    // Each call builds a new clip, so two users do not share one figure's state.
    EXPECT_NE(clip, store->getClipFromMovieLibrary("movie", figure));
    EXPECT_EQ(store->getSpriteFromMovieLibrary("movie", figure)->width(), clip->display()->width());
    const auto star = store->getBitmapFromMovieLibrary("movie", "star", false);
    EXPECT_EQ(star->image.size(), picture().size());
    EXPECT_FALSE(star->smoothing);
    // The name exists but is a picture; the next two lines lack the class and then the movie
    // itself.
    EXPECT_THROW(store->getSoundFromMovieLibrary("movie", "star"), Error);
    EXPECT_THROW(store->getClassFromMovieLibrary("movie", "moon"), Error);
    EXPECT_THROW(store->getClassFromMovieLibrary("film", "star"), Error);
    EXPECT_TRUE(store->getClass("constant").make<Sound>());
    EXPECT_THROW(store->getFont("moon"), Error);
}

TEST_F(LoadersTest, RawColoursAreMultipliedByAlphaUnlessTheyAreAlready) {
    QImage half(4, 4, QImage::Format_ARGB32);
    half.fill(0x80800000);
    QByteArray file = AtfFile{half}.toBytes();
    file[8] = 2;
    store->addAsset("raw", std::make_shared<Bytes>(file));
    // A black ground makes the blended colour equal to the part that the texture adds.
    addToStage(std::make_shared<Quad>(20, 20, 0));
    const auto image = std::make_shared<Image>(store->getATFTextureFromByteArray("raw"));
    addToStage(image);
    // Red 0x80 is multiplied by alpha 0x80: 128 * 128 / 255 is about 64, or 0x40.
    EXPECT_EQ(colorAt(1, 1), 0x400000u);
    // The last argument declares the colours as already multiplied, so red stays 0x80 and black
    // adds nothing.
    image->setTexture(store->getATFTextureFromByteArray("raw", {}, true));
    EXPECT_EQ(colorAt(1, 1), 0x800000u);
}

TEST_F(LoadersTest, ACopyShowsTheScaledObjectWithoutItsPlaceOverWhite) {
    const auto quad = std::make_shared<Quad>(10, 10, 0xFF0000);
    quad->setX(300);
    quad->setScale(2);
    // The quad measures 20 by 20 after its scale of 2. The factors 2 and 1 widen the canvas to 40
    // by 20 but do not stretch the quad, and x = 300 does not shift it.
    const QImage copy = GpuDisplayUtil::copyToBitmap(quad, 2, 1);
    EXPECT_EQ(copy.size(), QSize(40, 20));
    EXPECT_EQ(copy.pixel(15, 15), 0xFFFF0000);
    EXPECT_EQ(copy.pixel(25, 15), 0xFFFFFFFF);
}
