/*
 * Shows a guest's head and name and offers two ways out, logging in or registering, which both end
 * by closing the panel. Its controls sit in the inner container "temp", while the head is drawn on
 * the tab itself.
 */
#include "shell/userPanel/SubGuestInfoMdt.h"

#include "runtime/text/TextField.h"
#include "shell/constant/LoginType.h"
#include "shell/lists/NewcomerButtons.h"
#include "shell/lists/Panels.h"
#include "shell/utils/UMAnalyticsRunner.h"

std::shared_ptr<shellui::SUContainer> SubGuestInfoMdt::content() const {
    return _view->getItem<shellui::SUContainer>("temp");
}

void SubGuestInfoMdt::initPanel() {
    onClick(content()->getItem("btnToLogin"), [this] { login(); });
    onClick(content()->getItem("btnToRegister"), [this] { registration(); });
}

void SubGuestInfoMdt::updatePanel() {
    const User::Ptr user = currentUser();
    // Without a user record the guest constants stand in, here and for the name.
    showAvatar(user ? user->getAvatarType() : User::GUEST_TYPE);
    content()
        ->getItem<rt::TextField>("txtGuestName")
        ->setText("昵    称：" + (user ? user->getAvatarName() : User::GUEST_NAME));
}

void SubGuestInfoMdt::login() {
    sendNotification(NotificationName::LOGIN, {}, LoginType::LOGIN_VANTU);
    closeMeAndParent();
    UMAnalyticsRunner::count(UMConst::KEY_VISITOR_INFO_BOARD_LOGIN);
}

// Counted before the parent is asked, so the number includes attempts that go no further. The
// answer is bound to this showing of the tab.
void SubGuestInfoMdt::registration() {
    UMAnalyticsRunner::count(UMConst::KEY_VISITOR_INFO_BOARD_REGISTER);
    Panels::askParent(_shown.bind([this] {
        NewcomerButtons::enterRegistration();
        closeMeAndParent();
    }));
}
