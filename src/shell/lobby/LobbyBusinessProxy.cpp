/*
 * Runs a fixed chain of tasks: run() starts one, and its end reaches finish(), which starts the
 * next. A task with nothing stale finishes at once; otherwise its request carries the handlers
 * from storing() and failing(), and both lead on. Two lifetimes keep this apart: _run covers only
 * the step to the next task, _pupil covers the storing of answers. cleanCache() must have seen the
 * current user before a run can start.
 */
#include "shell/lobby/LobbyBusinessProxy.h"

#include "runtime/base/Logger.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/guidance/GuidanceProxy.h"
#include "shell/lobby/ClassInvitations.h"
#include "shell/lobby/SchoolLogoLoader.h"

using rt::Value;

namespace {

const rt::Logger logger("LobbyBusinessProxy");

constexpr int errorBankPatience = 10'000;  // ms

}  // namespace

LobbyBusinessProxy::LobbyBusinessProxy()
    : Proxy(NAME),
      _invitations(
          std::make_unique<ClassInvitations>(*this, [this] { finish(Task::Invitations); })),
      _logos(std::make_unique<SchoolLogoLoader>(*this)) {}

LobbyBusinessProxy::~LobbyBusinessProxy() = default;

bool LobbyBusinessProxy::isPupilHere() const {
    const User::Ptr user = facade().proxy<DBProxy>()->currentUser();
    // Only cleanCache() sets _passportId, so after a change of user this is false until it has
    // been called.
    return user && user->logged && user->passportId == _passportId;
}

// ---- The run

void LobbyBusinessProxy::startBusinessProcess() {
    const auto guidance = facade().proxy<GuidanceProxy>();
    if (guidance && !guidance->isComplete()) return;
    logger.debug("start lobby business process...");
    if (!isPupilHere() || _task != Task::None) return;
    // Settled once for the whole run; the tasks read it to skip requests that make no sense for a
    // guest.
    _isGuest = facade().proxy<DBProxy>()->isGuestCurrent();
    run(Task::Invitations);
}

void LobbyBusinessProxy::stopBusinessProcess() {
    // Ends the steps that would lead on, so a late answer to this run cannot push a later one
    // forward. Handlers on _pupil still store it.
    _run.restart();
    _task = Task::None;
}

void LobbyBusinessProxy::run(Task task) {
    _task = task;
    switch (task) {
        case Task::None:
            return;
        case Task::Invitations:
            return _isGuest ? finish(task) : _invitations->check();
        case Task::Homework:
            return checkHomeworkInfo();
        case Task::DailyHomework:
            return checkDailyFinishedHomework();
        case Task::ErrorBank:
            return checkErrorBank();
        case Task::Courses:
            // Homework, daily homework and the error bank have been dealt with by now, whether
            // their requests succeeded or not.
            sendNotification(NotificationName::UPDATE_LOBBY_ICON_EFFECT);
            return checkRecommendCourse();
        case Task::Logos:
            sendNotification(NotificationName::UPDATE_RECOMMEND_COURSE);
            return checkSchoolLogo();
    }
}

/// Only the task that the run awaits leads on: others do the same work beside it.
void LobbyBusinessProxy::finish(Task task) {
    // An outside call of checkRecommendCourse() also ends here and is ignored while the run
    // awaits, say, homework. So is an invitation check that ends after the run was stopped, when
    // _task is None.
    if (task != _task) return;
    const bool isLast = task == Task::Logos;
    // The order of the enum is the order of the run: Homework is 2, so 3, DailyHomework, follows.
    // Logos has to stay last. Going to None is what allows another run to start.
    run(isLast || !isPupilHere() ? Task::None : Task(int(task) + 1));
}

OnSuccess LobbyBusinessProxy::storing(Task task, std::function<void(const Value&)> store) {
    const auto goOn = _run.bind([=, this] { finish(task); });
    // The count is noted when the request is made. If it is 4 then and a stale mark has raised it
    // to 5 when the answer comes, the answer is stored but all results are marked stale again.
    return _pupil.bind([=, this, changes = _changes](const Value& answer) {
        // Storing clears a stale mark, so dirtyResults() has to follow it; and it has to precede
        // goOn(), because the next task reads the marks.
        store(answer);
        // The answer may not know yet of what was handed in while it was on its way.
        if (changes != _changes) dirtyResults();
        goOn();
    });
}

OnFail LobbyBusinessProxy::failing(Task task, std::function<void()> note) {
    const auto goOn = _run.bind([=, this] { finish(task); });
    // No stale mark is cleared here, so the next run asks again, while this one still goes on.
    return _pupil.bind([=](const KidoraErrorEvent::Ptr&) {
        note();
        goOn();
    });
}

// ---- What is stale

void LobbyBusinessProxy::cleanCache() {
    const QString passportId = facade().proxy<DBProxy>()->currentUserPassportId();
    // For the same pupil the old data stay on show and are only marked stale below; for another
    // they are wiped first.
    if (std::exchange(_passportId, passportId) != passportId) forgetPupil();
    sendNotification(NotificationName::CLEAN_LOBBY_EFFECT);
    _invitations->dirty();
    _logos->dirty();
    dirtyResults();
}

void LobbyBusinessProxy::dirtyResults() {
    dirtyHomeworkInfo();
    dirtyErrorBankData();
    dirtyTodayFinishedHomeworkData();
}

void LobbyBusinessProxy::forgetPupil() {
    stopBusinessProcess();
    // Answers still on their way for the previous pupil are dropped from here on. The stale marks
    // are left to cleanCache(), which sets them right after.
    _pupil.restart();
    _invitations->forget();
    homeworkInfo = errorBandkData = nullptr;
    curtHasNewHomework = curtHasHomework = todayFinishedHomework = false;
}

void LobbyBusinessProxy::dirtyInviteMsgStatus() {
    if (_invitations->dirty()) logger.debug("new invite msg!!");
}

// ---- Homework

void LobbyBusinessProxy::checkHomeworkInfo() {
    // Storing an empty list also clears the stale mark, so the next line finishes without a
    // request.
    if (_isGuest) setHomeworkInfo(Value::list());
    if (!_dirtyHomeworkInfo) return finish(Task::Homework);
    facade().proxy<ServiceProxy>()->getHomeworkcourseList(
        storing(Task::Homework, [this](const Value& courses) { setHomeworkInfo(courses); }),
        failing(Task::Homework, [] { logger.error("update course homework info failed!"); }));
}

void LobbyBusinessProxy::setHomeworkInfo(const Value& courses) {
    homeworkInfo = courses;
    _dirtyHomeworkInfo = false;
    // Recommendations are chosen from the homework, so a new list makes them stale; the Courses
    // task comes later in the run and picks them anew.
    _dirtyRecommendCourses = true;
    curtHasHomework = courses.size() > 0;
    curtHasNewHomework = std::ranges::any_of(
        courses.items(), [](const Value& course) { return course["new"].toFlag(); });
}

QDate LobbyBusinessProxy::today() const {
    const qint64 now = facade().proxy<ServiceProxy>()->getCurtTime();
    return QDateTime::fromMSecsSinceEpoch(now).date();
}

/// Asked once a day, and again after a homework was handed in.
void LobbyBusinessProxy::checkDailyFinishedHomework() {
    constexpr Task task = Task::DailyHomework;
    if (_isGuest) {
        todayFinishedHomework = true;
        _lastCheckFinishedHomeworkDate = {};
        return finish(task);
    }
    // A cleared date is null and equals no real day, so it always leads to a request.
    if (_lastCheckFinishedHomeworkDate == today()) return finish(task);
    const auto store = [this](const Value& answer) {
        _lastCheckFinishedHomeworkDate = today();
        todayFinishedHomework = answer["finished"].toFlag();
    };
    facade().proxy<ServiceProxy>()->getDailyHomeworkFinished(
        storing(task, store), failing(task, [this] { todayFinishedHomework = false; }));
}

// ---- Error bank, courses and logos

void LobbyBusinessProxy::checkErrorBank() {
    if (_isGuest) setErrorBank(Value::list());
    if (!_dirtyErrorBankData) return finish(Task::ErrorBank);
    facade().proxy<ServiceProxy>()->getAllErrorbankData(
        storing(Task::ErrorBank, [this](const Value& units) { setErrorBank(units); }),
        failing(Task::ErrorBank, [] { logger.error("update error bank info failed!"); }),
        errorBankPatience, true);
}

void LobbyBusinessProxy::setErrorBank(const Value& units) {
    errorBandkData = units;
    _dirtyErrorBankData = false;
}

void LobbyBusinessProxy::checkRecommendCourse() {
    // The mark is cleared before the call, so one set during it is kept for the next time.
    if (std::exchange(_dirtyRecommendCourses, false))
        facade().proxy<CourseProxy>()->checkRecommendCourses(homeworkInfo);
    finish(Task::Courses);
}

void LobbyBusinessProxy::checkSchoolLogo() {
    QStringList codes;
    if (!_isGuest)
        for (const ClassesVo::Ptr& clazz : facade().proxy<ClassesProxy>()->classList())
            codes += clazz->schoolCode;
    const auto show = [this](const Value& logos) {
        sendNotification(NotificationName::UPDATE_SCHOOL_LOGOS, logos);
    };
    // Until load() calls back, _task stays at Logos and startBusinessProcess() does nothing.
    _logos->load(codes, storing(Task::Logos, show));
}
