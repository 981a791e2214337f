/*
 * Runs a FileLoader against real files in the application directory and against a local HTTP
 * server. Both callbacks write into one string, so a test reads the content, or a text starting
 * with "failed: ", from the same place. The load() helper starts a load and waits for that string
 * to fill, while the test of the stalled connection drives the loader itself and moves a manual
 * clock.
 */
#include "runtime/base/Directories.h"
#include "runtime/net/FileLoader.h"
#include "testing/LocalServer.h"
#include "testing/Testing.h"

using namespace rt;
using namespace testing_support;
using Fault = LocalAnswer::Fault;

namespace {

class FileLoaderTest : public testing::Test {
protected:
    FileLoaderTest() {
        writeFile(directoryPath(Directory::Application) + "/words/a.txt", "apple");
        writeFile(outside, "secret");
        // An empty result means "nothing yet" to load(), so a file or answer without content would
        // leave it waiting in vain.
        loader.onComplete = [this](const QByteArray& bytes) { result = bytes; };
        loader.onFail = [this](const HttpFailure& failure) { result = "failed: " + failure.text; };
    }

    QString load(const QString& address) {
        result.clear();
        loader.load(address);
        // The outcome has to come later from the event loop; a callback from within loader.load()
        // would reach callers before they are ready for it.
        EXPECT_TRUE(result.isEmpty()) << "inside load()";
        EXPECT_TRUE(waitUntil([this] { return !result.isEmpty(); }));
        return result;
    }

    const QString outside = directoryPath(Directory::Application) + "/../outside.txt";
    ManualClock clock;
    LocalServer server;
    FileLoader loader;
    QString result;
};

}  // namespace

TEST_F(FileLoaderTest, ReadsFilesOfTheAppAndStoredOnesButNoneOutsideTheApp) {
    EXPECT_EQ(load("words/a.txt?v=2"), "apple");
    EXPECT_EQ(load("app:/words/a.txt"), "apple");
    // Full paths may lead out of the application directory, while relative ones and those with
    // app: may not climb out with "..".
    EXPECT_EQ(load("file://" + outside), "secret");
    EXPECT_EQ(load(outside), "secret");
    for (const char* address :
         {"../outside.txt", "app:/../outside.txt", "words", "words/b.txt", ""})
        EXPECT_TRUE(load(address).startsWith("failed: ")) << address;
}

TEST_F(FileLoaderTest, AnythingButAWholeSuccessfulAnswerFailsAndTheNextLoadGoesOn) {
    server.on("/good", {"apple"});
    server.on("/refused", {"a page that explains", 403});
    server.on("/short", {"appl", 200, {}, Fault::Short});
    const auto gzip = QByteArray::fromBase64("H4sIAAAAAAACA0ssKMhJBQBQ0C6pBQAAAA==");
    const LocalAnswer packed{gzip, 200, {{"Content-Encoding", "gzip"}}};
    server.on("/packed", packed);
    server.on("/packedTwice", {gzip + gzip, 200, packed.headers});
    server.on("/packedShort", {gzip.chopped(1), 200, packed.headers, Fault::Short});
    // A gzip stream ends with eight bytes of checksum and length, so chopping nine also cuts into
    // the packed data.
    server.on("/packedDamaged", {gzip.chopped(9), 200, packed.headers});
    EXPECT_EQ(load(server.url("/packed")), "apple");
    EXPECT_EQ(load(server.url("/packedTwice")), "appleapple");
    for (const char* path :
         {"/refused?token=secret", "/missing?token=secret", "/short?token=secret",
          "/packedShort?token=secret", "/packedDamaged?token=secret"}) {
        const QString text = load(server.url(path));
        EXPECT_TRUE(text.startsWith("failed: ")) << path;
        EXPECT_FALSE(text.contains("secret")) << text;
        EXPECT_EQ(load(server.url("/good")), "apple");
    }
}

TEST_F(FileLoaderTest, AStalledConnectionFailsAfterTheIdleTime) {
    server.on("/", {"appl", 200, {}, Fault::Stalled});
    bool isOpen = false;
    loader.onOpen = [&] { isOpen = true; };
    loader.load(server.url("/"));
    // The clock may move only once the answer has begun. The failure then has to come within
    // advance(), as nothing waits for it afterwards.
    ASSERT_TRUE(waitUntil([&] { return isOpen; }));
    clock.advance(FileLoader::idleTimeoutMs);
    EXPECT_TRUE(result.startsWith("failed: ")) << result;
}
