#pragma once

#include "clientlib/net/DataProcessors.h"
#include "clientlib/net/VantuHttpFailResponse.h"
#include "clientlib/net/VantuHttpListener.h"

#include <QSslConfiguration>
#include <QString>
#include <QUrl>

#include <functional>
#include <optional>

/// Sends requests to one address, one at a time, with bodies that are encoded and decoded by their
/// content type. Cookies are kept for each host as long as the process runs.
///
///     VantuHttpService service(url);
///     service.successHandler = [this](const rt::Value& data, const auto&) { show(data); };
///     service.failHandler = [this](const ErrorEvent::Ptr& failure) { retry(failure); };
///     service.post(body);
///
/// The handlers run from the event loop. They may send anew, replace the handlers or end the
/// service.
class VantuHttpService {
public:
    /// 1: all requests and answers are logged … 4: only errors.
    static void setLogLevel(int level);

    explicit VantuHttpService(const QString& url, int timeout = 60000);

    /// A body that cannot be decoded comes as rt::Bytes.
    std::function<void(const rt::Value& data, const rt::HttpResponse&)> successHandler;
    /// Gets an HttpClientServerErrorEvent, or why there was no answer.
    std::function<void(const ErrorEvent::Ptr&)> failHandler;
    /// Set instead of failHandler, it gets failures in plain words, those of the success handler
    /// included.
    std::function<void(const VantuHttpFailResponse&)> failResponseHandler;
    /// Decodes answers whose content type tells nothing.
    std::optional<DataProcessor> dataProcessor;
    /// More to check certificates against.
    std::optional<QSslConfiguration> tlsCfg;
    /// The answer must be whole after so many milliseconds.
    int timeout;

    /// The members of the map replace the query of the address, also for later requests.
    void get(const rt::Value& queryMap = {});
    void post(const rt::Value& data, const QString& contentType = ContentType::JSON);
    void put(const rt::Value& data, const QString& contentType = ContentType::JSON);

    const QUrl& uri() const { return _uri; }
    /// Milliseconds that the last request took; 0 until it has ended.
    quint32 timeCost() const { return _timeCost; }

private:
    void sendBody(const QString& method, const rt::Value& data, const QString& contentType);
    void send(const QString& method, rt::HttpRequest request);
    void succeed(const QByteArray& body, const rt::HttpResponse& response);
    void fail(const ErrorEvent::Ptr& failure);
    rt::Value decoded(const QByteArray& body, const rt::HttpResponse& response) const;
    void finish(const QString& outcome, const rt::Value& code);

    QUrl _uri;
    qint64 _timeReqStart = 0;
    quint32 _timeCost = 0;
    VantuHttpListener _listener;
    rt::HttpClient _httpClient;
};
