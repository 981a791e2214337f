/*
 * Fetches one invitation at a time, offers it in a panel and returns to check() after each answer,
 * until nothing is left and _onDone runs. Accepting joins the class, then reloads the classes and
 * the courses before the success panel. _curtJoinClassInviteData holds the invitation on offer
 * from answered() until goOn() or a final refusal clears it. Callbacks hang on _pupil, so forget()
 * cuts the chain at whatever step it has reached.
 */
#include "shell/lobby/ClassInvitations.h"

#include "runtime/base/Logger.h"
#include "shell/constant/Messages.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/navigation/MessageVo.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/joinclass/ClassFinder.h"
#include "shell/lobby/LobbyBusinessProxy.h"

namespace {

const rt::Logger logger("ClassInvitations");

struct Refusal {
    QString text;
    /// The pupil may try the same invitation again.
    bool isTemporary;
};

Refusal refusalOf(const KidoraErrorEvent::Ptr& failure) {
    if (!failure) return {"加班出错了！", true};
    if (failure->reason == ErrorCode::WEB_CONNECT_ERROR)
        return {Messages::WEB_CONNECT_ERROR_MSG, true};
    if (failure->reason == "too many public clazzs") return {ClassFinder::ONE_SCHOOL_CLASS, false};
    if (failure->reason == "too many clazzs") return {ClassFinder::TRAINING_CLASSES_FULL, false};
    // An unknown reason counts as final, otherwise the same invitation would be offered over and
    // over.
    return {"加班出错了！", false};
}

}  // namespace

template <class F>
auto ClassInvitations::afterWaiting(F function) {
    // Two lifetimes are nested here: the outer one lasts as long as this object and closes the
    // indicator, the inner one ends with forget() and turns next into a call without effect.
    return _life.bind([this, next = _pupil.bind(std::move(function))](const auto&... answer) {
        _lobby.sendNotification(NotificationName::CLOSE_WAITING);
        next(answer...);
    });
}

void ClassInvitations::forget() {
    _pupil.restart();
    _fetchedInviteMsg = _hasMoreInviteMsg = false;
    _curtJoinClassInviteData = nullptr;
}

void ClassInvitations::check() {
    const bool isUpToDate = _fetchedInviteMsg && !_hasMoreInviteMsg;
    if (isUpToDate) return _onDone();
    // The two flags stay as they were, so the next check asks the server again.
    const auto failed = [this](const KidoraErrorEvent::Ptr&) {
        logger.debug("get Join Class Invite Message error!");
        _onDone();
    };
    _lobby.sendNotification(NotificationName::SHOW_WAITING);
    _lobby.facade().proxy<ServiceProxy>()->getJoinClassInviteMessage(
        afterWaiting([this](const rt::Value& answer) { answered(answer); }), afterWaiting(failed));
}

void ClassInvitations::answered(const rt::Value& answer) {
    const rt::Value message = answer["message"];
    _fetchedInviteMsg = true;
    // The count includes the message at hand: with 3, the check after this offer asks again; with
    // 1, it goes straight to _onDone.
    _hasMoreInviteMsg = !message.isNone() && answer["message_count"].toInt() > 1;
    if (message.isNone()) return _onDone();
    _curtJoinClassInviteData = message;
    offer();
}

void ClassInvitations::offer() {
    const auto panel = std::make_shared<MessageVo>(
        MessageVo::MSG_TYPE_JOIN_CLASS_INVITE, _curtJoinClassInviteData["content"].text(), "新消息",
        false, _pupil.bind([this](const rt::Value&) { join(); }));
    panel->setOtherFun(MessageVo::FUN_KEY_NOT_JOIN,
                       _pupil.bind([this](const rt::Value&) { check(); }));
    _lobby.sendNotification(NotificationName::SHOW_MSG_PANEL, panel);
}

void ClassInvitations::join() {
    const auto classes = _lobby.facade().proxy<ClassesProxy>();
    // The list may fail to come, but the class is joined.
    const auto reload = [this, classes](const rt::Value&) {
        // Joining has succeeded by now, so a failed reload goes on to the next invitation instead
        // of to joinFailed().
        classes->getClasses(
            _pupil, [this] { reloadCourses(); }, [this](const KidoraErrorEvent::Ptr&) { goOn(); });
    };
    _lobby.sendNotification(NotificationName::SHOW_WAITING);
    classes->joinClass(
        unsigned(_curtJoinClassInviteData["clazz_id"].toInt64()), afterWaiting(reload),
        afterWaiting([this](const KidoraErrorEvent::Ptr& failure) { joinFailed(failure); }));
}

/// The class may have put its course on the shelf.
void ClassInvitations::reloadCourses() {
    _lobby.facade().proxy<CourseProxy>()->getCourseList(afterWaiting([this] { joined(); }), true);
}

void ClassInvitations::joined() {
    _lobby.sendNotification(NotificationName::CHECK_SCHOOL_CHANGE);
    _lobby.sendNotification(
        NotificationName::SHOW_MSG_PANEL,
        std::make_shared<MessageVo>(MessageVo::MSG_TYPE_CONFIRM, "加班成功！", "  提  示", false,
                                    _pupil.bind([this](const rt::Value&) { goOn(); })));
}

void ClassInvitations::goOn() {
    _curtJoinClassInviteData = nullptr;
    // This has to come before check(), which may call _onDone at once. The run then moves on to
    // homework, and would skip the request if the homework were not yet marked stale.
    _lobby.dirtyHomeworkInfo();
    check();
}

void ClassInvitations::joinFailed(const KidoraErrorEvent::Ptr& failure) {
    // A temporary failure leaves the invitation in place and offers it again without a request.
    // After a final one it is gone, and check() looks for the next.
    const auto tryAgain = [this] { _curtJoinClassInviteData.isNone() ? check() : offer(); };
    if (failure && failure->hasShowMsgPanel) return tryAgain();
    const Refusal refusal = refusalOf(failure);
    if (!refusal.isTemporary) _curtJoinClassInviteData = nullptr;
    _lobby.sendNotification(
        NotificationName::SHOW_MSG_PANEL,
        std::make_shared<MessageVo>(MessageVo::MSG_TYPE_CONFIRM, refusal.text, "  错  误", false,
                                    _pupil.bind([=](const rt::Value&) { tryAgain(); })));
}
