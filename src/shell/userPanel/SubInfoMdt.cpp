/*
 * Fills the tab from the current user at each showing: head, class, name, numbers and level bar. A
 * new name travels from NameEditor to rename, then to the server, and is written to the database
 * only when the server has accepted it. The links for signing in and for classes send a
 * notification first and then close the panel, while the QR code opens without closing it.
 */
#include "shell/userPanel/SubInfoMdt.h"

#include "clientlib/shellui/UIHelper.h"
#include "clientlib/shellui/bars/SUMaskProgressBar.h"
#include "shell/constant/LoginType.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/joinclass/ClassListPanelMdt.h"
#include "shell/lists/Panels.h"
#include "shell/userPanel/UserQRCodeMdt.h"

using rt::Value;

namespace {

constexpr double fullestBar = 0.95;
constexpr double widestClassName = 275;
constexpr quint32 classColor = 0x333333;
constexpr quint32 noClassColor = 0x999999;

}  // namespace

// Both formulas give 300 at level 4, so the curve has no jump there: level 1 ends at 30, level 2
// at 90, level 4 at 300 and level 5 at 1050.
int SubInfoMdt::calculateMaxExp(int level) {
    return level <= 4 ? 15 * level * (level + 1) : 75 * level * (level + 1) - 1200;
}

double SubInfoMdt::levelProgress(int level, int experience) {
    // Level 0 would otherwise divide by zero, since its start and its end are both 0.
    if (level < 1) return 0;
    const int start = calculateMaxExp(level - 1);
    const double ratio = double(experience - start) / (calculateMaxExp(level) - start);
    // Level 2 runs from 30 to 90: experience 60 gives 0.5, while 88 gives about 0.97 and is held
    // at 0.95. From 90 on the bar is full, and below 30 it is empty.
    return ratio >= 1 ? 1 : std::clamp(ratio, 0.0, fullestBar);
}

std::shared_ptr<shellui::SUContainer> SubInfoMdt::classView() const {
    return _view->getItem<shellui::SUContainer>("classView");
}

void SubInfoMdt::initPanel() {
    _name.emplace(*_view, [this](const QString& name) { rename(name); });
    onClick(_view->getItem("linkLog"), [this] { signInAgain(); });
    onClick(classView()->getItem("btnJoinClass"), [this] { joinClass(); });
    onClick(classView()->getItem("btnClassroom"), [this] { showClasses(); });
    // Listened to directly rather than through onClick, so no click sound is played here.
    _listenerMgr.on(_view->getItem("btnQRCode"), rt::events::TRIGGERED, [this] { showQrCode(); });
}

void SubInfoMdt::updatePanel() {
    const User::Ptr user = currentUser();
    if (!user) return;
    // The head is fetched again only if its type has changed or none is on the tab, which is also
    // the case after a failed fetch.
    if (user->getAvatarType() != _avatarType || !_view->getChildByName("avatar")) {
        _avatarType = user->getAvatarType();
        showAvatar(_avatarType);
    }
    setClassInfo(*user);
    _name->show(user->getAvatarName());
    showNumbers(*user);
}

void SubInfoMdt::showNumbers(const User& user) {
    _view->getItem<rt::TextField>("txtPID")->setText(user.passportId);
    _view->getItem<rt::TextField>("txtLevel")->setText(QString::number(user.level));
    _view->getItem<rt::TextField>("txtGold")->setText(QString::number(user.gold));
    _view->getItem<rt::TextField>("txtExperience")->setText(QString::number(user.experience));
    _view->getItem<shellui::SUMaskProgressBar>("wisdomProgress")
        ->setRatio(levelProgress(user.level, user.experience));
}

// A user who is not logged in sees the sign-in link instead of the class view. Only the first
// class of the list is shown; with an empty list the join button and a grey text take its place.
void SubInfoMdt::setClassInfo(const User& user) {
    const auto view = classView();
    _view->getItem("linkLog")->setVisible(!user.logged);
    view->setVisible(user.logged);

    const auto& classes = facade().proxy<ClassesProxy>()->classList();
    const ClassesVo::Ptr first = classes.empty() ? nullptr : classes.front();
    view->getItem("btnJoinClass")->setVisible(!first);
    for (const char* part : {"txtlabel_classno", "txtClassNo", "btnClassroom"})
        view->getItem(part)->setVisible(bool(first));
    const auto name = view->getItem<rt::TextField>("txtClassName");
    name->setText(first ? first->className : "您还未加入任何班级");
    name->setColor(first ? classColor : noClassColor);
    if (!first) return;
    shellui::UIHelper::resetVisiableWidth(*name, widestClassName);
    view->getItem<rt::TextField>("txtClassNo")->setText(QString::number(first->code));
}

void SubInfoMdt::rename(const QString& name) {
    const User::Ptr user = currentUser();
    if (!user) return;
    // A reply may come after another pupil has become current; comparing the passport ids keeps it
    // from changing her name.
    const auto isStillHere = [this, id = user->passportId] {
        return currentUser() && currentUser()->passportId == id;
    };
    // Does not depend on the tab still being shown, so an accepted name is stored even if the tab
    // was hidden meanwhile.
    const auto saved = [=, this](const Value&) {
        Panels::closeWaiting();
        if (!isStillHere()) return;
        _name->saved(name);
        currentUser()->avatarName = name;
        facade().proxy<DBProxy>()->updateUser(currentUser());
    };
    // The waiting sign is closed before the checks, as it must go in any case. The field and the
    // message matter only during the showing in which the request began.
    const auto failed = [=, this, shown = _shown.token()](const KidoraErrorEvent::Ptr& failure) {
        Panels::closeWaiting();
        if (!isStillHere() || shown.expired()) return;
        _name->notSaved();
        Panels::tellFailure(failure, "出错了，无法操作哦！");
    };
    Panels::showWaiting();
    // NameEditor's button does not go through onClick, so the sound is played here.
    playClickSound();
    facade().proxy<ServiceProxy>()->editAvatarName(name, _life.bind(saved), _life.bind(failed));
}

void SubInfoMdt::signInAgain() {
    sendNotification(NotificationName::COMMAND_CHECK_USER, {}, LoginType::VERIFY_PW);
    closeMeAndParent();
}

// The callback travels with the notification and opens the user panel again when it is called.
void SubInfoMdt::joinClass() {
    const auto comeBack = [this](const Value&) { popUp(MdtClass::named(ScreenName::USER_PANEL)); };
    sendNotification(NotificationName::ADD_CLASS, Value::callback(_life.bind(comeBack)));
    closeMeAndParent();
}

void SubInfoMdt::showClasses() {
    sendNotification(ClassListPanelMdt::SHOW);
    closeMeAndParent();
}

void SubInfoMdt::showQrCode() {
    const User::Ptr user = currentUser();
    popUp(MdtClass::of<UserQRCodeMdt>(), Value::list({_avatarType, user ? user->qrCode : "null"}));
}
