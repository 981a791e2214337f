/*
 * Runs one HTTP request at a time for each client, on a network manager that the clients share.
 * send() starts the timers and start() the reply, whose signals lead through readHeaders() and
 * readBody() to finish(); a redirect drops the reply and goes back to start() with a changed
 * request. The request ends in cancel(), followed by onComplete or onFail when it was not the
 * caller who ended it. cancel() renews _life, which stops the timers and tells a method that has
 * just called back that its request is over.
 */
#include "runtime/net/HttpClient.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Directories.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"

#include <QCoreApplication>
#include <QNetworkAccessManager>
#include <QNetworkDiskCache>
#include <QNetworkReply>
#include <QUrl>

#include <array>
#include <zlib.h>

namespace rt {

namespace {

// Ten hops are followed; the eleventh fails.
constexpr int maxRedirects = 10;

/// One for the process: it keeps connections open from one request to the next.
QNetworkAccessManager& manager() {
    static QPointer<QNetworkAccessManager> instance;
    if (!instance) {
        instance = new QNetworkAccessManager;
        instance->setCache(new QNetworkDiskCache);
        qAddPostRoutine([] { delete instance; });
    }
    return *instance;
}

QNetworkDiskCache& cache() {
    auto* cache = static_cast<QNetworkDiskCache*>(manager().cache());
    const QString folder = directoryPath(Directory::Cache) + "/http/";
    // Qt gives its folder with a slash at the end. Without one in ours, the two would differ at
    // each request.
    if (cache->cacheDirectory() != folder) cache->setCacheDirectory(folder);
    return *cache;
}

QNetworkRequest prepared(const HttpRequest& request, const QUrl& url) {
    using Request = QNetworkRequest;
    Request prepared(url);
    // Where Qt unpacks an answer, one that was cut short looks whole.
    prepared.setRawHeader("Accept-Encoding", "gzip");
    // The request's own headers come last and so replace a default of the same name.
    for (const auto& [name, value] : request.headers)
        prepared.setRawHeader(name, value);
    // redirect() and the request's headers do this work instead of Qt, which follows no redirect
    // here and neither sends nor keeps cookies by itself.
    prepared.setAttribute(Request::RedirectPolicyAttribute, Request::ManualRedirectPolicy);
    prepared.setAttribute(Request::CookieLoadControlAttribute, Request::Manual);
    prepared.setAttribute(Request::CookieSaveControlAttribute, Request::Manual);
    prepared.setAttribute(Request::CacheSaveControlAttribute, request.useCache);
    prepared.setAttribute(Request::CacheLoadControlAttribute,
                          request.useCache ? Request::PreferNetwork : Request::AlwaysNetwork);

    QSslConfiguration tls = request.tls.value_or(QSslConfiguration::defaultConfiguration());
    tls.setPeerVerifyMode(QSslSocket::VerifyPeer);
    prepared.setSslConfiguration(tls);
    // Qt keeps a connection for the next request by this name; one that was checked against other
    // settings must not serve a request that brings its own.
    if (request.tls) prepared.setPeerVerifyName(url.host());
    return prepared;
}

/// Qt also calls it an error when the server answers with a status of 400 and above.
bool isAnswer(QNetworkReply::NetworkError error, int status) {
    if (error == QNetworkReply::NoError) return true;
    // Qt's codes go up from connection to proxy, content and server errors. A 404 comes as
    // ContentNotFoundError, above the limit, and is an answer; a connection that breaks off in the
    // body of a 404 comes as RemoteHostClosedError, below it, and is none.
    const bool isFromServer = error >= QNetworkReply::ProxyAuthenticationRequiredError &&
                              error != QNetworkReply::ProtocolFailure;
    return status >= 400 && isFromServer;
}

bool isPacked(const HttpResponse& response) {
    const QByteArray encoding = response.header("Content-Encoding").toLower();
    return encoding == "gzip" || encoding == "deflate";
}

/// Nothing when the end is missing or anything is damaged.
std::optional<QByteArray> unpacked(QByteArray packed) {
    constexpr int withAnyHeader = 32;
    z_stream stream{};
    stream.next_in = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_in = uInt(packed.size());
    // zlib then tells a gzip header from a zlib one by itself, which covers both encodings that
    // isPacked() accepts.
    int state = inflateInit2(&stream, MAX_WBITS + withAnyHeader);
    QByteArray content;
    std::array<char, 65536> piece;
    // When the input stops before the end mark, inflate() returns Z_BUF_ERROR once it can do no
    // more. That ends the loop without Z_STREAM_END, and the result is nothing rather than a part.
    while (state == Z_OK) {
        stream.next_out = reinterpret_cast<Bytef*>(piece.data());
        stream.avail_out = piece.size();
        state = inflate(&stream, Z_NO_FLUSH);
        content.append(piece.data(), qsizetype(piece.size() - stream.avail_out));
        // A server may send several archives in a row.
        if (state == Z_STREAM_END && stream.avail_in > 0) state = inflateReset(&stream);
    }
    inflateEnd(&stream);
    return state == Z_STREAM_END ? std::optional(content) : std::nullopt;
}

HttpFailure::Kind kindOf(QNetworkReply::NetworkError error) {
    return error == QNetworkReply::SslHandshakeFailedError ? HttpFailure::Kind::Security
                                                           : HttpFailure::Kind::Io;
}

bool isCredential(const std::pair<QByteArray, QByteArray>& header) {
    const QByteArray name = header.first.toLower();
    return name == "cookie" || name == "authorization";
}

}  // namespace

// User name, password, query and fragment can hold secrets, so log lines and failure texts get the
// address without them.
QString publicAddress(const QString& url) {
    return QUrl(url).toString(QUrl::RemoveUserInfo | QUrl::RemoveQuery | QUrl::RemoveFragment);
}

void trustCertificates(const QString& pemFile) {
    static const Logger log("net");
    // This is a copy, so it has to be set again below. prepared() takes it up for requests without
    // TLS settings of their own.
    QSslConfiguration tls = QSslConfiguration::defaultConfiguration();
    if (!tls.addCaCertificates(pemFile)) log.error("no certificates in {0}", {pemFile});
    QSslConfiguration::setDefaultConfiguration(tls);
    // Qt goes on using the old settings for a host and port that it has talked to.
    manager().clearConnectionCache();
}

QByteArray HttpResponse::header(const QByteArray& name) const {
    // The first of several headers with one name wins; a missing header looks like an empty one.
    for (const auto& [key, value] : headers)
        if (key.compare(name, Qt::CaseInsensitive) == 0) return value;
    return {};
}

HttpClient::~HttpClient() {
    cancel();
}

void HttpClient::cancel() {
    _life.restart();
    _isRunning = false;
    dropReply();
}

void HttpClient::dropReply() {
    _errand.reset();
    if (!_reply) return;
    // Only ours: what Qt listens to itself closes the connection.
    _reply->disconnect(&_receiver);
    // Its end breaks the request off. After abort() it would still hear of an error that is on its
    // way, such as a status of 404, and Qt would complain about the second one.
    QMetaObject::invokeMethod(
        &manager(), [reply = _reply] { delete reply; }, Qt::QueuedConnection);
    _reply.clear();
}

void HttpClient::send(const HttpRequest& request) {
    cancel();
    _request = request;
    _isRunning = true;
    _redirectsLeft = maxRedirects;
    _lastSign = clock().runTime();
    // This limit covers the request with its redirects, since start() does not renew it. Zero
    // turns it off.
    if (request.timeoutMs > 0)
        clock().after(request.timeoutMs, _life, [this] {
            fail(HttpFailure::Kind::Timeout, QNetworkReply::TimeoutError, "no answer in time");
        });
    if (request.idleTimeoutMs > 0) failWhenIdle();
    start();
}

void HttpClient::start() {
    const QUrl url(_request.url);
    const bool isWebAddress = url.scheme() == "http" || url.scheme() == "https";
    if (!isWebAddress || url.host().isEmpty()) {
        // Put off, so that send() does not call back before it returns; cancel() still stops it.
        later(_life.bind([this] {
            fail(HttpFailure::Kind::Io, QNetworkReply::ProtocolUnknownError, "no web address");
        }));
        return;
    }

    _response = {};
    _received = 0;
    _errand.emplace(publicAddress(_request.url));
    const QNetworkRequest request = prepared(_request, url);
    // An answer that was kept earlier is out of date after a request that went past it.
    QNetworkDiskCache& kept = cache();
    if (!_request.useCache) kept.remove(url);
    _reply = _request.method == "GET"
                 ? manager().get(request)
                 : manager().sendCustomRequest(request, _request.method, _request.body);
    QNetworkReply* reply = _reply;
    QObject::connect(reply, &QNetworkReply::metaDataChanged, &_receiver, [this] { readHeaders(); });
    QObject::connect(reply, &QNetworkReply::readyRead, &_receiver, [this] { readBody(); });
    QObject::connect(reply, &QNetworkReply::finished, &_receiver, [this] { finish(); });
    QObject::connect(reply, &QNetworkReply::uploadProgress, &_receiver,
                     [this](qint64 sent, qint64 total) { tellSent(sent, total); });
}

void HttpClient::tellSent(qint64 sent, qint64 total) {
    _lastSign = clock().runTime();
    // Qt ends with nothing of nothing.
    if (total <= 0) return;
    if (const auto call = onUploadProgress) deliver([&] { call(sent, total); });
}

void HttpClient::readHeaders() {
    const bool isKnown = _response.status != 0;
    // The signal can come again for one reply, but onStatus is told once.
    if (isKnown) return;
    _lastSign = clock().runTime();
    const QUrl target = _reply->attribute(QNetworkRequest::RedirectionTargetAttribute).toUrl();
    // The target may be relative to the current address. The caller hears nothing of the
    // redirecting answer, as this returns before onStatus.
    if (!target.isEmpty()) return redirect(_reply->url().resolved(target));

    _response.status = _reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
    _response.statusMessage =
        _reply->attribute(QNetworkRequest::HttpReasonPhraseAttribute).toString();
    for (const auto& [name, value] : _reply->rawHeaderPairs())
        // Qt joins headers of one name by a line break where a comma would be ambiguous.
        for (const QByteArray& line : value.split('\n'))
            _response.headers.emplace_back(name, line);

    const HttpResponse response = _response;
    if (const auto call = onStatus) deliver([&] { call(response); });
}

void HttpClient::redirect(const QUrl& target) {
    const QUrl from = _reply->url();
    const int status = _reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
    if (from.scheme() == "https" && target.scheme() != "https")
        return fail(HttpFailure::Kind::Security, QNetworkReply::InsecureRedirectError,
                    "redirected to an open connection");
    if (--_redirectsLeft < 0)
        return fail(HttpFailure::Kind::Io, QNetworkReply::TooManyRedirectsError,
                    "redirected too often");

    dropReply();
    _request.url = target.toString(QUrl::FullyEncoded);
    // Login data does not go along to another host. It is gone from _request for good, so a hop
    // back to the first host does not restore it.
    if (target.host() != from.host()) std::erase_if(_request.headers, isCredential);
    // 307 and 308 keep method and body. After a 301, 302 or 303 a POST goes on as GET, which
    // start() sends without the body.
    const bool repeatsMethod = status == 307 || status == 308 || _request.method == "HEAD";
    if (!repeatsMethod) _request.method = "GET";
    start();
}

void HttpClient::readBody() {
    // A packed body waits until it is whole.
    const bool isWaiting = isPacked(_response);
    const QByteArray chunk = isWaiting ? QByteArray() : _reply->readAll();
    // Packed bytes stay in the reply, so bytesAvailable() is already the sum, while otherwise the
    // new chunk is added. With 1000 bytes before and 500 new ones both give 1500.
    const qint64 received = isWaiting ? _reply->bytesAvailable() : _received + chunk.size();
    if (received == _received) return;
    _lastSign = clock().runTime();
    _received = received;

    const Lifetime::Token life = _life.token();
    if (const auto call = onData; call && !isWaiting) deliver([&] { call(chunk); });
    if (life.expired() || !onProgress) return;
    const QByteArray length = _response.header("Content-Length");
    const auto call = onProgress;
    // -1 stands for an unknown length. For a packed answer both numbers count packed bytes, so
    // they fit together.
    deliver([&] { call(received, length.isEmpty() ? -1 : length.toLongLong()); });
}

void HttpClient::finish() {
    const Lifetime::Token life = _life.token();
    // What is left in the reply must be counted before the length is checked.
    readBody();
    if (life.expired()) return;

    if (!isAnswer(_reply->error(), _response.status))
        return fail(kindOf(_reply->error()), _reply->error(), _reply->errorString());
    // Without a length header this compares with 0, so the answer is not short. An answer to HEAD
    // may name the length of a body that it does not bring.
    const bool isShort = _received < _response.header("Content-Length").toLongLong();
    if (isShort && _request.method != "HEAD")
        return fail(HttpFailure::Kind::Io, QNetworkReply::RemoteHostClosedError,
                    "the answer ends too early");
    if (isPacked(_response) && _received > 0) {
        const std::optional<QByteArray> body = unpacked(_reply->readAll());
        if (!body)
            return fail(HttpFailure::Kind::Io, QNetworkReply::ProtocolFailure,
                        "the packed answer is damaged");
        if (const auto call = onData) deliver([&] { call(*body); });
        if (life.expired()) return;
    }

    // Answer and callback are copied and the request is ended first, so that the callback can send
    // the next one without having it cancelled afterwards.
    const HttpResponse response = _response;
    const auto call = onComplete;
    cancel();
    if (call) deliver([&] { call(response); });
}

void HttpClient::fail(HttpFailure::Kind kind, int id, const QString& reason) {
    const HttpFailure failure{kind, id, reason + ": " + publicAddress(_request.url)};
    const auto call = onFail;
    cancel();
    if (call) deliver([&] { call(failure); });
}

void HttpClient::failWhenIdle() {
    // One timer is set again only when it runs out, not at each sign of life. With a limit of
    // 20000 ms and the last sign at 15000, the check at 20000 finds 15000 left and comes again at
    // 35000.
    const qint64 left = _lastSign + _request.idleTimeoutMs - clock().runTime();
    if (left > 0) {
        clock().after(left, _life, [this] { failWhenIdle(); });
        return;
    }
    fail(HttpFailure::Kind::Timeout, QNetworkReply::TimeoutError, "the connection stalls");
}

}  // namespace rt
