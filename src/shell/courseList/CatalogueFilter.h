#pragma once

#include "shell/core/model/courses/CourseCategoryVo.h"

#include <array>
#include <functional>
#include <map>

/// The catalogue by tabs and categories, and what one pupil sees of it, in her order.
class CatalogueFilter {
public:
    using Courses = std::vector<CourseVo::Ptr>;
    using Categories = std::vector<CourseCategoryVo::Ptr>;

    enum class Tab { Base, Expand, Velmar };
    static constexpr std::array TABS{Tab::Base, Tab::Expand, Tab::Velmar};

    struct Pupil {
        std::vector<int> shelf = {};
        QStringList schoolCodes = {};
        /// Of her class at school.
        int classCourseId = 0;
        QString province = {};
        QString city = {};
    };

    /// The records of the categories are borrowed, and emptied again in the end.
    using Pool = std::function<CourseCategoryVo::Ptr(int categoryId)>;
    CatalogueFilter(const Courses& courses, const Pool& pool, const Pupil& pupil);
    CatalogueFilter(const CatalogueFilter&) = delete;
    ~CatalogueFilter();

    /// After she has joined a class. What she did not see before is marked; false without any.
    bool filterAgain(const Pupil& pupil);
    /// Whether anything was marked as new, also among what she does not see.
    bool hasNewMarks() const;

    const Categories& categoriesOf(Tab tab) const { return _tabs[size_t(tab)].visible; }
    const Courses& coursesOf(const CourseCategoryVo& category) const;
    bool hidesAnyOf(Tab tab) const;
    bool hidesAnyOf(const CourseCategoryVo& category) const;
    bool needNewTip(Tab tab) const;

private:
    bool filter(CourseCategoryVo& category, const Pupil& pupil);

    struct Lists {
        Categories all;
        Categories visible;
    };
    std::array<Lists, TABS.size()> _tabs;
    std::map<int, CourseCategoryVo::Ptr> _categories;
    std::map<int, Courses> _visibleCourses;  // by category
};
