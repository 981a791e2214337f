/*
 * Decides whose account is current and carries out the change. At the start findLastUser picks the
 * stored user and checkLastUser signs that user in, asks for the password or, with nobody stored,
 * fetches a guest. A change of user goes through exchangeUser, which stores the user, drops what
 * was cached for the previous one and only then sends the news. A guest request is under way
 * exactly as long as _guestCallers has entries, so the order in which that list is filled and
 * emptied matters.
 */
#include "shell/constant/LoginType.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/account/IGuidance.h"
#include "shell/core/model/account/LoginProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/database/DBTables.h"
#include "shell/core/model/resources/SoundProxy.h"
#include "shell/core/model/service/AnswerReader.h"
#include "shell/core/model/service/ILobbyCache.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/utils/UMAnalyticsRunner.h"

// The accounts on this tablet, and which of them is the current one.

using rt::Query;

namespace {

/// The row of the app's own data that the system uses.
constexpr int appRow = 1;

}  // namespace

QString DBProxy::currentUserPassportId() const {
    return _currentUser ? _currentUser->passportId : QString("");
}

void DBProxy::findLastUser() {
    const AppData::Ptr appData = _tables->appData.findById(appRow);
    // A lastUser of 0 means nobody; logging out stores it. This only picks the user, while the
    // caches and the sign-in are left to checkLastUser.
    if (appData && appData->lastUser != 0) _currentUser = findUser(appData->lastUser);
}

bool DBProxy::setLastUser(int id) {
    AppData::Ptr appData = _tables->appData.findById(appRow);
    if (!appData) appData = std::make_shared<AppData>();
    appData->lastUser = id;
    return _tables->appData.save(*appData);
}

void DBProxy::checkLastUser(const OnFail& callback) {
    if (!_currentUser) return checkGuest(callback);
    // Holds its own pointer, since exchangeUser assigns _currentUser and sends a notification,
    // whose receivers may change the current user again.
    const User::Ptr user = _currentUser;
    exchangeUser(user);
    if (user->staysSignedIn()) {
        if (const auto login = facade().proxy<LoginProxy>())
            login->userAutoLogin(user, {}, callback);
    } else if (!user->logged) {
        sendNotification(
            NotificationName::COMMAND_CHECK_USER,
            callback ? rt::Value::callback([callback] { callback(nullptr); }) : rt::Value(),
            LoginType::VERIFY_PW);
    }
}

void DBProxy::exchangeUser(const User::Ptr& user) {
    // Comes first, so that a guest still on the way cannot replace this user later.
    dropGuest();
    user->setUsedTime();
    // Saved before the id is read, because a new user has the id 0 until stored. No notification
    // yet: receivers should find the caches already cleaned.
    updateUser(user, false);
    _currentUser = user;
    const bool isStored = user->id != 0;
    // If saving a new user failed, the id is still 0, and storing that would mean that nobody was
    // the last user.
    if (isStored) setLastUser(user->id);

    if (const auto sounds = facade().proxy<SoundProxy>())
        sounds->setSoundByUser(user->bgSound, user->effectSound);
    if (const auto service = facade().proxy<ServiceProxy>()) service->dirtyAllReqCacheByType();
    if (const auto lobby = facade().proxy<ILobbyCache>()) lobby->cleanCache();
    if (const auto guidance = facade().proxy<IGuidance>()) guidance->clean();
    sendNotification(USER_UPDATED, user);
}

void DBProxy::switchUser(const User::Ptr& user) {
    UMAnalyticsRunner::sendAnalyticsInfo(UMConst::UM_ANALYTICS_EVENT, UMConst::KEY_CHANGE_USER);
    // Choosing the current account again changes nothing, so its session goes on.
    const bool isChange = user && user->passportId != currentUserPassportId();
    if (!isChange) return;
    endSession();
    exchangeUser(user);
    const auto login = facade().proxy<LoginProxy>();
    // Without recordPw the user becomes current here but is not signed in.
    if (user->recordPw && login) login->userAutoLogin(user);
}

/// Until the next user is signed in, nothing may reach the server in the name of this one.
void DBProxy::endSession() const {
    // The lobby would go on showing what they allow.
    if (const auto classes = facade().proxy<ClassesProxy>()) classes->clearClassList();
    const auto service = facade().proxy<ServiceProxy>();
    if (!service) return;
    service->stopHoldLink();
    service->setSession({});
}

/// Callers that come while a guest is on the way share it.
void DBProxy::checkGuest(const OnFail& onFail) {
    const auto service = facade().proxy<ServiceProxy>();
    if (!service) return;
    sendNotification(NotificationName::SHOW_WAITING);
    // Must be read before the push, which itself makes isGettingGuest true.
    const bool isOnTheWay = isGettingGuest();
    // An empty callback is added too, because the entry also marks the request as running. With
    // three calls in a row the first sends the request and the others just wait in the list.
    _guestCallers.push_back(onFail);
    if (isOnTheWay) return;
    const auto arrived = [this](const rt::Value& answer) {
        signGuestIn(answer["passport_id"].text());
    };
    const auto failed = [this](const KidoraErrorEvent::Ptr& failure) {
        // Empties the list before anything else runs, so that a new checkGuest sends a fresh
        // request and does not wait for the one that just failed.
        const OnFail tellCallers = takeGuestCallers();
        // An answer that makes no sense, as from a network that wants a login first.
        const bool isUntold =
            !failure->hasShowMsgPanel && failure->reason != ErrorCode::WEB_CONNECT_ERROR;
        if (isUntold) showErrorPanel(facade(), WEB_FAIL_MSG, "init_guest");
        failure->hasShowMsgPanel |= isUntold;
        if (const auto login = facade().proxy<LoginProxy>()) login->retryAfter(*failure);
        if (!failure->hasCloseWaiting) sendNotification(NotificationName::CLOSE_WAITING);
        // Comes last, so that callers see in hasShowMsgPanel whether the pupil was already told
        // and need not show a second message.
        tellCallers(failure);
    };
    // Both callbacks are bound to _guest, which dropGuest restarts to cut off an answer that is
    // still to come.
    service->getInitGuest(_guest.bind(arrived), _guest.bind(failed));
}

void DBProxy::dropGuest() {
    // Without a guest on the way the waiting display may belong to something else and must stay.
    if (!isGettingGuest()) return;
    _guest.restart();
    // The callers are let go without a call: giving way to another user is no failure.
    _guestCallers.clear();
    sendNotification(NotificationName::CLOSE_WAITING);
}

OnFail DBProxy::takeGuestCallers() {
    // The list moves into the returned function, which can be called after the member was emptied
    // or filled anew.
    return [callers = std::exchange(_guestCallers, {})](const KidoraErrorEvent::Ptr& failure) {
        for (const OnFail& onFail : callers)
            if (onFail) onFail(failure);
    };
}

void DBProxy::signGuestIn(const QString& passportId) {
    const auto login = facade().proxy<LoginProxy>();
    // Somebody may have begun to sign in while the request ran; that sign-in goes before the
    // guest.
    const bool isUnwanted = !login || login->isSigningIn();
    if (isUnwanted) return dropGuest();
    // Taken before the sign-in: dropGuest, which exchangeUser calls, then finds an empty list and
    // does not discard these callers.
    const OnFail onFail = takeGuestCallers();
    const auto guest = std::make_shared<User>();
    guest->passportId = passportId;
    login->userAutoLogin(guest, {}, onFail);
}

void DBProxy::updateCurtGuestState(const QString& passportId, const QString& avatarName,
                                   int avatarType) {
    // The current user may have changed in the meantime; another account must not get this avatar.
    if (!isGuestCurrent() || _currentUser->passportId != passportId) return;
    _currentUser->state = User::STATE_GUIDE_FINISHED;
    _currentUser->type = avatarType;
    _currentUser->avatarName = avatarName;
    // Lets switchUser sign this account in by itself later on.
    _currentUser->recordPw = true;
    updateUser(_currentUser, false);
    sendNotification(USER_UPDATED);
}

void DBProxy::setUnlogged() {
    // A guest is left as is, and so is the case of no user. The change is made in memory and not
    // saved here.
    if (!isPupilCurrent()) return;
    _currentUser->logged = false;
    sendNotification(USER_UPDATED);
    if (const auto service = facade().proxy<ServiceProxy>()) service->stopHoldLink();
}

bool DBProxy::logoutCurrentUser() {
    if (!isPupilCurrent()) return true;
    UMAnalyticsRunner::sendAnalyticsInfo(UMConst::UM_ANALYTICS_EVENT, UMConst::KEY_LOGOUT_USER);
    // The passport id is kept aside, because the token is looked up by it after the current user
    // is gone.
    const QString passportId = std::exchange(_currentUser, nullptr)->passportId;
    // With 0 stored, findLastUser does not bring the pupil back at the next start. A failure does
    // not stop the steps below; it only shows in the result.
    const bool isForgotten = setLastUser(0);
    const auto service = facade().proxy<ServiceProxy>();
    const bool isTokenForgotten = !service || service->cleanOldToken(passportId);
    endSession();
    // A guest may be long in coming.
    if (const auto lobby = facade().proxy<ILobbyCache>()) lobby->cleanCache();
    sendNotification(USER_UPDATED);
    return isForgotten && isTokenForgotten;
}

bool DBProxy::updateUser(const User::Ptr& user, bool sendNTF) {
    if (!user) return false;
    const bool isSaved = _tables->users.save(*user);
    // Sent even when saving failed, since the object in memory has changed all the same.
    if (sendNTF) sendNotification(USER_UPDATED, user);
    return isSaved;
}

bool DBProxy::deleteUser(const User::Ptr& user) {
    // Unlike updateUser this needs a user that is not null.
    return _tables->users.markDeleted(*user);
}

User::Ptr DBProxy::findUser(int id) {
    return _tables->users.find(Query().equal("id", id));
}

std::vector<User::Ptr> DBProxy::findUsersByUpdateDate(int limit) {
    return _tables->users.findAll(
        Query().notEqual("state", User::STATE_GUEST).descending("updatedAt").limit(limit));
}

User::Ptr DBProxy::checkPassportIdExistence(const QString& passportId) {
    return _tables->users.find(Query().equal("passportId", passportId));
}

int DBProxy::quantityOfUsers() {
    // Counts guests as well, which findUsersByUpdateDate and getUsedUserListStr leave out.
    return int(_tables->users.findAll().size());
}

QString DBProxy::getUsedUserListStr() {
    QStringList names;
    for (const User::Ptr& user :
         _tables->users.findAll(Query().notEqual("state", User::STATE_GUEST).descending("usedAt")))
        names += user->avatarName + "【" + user->passportId + "】";
    // The text for an empty list begins with a line break, the list itself does not.
    return names.isEmpty() ? "\n此设备无账号信息" : names.join('\n');
}
