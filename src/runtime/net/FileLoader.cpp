/*
 * Loads the bytes of a file and reports through callbacks, either from disk at a later moment or
 * through HttpClient, whose chunks are gathered until the answer is complete. Both ways end in
 * onComplete or onFail, unless cancel() or a new load() cuts them off.
 */
#include "runtime/net/FileLoader.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Directories.h"
#include "runtime/base/Error.h"

#include <QFile>
#include <QNetworkReply>

namespace rt {

void FileLoader::cancel() {
    _life.restart();
    _http.cancel();
    _bytes.clear();
}

void FileLoader::load(const QString& address, bool useCache) {
    cancel();
    _address = address;
    const bool isRemote = address.startsWith("http://") || address.startsWith("https://");
    if (!isRemote) {
        later(_life.bind([this] { loadLocal(); }));
        return;
    }

    _http.onStatus = [this](const HttpResponse& response) {
        // A callback may cancel or start another load, which ends this life. The token shows it,
        // and nothing more of the old load is reported.
        const Lifetime::Token life = _life.token();
        if (const auto call = onOpen) call();
        if (life.expired()) return;
        if (const auto call = onStatus) call(response.status);
    };
    _http.onData = [this](const QByteArray& chunk) { _bytes += chunk; };
    // This callback and onFail below are copied for the request, so they must be set before
    // load(); onOpen, onStatus and onComplete are looked up when they are due.
    _http.onProgress = onProgress;
    _http.onComplete = [this](const HttpResponse& response) { finish(response); };
    _http.onFail = onFail;

    HttpRequest request;
    request.url = address;
    request.idleTimeoutMs = idleTimeoutMs;
    request.useCache = useCache;
    _http.send(request);
}

void FileLoader::loadLocal() {
    const QString path = localFile(_address);
    if (path.isEmpty()) return fail("no file of this app");
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly)) return fail(file.errorString());

    const Lifetime::Token life = _life.token();
    if (const auto call = onOpen) call();
    if (life.expired()) return;
    const QByteArray bytes = file.readAll();
    if (file.error() != QFile::NoError) return fail(file.errorString());
    if (const auto call = onProgress) call(bytes.size(), bytes.size());
    if (life.expired()) return;
    if (const auto call = onComplete) call(bytes);
}

void FileLoader::finish(const HttpResponse& response) {
    if (!response.isSuccess())
        return fail("HTTP " + QString::number(response.status) + " " + response.statusMessage);
    // Emptied before the call, since the callback may start the next load.
    const QByteArray bytes = std::exchange(_bytes, {});
    if (const auto call = onComplete) call(bytes);
}

void FileLoader::fail(const QString& reason) {
    _bytes.clear();
    const HttpFailure failure{HttpFailure::Kind::Io, 0, reason + ": " + publicAddress(_address)};
    if (const auto call = onFail) call(failure);
}

}  // namespace rt
