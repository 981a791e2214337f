#pragma once

#include "shell/courseList/CourseItem.h"
#include "shell/lists/WaitingTaps.h"

#include <span>

/// One page of the catalogue, with two rows of tiles.
class CoursePageView : public shellui::SUContainer {
public:
    struct Handlers {
        /// Null as long as it is not loaded.
        std::function<rt::Texture::Ptr(const CourseItem&)> coverOf;
        std::function<void(const CourseCategoryVo::Ptr&)> openCategory;
        std::function<void(int courseId)> selectCourse;
        std::function<void(int courseId)> addCourse;
        std::function<void()> joinClass;
    };
    Handlers handlers;

    void onCreateComplete() override;
    void dispose() override;

    int courseNum() const { return int(_tiles.size()); }
    /// Shows as many of the records as it has tiles.
    void refreshData(std::span<const CourseItem::Record> records, const CourseItem::Marks& marks);
    void updateItemCover(const rt::Texture::Ptr& texture, int id);
    void requireGestureToFail(const rt::Gesture::Ptr& pan) { _taps.requireGestureToFail(pan); }

private:
    void listenTo(const CourseItem& tile);

    std::vector<CourseItem::Ptr> _tiles;
    WaitingTaps _taps;
};
