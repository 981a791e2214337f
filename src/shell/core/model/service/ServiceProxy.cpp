/*
 * Adds three things to the base class's requests: a check that answers are data, the keeping of
 * login and access tokens, and page addresses with encoded queries. The wrapper from expectingData
 * sends each answer to the success or the failure callback. generateAccessToken and
 * dirtyAccessToken work together through a count that tells whether a token was dropped while a
 * new one was on its way. The network test goes past the base class with a service of its own.
 */
#include "shell/core/model/service/ServiceProxy.h"

#include "clientlib/net/SimpleObjectUtils.h"
#include "clientlib/net/VantuHttpService.h"
#include "shell/constant/AppConfig.h"
#include "shell/core/model/database/DBProxy.h"

using rt::Value;

namespace {

// Ten minutes, taken off the expiry so that a kept token is not handed out just before it runs
// out.
constexpr qint64 accessTokenReserve = 600'000;  // ms

// Keeps a "&" or "=" inside a value from splitting the query.
QString encoded(const QString& text) {
    return QUrl::toPercentEncoding(text);
}

}  // namespace

ServiceProxy::ServiceProxy() : HttpServiceBaseProxy(NAME) {}

ServiceProxy::~ServiceProxy() = default;

void ServiceProxy::onRegister() {
    HttpServiceBaseProxy::onRegister();
    SimpleObjectUtils::registerObjectType<User>(VoAlias::USER);
}

QString ServiceProxy::API_HOLD_ON() const {
    return API_URL_BASE + "/hold_on";
}

QStringList ServiceProxy::ignore_apis() const {
    // Put together on each call, because the base addresses are filled in at run time.
    return {
        API_HOLD_ON(),
        API_URL_HTTPS_BASE + "/login_by_token",
        API_URL_BASE + "/homework_course_list",
        API_URL_BASE + "/get_daily_homework_finished",
        API_URL_HTTPS_BASE + "/upload_client_id",
        API_URL_BASE + "/get_last_invite_message",
        API_URL_BASE + "/ip2location",
        API_URL_BASE + "/check_new_study_report",
        API_URL_BASE + "/parse_qrcode",
        API_URL_HTTPS_BASE + "/get_access_token",
        UPLOAD_BASE_URL + "/library/preview_library_result",
    };
}

void ServiceProxy::failWith(const OnFail& onFail, const QString& reason, const QString& source) {
    if (!onFail) return;
    const auto failure = std::make_shared<KidoraErrorEvent>(reason);
    failure->source = source;
    onFail(failure);
}

OnSuccess ServiceProxy::expectingData(const QString& url, const OnSuccess& onSuccess,
                                      const OnFail& onFail) {
    // Copies the address and both callbacks, since the answer may come when the caller's own are
    // gone.
    return [=](const Value& answer) {
        const bool isData = answer.kind() != Value::Kind::Shared;
        // Checked before onSuccess is looked at, so a caller that gave only onFail still hears of
        // an answer that is no data.
        if (!isData) return failWith(onFail, ErrorCode::HTTP_COMMON_ERROR, url);
        if (onSuccess) onSuccess(answer);
    };
}

void ServiceProxy::get(const QString& url, const Value& fields, const OnSuccess& onSuccess,
                       const OnFail& onFail, Options options) {
    sendGetRequest(url, expectingData(url, onSuccess, onFail), onFail, fields, options);
}

void ServiceProxy::post(const QString& url, const Value& fields, const OnSuccess& onSuccess,
                        const OnFail& onFail, Options options) {
    sendPostRequest(url, expectingData(url, onSuccess, onFail), onFail, fields, options);
}

void ServiceProxy::getKept(const QString& url, const Value& fields, const OnSuccess& onSuccess,
                           const OnFail& onFail, const QString& profileName, Options options) {
    sendGetRequestUseCache(url, expectingData(url, onSuccess, onFail), onFail, fields, profileName,
                           options);
}

void ServiceProxy::postKept(const QString& url, const Value& fields, const OnSuccess& onSuccess,
                            const OnFail& onFail, const QString& profileName) {
    sendPostRequestUseCache(url, expectingData(url, onSuccess, onFail), onFail, fields, profileName,
                            {});
}

QString ServiceProxy::getLoginToken(const QString& passportId) {
    const auto db = facade().proxy<DBProxy>();
    return db ? db->getSecret(passportId) : QString();
}

bool ServiceProxy::cleanOldToken(const QString& passportId) {
    // Overwrites the stored secret through the usual save, so it also fails when there is no
    // database proxy.
    return saveLoginToken(passportId, "");
}

bool ServiceProxy::saveLoginToken(const QString& passportId, const QString& token) {
    const auto db = facade().proxy<DBProxy>();
    return db && db->saveAndUpdateSecret(passportId, token);
}

void ServiceProxy::generateAccessToken(const OnToken& onSuccess, const OnFail& onFail, bool force) {
    // The reserve is already off expiresAt, so nothing is added here.
    const bool isGood = !_accessToken.text.isEmpty() && _accessToken.expiresAt > getCurtTime();
    if (isGood && !force) return onSuccess(_accessToken.text);

    const QString url = API_URL_HTTPS_BASE + "/get_access_token";
    // dropped is the count when the request leaves; _droppedAccessTokens below is read when the
    // answer comes.
    const auto answered = [=, this, dropped = _droppedAccessTokens](const Value& answer) {
        const QString token = answer["access_token"].text();
        // Returns before anything is stored, so a token kept earlier stays as it was.
        if (token.isEmpty()) return failWith(onFail, ErrorCode::HTTP_COMMON_ERROR, url);
        // Another pupil may have signed in meanwhile.
        const bool isStillGood = dropped == _droppedAccessTokens;
        // An expiry at 5,000,000 is kept as 4,400,000, and from that moment on the server is asked
        // again.
        const qint64 expiresAt = answer["expired_at_to_ms"].toInt64() - accessTokenReserve;
        if (isStillGood) _accessToken = {token, expiresAt};
        // Runs even when the token is not kept: the one who asked for it gets it, later callers do
        // not.
        onSuccess(token);
    };
    get(url, {}, answered, onFail);
}

void ServiceProxy::dirtyAccessToken() {
    _accessToken.text.clear();
    // Clearing the text does not stop a request under way. The new count does, by making its
    // answer too old to keep.
    ++_droppedAccessTokens;
}

void ServiceProxy::testNetStatus(const std::function<void()>& onSuccess,
                                 const std::function<void()>& onFail) {
    if (!_netTest)
        _netTest = std::make_unique<VantuHttpService>(
            API_URL_HTTPS_BASE + "/register_token?type=test", DEFAULT_TIMEOUT);
    // Both handlers are replaced before each get, so that the result of this test does not go to
    // the callbacks of an earlier one.
    _netTest->successHandler = [onSuccess](const Value&, const rt::HttpResponse&) {
        if (onSuccess) onSuccess();
    };
    _netTest->failHandler = [onFail](const ErrorEvent::Ptr&) {
        if (onFail) onFail();
    };
    _netTest->get();
}

QString ServiceProxy::TO_URL_RETRIEVE_ACCOUNT() {
    return API_URL_ACCOUNT_DOMAIN +
           "accountmanage/account_get_index_from_app?from_app=" + AppConfig::APP_BUNDLE_ID;
}

QString ServiceProxy::TO_URL_CHANGE_PW(const QString& passportId, const QString& token) {
    return API_URL_ACCOUNT_DOMAIN +
           "accountmanage/account_secret_reset_by_mobile_token?passport_id=" + encoded(passportId) +
           "&mobile_login_token=" + encoded(token) + "&from_app=" + AppConfig::APP_BUNDLE_ID;
}

QString ServiceProxy::TO_STUDY_REPORT(const QString& passportId, const QString& token) {
    return API_URL_ACCOUNT_DOMAIN +
           "studentreport/subjective_homework?passport_id=" + encoded(passportId) +
           "&login_token=" + encoded(token) + "&from_app=" + AppConfig::APP_BUNDLE_ID;
}

QString ServiceProxy::UPLOAD_URL() {
    return UPLOAD_BASE_URL + "/qm/ugc/upload";
}

QString ServiceProxy::PROCESS_AUDIO_UPLOAD_URL() {
    return UPLOAD_BASE_URL + "/qm/upload/process_audio";
}

QString ServiceProxy::TO_SERVER_REDIRECT_URL(const QString& methodName, const QString& bundleId,
                                             const Value& params) {
    QString url = API_URL_APP_SERVER_REDIRECT;
    url.replace("{0}", AppConfig::PRODUCT_CHANNEL);
    // isNull and not isEmpty, to tell a bundle id left out from an empty one. Encoding turns
    // braces into %7B and %7D, so an id that contains "{2}" is not filled in by the next step.
    url.replace("{1}", encoded(bundleId.isNull() ? AppConfig::APP_BUNDLE_ID : bundleId));
    url.replace("{2}", encoded(methodName));
    // Names and values are both encoded: a member "a" with the value "x&y" adds "&a=x%26y".
    for (const auto& [name, value] : params.members())
        url += "&" + encoded(name) + "=" + encoded(value.toText());
    return url;
}

QString ServiceProxy::TO_URL_ANDROIDx86_DOWNLOAD() {
    // The {} is a null bundle id, so the app's own goes into the address.
    return TO_SERVER_REDIRECT_URL("download", {}, Value::object({{"cpuarch", "x86"}}));
}
