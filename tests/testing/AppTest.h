#pragma once

#include "app/KidoraStage.h"
#include "pupil/tablet/Tablet.h"
#include "shell/constant/NotificationName.h"
#include "testing/Testing.h"

#include <functional>
#include <memory>

namespace testing_support {

/// The whole app on a screen without a window, with a school server and a tablet of its own, in
/// time that passes only while somebody waits for something.
class AppTest : public ScreenTest {
protected:
    using Direction = scripted::Direction;
    using Thing = scripted::Thing;

    void start() { tablet.start(); }
    /// The launch picture has gone and the first page is open.
    bool startToFirstPage();
    void close() { tablet.close(); }

    /// Lets the app go on until the condition holds; false when that takes longer.
    bool passUntil(const std::function<bool()>& condition, qint64 longestMs = 60'000) {
        return pupil.pace().passUntil(condition, longestMs);
    }
    void pass(qint64 ms) { pupil.pace().pass(ms); }

    /// What is sent under these names from now on, each with its type if it has one.
    std::shared_ptr<QStringList> watch(const QStringList& notifications);
    KidoraFacade& facade() { return KidoraFacade::getInstance(); }

    scripted::Tablet tablet{clock};
    scripted::Pupil& pupil = tablet.pupil;
    school::SchoolServer& server = tablet.server;
    AppFiles& files = tablet.files;
};

}  // namespace testing_support
