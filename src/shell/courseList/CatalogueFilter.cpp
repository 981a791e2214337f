/*
 * Sorts the catalogue into tabs and categories once, then works out what one pupil sees of it. The
 * constructor fills the full lists and calls filterAgain(), which can be repeated with new data
 * about the pupil. Each run derives the visible courses of a category from its full list, and the
 * visible categories of a tab from those courses. The previous result is kept until it has been
 * compared, so that newly visible courses can be marked.
 */
#include "shell/courseList/CatalogueFilter.h"

#include <algorithm>

namespace {

using Tab = CatalogueFilter::Tab;
using Pupil = CatalogueFilter::Pupil;

template <class Range, class Item>
bool contains(const Range& range, const Item& item) {
    return std::ranges::find(range, item) != range.end();
}

// Any type other than "A" or "B", an empty one included, falls to the base tab.
Tab tabOf(const CourseVo& course) {
    if (course.categoryType == "A") return Tab::Velmar;
    return course.categoryType == "B" ? Tab::Expand : Tab::Base;
}

// A course limited to schools is seen if it is already on her shelf or if one of her school codes
// admits it.
bool isVisible(const CourseVo& course, const Pupil& pupil) {
    const auto isHers = [&](const QString& school) { return course.validateBySchool(school); };
    return !course.isSchoolLimit() || contains(pupil.shelf, course.courseId) ||
           std::ranges::any_of(pupil.schoolCodes, isHers);
}

template <class Item>
void sort(std::vector<std::shared_ptr<Item>>& items, const Pupil& pupil) {
    // Each comparison counts only when those before it are level: class course, region, newness,
    // position. Items level in all of them keep their incoming order, as the sort is stable.
    std::ranges::stable_sort(items, [&](const auto& left, const auto& right) {
        int order = 0;
        if (pupil.classCourseId > 0)
            order = left->compareClassCourseId(*right, pupil.classCourseId);
        if (!order) order = left->compareLocation(*right, pupil.province, pupil.city);
        if (!order) order = left->compareIsNew(*right);
        if (!order) order = left->comparePosition(*right);
        return order < 0;
    });
}

/// Her class and her region count on the base tab only.
Pupil asSeenBy(Tab tab, const Pupil& pupil) {
    // Naming just the first two fields leaves classCourseId at 0 and the region empty, so the
    // class is not compared on the other tabs.
    return tab == Tab::Base ? pupil : Pupil{pupil.shelf, pupil.schoolCodes};
}

}  // namespace

CatalogueFilter::CatalogueFilter(const Courses& courses, const Pool& pool, const Pupil& pupil) {
    for (const CourseVo::Ptr& course : courses) {
        // A reference into the map, so that the record taken from the pool is stored by assigning
        // to it. The first course of a category settles its name, position and tab.
        CourseCategoryVo::Ptr& category = _categories[course->categoryId];
        if (!category) {
            category = pool(course->categoryId);
            category->id = course->categoryId;
            category->name = course->categoryName;
            category->position = course->categoryPosition;
            _tabs[size_t(tabOf(*course))].all.push_back(category);
        }
        category->addCourseVo(course);
        if (course->isNew) category->isNew = true;
    }
    filterAgain(pupil);
}

CatalogueFilter::~CatalogueFilter() {
    for (const auto& [id, category] : _categories)
        category->dispose();
}

bool CatalogueFilter::filterAgain(const Pupil& pupil) {
    bool hasFoundNew = false;
    for (const Tab tab : TABS) {
        const Pupil seen = asSeenBy(tab, pupil);
        auto& [all, visible] = _tabs[size_t(tab)];
        visible.clear();
        for (const CourseCategoryVo::Ptr& category : all) {
            // The |= calls filter() for every category, even after one has reported something new.
            // It must also run before coursesOf(), which needs its entry.
            hasFoundNew |= filter(*category, seen);
            if (!coursesOf(*category).empty()) visible.push_back(category);
        }
        sort(visible, seen);
    }
    return hasFoundNew;
}

bool CatalogueFilter::filter(CourseCategoryVo& category, const Pupil& pupil) {
    Courses visible = category.getCourseVoList();
    std::erase_if(visible, [&](const CourseVo::Ptr& course) { return !isVisible(*course, pupil); });
    sort(visible, pupil);

    // Has to be asked before the next line, where operator[] creates the entry.
    const bool isFirstRun = !_visibleCourses.contains(category.id);
    const Courses before = std::exchange(_visibleCourses[category.id], visible);
    // The first run has nothing to compare with and marks nothing. Later the list must have grown:
    // from 3 courses to 5, the two that were not there before are marked, along with their
    // category.
    if (isFirstRun || visible.size() <= before.size()) return false;
    category.isNewShow = true;
    for (const CourseVo::Ptr& course : visible)
        if (!contains(before, course)) course->isNewShow = true;
    return true;
}

bool CatalogueFilter::hasNewMarks() const {
    return std::ranges::any_of(_categories,
                               [](const auto& entry) { return entry.second->needNewTip(); });
}

const CatalogueFilter::Courses& CatalogueFilter::coursesOf(const CourseCategoryVo& category) const {
    // Throws for an unknown category. Those of this filter have their entry since the constructor,
    // even when it is empty.
    return _visibleCourses.at(category.id);
}

bool CatalogueFilter::hidesAnyOf(Tab tab) const {
    // Comparing sizes is enough, because the visible list is drawn from the full one.
    return _tabs[size_t(tab)].all.size() > categoriesOf(tab).size();
}

bool CatalogueFilter::hidesAnyOf(const CourseCategoryVo& category) const {
    return category.getCourseVoList().size() > coursesOf(category).size();
}

bool CatalogueFilter::needNewTip(Tab tab) const {
    return std::ranges::any_of(categoriesOf(tab), &CourseCategoryVo::needNewTip);
}
