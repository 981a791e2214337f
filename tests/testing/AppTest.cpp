/*
 * Starts the app up to its first page and records notifications for the tests. Each watch()
 * registers a mediator of its own with the facade, which writes what it hears into a list shared
 * with the caller.
 */
#include "testing/AppTest.h"

namespace testing_support {

namespace {

class Witness : public rt::Mediator {
public:
    explicit Witness(const QStringList& interests)
        : Mediator("witness of " + interests.join(' ')), _interests(interests) {}
    QStringList listNotificationInterests() const override { return _interests; }
    // An entry is the name alone, or name and type with a space between them, in the order of
    // sending.
    void handleNotification(const rt::Notification& notification) override {
        *seen += notification.type.isEmpty() ? notification.name
                                             : notification.name + " " + notification.type;
    }
    // Shared, so that the caller's list does not depend on how long the facade keeps the mediator.
    std::shared_ptr<QStringList> seen = std::make_shared<QStringList>();

private:
    QStringList _interests;
};

}  // namespace

bool AppTest::startToFirstPage() {
    start();
    // Watching after start() is early enough, since time passes only in the wait below. False
    // means that the page did not open within its 60 seconds.
    const auto end = watch({NotificationName::STARTUP_LOADING_FADE_COMPLETE});
    return passUntil([&] { return !end->isEmpty(); });
}

std::shared_ptr<QStringList> AppTest::watch(const QStringList& notifications) {
    const auto witness = std::make_shared<Witness>(notifications);
    facade().registerMediator(witness);
    return witness->seen;
}

}  // namespace testing_support
