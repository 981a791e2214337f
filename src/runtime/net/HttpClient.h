#pragma once

#include "runtime/base/Errand.h"
#include "runtime/base/Lifetime.h"

#include <QByteArray>
#include <QObject>
#include <QPointer>
#include <QSslConfiguration>
#include <QString>

#include <functional>
#include <optional>
#include <utility>
#include <vector>

class QNetworkReply;
class QUrl;

namespace rt {

struct HttpRequest {
    QString url;
    QByteArray method = "GET";
    QByteArray body = {};
    std::vector<std::pair<QByteArray, QByteArray>> headers = {};
    /// The answer must be whole after this time; 0: no limit.
    qint64 timeoutMs = 0;
    /// Nothing came for this time: the connection counts as stalled; 0: no limit.
    qint64 idleTimeoutMs = 0;
    bool useCache = false;
    /// Certificates and host names are always checked, against these settings when given.
    std::optional<QSslConfiguration> tls = {};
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
    /// The reason and the address, without its query.
    QString text;
};

/// Sends one request after another. The callbacks come from the event loop, never inside send(),
/// and any of them may send anew or destroy the client.
///
/// Redirects are followed, but not from https to http; cookies and passwords do not go along to
/// another host.
class HttpClient {
public:
    HttpClient() = default;
    /// Ends a running request without a word.
    ~HttpClient();

    std::function<void(const HttpResponse&)> onStatus;
    std::function<void(const QByteArray& chunk)> onData;
    /// The total is -1 when the server does not tell it.
    std::function<void(qint64 received, qint64 total)> onProgress;
    /// How much of the request's body is on its way.
    std::function<void(qint64 sent, qint64 total)> onUploadProgress;
    /// The whole answer came, whatever its status.
    std::function<void(const HttpResponse&)> onComplete;
    std::function<void(const HttpFailure&)> onFail;

    /// A request that still runs is given up.
    void send(const HttpRequest& request);
    void cancel();
    bool isRunning() const { return _isRunning; }

private:
    void start();
    void dropReply();
    void tellSent(qint64 sent, qint64 total);
    void readHeaders();
    void redirect(const QUrl& target);
    void readBody();
    void finish();
    void fail(HttpFailure::Kind kind, int id, const QString& reason);
    void failWhenIdle();

    HttpRequest _request;
    HttpResponse _response;
    QPointer<QNetworkReply> _reply;
    std::optional<Errand> _errand;  // while there is a reply
    QObject _receiver;
    bool _isRunning = false;
    int _redirectsLeft = 0;
    qint64 _received = 0;
    qint64 _lastSign = 0;
    /// Of the running request.
    Lifetime _life;
};

/// The address as texts and logs may show it: queries and user names can hold secrets.
QString publicAddress(const QString& url);

/// More authorities to trust than the system's, as for a local test server.
void trustCertificates(const QString& pemFile);

}  // namespace rt
