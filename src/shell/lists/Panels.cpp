/*
 * Turns calls into notifications that open panels, play sounds or change the page. Nothing here
 * waits: a question carries its callbacks along in the notification, and they run when the answer
 * arrives. The hasShowMsgPanel flag of a failure is shared by several methods, so that one failure
 * is not told twice.
 */
#include "shell/lists/Panels.h"

#include "shell/constant/AssetsConstant.h"
#include "shell/constant/Messages.h"
#include "shell/constant/NotificationName.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/Shortcuts.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/core/model/navigation/MessageVo.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/service/ServiceProxy.h"

using rt::Value;
using Names = NotificationName;

namespace {

void send(const QString& name, const Value& body = {}) {
    facade().sendNotification(name, body);
}

// Drops the value of the answer and allows an empty call, so that ask() can do without onNo.
MessageVo::Callback answer(const Panels::Call& call) {
    return [call](const Value&) {
        if (call) call();
    };
}

MessageVo::Ptr yesOrNo(const QString& question, const QString& title, const Panels::Call& onYes,
                       const Panels::Call& onNo) {
    return std::make_shared<MessageVo>(MessageVo::MSG_TYPE_YES_NO, question, title, false,
                                       answer(onYes), answer(onNo));
}

}  // namespace

void Panels::tell(const QString& text, Kind kind) {
    send(kind == Kind::Error ? Names::SHOW_ERROR_MSG_PANEL : Names::SHOW_MSG_PANEL,
         std::make_shared<MessageVo>(MessageVo::MSG_TYPE_CONFIRM, text));
}

void Panels::tellFailure(const KidoraErrorEvent::Ptr& failure, const QString& text, Kind kind) {
    // The exchange marks the failure as told and yields what the flag was: the first call shows
    // the panel, a second one for the same failure does not. Without a failure the text is shown
    // each time.
    if (!failure || !std::exchange(failure->hasShowMsgPanel, true)) tell(text, kind);
}

void Panels::tellNewcomer(const KidoraErrorEvent::Ptr& failure, const QString& text) {
    // Clearing the flag makes tellFailure() show the text even if a panel was already recorded.
    // The failure must not be null here.
    if (failure->isKeptFromGuest()) failure->hasShowMsgPanel = false;
    tellFailure(failure, text, Kind::Error);
}

bool Panels::checkNetwork() {
    if (facade().proxy<ServiceProxy>()->webConnected()) return true;
    send(Names::SHOW_WARN_MSG_PANEL,
         std::make_shared<MessageVo>(MessageVo::MSG_TYPE_CONFIRM, Messages::WEB_CONNECT_ERROR_MSG));
    return false;
}

void Panels::ask(const QString& question, const Call& onYes, const Call& onNo,
                 const QString& title) {
    send(Names::SHOW_MSG_PANEL, yesOrNo(question, title, onYes, onNo));
}

void Panels::askParent(const Call& onPassed) {
    send(Names::SHOW_PARENT_CONFIRM, Value::callback([onPassed](const Value& hasPassed) {
             if (hasPassed.toFlag()) onPassed();
         }));
}

void Panels::askToJoinClass(const Call& onJoined) {
    send(Names::ADD_CLASS, Value::callback([onJoined](const Value& hasJoined) {
             // An answer without a value counts as joined; only a value that reads as false holds
             // the call back.
             if (hasJoined.isUndefined() || hasJoined.toFlag()) onJoined();
         }));
}

void Panels::askToLeaveDownload(const Call& onYes, const QString& question) {
    // Null, not empty: the default argument is a null string and selects the standard question,
    // while an explicit "" is kept.
    const auto panel = yesOrNo(question.isNull() ? MSG_LEAVE_DOWNLOAD : question, "", onYes, {});
    panel->needTween = false;
    send(Names::SHOW_MSG_PANEL, panel);
}

void Panels::tellDownloadFailed() {
    tell(LocalStorageProxy::MSG_DOWNLOAD_FAIL, Kind::Error);
}

void Panels::leaveForLobby(const KidoraErrorEvent::Ptr& failure, const QString& text, Kind kind) {
    closeWaiting();
    // Only reads the flag, unlike tellFailure(), so the failure is not marked as told.
    if (!failure || !failure->hasShowMsgPanel) tell(text, kind);
    send(Names::PAGE_ENTER, MdtSwitchContext::buildInstance(MdtClass::named(ScreenName::LOBBY)));
}

void Panels::showWaiting() {
    send(Names::SHOW_WAITING);
}

void Panels::closeWaiting() {
    send(Names::CLOSE_WAITING);
}

void Panels::playSound(const QString& name) {
    send(Names::PLAY_SND_EFFECT, Value::list({name}));
}

void Panels::playClick() {
    playSound(AssetsConstant::SND_CLICK);
}
