/*
 * Builds requests, hands them to the HTTP client and brings the outcome to the handlers. get goes
 * straight to send, while post and put encode their body in sendBody first. The listener gathers
 * the answer and calls succeed or fail; both call finish before a handler, which can therefore
 * read the duration. Log level and cookies are shared by all services in the process.
 */
#include "clientlib/net/VantuHttpService.h"

#include "clientlib/net/HttpClientServerErrorEvent.h"
#include "clientlib/utils/LogColor.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Logger.h"

#include <map>

namespace {

const rt::Logger logger("VantuHttpService");

constexpr int LEVEL_INFO = 2;
int logLevel = LEVEL_INFO;

/// What each host asked to be sent back, as it stands.
std::map<QString, QByteArray> cookies;

bool isSecure(const QByteArray& cookie) {
    // The first part is the cookie's own name and value, so it is skipped: of "id=5; Path=/;
    // Secure" only the last two parts are compared, trimmed and in lower case.
    const QList<QByteArray> attributes = cookie.split(';').mid(1);
    return std::any_of(attributes.begin(), attributes.end(), [](const QByteArray& attribute) {
        return attribute.trimmed().toLower() == "secure";
    });
}

/// Empty when there is none, or only one that must not go over an open connection.
QByteArray cookieFor(const QUrl& url) {
    const auto found = cookies.find(url.host());
    if (found == cookies.end()) return {};
    return url.scheme() == "https" || !isSecure(found->second) ? found->second : QByteArray();
}

QString queryOf(const rt::Value& map) {
    QStringList pairs;
    for (const auto& [name, value] : map.members())
        pairs += QUrl::toPercentEncoding(name) + "=" + QUrl::toPercentEncoding(value.toText());
    return pairs.join('&');
}

/// For bodies of other types the caller has done the encoding.
QByteArray unchanged(const rt::Value& data) {
    if (const auto bytes = data.as<rt::Bytes>()) return bytes->data;
    return data.isNone() ? QByteArray() : data.toText().toUtf8();
}

}  // namespace

void VantuHttpService::setLogLevel(int level) {
    logLevel = level;
}

VantuHttpService::VantuHttpService(const QString& url, int timeout) : timeout(timeout), _uri(url) {
    _listener.onDataComplete = [this](const QByteArray& body, const rt::HttpResponse& response) {
        succeed(body, response);
    };
    _listener.onError = [this](const ErrorEvent::Ptr& failure) { fail(failure); };
    // _listener is declared before _httpClient, so the client is destroyed first, as listenTo
    // demands. The callbacks hold this, so the service must stay at its address.
    _listener.listenTo(_httpClient);
}

void VantuHttpService::get(const rt::Value& queryMap) {
    if (queryMap.isObject()) _uri.setQuery(queryOf(queryMap));
    send("Get", {});
}

void VantuHttpService::post(const rt::Value& data, const QString& contentType) {
    sendBody("Post", data, contentType);
}

void VantuHttpService::put(const rt::Value& data, const QString& contentType) {
    sendBody("Put", data, contentType);
}

void VantuHttpService::sendBody(const QString& method, const rt::Value& data,
                                const QString& contentType) {
    const auto processor = DataProcessor::forContentType(contentType);
    rt::HttpRequest request;
    // A type without a processor sends bytes as they are, null as an empty body and other values
    // as UTF-8 text.
    request.body = processor ? processor->processOutData(data) : unchanged(data);
    request.headers.emplace_back("Content-Type", contentType.toUtf8());
    send(method, std::move(request));
}

void VantuHttpService::send(const QString& method, rt::HttpRequest request) {
    request.url = _uri.toString(QUrl::FullyEncoded);
    request.method = method.toUpper().toUtf8();
    request.timeoutMs = timeout;
    request.tls = tlsCfg;
    const QByteArray cookie = cookieFor(_uri);
    if (!cookie.isEmpty()) request.headers.emplace_back("Cookie", cookie);

    if (logLevel <= LEVEL_INFO)
        logger.info(
            "http request {0} ({1})",
            {LogColor::colorAsInfo(rt::publicAddress(request.url)), LogColor::colorAsInfo(method)});
    // The listener appends to what it holds, so without this the bytes of the previous answer
    // would stand before the new ones.
    _listener.clearData();
    _timeReqStart = rt::clock().runTime();
    _timeCost = 0;
    _httpClient.send(request);
}

void VantuHttpService::finish(const QString& outcome, const rt::Value& code) {
    // Set before the level is checked, so timeCost() is right even when nothing is logged.
    _timeCost = quint32(rt::clock().runTime() - _timeReqStart);
    if (logLevel > LEVEL_INFO) return;
    logger.info(outcome, {LogColor::colorAsDebug(code), LogColor::colorAsDebug(_timeCost),
                          LogColor::colorAsInfo(rt::publicAddress(_uri.toString()))});
}

void VantuHttpService::succeed(const QByteArray& body, const rt::HttpResponse& response) {
    finish("SUCCESS [code]{0}, [cost]{1} ms, [url]{2}", response.status);
    // Copied, since the handler may replace successHandler or end the service while it runs.
    const auto receive = successHandler;
    if (!receive) return;
    const QByteArray cookie = response.header("Set-Cookie");
    // Stored before the handler runs, so that a request it sends to the same host finds the new
    // cookie.
    if (!cookie.isEmpty()) cookies[_uri.host()] = cookie;

    const rt::Value data = decoded(body, response);
    const auto tellFailure = failResponseHandler;
    if (!tellFailure) return receive(data, response);
    try {
        receive(data, response);
    } catch (const std::exception& error) {
        tellFailure(VantuHttpFailResponse::of(error, response));
    }
}

rt::Value VantuHttpService::decoded(const QByteArray& body,
                                    const rt::HttpResponse& response) const {
    // The type named by the answer goes first and dataProcessor second; without either the body
    // stays raw bytes.
    auto processor = DataProcessor::forContentType(response.header("Content-Type"));
    if (!processor) processor = dataProcessor;
    return processor ? processor->processInData(body) : std::make_shared<rt::Bytes>(body);
}

void VantuHttpService::fail(const ErrorEvent::Ptr& failure) {
    const auto* answered = dynamic_cast<const HttpClientServerErrorEvent*>(failure.get());
    finish("FAIL [code]{0}, [cost]{1} ms, url:{2}",
           answered ? rt::Value(answered->httpResponse.status) : nullptr);
    // Only one of the two is called: failResponseHandler wins when both are set.
    const auto tell = failHandler;
    const auto tellInWords = failResponseHandler;
    if (tellInWords)
        tellInWords(VantuHttpFailResponse::of(*failure));
    else if (tell)
        tell(failure);
}
