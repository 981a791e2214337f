#include "shell/constant/AppConfig.h"
#include "shell/constant/LoginType.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/core/model/telemetry/LogStashProxy.h"

// The calls that sign pupils in, register them, manage their classes and feed the lobby.

using rt::Value;

namespace {

QString passwordHash(const QString& password) {
    return ServiceProxy::enCode(ServiceProxy::enCode(password) + AppConfig::PASSWORD_SALT());
}

Value phoneFields(const QString& phoneNum, const QString& pwd, bool isZel) {
    Value fields =
        Value::object({{"mobile_phone", phoneNum}, {"password_hash", passwordHash(pwd)}});
    if (isZel) fields.set("account_type", "Tpuser");
    return fields;
}

Value registrationFields(const QString& name, const QString& password, int avatarType,
                         const QString& imageToken) {
    return Value::object({{"name", name},
                          {"password", password},
                          {"avatar_type", QString::number(avatarType)},
                          {"image_token", imageToken}});
}

}  // namespace

/// False when that is no answer to a login.
bool ServiceProxy::keepLoginToken(const QString& passportId, const Value& answer) {
    const QString token = answer["login_token"].text();
    const bool isLogin =
        !passportId.isEmpty() && !token.isEmpty() && !answer["request_token"].text().isEmpty();
    if (isLogin) saveLoginToken(passportId, token);
    return isLogin;
}

OnSuccess ServiceProxy::storingTokens(const QString& passportId, const OnSuccess& onSuccess,
                                      const OnFail& onFail) {
    return [=, this, login = ++_lastLogin](const Value& answer) {
        if (!keepLoginToken(passportId, answer))
            return failWith(onFail, ErrorCode::HTTP_COMMON_ERROR, {});
        // The answer to an earlier login must not take the place of a later one.
        if (login == _lastLogin) setSession({passportId, answer["request_token"].text()});
        if (onSuccess) onSuccess(answer);
    };
}

void ServiceProxy::login(const QString& pid, const QString& pw, const OnSuccess& onSuccess,
                         const OnFail& onFail, bool needEnCode) {
    post(API_URL_HTTPS_BASE + "/login",
         Value::object({{"passport_id", pid},
                        {"password_hash", needEnCode ? passwordHash(pw) : pw},
                        {"device_id", deviceId()}}),
         storingTokens(pid, onSuccess, onFail), onFail, {.withToken = false});
}

void ServiceProxy::loginByToken(const User::Ptr& user, const QString& loginToken,
                                const OnSuccess& onSuccess, const OnFail& onFail) {
    if (const auto log = facade().proxy<LogStashProxy>()) log->logLogin("1b_login_by_token_begin");
    const OnSuccess accepted = storingTokens(user->passportId, onSuccess, onFail);
    const OnFail refused = [=, this, login = _lastLogin](const KidoraErrorEvent::Ptr& failure) {
        const bool isInvalid = failure->reason == "invalid token";
        // A login with the password may have brought a new one meanwhile.
        const bool isStored = getLoginToken(user->passportId) == loginToken;
        if (isInvalid && isStored) cleanOldToken(user->passportId);
        if (isInvalid && login == _lastLogin) askForPassword(*user, *failure);
        if (onFail) onFail(failure);
    };
    get(API_URL_HTTPS_BASE + "/login_by_token",
        Value::object({{"passport_id", user->passportId},
                       {"device_id", deviceId()},
                       {"login_token", loginToken}}),
        accepted, refused, {.withToken = false});
}

/// Guests have none, and are not asked.
void ServiceProxy::askForPassword(const User& user, KidoraErrorEvent& failure) {
    if (!user.isGuest()) {
        sendNotification(NotificationName::LOGIN, user.passportId, LoginType::VERIFY_PW);
        failure.hasShowMsgPanel = true;
    }
    sendNotification(NotificationName::CLOSE_WAITING);
    failure.hasCloseWaiting = true;
}

void ServiceProxy::getLoginTokenFromServer(const OnSuccess& onSuccess, const OnFail& onFail) {
    get(API_URL_BASE + "/get_login_token", {}, onSuccess, onFail);
}

void ServiceProxy::getAvatarsByPhoneNum(const QString& phoneNum, const QString& pwd, bool isZel,
                                        const OnSuccess& onSuccess, const OnFail& onFail) {
    post(API_URL_HTTPS_BASE + "/get_avatar_info_by_mobile", phoneFields(phoneNum, pwd, isZel),
         onSuccess, onFail, {.withToken = false});
}

void ServiceProxy::loginByMobile(const QString& phoneNum, const QString& pwd, const QString& pid,
                                 bool isZel, const OnSuccess& onSuccess, const OnFail& onFail) {
    Value fields = phoneFields(phoneNum, pwd, isZel);
    fields.set("passport_id", pid);
    fields.set("device_id", deviceId());
    post(API_URL_HTTPS_BASE + "/login_by_mobile", fields, storingTokens(pid, onSuccess, onFail),
         onFail, {.withToken = false});
}

void ServiceProxy::getAvatarByZelOauth(const QString& code, const QString& from,
                                       const OnSuccess& onSuccess, const OnFail& onFail) {
    post(API_URL_HTTPS_BASE + "/get_avatar_info_by_zel_oauth",
         Value::object({{"code", code}, {"from", from}}), onSuccess, onFail, {.withToken = false});
}

void ServiceProxy::loginByZelOauth(const QString& code, const QString& from,
                                   const QString& passportId, const OnSuccess& onSuccess,
                                   const OnFail& onFail) {
    post(API_URL_HTTPS_BASE + "/login_by_zel_oauth",
         Value::object({{"code", code},
                        {"from", from},
                        {"passport_id", passportId},
                        {"device_id", deviceId()}}),
         storingTokens(passportId, onSuccess, onFail), onFail, {.withToken = false});
}

void ServiceProxy::getInitGuest(const OnSuccess& onSuccess, const OnFail& onFail) {
    // The session stays that of the current user until the guest is signed in with the token.
    const auto arrived = [=, this](const Value& answer) {
        if (!keepLoginToken(answer["passport_id"].text(), answer))
            return failWith(onFail, ErrorCode::HTTP_COMMON_ERROR, {});
        if (onSuccess) onSuccess(answer);
    };
    get(API_URL_HTTPS_BASE + "/init_guest", Value::object({{"device_id", deviceId()}}), arrived,
        onFail);
}

void ServiceProxy::getLoginInfoAllInOne(const OnSuccess& onSuccess, const OnFail& onFail) {
    get(API_URL_BASE + "/login_info_all_in_one", {}, onSuccess, onFail);
}

void ServiceProxy::getAvatar(const OnSuccess& onSuccess, const OnFail& onFail) {
    // It follows what was handed in or gained. An error of it would be taken for one of that.
    get(API_URL_BASE + "/avatar", {}, onSuccess, onFail, {.ignoreFailed = true});
}

void ServiceProxy::editAvatarName(const QString& newName, const OnSuccess& onSuccess,
                                  const OnFail& onFail) {
    post(API_URL_BASE + "/avatar_edit", Value::object({{"name", newName}}), onSuccess, onFail);
}

void ServiceProxy::getLocation(const OnSuccess& onSuccess, const OnFail& onFail) {
    get(API_URL_BASE + "/ip2location", {}, onSuccess, onFail);
}

void ServiceProxy::uploadClientPushNotificationClientId(const QString& clientId,
                                                        const OnSuccess& onSuccess,
                                                        const OnFail& onFail) {
    post(API_URL_HTTPS_BASE + "/upload_client_id", Value::object({{"client_id", clientId}}),
         onSuccess, onFail);
}

void ServiceProxy::getRegisterToken(const OnSuccess& onSuccess, const OnFail& onFail) {
    get(API_URL_HTTPS_BASE + "/register_token", {}, onSuccess, onFail, {.withToken = false});
}

void ServiceProxy::getRegisterCodeImage(const OnSuccess& onSuccess, const OnFail& onFail) {
    sendGetRequest(API_URL_BASE + "/register_code_image", onSuccess, onFail, {},
                   {.withToken = false});
}

void ServiceProxy::getVerifyName(const QString& verifyName, const OnSuccess& onSuccess,
                                 const OnFail& onFail) {
    post(API_URL_BASE + "/verify_name", Value::object({{"name", verifyName}}), onSuccess, onFail);
}

void ServiceProxy::getRegisterCommit(const QString& passportName, const QString& password,
                                     int avatarType, const QString& imageToken,
                                     const OnSuccess& onSuccess, const OnFail& onFail) {
    post(API_URL_HTTPS_BASE + "/register",
         registrationFields(passportName, password, avatarType, imageToken), onSuccess, onFail,
         {.withToken = false});
}

void ServiceProxy::registerByGuest(const QString& passportName, const QString& password,
                                   int avatarType, const QString& imageToken,
                                   const OnSuccess& onSuccess, const OnFail& onFail) {
    post(API_URL_HTTPS_BASE + "/register_by_guest",
         registrationFields(passportName, password, avatarType, imageToken), onSuccess, onFail);
}

void ServiceProxy::getInitAvatar(const QString& passportName, int avatarType,
                                 const OnSuccess& onSuccess, const OnFail& onFail) {
    post(API_URL_HTTPS_BASE + "/init_avatar",
         Value::object({{"name", passportName}, {"avatar_type", QString::number(avatarType)}}),
         onSuccess, onFail);
}

void ServiceProxy::getClassList(const OnSuccess& onSuccess, const OnFail& onFail) {
    get(API_URL_BASE + "/clazz_list", {}, onSuccess, onFail);
}

void ServiceProxy::getClassInfo(const QString& classNum, const OnSuccess& onSuccess,
                                const OnFail& onFail) {
    get(API_URL_BASE + "/get_clazz_info", Value::object({{"code", classNum}}), onSuccess, onFail);
}

void ServiceProxy::joinClass(unsigned id, const OnSuccess& onSuccess, const OnFail& onFail) {
    post(API_URL_BASE + "/join_clazz", Value::object({{"id", id}}), onSuccess, onFail);
}

void ServiceProxy::quitClass(unsigned id, const OnSuccess& onSuccess, const OnFail& onFail) {
    post(API_URL_BASE + "/quit_clazz", Value::object({{"id", id}}), onSuccess, onFail,
         {.timeout = 30'000});
}

void ServiceProxy::getJoinClassInviteMessage(const OnSuccess& onSuccess, const OnFail& onFail) {
    get(API_URL_BASE + "/get_last_invite_message", {}, onSuccess, onFail, {.timeout = 10'000});
}

void ServiceProxy::getClassRewards(const QString&, const OnSuccess& onSuccess, const OnFail& onFail,
                                   const QString& profileName) {
    getKept(API_URL_BASE + "/homework_rewards_list", {}, onSuccess, onFail, profileName);
}

void ServiceProxy::getHomeworkcourseList(const OnSuccess& onSuccess, const OnFail& onFail) {
    get(API_URL_BASE + "/homework_course_list", {}, onSuccess, onFail);
}

void ServiceProxy::getDailyHomeworkFinished(const OnSuccess& onSuccess, const OnFail& onFail) {
    get(API_URL_BASE + "/get_daily_homework_finished", {}, onSuccess, onFail);
}
