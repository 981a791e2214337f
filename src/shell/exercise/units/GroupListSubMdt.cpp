/*
 * Fetches a course's units, sorts them into groups and shows a page for each group, with tiles to
 * enter, play or download. Data runs from start() through fetchUnits() and unitsDone() to
 * showList(), and the pager then asks updateGroupPage() to fill its views from _groups. Tiles and
 * buttons report by events, which lead on to the package list, the video window or the downloads.
 * _lock blocks touches while tiles pop in and _naviLock while the navigation bar moves, so each
 * path that cuts such an animation short has to release its lock.
 */
#include "shell/exercise/units/GroupListSubMdt.h"

#include "clientlib/shellui/UIHelper.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/packages/MvStorageDelegate.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/exercise/ExerciseDownloads.h"
#include "shell/exercise/ExerciseListMdt.h"
#include "shell/exercise/packages/PackageListSubMdt.h"
#include "shell/exercise/units/GroupPageViewEx.h"
#include "shell/utils/ProfileUtil.h"
#include "shell/utils/UMAnalyticsRunner.h"

using rt::Value;
using Page = GroupPageView;

namespace {

constexpr double turnSeconds = 1;
const QString& profile = ProfileConst::UNITLIST_WAITING;

}  // namespace

QString GroupListSubMdt::pageName() const {
    return UMConst::PAGE_PR_UNIT_LIST;
}

void GroupListSubMdt::start(const Value& data) {
    Panels::showWaiting();
    if (data[ExerciseListMdt::SUBAPP_RETURN].toFlag()) return returnFromRun(data);
    ProfileUtil::profileBegin(profile);
    if (!_view) buildView();
    _mainMdt.slideView()->addChild(_view);
    _mainMdt.setTitle(STR_TITLE);
    // A remembered group decides the page by itself, so the request for the last entered unit can
    // be left out.
    if (_lastGroup) return fetchUnits();
    const auto done = [this](const Value& course) {
        _lastUnitId = course["last_entered_unit_id"].toInt();
        fetchUnits();
    };
    service().getCourseInfo(curtCourseId(), _shown.bind(done), dataFail(), profile);
}

void GroupListSubMdt::onRemove() {
    // After a run the pupil may go straight to the packages, and then the view has never been
    // built.
    if (_view) {
        _videos->closeVideo();
        _navi->remove();
        _naviLock.release();
        for (const auto& page : _pager->views<Page>()) {
            // Takes the tiles off and hides the pages, so that the next start doesn't show old
            // units while it waits.
            page->hideUnitView();
            page->updateData(nullptr);
        }
        _view->removeFromParent();
    }
    ExerciseBaseSubMdt::onRemove();
}

void GroupListSubMdt::destory() {
    // Has to come after onRemove(), which still closes the video through _videos.
    _videos.reset();
    _unitCovers.reset();
    _videoIcons.reset();
}

// ---- The units

void GroupListSubMdt::fetchUnits() {
    const auto done = [this](const Value& units) {
        unitsDone(units);
        showList();
    };
    service().getUnitList(curtCourseId(), _shown.bind(done), dataFail(), profile);
}

void GroupListSubMdt::unitsDone(const Value& units) {
    const auto videos = storage().mvDelegate().getMvDataVo(QString::number(curtCourseId()));
    // The video data may be null; the groups then simply have no video.
    _groups = _mainMdt.useExGroup() ? GroupPageViewEx::processGroupData(units.items())
                                    : Page::processGroupData(units.items(), videos.get());
    checkUnitStatus();
}

void GroupListSubMdt::checkUnitStatus() {
    LocalStorageProxy& files = storage();
    const int courseId = curtCourseId();
    for (const UnitGroup& group : _groups)
        for (const GroupEntry::Ptr& entry : group.entries) {
            const bool isMv = entry->isMv();
            // The tiles show these same entries, but they don't redraw by themselves: a page has
            // to be filled again before new flags can be seen. For a video needUpdate stays false.
            entry->hasDownload = isMv ? files.mvDelegate().checkMvDownloaded(courseId, entry->mv)
                                      : files.checkUnitDlcDownloaded(courseId, entry->unitId());
            entry->needUpdate = !isMv && files.checkUnitDlcNeedUpdate(courseId, entry->unitId());
        }
}

int GroupListSubMdt::groupOfLastUnit() const {
    const auto found = std::ranges::find_if(_groups, [this](const UnitGroup& group) {
        return std::ranges::count(group.unitIds(), _lastUnitId) > 0;
    });
    // A unit that is in no group, or an id of 0, leads to the first page.
    return found == _groups.end() ? 0 : int(found - _groups.begin());
}

void GroupListSubMdt::returnFromRun(const Value& state) {
    _lastUnitId = state[ExerciseListMdt::UNIT_ID].toInt();
    const Value packageId = state[ExerciseListMdt::PACKAGE_ID];
    // The callbacks run after this function has returned, so they hold packageId by value. The
    // requests follow one another: package info, then the unit list, then enterPractisedUnit().
    const auto enter = [=, this](const Value& units) { enterPractisedUnit(units, packageId); };
    const auto fetch = [=, this](const Value&) {
        service().getUnitList(curtCourseId(), _shown.bind(enter), dataFail());
    };
    // This brings the answers that were kept up to date with the run.
    service().getUnitPackageInfo(curtCourseId(), _lastUnitId, packageId.toInt(), _shown.bind(fetch),
                                 dataFail());
}

void GroupListSubMdt::enterPractisedUnit(const Value& units, const Value& packageId) {
    unitsDone(units);
    // Set before the unit is looked for. If the unit has left the course, start() finds a group
    // here, the first one, and goes on to the list without asking for the last entered unit again.
    _lastGroup = groupOfLastUnit();
    const auto unit = std::ranges::find(units.items(), _lastUnitId,
                                        [](const Value& unit) { return unit["id"].toInt(); });
    const bool hasLeftCourse = unit == units.items().end();
    if (hasLeftCourse) return start(nullptr);
    // The package id goes along as a second item, which enterUnit() doesn't send.
    _mainMdt.enterMdt(PackageListSubMdt::NAME, Value::list({*unit, packageId}));
}

// ---- The view

void GroupListSubMdt::buildView() {
    _view = createComponent("groupListView");
    _dots = mainView()->getItem<shellui::SUPageIndexBar>("pageIndex");
    const auto loadingPic = _view->getItem<rt::Image>("loadingPic");
    mainView()->addChild(_dots);
    mainView()->addChild(loadingPic);
    _videos.emplace(mainView(), loadingPic, [this] { refreshCurtPage(); });

    _downloadPanel = _view->getItem<DownloadPanel>("download");
    _downloadPanel->btnStop()->on(rt::events::TRIGGERED, _life,
                                  [this] { _mainMdt.downloads().stop(); });
    // Comes before the navigation bar and the covers, whose callbacks use _pager.
    setUpPager();
    setUpNavigateBar();
    // With "false" both caches stay empty. They are made together, so a test of _unitCovers stands
    // for _videoIcons too.
    if (_view->getPayload("needUnitCover") != "false") setUpCovers();
    UMAnalyticsRunner::count(UMConst::KEY_ENTER_STUDYROOM);
}

void GroupListSubMdt::setUpPager() {
    const Pager::Views pages = Pager::itemsOf(*_view, "groupPage_");
    // A layout may show the page on the left smaller; it still ends at the edge of the screen.
    rt::DisplayObject& left = *pages.front();
    // On a screen 1000 wide, a page at -1000 with a scale of 0.8 would end at -200. Moving it by
    // 200 brings its right edge to 0.
    left.setX(left.x() + shellui::UIHelper::screenWidth * (1 - left.scaleX()));

    _pager.emplace(_mainMdt.panGesture(), pages, _dots, Pager::Options{.seconds = turnSeconds});
    _pager->fill = [this](const Pager::View& view, int index) {
        updateGroupPage(static_cast<Page&>(*view), index);
    };
    _pager->onMove = [this] {
        // Hiding the tiles cuts their pop-in short, so the lock is released here and doesn't
        // depend on EVT_TWEEN_END.
        _lock.release();
        closeNavigateBar();
        curtPage().hideUnitView();
    };
    _pager->onRest = [this](bool) { showUnits(); };
    for (const auto& page : _pager->views<Page>())
        setUpPage(*page);
}

void GroupListSubMdt::setUpPage(Page& page) {
    QStringList places;
    // Set i holds the places for i + 1 tiles: a page with three tiles reads units_pos_2.
    for (int i = 0; i < Page::ITEM_NUM; ++i)
        places += _view->getPayload("units_pos_" + QString::number(i));
    page.setUnitPlaces(places);
    page.requireGestureToFail(_mainMdt.panGesture());

    const auto onTile = [&](const QString& type, void (GroupListSubMdt::*act)(UnitView&)) {
        page.on(type, _life, [this, act](const rt::Event& event) {
            // While the pages move, the middle one is changing, so a tap on a tile is ignored.
            if (!_pager->isMoving()) (this->*act)(*event.data.as<UnitView>());
        });
    };
    onTile(Page::EVT_ENTER_UNIT, &GroupListSubMdt::enterUnit);
    onTile(Page::EVT_PLAY_VIDEO, &GroupListSubMdt::playVideo);
    onTile(Page::EVT_DOWNLOAD_UNIT_PACKS, &GroupListSubMdt::downloadTile);
    onTile(Page::EVT_DOWNLOAD_VIDEO, &GroupListSubMdt::downloadTile);
    // The flag is true for the update button and false for the download button.
    page.on(Page::EVT_DOANLOAD_GROUP_PACKS, _life,
            [this](const rt::Event& event) { downloadGroup(event.data.toFlag()); });
    page.on(Page::EVT_TWEEN_END, _life, [this] { _lock.release(); });
}

void GroupListSubMdt::setUpCovers() {
    const QString& covers = AssetsConstant::GROUP_EXERCISE_COVER;
    _unitCovers.emplace(
        std::make_shared<CoverLoadQueue>(covers),
        CoverCache::Options{.group = covers, .prefix = "unit_cover_", .asksAgain = true});
    _unitCovers->onLoaded = [this](const QString& unitId, const rt::Texture::Ptr& cover) {
        // A cover can arrive after the pages have been filled with other groups, so it goes by the
        // unit id that a page has now.
        for (const auto& page : _pager->views<Page>())
            if (page->coverUnitId() == unitId.toInt()) page->updateCover(cover, true);
    };

    const QString& icons = AssetsConstant::GROUP_MV_ICON;
    _videoIcons.emplace(std::make_shared<MvCoverLoadQueue>(icons),
                        CoverCache::Options{.group = icons, .asksAgain = true});
    _videoIcons->onLoaded = [this](const QString& key, const rt::Texture::Ptr& icon) {
        // Just the middle page asks for a video icon, so no other page needs to be searched.
        const auto tile = curtPage().getMvUnitView();
        if (tile && tile->entry()->mv == key) tile->updateMvCover(icon);
    };
}

void GroupListSubMdt::showList() {
    const int count = int(_groups.size());
    // The group last entered wins while it still exists. With three groups left, an index of 4 is
    // out of range and the last unit's group is used instead.
    _pager->show(count, _lastGroup && *_lastGroup < count ? *_lastGroup : groupOfLastUnit());
    showUnits();

    std::vector<UnitGroup::Type> types;
    for (const UnitGroup& group : _groups)
        types.push_back(group.type);
    // A single group needs neither dots nor a bar to jump with.
    if (count > 1) _navi->resetNum(types);
    showDots(count > 1);
    finishWaiting();
    endProfile(profile, curtCourseId());
}

void GroupListSubMdt::updateGroupPage(Page& page, int index) {
    // Beyond either end there is no group; null hides the page, and the next line then asks for no
    // covers.
    page.updateData(_pager->has(index) ? &_groups[size_t(index)] : nullptr);
    if (page.visible() && _unitCovers) showCovers(page, index == _pager->centre());
}

void GroupListSubMdt::showCovers(Page& page, bool isMiddle) {
    page.updateCover(_unitCovers->get(QString::number(page.coverUnitId()), page.coverUnitId()));
    const auto tile = isMiddle ? page.getMvUnitView() : nullptr;
    if (!tile) return;
    const GroupEntry& video = *tile->entry();
    tile->updateMvCover(_videoIcons->get(video.mv, Value::list({video.mv, video.courseId, true})));
}

void GroupListSubMdt::showUnits(bool fadeinCover) {
    // Taken before the pop-in starts, so that the event at its end finds a lock to release.
    _lock = rt::TouchLock(mainView());
    curtPage().showUnitView(fadeinCover);
}

void GroupListSubMdt::refreshCurtPage() {
    // The flags must be new before the page is filled, as its buttons and the taps on its tiles go
    // by them. The other pages are left as they are.
    checkUnitStatus();
    updateGroupPage(curtPage(), _pager->centre());
    _lock.release();
}

// ---- The navigation bar

void GroupListSubMdt::setUpNavigateBar() {
    _navi = _view->getItem<NavigateBar>("navi");
    _navi->requireGestureToFail(_mainMdt.panGesture());
    _navi->on(NavigateBar::EVT_EXIT_NAVIGATE_BAR, _life, [this] { closeNavigateBar(); });
    _navi->on(NavigateBar::EVT_JUMP_TO_INDEX, _life,
              [this](const rt::Event& event) { jumpTo(event.data.toInt()); });
    _dotsTap.requireGestureToFail(_mainMdt.panGesture());
    _dotsTap.add(_view->getItem("pageIndexArea"), [this] { openNavigateBar(); });
}

void GroupListSubMdt::showDots(bool isShown) {
    const auto area = _view->getItem("pageIndexArea");
    _dots->setVisible(isShown);
    // The area is an item apart from the dots, so hiding them wouldn't stop it from taking taps.
    area->setTouchable(isShown);
    // Fitted again at each call, so that it follows the dots when their size changes.
    area->setPosition(_dots->x(), _dots->y());
    area->setWidth(_dots->width());
    area->setHeight(_dots->height());
}

void GroupListSubMdt::openNavigateBar() {
    if (_pager->isMoving()) return;
    _naviLock = rt::TouchLock(mainView());
    showDots(false);
    _navi->setCurtPageIndex(_pager->page());
    _navi->open(*_view, [this] { _naviLock.release(); });
}

void GroupListSubMdt::closeNavigateBar() {
    // Each move of the pager calls this, mostly with no bar open. Without the return it would take
    // a lock and run a closing animation for nothing.
    if (!_navi->parent()) return;
    _naviLock = rt::TouchLock(mainView());
    _navi->close([this] {
        showDots(true);
        _naviLock.release();
    });
}

void GroupListSubMdt::jumpTo(int index) {
    // Before the jump curtPage() is still the page that the pupil leaves.
    curtPage().hideUnitView();
    _pager->jumpTo(index);
    // The dots return when closeNavigateBar() has finished closing the bar.
    showDots(false);
    showUnits(true);
    closeNavigateBar();
    // A pupil who jumps knows where to go, and need not wait.
    _lock.release();
    // The releases stand last because showUnits() and closeNavigateBar() have just taken these
    // locks. The animations run on without them.
    _naviLock.release();
}

// ---- What the pupil does

void GroupListSubMdt::enterUnit(UnitView& tile) {
    // Brings the pupil back to this page when the list is next started.
    _lastGroup = _pager->page();
    _mainMdt.enterMdt(PackageListSubMdt::NAME, Value::list({tile.entry()->unit}));
}

void GroupListSubMdt::playVideo(UnitView& tile) {
    _videos->start(*tile.entry());
}

void GroupListSubMdt::downloadTile(UnitView& tile) {
    // A single tile shows its own progress, and the callback redraws the page with the new flags.
    // A group uses the panel over the whole screen instead.
    const ExerciseDownloads::Display display{&tile, [this] { refreshCurtPage(); }};
    const GroupEntry& entry = *tile.entry();
    if (entry.isMv())
        _mainMdt.downloads().beforeDownloadVideo(display, entry.mv, entry.courseId);
    else
        _mainMdt.downloads().beforedownloadUnitPacksRes(display, entry.unitId());
}

void GroupListSubMdt::downloadGroup(bool isUpdate) {
    const UnitGroup& group = _groups[size_t(_pager->page())];
    // This object is itself the display, through the three methods below.
    _mainMdt.downloads().beforeDownloadGroupPackRes({this}, group.unitIds(), group.videos(),
                                                    isUpdate);
}

void GroupListSubMdt::showDownloadUI() {
    _lock.release();
    curtPage().hideUnitView();
    mainView()->addChild(_downloadPanel);
}

void GroupListSubMdt::updateDownloadProgress(double progress, const QString& files) {
    _downloadPanel->setProgress(progress, files);
}

void GroupListSubMdt::closeDownloadUI() {
    _downloadPanel->removeFromParent();
    // New flags first, then the refill that draws from them, and last showUnits(), which puts back
    // the tiles that showDownloadUI() took away.
    checkUnitStatus();
    _pager->refill();
    showUnits();
}
