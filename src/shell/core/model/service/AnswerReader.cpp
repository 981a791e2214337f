#include "shell/core/model/service/AnswerReader.h"

#include "runtime/base/Clock.h"
#include "shell/constant/NotificationName.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/model/account/LoginProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/navigation/ISubAppHost.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/core/model/packages/LocalStorageProxy.h"

namespace {

const QString KICK_AWAY_MSG = "你的账号在别的地方登录了，请重新登录！";
const QString SESSION_TIME_OUT_MSG = "你的登录失效了，请重新登录！";

/// A guest whose new account fails again soon is told so; asking on and on would not help.
constexpr qint64 GUEST_RENEWAL_INTERVAL = 60'000;

/// The codes that tell of a fault of the server, and the types of their error records.
const std::map<QString, QString> serverFaults = {
    {ErrorCode::CODE_SERVER_ERROR, "CODE_SERVER_ERROR"},
    {ErrorCode::SERVER_ERROR, "SERVER_ERROR"},
    {ErrorCode::ROUTE_ERROR, "ROUTE_ERROR"},
};

void enterLobby(rt::Facade& facade) {
    facade.sendNotification(NotificationName::PAGE_ENTER,
                            MdtSwitchContext::buildInstance(MdtClass::named(ScreenName::LOBBY)));
}

void leaveForLobby(rt::Facade& facade) {
    const auto host = facade.mediator<ISubAppHost>();
    if (host && host->subAppIsRun())
        host->forceQuit([&facade] { enterLobby(facade); });
    else
        enterLobby(facade);
}

bool isRefusal(const rt::Value& body) {
    const rt::Value status = body["status"];
    const bool isGood = status.isUndefined() || status == true || status == 1;
    return !isGood || body.has("error_code");
}

/// A page in place of an answer stays bytes, so that nobody takes it for the text of one.
rt::Value contentOf(const rt::Value& body) {
    if (body.isText()) return std::make_shared<rt::Bytes>(body.text().toUtf8());
    return body.has("info") ? body["info"] : body;
}

}  // namespace

void showErrorPanel(rt::Facade& facade, const QString& message, const QString& apiName,
                    const MessageVo::Callback& onConfirm) {
    const auto vo =
        std::make_shared<MessageVo>(MessageVo::MSG_TYPE_CONFIRM, message, "", false, onConfirm);
    facade.sendNotification(NotificationName::SHOW_ERROR_MSG_PANEL, vo, apiName);
}

AnswerReader::Outcome AnswerReader::read(const rt::Value& body, const ServiceCall& call) {
    if (isRefusal(body)) return {{}, refused(body, call)};
    const rt::Value content = contentOf(body);
    if (!content.isNone()) {
        _log.success(call);
        return {content, nullptr};
    }
    const auto failure = std::make_shared<KidoraErrorEvent>("return data is null");
    _log.serviceErrorLog(call, "return_data_is_null", failure->toString());
    return {{}, failure};
}

KidoraErrorEvent::Ptr AnswerReader::refused(const rt::Value& body, const ServiceCall& call) {
    const rt::Value info = body["info"];
    const auto failure =
        std::make_shared<KidoraErrorEvent>(info.isNone() ? QString() : info.toText());
    if (body.has("error_code")) handleError(body["error_code"].toText(), *failure, call);
    // A fault of the server or a lost session tells nothing about the request.
    failure->isDeclined = !failure->forceBackLobby;
    return failure;
}

void AnswerReader::handleError(const QString& errorCode, KidoraErrorEvent& failure,
                               const ServiceCall& call) {
    const auto fault = serverFaults.find(errorCode);
    const bool isServerFault = fault != serverFaults.end();
    const bool isAboutSession =
        errorCode == ErrorCode::SESSION_TIME_OUT || errorCode == ErrorCode::KICK_AWAY_BY_SERVER;
    const bool isCentral = isServerFault || isAboutSession;
    failure.hasShowMsgPanel = failure.hasCloseWaiting = failure.forceBackLobby = isCentral;

    if (isAboutSession) return endSession(errorCode, call);
    _log.serviceErrorLog(call, isServerFault ? fault->second : errorCode, failure.toString());
    const bool isExplained = !failure.reason.isEmpty();
    if (isServerFault && call.isAwaited)
        forceBackToLobbyMsg(isExplained ? failure.reason : WEB_FAIL_MSG, call);
}

void AnswerReader::endSession(const QString& errorCode, const ServiceCall& call) {
    if (call.isSessionOver) return;
    const bool isKickedAway = errorCode == ErrorCode::KICK_AWAY_BY_SERVER;
    const QString& message = isKickedAway ? KICK_AWAY_MSG : SESSION_TIME_OUT_MSG;
    const auto login = _facade.proxy<LoginProxy>();
    if (login && login->endAvatarCompletion()) return showErrorPanel(_facade, message, call.api);

    const auto db = _facade.proxy<DBProxy>();
    const bool isLogged = db && db->currentUser() && db->currentUser()->logged;
    const bool concernsNobody = isKickedAway && !isLogged;
    if (concernsNobody) return _facade.sendNotification(NotificationName::CLOSE_WAITING);
    // Else it is the login under way that failed.
    if (db && call.passportId == db->currentUserPassportId()) db->setUnlogged();
    forceBackToLobbyMsg(message, call);
    _log.serviceInfoLog(isKickedAway ? "KICK_AWAY_BY_SERVER" : "SESSION_TIME_OUT");
}

void AnswerReader::forceBackToLobbyMsg(const QString& message, const ServiceCall& call) {
    if (const auto downloads = _facade.proxy<LocalStorageProxy>())
        downloads->interruptCurtDownloadTask();

    const auto db = _facade.proxy<DBProxy>();
    const bool isGuest = db && db->isGuestCurrent();
    const bool isOfFormerGuest = isGuest && call.sentAt < _guestRenewedAt;
    if (isOfFormerGuest) return;
    const bool isRenewed =
        _guestRenewedAt >= 0 && rt::clock().runTime() - _guestRenewedAt < GUEST_RENEWAL_INTERVAL;
    const bool mayRenew = isGuest && !isRenewed && !db->isGettingGuest();
    if (mayRenew) return renewGuest(*db, call.api);

    showErrorPanel(_facade, message, call.api,
                   [&facade = _facade](const rt::Value&) { leaveForLobby(facade); });
    _facade.sendNotification(NotificationName::CLOSE_WAITING);
    _facade.sendNotification(NotificationName::CLOSE_LAODING);
}

void AnswerReader::renewGuest(DBProxy& db, const QString& api) {
    _guestRenewedAt = rt::clock().runTime();
    db.checkGuest([&facade = _facade, api](const KidoraErrorEvent::Ptr& failure) {
        if (!failure->hasShowMsgPanel) showErrorPanel(facade, WEB_FAIL_MSG, api);
        facade.sendNotification(NotificationName::CLOSE_WAITING);
    });
}
