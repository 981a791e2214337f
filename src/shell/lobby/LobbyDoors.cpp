/*
 * Opens the other screens from the lobby by sending notifications. Several entries pass two gates
 * first: checkWebConnectToMsg(), which answers at once, and whenSignedIn(), which hands the action
 * over as a callback. Such callbacks are bound to _life, so they do nothing once this object has
 * gone. leaveFor() stops the background sound before it enters a page, enter() leaves it playing,
 * and popUp() opens a screen over the lobby.
 */
#include "shell/lobby/LobbyDoors.h"

#include "ane/MobileTools.h"
#include "shell/constant/LoginType.h"
#include "shell/constant/NotificationName.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/core/model/navigation/MessageVo.h"
#include "shell/exercise/homework/HomeworkSubMdt.h"
#include "shell/lists/Panels.h"
#include "shell/scan/QRCodeScanMdt.h"
#include "shell/subapp/RunConst.h"
#include "shell/utils/UMAnalyticsRunner.h"

using rt::Value;
using Names = NotificationName;

// ---- The gates

bool LobbyDoors::checkWebConnectToMsg() {
    return Panels::checkNetwork();
}

void LobbyDoors::whenSignedIn(const std::function<void()>& action) {
    // The action may run after the caller has returned, so actions capture their arguments by
    // value.
    _facade.sendNotification(Names::COMMAND_CHECK_USER, Value::callback(_life.bind(action)),
                             LoginType::VERIFY_PW);
}

void LobbyDoors::enter(const QString& page, const Value& payload) {
    _facade.sendNotification(Names::PAGE_ENTER,
                             MdtSwitchContext::buildInstance(MdtClass::named(page), true, payload));
}

void LobbyDoors::leaveFor(const QString& page, const Value& payload) {
    _facade.sendNotification(Names::STOP_SND_BG);
    enter(page, payload);
}

void LobbyDoors::popUp(const QString& screen) {
    _facade.sendNotification(Names::POPUP,
                             MdtSwitchContext::buildInstance(MdtClass::named(screen)));
}

// ---- The entries

void LobbyDoors::homework(bool isInvited) {
    if (!checkWebConnectToMsg()) return;
    whenSignedIn([=, this] {
        if (isInvited) UMAnalyticsRunner::count(UMConst::KEY_HOMEWORK_ICON_GO);
        // Static flags, cleared before the list opens so that each visit starts with them unset.
        HomeworkSubMdt::sendedClickRecommendLog = HomeworkSubMdt::sendedShowRecommnedLog = false;
        leaveFor(ScreenName::EXERCISE_LIST, Value::list({nullptr, RunMode::HOMEWORK}));
    });
}

void LobbyDoors::exercise(bool isInvited, const std::function<void()>& showShelf) {
    if (!checkWebConnectToMsg()) return;
    whenSignedIn([=, this] {
        if (isInvited) UMAnalyticsRunner::count(UMConst::KEY_HOMEWORK_ICON_GOIR);
        const auto courses = _facade.proxy<CourseProxy>();
        // A complete shelf opens without a request.
        if (courses->isUpdateComplete()) return showShelf();
        const auto answered = [=, this] {
            _facade.sendNotification(Names::CLOSE_WAITING);
            // The callback does not say whether the request succeeded, so the proxy is asked
            // again. If the shelf is still incomplete, the pupil stays in the lobby.
            if (courses->isUpdateComplete()) showShelf();
        };
        _facade.sendNotification(Names::SHOW_WAITING);
        courses->getCourseList(_life.bind(answered), true);
    });
}

void LobbyDoors::errorBank() {
    if (!checkWebConnectToMsg()) return;
    // Anyone but a pupil gets the panel with login and registration instead of the sign-in check.
    if (!_facade.proxy<DBProxy>()->isPupilCurrent()) return showNoLogin();
    whenSignedIn([this] {
        leaveFor(ScreenName::ERROR_BANK,
                 Value::list({nullptr, nullptr, nullptr, nullptr, nullptr, true}));
    });
}

void LobbyDoors::showNoLogin() {
    const auto panel =
        std::make_shared<MessageVo>(MessageVo::MSG_TYPE_GUEST_MSG_NOLOGIN,
                                    "           登录或注册后才能进入错题库哦", "  提  示", true);
    panel->setOtherFun(MessageVo::FUN_KEY_BTN_LOGIN_BLUE, _life.bind([this](const Value&) {
        _facade.sendNotification(Names::LOGIN, {}, LoginType::LOGIN_VANTU);
    }));
    panel->setOtherFun(MessageVo::FUN_KEY_BTN_REGISTER,
                       _life.bind([this](const Value&) { enter(ScreenName::REGISTER); }));
    _facade.sendNotification(Names::SHOW_MSG_PANEL, panel);
}

void LobbyDoors::videos() {
    enter(ScreenName::VIDEO_LIST);
}

void LobbyDoors::library() {
    if (checkWebConnectToMsg()) whenSignedIn([this] { leaveFor(ScreenName::LIBRARY); });
}

// ---- The top bar

void LobbyDoors::reward() {
    if (checkWebConnectToMsg()) whenSignedIn([this] { enter(ScreenName::CLASS_REWARD); });
}

void LobbyDoors::gold() {
    popUp(ScreenName::GOLD_PANEL);
}

void LobbyDoors::user(const OnFail& onFail) {
    const auto database = _facade.proxy<DBProxy>();
    // The cases go from most to least known: a current user gets the panel, saved users without a
    // current one get the list, and with none at all a guest is checked. Only the last needs the
    // network and uses onFail.
    if (database->currentUser()) return popUp(ScreenName::USER_PANEL);
    if (database->quantityOfUsers() > 0) return enter(ScreenName::USER_LIST);
    if (checkWebConnectToMsg()) database->checkGuest(onFail);
}

void LobbyDoors::scan() {
    const auto tools = MobileTools::getInstance();
    // Without a context there is no permission to ask for, so scanning starts directly.
    if (!tools->hasContext()) return scanNow();
    // Drops the listener of an earlier question that is still open, so one answer is not handled
    // twice.
    _cameraQuestion.restart();
    _facade.sendNotification(Names::SHOW_WAITING);
    // Listening starts before the question is put, so even an immediate answer is heard.
    tools->on(MobileToolsEvent::EVENT_CHECK_CAMERA_PERMISSION_RESULT, _cameraQuestion,
              [this](const rt::Event& event) { cameraAnswered(event.data.toFlag()); });
    tools->checkCameraPermisson();
}

void LobbyDoors::cameraAnswered(bool isAllowed) {
    // One answer settles the question; later events of this kind are ignored until scan() listens
    // again.
    _cameraQuestion.restart();
    _facade.sendNotification(Names::CLOSE_WAITING);
    if (isAllowed) return scanNow();
    Panels::tell(QRCodeScanMdt::ERROR_MSG_CAMERA_PERMISSION);
}

void LobbyDoors::scanNow() {
    // The network is checked only now, after the camera question, because that one works offline.
    if (checkWebConnectToMsg()) leaveFor(ScreenName::QR_CODE_SCAN);
}

// ---- The courses

void LobbyDoors::courseManager() {
    if (!checkWebConnectToMsg()) return;
    whenSignedIn([this] {
        enter(ScreenName::COURSE_LIST);
        UMAnalyticsRunner::count(UMConst::KEY_ENTER_CHANGE_BOOK);
    });
}

bool LobbyDoors::chooseCourse(const UserCourseVo& course) {
    const auto courses = _facade.proxy<CourseProxy>();
    // Such a course only brings up its message; the current course stays as it was.
    if (course.isComingSoon()) {
        courses->showComminSoonMsg();
        return false;
    }
    // The choice holds even if the network check then returns false; the result only says whether
    // the caller may go on.
    courses->setCurtCourse(course.courseVo);
    return checkWebConnectToMsg();
}

void LobbyDoors::practice() {
    // The same screen as for homework(); the run mode in second place tells them apart. There is
    // no gate here, as chooseCourse() contains the network check and sets the course.
    leaveFor(ScreenName::EXERCISE_LIST, Value::list({nullptr, RunMode::PR_EXERCISE}));
}

void LobbyDoors::addRecommended(const UserCourseVo& course) {
    // For a course that is not recommended nothing happens, and the network is not even checked.
    if (course.isRecommend && checkWebConnectToMsg())
        _facade.proxy<CourseProxy>()->addCourse(course.courseId);
}
