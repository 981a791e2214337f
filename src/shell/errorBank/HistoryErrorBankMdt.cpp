/*
 * Runs the screen that lists a pupil's past mistakes by course and unit, and starts practices from
 * it. afterShow() asks the service for the courses, showHistory() fills the course bar, and the
 * highlighted course decides which units refreshCoursePages() gives to the pager. A tapped unit is
 * remembered in _curtUnit until practise() hands it to the launcher. The course and page go out as
 * oldData under the keys that parsePayload() reads. The widgets live in _parts, which exists from
 * initViewComponent() to onClose().
 */
#include "shell/errorBank/HistoryErrorBankMdt.h"

#include "shell/constant/BackgroundDef.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/errorBank/PracticeLauncher.h"
#include "shell/errorBank/component/ErrorBankInfoPanel.h"
#include "shell/errorBank/component/ErrorCourseBar.h"
#include "shell/errorBank/component/ErrorPackPageView.h"
#include "shell/lists/ListConfig.h"
#include "shell/lists/Pager.h"
#include "shell/utils/ButtonBehaviorDelegate.h"
#include "shell/utils/SimplePageUtil.h"
#include "shell/utils/UMAnalyticsRunner.h"

using rt::Value;
using Names = NotificationName;
using Page = ErrorPackPageView;

namespace {

// Hidden until courses arrive. With an empty history they stay hidden, and "noHistoryError" is
// shown instead.
constexpr const char* itemsOfAHistory[] = {"board", "line", "btnHelp"};

}  // namespace

// C++ initialises members in the order of their declaration, not of the initialiser list: pan
// reads slideView and pager reads pan, so these three have to stay in this order.
struct HistoryErrorBankMdt::Parts {
    explicit Parts(const shellui::SUContainer::Ptr& view)
        : slideView(view->getItem<rt::Sprite>("slideView")),
          courseBar(view->getItem<ErrorCourseBar>("courseBar")),
          panel(view->getItem<ErrorBankInfoPanel>("panel")),
          pan(Pager::makePan(slideView)),
          pager(pan, Pager::itemsOf(*view, "page"),
                view->getItem<shellui::SUPageIndexBar>("pageIndex"),
                {.seconds = 1, .hasSound = false}),
          launcher(view, {.source = NAME,
                          .mode = MODE_HISTORY_ERRORBANK,
                          .descriptionPrefix = "historyErrorBank"}) {}

    rt::Sprite::Ptr slideView;
    std::shared_ptr<ErrorCourseBar> courseBar;
    std::shared_ptr<ErrorBankInfoPanel> panel;
    Pager::Pan pan;
    Pager pager;
    // The page size equals the number of tiles on a page, so a slice of units has a tile for each
    // of them.
    SimplePageUtil<Value> units{Page::SIZE};
    ButtonBehaviorDelegate buttons;
    PracticeLauncher launcher;
};

HistoryErrorBankMdt::HistoryErrorBankMdt()
    : UIBaseMdt(NAME, listConfig(BackgroundDef::BG_ERRORBANK), uiCfgUrl, componentName, NAME) {}

HistoryErrorBankMdt::~HistoryErrorBankMdt() = default;

// ---- Coming and going

void HistoryErrorBankMdt::parsePayload() {
    const Value old = _payload.at(0);
    // Both keys are optional. A missing one leaves the -1 of the header, and for the page index
    // that fails the range check in refreshCoursePages(), so the first page opens.
    if (old.has("lastCourseId")) _lastCourseId = old["lastCourseId"].toInt();
    if (old.has("lastPageIndex")) _lastPageIndex = old["lastPageIndex"].toInt();
}

void HistoryErrorBankMdt::registerBuilder() {
    _factory->registerComponentBuilder<Page>("ErrorPackPageView");
    _factory->registerComponentBuilder<ErrorPackItemView>("ErrorPackItemView");
    _factory->registerComponentBuilder<ErrorCourseBar>("ErrorCourseBar");
    _factory->registerComponentBuilder<ErrorCourseItem>("ErrorCourseItem");
    // Registered as "ErrorInfoPanel", which is not the class name; keep the difference in mind
    // when searching or renaming.
    _factory->registerComponentBuilder<ErrorBankInfoPanel>("ErrorInfoPanel");
}

void HistoryErrorBankMdt::initViewComponent() {
    // Comes first, because initPages() and initButtons() reach every widget through _parts.
    _parts = std::make_unique<Parts>(_view);
    for (const char* name : itemsOfAHistory)
        _view->getItem(name)->setVisible(false);
    initPages();
    initButtons();
    ErrorCourseBar& bar = *_parts->courseBar;
    bar.addBtnBehavior(_parts->buttons);
    bar.on(ErrorCourseBar::EVT_CLICK_COURSE, _entry, [this, &bar](const rt::Event& event) {
        // The highlight has to move before the refresh, since refreshCoursePages() asks the bar
        // for its current course.
        bar.setHighLight(bar.indexOf(event.data.as<ErrorCourseItem>()));
        refreshCoursePages();
    });
}

void HistoryErrorBankMdt::initPages() {
    for (const auto& page : _parts->pager.views<Page>()) {
        _parts->slideView->addChild(page);
        // Taps on a page wait for the pan to fail, so that a swipe beginning on a tile turns the
        // page and does not also open the unit.
        page->requireGestureToFail(_parts->pan);
        page->addBtnBehavior(_parts->buttons);
        page->on(Page::EVT_CLICK_ITEM, _entry, [this](const rt::Event& event) {
            clickUnit(*event.data.as<ErrorPackItemView>());
        });
    }
    // The page views are reused, so each is filled anew for the index it is to show. The cast
    // relies on the pager's views being ErrorPackPageViews, as the loop above does.
    _parts->pager.fill = [this](const Pager::View& page, int index) {
        static_cast<Page&>(*page).updateData(_parts->units.getDataByPageIndex(index));
    };
}

void HistoryErrorBankMdt::initButtons() {
    const ErrorBankInfoPanel& panel = *_parts->panel;
    const auto onPress = [this](const rt::DisplayObject::Ptr& button, const auto& action) {
        button->on(rt::events::TRIGGERED, _entry, action);
    };
    onPress(_view->getItem("btnBack"), [this] {
        playClickSnd();
        sendNotification(Names::PAGE_BACK);
    });
    onPress(_view->getItem("btnHelp"), [this] { clickBtnHelpHandler(); });
    onPress(panel.btnClose(), [this] { closePanel(); });
    onPress(panel.btnOK(), [this] { closePanel(); });
    onPress(panel.btnAll(), [this] { practise(EXE_TYPE_ALL); });
    onPress(panel.btnUnfixed(), [this] { practise(EXE_TYPE_ERROR); });
    _parts->buttons.addBtnBehavior(panel.btnAll());
    _parts->buttons.addBtnBehavior(panel.btnUnfixed());
}

void HistoryErrorBankMdt::afterShow() {
    const auto show = [this](const Value& courses) {
        // The screen is filled before the wait ends, so the pupil does not see it half done.
        showHistory(courses);
        _waiting.end();
    };
    const auto fail = [this](const KidoraErrorEvent::Ptr& failure) {
        _waiting.handOver();
        Panels::leaveForLobby(failure);
    };
    // Begins before the request, so that even an immediate answer finds a wait to end.
    _waiting.begin();
    facade().proxy<ServiceProxy>()->getHistoryErrorBankData(_entry.bind(show), _entry.bind(fail));
}

void HistoryErrorBankMdt::onClose() {
    _waiting.end();
    // There are no parts if the screen closes before its view was built. closePanel() and the
    // pager need them, so the reset comes last; it also destroys the launcher, which interrupts a
    // download still being prepared.
    if (_parts) {
        closePanel();
        _parts->pager.hide();
        _parts->pan->dispose();
        _parts.reset();
    }
    UIBaseMdt::onClose();
}

// ---- Courses and units

void HistoryErrorBankMdt::showHistory(const Value& courses) {
    // Returns before checkFirstOpen(), so the first-visit explanation is not used up on an empty
    // history.
    if (courses.items().empty()) return showAndAdd(_view->getItem("noHistoryError"));
    for (const char* name : itemsOfAHistory)
        _view->getItem(name)->setVisible(true);
    _parts->courseBar->updateData(courses.items(), processCourseData(courses));
    refreshCoursePages();
    // Puts on the covers that are already there. handleNotification() repeats this when
    // LOAD_USER_COURSE_COVER_COMPLETE announces more.
    updateCourseCovers();
    facade().proxy<CourseProxy>()->toLoadCourseCover();
    checkFirstOpen();
}

int HistoryErrorBankMdt::processCourseData(const Value& courses) const {
    const auto storage = facade().proxy<LocalStorageProxy>();
    int chosen = 0;
    for (int i = 0; i < courses.size(); ++i) {
        const int id = courses.at(i)["course_id"].toInt();
        // ErrorCourseItem::updateData() reads this mark to show its "tipComingSoon".
        courses.at(i).set("isComingSoon", !storage->courseIdValidate(id));
        // The bar has six tiles, so a course further back cannot be chosen again: a last course at
        // index 3 gives 3, one at index 7 leaves the 0.
        if (id == _lastCourseId && i < ErrorCourseBar::SIZE) chosen = i;
    }
    return chosen;
}

void HistoryErrorBankMdt::refreshCoursePages() {
    const Value course = _parts->courseBar->getCurtCourseData();
    _parts->units.refreshData(course["course_unit_error_banks"].items());
    const int pageCount = int(_parts->units.allPage());
    // The course may have fewer pages than when the pupil left it. With 3 pages, a remembered 2 is
    // restored and exchanged for -1, so the next course tapped opens at page 0.
    const bool restores = _lastPageIndex >= 0 && _lastPageIndex < pageCount;
    _parts->pager.show(pageCount, restores ? std::exchange(_lastPageIndex, -1) : 0);
}

void HistoryErrorBankMdt::updateCourseCovers() {
    // The notification can arrive while there is no view, hence the test.
    if (_parts) _parts->courseBar->updateCovers(facade().proxy<CourseProxy>()->coverTextures());
}

// ---- The panel

void HistoryErrorBankMdt::checkFirstOpen() {
    const auto db = facade().proxy<DBProxy>();
    // Only emptiness counts here; the stored text itself is not compared with "true".
    if (!db->getKeychainValue(DB_OPENED_HISTORY_ERROR_BANK).isEmpty()) return;
    // A tablet that cannot remember it would explain the counts at every visit.
    if (db->saveAndUpdateKeychainVo(DB_OPENED_HISTORY_ERROR_BANK, "true")) clickBtnHelpHandler();
}

void HistoryErrorBankMdt::clickBtnHelpHandler() {
    _parts->panel->showHelpInfo();
    openPanel();
}

// The caller chooses the content first, by showHelpInfo() or showStartExeInfo(); this only puts
// the panel up as it stands.
void HistoryErrorBankMdt::openPanel() {
    const auto request = std::make_shared<PopUpViewConfig>();
    request->window = _parts->panel;
    // It may have been closed while it was still growing.
    request->window->setScale(1);
    sendNotification(Names::ADD_POPUP, request);
}

// Also sent when the panel is not up, as when clickUnit() goes straight to practise() or the
// screen closes.
void HistoryErrorBankMdt::closePanel() {
    sendNotification(Names::REMOVE_POPUP, _parts->panel);
}

// ---- Into a practice

void HistoryErrorBankMdt::clickUnit(const ErrorPackItemView& tile) {
    // The visible tip serves as the flag: ErrorPackItemView::updateData() shows it for units
    // without "all_mobile_on".
    if (tile.tipComingSoon()->visible())
        return facade().proxy<CourseProxy>()->showComminSoonMsg(CourseProxy::MSG_COMMING_SOON_UNIT);
    _curtUnit = {tile.courseUnitId, tile.unitName};
    // The counts are read back from the tile's labels. With 3 wrong, the panel lets the pupil
    // choose between all and unfixed; with 0 wrong and 5 fixed there is nothing to choose, so all
    // of them start at once; with 0 and 0 the tap does nothing.
    if (tile.numError()->getCurtValue() > 0) {
        _parts->panel->showStartExeInfo();
        openPanel();
    } else if (tile.numFixed()->getCurtValue() > 0) {
        practise(EXE_TYPE_ALL);
    }
}

void HistoryErrorBankMdt::practise(const QString& exerciseType) {
    closePanel();
    UMAnalyticsRunner::count(exerciseType == EXE_TYPE_ALL
                                 ? UMConst::KEY_ERRORBANK_LIST_HISTORY_ALL
                                 : UMConst::KEY_ERRORBANK_LIST_HISTORY_WRONG);
    const int courseId = _parts->courseBar->getCurtCourseData()["course_id"].toInt();
    // The exercise type is captured as a copy, because the reference parameter ends with this
    // call. The unit id is read through this when the query runs, which start() does at once.
    const auto query = [=, this](const OnSuccess& onSuccess, const OnFail& onFail) {
        facade().proxy<ServiceProxy>()->getHistoryErrorBankUnitData(_curtUnit.id, exerciseType,
                                                                    onSuccess, onFail);
    };
    // The first two keys have to match those in parsePayload(), or the pupil comes back to the
    // first course and page.
    const Value oldData = Value::object({{"lastCourseId", courseId},
                                         {"lastPageIndex", _parts->pager.centre()},
                                         {"unit_id", _curtUnit.id}});
    _parts->launcher.start({courseId, _curtUnit.name, oldData, query});
}
