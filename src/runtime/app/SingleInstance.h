#pragma once

#include <QStringList>

#include <memory>

class QLocalServer;
class QLockFile;

namespace rt {

/// Keeps a second start of the app from running beside the first: it hands its arguments over, and
/// the running app hears them as application()'s "invoke".
class SingleInstance {
public:
    SingleInstance();
    ~SingleInstance();

    /// True when the app runs already and has got the arguments; the caller should end then. Else
    /// this process is the first, and later starts hand theirs to it.
    bool handOver(const QStringList& arguments);

private:
    void listen(const QString& address);

    /// Held from before the server listens until it has gone.
    std::unique_ptr<QLockFile> _lock;
    std::unique_ptr<QLocalServer> _server;
};

}  // namespace rt
