#pragma once

#include "pupil/ways/Classes.h"
#include "pupil/ways/Lists.h"
#include "pupil/ways/Runs.h"
#include "pupil/ways/SigningIn.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/view/LoadingViewMdt.h"
#include "testing/AppTest.h"

class NewcomerTest : public testing_support::AppTest {
protected:
    using Fault = school::Fault;
    using Value = rt::Value;
    static inline const QString WANG = "20150001";

    NewcomerTest()
        : _logTarget(rt::Logger::addTarget(
              [this](const rt::LogRecord& record) { _log += record.message + '\n'; })) {}
    ~NewcomerTest() override { rt::Logger::removeTarget(_logTarget); }

    void inLobbyAs(const QString& account) {
        ways::signInAtOnce(tablet, account);
        ways::waitForLobby(pupil);
    }
    User::Ptr user() { return facade().proxy<DBProxy>()->currentUser(); }
    void waitForSignIn(const QString& account) {
        pupil.waitUntil(account + " is signed in",
                        [&] { return user() && user()->logged && user()->passportId == account; });
    }
    bool isWaiting() { return facade().mediator<LoadingViewMdt>()->isWaiting(); }

    /// Closes the message panel and answers what it said.
    QString dismissPanel() {
        pupil.waitToTouch("msgUI/confirmBtn", 120'000);
        const QString text = pupil.read("msgUI/text");
        pupil.tap("msgUI/confirmBtn");
        return text;
    }

    /// From now on the app writes down all that it can.
    static void logEverything() { rt::Logger::setLevel(rt::LogLevel::Debug); }
    /// The app's own log, and what has gone to the collector.
    QString logs() {
        pupil.wait(60'000);
        QString all = _log;
        for (const school::Request& batch : server.requests("/data_array"))
            all += batch.fields.toJson();
        return all;
    }

private:
    QString _log;
    int _logTarget;
};
