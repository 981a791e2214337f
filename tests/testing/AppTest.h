#pragma once

#include "app/KidoraStage.h"
#include "schoolserver/server/SchoolServer.h"
#include "shell/constant/NotificationName.h"
#include "testing/AppFiles.h"
#include "testing/Testing.h"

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
    /// The launch picture has gone and the first page is open.
    bool startToFirstPage();
    void close() { app.reset(); }

    /// Lets the app go on until the condition holds; false when that takes longer.
    bool passUntil(const std::function<bool()>& condition, qint64 longestMs = 60'000);
    void pass(qint64 ms) {
        passUntil([] { return false; }, ms);
    }

    /// What is sent under these names from now on, each with its type if it has one.
    std::shared_ptr<QStringList> watch(const QStringList& notifications);
    KidoraFacade& facade() { return KidoraFacade::getInstance(); }

    school::SchoolServer server;
    AppFiles files{server.environment()};
    std::unique_ptr<KidoraStage> app;
};

}  // namespace testing_support
