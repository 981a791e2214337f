#pragma once

#include "runtime/base/Lifetime.h"

#include <QByteArray>
#include <QSslConfiguration>
#include <QString>

#include <functional>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

class QNetworkReply;

namespace rt {

struct HttpRequest {
    QString url;
    QByteArray method = "GET";
    QByteArray body;
    std::vector<std::pair<QByteArray, QByteArray>> headers;
    /// The answer must be whole after this time; 0: no limit.
    qint64 timeoutMs = 0;
    /// Nothing came for this time: the connection counts as stalled; 0: no limit.
    qint64 idleTimeoutMs = 0;
    bool useCache = false;
    /// Certificates and host names are always checked, against these settings when given.
    std::optional<QSslConfiguration> tls;
};

struct HttpResponse {
    int status = 0;
    QString statusMessage;
    std::vector<std::pair<QByteArray, QByteArray>> headers;
    /// Empty without such a header; names are compared without regard to case.
    QByteArray header(const QByteArray& name) const;
    bool isSuccess() const { return status >= 200 && status < 300; }
};

/// Why there is no answer.
struct HttpFailure {
    enum class Kind { Io, Security, Timeout };
    Kind kind = Kind::Io;
    int id = 0;
    QString text;
};

/// Sends one request after another. The callbacks come from the event loop, never inside send().
class HttpClient {
public:
    HttpClient();
    /// Ends a running request without a word.
    ~HttpClient();

    std::function<void(const HttpResponse&)> onStatus;
    std::function<void(const QByteArray& chunk)> onData;
    std::function<void(qint64 received, qint64 total)> onProgress;
    /// The whole answer came, whatever its status.
    std::function<void(const HttpResponse&)> onComplete;
    std::function<void(const HttpFailure&)> onFail;

    /// A request that still runs is given up.
    void send(const HttpRequest& request);
    void cancel();
    bool isRunning() const { return bool(_reply); }

private:
    void finish();
    void fail(HttpFailure::Kind kind, int id, const QString& text);

    struct Abort {
        void operator()(QNetworkReply* reply) const;
    };
    std::unique_ptr<QNetworkReply, Abort> _reply;
    HttpResponse _response;
    quint64 _timeout = 0;
    quint64 _idleTimeout = 0;
    Lifetime _life;
};

/// More authorities to trust than the system's, as for a local test server.
void trustCertificates(const QString& pemFile);

}  // namespace rt
