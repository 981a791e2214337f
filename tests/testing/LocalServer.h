#pragma once

#include "runtime/base/Lifetime.h"

#include <QByteArray>
#include <QString>

#include <functional>
#include <map>
#include <memory>
#include <utility>
#include <vector>

class QTcpServer;
class QTcpSocket;

namespace testing_support {

/// What a client asked for.
struct LocalRequest {
    QByteArray method;
    QString path;
    QString query;
    std::map<QByteArray, QByteArray> headers;  // names in lower case
    QByteArray body;
};

/// What it gets, and what goes wrong with it.
struct LocalAnswer {
    enum class Fault {
        None,
        Short,    // a byte less than promised, then the connection closes
        Stalled,  // a byte less than promised, and the connection stays open
        HungUp,   // closed without a word; Qt's client may ask again before it gives up
    };

    QByteArray body;
    int status = 200;
    std::vector<std::pair<QByteArray, QByteArray>> headers = {};
    Fault fault = Fault::None;
    /// Passes on rt::clock().
    qint64 delayMs = 0;
};

/// A web server on this machine, for tests that run the event loop:
///
///     LocalServer server;
///     server.on("/hello", {"Hello"});
///     server.on("/echo", [](const LocalRequest& request) { return LocalAnswer{request.body}; });
///     load(server.url("/hello?name=Anna"));
///
/// Other paths are answered with 404.
class LocalServer {
public:
    enum class Scheme { Http, Https };
    using Handler = std::function<LocalAnswer(const LocalRequest&)>;

    explicit LocalServer(Scheme scheme = Scheme::Http);
    ~LocalServer();

    void on(const QString& path, Handler handler);
    void on(const QString& path, LocalAnswer answer);
    /// On "localhost", the only name that the certificate holds for.
    QString url(const QString& path) const;

    /// Everything that was asked, in its order.
    std::vector<LocalRequest> requests;

    /// The authority behind the certificate, made anew for each process; for
    /// rt::trustCertificates().
    static QString authorityFile();

private:
    void read(QTcpSocket* socket);
    void answer(QTcpSocket* socket, const LocalRequest& request);

    Scheme _scheme;
    std::map<QString, Handler> _handlers;
    std::unique_ptr<QTcpServer> _server;
    rt::Lifetime _life;
};

}  // namespace testing_support
