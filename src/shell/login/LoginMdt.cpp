/*
 * Runs the login popup from the LOGIN notification to a finished or cancelled login. An account
 * number with its password goes straight to LoginProxy. A phone number or a code from QQ or Weibo
 * first fetches the pupils behind it, and then one of them is logged in, picked in the chooser if
 * there are several. _curtState and _pid describe what the panel shows, _enterState and _enterPid
 * what the student button returns to. Callbacks that may come late are bound to _opening, which
 * disposal restarts so that they cannot reach views that are gone.
 */
#include "shell/login/LoginMdt.h"

#include "clientlib/mobile/AndroidAvtivityNavUtil.h"
#include "runtime/base/Error.h"
#include "shell/constant/LoginType.h"
#include "shell/constant/Messages.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/model/account/AvatarLogoProxy.h"
#include "shell/core/model/account/LoginProxy.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/core/model/navigation/MessageVo.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/core/model/telemetry/LogStashProxy.h"
#include "shell/lists/Panels.h"
#include "shell/utils/UMAnalyticsRunner.h"

#include <QRegularExpression>

using rt::Value;
using rt::events::TRIGGERED;
using Names = NotificationName;

namespace {

const QString NO_GET_AVATAR_LIST_DATA = "NO_AVATAR_LIST_DATA";

// Steps of the login log
struct AvatarSteps {
    // fetchAvatars logs begin, and its answer logs either success or fail; an empty list counts as
    // fail.
    QString begin, success, fail;
};
const AvatarSteps BY_PHONE = {"before_1c_1_get_login_user_with_phone_num_begin",
                              "before_1c_2_get_login_user_with_phone_num_success",
                              "before_1c_0_get_login_user_with_phone_num_fail"};
const AvatarSteps BY_3RD = {"before_1d_2_get_login_user_with_3rd_begin",
                            "before_1d_3_get_login_user_with_3rd_success",
                            "before_1d_0_get_login_user_with_3rd_fail"};
const QString STEP_3RD_PREPARE = "before_1d_1_get_login_user_with_3rd_prepare";

bool isBy3rd(const SelectChildrenView::LoginData& login) {
    // Only authorized() fills in from, with the name of the provider, so an empty one means a
    // phone number.
    return !login.from.isEmpty();
}

const AvatarSteps& stepsOf(const SelectChildrenView::LoginData& login) {
    return isBy3rd(login) ? BY_3RD : BY_PHONE;
}

bool isAll(const QString& text, const QString& pattern) {
    return QRegularExpression(QRegularExpression::anchoredPattern(pattern)).match(text).hasMatch();
}

bool isPassportId(const QString& account) {
    // Eight digits without a leading zero. A phone number has eleven, and the whole text must
    // match, so no input passes both tests.
    return isAll(account, "[1-9][0-9]{7}");
}

bool isPhoneNum(const QString& account) {
    return isAll(account, "1[0-9]{10}");
}

/// The server's own words; empty when the reason is one that only programmers understand.
QString serverText(const KidoraErrorEvent& failure) {
    static const QStringList codes = {ErrorCode::WEB_CONNECT_ERROR, ErrorCode::HTTP_COMMON_ERROR,
                                      ErrorCode::SERVER_CLOSING_DOWN, "return data is null"};
    return codes.contains(failure.reason) ? QString() : failure.reason;
}

// When this is true the callers stay silent, so that one failure does not bring up two messages.
bool isTold(const KidoraErrorEvent& failure) {
    return failure.hasShowMsgPanel && !failure.isKeptFromGuest();
}

}  // namespace

LoginMdt::LoginMdt()
    : UIBaseMdt(NAME, {.assetCachable = true, .isPopup = true, .isPopupCenter = true}, uiCfgUrl,
                "login_page") {}

QStringList LoginMdt::listNotificationInterests() const {
    return {Names::LOGIN};
}

void LoginMdt::handleNotification(const rt::Notification& notification) {
    const Value& body = notification.body;
    _curtState = _enterState = notification.type;
    _pid = _enterPid = body.text();
    // A list holds the function for success and the one for cancelling. Any other body is kept
    // whole as _afterFun, and its text, if it has one, is the account number to prefill.
    _afterFun = body.isList() ? body.at(0) : body;
    if (body.isList()) _closeFun = body.at(1);
    showComponent();
}

// ---- The view

void LoginMdt::registerBuilder() {
    _factory->registerComponentBuilder<SelectChildrenView>("SelectChildrenView");
    _factory->registerComponentBuilder<ChildItem>("ChildItem");
}

void LoginMdt::onLoadUIFail() {
    // Goes before the base class's handling, because it needs _closeFun, which disposeViewsAndData
    // empties.
    tellCancelled();
    UIBaseMdt::onLoadUIFail();
}

void LoginMdt::initViewComponent() {
    _panel =
        std::make_unique<LoginPanel>(_view->getItem<shellui::SUContainer>("vantuLogin"),
                                     _view->getPayload("logoList").split(',', Qt::SkipEmptyParts));
    _chooser = _view->getItem<SelectChildrenView>("selectChildren");
    _authorizeWindow = std::make_unique<AuthorizeWindow>(
        *_factory, [this](const QString& code) { authorized(code); });
    // Uses both the panel and the authorize window, so it cannot move above their creation.
    refreshComponent();

    // Everything is registered through _listenerMgr, so that disposal can remove it with one
    // clear().
    const auto onTap = [this](const rt::DisplayObject::Ptr& button, void (LoginMdt::*handler)()) {
        _listenerMgr.on(button, TRIGGERED, [this, handler] { (this->*handler)(); });
    };
    onTap(_panel->part("btnLogin"), &LoginMdt::clickLoginHandler);
    onTap(_panel->part("btnClose"), &LoginMdt::clickCloseHandler);
    onTap(_panel->part("btnRegister"), &LoginMdt::clickRegisterHandler);
    onTap(_panel->part("btnRetrieve"), &LoginMdt::clickRetrieveHandler);
    onTap(_panel->part("btnParentLogin"), &LoginMdt::clickParentLoginHandler);
    onTap(_panel->part("btnStudentLogin"), &LoginMdt::clickStudentLoginHandler);
    onTap(_panel->part("btnQQLogin"), &LoginMdt::clickQQLoginHandler);
    onTap(_panel->part("btnWeiboLogin"), &LoginMdt::clickWeiboLoginHandler);
    onTap(_chooser->btnLogin(), &LoginMdt::loginBySelectedAvatar);
    onTap(_chooser->btnClose(), &LoginMdt::clickCloseHandler);
    _listenerMgr.on(_view, rt::events::REMOVED_FROM_STAGE,
                    [this] { _authorizeWindow->closeWebView(); });
    _listenerMgr.on(_panel->part("pwInput"), "enter", [this] { clickLoginHandler(); });
    _listenerMgr.on(_chooser, SelectChildrenView::EVT_NEED_UPDATE_AVATAR_TEXTURE,
                    [this](const rt::Event& event) { updateAvatarTexture(event.data); });
}

void LoginMdt::refreshComponent() {
    const User::Ptr user = facade().proxy<DBProxy>()->currentUser();
    // Only when the current user has to verify the password does his own account number replace
    // the one from the notification, and his own choice decide whether the password is recorded.
    // In every other case that choice starts as true.
    const bool isKnown = _curtState == LoginType::VERIFY_PW && user;
    if (isKnown) _pid = user->passportId;
    _authorizeWindow->closeWebView();
    _panel->draw(_curtState == LoginType::LOGIN_ZEL);
    _panel->setRecordPw(!isKnown || user->recordPw);
    _panel->prefill(_pid);
}

void LoginMdt::disposeViewsAndData() {
    // Comes first, so that answers still under way are dropped before the views they would use are
    // reset.
    _opening.restart();
    // The answer that would have ended the waiting is dropped by now, so it has to be ended here.
    if (_isFetchingAvatars) endWaiting();
    _afterFun = _closeFun = {};
    // The listener for REMOVED_FROM_STAGE uses _authorizeWindow, so it must be gone before the
    // window is destroyed.
    _listenerMgr.clear();
    _authorizeWindow.reset();
    _chooser.reset();
    _panel.reset();
    UIBaseMdt::disposeViewsAndData();
}

void LoginMdt::showLoginPanel() {
    hideAndRemove(_chooser);
    showAndAdd(_panel->view());
}

void LoginMdt::updateAvatarTexture(const Value& tiles) {
    const auto heads = facade().proxy<AvatarLogoProxy>();
    if (!heads) return;
    for (const Value& item : tiles.items()) {
        const auto tile = item.as<ChildItem>();
        if (tile->data) tile->updateAvatarTexture(heads->fetchTexture(tile->avatarType(), true));
    }
}

// ---- The buttons

void LoginMdt::clickLoginHandler() {
    _authorizeWindow->closeWebView();
    // From here on a failure belongs to typed input, and otherLoginHandler must not choose the tip
    // for QQ or Weibo.
    _curt3rdLoginType.clear();
    playClickSnd();
    _panel->endTyping();
    const QString account = _panel->account();
    const QString password = _panel->password();
    const bool isZel = _curtState == LoginType::LOGIN_ZEL;
    // A phone number is accepted in both modes, an account number only outside LOGIN_ZEL. An empty
    // password or any other account ends at the tip below.
    if (!password.isEmpty() && isPhoneNum(account))
        return toPhoneNumLogin(account, password, isZel);
    if (!password.isEmpty() && isPassportId(account) && !isZel)
        return toVantuNumLogin(account, password);
    _panel->showTipError(isZel ? ERROR_MSG_3 : ERROR_MSG_1);
}

void LoginMdt::clickParentLoginHandler() {
    askParent([this] { changeMode(LoginType::LOGIN_ZEL, ""); });
}

void LoginMdt::clickStudentLoginHandler() {
    changeMode(_enterState, _enterPid);
}

void LoginMdt::changeMode(const QString& state, const QString& pid) {
    _curtState = state;
    _pid = pid;
    _panel->zoomPanelChangeType([this] { refreshComponent(); });
}

void LoginMdt::clickCloseHandler() {
    playClickSnd();
    tellCancelled();
    onClose();
}

void LoginMdt::tellCancelled() {
    // Taking the function out means it is called at most once; without one, the cancelling is
    // announced by notification.
    const Value closeFun = std::exchange(_closeFun, {});
    if (closeFun.isFunction())
        rt::deliver([&] { closeFun.call(); });
    else
        sendNotification(Names::CANCEL_LOGIN);
}

void LoginMdt::clickRegisterHandler() {
    playClickSnd();
    askParent([this] {
        onClose();
        sendNotification(Names::PAGE_ENTER,
                         MdtSwitchContext::buildInstance(MdtClass::named(ScreenName::REGISTER)));
    });
}

void LoginMdt::clickRetrieveHandler() {
    playClickSnd();
    askParent([] {
        UMAnalyticsRunner::count(UMConst::KEY_FIND_PASSWD);
        navigateToBrowserURL(ServiceProxy::TO_URL_RETRIEVE_ACCOUNT());
    });
}

void LoginMdt::askParent(std::function<void()> action) {
    // If the popup is closed while the parent is being asked, the bound action no longer runs.
    Panels::askParent(_opening.bind(std::move(action)));
}

// ---- With an account number

void LoginMdt::toVantuNumLogin(const QString& account, const QString& password) {
    logger().debug("login with {0}", {account});
    _panel->hideTipError();
    facade().proxy<LoginProxy>()->userLoginWithPW(
        typedUser(account, password), _opening.bind([this](const KidoraErrorEvent::Ptr& failure) {
            vantuNumLoginHandler(failure);
        }));
}

void LoginMdt::vantuNumLoginHandler(const KidoraErrorEvent::Ptr& failure) {
    if (!failure) return loginComplete();
    // A wrong password is told on the panel, where it can be corrected. Other failures get a
    // message here only if they were kept from the guest.
    if (failure->reason == LoginProxy::FAIL_REASON_WRONG_PASSWD)
        _panel->showTipError(ERROR_MSG_2);
    else if (failure->isKeptFromGuest())
        showMessage(ERROR_MSG_4);
}

// ---- With a phone number, QQ or Weibo

void LoginMdt::toPhoneNumLogin(const QString& phoneNum, const QString& password, bool isZel) {
    fetchAvatars({.phoneNum = phoneNum, .pwd = password, .isZel = isZel});
}

void LoginMdt::clickQQLoginHandler() {
    authorize(LoginType::TYPE_3RD_QQ);
}

void LoginMdt::clickWeiboLoginHandler() {
    authorize(LoginType::TYPE_3RD_WEIBO);
}

void LoginMdt::authorize(const QString& provider) {
    if (!facade().proxy<ServiceProxy>()->checkWebConnected({}, true)) return;
    // The window returns nothing but the code, so authorized() takes the provider from here.
    _curt3rdLoginType = provider;
    log(STEP_3RD_PREPARE);
    _authorizeWindow->showWebView(AuthorizeRequest(provider, *facade().proxy<EnvProxy>()));
}

void LoginMdt::authorized(const QString& code) {
    const bool isQQ = _curt3rdLoginType == LoginType::TYPE_3RD_QQ;
    UMAnalyticsRunner::count(isQQ ? UMConst::KEY_GET_QQ_TOKEN_SUCCESS
                                  : UMConst::KEY_GET_WEIBO_TOKEN_SUCCESS);
    fetchAvatars({.isZel = true, .code = code, .from = _curt3rdLoginType});
}

void LoginMdt::fetchAvatars(const LoginData& login) {
    // Both callbacks carry their own copy of the login, so the pupils are used with the
    // credentials that fetched them, whatever has been typed since.
    const auto arrived = _opening.bind([this, login](const Value& answer) {
        showSelectChildrenList(login, AvatarEntry::listOf(answer));
    });
    const auto failed = _opening.bind(std::bind_front(&LoginMdt::getAvatarListFail, this, login));
    sendNotification(Names::SHOW_WAITING);
    // Set before the request goes out: if an answer came at once, setting it afterwards would
    // leave it true with nothing under way.
    _isFetchingAvatars = true;
    log(stepsOf(login).begin);
    const auto service = facade().proxy<ServiceProxy>();
    if (isBy3rd(login))
        service->getAvatarByZelOauth(login.code, login.from, arrived, failed);
    else
        service->getAvatarsByPhoneNum(login.phoneNum, login.pwd, login.isZel, arrived, failed);
}

void LoginMdt::showSelectChildrenList(const LoginData& login,
                                      const std::vector<AvatarEntry>& avatars) {
    endWaiting();
    if (avatars.empty()) {
        log(stepsOf(login).fail, NO_GET_AVATAR_LIST_DATA);
        // An empty list for a phone number gets the same tip as a wrong password.
        return _panel->showTipError(isBy3rd(login) ? ERROR_MSG_5 : ERROR_MSG_2);
    }
    log(stepsOf(login).success);
    // A single pupil needs no choice, so the chooser is skipped and the panel stays in view while
    // the login runs.
    if (avatars.size() == 1) return loginChild(login, avatars.front().passportId);
    _chooser->refreshData(login, avatars);
    hideAndRemove(_panel->view());
    showAndAdd(_chooser);
}

void LoginMdt::getAvatarListFail(const LoginData& login, const KidoraErrorEvent::Ptr& failure) {
    endWaiting();
    log(stepsOf(login).fail, failure->reason);
    // Tested before isTold, so the tip appears on the panel even if a message has been shown
    // already.
    if (failure->reason == LoginProxy::FAIL_REASON_WRONG_PASSWD)
        return _panel->showTipError(ERROR_MSG_2);
    if (isTold(*failure)) return;
    const QString text = serverText(*failure);
    // serverText is empty for a lost connection too, so without this test the user would get the
    // general message instead of the one about the network.
    const bool isOffline = failure->reason == ErrorCode::WEB_CONNECT_ERROR;
    showMessage(isOffline ? Messages::WEB_CONNECT_ERROR_MSG : text.isEmpty() ? ERROR_MSG_4 : text);
}

void LoginMdt::loginBySelectedAvatar() {
    // With no pupil selected the button does nothing.
    if (const auto& child = _chooser->selectedUser())
        loginChild(_chooser->loginData(), child->passportId);
}

void LoginMdt::loginChild(const LoginData& login, const QString& passportId) {
    const auto ended = _opening.bind(std::bind_front(&LoginMdt::otherLoginHandler, this));
    // After QQ or Weibo the password is empty, and the code identifies the parent instead.
    const User::Ptr user = typedUser(passportId, login.pwd);
    const auto proxy = facade().proxy<LoginProxy>();
    if (isBy3rd(login))
        proxy->userLoginWithZelOauth(login.code, login.from, user, ended);
    else
        proxy->userLoginWithPhoneNum(login.phoneNum, user, login.isZel, ended);
}

void LoginMdt::otherLoginHandler(const KidoraErrorEvent::Ptr& failure) {
    if (!failure) return loginComplete();
    if (isTold(*failure)) return;
    // The failure object is shared, so the mark tells whoever looks at it later that a message is
    // out.
    failure->hasShowMsgPanel = true;
    const QString text = serverText(*failure);
    if (text.isEmpty()) return showMessage(ERROR_MSG_4);
    // The chooser may be in front at this point. The tip belongs to the panel, so confirming
    // brings the panel back first.
    showMessage(text, [this] {
        showLoginPanel();
        _panel->showTipError(_curt3rdLoginType.isEmpty() ? ERROR_MSG_2 : ERROR_MSG_6);
    });
}

// ---- Either way

User::Ptr LoginMdt::typedUser(const QString& passportId, const QString& password) const {
    const auto user = std::make_shared<User>();
    user->passportId = passportId;
    user->password = password;
    // Read from the panel even for a pupil picked in the chooser, which is why the panel has to
    // live as long as the chooser.
    user->recordPw = _panel->recordPw();
    return user;
}

void LoginMdt::loginComplete() {
    // Taken out and called before onClose, as disposal empties _afterFun. _closeFun is not called
    // after a success.
    const Value afterFun = std::exchange(_afterFun, {});
    rt::deliver([&] { afterFun.call(); });
    playClickSnd();
    onClose();
}

void LoginMdt::showMessage(const QString& text, const std::function<void()>& onConfirm) {
    // Drops the value the message panel passes along. Being bound to _opening, it does nothing
    // once the popup has been disposed of.
    const auto confirmed = [onConfirm](const Value&) {
        if (onConfirm) onConfirm();
    };
    sendNotification(Names::SHOW_MSG_PANEL,
                     std::make_shared<MessageVo>(MessageVo::MSG_TYPE_CONFIRM, text, "", false,
                                                 _opening.bind(confirmed)));
}

void LoginMdt::endWaiting() {
    _isFetchingAvatars = false;
    sendNotification(Names::CLOSE_WAITING);
}

void LoginMdt::log(const QString& step, const Value& failInfo) const {
    // Logging is optional: without a LogStashProxy the step is skipped and the login goes on.
    if (const auto log = facade().proxy<LogStashProxy>()) log->logLogin(step, failInfo);
}
