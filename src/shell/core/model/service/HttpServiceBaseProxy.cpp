/*
 * Turns each GET or POST into a RequestVo and carries it from sending to its callback.
 * sendRequestByVo checks the network, takes the address in the flights, adds the common fields and
 * hands the data to the HTTP service of that address. The service ends in answered, where
 * AnswerReader splits successes from refusals, or in failed, which tries again or gives up. Both
 * ways free the address and wake the next waiting request. The cached variants wrap the success
 * callback and skip sending when an answer is kept. All state is created in onRegister, so
 * requests must not be made before it.
 */
#include "shell/core/model/service/HttpServiceBaseProxy.h"

#include "clientlib/mobile/MobileNativeInfo.h"
#include "clientlib/net/HttpClientServerErrorEvent.h"
#include "clientlib/net/VantuHttpService.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/service/AnswerReader.h"
#include "shell/core/model/service/HoldLink.h"
#include "shell/core/model/service/NetworkCheck.h"
#include "shell/core/model/service/RequestFlights.h"
#include "shell/core/model/service/ServerClock.h"
#include "shell/utils/DataUtil.h"
#include "shell/utils/ProfileUtil.h"

#include <QCryptographicHash>
#include <QScopedValueRollback>

using rt::Value;

namespace {

const rt::Logger logger("ServiceProxy");

constexpr qint64 turnDelay = 100;     // ms
constexpr qint64 retryDelay = 500;    // ms
constexpr int longestRetry = 10'000;  // ms

const QString SERVER_CLOSING_DOWN_MSG = "服务器正在维护中，请过段时间再来!";

/// The HTTP status that the server answered with, or 0.
int statusOf(const ErrorEvent& event) {
    const auto* answer = dynamic_cast<const HttpClientServerErrorEvent*>(&event);
    return answer ? answer->httpResponse.status : 0;
}

bool isClosingDown(const ErrorEvent& event) {
    // Covers 500 to 509. A failure without an HTTP status gives "0" and does not match, so a
    // timeout is not taken for maintenance.
    return QString::number(statusOf(event)).startsWith("50");
}

/// The kind of the failure, as records and log lines name it.
QString labelOf(const ErrorEvent& event) {
    static const std::map<QString, QString> labels = {
        {HttpClientServerErrorEvent::ERROR, "HttpClientServerErrorEvent"},
        {ErrorEvent::IO_ERROR, "HttpIOErrorEvent"},
        {ErrorEvent::SECURITY_ERROR, "HttpSecurityErrorEvent"},
        {ErrorEvent::TIMEOUT_ERROR, "HttpErrorEvent.TIMEOUT_ERROR"},
    };
    const auto label = labels.find(event.type);
    return label == labels.end() ? "Http NO DEFINE ERROR:" + event.type : label->second;
}

}  // namespace

struct HttpServiceBaseProxy::State {
    explicit State(HttpServiceBaseProxy& proxy)
        : network(proxy.facade()),
          log(proxy.facade()),
          reader(proxy.facade()),
          clock(proxy.facade()),
          holdLink(
              proxy.facade(), [&proxy] { return proxy.API_HOLD_ON(); },
              [&proxy](const QString& url, const OnSuccess& onSuccess, const OnFail& onFail) {
                  // The heartbeat takes the same way as other requests, with default options, so
                  // it also waits its turn, is retried and is logged.
                  proxy.sendGetRequest(url, onSuccess, onFail, {}, {});
              }) {}

    RequestFlights flights;
    std::map<QString, std::unique_ptr<VantuHttpService>> services;
    ResponseCache cache;
    NetworkCheck network;
    ServiceLog log;
    AnswerReader reader;
    ServerClock clock;
    HoldLink holdLink;
    ServerSession session;
    QString deviceId;
    // Copied into each request when it is made. It is true except inside sendAwaited and while the
    // callbacks of an unawaited request run.
    bool isAwaited = true;
};

HttpServiceBaseProxy::HttpServiceBaseProxy(const QString& name) : Proxy(name) {}

// Defined here because unique_ptr needs the complete State to delete it, and the header only
// declares it.
HttpServiceBaseProxy::~HttpServiceBaseProxy() = default;

void HttpServiceBaseProxy::onRegister() {
    _state = std::make_unique<State>(*this);
}

bool HttpServiceBaseProxy::checkWebConnected(const OnFail& failCallback, bool forceMsg) {
    return _state->network.checkWebConnected(failCallback, forceMsg);
}

void HttpServiceBaseProxy::checkUseWifiConnected(const std::function<void(bool)>& callback,
                                                 const QString& noWifiWarnMsg) {
    _state->network.checkUseWifiConnected(callback, noWifiWarnMsg);
}

bool HttpServiceBaseProxy::webConnected() {
    return _state->network.webConnected();
}

bool HttpServiceBaseProxy::wifiConnected() {
    return _state->network.wifiConnected();
}

QString HttpServiceBaseProxy::netType() {
    return _state->network.netType();
}

QString HttpServiceBaseProxy::deviceId() {
    if (_state->deviceId.isEmpty()) _state->deviceId = MobileNativeInfo::deviceId();
    return _state->deviceId;
}

const ServerSession& HttpServiceBaseProxy::session() const {
    return _state->session;
}

void HttpServiceBaseProxy::setSession(const ServerSession& session) {
    _state->session = session;
}

void HttpServiceBaseProxy::setHttpLogLevel(const QString& level) {
    static const std::map<QString, int> levels = {
        {"debug", 1}, {"info", 2}, {"warn", 3}, {"error", 4}, {"fatal", 4}};
    const auto found = levels.find(level);
    const bool isKnown = found != levels.end();
    if (!isKnown) logger.error("unknown http log level: " + level);
    // An unknown level falls back to 4, the same as "error" and "fatal".
    VantuHttpService::setLogLevel(isKnown ? found->second : 4);
}

qint64 HttpServiceBaseProxy::getCurtTime() const {
    return _state->clock.now();
}

void HttpServiceBaseProxy::sendAwaited(bool isAwaited, const std::function<void()>& send) {
    // The old value comes back when send returns or throws, so calls can be nested. Only requests
    // made during send itself take the flag; answered sets it again for those that follow later.
    const QScopedValueRollback awaited(_state->isAwaited, isAwaited);
    send();
}

void HttpServiceBaseProxy::startHoldLink() {
    _state->holdLink.start();
}

void HttpServiceBaseProxy::stopHoldLink() {
    _state->holdLink.stop();
}

QString HttpServiceBaseProxy::enCode(const QString& plaintext) {
    return QCryptographicHash::hash(plaintext.toUtf8(), QCryptographicHash::Sha256).toHex();
}

void HttpServiceBaseProxy::sendGetRequest(const QString& url, const OnSuccess& onSuccess,
                                          const OnFail& onFail, Value queryMap, Options options) {
    // Parameters in the address move into the fields, so requests that differ only in them share
    // one address and wait for each other. For "a/b?x=1" the address is "a/b" and x joins the
    // fields. The clone keeps the caller's map free of the fields added later.
    const Value fields = DataUtil::queryStrToObject(url.section('?', 1), queryMap.clone());
    sendRequestByVo(
        RequestVo::Ptr(new RequestVo{RequestVo::GET, url.section('?', 0, 0), fields, onSuccess,
                                     onFail, options, session(), _state->isAwaited}));
}

void HttpServiceBaseProxy::sendPostRequest(const QString& url, const OnSuccess& onSuccess,
                                           const OnFail& onFail, Value body, Options options) {
    sendRequestByVo(RequestVo::Ptr(new RequestVo{RequestVo::POST, url, body.clone(), onSuccess,
                                                 onFail, options, session(), _state->isAwaited}));
}

/// False when there is no network; the caller of the request was told then.
bool HttpServiceBaseProxy::sendRequestByVo(RequestVo::Ptr request) {
    if (!checkWebConnected(request->onFail)) return false;
    RequestVo* vo = _state->flights.start(std::move(request));
    // The address is taken, so the request now waits in the flights. That counts as success here,
    // because its callbacks are still to come.
    if (!vo) return true;

    // Set for each attempt, so a retry does not count the time of earlier ones. The common fields
    // are also added only now, which gives a request that waited the current token.
    vo->sentAt = rt::clock().runTime();
    addCommonFields(*vo);
    VantuHttpService& service = createCommonService(*vo);
    if (vo->method == RequestVo::POST)
        service.post(vo->data);
    else
        service.get(vo->data);
    return true;
}

/// For a request that others of its address wait for.
void HttpServiceBaseProxy::sendInTurn(RequestVo::Ptr vo) {
    // Copied first, because the request is moved away in the next line. Without a network nothing
    // starts, so no answer would wake the next in line. Passing the turn on lets every waiting
    // request get its own failure.
    const QString url = vo->url;
    if (!sendRequestByVo(std::move(vo))) nextPendingRequest(url);
}

void HttpServiceBaseProxy::addCommonFields(RequestVo& vo) const {
    if (vo.data.isNone()) vo.data = Value::object();
    // A request that had to wait still belongs to the pupil who made it.
    const bool isSamePupil = vo.session.passportId == session().passportId;
    // If the pupil signed in again while the request waited, it goes out with her new token. If
    // another pupil has signed in, it keeps the old session, and describe later reports that
    // session as over. This must come before the token is written into the data.
    if (isSamePupil) vo.session = session();
    if (vo.options.withToken) vo.data.set("request_token", vo.session.requestToken);
    vo.data.set("version_code", VERSION_CODE);
    vo.data.set("platform_code", PLATFORM_CODE);
}

VantuHttpService& HttpServiceBaseProxy::createCommonService(const RequestVo& vo) {
    // Each attempt that leaves passes here, retries included, so this is where the heartbeat is
    // put off.
    _state->holdLink.reset();
    _state->log.begin(vo.apiName());
    std::unique_ptr<VantuHttpService>& service = _state->services[vo.url];
    if (!service) {
        service = std::make_unique<VantuHttpService>(vo.url);
        // The handlers outlive this request and serve later ones to the same address. They
        // therefore hold a copy of the address and look up the request under way, not the vo.
        service->successHandler = [this, url = vo.url](const Value& body,
                                                       const rt::HttpResponse& response) {
            answered(url, body, response);
        };
        service->failHandler = [this, url = vo.url](const ErrorEvent::Ptr& event) {
            failed(url, event);
        };
    }
    // Set each time, since the service is shared and the last request may have had another
    // timeout.
    service->timeout = vo.options.timeout;
    return *service;
}

void HttpServiceBaseProxy::nextPendingRequest(const QString& url) {
    if (!_state->flights.hasWaiting(url)) return;
    rt::clock().after(turnDelay, _life, [this, url] {
        // The queue is looked at again after the delay, as it may have changed; an empty one gives
        // null and nothing is sent.
        if (auto next = _state->flights.takeWaiting(url)) sendInTurn(std::move(next));
    });
}

void HttpServiceBaseProxy::retryCurtRequest(const QString& url) {
    rt::clock().after(retryDelay, _life, [this, url] {
        // The request stays under way during the delay, so new ones to this address line up behind
        // it. It lands only now, just before it is sent again; otherwise start would find the
        // address taken by the request itself.
        RequestVo::Ptr vo = _state->flights.land(url);
        ++vo->retryTimes;
        // Retries get at most ten seconds: 30000 becomes 10000, while 5000 stays.
        vo->options.timeout = std::min(vo->options.timeout, longestRetry);
        sendInTurn(std::move(vo));
    });
}

/// The attempt that has just ended.
ServiceCall HttpServiceBaseProxy::describe(const RequestVo& vo) const {
    double cost = _state->services.at(vo.url)->timeCost();
    const auto env = facade().proxy<EnvProxy>();
    // Time in the background is taken off if the app was left after the attempt began. At run time
    // 50000 with a cost of 8000, the attempt began at 42000; an absence that began at 45000 and
    // lasted 3000 leaves a cost of 5000.
    const bool wasInBackground =
        env && env->lastClientDeactiveTime > double(rt::clock().runTime()) - cost;
    if (wasInBackground) cost -= env->lastClientDeactiveDuration;
    // The token sent is compared with the one valid now. Requests without a token belong to no
    // session, so they are never over and name no pupil.
    const bool isSessionOver = vo.options.withToken && vo.session.requestToken != requestToken();
    const QString passportId = vo.options.withToken ? vo.session.passportId : QString();
    return {vo.apiName(), vo.retryTimes, vo.sentAt, cost, passportId, isSessionOver, vo.isAwaited};
}

void HttpServiceBaseProxy::answered(const QString& url, const Value& body,
                                    const rt::HttpResponse& response) {
    // The address is freed before any callback runs, so a callback may ask the same address again.
    // The pointer keeps the request alive until the end of this method.
    const RequestVo::Ptr vo = _state->flights.land(url);
    nextPendingRequest(url);
    const QString date = response.header("Date");
    // Without a Date header the flag stays false, and the next answer gets the chance.
    if (!hasSyncServerTime && !date.isEmpty()) {
        hasSyncServerTime = true;
        _state->clock.synchronise(date);
    }

    // Requests made from the callbacks inherit whether the pupil waits, so a chain begun in the
    // background stays silent.
    const QScopedValueRollback awaited(_state->isAwaited, vo->isAwaited);
    const ServiceCall call = describe(*vo);
    const AnswerReader::Outcome outcome = _state->reader.read(body, call);
    if (!outcome.failure) {
        if (vo->onSuccess) vo->onSuccess(outcome.content);
        return;
    }
    outcome.failure->source = call.api;
    if (vo->onFail) vo->onFail(outcome.failure);
}

void HttpServiceBaseProxy::failed(const QString& url, const ErrorEvent::Ptr& event) {
    // The request is only looked at and stays in the flights; retryCurtRequest or failForGood
    // takes it out. The reference must not be used after that.
    const RequestVo& vo = *_state->flights.underWay(url);
    const ServiceCall call = describe(vo);
    QString label = labelOf(*event);
    if (const int status = statusOf(*event)) {
        logger.error("[{0} {1}] {2}", {label, status, call.api});
        label += ":" + QString::number(status);
    } else {
        logger.error("[{0}] {1}", {label, call.api});
    }
    // Every failed attempt is logged, also one that will be retried.
    _state->log.serviceErrorLog(call, label, event->toString());

    // Quiet requests and a server in maintenance get no second attempt.
    const bool mayRetry = !isQuiet(vo) && !isClosingDown(*event);
    if (mayRetry && vo.retryTimes < RequestVo::MAX_RETRY_TIMES)
        retryCurtRequest(url);
    else
        failForGood(url, event);
}

void HttpServiceBaseProxy::failForGood(const QString& url, const ErrorEvent::Ptr& event) {
    const RequestVo::Ptr vo = _state->flights.land(url);
    nextPendingRequest(url);
    const bool isClosing = isClosingDown(*event);
    const auto failure = std::make_shared<KidoraErrorEvent>(
        isClosing ? ErrorCode::SERVER_CLOSING_DOWN : ErrorCode::HTTP_COMMON_ERROR);
    failure->data = std::const_pointer_cast<ErrorEvent>(event);
    failure->source = vo->apiName();
    // The two flags tell the receiver that the pupil has seen a panel and that the waiting sign is
    // gone. For quiet or unawaited requests they stay unset, but onFail is still called.
    if (!isQuiet(*vo) && vo->isAwaited) {
        showErrorPanel(facade(), isClosing ? SERVER_CLOSING_DOWN_MSG : WEB_FAIL_MSG, vo->apiName());
        sendNotification(NotificationName::CLOSE_WAITING);
        failure->hasShowMsgPanel = failure->hasCloseWaiting = true;
    }
    if (vo->onFail)
        vo->onFail(failure);
    else
        logger.warn("http error but no fail handler: {0}", {event->toString()});
}

bool HttpServiceBaseProxy::isQuiet(const RequestVo& vo) const {
    return vo.options.ignoreFailed || ignore_apis().contains(vo.apiName());
}

void HttpServiceBaseProxy::sendGetRequestUseCache(const QString& url, const OnSuccess& onSuccess,
                                                  const OnFail& onFail, const Value& queryMap,
                                                  const QString& profileName, Options options) {
    // The key is built from the caller's parameters alone, before the token and the version fields
    // are added. With a kept answer, onSuccess runs before this method returns.
    const QString key = ResponseCache::getObjectStr(queryMap);
    if (answerFromCache(url, key, onSuccess, profileName)) return;
    sendGetRequest(url, keeping(url, key, onSuccess), onFail, queryMap, options);
}

void HttpServiceBaseProxy::sendPostRequestUseCache(const QString& url, const OnSuccess& onSuccess,
                                                   const OnFail& onFail, const Value& body,
                                                   const QString& profileName, Options options) {
    const QString key = ResponseCache::getObjectStr(body);
    if (answerFromCache(url, key, onSuccess, profileName)) return;
    sendPostRequest(url, keeping(url, key, onSuccess), onFail, body, options);
}

bool HttpServiceBaseProxy::answerFromCache(const QString& url, const QString& key,
                                           const OnSuccess& onSuccess, const QString& profileName) {
    const Value kept = _state->cache.getFromReqCache(url, key);
    if (kept.isUndefined()) return false;
    logger.debug("request data use cache:{0},{1}", {url, key});
    if (!profileName.isEmpty()) ProfileUtil::addUseCacheCount(profileName);
    // The receiver gets a copy, so its changes do not reach the kept answer.
    if (onSuccess) onSuccess(kept.clone());
    return true;
}

/// The callback, which now also keeps the answer.
OnSuccess HttpServiceBaseProxy::keeping(const QString& url, const QString& key,
                                        const OnSuccess& onSuccess) {
    // expect runs when the request is made, not when the answer comes; its result goes back to the
    // cache together with the answer. Refused or failed calls never get here, so they are not
    // kept.
    return [=, this, request = _state->cache.expect(url, key)](const Value& answer) {
        // A page in place of an answer, as from a network that wants a login first.
        const bool isAnswer = answer.isList() || answer.isObject();
        if (isAnswer) {
            logger.debug("save request data to cache:{0},{1}", {url, key});
            _state->cache.addToReqCache(url, key, answer, request);
        }
        if (onSuccess) onSuccess(answer.clone());
    };
}

ResponseCache& HttpServiceBaseProxy::requestCache() {
    return _state->cache;
}

void HttpServiceBaseProxy::dirtyReqCacheByApi(const QString& api) {
    _state->cache.dirtyReqCacheByApi(api);
}

void HttpServiceBaseProxy::dirtyAllReqCacheByType(const QString& type) {
    _state->cache.dirtyAllReqCacheByType(type);
}
