/*
 * Makes sure that passwords, tokens and keys don't turn up in logs, stored files or records sent
 * out. Logging is raised to its most talkative level before the app starts, then requests succeed
 * and fail so that both kinds leave their traces. What was stored, sent and logged is joined and
 * searched for each secret.
 */
#include "LobbyTest.h"
#include "shell/constant/AppConfig.h"
#include "shell/core/model/service/ServiceProxy.h"

#include <QDirIterator>

using rt::Value;
using school::Fault;

class SecretsTest : public LobbyTest {
protected:
    /// As somebody does who looks for a fault.
    void logEverything() {
        const QString path = "configs/env-config.json";
        QFile file(files.folder() + "/app/" + path);
        ASSERT_TRUE(file.open(QFile::ReadOnly));
        const Value config = Value::fromJson(file.readAll());
        Value section = config["env"][AppConfig::PRODUCT_MODE];
        section.set("logLevel", "debug");
        section.set("httpLogLevel", "debug");
        section["db"].set("dbLoggingLevel", 2);
        files.replace(path, config.toJson());
    }
    /// What the tablet keeps, and what the collector and the analytics service got.
    QByteArray traces() {
        // Files and sent records are joined unparsed, so a secret is found wherever it stands in
        // them.
        QByteArray all;
        QDirIterator kept(files.folder() + "/storage", QDir::Files, QDirIterator::Subdirectories);
        while (kept.hasNext()) {
            QFile file(kept.next());
            if (file.open(QFile::ReadOnly)) all += file.readAll();
        }
        for (const char* service : {"/data_array", "/analytics"})
            for (const school::Request& request : server.requests(service))
                all += request.fields.toJson();
        return all;
    }
    QStringList secrets() {
        QStringList all = {"hello123", server.school().hashPassword("hello123"),
                           AppConfig::PASSWORD_SALT(), AppConfig::LOGSTASH_TOKEN()};
        // Read from the school, which knows the tokens of every session, the guest's included. The
        // list holds only the sessions that exist at the time of the call.
        const Value sessions = school::toValue(server.school().sessions)["sessions"];
        for (const Value& session : sessions.items())
            all += {session["login_token"].text(), session["request_token"].text()};
        return all;
    }
};

TEST_F(SecretsTest, StayOutOfLogsRecordsAndFiles) {
    logEverything();
    testing_support::LogCapture log;
    enterLobby();
    signIn(WANG);
    QStringList secrets = this->secrets();
    facade().proxy<ServiceProxy>()->generateAccessToken(
        [&](const QString& token) { secrets += token; });
    // Four fixed secrets, two tokens for each of two sessions and the generated one: 4 + 4 + 1 =
    // 9. The last arrives by callback and has to be waited for.
    EXPECT_TRUE(passUntil([&] { return secrets.size() == 9; }));

    // Failures are told in detail, and kept when the collector fails as well.
    server.setFault("", Fault::cut());
    facade().proxy<ServiceProxy>()->editAvatarName("小雨", {});
    // Two minutes in steps of 10 seconds give the failing deliveries many chances to be repeated
    // and stored.
    for (int batch = 0; batch < 12; ++batch) {
        clock.advance(10'000);
        pass(100);
    }
    // Taken before the faults are cleared, since records that are delivered later need not stay in
    // the storage.
    const QByteArray kept = traces();
    server.clearFaults();
    signIn(WANG);
    clock.advance(10'000);
    pass(100);

    // These two checks prove that there was something to search; without them, empty logs would
    // pass the test.
    EXPECT_TRUE(kept.contains("service_request")) << "the records are in the database";
    EXPECT_FALSE(log.lines.filter("SQL Execute Time").isEmpty());
    const QByteArray all = kept + traces() + log.lines.join('\n').toUtf8();
    for (const QString& secret : secrets) {
        // An empty secret would be found in any text, so it is reported on its own.
        EXPECT_FALSE(secret.isEmpty());
        EXPECT_FALSE(all.contains(secret.toUtf8())) << secret;
    }
}
