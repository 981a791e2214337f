#pragma once

#include "pupil/Pupil.h"
#include "runtime/base/Random.h"
#include "schoolserver/server/SchoolServer.h"
#include "testing/AppFiles.h"

#include <memory>

class KidoraStage;

namespace scripted {

/// A new tablet with the app on it, a school of its own and the pupil who holds it. The app shows
/// on the screen that exists.
class Tablet {
public:
    /// Whatever the app shuffles follows from the seed.
    explicit Tablet(rt::ManualClock& clock, quint32 seed = 1);
    ~Tablet();

    /// Starts the app and lets no time pass; ways::openApp() goes on to the lobby. An app that runs
    /// is closed first. What it has stored stays.
    void start();
    void close();
    bool isRunning() const { return bool(_app); }

    /// Sends a notification to the app: a short cut for what no finger can cause.
    void tell(const QString& notification, const rt::Value& body = {}, const QString& type = {});
    /// The app knows of it at once.
    void setNetwork(bool hasNetwork);

    school::SchoolServer server;
    AppFiles files{server.environment()};
    Pupil pupil;
    /// The addresses that the app has opened in the system's browser.
    QStringList browsed;

private:
    rt::FixedRandom _chance;
    std::unique_ptr<KidoraStage> _app;
};

}  // namespace scripted
