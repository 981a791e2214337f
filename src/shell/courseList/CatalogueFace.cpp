/*
 * Shows the catalogue in pages: the categories of one tab while _category is null, otherwise the
 * courses of that category. A tap changes this state and calls list(), which rebuilds _records and
 * gives the pager its page count. The pager's fill callback then cuts the slice of _records that
 * belongs to a page view. Covers come from two caches, and one that arrives late reaches the tiles
 * through showCover(). What the pupil may see, and in which order, is left to CatalogueFilter,
 * which runs again after she has joined a class.
 */
#include "shell/courseList/CatalogueFace.h"

#include "runtime/text/TextField.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/lists/Panels.h"

using rt::Value;
using Assets = AssetsConstant;

namespace {

const QString title = "请选择课本";
const QString nothingUnlocked = "当前班级没有专属课本!\n部分培训学校才有哦~";

template <class Queue>
CoverCache coversIn(const QString& group) {
    return CoverCache(std::make_shared<Queue>(group), {.group = group, .asksAgain = true});
}

}  // namespace

// The initialisers run in the order in which the header declares the members. _facade must stay
// ahead of _filter there, because pupil() reads it while the filter is still being built.
CatalogueFace::CatalogueFace(rt::Facade& facade, shellui::SUContainer& view)
    : _facade(facade),
      _view(view),
      _tabView(view.getItem<CourseTabView>("tab")),
      _filter(
          facade.proxy<LocalStorageProxy>()->getCourseList(),
          [&](int id) { return facade.proxy<CourseProxy>()->createCourseCategoryVo(id); }, pupil()),
      _courseCovers(coversIn<CourseCoverLoadQueue>(Assets::GROUP_COURSE_COVER)),
      _categoryCovers(coversIn<CategoryCoverLoadQueue>(Assets::GROUP_CATEGORY_COVER)),
      _pan(Pager::makePan(view.getItem("slideView"))),
      _pager(_pan, Pager::itemsOf(view, "page"), view.getItem<shellui::SUPageIndexBar>("pageIndex"),
             {}) {
    setUpPages();
    _tabView->requireGestureToFail(_pan);
    _tabView->onSelected = _life.bind([this](Tab tab) {
        // The tab is remembered, so that back() and the next show() return to it.
        _tab = tab;
        list();
    });
    view.getItem("btnBack")->on(rt::events::TRIGGERED, _life, [this] { back(); });
    // Categories and courses are both known by plain numbers, so a late cover for category 7 would
    // also fit a tile of course 7. Each cache therefore reaches the tiles only while its own kind
    // is listed.
    _courseCovers.onLoaded = [this](const QString& id, const rt::Texture::Ptr& cover) {
        if (_category) showCover(id, cover);
    };
    _categoryCovers.onLoaded = [this](const QString& id, const rt::Texture::Ptr& cover) {
        if (!_category) showCover(id, cover);
    };
    hide();
}

void CatalogueFace::forgetNewMarks() {
    if (_filter.hasNewMarks()) _facade.proxy<LocalStorageProxy>()->oldCourseState();
}

void CatalogueFace::setUpPages() {
    // The background goes into the slide view first and the tabs last, with the pages in between.
    // As children of the slide view they are shown and hidden with it, which is why setShown()
    // does not name them.
    const auto slideView = _view.getItem<rt::Sprite>("slideView");
    slideView->addChild(_view.getItem("bgArea"));
    for (const auto& page : _pager.views<CoursePageView>()) {
        slideView->addChild(page);
        page->requireGestureToFail(_pan);
        page->handlers = {
            .coverOf = [this](const CourseItem& tile) { return coverOf(tile); },
            .openCategory = [this](const CourseCategoryVo::Ptr& chosen) { openCategory(chosen); },
            .selectCourse =
                [this](int courseId) {
                    _highlightedCourseId = courseId;
                    // Refilling takes the highlight off the old tile as well as putting it on the
                    // new one.
                    _pager.refill();
                },
            .addCourse = [this](int courseId) { addCourse(courseId); },
            .joinClass = [this] { joinClass(); }};
    }
    slideView->addChild(_tabView);
    _pager.fill = [this](const Pager::View& view, int page) {
        fill(static_cast<CoursePageView&>(*view), page);
    };
}

void CatalogueFace::show() {
    // This has to come before list(): it makes "noCourses" visible too, and list() then corrects
    // that by the records.
    setShown(true);
    list();
}

void CatalogueFace::hide() {
    // Without this the next show() would open inside the old category instead of on the categories
    // of the tab.
    _category.reset();
    _pager.hide();
    setShown(false);
}

void CatalogueFace::setShown(bool isShown) {
    for (const char* part : {"slideView", "txtTitle", "btnBack", "txtName", "toolbar", "noCourses"})
        _view.getItem(part)->setVisible(isShown);
}

// ---- The list

CatalogueFilter::Pupil CatalogueFace::pupil() const {
    // Gathered anew on each call, since the shelf and the classes change while the face exists.
    // Without a class at school classCourseId stays 0, and the sorting then skips that comparison.
    CatalogueFilter::Pupil pupil{.shelf = _facade.proxy<CourseProxy>()->userCourseIds()};
    const auto classes = _facade.proxy<ClassesProxy>();
    for (const ClassesVo::Ptr& joined : classes->classList())
        pupil.schoolCodes += joined->schoolCode;
    if (const ClassesVo::Ptr atSchool = classes->publicClass())
        pupil.classCourseId = atSchool->courseId();
    if (const User::Ptr user = _facade.proxy<DBProxy>()->currentUser()) {
        pupil.province = user->province;
        pupil.city = user->city;
    }
    return pupil;
}

bool CatalogueFace::mayJoinClass() const {
    const auto classes = _facade.proxy<ClassesProxy>();
    return _facade.proxy<DBProxy>()->isPupilCurrent() &&
           (classes->canJoinPublicClass() || classes->canJoinPrivateClass());
}

std::vector<CourseItem::Record> CatalogueFace::records() const {
    std::vector<CourseItem::Record> records;
    if (_category)
        std::ranges::copy(_filter.coursesOf(*_category), std::back_inserter(records));
    else
        std::ranges::copy(_filter.categoriesOf(_tab), std::back_inserter(records));
    // The offer to join a class comes last, and only if something is hidden here and a class could
    // still be joined. It counts as a record, so a list with nothing else in it does not show
    // "noCourses".
    const bool hidesAny = _category ? _filter.hidesAnyOf(*_category) : _filter.hidesAnyOf(_tab);
    if (hidesAny && mayJoinClass()) records.emplace_back(std::make_shared<MockVo>());
    return records;
}

void CatalogueFace::list(int page) {
    _view.getItem<rt::TextField>("txtTitle")->setText(_category ? _category->name : title);
    _tabView->setVisible(!_category);
    for (const Tab tab : CatalogueFilter::TABS)
        _tabView->setNewTip(tab, _filter.needNewTip(tab));

    // The records must be replaced before the pager is shown, because fill() reads them.
    _records = records();
    _view.getItem("noCourses")->setVisible(_records.empty());
    const int pageSize = _pager.middle<CoursePageView>()->courseNum();
    // Rounds up to whole pages: 17 records at 8 a page give (17 + 7) / 8 = 3. No records would
    // give 0, which is raised to one empty page.
    _pager.show(std::max(1, (int(_records.size()) + pageSize - 1) / pageSize), page);
}

void CatalogueFace::fill(CoursePageView& view, int page) const {
    // Page 2 with 8 tiles begins at record 16. A page the pager does not have begins at the end of
    // the records, so its span is empty and its tiles are taken away.
    const size_t first = _pager.has(page) ? size_t(page * view.courseNum()) : _records.size();
    view.refreshData(std::span(_records).subspan(first),
                     {_facade.proxy<CourseProxy>()->userCourseIds(), _highlightedCourseId});
}

rt::Texture::Ptr CatalogueFace::coverOf(const CourseItem& tile) {
    CoverCache& covers = tile.course() ? _courseCovers : _categoryCovers;
    return covers.get(QString::number(tile.getCoverId()), Value::list({tile.getCoverId()}));
}

void CatalogueFace::showCover(const QString& id, const rt::Texture::Ptr& cover) {
    for (const auto& page : _pager.views<CoursePageView>())
        page->updateItemCover(cover, id.toInt());
}

// ---- What the pupil does

void CatalogueFace::openCategory(const CourseCategoryVo::Ptr& category) {
    Panels::playClick();
    // The exchange yields the category opened before. Opening 5 again after going back keeps its
    // covers, while opening 6 drops them.
    if (std::exchange(_lastCategoryId, category->id) != category->id) _courseCovers.clear();
    // Has to be read before list() moves the pager to page 0; back() returns to it.
    _categoryPage = _pager.page();
    _category = category;
    list();
}

void CatalogueFace::back() {
    Panels::playClick();
    // From the courses it goes back to the categories, and from the categories out of the
    // catalogue.
    if (!_category) return leave();
    _category.reset();
    list(_categoryPage);
}

void CatalogueFace::leave() {
    hide();
    onLeft();
}

void CatalogueFace::addCourse(int courseId) {
    if (!Panels::checkNetwork()) return;
    leave();
    _facade.proxy<CourseProxy>()->addCourse(courseId);
}

void CatalogueFace::joinClass() {
    if (!Panels::checkNetwork()) return;
    Panels::askToJoinClass(_life.bind([this] { classJoined(); }));
}

void CatalogueFace::classJoined() {
    // pupil() is read again here to take in the new class. When no category has gained a course
    // she is told so, and the list is still rebuilt, as the offer to join may no longer apply.
    if (!_filter.filterAgain(pupil())) Panels::tell(nothingUnlocked);
    list();
    Panels::closeWaiting();
}
