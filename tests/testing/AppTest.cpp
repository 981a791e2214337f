#include "testing/AppTest.h"

#include "ane/MobileTools.h"
#include "runtime/app/Application.h"
#include "runtime/base/Device.h"
#include "runtime/net/HttpClient.h"

namespace testing_support {

namespace {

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
    rt::trustCertificates(server.authority());
}

AppTest::~AppTest() {
    close();
    rt::application().activate();
    MobileTools::reset();
    rt::device() = rt::describeThisMachine();
    rt::Logger::setLevel(rt::LogLevel::Debug);
}

bool AppTest::startToFirstPage() {
    start();
    const auto end = watch({NotificationName::STARTUP_LOADING_FADE_COMPLETE});
    return passUntil([&] { return !end->isEmpty(); });
}

bool AppTest::passUntil(const std::function<bool()>& condition, qint64 longestMs) {
    constexpr qint64 step = 20;
    for (qint64 ms = 0; ms < longestMs; ms += step) {
        if (waitUntil(condition, 1)) return true;
        clock.advance(step);
    }
    return condition();
}

std::shared_ptr<QStringList> AppTest::watch(const QStringList& notifications) {
    const auto witness = std::make_shared<Witness>(notifications);
    facade().registerMediator(witness);
    return witness->seen;
}

}  // namespace testing_support
