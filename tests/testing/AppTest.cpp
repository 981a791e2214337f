#include "testing/AppTest.h"

#include "ane/MobileTools.h"
#include "runtime/app/Application.h"
#include "runtime/base/Device.h"
#include "runtime/base/Directories.h"
#include "runtime/net/HttpClient.h"

#include <QDir>

namespace testing_support {

namespace {

/// A link to a folder becomes a folder of links, so that one of its files can be another one.
void unfold(const QString& folder) {
    const QString shipped = QFile::symLinkTarget(folder);
    if (shipped.isEmpty()) return;
    QFile::remove(folder);
    QDir().mkpath(folder);
    for (const QString& name : QDir(shipped).entryList(QDir::AllEntries | QDir::NoDotAndDotDot))
        QFile::link(shipped + "/" + name, folder + "/" + name);
}

class Witness : public rt::Mediator {
public:
    explicit Witness(const QStringList& interests)
        : Mediator("witness of " + interests.join(' ')), _interests(interests) {}
    QStringList listNotificationInterests() const override { return _interests; }
    void handleNotification(const rt::Notification& notification) override {
        *seen += notification.type.isEmpty() ? notification.name
                                             : notification.name + " " + notification.type;
    }
    std::shared_ptr<QStringList> seen = std::make_shared<QStringList>();

private:
    QStringList _interests;
};

}  // namespace

AppTest::AppTest() {
    QFile::link(KIDORA_APP_DIR, tablet.filePath("app"));
    rt::setDirectories(tablet.filePath("app"), tablet.path());
    rt::trustCertificates(server.authority());

    QFile file(KIDORA_APP_DIR "/configs/env-config.json");
    if (!file.open(QFile::ReadOnly)) throw rt::Error("the app's files are not built");
    const rt::Value environment = rt::Value::fromJson(file.readAll());
    const rt::Value addresses = server.environment();
    rt::Value section = environment["env"]["ipad-production"];
    for (const auto& [name, value] : addresses.members())
        section.set(name, value);
    section.set("logLevel", "debug");
    replaceFile("configs/env-config.json", environment.toJson());
}

AppTest::~AppTest() {
    close();
    rt::application().activate();
    MobileTools::reset();
    rt::device() = rt::describeThisMachine();
    rt::setDirectories({}, {});
    rt::Logger::setLevel(rt::LogLevel::Debug);
}

bool AppTest::passUntil(const std::function<bool()>& condition, qint64 longestMs) {
    constexpr qint64 step = 20;
    for (qint64 ms = 0; ms < longestMs; ms += step) {
        if (waitUntil(condition, 1)) return true;
        clock.advance(step);
    }
    return condition();
}

void AppTest::replaceFile(const QString& path, const QByteArray& content) {
    QString place = tablet.filePath("app");
    for (const QString& name : path.split('/')) {
        unfold(place);
        place += "/" + name;
    }
    QFile::remove(place);
    if (!content.isNull()) rt::writeFile(place, content);
}

std::shared_ptr<QStringList> AppTest::watch(const QStringList& notifications) {
    const auto witness = std::make_shared<Witness>(notifications);
    KidoraFacade::getInstance().registerMediator(witness);
    return witness->seen;
}

}  // namespace testing_support
