#pragma once

#include "runtime/net/HttpClient.h"

#include <QByteArray>
#include <QString>

#include <functional>

namespace rt {

/// Fetches the bytes of a shipped, stored or remote file by its address (see localFile()). A status
/// of 400 and above, a body that ends short and a connection that stalls are failures.
class FileLoader {
public:
    std::function<void()> onOpen;
    std::function<void(int status)> onStatus;
    std::function<void(qint64 loaded, qint64 total)> onProgress;
    std::function<void(const QByteArray& bytes)> onComplete;
    std::function<void(const HttpFailure&)> onFail;

    /// The callbacks come later, never inside the call.
    void load(const QString& address, bool useCache = true);
    void cancel();

    static inline qint64 idleTimeoutMs = 20000;

private:
    void loadLocal();
    void finish(const HttpResponse& response);
    void fail(const QString& reason);

    HttpClient _http;
    QString _address;
    QByteArray _bytes;
    Lifetime _life;
};

}  // namespace rt
