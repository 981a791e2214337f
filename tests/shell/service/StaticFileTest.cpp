/*
 * Checks how plain files are loaded from the server: when the kept copy is used, how failures and
 * time limits end a call, and where the service finds its own files. The fixture registers the
 * file proxy and puts one text file on the test server. The tests then change that file, set a
 * fault or supply an environment, and judge by outcomes and the number of requests.
 */
#include "ServiceTest.h"
#include "shell/core/model/config/EnvProxy.h"

using school::Fault;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class StaticFileTest : public ServiceTest {
protected:
    StaticFileTest() {
        facade.registerProxy(files);
        url = server.httpUrl("/app/dorvi/test.txt");
        // The content starts with a UTF-8 byte order mark, which the loaded text must not contain.
        server.files().put("/app/dorvi/test.txt", "\xEF\xBB\xBF你好");
    }
    std::shared_ptr<StaticFileRequestProxy> files = std::make_shared<StaticFileRequestProxy>();
    QString url;
};

}  // namespace

TEST_F(StaticFileTest, AFileIsKeptForThoseWhoAskForTheCache) {
    const auto load = [&](const StaticFileRequestProxy::Options& options) {
        return ask([&](auto... callbacks) { files->sendFileRequest(url, callbacks..., options); });
    };
    EXPECT_EQ(load({}).text(), "你好");
    server.files().put("/app/dorvi/test.txt", "new");
    EXPECT_EQ(load({.useCache = true}).text(), "你好");
    EXPECT_EQ(load({.isText = false}).as<rt::Bytes>()->data, "new");
    EXPECT_EQ(load({.useCache = true}).text(), "new");
    files->cleanFileCache(url);
    load({.useCache = true});
    // The three are the plain load, the load as bytes and the load after the cleaning. The first
    // two also renewed the kept copy, although they did not ask for the cache.
    EXPECT_EQ(timesAsked("/test.txt"), 3);
}

TEST_F(StaticFileTest, AFailureComesOnceAndInTime) {
    server.setFault("/test.txt", Fault::httpStatus(404));
    ask([&](auto... callbacks) { files->sendFileRequest(url, callbacks...); });
    server.setFault("/test.txt", Fault::silence());
    files->sendFileRequest(url, done(), failed(), {.timeOut = 5000});
    ASSERT_TRUE(wasAsked("/test.txt", 2));
    clock.advance(4000);
    EXPECT_EQ(outcomes.size(), 1);
    clock.advance(60'000);
    // By now 64,000 ms have passed, far more than the limit of 5000, and still it was reported
    // just once.
    EXPECT_THAT(outcomes, ElementsAre("file_load_error!", "file_load_local_time_out!"));
    EXPECT_EQ(last->source.text(), url);

    files->sendFileRequest(url, done(), failed());
    ASSERT_TRUE(wasAsked("/test.txt", 3));
    // No limit was given for this call, so the default one has to end it within 26 seconds.
    clock.advance(26'000);
    EXPECT_EQ(outcomes.last(), "file_load_local_time_out!");
    EXPECT_EQ(outcomes.size(), 3);
    EXPECT_TRUE(panels->texts.isEmpty());
}

TEST_F(StaticFileTest, TheTableKnowsWhereTheFilesLie) {
    ask([&](auto... callbacks) { service->checkNewAppVersion(callbacks...); });
    EXPECT_EQ(outcomes.last(), "no baseURL!!");

    const auto environment = rt::Value::object(
        {{"env", rt::Value::object({{EnvProxy::MODE_PRODUCTION, server.environment()}})}});
    facade.registerProxy(std::make_shared<EnvProxy>(environment));
    const std::pair<const char*, std::function<void(const OnSuccess&, const OnFail&)>> calls[] = {
        {"vorizeviz_android.version.txt",
         [&](auto... callbacks) { service->checkNewAppVersion(callbacks...); }},
        {"vorizeviz_all_in_one.md5.json",
         [&](auto... callbacks) { service->checkContentUpdate(callbacks...); }},
        {"template_extra.json", [&](auto... callbacks) { service->getTemplateInfo(callbacks...); }},
        {"vorizeviz.mv.conf",
         [&](auto... callbacks) { service->getMvInfo("vorizeviz", callbacks...); }},
    };
    for (const auto& [file, call] : calls) {
        EXPECT_FALSE(ask(call).text().isEmpty()) << file;
        // A count of 1 for the version file also shows that the call made before the environment
        // was registered sent no request.
        EXPECT_EQ(timesAsked(file), 1) << file;
    }
}
