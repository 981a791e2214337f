#pragma once

#include "app/KidoraStage.h"
#include "schoolserver/server/SchoolServer.h"
#include "testing/Testing.h"

#include <QTemporaryDir>

#include <functional>
#include <memory>

namespace testing_support {

/// The whole app on a screen without a window, with a school server and a tablet of its own, in
/// time that passes only while somebody waits for something.
class AppTest : public ScreenTest {
protected:
    AppTest();
    ~AppTest() override;

    void start() { app = std::make_unique<KidoraStage>(screen); }
    void close() { app.reset(); }
    /// Lets the app go on until the condition holds; false when that takes longer.
    bool passUntil(const std::function<bool()>& condition, qint64 longestMs = 60'000);
    void pass(qint64 ms) {
        passUntil([] { return false; }, ms);
    }

    /// Another content for one of the app's files, or null to take it away.
    void replaceFile(const QString& path, const QByteArray& content);

    /// Names of these notifications as they are sent from now on, with their type if they have one.
    std::shared_ptr<QStringList> watch(const QStringList& notifications);

    school::SchoolServer server;
    QTemporaryDir tablet;
    std::unique_ptr<KidoraStage> app;
};

}  // namespace testing_support
