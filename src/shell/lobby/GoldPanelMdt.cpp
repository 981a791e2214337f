/*
 * Fills the gold popup from the current user and leads on to the network test. The buttons are
 * wired once in initViewComponent(), while refreshComponent() reads the user afresh on each call.
 */
#include "shell/lobby/GoldPanelMdt.h"

#include "runtime/text/TextField.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/lists/Panels.h"
#include "shell/utils/UMAnalyticsRunner.h"

GoldPanelMdt::GoldPanelMdt()
    : UIBaseMdt(NAME,
                {.assetCachable = true,
                 .isPopup = true,
                 .isPopupCenter = true,
                 .closesWithUser = true,
                 .fullScreenLoading = false,
                 .disposeViewAndDataOnClose = false},
                uiCfgUrl, "goldUI") {}

void GoldPanelMdt::initViewComponent() {
    _listenerMgr.on(_view->getItem("okBtn"), rt::events::TRIGGERED, [this] {
        playClickSnd();
        onClose();
    });
    _listenerMgr.on(_view->getItem("btnApiTest"), rt::events::TRIGGERED,
                    [this] { askForNetworkTest(); });
    // The first fill comes last, when the view and its items are there.
    refreshComponent();
}

void GoldPanelMdt::refreshComponent() {
    const User::Ptr user = facade().proxy<DBProxy>()->currentUser();
    const auto value = _view->getItem<rt::TextField>("value_gold");
    _view->getItem("txt_gold")->setVisible(bool(user));
    value->setVisible(bool(user));
    // Without a user the old amount stays in the field, but both it and its caption are hidden.
    if (user) value->setText(QString::number(user->gold));
}

void GoldPanelMdt::askForNetworkTest() {
    // Counted before the parent is asked, so attempts that go no further are counted too.
    UMAnalyticsRunner::count(UMConst::KEY_CLICK_WEB_API_TEST);
    // Bound to _life, so an answer that comes after this object has gone opens nothing.
    Panels::askParent(_life.bind([this] {
        sendNotification(NotificationName::POPUP, MdtSwitchContext::buildInstance(
                                                      MdtClass::named(ScreenName::WEB_API_TEST)));
    }));
}
