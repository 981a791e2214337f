/*
 * Runs the lobby screen: builds its parts once, wires taps to the doors, and keeps user, courses
 * and entries up to date from notifications. Notifications go through one table of handlers and
 * are dropped until the parts exist; several handlers also look at _isInLobby, which afterShow
 * sets and onClose clears. The view outlives a close, so each later show only refreshes and starts
 * the movement again. The first show takes another path, in which the last user is checked, if
 * need be after the launch picture.
 */
#include "shell/lobby/LobbyMdt.h"

#include "clientlib/shellui/UIHelper.h"
#include "runtime/base/Clock.h"
#include "runtime/display/Screen.h"
#include "shell/core/model/account/AvatarLogoProxy.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/account/LoginProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/telemetry/LogStashProxy.h"
#include "shell/core/view/PopUpMdt.h"
#include "shell/core/view/StartUpLoadingMdt.h"
#include "shell/guidance/GuidanceProxy.h"
#include "shell/lobby/CourseSelector.h"
#include "shell/lobby/LobbyBusinessProxy.h"
#include "shell/lobby/LobbyDoors.h"
#include "shell/lobby/LobbyEntries.h"
#include "shell/lobby/LobbyUserView.h"
#include "shell/lobby/SchoolLogoSlot.h"
#include "shell/utils/ButtonBehaviorDelegate.h"
#include "shell/utils/UMAnalyticsRunner.h"

#include <QScopeGuard>

using rt::Value;
using rt::events::TRIGGERED;
using shellui::UIHelper;
using Names = NotificationName;

namespace {

/// After each show, so that the tap that led here does not lead on.
constexpr qint64 topBarDelay = 1000;  // ms
/// Asking a tablet without a network for one is too slow for every frame.
constexpr qint64 renewalInterval = 1000;

// The event must carry a course. The reference is borrowed from the event's data, so it is good
// only while the event is being handled.
const UserCourseVo& courseOf(const rt::Event& event) {
    return *event.data.as<UserCourseVo>();
}

}  // namespace

// The members are built in the order of their declaration, and the selector is given the courses,
// so these must stay before it. The view has to exist already, as each part is looked up in it.
struct LobbyMdt::Parts {
    Parts(UIBaseMdt& lobby, rt::Facade& facade)
        : head(std::make_shared<LobbyUserView>(
              lobby.view()->getItem<shellui::SUContainer>("userUI"))),
          planet(lobby.view()->getItem<shellui::SUSkeletonMovie>("planet")),
          entries(lobby.view()),
          logos(lobby.view()->getItem<rt::Image>("advertisment")),
          courses(lobby.view()->getItem<SelectCourseView>("selectCourseView")),
          selector(lobby, courses, facade.proxy<CourseProxy>()),
          doors(facade) {}

    LobbyUserView::Ptr head;
    shellui::SUSkeletonMovie::Ptr planet;
    LobbyEntries entries;
    SchoolLogoSlot logos;
    SelectCourseView::Ptr courses;
    CourseSelector selector;
    LobbyDoors doors;
    ButtonBehaviorDelegate buttons;
};

LobbyMdt::LobbyMdt()
    : UIBaseMdt(NAME,
                {.moduleNeedPreload = true,
                 .assetCachable = true,
                 .disposeViewAndDataOnClose = false,
                 .backgournd = "exercise",
                 .backgroundUseCache = true},
                uiCfgUrl, "homepageUI", ASSET_GROUP) {}

// Defined here because the unique_ptr can only destroy Parts where the struct is complete.
LobbyMdt::~LobbyMdt() = default;

QString LobbyMdt::pageName() const {
    return UMConst::PAGE_LOBBY;
}

void LobbyMdt::showNoLogin() {
    if (_parts) _parts->doors.showNoLogin();
}

// ---- Notifications

const std::map<QString, LobbyMdt::Handler>& LobbyMdt::handlers() {
    // This table gives both the interests and the dispatch, so a new notification needs just an
    // entry here.
    static const std::map<QString, Handler> handlers = {
        {DBProxy::USER_UPDATED, &LobbyMdt::onUserUpdated},
        {Names::STARTUP_LOADING_FADE_COMPLETE, &LobbyMdt::onStartUpLoadingGone},
        {Names::CANCEL_LOGIN, &LobbyMdt::onCancelLogin},
        {Names::START_LOBBY_BUSINESS_INFO_UPDATE, &LobbyMdt::onBusinessInfoStale},
        {Names::CHECK_SCHOOL_CHANGE, &LobbyMdt::onSchoolChange},
        {Names::UPDATE_SCHOOL_LOGOS, &LobbyMdt::updateSchoolLogos},
        {Names::UPDATE_LOBBY_ICON_EFFECT, &LobbyMdt::updateLobbyIconEffect},
        {Names::CLEAN_LOBBY_EFFECT, &LobbyMdt::cleanLobbyEffect},
        {Names::LOAD_USER_COURSE_COVER_COMPLETE, &LobbyMdt::onCoversLoaded},
        {Names::CHANGE_USER_COURSE_COMPLETE, &LobbyMdt::onCoursesChanged},
        {Names::UPDATE_RECOMMEND_COURSE, &LobbyMdt::onRecommendationsChanged},
    };
    return handlers;
}

// handleNotification looks names up with at(), which throws on a name that is not in the table.
QStringList LobbyMdt::listNotificationInterests() const {
    QStringList names;
    for (const auto& [name, handler] : handlers())
        names += name;
    return names;
}

void LobbyMdt::handleNotification(const rt::Notification& notification) {
    // Until the view is built there is nothing to bring up to date.
    if (_parts) (this->*handlers().at(notification.name))(notification.body);
}

void LobbyMdt::onUserUpdated(const Value&) {
    const auto database = facade().proxy<DBProxy>();
    const User::Ptr user = database->currentUser();
    showUser(user);
    checkLibraryShow();
    // With nobody there the guest check takes over, and its callback closes the waiting sign and
    // enables the view.
    if (!user) return database->checkGuest(serverRequestError());
    if (const auto log = facade().proxy<LogStashProxy>()) log->updateUser(user->passportId);
    // _lastUserPID stays as it is here, so the same pupil signing in again later does not count as
    // new.
    if (!user->logged) return _parts->selector.close();
    // Remembers the pupil and compares with the one before in a single step. After "7" an update
    // for "7" stops here, so a mere change of gold neither closes the shelf nor starts the
    // guidance; one for "8" does both.
    const bool isNew = std::exchange(_lastUserPID, user->passportId) != user->passportId;
    if (!isNew) return;
    _parts->selector.close();
    checkStartGuidance();
}

// The second half of firstShow, for a start at which the launch picture was still there.
void LobbyMdt::onStartUpLoadingGone(const Value&) {
    checkLastUser();
    enableView();
}

void LobbyMdt::onBusinessInfoStale(const Value&) {
    // A page that she signed in for has a spinner of its own, which this would end.
    if (_isInLobby) facade().proxy<LobbyBusinessProxy>()->startBusinessProcess();
}

void LobbyMdt::onSchoolChange(const Value&) {
    const auto business = facade().proxy<LobbyBusinessProxy>();
    checkLibraryShow();
    business->dirtyHomeworkInfo();
    business->startBusinessProcess();
}

void LobbyMdt::updateSchoolLogos(const Value& logos) {
    // Logos that arrive after the pupil has left are dropped, or they would start a show that
    // onClose has just ended.
    if (!_isInLobby) return;
    std::vector<rt::Texture::Ptr> textures;
    for (const Value& logo : logos.items())
        textures.push_back(logo.as<rt::Texture>());
    if (textures.empty())
        _parts->logos.stopShowLogos();
    else
        _parts->logos.startShowLogos(std::move(textures));
}

/// Calls the pupil to what is most urgent.
void LobbyMdt::updateLobbyIconEffect(const Value&) {
    if (!_isInLobby) return;
    const auto business = facade().proxy<LobbyBusinessProxy>();
    // Homework comes first if it is new, or if there is some and today's is not finished.
    // Otherwise the error bank moves if it has data, and the exercises if not.
    const bool hasHomework = business->curtHasNewHomework ||
                             (business->curtHasHomework && !business->todayFinishedHomework);
    if (hasHomework) {
        _parts->entries.animate(LobbyEntries::HOMEWORK);
        return UMAnalyticsRunner::count(UMConst::KEY_HOMEWORK_ICON_SHAKE);
    }
    _parts->entries.animate(business->hasErrorBankData() ? LobbyEntries::ERRORBANK
                                                         : LobbyEntries::EXERCISE);
}

void LobbyMdt::cleanLobbyEffect(const Value&) {
    // Outside the lobby there is nothing to do, as onClose has stopped both already.
    if (!_isInLobby) return;
    _parts->entries.stop();
    _parts->logos.dropLogos();
}

void LobbyMdt::onCoversLoaded(const Value&) {
    _parts->selector.updateCovers();
}

void LobbyMdt::onCoursesChanged(const Value&) {
    facade().proxy<LobbyBusinessProxy>()->checkRecommendCourse();
    _parts->selector.refresh();
}

/// Nothing changes under the pupil's finger.
void LobbyMdt::onRecommendationsChanged(const Value&) {
    // The shelf can be open while another screen is shown, because onClose does not close it.
    if (!_isInLobby && _parts->selector.isOpen()) _parts->selector.refresh();
}

// ---- The view

void LobbyMdt::registerBuilder() {
    // Parts asks for the shelf as a SelectCourseView, so the layout's builder has to know the
    // class by this name before the view is built.
    _factory->registerComponentBuilder<SelectCourseView>("SelectCourseView");
    _factory->registerComponentBuilder<CourseCoverItem>("CourseCoverItem");
}

void LobbyMdt::initViewComponent() {
    _parts = std::make_unique<Parts>(*this, facade());
    // Stays so until afterShow, the end of the start-up or a failed request enables it.
    disableView();
    addPlanet();
    // The head has taken its skin out of the layout into itself, and is not on the screen until it
    // is added here.
    _view->addChild(_parts->head);
    _view->addChild(_parts->courses);
    setTopBarTouchable(false);
    // Called outright, because checkLibraryShow acts only on a change: without this a pupil with
    // no library would get no arrangement at all, and a view built anew could keep the flag of the
    // former one.
    showLibrary(false);
    checkLibraryShow();
    // User updates that came before the view was built were dropped, so the current user is
    // fetched here.
    showUser(facade().proxy<DBProxy>()->currentUser());
    listenToEntries();
    listenToTopBar();
    listenToSelector();
}

void LobbyMdt::addPlanet() {
    const rt::DisplayObject::Ptr planet = _parts->planet;
    _view->addChild(planet);
    // In the middle of the bottom edge: on a screen 1000 wide a planet of 400 begins at 300.
    planet->setPosition((UIHelper::screenWidth - planet->width()) / 2,
                        UIHelper::screenHeight - planet->height());
}

bool LobbyMdt::isCovered() const {
    const auto popUps = facade().mediator<PopUpMdt>();
    // The mediator of the pop-ups may be absent, which counts as no window.
    return _parts->selector.isOpen() || (popUps && popUps->showsWindow());
}

/// Nobody would see them move, and each of their frames would be drawn.
void LobbyMdt::holdFiguresWhileCovered() {
    // The time scale is used rather than stop(), since playing or not is what marks the entry that
    // calls the pupil.
    const double speed = isCovered() ? 0 : 1;
    _parts->planet->setTimeScale(speed);
    for (const auto& [name, entry] : _parts->entries.all())
        entry.figure->setTimeScale(speed);
}

void LobbyMdt::onTap(const rt::DisplayObject::Ptr& control, const std::function<void()>& action) {
    _listenerMgr.on(control, TRIGGERED, [this, action] {
        playClickSnd();
        action();
    });
}

void LobbyMdt::listenToEntries() {
    Parts& parts = *_parts;
    // Asked at the moment of the tap, not when the listeners are made. The lambdas hold a
    // reference to the parts, so they must not run after disposeViewsAndData has reset them.
    const auto isInvited = [&parts] { return parts.entries.isPlaying(LobbyEntries::HOMEWORK); };
    const auto showCourses = [&parts] { parts.selector.open(); };
    const std::map<QString, std::function<void()>> actions = {
        {LobbyEntries::HOMEWORK, [=, &parts] { parts.doors.homework(isInvited()); }},
        {LobbyEntries::EXERCISE, [=, &parts] { parts.doors.exercise(isInvited(), showCourses); }},
        {LobbyEntries::ERRORBANK, [&parts] { parts.doors.errorBank(); }},
        {LobbyEntries::MV, [&parts] { parts.doors.videos(); }},
        {LobbyEntries::LIBRARY, [&parts] { parts.doors.library(); }},
    };
    // Figure and label are separate targets with the same action. An entry without an action above
    // makes at() throw.
    for (const auto& [name, entry] : parts.entries.all())
        for (const rt::DisplayObject::Ptr& target :
             std::initializer_list<rt::DisplayObject::Ptr>{entry.figure, entry.label}) {
            target->setTouchable(true);
            parts.buttons.addBtnBehavior(target);
            onTap(target, actions.at(name));
        }
}

void LobbyMdt::listenToTopBar() {
    Parts& parts = *_parts;
    const auto gold = _view->getItem("goldComp");
    parts.buttons.addBtnBehavior(gold);
    parts.buttons.addBtnBehavior(parts.head);
    onTap(_view->getItem("reward"), [&parts] { parts.doors.reward(); });
    onTap(_view->getItem("btnScan"), [&parts] { parts.doors.scan(); });
    // Does not go through onTap, because the tap is counted before the sound.
    _listenerMgr.on(gold, TRIGGERED, [this] {
        UMAnalyticsRunner::count(UMConst::KEY_CLICK_GOLD);
        playClickSnd();
        _parts->doors.gold();
    });
    _listenerMgr.on(parts.head, TRIGGERED, [this] {
        sendNotification(Names::LOCK_SCREEN);
        // Unlocks when the handler returns, also by an exception. It does not wait for the
        // callback given to user().
        const auto unlock = qScopeGuard([this] { sendNotification(Names::UNLOCK_SCREEN); });
        playClickSnd();
        _parts->doors.user(serverRequestError());
    });
}

void LobbyMdt::listenToSelector() {
    const SelectCourseView::Ptr& view = _parts->courses;
    _listenerMgr.on(view, SelectCourseView::EVT_EXIT, [this] { _parts->selector.exit(); });
    _listenerMgr.on(view, SelectCourseView::EVT_ENTER_CHANGE_COURSE, [this] {
        playClickSnd();
        _parts->doors.courseManager();
    });
    _listenerMgr.on(view, SelectCourseView::EVT_ENTER_COURSE,
                    [this](const rt::Event& event) { enterCourse(courseOf(event)); });
    _listenerMgr.on(
        view, SelectCourseView::EVT_ADD_RECOMMEND_COURSE,
        [this](const rt::Event& event) { _parts->doors.addRecommended(courseOf(event)); });
}

void LobbyMdt::enterCourse(const UserCourseVo& course) {
    // A refusal leaves the shelf open, so that the pupil can pick another course.
    if (!_parts->doors.chooseCourse(course)) return;
    // Has to be done here, as leaving the lobby does not close the shelf.
    _parts->selector.close();
    _parts->doors.practice();
}

// Covers the head and the scan button only; gold and reward are not held back.
void LobbyMdt::setTopBarTouchable(bool isTouchable) {
    _parts->head->setTouchable(isTouchable);
    _view->getItem("btnScan")->setTouchable(isTouchable);
}

void LobbyMdt::showUser(const User::Ptr& user) {
    const auto heads = facade().proxy<AvatarLogoProxy>();
    // Without a user, or without the proxy of the avatars, there is no texture; without a user the
    // gold shows 0.
    const bool hasHead = user && heads;
    _parts->head->updateView(user, hasHead ? heads->fetchTexture(user->getAvatarType()) : nullptr);
    _view->getItem<shellui::SUContainer>("goldComp")
        ->getItem<rt::TextField>("goldValue")
        ->setText(QString::number(user ? user->gold : 0));
}

void LobbyMdt::checkLibraryShow() {
    const bool needShowLibrary = facade().proxy<ClassesProxy>()->needShowLibrary();
    // User updates are frequent, and the row is laid out again only when the answer differs.
    if (needShowLibrary != _hasShowLibrary) showLibrary(needShowLibrary);
}

void LobbyMdt::showLibrary(bool hasShowLibrary) {
    _hasShowLibrary = hasShowLibrary;
    _parts->entries.arrange(hasShowLibrary);
    _view->getItem("btnScan")->setVisible(hasShowLibrary);
}

// ---- Coming and going

void LobbyMdt::afterShow() {
    // Must be set before the notification below, which onBusinessInfoStale ignores outside the
    // lobby.
    _isInLobby = true;
    if (std::exchange(_isFirstIn, false)) {
        firstShow();
    } else {
        const User::Ptr user = facade().proxy<DBProxy>()->currentUser();
        sendNotification(Names::START_LOBBY_BUSINESS_INFO_UPDATE);
        // On the first show the guidance is left to onUserUpdated, which starts it once a new
        // pupil is signed in.
        if (user && user->logged) checkStartGuidance();
        enableView();
    }
    if (const auto log = facade().proxy<LogStashProxy>()) log->logInfo("show_lobby");
    sendNotification(Names::PLAY_SND_BG);
    rt::clock().after(topBarDelay, _entry, [this] { setTopBarTouchable(true); });
    _parts->planet->play();
    // Looked at in each frame, so the figures halt and go on whoever opens or closes a window.
    rt::Screen::current().stage()->on(rt::events::ENTER_FRAME, _entry, [this] {
        if (_parts) holdFiguresWhileCovered();
    });
    // While something covers the lobby the renewal is put off to the first tick after it has gone.
    rt::clock().every(renewalInterval, _entry, [this] {
        if (_parts && !isCovered()) facade().proxy<LoginProxy>()->renewAfterSleep();
    });
}

/// During the start-up the last user is signed in when the launch picture has gone.
void LobbyMdt::firstShow() {
    // Only reports that loading has ended; the user check and enabling the view follow in
    // onStartUpLoadingGone.
    if (facade().hasMediator(StartUpLoadingMdt::NAME))
        return sendNotification(Names::STARTUP_LOADING_END);
    checkLastUser();
    enableView();
}

void LobbyMdt::checkLastUser() {
    // The command's callback carries no error, so null is handed on; serverRequestError does not
    // read its argument.
    sendNotification(Names::COMMAND_CHECK_LAST_USER,
                     Value::callback([tell = serverRequestError()] { tell(nullptr); }));
}

/// The pupil can go on whatever failed.
OnFail LobbyMdt::serverRequestError() {
    return _life.bind([this](const KidoraErrorEvent::Ptr&) {
        sendNotification(Names::CLOSE_WAITING);
        enableView();
    });
}

void LobbyMdt::checkStartGuidance() {
    if (const auto guidance = facade().proxy<GuidanceProxy>()) guidance->checkStartGuidance();
}

void LobbyMdt::onClose() {
    // Cleared first, so that updates coming from here on do not restart what is stopped below.
    _isInLobby = false;
    if (_parts) {
        _parts->logos.dropLogos();
        _parts->entries.stop();
        _parts->planet->stop();
        // The next show then begins with the top bar closed and waits out topBarDelay again.
        setTopBarTouchable(false);
    }
    facade().proxy<LobbyBusinessProxy>()->stopBusinessProcess();
    UIBaseMdt::onClose();
}

void LobbyMdt::disposeViewsAndData() {
    // The parts hold components of the view, so they go before the base class disposes of it. From
    // then on notifications are ignored until the view is built again.
    _parts.reset();
    UIBaseMdt::disposeViewsAndData();
}
