/*
 * Holds the exercise screen together: it picks mode and layout from the payload, shows one list at
 * a time and starts the chosen package. parsePayload() sets the mode that later steps ask for,
 * initViewComponent() builds _parts once there is a view, and afterShow() brings the first list.
 * From then on switchTo() changes lists by removing one mediator and registering the next.
 * startExer() keeps the choice in _parts->run, if need be until the configuration has been
 * updated, and realStartExer() consumes it. onClose() takes things down in an order that matters.
 */
#include "shell/exercise/ExerciseListMdt.h"

#include "runtime/base/Clock.h"
#include "shell/constant/BackgroundDef.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/model/config/UpdateConfigProxy.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/navigation/BackupDataProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/resources/LoadProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/exercise/ExerciseDownloads.h"
#include "shell/exercise/ExerciseRun.h"
#include "shell/exercise/RewardChest.h"
#include "shell/exercise/homework/HomeworkSubMdt.h"
#include "shell/exercise/packages/PackageListSubMdt.h"
#include "shell/exercise/units/GroupListSubMdt.h"
#include "shell/exercise/units/GroupPageViewEx.h"
#include "shell/lists/ListConfig.h"
#include "shell/lists/ListGroups.h"
#include "shell/lists/Panels.h"

using rt::Value;
using Names = NotificationName;

namespace {

constexpr qint64 firstListDelay = 60;  // ms

}  // namespace

// What needs the built view. The accessors of the screen, such as downloads() and panGesture(),
// read from here.
struct ExerciseListMdt::Parts {
    // _parts is still null while this runs, so the constructors of the lists may store the screen
    // but must not call accessors that go through _parts.
    explicit Parts(ExerciseListMdt& screen)
        : pan(Pager::makePan(screen.slideView())),
          back(std::make_shared<rt::TapGesture>(screen.view()->getItem("btnBack"))),
          downloads(screen.slideView()),
          chest(screen.view()),
          homework(std::make_shared<HomeworkSubMdt>(screen)),
          groups(std::make_shared<GroupListSubMdt>(screen)),
          packages(std::make_shared<PackageListSubMdt>(screen)) {}

    Pager::Pan pan;
    rt::Gesture::Ptr back;
    ExerciseDownloads downloads;
    RewardChest chest;
    std::shared_ptr<HomeworkSubMdt> homework;
    std::shared_ptr<ExerciseBaseSubMdt> groups;
    std::shared_ptr<ExerciseBaseSubMdt> packages;
    // One of the three above, or null before the first list and after leaveList().
    std::shared_ptr<ExerciseBaseSubMdt> current;

    /// The run that waits for the configuration of exercises.
    std::optional<ExerciseRun> run;
    // Held over the whole view while a run waits, so that no second package can be tapped.
    rt::TouchLock runLock;
};

ExerciseListMdt::ExerciseListMdt()
    : UIBaseMdt(NAME, listConfig(BackgroundDef::BG_EXERCISE), uiCfgUrl, "exerciseList", NAME) {}

// Defined here because the unique_ptr needs the complete Parts to delete it.
ExerciseListMdt::~ExerciseListMdt() = default;

QStringList ExerciseListMdt::listNotificationInterests() const {
    return {Names::LOAD_TASK_PROGRESS, Names::LOAD_TASK_COMPLETE, Names::LOAD_TASK_FAIL,
            Names::LOAD_TASK_INTERRUPT, Names::COMPLETE_MACRO_UPDATE_EXERCISE_CFG};
}

void ExerciseListMdt::handleNotification(const rt::Notification& notification) {
    // Notifications can come before the view is built.
    if (!_parts) return;
    if (notification.name != Names::COMPLETE_MACRO_UPDATE_EXERCISE_CFG)
        _parts->downloads.hearOfTask(notification);
    else if (_parts->run)
        realStartExer();
}

// ---- Coming and going

void ExerciseListMdt::parsePayload() {
    // A payload without a list state gives an empty object, so later reads and writes need no
    // test.
    _initData = _payload.at(0).isObject() ? _payload.at(0) : Value::object();
    // A list state with the recommend flag opens the homework list even in practice mode, because
    // recommended packages are reached from a homework.
    const bool isPractice =
        _payload.at(1).text() == MODE_PR_EXERCISE && !_initData[IS_HOMEWORK_RECOMMEND].toFlag();
    _curtMode = isPractice ? MODE_PR_EXERCISE : MODE_HOMEWORK;

    // The three layouts give the same names to different pictures.
    _uiCfgUrl = chooseLayout();
    // Static, so it remembers the layout across instances of the screen. At the first opening it
    // is empty and nothing is cleared.
    const QString last = std::exchange(_lastUiCfgUrl, _uiCfgUrl);
    if (!last.isEmpty() && last != _uiCfgUrl) sendNotification(Names::CLEAR_RES_GROUP, NAME);
}

QString ExerciseListMdt::chooseLayout() const {
    if (isHomeworkMode()) return HomeworkSubMdt::uiCfgUrl;
    // May be null; the plain layout serves then.
    const CourseVo::Ptr course = facade().proxy<CourseProxy>()->curtCourse();
    return course && course->getStyleId() == "vorizeviz" ? uiExCfgUrl : uiCfgUrl;
}

void ExerciseListMdt::beforeEnterClean() {
    sendNotification(Names::CLEAR_RES_GROUP, groupsOfOtherLists(ScreenName::EXERCISE_LIST));
    sendNotification(Names::CLEAN_BACKGROUND, BackgroundDef::BG_ERRORBANK);
}

QString ExerciseListMdt::runtimeMdtName() const {
    return NAME + (isHomeworkMode() ? "_homework" : "_exercise");
}

void ExerciseListMdt::registerBuilder() {
    _factory->registerComponentBuilder<HomeworkCardView>("HomeworkCardView");
    _factory->registerComponentBuilder<HomeworkItemView>("HomeworkItemView");
    _factory->registerComponentBuilder<GroupPageView>("GroupPageView");
    _factory->registerComponentBuilder<GroupPageViewEx>("GroupPageViewEx");
    _factory->registerComponentBuilder<UnitView>("UnitView");
    _factory->registerComponentBuilder<MvUnitView>("MvUnitView");
    _factory->registerComponentBuilder<NavigateBar>("NavigateBar");
    _factory->registerComponentBuilder<DownloadPanel>("DownloadPanel");
    _factory->registerComponentBuilder<PackagePageView>("PackagePageView");
    _factory->registerComponentBuilder<PackageView>("PackageView");
}

void ExerciseListMdt::initViewComponent() {
    // First, since enableBack() and the handler below go through _parts.
    _parts = std::make_unique<Parts>(*this);
    slideView()->addChild(_view->getItem("bgArea"));
    enableBack(false);
    // The handler needs a current list. Back starts disabled, and onRemove() disables it again
    // when a list goes, so a tap in between does nothing.
    _parts->back->on(rt::Gesture::RECOGNIZED, _entry, [this] {
        playClickSnd();
        _parts->current->btnBackTriggerHandler();
    });
}

void ExerciseListMdt::afterShow() {
    Panels::showWaiting();
    rt::clock().after(firstListDelay, _entry, [this] { startFirstList(); });
}

// Homework can start at once. Practice first has the storage prepare the remote resource data of
// the course; the groups follow on success, and a failure leads to the lobby.
void ExerciseListMdt::startFirstList() {
    if (isHomeworkMode()) return switchTo(_parts->homework, _initData);
    facade().proxy<LocalStorageProxy>()->initCourserRemoteResData(
        facade().proxy<CourseProxy>()->curtCourseId(),
        _entry.bind([this] { switchTo(_parts->groups, _initData); }), _entry.bind(&getDataFail));
}

void ExerciseListMdt::getDataFail(const KidoraErrorEvent::Ptr& failure) {
    Panels::leaveForLobby(failure);
}

// With no download running it goes back at once and msg is not used. Otherwise the pupil is asked,
// and the download is stopped only after the answer. A callback replaces PAGE_BACK, so a list can
// step back within the page.
void ExerciseListMdt::checkExit(const std::function<void()>& callback, const QString& msg) {
    const auto goBack = [this, callback] {
        _parts->downloads.stop();
        if (callback) return callback();
        sendNotification(Names::PAGE_BACK);
    };
    if (!_parts->downloads.isDownloading()) return goBack();
    Panels::askToLeaveDownload(_entry.bind(goBack), msg);
}

void ExerciseListMdt::onClose() {
    // The screen may close before its view was built.
    if (_parts) {
        // While the lists are still whole, because ending a running download calls its item and
        // its onEnd.
        _parts->downloads.close();
        _parts->chest.close();
        // Before destory(), so that onRemove() still finds the view of the list and the back
        // gesture.
        leaveList();
        _parts->homework->destory();
        _parts->groups->destory();
        _parts->back->dispose();
        _parts->pan->dispose();
    }
    // What a list waits for does not reach it any more.
    Panels::closeWaiting();
    // No cover may arrive after its group was cleared.
    facade().proxy<LoadProxy>()->stopAndCleanAll();
    sendNotification(Names::STOP_CURT_REMOTE_LOAD);
    sendNotification(
        Names::CLEAR_RES_GROUP,
        QStringList{AssetsConstant::GROUP_HOMEWORK_COVER, AssetsConstant::GROUP_EXERCISE_COVER,
                    AssetsConstant::GROUP_MV_ICON, AssetsConstant::GROUP_MV_COVER,
                    AssetsConstant::GROUP_NO_HOMEWORK});
    UIBaseMdt::onClose();
}

// ---- The lists

void ExerciseListMdt::enterMdt(const QString& name, const Value& data) {
    // Any other name leads to the units of the current mode, so the mode must be right before the
    // call.
    if (name == PackageListSubMdt::NAME) return switchTo(_parts->packages, data);
    switchTo(isHomeworkMode() ? _parts->homework : _parts->groups, data);
}

void ExerciseListMdt::enterHomeworkRecommend(const Value& data) {
    // While this is set the mode is practice, so isHomeworkMode() is false; code that means both
    // cases has to test the flag too.
    _isHomeworkRecommend = true;
    _curtMode = MODE_PR_EXERCISE;
    enterMdt(PackageListSubMdt::NAME, data);
}

void ExerciseListMdt::exitHomeworkRecommend() {
    _isHomeworkRecommend = false;
    // Restored before enterMdt(), which would otherwise choose the groups.
    _curtMode = MODE_HOMEWORK;
    enterMdt(HomeworkSubMdt::NAME);
}

void ExerciseListMdt::switchTo(const std::shared_ptr<ExerciseBaseSubMdt>& list, const Value& data) {
    // The list that already shows is just started again with the new data. For another one, the
    // old list is removed first, so that its cleanup, which disables back, cannot undo what the
    // new one sets up.
    if (list != _parts->current) {
        leaveList();
        _parts->current = list;
        facade().registerMediator(list);
    }
    list->start(data);
}

void ExerciseListMdt::leaveList() {
    // Emptied before the removal, so a repeated call does nothing.
    if (const auto list = std::exchange(_parts->current, nullptr))
        facade().removeMediator(list->mediatorName());
}

ExerciseDownloads& ExerciseListMdt::downloads() const {
    return _parts->downloads;
}

RewardChest& ExerciseListMdt::chest() const {
    return _parts->chest;
}

const Pager::Pan& ExerciseListMdt::panGesture() const {
    return _parts->pan;
}

void ExerciseListMdt::setTitle(const QString& title) {
    _view->getItem<rt::TextField>("txtTitle")->setText(title);
}

void ExerciseListMdt::enableBack(bool isEnabled) {
    _parts->back->setEnabled(isEnabled);
}

// ---- A run

void ExerciseListMdt::startExer(const Value& packData, const Value& unitData) {
    playClickSnd();
    // Without a connection no run is kept, so a later configuration update starts nothing.
    if (!facade().proxy<ServiceProxy>()->checkWebConnected()) return;
    // Mode and flag are fixed at the click. Stored before the test below, because realStartExer()
    // takes the run from here on both ways.
    _parts->run = ExerciseRun{packData, unitData, _curtMode, _isHomeworkRecommend};
    if (facade().proxy<UpdateConfigProxy>()->exerciseCfgUpdated()) return realStartExer();
    // From here handleNotification() goes on, when the completed update is announced.
    _parts->runLock = rt::TouchLock(_view);
    Panels::showWaiting();
    sendNotification(Names::CMD_MACRO_UPDATE_EXERCISE_CFG);
}

void ExerciseListMdt::realStartExer() {
    // Taken out, so that another announcement of the configuration cannot start the same run
    // twice. There must be a run.
    const ExerciseRun run = *std::exchange(_parts->run, std::nullopt);
    Panels::closeWaiting();
    _parts->runLock.release();
    facade().proxy<LocalStorageProxy>()->oldDlcIsNewStatus(run.package["id"].toInt());
    // Before context() below, which puts this list state into the data for the way back.
    run.writeListState(_initData);
    // A recommended run has practice mode but returns to a homework, hence the second test.
    if (isHomeworkMode() || _isHomeworkRecommend)
        facade().proxy<BackupDataProxy>()->saveBackupData(
            HomeworkSubMdt::NAME, _parts->homework->createSaveData(run.unit));
    sendNotification(Names::COMMAND_RUN_SUBAPP,
                     Value::list({SubAppName::LEARNINGS, run.context(_initData)}));
}
