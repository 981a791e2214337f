/*
 * Sends lists of remote files through the save and load commands and watches what reaches the
 * disk, the asset manager and the owner's callbacks. Saving downloads what the storage lacks;
 * loading does the same and then brings the files into memory. Each request writes its outcome to
 * journal, so the order of entries shows how requests ended, and the server's request counts show
 * which files came from the storage instead. finishLoading() has to run before results are read,
 * since the work goes on in the background.
 */
#include "ConfigTest.h"
#include "runtime/base/Errand.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/packages/RemoteResRequest.h"
#include "shell/core/model/resources/LoadProxy.h"
#include "testing/LocalServer.h"

#include <QBuffer>
#include <QImage>
#include <QSemaphore>

using school::Fault;
using testing::ElementsAre;

namespace {

class RemoteResTest : public ConfigTest {
protected:
    RemoteResTest() {
        put("a.png", picture);
        put("b.png", picture);
        put("atlas.png", picture);
        put("atlas.xml", "<TextureAtlas imagePath='atlas.png'/>");
    }
    void put(const QString& name, const QByteArray& content) {
        ASSERT_TRUE(server.files().put("/app/dorvi/course/5/" + name, content));
    }
    RemoteResRequest::Ptr request(const QStringList& names, const QString& type = "texture_png") {
        const auto request = std::make_shared<RemoteResRequest>();
        for (const QString& name : names)
            request->assets.push_back(std::make_shared<rt::Asset>(
                server.httpUrl("/app/dorvi/course/5/" + name), name, type, "covers"));
        request->onComplete = [this](qint64 bytes) { journal += QString::number(bytes); };
        // A test that wants a request without an owner for failures empties this callback, which
        // changes how the request goes on.
        request->onFail = [this](const rt::Asset::Ptr& asset) {
            journal += asset->libraryName + " failed";
        };
        request->onProgress = [this](double percent) { progress.push_back(percent); };
        return request;
    }
    void send(const QString& name, const RemoteResRequest::Ptr& request) {
        facade.sendNotification(name, request);
        finishLoading();
    }
    void save(const RemoteResRequest::Ptr& request) {
        send(NotificationName::SAVE_REMOTE_RES_LIST, request);
    }
    void load(const RemoteResRequest::Ptr& request) {
        send(NotificationName::LOAD_SAVE_REMOTE_RES_LIST, request);
    }
    int asked(const QString& name) const { return int(server.requests("/5/" + name).size()); }
    bool isLoaded(const QString& name) {
        return bool(facade.proxy<LoadProxy>()->assetManager()->getTexture(name, "covers"));
    }

    // Made by an initialiser because the constructor body already puts the picture on the server,
    // and size below is derived from it.
    const QByteArray picture = [] {
        QBuffer buffer;
        QImage image(8, 8, QImage::Format_RGB32);
        image.fill(Qt::red);
        image.save(&buffer, "PNG");
        return buffer.data();
    }();
    const QString size = QString::number(picture.size());
    QStringList journal;
    std::vector<double> progress;
};

}  // namespace

TEST_F(RemoteResTest, FilesAreStoredOnceAndThenLoaded) {
    save(request({}));
    save(request({"a.png"}));
    EXPECT_EQ(stored("5/a.png"), picture);
    EXPECT_FALSE(facade.proxy<LoadProxy>()->assetManager()->isAvailable("a.png", "covers"));
    progress.clear();
    load(request({"a.png", "b.png"}));
    EXPECT_TRUE(isLoaded("a.png") && isLoaded("b.png"));
    // The empty request completes with 0 bytes. The second entry is a.png, and the third counts
    // b.png alone, as a.png was in the storage by then.
    EXPECT_THAT(journal, ElementsAre("0", size, size));
    EXPECT_TRUE(std::ranges::is_sorted(progress));
    // Downloading and loading take half of the scale each, so 50 has to occur on the way to 100.
    EXPECT_TRUE(std::ranges::count(progress, 50));
    EXPECT_EQ(progress.back(), 100);

    const auto choosy = request({"a.png"});
    // The check refuses the stored picture, which is larger than one byte, so a.png is downloaded
    // a second time.
    choosy->fileCheck = [](const QFileInfo& file) { return file.size() == 1; };
    save(choosy);
    EXPECT_EQ(asked("a.png"), 2);
    EXPECT_EQ(asked("b.png"), 1);
}

TEST_F(RemoteResTest, APictureThatTheSchoolHasChangedComesFromItsHost) {
    testing_support::LocalServer host;
    // The answer may be cached for an hour. The count must still rise with each round, so the
    // picture has to come from the host and not from a cache.
    host.on("/a.png", {picture, 200, {{"Cache-Control", "max-age=3600"}}});
    for (size_t times = 1; times <= 2; ++times) {
        const auto changed = request({"a.png"});
        changed->assets[0]->source = host.url("/a.png");
        changed->fileCheck = [](const QFileInfo&) { return false; };
        save(changed);
        EXPECT_EQ(host.requests.size(), times);
    }
}

TEST_F(RemoteResTest, OnlyTheMissingPartOfAnAtlasIsDownloaded) {
    store("5/atlas.png", picture);
    // The type "xml|png" makes one asset stand for two files, atlas.xml and atlas.png, and each is
    // looked up in the storage separately.
    load(request({"atlas"}, "xml|png"));
    EXPECT_EQ(asked("atlas.png"), 0);
    EXPECT_EQ(asked("atlas.xml"), 1);
    EXPECT_TRUE(facade.proxy<LoadProxy>()->assetManager()->getTextureAtlas("atlas", "covers"));

    store("5/atlas.xml", "<Texture");
    // Without this the atlas would still be in memory, and the damaged file might not be read.
    facade.proxy<LoadProxy>()->assetManager()->removeGroup("covers");
    load(request({"atlas"}, "xml|png"));
    EXPECT_EQ(journal.back(), "atlas failed");
    // A stored file that cannot be loaded is deleted, so the next request downloads it again
    // instead of failing on it for good.
    EXPECT_EQ(stored("5/atlas.xml"), "");
    load(request({"atlas"}, "xml|png"));
    EXPECT_EQ(asked("atlas.xml"), 2);
}

TEST_F(RemoteResTest, TheFirstFailureEndsARequestWhoseOwnerIsTold) {
    load(request({"a.png", "none.png", "b.png"}));
    EXPECT_THAT(journal, ElementsAre("none.png failed"));
    // Nothing is kept of the request, not even a.png, which came before the missing file, and
    // b.png is not asked for.
    EXPECT_EQ(stored("5/a.png"), "");
    EXPECT_EQ(asked("b.png"), 0);

    const auto patient = request({"a.png", "none.png", "b.png"});
    patient->onFail = {};
    load(patient);
    // One entry from the failed request and one completion from this one: without onFail the
    // missing file is passed over and the rest is loaded.
    EXPECT_EQ(journal.size(), 2);
    EXPECT_TRUE(isLoaded("a.png") && isLoaded("b.png"));
}

TEST_F(RemoteResTest, NoAddressLeadsOutOfTheStorage) {
    const QByteArray database = stored("dorvi.db");
    for (const char* name : {"../../../../x.png", "../dorvi.db", "../templates.txt"}) {
        put("x.png", picture);
        // The answer is set for the last part of the name, so a download would succeed wherever
        // the address leads. What is tested is the refusal to write outside the folder meant for
        // the files.
        server.setFault(QString(name).section('/', -1), Fault::answer("evil"));
        save(request({name}));
        EXPECT_TRUE(journal.back().endsWith(" failed"));
    }
    // Had the answer been written over the database, its first bytes would read "evil".
    EXPECT_EQ(stored("dorvi.db").left(100), database.left(100));
    EXPECT_EQ(stored("templates.txt"), "");
    EXPECT_FALSE(QFile::exists(folder.filePath("x.png")));
}

TEST_F(RemoteResTest, TheAppGoesOnWhileADownloadIsCheckedAndMayStillDropIt) {
    // Shared and captured by value, because the check runs on another thread and may outlast this
    // function.
    const auto begun = std::make_shared<QSemaphore>();
    const auto mayEnd = std::make_shared<QSemaphore>();
    const auto slow = request({"a.png"});
    slow->onDrop = [this] { journal += "dropped"; };
    slow->contentCheck = [=](const QByteArray&) {
        begun->release();
        // Holds the check until the test lets it go, with a limit of ten seconds so that a failing
        // test cannot hang.
        return mayEnd->tryAcquire(1, 10'000);
    };
    facade.sendNotification(NotificationName::SAVE_REMOTE_RES_LIST, slow);
    facade.sendNotification(NotificationName::SAVE_REMOTE_RES_LIST, request({"b.png"}));
    ASSERT_TRUE(testing_support::waitUntil([&] { return begun->available() > 0; }));
    // b.png waits behind the request that is still being checked, so neither has reported yet.
    EXPECT_THAT(journal, ElementsAre());

    // Must come before the release. The other way round, the download could be accepted before it
    // is dropped.
    facade.sendNotification(NotificationName::STOP_CURT_REMOTE_LOAD, slow);
    mayEnd->release();
    finishLoading();
    // The dropped check may still be running after the queue is empty, so its end is awaited
    // before looking for a file it must not have stored.
    ASSERT_TRUE(testing_support::waitUntil([] { return rt::Errand::underWay().empty(); }));
    EXPECT_THAT(journal, ElementsAre("dropped", size));
    EXPECT_EQ(stored("5/a.png"), "");
}
