/*
 * Handles the account: changing the password in the browser, going to the user list and logging
 * out. A password change passes through three steps, a login token from the server, the parent's
 * consent and a last look at the current user, before the page opens.
 */
#include "shell/userPanel/SubLoginMdt.h"

#include "clientlib/mobile/AndroidAvtivityNavUtil.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/lists/Panels.h"
#include "shell/utils/UMAnalyticsRunner.h"

void SubLoginMdt::initPanel() {
    onClick(_view->getItem("btnChange"), [this] { changePassword(); });
    onClick(_view->getItem("btnSwitch"), [this] { switchUser(); });
    onClick(_view->getItem("btnDel"), [this] { logout(); });
}

// The passport id is taken at the start and carried through both waits, so that openPasswordPage
// can compare it with the user who is current by then.
void SubLoginMdt::changePassword() {
    const QString passportId = facade().proxy<DBProxy>()->currentUserPassportId();
    const auto askParent = _shown.bind([=, this](const QString& token) {
        Panels::askParent(_shown.bind([=, this] { openPasswordPage(passportId, token); }));
    });
    // Only askParent is bound to the showing. The waiting sign is closed outside it, so it goes
    // even when the tab has been hidden.
    const auto received = [askParent](const rt::Value& token) {
        Panels::closeWaiting();
        askParent(token.toText());
    };
    const auto failed = [](const KidoraErrorEvent::Ptr&) {
        Panels::tell("连接出错啦，请先登录或检查网络后再试吧~");
        Panels::closeWaiting();
    };
    Panels::showWaiting();
    facade().proxy<ServiceProxy>()->getLoginTokenFromServer(received, failed);
}

// Does nothing if the current user has changed since the request; only a page that really opens is
// counted.
void SubLoginMdt::openPasswordPage(const QString& passportId, const QString& token) {
    if (passportId != facade().proxy<DBProxy>()->currentUserPassportId()) return;
    UMAnalyticsRunner::count(UMConst::KEY_CHANGE_PASSWD);
    navigateToBrowserURL(ServiceProxy::TO_URL_CHANGE_PW(passportId, token));
    closeMeAndParent();
}

void SubLoginMdt::switchUser() {
    closeMeAndParent();
    sendNotification(NotificationName::PAGE_ENTER,
                     MdtSwitchContext::buildInstance(MdtClass::named(ScreenName::USER_LIST)));
}

void SubLoginMdt::logout() {
    // The result is kept until the panel is closed; false brings up the message that the logout
    // could not be saved.
    const bool isStored = facade().proxy<DBProxy>()->logoutCurrentUser();
    closeMeAndParent();
    if (!isStored)
        Panels::tell("退出登录没能保存，下次打开应用时还会登录这个账号。请清理一下存储空间！");
}
