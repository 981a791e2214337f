#pragma once

#include "shell/core/model/courses/CourseProxy.h"
#include "shell/courseList/SelectedCourseItem.h"

/// "My courses": the six slots of the shelf and the button that leaves.
class SelectedCourseListView : public shellui::SUContainer {
public:
    using Slot = SelectedCourseItem::Ptr;

    void onCreateComplete() override;

    void updateData(const CourseProxy::UserCourses& shelf, const CourseProxy::Covers& covers);
    void updateCovers(const CourseProxy::Covers& covers);
    /// Null selects none.
    void selectedItem(const Slot& slot);

    /// Only that slot takes touches, and there is no way out.
    void lockToLoading(const Slot& slot);
    void unlockFromLoading();

    rt::DisplayObject::Ptr btnOk() const { return getItem("btnOk"); }

private:
    std::vector<Slot> _slots;
};
