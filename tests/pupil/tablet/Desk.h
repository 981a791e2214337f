#pragma once

#include "runtime/base/Clock.h"
#include "schoolserver/server/SchoolServer.h"
#include "testing/AppFiles.h"

#include <QProcess>

#include <optional>

namespace scripted {

/// A new tablet's storage and its school, for an app that lives in a second start of this program:
/// there it can be killed, or measured alone.
class Desk {
public:
    /// Serves the app until its process has ended. Throws rt::Error when that does not start.
    void runApp(QProcess& process, const QStringList& arguments) const;

    /// Those of runApp() in the second start; nothing in any other.
    static std::optional<QStringList> appArguments();
    /// In the second start, once its Tablet is made: gives that the desk's storage and school in
    /// place of its own.
    static void sitDown();

private:
    /// It shows the day that the app's clock starts with.
    rt::ManualClock _clock;
    school::SchoolServer _server;
    AppFiles _files{_server.environment()};
};

}  // namespace scripted
