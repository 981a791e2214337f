/*
 * Runs the course manager, switching between the shelf and the catalogue and passing events to
 * whichever part handles them. initViewComponent() builds the shelf, then the downloads and the
 * catalogue that work on it and on the view. Taps on the shelf arrive as events that carry their
 * slot, and changes in the model arrive as notifications that refresh the slots or their covers.
 * The catalogue reports through onLeft when the shelf is to come back.
 */
#include "shell/courseList/CourseListMdt.h"

#include "clientlib/shellui/UIHelper.h"
#include "shell/constant/BackgroundDef.h"
#include "shell/constant/UIConst.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/lists/Panels.h"

using Names = NotificationName;
using Item = SelectedCourseItem;

CourseListMdt::CourseListMdt()
    : UIBaseMdt(NAME,
                {.isPermanentLifecycle = false,
                 .backgournd = BackgroundDef::BG_EXERCISE,
                 .needProfile = true},
                "ui_cfg/course_list_cfg.xml", "courseList", NAME) {}

QStringList CourseListMdt::listNotificationInterests() const {
    return {Names::STARTUP_LOADING_FADE_COMPLETE,
            Names::CHANGE_USER_COURSE_COMPLETE,
            Names::CHECK_SCHOOL_CHANGE,
            Names::LOAD_USER_COURSE_COVER_COMPLETE,
            Names::LOAD_TASK_PROGRESS,
            Names::LOAD_TASK_COMPLETE,
            Names::LOAD_TASK_FAIL,
            Names::LOAD_TASK_INTERRUPT};
}

void CourseListMdt::handleNotification(const rt::Notification& notification) {
    // The shelf exists only between initViewComponent() and disposeViewsAndData(), and a
    // notification may come outside that time. The downloads are made and dropped together with
    // it.
    if (!_shelf) return;
    // The prefix takes in the four task notifications, so another name that begins this way would
    // go to the downloads as well.
    if (notification.name.startsWith("LOAD_TASK_"))
        _downloads->handleNotification(notification);
    else if (notification.name == Names::LOAD_USER_COURSE_COVER_COMPLETE)
        _shelf->updateCovers(facade().proxy<CourseProxy>()->coverTextures());
    else
        refreshSlots();
}

void CourseListMdt::registerBuilder() {
    _factory->registerComponentBuilder<CourseItem>("CourseItem");
    _factory->registerComponentBuilder<CoursePageView>("CoursePageView");
    _factory->registerComponentBuilder<CourseTabView>("CourseTabView");
    _factory->registerComponentBuilder<SelectedCourseListView>("SelectedCourseListView");
    _factory->registerComponentBuilder<SelectedCourseItem>("SelectedCourseItem");
}

void CourseListMdt::initViewComponent() {
    _shelf = _view->getItem<SelectedCourseListView>("selectedCoursePage");
    // Centres the shelf: a screen 200 wider than the design moves it by 100. On a narrower one the
    // half is negative and is raised to 0.
    _shelf->setX(std::max(0.0, (shellui::UIHelper::screenWidth - UIConst::BASE_DESIGN_W) / 2));
    _downloads.emplace(*facade().proxy<LocalStorageProxy>(), *_shelf);
    _catalogue.emplace(facade(), *_view);
    _catalogue->onLeft = [this] { showShelf(); };
    listenToShelf();
}

void CourseListMdt::listenToShelf() {
    const auto on = [this](const QString& type, const std::function<void(const Slot&)>& action) {
        // Actions on a slot are dropped while a download is busy. The stop and OK buttons are
        // connected directly below, since they have to work just then. The closure copies the
        // action because it outlives this call.
        _listenerMgr.on(_shelf, type, [=, this](const rt::Event& event) {
            if (!_downloads->isBusy()) action(event.data.as<Item>());
        });
    };
    on(Item::EVT_CLICK_COURSE, [this](const Slot& slot) { _shelf->selectedItem(slot); });
    on(Item::EVT_CLICK_ADD_COURSE, [this](const Slot&) { showCatalogue(); });
    on(Item::EVT_CLICK_DELETE_COURSE, [this](const Slot& slot) { removeCourse(slot); });
    on(Item::EVT_CLICK_DOWNLOAD, [this](const Slot& slot) { _downloads->download(slot, false); });
    on(Item::EVT_CLICK_UPDATE, [this](const Slot& slot) { _downloads->download(slot, true); });
    on(Item::EVT_CLICK_DELETE, [this](const Slot& slot) { _downloads->clear(slot); });
    _listenerMgr.on(_shelf, Item::EVT_CLICK_STOP, [this] { _downloads->stop(); });
    _listenerMgr.on(_shelf->btnOk(), rt::events::TRIGGERED, [this] { leave(); });
}

void CourseListMdt::afterShow() {
    facade().proxy<LocalStorageProxy>()->checkCourseDlcUpdate();
    refreshSlots();
    // Only a list that begins with MODE_NORMAL opens the catalogue; any other payload, or none,
    // leads to the shelf.
    if (_payload.isList() && _payload.at(0).text() == MODE_NORMAL)
        showCatalogue();
    else
        showShelf();
}

void CourseListMdt::onClose() {
    if (_catalogue) _catalogue->forgetNewMarks();
    // Nobody would see it go on, and it would hold up the next one.
    facade().proxy<LocalStorageProxy>()->interruptCurtDownloadTask();
    UIBaseMdt::onClose();
    // The covers are released last, after the base class has closed the screen that uses them.
    sendNotification(Names::CLEAR_RES_GROUP, AssetsConstant::GROUP_COURSE_COVER);
    sendNotification(Names::CLEAR_RES_GROUP, AssetsConstant::GROUP_CATEGORY_COVER);
}

void CourseListMdt::disposeViewsAndData() {
    // The downloads refer to the shelf and the catalogue refers to the view, so both go before
    // what they refer to.
    _downloads.reset();
    _catalogue.reset();
    _shelf.reset();
    UIBaseMdt::disposeViewsAndData();
}

void CourseListMdt::refreshSlots() {
    const auto courses = facade().proxy<CourseProxy>();
    // Covers that are already loaded appear at once. The rest are asked for afterwards and are
    // filled in when LOAD_USER_COURSE_COVER_COMPLETE arrives.
    _shelf->updateData(courses->userCourseList(), courses->coverTextures());
    courses->toLoadCourseCover();
}

void CourseListMdt::showShelf() {
    _view->addChild(_shelf);
}

void CourseListMdt::showCatalogue() {
    // The selection is dropped while the shelf is still in place, so that no slot is selected when
    // it returns.
    _shelf->selectedItem(nullptr);
    _shelf->removeFromParent();
    _catalogue->show();
}

void CourseListMdt::removeCourse(const Slot& slot) {
    // An empty slot has no data and is passed over before the network is checked.
    if (slot->data() && Panels::checkNetwork())
        facade().proxy<CourseProxy>()->removeCourse(slot->data()->courseId);
}

void CourseListMdt::leave() {
    playClickSnd();
    const auto goBack = [this] { sendNotification(Names::PAGE_BACK); };
    if (_downloads->isBusy())
        _downloads->stopAndLeave(goBack);
    else
        goBack();
}
