/*
 * The shared life of a panel's tabs: notifications that list a tab's name show, hide or close it,
 * and subclasses fill in initPanel and updatePanel. Callbacks bound to _shown belong to one
 * showing, as that lifetime restarts with each notification meant for the tab. The view is
 * attached to the parent's view while shown and is given up in disposeViewsAndData, after which
 * notifications are ignored.
 */
#include "shell/userPanel/SubBaseMdt.h"

#include "clientlib/preloading/GpuDisplayUtil.h"
#include "shell/core/model/account/AvatarLogoProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/lists/Panels.h"

using Names = NotificationName;

namespace {

/// Of the way from the tab's left edge to the divider.
constexpr double avatarCentre = 0.55;

}  // namespace

SubBaseMdt::SubBaseMdt(UIBaseMdt& parent, const UIMdtConfig& config, const QString& name,
                       shellui::SUContainer::Ptr view)
    : Mediator(name), _view(std::move(view)), _parent(parent), _cfg(config), _logger(name) {}

QStringList SubBaseMdt::listNotificationInterests() const {
    return {Names::SUB_MDT_SHOW, Names::SUB_MDT_HIDE, Names::SUB_MDT_CLOSE};
}

void SubBaseMdt::handleNotification(const rt::Notification& notification) {
    const auto& names = notification.body.items();
    if (!_view || std::ranges::find(names, rt::Value(mediatorName())) == names.end()) return;
    // Restarted before the branch, so a repeated SHOW also ends what was bound during the showing
    // before it.
    _shown.restart();
    if (notification.name == Names::SUB_MDT_SHOW)
        show();
    else if (notification.name == Names::SUB_MDT_HIDE)
        hide();
    else
        onClose();
}

// The panel is updated before it becomes visible, so old values do not appear first.
void SubBaseMdt::show() {
    updatePanel();
    _view->setVisible(true);
    _parent.view()->addChild(_view);
}

void SubBaseMdt::hide() {
    UIBaseMdt::hideAndRemove(_view);
}

// Removal comes last: it leads to onRemove, and registerTab in UserPanelMdt hands its pointer to
// the facade without keeping one.
void SubBaseMdt::onClose() {
    _payload = {};
    if (_cfg.disposeViewAndDataOnClose) disposeViewsAndData();
    if (!_cfg.isPermanentLifecycle) facade().removeMediator(mediatorName());
}

// May run twice, from onClose and again from onRemove; the exchange leaves _view null, so the view
// is disposed once.
void SubBaseMdt::disposeViewsAndData() {
    _shown.restart();
    _listenerMgr.clear();
    if (_view) GpuDisplayUtil::dispose(std::exchange(_view, nullptr));
}

void SubBaseMdt::onClick(const rt::DisplayObject::Ptr& button,
                         const std::function<void()>& action) {
    _listenerMgr.on(button, rt::events::TRIGGERED, [=, this] {
        playClickSound();
        action();
    });
}

void SubBaseMdt::playClickSound() {
    Panels::playClick();
}

void SubBaseMdt::closeMeAndParent() {
    sendNotification(Names::CLOSE_POPUP,
                     MdtSwitchContext::buildInstance(MdtClass::named(_parent.mediatorName())));
}

void SubBaseMdt::popUp(const MdtClass& screen, const rt::Value& payload) {
    sendNotification(Names::POPUP, MdtSwitchContext::buildInstance(screen, true, payload));
}

User::Ptr SubBaseMdt::currentUser() const {
    return facade().proxy<DBProxy>()->currentUser();
}

// The old head goes before the new one is fetched, so a failed fetch leaves none. The name
// "avatar" is how the next call finds it.
void SubBaseMdt::showAvatar(int avatarType) {
    if (const auto old = _view->getChildByName("avatar")) old->removeFromParent(true);
    const rt::Image::Ptr avatar = facade().proxy<AvatarLogoProxy>()->fetchImage(avatarType, true);
    if (!avatar) return;
    const rt::DisplayObject::Ptr divider = _view->getItem("vline");
    avatar->setName("avatar");
    // With the divider at x = 200 and a head 80 wide, x is 0.55 * 200 - 40 = 70. The head's bottom
    // edge lies at the divider's height.
    avatar->setPosition(avatarCentre * divider->x() - avatar->width() / 2,
                        divider->height() - avatar->height());
    _view->addChild(avatar);
}
