/*
 * Sets up the tablet that the package and shelf tests share: a server with a shortened course, a
 * signed-in session, the storage and a recorder for notifications. Time is a test clock, which
 * finish() moves while the server's answers come in. A changed environment or a restarted app is
 * made by registering a new proxy, so one test can go through several starts.
 */
#include "PackagesTest.h"

#include "runtime/net/HttpClient.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/service/ServiceProxy.h"

PackagesTest::PackagesTest() {
    // The tests count files: eight packages and two videos, however the course grows.
    school::Course& course =
        *std::ranges::find(server.school().curriculum.courses, 11, &school::Course::id);
    course.units.resize(4);
    server.files().put("/app/dorvi/course/vorizeviz.mv.conf",
                       R"({"11": {"mv": ["colours", "fruit"], "navi_key": ["Colours", "Fruit"]}})");
    rt::trustCertificates(server.authority());
    useEnvironment(rt::Value::object({{"useZipResource", true}}));
    const auto& session = server.school().sessions.signIn("20150001", "tablet");
    facade.proxy<ServiceProxy>()->setSession({session.passportId, session.requestToken});
    facade.registerMediator(notes);
    // This comes last, so that the storage starts with environment, session and recorder in place.
    restart();
}

void PackagesTest::useEnvironment(const rt::Value& changes) {
    const rt::Value section = server.environment();
    rt::Value environment = section.clone();
    for (const auto& [name, value] : changes.members())
        environment.set(name, value);
    const rt::Value modes = rt::Value::object({{EnvProxy::MODE_PRODUCTION, environment}});
    facade.registerProxy(std::make_shared<EnvProxy>(rt::Value::object({{"env", modes}})));
}

void PackagesTest::restart(const rt::Value& shipped) {
    rt::Value config = shipped.clone();
    config.set("course_type", "vorizeviz");
    config.set("course_data", rt::Value::fromJson(*server.files().read(
                                  "/app/dorvi/course/vorizeviz_all_in_one.conf.json")));
    // The new storage keeps nothing from the old one's memory, while the files on disk stay. Do
    // not use a reference from storage() across this call.
    facade.registerProxy(std::make_shared<LocalStorageProxy>());
    storage().initDataCfg(config, nullptr);
}

bool PackagesTest::finish(const std::function<bool()>& condition, int patience) {
    for (int i = 0; i < patience; ++i) {
        // The condition is checked before the clock moves, so one that already holds costs no
        // clock time. After the default 3000 rounds the clock has moved by 3000 and the caller
        // gets false, which it has to check.
        if (testing_support::waitUntil(condition, 5)) return true;
        clock.advance(1);
    }
    return false;
}

QStringList PackagesTest::Notes::listNotificationInterests() const {
    using Names = NotificationName;
    return {Names::LOAD_TASK_PROGRESS,
            Names::LOAD_TASK_COMPLETE,
            Names::LOAD_TASK_FAIL,
            Names::LOAD_TASK_INTERRUPT,
            Names::SHOW_ALERT,
            Names::SHOW_MSG_PANEL,
            Names::SHOW_ERROR_MSG_PANEL,
            Names::CHANGE_USER_COURSE_COMPLETE,
            Names::LOAD_USER_COURSE_COVER_COMPLETE};
}

void PackagesTest::Notes::handleNotification(const rt::Notification& notification) {
    const QByteArray body = notification.body.toJson();
    all += notification.body.isList() ? notification.name + " " + body : notification.name;
    lastBody = notification.body.as<rt::SharedObject>();
    // The hook runs last, so that it finds this note in all and lastBody.
    if (onNote) onNote();
}

bool PackagesTest::Notes::has(const QString& name) const {
    // Compares the beginning, because a list body is appended to the name. A longer name that
    // begins alike matches too.
    return std::ranges::any_of(all, [&](const QString& note) { return note.startsWith(name); });
}
