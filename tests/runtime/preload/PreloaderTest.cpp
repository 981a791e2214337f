/*
 * Runs the preloader over files, server answers and archives, and compares the events it sends and
 * the objects it hands to its store. StoringPreloader keeps the results in a map, and the fixture
 * writes the asset events as lines such as "assetComplete text", in order. Where timing matters,
 * WaitingLoader takes the place of a real loader and ends when the test calls it. Most tests fill
 * the queue with add(), then call runToEnd(), which starts it and waits for "complete".
 */
#include "runtime/base/Directories.h"
#include "runtime/base/Error.h"
#include "runtime/base/Xml.h"
#include "runtime/display/Bitmap.h"
#include "runtime/media/Sound.h"
#include "runtime/preload/Preloader.h"
#include "testing/LocalServer.h"
#include "testing/Testing.h"

#include <QBuffer>
#include <QCoreApplication>

using namespace rt;
using namespace testing_support;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

/// Keeps results as an asset store does.
class StoringPreloader : public Preloader {
public:
    std::map<QString, Value> stored;

protected:
    bool isAvailable(const Asset& asset) const override {
        return stored.contains(asset.libraryName);
    }
    // Archives lie in the same map as the assets, under their source. Finding one here spares its
    // next member a second load.
    std::shared_ptr<ZipArchive> loadedArchive(const Asset& asset) const override {
        const auto found = stored.find(asset.zipSource);
        return found == stored.end() ? nullptr : found->second.as<ZipArchive>();
    }
    void store(const Asset::Ptr& asset) override {
        // Lets one test see that an error thrown by the store counts as a failure of that asset
        // alone.
        if (asset->libraryName == "refused") throw Error("the store does not take it");
        stored[asset->libraryName] = asset->data;
        if (asset->cacheZip) stored[asset->zipSource] = asset->zipArchive;
    }
};

/// Is done when the test says so.
class WaitingLoader : public AssetLoader {
public:
    WaitingLoader() { last = this; }
    void load(const Asset::Ptr&) override { ++started; }
    using AssetLoader::complete;
    using AssetLoader::fail;
    using AssetLoader::progress;
    // Points to the loader made last without owning it, so it may be used only while something
    // else keeps that loader alive.
    static inline WaitingLoader* last = nullptr;
    static inline int started = 0;
};

class PreloaderTest : public testing::Test {
protected:
    PreloaderTest() {
        AssetLoader::registerType<WaitingLoader>("waiting");
        // The count is static and would otherwise carry over from the test before.
        WaitingLoader::started = 0;
        for (const char* type : {"assetComplete", "assetError", "securityError"})
            preloader->on(type, life, [this](const AssetEvent& about) {
                const QString line = about.type() + " " + about.asset->libraryName;
                events.push_back(line.toStdString());
                // Grows by one for every asset event, so its places match those of the events;
                // "complete" adds no text.
                texts += about.text;
            });
        preloader->on("complete", life, [this] { events.push_back("complete"); });
    }

    // Returns the name, so a file can be written in the same expression that makes its asset.
    static QString file(const QString& name, const QByteArray& content) {
        writeFile(directoryPath(Directory::Application) + "/" + name, content);
        return name;
    }
    static Asset::Ptr asset(const QString& source, const QString& name, const QString& type = {}) {
        return std::make_shared<Asset>(source, name, type);
    }
    static Asset::Ptr member(const QString& zip, const QString& source) {
        const auto asset = std::make_shared<Asset>(source);
        asset->zipSource = zip;
        // Makes store() keep the archive, without which loadedArchive() would not find it for the
        // next member.
        asset->cacheZip = true;
        return asset;
    }
    void runToEnd() {
        preloader->start();
        // Looks at the last event only, so a "complete" left from an earlier run would end the
        // wait at once.
        ASSERT_TRUE(waitUntil([this] { return !events.empty() && events.back() == "complete"; }));
    }

    ManualClock clock;
    LocalServer server;
    std::shared_ptr<StoringPreloader> preloader = std::make_shared<StoringPreloader>();
    std::vector<std::string> events;
    QStringList texts;
    // Declared last and so destroyed first, before the lists that the listeners write to.
    Lifetime life;
};

QByteArray png() {
    QImage image(3, 2, QImage::Format_RGB32);
    image.fill(Qt::red);
    QBuffer buffer;
    image.save(&buffer, "PNG");
    return buffer.data();
}

/// A tenth of a second of silence.
QByteArray wav() {
    return QByteArray::fromHex(
               "524946466406000057415645666d74201000000001000100401f0000803e0000"
               "020010006461746140060000") +
           QByteArray(1600, '\0');
}

}  // namespace

TEST_F(PreloaderTest, EveryTypeGivesItsOwnKindOfObject) {
    // The type comes from the ending, whatever its case, and the byte order mark must not end up
    // in the text. The file a.mp3 holds the bytes of wav(), so its ending must not decide how the
    // sound is decoded.
    preloader->add({asset(file("a.TXT", "\xEF\xBB\xBF你好"), "text"),
                    asset(file("a.json", R"({"a":[1]})"), "json"),
                    asset(file("a.xml", "<a b='1'/>"), "xml"),
                    asset(file("a.png", png()), "picture"), asset(file("a.mp3", wav()), "sound"),
                    asset(file("a.zip", zipOf({{"b", "c"}})), "zip")});
    runToEnd();
    auto& stored = preloader->stored;
    EXPECT_EQ(stored["text"], Value("你好"));
    EXPECT_EQ(stored["json"]["a"].at(0), Value(1));
    EXPECT_EQ(stored["xml"].as<XmlElement>()->number("b"), 1);
    EXPECT_EQ(stored["picture"].as<Bitmap>()->image.size(), QSize(3, 2));
    EXPECT_NEAR(stored["sound"].as<Sound>()->length(), 100, 5);
    EXPECT_EQ(stored["zip"].as<ZipArchive>()->read("b"), QByteArray("c"));
}

TEST_F(PreloaderTest, AFailedAssetFailsAloneAndTheQueueGoesOn) {
    server.on("/short.txt", {"abc", 200, {}, LocalAnswer::Fault::Short});
    // Valid JSON, but it yields no value to store, which counts as a failure.
    server.on("/null.json", {"null"});
    // The names say what is wrong with each asset. They reappear in the expected events, which
    // must keep the order of the queue.
    const std::vector<Asset::Ptr> faulty = {
        asset("nowhere.txt", "missing"),
        asset(file("bad.json", "{"), "bad json"),
        asset(file("bad.xml", "<a>"), "bad xml"),
        asset(file("bad.png", png().left(30)), "bad picture"),
        asset(file("bad.mp3", "no sound"), "bad sound"),
        asset(file("bad.zip", zipOf({{"b", "c"}}).left(40)), "bad zip"),
        asset(file("a.strange", "?"), "unknown type"),
        asset(server.url("/none.txt?token=secret"), "not found"),
        asset(server.url("/short.txt"), "short"),
        asset(server.url("/null.json"), "nothing"),
        asset(file("refused.txt", "text"), "refused"),
    };
    std::vector<std::string> expected;
    for (const Asset::Ptr& one : faulty)
        expected.push_back("assetError " + one->libraryName.toStdString());
    expected.insert(expected.end(), {"assetComplete good", "complete"});

    LogCapture log(LogLevel::Error);
    preloader->add(faulty);
    preloader->add(asset(file("good.txt", "good"), "good"));
    runToEnd();
    EXPECT_EQ(events, expected);
    // One line in the log for each failure, no more and no less.
    EXPECT_EQ(log.lines.size(), int(faulty.size()));
    // contains() compares whole entries, so this finds an empty reason and not an empty part of
    // one.
    EXPECT_FALSE(texts.first(int(faulty.size())).contains(QString())) << "a failure without reason";
    EXPECT_FALSE((texts + log.lines).join(' ').contains("secret"));
    EXPECT_EQ(preloader->stored.size(), 1u);
}

TEST_F(PreloaderTest, WhatIsThereIsPassedOverUnlessItIsToBeOverwritten) {
    preloader->stored["old"] = "old";
    preloader->stored["renewed"] = "old";
    const auto renewed = asset(file("new.txt", "new"), "renewed");
    renewed->overwrite = true;
    // The first asset names the same existing file, so "new" would show up under "old" if it were
    // loaded. It still reports assetComplete, as its result is there.
    preloader->add({asset("new.txt", "old"), renewed});
    runToEnd();
    EXPECT_THAT(events, ElementsAre("assetComplete old", "assetComplete renewed", "complete"));
    EXPECT_EQ(preloader->stored["old"], Value("old"));
    EXPECT_EQ(preloader->stored["renewed"], Value("new"));
}

TEST_F(PreloaderTest, MembersOfOneArchiveShareItsLoad) {
    QByteArray damaged = zipOf({{"d.png", png()}});
    // A ZIP local header takes 30 bytes and the name "d.png" five more, so byte 60 lies beyond
    // both.
    damaged[60] = char(damaged[60] + 1);
    server.on("/pack", {zipOf({{"a.txt", "A"}, {"b.json", "[2]"}})});
    server.on("/damaged", {damaged});
    server.on("/text", {"no archive"});
    const QString pack = server.url("/pack");
    preloader->add({member(pack, "a.txt"), member(pack, "none.txt"), member(pack, "b.json"),
                    member(server.url("/damaged"), "d.png"), member(server.url("/text"), "c.txt")});
    runToEnd();
    EXPECT_THAT(events,
                ElementsAre("assetComplete a.txt", "assetError none.txt", "assetComplete b.json",
                            "assetError d.png", "assetError c.txt", "complete"));
    EXPECT_EQ(preloader->stored["a.txt"], Value("A"));
    // Five members, three archives, three requests: neither the missing member nor the two bad
    // archives cause another load.
    EXPECT_EQ(server.requests.size(), 3u);
}

TEST_F(PreloaderTest, AStoppedAssetReportsNothingAndThoseBehindItStay) {
    preloader->add({asset("1", "first", "waiting"), asset("2", "second", "waiting")});
    preloader->start();
    ASSERT_TRUE(waitUntil([] { return WaitingLoader::started == 1; }));
    // Holds the loader beyond stop(), after which the preloader may let go of it; the calls below
    // play a loader that does not notice in time.
    const auto loader =
        std::static_pointer_cast<WaitingLoader>(WaitingLoader::last->shared_from_this());
    preloader->stop();
    loader->progress(1, 2);
    loader->complete("too late");
    loader->fail("too late");
    EXPECT_THAT(events, ElementsAre());
    // The stopped asset is not put back: of the two, only the one still waiting is left.
    EXPECT_EQ(preloader->assetsLeft(), 1);

    preloader->start();
    ASSERT_TRUE(waitUntil([] { return WaitingLoader::started == 2; }));
    preloader->pause();
    // An asset under way may finish during a pause, but the queue does not go on: "complete" has
    // to wait for the next start().
    WaitingLoader::last->complete("done");
    QCoreApplication::processEvents();
    EXPECT_THAT(events, ElementsAre("assetComplete second"));
    runToEnd();
    EXPECT_THAT(events, ElementsAre("assetComplete second", "complete"));
}

TEST_F(PreloaderTest, ProgressCountsAssetsAndTheirBytes) {
    std::vector<double> progress;
    preloader->on("preloadProgress", life,
                  [&](Event& event) { progress.push_back(event.data.toNumber()); });
    preloader->add({asset("1", "first", "waiting"), asset("2", "second", "waiting")});
    preloader->start();
    ASSERT_TRUE(waitUntil([] { return WaitingLoader::started == 1; }));
    WaitingLoader::last->progress(1, 2);
    // A total of -1 means that the size is unknown, so the asset counts as not begun and the
    // progress falls back from 25 to 0.
    WaitingLoader::last->progress(5, -1);
    // The failure names another asset than the one being loaded, and the event must carry that
    // one. For the progress a failed asset is done: one of two gives 50.
    WaitingLoader::last->fail("broken", asset("1.png", "its picture"));
    ASSERT_TRUE(waitUntil([] { return WaitingLoader::started == 2; }));
    WaitingLoader::last->complete(2);
    EXPECT_THAT(progress, ElementsAre(25, 0, 50, 100));
    EXPECT_THAT(events, ElementsAre("assetError its picture", "assetComplete second"));
}

TEST_F(PreloaderTest, AListenerMayThrowOrEndThePreloader) {
    server.on("/a.txt", {"text"});
    for (const char* type : {"assetOpen", "assetStatus", "assetProgress", "assetComplete",
                             "assetError", "preloadProgress", "complete"}) {
        auto own = std::make_shared<Preloader>();
        // This listener throws first in every round, so the preloader has to report the error and
        // go on to the event that ends it.
        own->on("assetOpen", life, [] { throw Error("a faulty listener"); });
        own->on(type, life, [&] {
            // The last outside owner goes away while the preloader is still sending the event, so
            // it must not rely on the caller to keep it alive.
            own->dispose();
            own.reset();
        });
        const QString path = QString(type) == "assetError" ? "/none.txt" : "/a.txt";
        own->add({asset(server.url(path), "text"), asset("good.txt", "next")});
        own->start();
        EXPECT_TRUE(waitUntil([&] { return !own; })) << type;
        EXPECT_FALSE(testing_support::takeErrors().isEmpty());
    }
}
