#pragma once

#include "runtime/facade/Facade.h"
#include "shell/courseList/CoursePageView.h"
#include "shell/courseList/CourseTabView.h"
#include "shell/lists/CoverCache.h"
#include "shell/lists/Pager.h"

/// The face of the course manager on which the pupil picks a course: the categories of a tab, or
/// the courses of one category.
class CatalogueFace {
public:
    CatalogueFace(rt::Facade& facade, shellui::SUContainer& view);

    /// She has gone back or added a course, and the face is hidden.
    std::function<void()> onLeft;

    /// On the first page of the tab that was shown last.
    void show();
    void hide();
    /// What is new now is so no longer when the screen next opens.
    void forgetNewMarks();

private:
    using Tab = CatalogueFilter::Tab;

    void setUpPages();
    void setShown(bool isShown);
    CatalogueFilter::Pupil pupil() const;
    bool mayJoinClass() const;
    std::vector<CourseItem::Record> records() const;
    void list(int page = 0);
    void fill(CoursePageView& view, int page) const;
    rt::Texture::Ptr coverOf(const CourseItem& tile);
    void showCover(const QString& id, const rt::Texture::Ptr& cover);

    void openCategory(const CourseCategoryVo::Ptr& category);
    void back();
    void leave();
    void addCourse(int courseId);
    void joinClass();
    void classJoined();

    rt::Facade& _facade;
    shellui::SUContainer& _view;
    std::shared_ptr<CourseTabView> _tabView;
    CatalogueFilter _filter;
    CoverCache _courseCovers;
    CoverCache _categoryCovers;
    Pager::Pan _pan;
    Pager _pager;

    Tab _tab = Tab::Base;
    CourseCategoryVo::Ptr _category;  // null while the categories are listed
    int _lastCategoryId = -1;         // whose covers are loaded
    int _categoryPage = 0;            // to come back to
    int _highlightedCourseId = 0;
    std::vector<CourseItem::Record> _records;
    rt::Lifetime _life;
};
