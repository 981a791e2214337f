/*
 * Shows known users as cards in a horizontal list and lets one of them take over. The users are
 * read when the view is set up, and the list makes its cards through a function that captures what
 * they need. Both a tap on a card and the add button end by leaving the page; the first switches
 * the user before that, the second opens the login popup after it.
 */
#include "shell/login/UserListMdt.h"

#include "clientlib/shellui/UIHelper.h"
#include "runtime/base/Clock.h"
#include "shell/constant/BackgroundDef.h"
#include "shell/constant/LoginType.h"
#include "shell/core/model/account/AvatarLogoProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/login/BasicItemRenderer.h"
#include "shell/utils/UMAnalyticsRunner.h"

using rt::events::TRIGGERED;
using shellui::UIHelper;

namespace {

constexpr int mostUsers = 30;
constexpr double frameShare = 0.96;  // of the screen's width
constexpr double frameInset = 120;
constexpr double listTop = 250;
constexpr double listHeight = 230;
constexpr double gap = 10;
constexpr double margin = 15;

}  // namespace

UserListMdt::UserListMdt()
    : UIBaseMdt(NAME, {.backgournd = BackgroundDef::BG_EXERCISE}, uiCfgUrl, "UserList") {}

void UserListMdt::enterCallback() {
    UMAnalyticsRunner::count(UMConst::KEY_ENTER_USER_LIST);
    showComponent();
}

void UserListMdt::initViewComponent() {
    const auto users = facade().proxy<DBProxy>()->findUsersByUpdateDate(mostUsers);
    const auto list = makeList();
    list->setItems({users.begin(), users.end()});
    _view->addChild(list);
    _view->getItem("nobody")->setVisible(users.empty());
    // The list is captured by reference, so that its own listener does not become one more owner
    // of it.
    _listenerMgr.on(list, rt::events::CHANGE, [this, &list = *list] { choose(list); });
    _listenerMgr.on(_view->getItem("btnBack"), TRIGGERED,
                    [this] { sendNotification(NotificationName::PAGE_BACK); });
    _listenerMgr.on(_view->getItem("btnAdd"), TRIGGERED, [this] { addUser(); });
}

std::shared_ptr<rt::List> UserListMdt::makeList() const {
    const auto list = std::make_shared<rt::List>(rt::List::Direction::Horizontal);
    list->setName("users");
    list->setWidth(UIHelper::screenWidth * frameShare - frameInset);
    list->setHeight(listHeight);
    // The width must be set before this, as the position is worked out from it. On a screen 1280
    // wide it is 1280 * 0.96 - 120 = 1108.8, which leaves 171.2 to be shared by the two sides.
    list->setPosition(UIHelper::half(UIHelper::screenWidth - list->width()), listTop);
    list->setGap(gap);
    // A card's last line reaches into the margin below it.
    list->setPadding(margin, margin, 0, margin);
    list->setBarMode(rt::Scroller::BarMode::None);
    // Without the proxy a card gets a null texture for its head.
    const auto headOf = [heads = facade().proxy<AvatarLogoProxy>()](const User& user) {
        return heads ? heads->fetchTexture(user.getAvatarType()) : nullptr;
    };
    // The background and the date are taken once, here, so the cards of one list all reckon from
    // the same day.
    list->setItemMaker([headOf, background = getItemBG(), today = rt::clock().now().date()] {
        return std::make_shared<BasicItemRenderer>(background, headOf, today);
    });
    return list;
}

void UserListMdt::choose(const rt::List& list) {
    // An index below 0 means that nothing is selected; cast to size_t it would point far beyond
    // the items.
    if (list.selectedIndex() < 0) return;
    const auto user = list.items()[size_t(list.selectedIndex())].as<User>();
    // Comes before the switch, so that a second tap cannot choose another user while the page is
    // being left.
    disableView();
    logger().debug("switch user to {0}", {user->getAvatarName()});
    facade().proxy<DBProxy>()->switchUser(user);
    sendNotification(NotificationName::PAGE_BACK);
}

void UserListMdt::addUser() {
    UMAnalyticsRunner::count(UMConst::KEY_ADD_USER);
    // The page is left first, so the popup is asked for after the way back and not from a page
    // about to go. The null body gives it neither an account number nor a function to call.
    sendNotification(NotificationName::PAGE_BACK);
    sendNotification(NotificationName::LOGIN, nullptr, LoginType::LOGIN_VANTU);
}
