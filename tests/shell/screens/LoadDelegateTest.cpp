/*
 * Checks the order and the outcome of load requests, first on LoadDelegate itself with small
 * files, then through the notifications LOAD_UI, LOAD_RES_LIST, LOAD_RES and CLEAR_RES_GROUP.
 * Callbacks write to a journal, so one comparison shows which of them ran and in what order.
 * Requests wait in a queue and are answered later, which is why tests call finish or finishLoading
 * before they look.
 */
#include "ShellTest.h"

#include <QTemporaryDir>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class LoadDelegateTest : public ShellTest {
protected:
    LoadDelegateTest() {
        for (const char* name : {"a", "b", "c"}) {
            QFile file(folder.filePath(QString(name) + ".txt"));
            // Each file holds its own name, so a loaded text shows which file it came from.
            EXPECT_TRUE(file.open(QIODevice::WriteOnly) && file.write(name) > 0);
        }
    }
    rt::Asset::Ptr asset(const QString& name) const {
        return std::make_shared<rt::Asset>(folder.filePath(name + ".txt"), name);
    }
    // Writes the name to the journal when the request is complete, and "name lacks file" for each
    // file that fails; with errorExit the first failure ends the request.
    void load(const QString& name, const QStringList& files, bool errorExit = false) {
        LoadDelegate::Assets assets;
        for (const QString& file : files)
            assets.push_back(asset(file));
        loader.loadResList(
            assets, [=, this] { journal += name; }, {},
            [=, this](const rt::Asset::Ptr& failed) {
                journal += name + " lacks " + failed->libraryName;
            },
            errorExit);
    }
    void finish() {
        bool isDone = false;
        // Queued behind the other requests, the empty one is answered when they are through.
        loader.loadResList({}, [&] { isDone = true; });
        ASSERT_TRUE(testing_support::waitUntil([&] { return isDone; }));
    }

    QTemporaryDir folder;
    LoadDelegate loader;
    QStringList journal;
};

}  // namespace

TEST_F(LoadDelegateTest, RequestsRunOneAfterTheOtherAlsoWhenOneFails) {
    loader.loadRes(asset("a"), [this] {
        // A request made inside a callback joins the end of the queue, so "inner" comes after
        // "third". The exception that follows must not stop the queue; it ends up as the one
        // recorded error.
        load("inner", {});
        journal += "first";
        throw std::runtime_error("a callback that fails");
    });
    // Missing files are reported one by one and the request still completes; naming "b" twice does
    // no harm.
    load("second", {"b", "none", "b", "gone"});
    load("third", {"none", "c"}, true);
    // "c" stays unavailable: "third" gives up at "none" before it gets there, and this request
    // without a callback does not bring it either.
    loader.loadRes(asset("c"), nullptr);
    EXPECT_THAT(journal, IsEmpty());
    finish();
    EXPECT_THAT(journal, ElementsAre("first", "second lacks none", "second lacks gone", "second",
                                     "third lacks none", "inner"));
    EXPECT_TRUE(loader.assetManager()->isAvailable("b"));
    EXPECT_FALSE(loader.assetManager()->isAvailable("c"));
    EXPECT_EQ(testing_support::takeErrors().size(), 1);
}

TEST_F(LoadDelegateTest, AbandonedRequestsSayNothing) {
    load("first", {"a"});
    load("second", {"b"});
    // Only the request at the head of the queue is dropped, without a word; "second" moves up.
    loader.stopCurtLoad();
    load("third", {"c"});
    finish();
    EXPECT_THAT(journal, ElementsAre("second", "third"));
    load("fourth", {"a"});
    load("fifth", {"b"});
    loader.stopAndCleanAll();
    // Stopping when nothing is left to stop must do no harm, and later requests must still be
    // served.
    loader.stopCurtLoad();
    finish();
    EXPECT_EQ(journal.size(), 2);
}

TEST_F(LoadDelegateTest, ARequestPausedDuringItsLastFileIsFinishedLater) {
    bool isPaused = false;
    const auto pause = [&](double percent) {
        // With a single file the first progress is already 100, so the pause falls between the
        // last file and the answer.
        EXPECT_EQ(percent, 100);
        loader.pause();
        isPaused = true;
    };
    loader.loadRes(
        asset("a"), [this] { journal += "request"; }, pause);
    ASSERT_TRUE(testing_support::waitUntil([&] { return isPaused; }));
    // The condition is never true, so this just lets 50 ms of events pass, in which a paused
    // request must stay quiet.
    testing_support::waitUntil([] { return false; }, 50);
    EXPECT_THAT(journal, IsEmpty());
    loader.resume();
    finish();
    EXPECT_THAT(journal, ElementsAre("request"));
}

TEST_F(LoadDelegateTest, ALayoutComesWithAllThatItLists) {
    std::vector<rt::Value> answers;
    const auto tell = rt::Value::callback([&](const rt::Value& layout, const rt::Value& assets) {
        answers.push_back(layout);
        answers.push_back(assets);
    });
    send(NotificationName::LOAD_UI, rt::Value::list({"ui_cfg/startup_load.xml", tell, "own"}));
    finishLoading();
    // The same layout again is answered at once, without finishLoading, and with the same objects.
    // Each request adds two answers, the layout and its assets.
    send(NotificationName::LOAD_UI, rt::Value::list({"ui_cfg/startup_load.xml", tell, "own"}));
    ASSERT_EQ(answers.size(), 4);
    EXPECT_EQ(answers[0], answers[2]);
    EXPECT_TRUE(answers[3]["exercise"].as<rt::TextureAtlas>());
    EXPECT_EQ(answers[1]["exercise"], answers[3]["exercise"]);

    send(NotificationName::LOAD_UI, rt::Value::list({"ui_cfg/nowhere.xml", tell, "own"}));
    finishLoading();
    ASSERT_EQ(answers.size(), 6);
    // A missing layout is answered too, with none in its place, so the caller is not left waiting.
    EXPECT_TRUE(answers[4].isNone());
}

TEST_F(LoadDelegateTest, ResourcesAreAskedForAndClearedByNotification) {
    rt::Value loaded;
    const auto tell = rt::Value::callback([&](const rt::Value& assets) { loaded = assets; });
    const auto assets = rt::Value::list({asset("a"), asset("none"), asset("b")});
    send(NotificationName::LOAD_RES_LIST, rt::Value::list({assets, tell}));
    finishLoading();
    // The missing file is left out and the others are still handed over.
    EXPECT_THAT(loaded.names(), ElementsAre("a", "b"));
    send(NotificationName::LOAD_RES, rt::Value::list({asset("c"), tell}));
    finishLoading();
    EXPECT_EQ(loaded["c"].text(), "c");

    // A number names no group, so nothing may be cleared.
    send(NotificationName::CLEAR_RES_GROUP, 3);
    EXPECT_TRUE(store().isAvailable("a"));
    // "x" is put in a group of its own, to show that a list clears each group it names.
    store().addAsset("x", "text", {}, "other");
    send(NotificationName::CLEAR_RES_GROUP,
         rt::Value::list({VantuAssetManager::GROUP_DEFAULT, "other"}));
    EXPECT_FALSE(store().isAvailable("a"));
    EXPECT_FALSE(store().isAvailable("x", "other"));
}
