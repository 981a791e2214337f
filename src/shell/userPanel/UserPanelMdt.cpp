/*
 * Runs the user panel: it registers five tabs as mediators of their own, and steers them only by
 * notifications that carry their names. Four of them have fixed roles, and the first place is
 * shared by the pupil's and the guest's info tab. Each tab button has a label as its counterpart,
 * shown in its stead while the tab is selected. Whether a guest is current is asked afresh
 * whenever the buttons or panels are set.
 */
#include "shell/userPanel/UserPanelMdt.h"

#include "shell/core/model/database/DBProxy.h"
#include "shell/lists/Panels.h"
#include "shell/userPanel/SubAboutMdt.h"
#include "shell/userPanel/SubGuestInfoMdt.h"
#include "shell/userPanel/SubInfoMdt.h"
#include "shell/userPanel/SubLoginMdt.h"
#include "shell/userPanel/SubSettingMdt.h"
#include "shell/utils/UMAnalyticsRunner.h"

using rt::Value;
using rt::events::TRIGGERED;
using Names = NotificationName;

UserPanelMdt::UserPanelMdt()
    : UIBaseMdt(NAME,
                {.assetCachable = true,
                 .isPopup = true,
                 .isPopupCenter = true,
                 .closesWithUser = true,
                 .fullScreenLoading = false,
                 .disposeViewAndDataOnClose = false},
                uiCfgUrl, "UserPanel") {}

UIMdtConfig UserPanelMdt::buildSubMdtCfg() {
    return {.isPopup = true, .showLoading = false, .disposeViewAndDataOnClose = false};
}

void UserPanelMdt::enterCallback() {
    UMAnalyticsRunner::count(UMConst::KEY_INFORMATION_BOARD);
    showComponent();
}

// The tabs are told to close before the panel itself does.
void UserPanelMdt::onClose() {
    QStringList names;
    for (const QString& tab : TABS)
        names += subMdtName(tab);
    sendNotification(Names::SUB_MDT_CLOSE, names);
    UIBaseMdt::onClose();
}

// The tabs hold a reference to this panel, so they are removed before the base class finishes.
void UserPanelMdt::onRemove() {
    for (const QString& tab : TABS + QStringList{TAB_GUEST_INFO})
        facade().removeMediator(subMdtName(tab));
    UIBaseMdt::onRemove();
}

template <class Tab>
void UserPanelMdt::registerTab(const QString& tab) {
    // The tab's view is found by name, so the layout must have a container called after the tab
    // with "Panel" at its end.
    facade().registerMediator(
        std::make_shared<Tab>(*this, buildSubMdtCfg(), subMdtName(tab),
                              _view->getItem<shellui::SUContainer>(tab + "Panel")));
}

void UserPanelMdt::initViewComponent() {
    for (const QString& tab : TABS) {
        const rt::DisplayObject::Ptr button = _view->getItem(BUTTON_PREFIX + tab);
        // Keeps the places of the layout, in the order of TABS, before setTabBtn moves a button.
        _tabSlots += button->x();
        _listenerMgr.on(button, TRIGGERED, [=, this] { clickTabHandler(tab); });
    }
    registerTab<SubGuestInfoMdt>(TAB_GUEST_INFO);
    registerTab<SubInfoMdt>(TAB_INFO);
    registerTab<SubLoginMdt>(TAB_LOGIN);
    registerTab<SubSettingMdt>(TAB_SETTING);
    registerTab<SubAboutMdt>(TAB_ABOUT);
    _listenerMgr.on(_view->getItem("btnClose"), TRIGGERED, [this] {
        playClickSnd();
        onClose();
    });
    // Comes after the registrations, since the tabs get their first show and hide notifications
    // from it.
    refreshComponent();
}

// The order matters: setTabBtn makes both button and label of a tab visible, and setSubPanel then
// hides one of the two.
void UserPanelMdt::refreshComponent() {
    setTabBtn();
    setSubPanel(TAB_INFO);
}

bool UserPanelMdt::isGuest() const {
    return !facade().proxy<DBProxy>()->isPupilCurrent();
}

void UserPanelMdt::setTabBtn() {
    for (const QString& tab : TABS) {
        // The index in the list for the current role picks the place, so guests see no gaps. With
        // places 10, 60 and 110, the second guest tab moves to 60 wherever it stands in TABS. An
        // index of -1 hides the tab.
        const qsizetype slot = (isGuest() ? GUEST_TABS : TABS).indexOf(tab);
        for (const QString& prefix : {BUTTON_PREFIX, LABEL_PREFIX}) {
            const rt::DisplayObject::Ptr look = _view->getItem(prefix + tab);
            look->setVisible(slot >= 0);
            if (slot >= 0) look->setX(_tabSlots[slot]);
        }
    }
}

// For a guest, selecting TAB_INFO shows the guest's info tab instead.
void UserPanelMdt::setSubPanel(const QString& selected) {
    const auto tell = [this](const QString& tab, bool isShown) {
        sendNotification(isShown ? Names::SUB_MDT_SHOW : Names::SUB_MDT_HIDE,
                         Value::list({subMdtName(tab)}));
    };
    // Goes through the current role's tabs only, as it would otherwise bring back buttons that
    // setTabBtn has hidden.
    for (const QString& tab : isGuest() ? GUEST_TABS : TABS) {
        _view->getItem(LABEL_PREFIX + tab)->setVisible(tab == selected);
        _view->getItem(BUTTON_PREFIX + tab)->setVisible(tab != selected);
    }
    // The other role's info tab is hidden explicitly, because the loop below never names it and it
    // may still be showing from before a change of user.
    tell(isGuest() ? TAB_INFO : TAB_GUEST_INFO, false);
    for (const QString& tab : TABS)
        tell(tab == TAB_INFO && isGuest() ? TAB_GUEST_INFO : tab, tab == selected);
}

// The About tab is selected only in the callback given to askParent; until then the present tab
// stays.
void UserPanelMdt::clickTabHandler(const QString& tab) {
    playClickSnd();
    if (tab == TAB_ABOUT)
        Panels::askParent(_entry.bind([this] { setSubPanel(TAB_ABOUT); }));
    else
        setSubPanel(tab);
}
