/*
 * Builds the shell's proxies around a school server and a temporary folder, so that tests can run
 * real downloads against local files. The constructor sets the directories first, registers the
 * proxies and the command for remote files in the shared facade, and then gives the storage an
 * empty catalogue. The helpers read and write below the storage folder as the app would find it,
 * and finishLoading() lets the background queue run dry before a test looks at results.
 */
#include "ConfigTest.h"

#include "clientlib/utils/ResUtil.h"
#include "runtime/base/Directories.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/controller/LoadSaveRemoteResCmd.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/config/UpdateConfigProxy.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/database/DBConfigProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/resources/LoadProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/core/model/service/StaticFileRequestProxy.h"
#include "shell/core/model/telemetry/LogStashProxy.h"

#include <QFile>

namespace {

rt::XmlElement::Ptr shippedMigrations() {
    QFile file(APP_FILES "/configs/migrations/migrations.xml");
    // EXPECT rather than ASSERT, because ASSERT needs a function that returns void.
    EXPECT_TRUE(file.open(QFile::ReadOnly));
    return rt::XmlElement::parse(file.readAll());
}

/// Nothing of the app is installed yet: no catalogue, no packages.
rt::Value emptyCatalogue() {
    return rt::Value::object({{"course_data", rt::Value::object()},
                              {"course_type", "vorizeviz"},
                              {"local_dlc", rt::Value::object()},
                              {"course_unit_package_hash", rt::Value::object()}});
}

}  // namespace

ConfigTest::ConfigTest() : facade(KidoraFacade::getInstance()) {
    rt::setDirectories(APP_FILES, folder.path());
    ResUtil::setScaleFactor(1);
    const rt::Value database =
        rt::Value::object({{"dbFileName", "dorvi.db"},
                           {"firstTimeDb", "configs/migrations/firstTimeDbWithGoodData.db"}});
    // The production environment is the server's own, so the addresses the proxies get from it
    // lead to this test's server.
    const rt::Value environment =
        rt::Value::object({{EnvProxy::MODE_PRODUCTION, server.environment()}});

    facade.registerProxy(std::make_shared<LoadProxy>());
    facade.registerProxy(std::make_shared<StaticFileRequestProxy>());
    facade.registerProxy(std::make_shared<LogStashProxy>());
    facade.registerProxy(std::make_shared<ClassesProxy>());
    facade.registerProxy(std::make_shared<DBConfigProxy>(database));
    facade.registerProxy(std::make_shared<ServiceProxy>());
    facade.registerProxy(std::make_shared<EnvProxy>(rt::Value::object({{"env", environment}})));
    facade.registerProxy(std::make_shared<DBProxy>(shippedMigrations()));
    facade.registerProxy(std::make_shared<CourseProxy>());
    facade.registerProxy(std::make_shared<LocalStorageProxy>());
    facade.registerProxy(std::make_shared<UpdateConfigProxy>());
    for (const QString& name :
         {NotificationName::SAVE_REMOTE_RES_LIST, NotificationName::LOAD_SAVE_REMOTE_RES_LIST,
          NotificationName::STOP_CURT_REMOTE_LOAD})
        facade.registerCommand<LoadSaveRemoteResCmd>(name);
    // Comes last, as it needs the registered LocalStorageProxy. With the empty catalogue no course
    // is known until a test fetches one.
    facade.proxy<LocalStorageProxy>()->initDataCfg(emptyCatalogue(), nullptr);
}

ConfigTest::~ConfigTest() {
    // The proxies go while folder and server still exist, since members are destroyed after this
    // body. Resetting the shared facade also keeps them out of the next test.
    KidoraFacade::reset();
    rt::setDirectories({}, {});
}

QByteArray ConfigTest::stored(const QString& path) const {
    QFile file(folder.filePath("storage/" + path));
    // A missing file gives a null array, which equals "" in a comparison, so a test that expects
    // "" accepts an empty file too.
    return file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
}

void ConfigTest::store(const QString& path, const QByteArray& content) const {
    ASSERT_TRUE(rt::writeFile(folder.filePath("storage/" + path), content));
}

void ConfigTest::finishLoading() {
    // Two halves for each request, and one that may follow.
    for (int i = 0; i < 3; ++i) {
        // The empty list serves as a marker: its callback comes when the queue has reached it,
        // after the loads that were waiting before. Waiting on three markers in turn covers loads
        // that are queued by the end of earlier ones.
        bool isDone = false;
        facade.proxy<LoadProxy>()->backgroundLoadDelegate().loadResList({}, [&] { isDone = true; });
        ASSERT_TRUE(testing_support::waitUntil([&] { return isDone; }));
    }
}
