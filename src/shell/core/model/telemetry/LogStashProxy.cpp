/*
 * Turns events of the app into records, adds the fields common to all of them and passes them to a
 * LogStash. onRegister() creates the state that the other methods use unchecked, so it has to run
 * first. When the sender gives up, keepLog() writes its records to the database.
 * checkAndStartLogStash() later sends that text as a single MockLogItem, and forgetLog() clears
 * the stored copy once it has arrived.
 */
#include "shell/core/model/telemetry/LogStashProxy.h"

#include "ane/extension/AnalyticsExtension.h"
#include "clientlib/mobile/EnvUtil.h"
#include "runtime/base/Device.h"
#include "runtime/base/Texts.h"
#include "shell/constant/AppConfig.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/core/model/telemetry/LogItemFactory.h"
#include "shell/core/model/telemetry/LogStash.h"
#include "shell/utils/ProfileUtil.h"
#include "shell/utils/UMAnalyticsRunner.h"

#include <QCryptographicHash>
#include <QRegularExpression>

using rt::Value;

namespace {

/// More than that is not sent again: a collector that never answers must not fill the tablet.
constexpr qsizetype longestStoredLog = 1'000'000;

/// The network is asked for its kind with every tenth record.
constexpr int netTypeInterval = 10;

const QString loginProfile = "login";

// Gives the log methods an object of their own to add fields to. Without data it is an empty
// object, because log() drops a record whose data is none.
Value bodyOf(const Value& data) {
    return data.isNone() ? Value::object() : data.clone();
}

/// Groups the records of a session without telling its token.
QString digest(const QString& token) {
    // The hash of an empty text would look like that of a real session.
    if (token.isEmpty()) return "unknown";
    return QCryptographicHash::hash(token.toUtf8(), QCryptographicHash::Sha256).toHex();
}

}  // namespace

struct LogStashProxy::State {
    explicit State(const QString& serverUrl)
        : sender(serverUrl, AppConfig::LOGSTASH_TOKEN(), DEFAULT_SEND_INTERVAL) {}

    LogStash sender;
    /// What waits in the database to be sent again; null until it was read.
    QString localLog;
    QStringList serverAddresses;
    qint64 lastCDNCheck = 0;   // on the server's clock
    qint64 lastImmediate = 0;  // run time
    QString province;
    QString city;
    QString netType = "unknown";
    QString lastLoginStep = "";
    int index = 0;
    bool startupEnd = false;
};

LogStashProxy::LogStashProxy() : Proxy(NAME) {}

LogStashProxy::~LogStashProxy() = default;

void LogStashProxy::onRegister() {
    const auto env = facade().proxy<EnvProxy>();
    const auto service = facade().proxy<ServiceProxy>();
    // Analytics started before any server was known.
    if (env) ane::AnalyticsExtension::serverUrl = env->analyticsUrl();

    _state = std::make_unique<State>(env ? env->logCollectorUrl() : QString());
    LogOrigin& origin = _state->sender.origin;
    const QSize screen = rt::device().screenPixels;
    origin.platform = EnvUtil::platform();
    origin.os = EnvUtil::osFullName();
    origin.version = MobileNativeInfo::appInfo().versionCode();
    origin.deviceModel = EnvUtil::deviceModel();
    origin.deviceUID = service ? service->deviceId() : QString();
    origin.manufacturer = EnvUtil::manufacturer();
    origin.resolution = QString::number(screen.width()) + "x" + QString::number(screen.height());
    origin.appName = AppConfig::APP_NAME;
    origin.appId = AppConfig::APP_BUNDLE_ID;
    origin.formatVersion = FORMAT_VERSION;

    _state->sender.onTooMuchFail = [this](const KidoraErrorEvent::Ptr& failure) {
        keepLog(*failure);
    };
    _state->sender.onRecoverSuccess = [this](const QString& text) { forgetLog(text); };
    // These are set on every record and would only lengthen each debug line.
    LogItem::briefPropertiesFilter = QStringList{"env_mode", "server_session", "client_session"};
    checkCDNInfo();
}

void LogStashProxy::onRemove() {
    // The state itself lives on, so a record logged after this is dropped by the stopped sender.
    _state->sender.destroy();
}

void LogStashProxy::log(const QString& category, Value data, bool immediately) {
    if (data.isNone()) return;
    const qint64 now = rt::clock().runTime();
    // If one record went at once at 5000, one at 6500 waits for the next batch and one at 7001
    // goes at once again. Records that are held back do not move lastImmediate, so a steady flow
    // of them cannot put off the next immediate one.
    const bool isTooSoon = now - _state->lastImmediate <= IMMEDIATELY_INTERVAL;
    const bool goesAtOnce = immediately && !isTooSoon;
    if (goesAtOnce) _state->lastImmediate = now;

    // The object is the caller's, who may go on with it before the record is sent.
    data = data.clone();
    addCommonFields(data);
    const LogItem::Ptr item = LogItemFactory::INSTANCE().objectBorrow(category, data);
    _state->sender.logEvent(item, goesAtOnce);
}

void LogStashProxy::addCommonFields(Value& data) {
    const auto env = facade().proxy<EnvProxy>();
    const auto service = facade().proxy<ServiceProxy>();
    const QStringList& addresses = _state->serverAddresses;
    data.set("env_mode", env ? env->mode() : "unknown");
    data.set("server_session", digest(service ? service->requestToken() : QString()));
    data.set("net_type", netType());
    // Before setServerAddresses() was called with an address this is "unknown"; the second field
    // is left out unless there are two.
    data.set("OriginIP", addresses.value(0, "unknown"));
    if (addresses.size() > 1) data.set("OriginIP2", addresses[1]);
    data.set("user_province", rt::textOrNull(_state->province));
    data.set("user_city", rt::textOrNull(_state->city));
    data.set("index", ++_state->index);
}

QString LogStashProxy::netType() {
    // The index is raised only after this call, so it is 0, 10 and 20 for the first, eleventh and
    // twenty-first record. Those ask the service; the records between them reuse the last answer.
    const bool isDue = _state->index % netTypeInterval == 0;
    const auto service = isDue ? facade().proxy<ServiceProxy>() : nullptr;
    if (service) _state->netType = service->netType();
    return _state->netType;
}

void LogStashProxy::logError(const QString& errorType, const Value& data, bool immediately) {
    Value body = bodyOf(data);
    body.set("error_type", errorType);
    log(LogCategory::ERROR_LOG, body, immediately);
}

void LogStashProxy::logInfo(const QString& infoType, const Value& data, bool immediately) {
    Value body = bodyOf(data);
    body.set("info_type", infoType);
    log(LogCategory::INFO_LOG, body, immediately);
}

void LogStashProxy::logExerciseStep(const QString& step, const Value& data) {
    Value body = bodyOf(data);
    body.set("step", step);
    logInfo("do_exercise", body);
}

void LogStashProxy::logProfile(const QString& type, double cost, const Value& data) {
    Value body = bodyOf(data);
    body.set("profile_type", type);
    body.set("cost", cost);
    log(LogCategory::PROFILE, body);
}

void LogStashProxy::logStartup(const QString& step, const Value& info) {
    if (step == "launched") _state->startupEnd = true;
    const Value text = info.isNone() ? Value("") : info;
    // Each step asks to go at once, yet steps that follow each other within the interval still
    // wait for the batch.
    log(LogCategory::STARTUP, Value::object({{"step", step}, {"step_info", text}}), true);
}

bool LogStashProxy::startupEnd() const {
    return _state->startupEnd;
}

void LogStashProxy::logLogin(const QString& step, const Value& failInfo) {
    // Matches "1_" or "1ab_" at the start, but not "11_" or "2_".
    static const QRegularExpression beginStep("^1[a-z]*_");
    Value body = Value::object({{"step", step}});
    if (beginStep.match(step).hasMatch()) {
        body.set("fail_analyse", "total");
        // A new attempt must not blame its failure on a step of the one before.
        _state->lastLoginStep.clear();
        ProfileUtil::profileBegin(loginProfile);
    } else if (step.contains("login_end")) {
        const auto db = facade().proxy<DBProxy>();
        if (db && db->currentUser()) body.set("user_gold", db->currentUser()->gold);
        body.set("fail_analyse", "no");
        ProfileUtil::profileEnd(loginProfile);
    }
    if (!failInfo.isNone()) {
        const auto event = failInfo.as<ErrorEvent>();
        const QString text = event ? event->toString() : failInfo.toText();
        body.set("fail_info", text);
        // Replaces the "total" or "no" that the step itself may have set above.
        body.set("fail_analyse", analyseFailure(failInfo, text));
    }
    // Stored after analyseFailure() has run, so a failure of no known kind is put down to the step
    // before it: if "1_a" went well and "2_b" fails, the record says "1_a".
    _state->lastLoginStep = step;
    log(LogCategory::LOGIN, body);
}

QString LogStashProxy::analyseFailure(const Value& failure, const QString& text) const {
    // The order matters: a known text wins over the reason of an event, and the previous login
    // step is the last resort.
    if (text.contains("帐号或密码错误")) return "wrong_account_or_passwd";
    if (text.contains("invalid token")) return "session_timeout";
    if (text.contains(ErrorCode::WEB_CONNECT_ERROR)) return ErrorCode::WEB_CONNECT_ERROR;
    if (const auto event = failure.as<KidoraErrorEvent>()) return event->reason;
    return _state->lastLoginStep.isEmpty() ? "unkonwn" : _state->lastLoginStep;
}

void LogStashProxy::updateUser(const QString& passportId) {
    _state->sender.origin.uid = passportId;
}

void LogStashProxy::updateUserLocation(const User& user) {
    _state->province = user.province;
    _state->city = user.city;
}

QString LogStashProxy::storedLog() {
    const auto db = facade().proxy<DBProxy>();
    // Null means not read yet and NO_LOG means read and found empty, so the database is read once.
    // Without a database the result stays null and a later call tries again.
    if (!_state->localLog.isNull() || !db) return _state->localLog;
    const QString text = db->getKeychainValue(DB_LOG_KEY);
    _state->localLog = text.isEmpty() ? NO_LOG : text;
    return _state->localLog;
}

/// The sender has given up. Once its records are in the database it need not keep them.
void LogStashProxy::keepLog(const KidoraErrorEvent& failure) {
    const auto db = facade().proxy<DBProxy>();
    UMAnalyticsRunner::sendAnalyticsInfo(
        UMConst::UM_ANALYTICS_EVENT_WITH_LABEL,
        QStringList{UMConst::KEY_ERROR_LOG,
                    _state->sender.origin.deviceUID + "," + failure.reason + "," + failure.text});
    QString text = failure.data.text();
    if (text.trimmed().isEmpty() || !db) return;

    const QString earlier = storedLog();
    // An earlier text of up to 1,000,000 characters is put behind the new one, which keeps the
    // newest first. A longer one is overwritten, so the stored text cannot grow with every
    // failure.
    const bool isKept = earlier != NO_LOG && earlier.size() <= longestStoredLog;
    if (isKept) text += "," + earlier;
    // If saving fails, the records stay with the sender and get another try after its next start.
    if (!db->saveAndUpdateKeychainVo(DB_LOG_KEY, text)) return;
    _state->localLog = text;
    _state->sender.dropPending();
}

void LogStashProxy::checkAndStartLogStash() {
    // Has to come before logEvent(), which drops records while the sender is stopped.
    if (!_state->sender.isRunning()) _state->sender.start();
    const QString text = storedLog();
    if (text.isNull() || text == NO_LOG) return;
    // From here on the sender holds these records. Should it give up again, its text includes
    // them, and keepLog() would otherwise append them a second time. The copy in the database
    // stays until forgetLog().
    _state->localLog = NO_LOG;
    // A text over the limit is not sent, and the next keepLog() writes over it.
    if (text.size() > longestStoredLog) return;
    _state->sender.logEvent(std::make_shared<MockLogItem>(LogCategory::RECOVER_LOG, text));
}

void LogStashProxy::forgetLog(const QString& sentText) {
    const auto db = facade().proxy<DBProxy>();
    // The sender may have given up once more meanwhile.
    const bool isStillStored = db && db->getKeychainValue(DB_LOG_KEY) == sentText;
    // A text that differs holds records that have not arrived yet, so it stays for the next
    // checkAndStartLogStash().
    if (isStillStored) db->saveAndUpdateKeychainVo(DB_LOG_KEY, NO_LOG);
    logInfo(LogCategory::RECOVER_LOCAL_LOG);
}

void LogStashProxy::checkCDNInfo() {
    const auto service = facade().proxy<ServiceProxy>();
    const qint64 now = service ? service->getCurtTime() : rt::clock().wallTime();
    // Either way: the clock may have been set back.
    if (std::abs(now - _state->lastCDNCheck) <= CHECK_CDN_INTERVAL) return;
    // Noted when the check is asked for, not when addresses arrive, so one without an answer also
    // waits out the interval.
    _state->lastCDNCheck = now;
    sendNotification(NotificationName::COMMAND_CHECK_CDN_INFO, SERVER_HOST);
}

void LogStashProxy::setServerAddresses(const QStringList& addresses) {
    _state->serverAddresses = addresses;
}
