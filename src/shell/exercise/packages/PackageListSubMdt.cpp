/*
 * Lists the packages of one unit and starts or downloads the one that is tapped. start() clears
 * the kept view and then takes one of two paths, homework or practice, which both end in
 * showList(): it marks each record with what the storage knows, fills the pages and lets the
 * middle one pop in. _unitData is the unit that the title, the score and a run are taken from.
 * Answers and dialogs are bound to _shown, so that they belong to the visit that asked for them.
 */
#include "shell/exercise/packages/PackageListSubMdt.h"

#include "shell/constant/ExerciseConst.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/exercise/ExerciseDownloads.h"
#include "shell/exercise/ExerciseListMdt.h"
#include "shell/exercise/RewardChest.h"
#include "shell/exercise/homework/HomeworkSubMdt.h"
#include "shell/exercise/units/GroupListSubMdt.h"
#include "shell/lists/Panels.h"
#include "shell/subapp/StudyReport.h"
#include "shell/utils/UMAnalyticsRunner.h"

using rt::Value;

namespace {

constexpr int statusMarked = 4;

// The preferred text, or the other one when it is empty, so a unit without a name of its own gets
// the general one.
QString firstText(const Value& preferred, const Value& other) {
    return preferred.text().isEmpty() ? other.text() : preferred.text();
}

/// The teacher may mark such a package at any time, so no answer that holds one is kept.
bool hasSubjective(const std::vector<Value>& packages) {
    return std::ranges::any_of(packages, PackageView::isSubjectivePackage);
}

bool isMarkedByTeacher(const Value& package) {
    const auto isMarked = [](const Value& exercise) {
        return exercise["subjective_status"].toInt() == statusMarked;
    };
    // The test for a list comes first: a record that came without its exercises does not count as
    // marked, and startPackage() then runs it without a question.
    return PackageView::isSubjectivePackage(package) && package["exes"].isList() &&
           std::ranges::all_of(package["exes"].items(), isMarked);
}

}  // namespace

QString PackageListSubMdt::pageName() const {
    return _mainMdt.isHomeworkMode() ? UMConst::PAGE_HOMEWORK_PACKAGE_LIST
                                     : UMConst::PAGE_PR_PACKAGE_LIST;
}

QStringList PackageListSubMdt::listNotificationInterests() const {
    return {NotificationName::GET_GOLD_REFRESH};
}

void PackageListSubMdt::handleNotification(const rt::Notification&) {
    if (!_mainMdt.isHomeworkMode()) return;
    showScore();
    // homeworkDone() has put the server's answer in place of _unitData, so a state changed there
    // has to be copied to the entry record by hand.
    _entryUnit.set("state", _unitData["state"]);
}

void PackageListSubMdt::start(const Value& data) {
    // The two part in homeworkDone(), which replaces _unitData; for practice both stay the record
    // that was given.
    _entryUnit = _unitData = data.at(0);
    // Without an id this is 0, which checkHomeworkDone() takes to mean that the pupil does not
    // come from a run.
    _lastPackageId = data.at(1).toInt();
    Panels::showWaiting();
    if (!_view) buildView();
    // The view is kept from one visit to the next, so the tiles, title and score of the last unit
    // must go before the new answer is there.
    showEmpty();
    if (_mainMdt.isHomeworkMode())
        loadHomework();
    else
        loadPractice();
}

void PackageListSubMdt::onRemove() {
    if (_view) _view->removeFromParent();
    ExerciseBaseSubMdt::onRemove();
}

// ---- The view

void PackageListSubMdt::buildView() {
    _view = createComponent("packageListView");
    _pager.emplace(_mainMdt.panGesture(), Pager::itemsOf(*_view, "packagePage_"),
                   _view->getItem<shellui::SUPageIndexBar>("pageIndexBar"),
                   Pager::Options{.shrinksDots = false});
    _pager->fill = [this](const Pager::View& view, int page) {
        static_cast<PackagePageView&>(*view).updateData(_packages.getDataByPageIndex(page));
    };
    // A page that is filled anew ends its pop-in without a word.
    _pager->onMove = [this] { _lock.release(); };
    for (const auto& page : _pager->views<PackagePageView>())
        setUpPage(*page);

    _goldMc = _view->getItem<rt::MovieClip>("goldMc");
    // Ends here for a layout without the chest, so set-up that both kinds of layout need belongs
    // above this line.
    if (!_goldMc) return;
    _chestTap.requireGestureToFail(_mainMdt.panGesture());
    _chestTap.add(_goldMc, [this] { _mainMdt.chest().correctClickHandler(_unitData); });
}

void PackageListSubMdt::setUpPage(PackagePageView& page) {
    // The sizes come from the payload of the layout, by name, so the grid can change without a
    // change here.
    const auto size = [this](const QString& width, const QString& height) {
        return QSize(_view->getPayload(width).toInt(), _view->getPayload(height).toInt());
    };
    page.setGrid({.tile = size("baseW", "baseH"), .pitch = size("offsetX", "offsetY")});
    page.requireGestureToFail(_mainMdt.panGesture());
    page.on(PackagePageView::EVT_TWEEN_END, _life, [this] { _lock.release(); });
    page.on(PackagePageView::EVT_UPDATE_PACKAGE_RES, _life,
            [this](const rt::Event& event) { download(event.data.as<PackageView>()); });
    page.on(PackagePageView::EVT_START_EXE, _life,
            [this](const rt::Event& event) { startPackage(event.data.as<PackageView>()->data()); });
}

void PackageListSubMdt::showEmpty() {
    _packages.refreshData({});
    _pager->show(0, 0);
    _mainMdt.setTitle("");
    _view->getItem("imgPackType")->setVisible(false);
    _view->getItem("txtCorrect")->setVisible(false);
    if (_goldMc) _goldMc->setVisible(false);
    _mainMdt.slideView()->addChild(_view);
}

void PackageListSubMdt::showList(const std::vector<Value>& packages, int courseId) {
    // The marks are set on a copy of the Value but are read from the list below, so this relies on
    // copies sharing one record.
    for (Value package : packages) {
        const int id = package["id"].toInt();
        // For practice this mark is not set here; a tile there is found missing through
        // "needUpdate" or a mark that it already has.
        if (_mainMdt.isHomeworkMode()) package.set("needDownload", !storage().checkDlcExist(id));
        package.set("needUpdate", storage().checkDlcNeedUpdate(id, courseId));
        package.set("isNew", storage().checkDlcPackIsNew(id));
    }
    // The pager's fill reads from _packages, so the new list must be in place before show().
    _packages.refreshData(packages);
    _pager->show(int(_packages.allPage()), lastPackagePage());
    // Holds back taps while the tiles pop in. EVT_TWEEN_END releases the lock, and so does a move
    // of the pager.
    _lock = rt::TouchLock(mainView());
    _pager->middle<PackagePageView>()->popIn();
    finishWaiting();
}

int PackageListSubMdt::lastPackagePage() const {
    const std::vector<Value>& all = _packages.dataCache();
    const auto last = std::ranges::find(all, _lastPackageId,
                                        [](const Value& package) { return package["id"].toInt(); });
    // With 8 tiles to a page, a package at index 10 gives 10 / 8 = 1, the second page. An id that
    // is not in the list gives page 0.
    return last == all.end() ? 0 : int(last - all.begin()) / PackagePageView::ITEM_NUM;
}

void PackageListSubMdt::showScore() {
    // Needs the chest, so both callers get here for homework alone.
    RewardChest::setGold(*_goldMc, _unitData);
    const auto text = _view->getItem<rt::TextField>("txtCorrect");
    text->setText("总正确率：" + _unitData["score"].toText() + "%");
    text->setVisible(true);
}

// ---- As homework

void PackageListSubMdt::loadHomework() {
    const auto ask = [this] {
        service().getHomeworkPackages(
            _entryUnit["id"].toInt(),
            _shown.bind([this](const Value& unit) { homeworkDone(unit); }), dataFail());
    };
    // showList() asks the storage about every package, so the state of the course is set up before
    // the packages are requested.
    storage().initDlcState(_entryUnit["course_id"].toInt(), _shown.bind(ask), dataFail());
}

void PackageListSubMdt::homeworkDone(const Value& unit) {
    const std::vector<Value> packages = unit["packages"].items();
    if (hasSubjective(packages)) service().dirtyHomeworkPackagesCache(unit["id"].toInt());
    // Must come before the calls below, since checkHomeworkDone() and showScore() read the new
    // record from _unitData.
    _unitData = unit;
    _mainMdt.setTitle(firstText(unit["unit_sub_name"], unit["unit_name"]));
    checkHomeworkDone();
    showScore();
    showList(packages, unit["course_id"].toInt());
}

/// Counts a homework once, when a run has taken it to the score that the teacher asks for.
void PackageListSubMdt::checkHomeworkDone() {
    Value& state = _mainMdt.initData();
    const double target = _unitData["target_score"].toNumber();
    const bool isBackFromRun = _lastPackageId != 0;
    // With a target of 80, an earlier score of 70 and 85 now, the homework is counted. If 85 was
    // already the earlier score, it is not. An earlier score that is missing reads as the target
    // itself, which is not below the target, so nothing is counted then either.
    const bool hasReachedTarget = isBackFromRun && state["score"].toNumber(target) < target &&
                                  _unitData["homework_score"].toNumber() >= target;
    if (hasReachedTarget) UMAnalyticsRunner::count(UMConst::KEY_HOMEWORK_DONE);
    // Runs on a first visit too, so that the next return from a run has a score to compare with.
    state.set("score", _unitData["homework_score"]);
}

// ---- As practice

void PackageListSubMdt::loadPractice() {
    _mainMdt.setTitle(firstText(_unitData["sub_name"], _unitData["name"]));
    const auto ask = [this] {
        service().getUnitPackages(Value::list({_unitData["id"]}),
                                  _shown.bind([this](const Value& units) { practiceDone(units); }),
                                  dataFail());
    };
    // A recommendation opened from the homework sets up the storage for its own course first;
    // other practice asks for its packages at once.
    if (!_mainMdt.isHomeworkRecommend()) return ask();
    storage().initDlcState(_unitData["course_id"].toInt(), _shown.bind(ask), dataFail());
}

void PackageListSubMdt::practiceDone(const Value& units) {
    // The answer maps the text of a unit's id to that unit, even though one unit was asked for.
    const std::vector<Value> packages = units[_unitData["id"].toText()]["packages"].items();
    if (hasSubjective(packages)) service().dirtyUnitPackagesCache(_unitData["id"].toInt());
    // The picture for the kinds shows as soon as one package is not of the normal kind.
    const bool hasKinds = std::ranges::any_of(packages, [](const Value& package) {
        return PackageView::kindOf(package) != ExerciseConst::PG_TYPE_NORMAL;
    });
    _view->getItem("imgPackType")->setVisible(hasKinds);
    showList(packages, curtCourseId());
}

// ---- What the pupil does

void PackageListSubMdt::download(const PackageView::Ptr& tile) {
    // A page that moves may yet be filled anew.
    if (_pager->isMoving()) return;
    _mainMdt.downloads().beforeUpdatePackageRes({tile.get()}, tile->data()["id"].toInt());
}

void PackageListSubMdt::startPackage(const Value& package) {
    const auto run = _shown.bind([this, package] { _mainMdt.startExer(package, _unitData); });
    if (!isMarkedByTeacher(package)) return run();
    const auto openReport = _shown.bind([this] { openStudyReport(facade()); });
    // A fully marked package can still be done again: one answer leads through the parent's check
    // to the report, the other starts the run.
    Panels::ask(SEE_REPORT_MSG, _shown.bind([openReport] { Panels::askParent(openReport); }), run);
}

void PackageListSubMdt::btnBackTriggerHandler() {
    _mainMdt.checkExit(_shown.bind([this] { stepBack(); }));
}

void PackageListSubMdt::stepBack() {
    // Has to be asked first: a recommendation is not in homework mode, so the line below would
    // lead to the groups and not back to the homework.
    if (_mainMdt.isHomeworkRecommend()) return _mainMdt.exitHomeworkRecommend();
    _mainMdt.enterMdt(_mainMdt.isHomeworkMode() ? HomeworkSubMdt::NAME : GroupListSubMdt::NAME);
}
