/*
 * Takes an account from its credentials to being the current user. A login starts in begin(),
 * which notes the former session; authenticated() then fetches the login info, applyLoginInfo()
 * spreads it over the other proxies and complete() exchanges the user. An account without a chosen
 * avatar takes a detour: askForAvatar() leaves the login waiting for registerInitAvatarHandler(),
 * after which classes, courses and location are fetched one by one. Until complete(), giveUp() can
 * put the former session and classes back. Answers for a login are bound to _login->life, so those
 * for an ended one do nothing.
 */
#include "shell/core/model/account/LoginProxy.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Logger.h"
#include "shell/constant/LoginType.h"
#include "shell/constant/NotificationName.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/account/PushNotificationProxy.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/navigation/ISubAppHost.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/core/model/navigation/MdtSwitchProxy.h"
#include "shell/core/model/navigation/MessageVo.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/core/model/telemetry/LogStashProxy.h"

using rt::Value;

namespace {

const rt::Logger logger("LoginProxy");

// How long the outcome of a login may stand, in milliseconds.
constexpr qint64 OLD_AGE = 12 * 3'600'000;
constexpr qint64 RETRY_PAUSE = 60'000;

const QString LOGIN_ERROR_MSG = "登录出错啦，请检查一下网络再试吧~";

KidoraErrorEvent::Ptr otherAccount() {
    return std::make_shared<KidoraErrorEvent>("the answer is about another account");
}

}  // namespace

/// The login that is under way.
struct LoginProxy::Login {
    User::Ptr user;
    // Gets null when the login succeeded, else the failure.
    After after;
    /// Was in force before, and belongs to the current user.
    ServerSession formerSession;
    /// The current user's, once they gave way to those of this one.
    std::optional<std::vector<ClassesVo::Ptr>> formerClasses;
    rt::Lifetime life;
};

// The first renewal is due 12 hours after the start: 12 * 3,600,000 = 43,200,000 ms.
LoginProxy::LoginProxy() : Proxy(NAME) {
    renewIn(OLD_AGE);
}

LoginProxy::~LoginProxy() = default;

DBProxy& LoginProxy::db() const {
    return *facade().proxy<DBProxy>();
}

ServiceProxy& LoginProxy::service() const {
    return *facade().proxy<ServiceProxy>();
}

void LoginProxy::log(const QString& step, const KidoraErrorEvent::Ptr& failure) const {
    if (const auto log = facade().proxy<LogStashProxy>()) log->logLogin(step, failure);
}

void LoginProxy::userAutoLogin(const User::Ptr& user, const After& afterFun,
                               const OnFail& failFun) {
    // Bound to _life and not to the login's, because giveUp() has ended the login by the time a
    // refused token gets here.
    const OnFail failed = _life.bind([this, failFun](const KidoraErrorEvent::Ptr& failure) {
        log("0_login_fail", failure);
        retryAfter(*failure);
        if (!failure->hasCloseWaiting) sendNotification(NotificationName::CLOSE_WAITING);
        if (failFun) failFun(failure);
    });
    const QString token = service().getLoginToken(user->passportId);
    // No login begins here, so afterFun is not called.
    if (token.isEmpty()) return signInWithoutToken(*user, failed);
    begin(user, afterFun);
    // failFun hears of a refused token. What fails after the authentication goes to afterFun
    // instead, through failedWithPanel().
    const auto refused = [this, failed](const KidoraErrorEvent::Ptr& failure) {
        // Read before giveUp(), which clears _login. A guest's failure is not passed on:
        // checkGuest() takes over.
        const bool isGuest = _login->user->isGuest();
        giveUp();
        isGuest ? db().checkGuest(failed) : failed(failure);
    };
    service().loginByToken(user, token, authenticated(), _login->life.bind(refused));
}

void LoginProxy::signInWithoutToken(const User& user, const OnFail& onFail) {
    announce(user);
    if (user.isGuest()) return db().checkGuest(onFail);
    sendNotification(NotificationName::LOGIN, user.passportId, LoginType::VERIFY_PW);
    sendNotification(NotificationName::CLOSE_WAITING);
}

// Renews the login once _renewalDelay has passed. The distance counts in both directions: with the
// clock set back 13 hours, 13 >= 12 makes it due at once.
void LoginProxy::renewAfterSleep() {
    // The tablet's clock may have been set back since.
    const bool isDue = std::abs(rt::clock().wallTime() - _renewalSetAt) >= _renewalDelay;
    const bool isBusy = isSigningIn() || db().isGettingGuest();
    if (!isDue || isBusy) return;
    const User::Ptr user = db().currentUser();
    // A user who neither is logged in nor stays signed in is not signed in unasked.
    const bool needsPassword = user && !user->logged && !user->staysSignedIn();
    // The Wi-Fi wakes up later than the app.
    if (needsPassword || !service().webConnected()) return;
    // Set before the attempt, so that waking again does not start another; a failure may shorten
    // it in retryAfter().
    renewIn(OLD_AGE);
    user ? userAutoLogin(user) : db().checkGuest();
}

void LoginProxy::retryAfter(const KidoraErrorEvent& failure) {
    // With a delay of 0 the next renewAfterSleep() is due whatever the clock says.
    if (failure.reason == ErrorCode::WEB_CONNECT_ERROR) return renewIn(0);
    const auto cause = failure.data.as<ErrorEvent>();
    const bool isCutOff = cause && cause->type == ErrorEvent::IO_ERROR;
    // Who was told of it can try again herself.
    if (isCutOff && !failure.hasShowMsgPanel) renewIn(RETRY_PAUSE);
}

// No timer runs: this only notes the time and the delay, and renewAfterSleep() compares them.
void LoginProxy::renewIn(qint64 ms) {
    _renewalSetAt = rt::clock().wallTime();
    _renewalDelay = ms;
}

void LoginProxy::userLoginWithPW(const User::Ptr& user, const After& afterFun) {
    begin(user, afterFun);
    log("1a_login_with_password_begin");
    // A failure here may open a panel, unlike the logins by phone number and by code, which leave
    // the first step's failure to afterFun.
    service().login(user->passportId, user->password, authenticated(), failedWithPanel());
}

void LoginProxy::userLoginWithPhoneNum(const QString& phoneNum, const User::Ptr& user, bool isZel,
                                       const After& afterFun) {
    begin(user, afterFun);
    log("1c_login_with_phone_num_begin");
    service().loginByMobile(phoneNum, user->password, user->passportId, isZel, authenticated(),
                            failed());
}

void LoginProxy::userLoginWithZelOauth(const QString& code, const QString& from,
                                       const User::Ptr& user, const After& afterFun) {
    begin(user, afterFun);
    log("1d_login_with_3rd_begin");
    service().loginByZelOauth(code, from, user->passportId, authenticated(), failed());
}

void LoginProxy::begin(const User::Ptr& user, const After& afterFun) {
    // Must come before session() below: it restores the former session, which would else be lost
    // to that of the unfinished login. The callback of the login given up is not called.
    if (_login) giveUp();
    _login = std::make_shared<Login>();
    _login->user = user;
    _login->after = afterFun;
    _login->formerSession = service().session();
    db().dropGuest();
    announce(*user);
}

void LoginProxy::announce(const User& user) const {
    if (const auto log = facade().proxy<LogStashProxy>()) log->updateUser(user.passportId);
    sendNotification(NotificationName::SHOW_WAITING);
}

/// Ends the login; nothing that still arrives for it has an effect.
LoginProxy::After LoginProxy::giveUp() {
    // Needs a login. _login is cleared first, and the local pointer keeps the data for the steps
    // below.
    const std::shared_ptr<Login> login = std::exchange(_login, nullptr);
    service().setSession(login->formerSession);
    const auto classes = facade().proxy<ClassesProxy>();
    if (classes && login->formerClasses) classes->setClassList(*login->formerClasses);
    if (const auto log = facade().proxy<LogStashProxy>())
        log->updateUser(db().currentUserPassportId());
    // Handed back so that the caller decides: failed() calls it, begin() lets it go.
    return login->after;
}

// Like failed() and failedWithPanel(), needs a login begun before, as it binds to _login->life.
OnSuccess LoginProxy::authenticated() {
    return _login->life.bind([this](const Value&) {
        log("2_server_authenticated");
        service().getLoginInfoAllInOne(
            _login->life.bind([this](const Value& info) { applyLoginInfo(info); }),
            failedWithPanel());
    });
}

OnFail LoginProxy::failed() {
    return _login->life.bind([this](const KidoraErrorEvent::Ptr& failure) {
        log("0_login_fail", failure);
        if (const After after = giveUp()) after(failure);
        sendNotification(NotificationName::CLOSE_WAITING);
    });
}

OnFail LoginProxy::failedWithPanel() {
    return _login->life.bind([this, failed = failed()](const KidoraErrorEvent::Ptr& failure) {
        // The login popup tells this itself, but it has gone when an avatar was completed.
        const bool isPopupGone = _login->formerClasses.has_value();
        // Clearing the flag lets the panel below appear after all.
        if (isPopupGone && failure->isKeptFromGuest()) failure->hasShowMsgPanel = false;
        const bool isToldByPopup = failure->reason == FAIL_REASON_WRONG_PASSWD;
        if (!failure->hasShowMsgPanel && !isToldByPopup) {
            sendNotification(
                NotificationName::SHOW_MSG_PANEL,
                std::make_shared<MessageVo>(MessageVo::MSG_TYPE_CONFIRM, LOGIN_ERROR_MSG));
            failure->hasShowMsgPanel = true;
        }
        failed(failure);
    });
}

void LoginProxy::applyLoginInfo(const Value& info) {
    log("3_get_all_info_end");
    const auto avatar = info["avatar"]["avatar"].as<User>();
    // An answer without an avatar ends the login in the same way as one for another account.
    const bool isOurs = avatar && avatar->passportId == _login->user->passportId;
    if (!isOurs) return failedWithPanel()(otherAccount());
    merge(*avatar);
    // Type 0 stands for an avatar that is still to be completed, except for a guest. The rest of
    // this answer is then left aside, and classes, courses and location are fetched once the
    // avatar is there.
    const bool needsAvatar = avatar->type == 0 && !avatar->isGuest();
    if (needsAvatar) return completeAvatar();

    if (const auto classes = facade().proxy<ClassesProxy>())
        classes->getClasses_successHandler(info["clazzs"]);
    applyCourses(info["courses"]);
    applyLocation(info["ip2location"]);
    complete();
}

/// What the tablet remembers of the account stays, but for the choice to stay signed in, which was
/// just made.
void LoginProxy::merge(const User& avatar) {
    User& user = *_login->user;
    if (const User::Ptr stored = db().checkPassportIdExistence(avatar.passportId)) {
        user.id = stored->id;
        user.createdAt = stored->createdAt;
        user.bgSound = stored->bgSound;
        user.effectSound = stored->effectSound;
        user.usedAt = stored->usedAt;
        user.courseId = stored->courseId;
        user.ignoreWifiWarn = stored->ignoreWifiWarn;
        user.mvKey = stored->mvKey;
        user.ename = stored->ename;
        user.historyCourseIdsStr = stored->historyCourseIdsStr;
    }
    // Runs last, so the fields it sets win over the stored ones. An account new to the tablet gets
    // only this.
    user.sync(avatar);
}

void LoginProxy::applyCourses(const Value& courses) {
    const auto shelf = facade().proxy<CourseProxy>();
    if (!shelf) return;
    shelf->cleanOldData();
    shelf->processCourseList(courses);
}

void LoginProxy::applyLocation(const Value& location) {
    // The location is optional: without an object the user's province and city stay as they are.
    if (!location.isObject()) return;
    _login->user->province = location["province"].text();
    _login->user->city = location["city"].text();
    if (const auto log = facade().proxy<LogStashProxy>()) log->updateUserLocation(*_login->user);
}

void LoginProxy::completeAvatar() {
    const auto popup =
        std::dynamic_pointer_cast<IUIMdt>(facade().retrieveMediator(ScreenName::LOGIN));
    if (popup) popup->exitCallback();
    // A running sub-app has to quit before the pages change. The callback belongs to the login, so
    // giving up meanwhile cancels the change.
    const auto host = facade().mediator<ISubAppHost>();
    if (host && host->subAppIsRun())
        host->forceQuit(_login->life.bind([this] { askForAvatar(); }));
    else
        askForAvatar();
}

void LoginProxy::askForAvatar() {
    sendNotification(NotificationName::PAGE_ENTER,
                     MdtSwitchContext::buildInstance(MdtClass::named(ScreenName::LOBBY)));
    sendNotification(NotificationName::POPUP,
                     MdtSwitchContext::buildInstance(MdtClass::named(ScreenName::COMPLETE_AVATAR)));
    sendNotification(NotificationName::CLOSE_WAITING);
    // From here on nobody is called back, neither on success nor on failure.
    _login->after = nullptr;
    if (const auto classes = facade().proxy<ClassesProxy>()) {
        // Kept for giveUp(). Having a value, even an empty list, also tells failedWithPanel() and
        // endAvatarCompletion() that the avatar is being completed.
        _login->formerClasses = classes->classList();
        classes->clearClassList();
    }
    log("3-1_complete_avatar_info_begin");
}

void LoginProxy::registerInitAvatarHandler(const User::Ptr& avatar) {
    if (!_login || !avatar) return;
    if (avatar->passportId != _login->user->passportId) return failedWithPanel()(otherAccount());
    log("3-2_complete_avatar_info_end");
    _login->user->sync(*avatar);
    // The chain goes on from here: classes, then courses, then location, then complete(). Bound to
    // the login's life, the continuation lapses when the login ends.
    if (const auto classes = facade().proxy<ClassesProxy>())
        classes->getClasses(
            _login->life, [this] { fetchCourses(); }, failedWithPanel());
}

// Answers false and changes nothing unless an avatar is being completed. Otherwise gives the login
// up and announces the former user, who is still current.
bool LoginProxy::endAvatarCompletion() {
    const bool isCompleting = _login && _login->formerClasses;
    if (!isCompleting) return false;
    log("0_login_fail");
    giveUp();
    sendNotification(NotificationName::CLOSE_WAITING);
    sendNotification(DBProxy::USER_UPDATED, db().currentUser());
    return true;
}

void LoginProxy::fetchCourses() {
    log("5_get_class_info_end");
    const auto arrived = [this](const Value& courses) {
        applyCourses(courses);
        fetchLocation();
    };
    service().getCourseList(_login->life.bind(arrived), failedWithPanel());
}

void LoginProxy::fetchLocation() {
    log("6_get_course_info_end");
    const auto arrived = [this](const Value& location) {
        log("7_get_user_location_end");
        applyLocation(location);
        complete();
    };
    // A login does not fail for want of a location.
    const auto failed = [this](const KidoraErrorEvent::Ptr& failure) {
        logger.error("no location: {0}", {failure->toString()});
        complete();
    };
    service().getLocation(_login->life.bind(arrived), _login->life.bind(failed));
}

void LoginProxy::complete() {
    // Nothing after this can be given up: _login is empty and the former session is no longer put
    // back.
    const std::shared_ptr<Login> login = std::exchange(_login, nullptr);
    const auto records = facade().proxy<LogStashProxy>();
    if (const auto packages = facade().proxy<LocalStorageProxy>())
        packages->checkAndDirtyAllCourseDlc();
    if (records) records->checkAndStartLogStash();
    service().dirtyAccessToken();
    login->user->logged = true;
    renewIn(OLD_AGE);
    // Both flags are worked out before exchangeUser() changes the current user. With no user
    // before, nothing is closed or left.
    const bool isAnother =
        db().currentUser() && db().currentUserPassportId() != login->user->passportId;
    const bool followsPupil = isAnother && db().isPupilCurrent();
    // Panels close while the former user is still current; the page changes only after the
    // exchange.
    if (isAnother) closeFormerPanels();
    db().exchangeUser(login->user);
    if (followsPupil) leaveFormerPage();
    log("8_login_end");
    if (records) records->checkCDNInfo();
    sendNotification(NotificationName::CLOSE_WAITING);
    if (login->after) login->after(nullptr);

    service().startHoldLink();
    if (const auto pushes = facade().proxy<PushNotificationProxy>())
        pushes->initializeGetuiPushNotification();
    sendNotification(NotificationName::CMD_UPDATE_COURSE_CFG);
    sendNotification(NotificationName::START_LOBBY_BUSINESS_INFO_UPDATE);
}

/// They show the user before, and what is done there would be done to the new one.
void LoginProxy::closeFormerPanels() const {
    for (const auto& panel : facade().mediators<IUIMdt>())
        if (panel->config().closesWithUser) rt::deliver([&] { panel->exitCallback(); });
}

/// It shows the work of the pupil before.
void LoginProxy::leaveFormerPage() const {
    const auto pages = facade().proxy<MdtSwitchProxy>();
    // Without the page proxy the lobby is assumed, so nothing is sent.
    const QString page = pages ? pages->getCurtMdtName() : ScreenName::LOBBY;
    if (page != ScreenName::LOBBY)
        sendNotification(NotificationName::PAGE_ENTER,
                         MdtSwitchContext::buildInstance(MdtClass::named(ScreenName::LOBBY)));
}

void LoginProxy::toUpdateAvatar(const std::function<void()>& onSuccess, const OnFail& onFail) {
    const User::Ptr user = db().currentUser();
    const OnFail failed = [onFail](const KidoraErrorEvent::Ptr& failure) {
        if (onFail) onFail(failure);
    };
    if (!user) return failed(otherAccount());
    const auto arrived = [=, this](const Value& answer) {
        const auto avatar = answer["avatar"].as<User>();
        // Compares the objects, not the ids: a login completed meanwhile may have put another user
        // in place.
        const bool isStillCurrent = user == db().currentUser();
        const bool isOurs = isStillCurrent && avatar && avatar->passportId == user->passportId;
        if (!isOurs) return failed(otherAccount());
        user->sync(*avatar);
        db().updateUser(user);
        if (onSuccess) onSuccess();
    };
    // Only the success handler touches this proxy, so only it is bound to _life.
    service().getAvatar(_life.bind(arrived), failed);
}
