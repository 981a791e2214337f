/*
 * Answers HTTP and HTTPS requests on localhost from a table of handlers. The listener reports
 * arriving data to read(), which waits until parse() finds a whole request, records it and passes
 * it to answer(). That looks up the handler by path and sends the result at once or after its
 * delay. A connection serves one request and is then closed, unless the answer is to stall. All of
 * it runs on the event loop of the test, so a test that blocks the loop gets no answer.
 */
#include "testing/LocalServer.h"

#include "runtime/base/Clock.h"

#include <QFile>
#include <QPointer>
#include <QProcess>
#include <QSslConfiguration>
#include <QSslKey>
#include <QSslSocket>
#include <QTcpServer>
#include <QTemporaryDir>
#include <QUrl>

#include <optional>
#include <stdexcept>

namespace testing_support {

namespace {

/// A test authority and a certificate for "localhost", gone with the process.
class Certificates {
public:
    Certificates() {
        // Used for both certificates. "-nodes" leaves the keys without a passphrase, so that
        // nobody is asked for one.
        const QStringList newKey = {"req",    "-x509",    "-newkey",
                                    "ec",     "-pkeyopt", "ec_paramgen_curve:prime256v1",
                                    "-nodes", "-days",    "2"};
        run(newKey + QStringList{"-subj", "/CN=Test authority", "-keyout", path("authority.key"),
                                 "-out", path("authority.pem")});
        // Comes second because the authority's key signs it. Clients compare the host with
        // subjectAltName, and CA:FALSE keeps this certificate from counting as an authority
        // itself.
        run(newKey + QStringList{"-subj", "/CN=localhost", "-keyout", path("server.key"), "-out",
                                 path("server.pem"), "-CA", path("authority.pem"), "-CAkey",
                                 path("authority.key"), "-addext", "subjectAltName=DNS:localhost",
                                 "-addext", "basicConstraints=critical,CA:FALSE"});
    }

    QString path(const QString& name) const { return _folder.filePath(name); }

    QSslConfiguration forServer() const {
        QFile key(path("server.key"));
        if (!key.open(QIODevice::ReadOnly)) throw std::runtime_error("no key for the test server");
        QSslConfiguration configuration = QSslConfiguration::defaultConfiguration();
        configuration.setLocalCertificateChain(QSslCertificate::fromPath(path("server.pem")));
        configuration.setPrivateKey(QSslKey(&key, QSsl::Ec));
        // Clients are not asked for a certificate of their own.
        configuration.setPeerVerifyMode(QSslSocket::VerifyNone);
        return configuration;
    }

private:
    static void run(const QStringList& arguments) {
        QProcess openssl;
        openssl.start("openssl", arguments);
        // Also fails when openssl cannot be started or does not finish within the default wait.
        if (!openssl.waitForFinished() || openssl.exitCode() != 0)
            throw std::runtime_error("openssl made no certificate: " +
                                     openssl.readAllStandardError().toStdString());
    }

    QTemporaryDir _folder;
};

const Certificates& certificates() {
    // Made on first use, so a process that needs no HTTPS does not run openssl.
    static const Certificates instance;
    return instance;
}

class Listener : public QTcpServer {
public:
    Listener(bool isSecure, std::function<void(QTcpSocket*)> onData)
        : _isSecure(isSecure), _onData(std::move(onData)) {}

protected:
    void incomingConnection(qintptr handle) override {
        // The choice made here is what allows the static_cast below.
        QTcpSocket* socket = _isSecure ? new QSslSocket(this) : new QTcpSocket(this);
        socket->setSocketDescriptor(handle);
        // May come several times for one request, as data arrives in pieces. For a secure socket
        // it tells of decrypted data, so read() need not know the scheme.
        connect(socket, &QTcpSocket::readyRead, this, [this, socket] { _onData(socket); });
        // Frees each socket when its connection ends, not only together with the listener.
        connect(socket, &QTcpSocket::disconnected, socket, &QObject::deleteLater);
        if (!_isSecure) return;
        auto* secure = static_cast<QSslSocket*>(socket);
        secure->setSslConfiguration(certificates().forServer());
        secure->startServerEncryption();
    }

private:
    bool _isSecure;
    std::function<void(QTcpSocket*)> _onData;
};

/// Nothing while the request is not whole yet.
std::optional<LocalRequest> parse(const QByteArray& received) {
    const qsizetype headEnd = received.indexOf("\r\n\r\n");
    if (headEnd < 0) return std::nullopt;

    LocalRequest request;
    // Splitting at '\n' leaves a '\r' at the end of the lines. trimmed() takes it off the header
    // values, and in the first line it hangs on the HTTP version, which is not used.
    const QList<QByteArray> lines = received.left(headEnd).split('\n');
    const QList<QByteArray> words = lines.first().split(' ');
    const QString target = QString::fromUtf8(words.value(1));
    request.method = words.first();
    // "/hello?name=Anna" gives the path "/hello" and the query "name=Anna". The path is decoded,
    // the query stays as it was sent.
    request.path = QUrl::fromPercentEncoding(target.section('?', 0, 0).toUtf8());
    request.query = target.section('?', 1);
    for (const QByteArray& line : lines.mid(1)) {
        const qsizetype colon = line.indexOf(':');
        // A header that comes twice keeps its last value.
        request.headers[line.left(colon).toLower()] = line.mid(colon + 1).trimmed();
    }
    request.body = received.mid(headEnd + 4);
    // Without a content-length the lookup gives an empty value, which counts as 0, so the request
    // is whole as soon as its head is.
    const bool isWhole = request.body.size() >= request.headers["content-length"].toLongLong();
    return isWhole ? std::optional(request) : std::nullopt;
}

QByteArray written(const LocalAnswer& answer) {
    // Every fault promises one byte too many: "Hello" is announced with 5 bytes, or with 6 when
    // something is to go wrong. The client then waits for a byte that does not come.
    const bool isShort = answer.fault != LocalAnswer::Fault::None;
    QByteArray text = "HTTP/1.1 " + QByteArray::number(answer.status) + " Status " +
                      QByteArray::number(answer.status) + "\r\nConnection: close\r\n";
    text +=
        "Content-Length: " + QByteArray::number(answer.body.size() + (isShort ? 1 : 0)) + "\r\n";
    for (const auto& [name, value] : answer.headers)
        text += name + ": " + value + "\r\n";
    return text + "\r\n" + answer.body;
}

}  // namespace

LocalServer::LocalServer(Scheme scheme)
    : _scheme(scheme),
      _server(std::make_unique<Listener>(scheme == Scheme::Https,
                                         [this](QTcpSocket* socket) { read(socket); })) {
    // No port is named, so the system picks a free one and servers can run side by side. url()
    // tells which it is.
    if (!_server->listen(QHostAddress::LocalHost))
        throw std::runtime_error("the test server got no port");
}

// Defined here because the header only declares QTcpServer, and deleting it needs the whole class.
LocalServer::~LocalServer() = default;

void LocalServer::on(const QString& path, Handler handler) {
    // A second handler for the same path replaces the first, even between two requests. The path
    // is compared in its decoded form and without the query.
    _handlers[path] = std::move(handler);
}

void LocalServer::on(const QString& path, LocalAnswer answer) {
    on(path, [answer = std::move(answer)](const LocalRequest&) { return answer; });
}

QString LocalServer::url(const QString& path) const {
    const QString scheme = _scheme == Scheme::Https ? "https" : "http";
    return scheme + "://localhost:" + QString::number(_server->serverPort()) + path;
}

QString LocalServer::authorityFile() {
    return certificates().path("authority.pem");
}

void LocalServer::read(QTcpSocket* socket) {
    // Only peeks, so that an unfinished request stays in the socket and is parsed from its
    // beginning when more arrives.
    const std::optional<LocalRequest> request = parse(socket->peek(socket->bytesAvailable()));
    if (!request) return;
    socket->readAll();
    // Recorded before the answer, so requests that get a 404, a delay or a fault are counted too.
    requests.push_back(*request);
    answer(socket, *request);
}

void LocalServer::answer(QTcpSocket* socket, const LocalRequest& request) {
    const auto handler = _handlers.find(request.path);
    const LocalAnswer answer =
        handler == _handlers.end() ? LocalAnswer{"no such page", 404} : handler->second(request);
    // The client may hang up during the delay and the socket be deleted, which QPointer notices.
    // The answer is copied, since the local one is gone by then.
    const auto send = [socket = QPointer(socket), answer] {
        if (!socket) return;
        if (answer.fault != LocalAnswer::Fault::HungUp) socket->write(written(answer));
        // disconnectFromHost() first sends what is still waiting to be written, so the answer is
        // not cut off.
        if (answer.fault != LocalAnswer::Fault::Stalled) socket->disconnectFromHost();
    };
    if (answer.delayMs > 0)
        rt::clock().after(answer.delayMs, _life, send);
    else
        send();
}

}  // namespace testing_support
