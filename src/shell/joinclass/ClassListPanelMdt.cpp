/*
 * Lays a pupil's classes out over a fixed row of slots and turns their buttons into notifications.
 * Opening counts the visit and shows the popup; the first build hooks up the buttons, and each
 * refresh fills the slots anew from the ClassesProxy. The buttons hooked up here all leave through
 * leaveWith(), which sends its notification before it closes the popup.
 */
#include "shell/joinclass/ClassListPanelMdt.h"

#include "shell/constant/ScreenName.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/utils/UMAnalyticsRunner.h"

using rt::Value;
using rt::events::TRIGGERED;
using Names = NotificationName;

namespace {

constexpr int slotCount = 6;  // the first is that of the school class

}  // namespace

ClassListPanelMdt::ClassListPanelMdt()
    : UIBaseMdt(NAME,
                {.assetCachable = true,
                 .isPopup = true,
                 .isPopupCenter = true,
                 .closesWithUser = true,
                 .fullScreenLoading = false},
                uiCfgUrl, "classListUI") {}

void ClassListPanelMdt::handleNotification(const rt::Notification&) {
    UMAnalyticsRunner::count(UMConst::KEY_MY_CLASS);
    showComponent();
}

void ClassListPanelMdt::registerBuilder() {
    _factory->registerComponentBuilder<ClassItemView>("ClassItemView");
}

std::shared_ptr<ClassItemView> ClassListPanelMdt::slot(int index) const {
    return _view->getItem<ClassItemView>("item" + QString::number(index));
}

void ClassListPanelMdt::initViewComponent() {
    // Travels as the body of ADD_CLASS. The join popup calls it after closing, which opens this
    // list again.
    const Value comeBack = Value::callback(_life.bind([this] { sendNotification(SHOW); }));
    for (int i = 0; i < slotCount; ++i) {
        // The id is read at the press, not here, because a refresh can put another class into the
        // slot.
        _listenerMgr.on(slot(i)->btnQuit(), TRIGGERED,
                        [this, i] { leaveWith(Names::QUIT_CLASS, slot(i)->classId()); });
        for (const auto& button : {slot(i)->btnAddPublic(), slot(i)->btnAddPrivate()})
            _listenerMgr.on(button, TRIGGERED,
                            [this, comeBack] { leaveWith(Names::ADD_CLASS, comeBack); });
    }
    _listenerMgr.on(_view->getItem("btnClose"), TRIGGERED, [this] {
        leaveWith(Names::POPUP,
                  MdtSwitchContext::buildInstance(MdtClass::named(ScreenName::USER_PANEL)));
    });
    refreshComponent();
}

void ClassListPanelMdt::refreshComponent() {
    ClassesVo::Ptr schoolClass;
    int next = 1;
    for (const ClassesVo::Ptr& record : facade().proxy<ClassesProxy>()->classList()) {
        if (record->isPublic && !schoolClass) schoolClass = record;
        if (!record->isPublic && next < slotCount) slot(next++)->refresh(record);
    }
    slot(0)->refresh(schoolClass, false);
    // With two training classes, slots 1 and 2 are filled, slot 3 offers to join and slots 4 and 5
    // are hidden. With five, next is 6 and no offer is made.
    if (next < slotCount) slot(next++)->refresh(nullptr);
    while (next < slotCount)
        slot(next++)->setVisible(false);
}

void ClassListPanelMdt::leaveWith(const QString& notification, const Value& body) {
    playClickSnd();
    sendNotification(notification, body);
    onClose();
}
