/*
 * Runs the account part of the shell against a school server that lives within the test. A test
 * calls the proxies, these talk to the server over HTTP or HTTPS, and Screen notes the
 * notifications that a pupil would see. The waiting helpers all rest on finish, which lets pace
 * move time on until a condition holds; settle takes the end of the spinner for the end of the
 * work.
 */
#pragma once

#include "StorageTest.h"
#include "pupil/Pace.h"
#include "runtime/net/HttpClient.h"
#include "schoolserver/server/SchoolServer.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/account/LoginProxy.h"
#include "shell/core/model/service/ServiceProxy.h"

/// A tablet that signs pupils in at the school server.
class AccountTest : public StorageTest {
protected:
    static inline const QString AMY = "20150001";
    static inline const QString BEN = "20150002";
    static inline const QString NEW_PUPIL = "20150008";  // has no avatar yet

    AccountTest() {
        // Must come before the first https request, or the client would refuse the server's
        // certificate.
        rt::trustCertificates(server.authority());
        useScheme("https");
        facade.registerProxy(service);
        facade.registerProxy(config());
        facade.registerProxy(db);
        facade.registerProxy(login);
        facade.registerProxy(classes);
        facade.registerMediator(screen);
        // Tells pace which requests to go on without: one that stays open without any time, a late
        // one with its delay in milliseconds.
        server.onFault = [this](const school::Request& request, const school::Fault& fault) {
            if (fault.staysOpen) pace.goOnWithout(request.path, {});
            if (fault.delayMs > 0) pace.goOnWithout(request.path, fault.delayMs);
        };
    }

    void useScheme(const QString& scheme) {
        const QString path = "/apis/dorvihub_student";
        // Both addresses are set alike, so calls meant for https follow the chosen scheme too.
        // They are static and hold this server's address, so the constructor sets them anew for
        // each test.
        ServiceProxy::API_URL_BASE =
            scheme == "https" ? server.httpsUrl(path) : server.httpUrl(path);
        ServiceProxy::API_URL_HTTPS_BASE = ServiceProxy::API_URL_BASE;
    }
    static User::Ptr typed(const QString& passportId, const QString& password = "hello123") {
        const auto user = std::make_shared<User>();
        user->passportId = passportId;
        user->password = password;
        return user;
    }

    /// Lets the servers answer and time pass until the condition holds.
    bool finish(const std::function<bool()>& condition, qint64 longest = 200'000) {
        return pace.passUntil(condition, longest);
    }
    /// Whatever was started ends, and the pupil can touch the screen again.
    bool settle() {
        // Only the spinner counts: work that shows none is not waited for, and a refused call
        // settles as well.
        return finish([this] { return !screen->isWaiting; });
    }
    void wait(qint64 ms) {
        // The condition never holds, so finish runs for the whole time, and its result means
        // nothing here.
        finish([] { return false; }, ms);
    }
    bool signIn(const QString& passportId) {
        // A refused sign-in also ends the spinner, so the pupil in the database decides.
        login->userLoginWithPW(typed(passportId));
        return settle() && db->currentUserPassportId() == passportId;
    }
    /// For whom the server takes what the tablet sends now.
    QString pupilOnServer() {
        const school::Session* session =
            server.school().sessions.withRequestToken(service->requestToken());
        return session ? session->passportId : QString("nobody");
    }

    /// Stands for all that a pupil sees: notes "name type" of the notifications.
    class Screen : public rt::Mediator {
    public:
        Screen() : Mediator("screen") {}
        QStringList listNotificationInterests() const override {
            return {NotificationName::SHOW_WAITING, NotificationName::CLOSE_WAITING,
                    NotificationName::LOGIN,        NotificationName::SHOW_MSG_PANEL,
                    NotificationName::POPUP,        NotificationName::SHOW_ERROR_MSG_PANEL,
                    DBProxy::USER_UPDATED};
        }
        void handleNotification(const rt::Notification& note) override {
            // A flag, not a count: one CLOSE_WAITING ends the wait however many SHOW_WAITING came
            // before. Other notes are kept in their order, the type after a space if there is one.
            if (note.name == NotificationName::SHOW_WAITING)
                isWaiting = true;
            else if (note.name == NotificationName::CLOSE_WAITING)
                isWaiting = false;
            else
                seen += note.type.isEmpty() ? note.name : note.name + " " + note.type;
        }
        bool isWaiting = false;
        QStringList seen;
    };

    school::SchoolServer server;
    std::shared_ptr<Screen> screen = std::make_shared<Screen>();
    std::shared_ptr<ServiceProxy> service = std::make_shared<ServiceProxy>();
    std::shared_ptr<DBProxy> db = std::make_shared<DBProxy>(shippedMigrations());
    std::shared_ptr<LoginProxy> login = std::make_shared<LoginProxy>();
    std::shared_ptr<ClassesProxy> classes = std::make_shared<ClassesProxy>();
    rt::Facade facade;
    scripted::Pace pace{clock};
};
