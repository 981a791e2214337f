#pragma once

#include "shell/core/model/courses/CourseProxy.h"
#include "shell/lobby/CourseCoverItem.h"
#include "shell/utils/ButtonBehaviorDelegate.h"

#include <array>

/// The band of courses at the lower edge of the lobby. It only tells what the pupil touches; the
/// lobby fills it and acts.
class SelectCourseView : public shellui::SUContainer {
public:
    using Ptr = std::shared_ptr<SelectCourseView>;

    // Events; none bubbles. Those about a course have it as their data.
    static inline const QString EVT_EXIT = "EVT_EXIT";
    static inline const QString EVT_ENTER_CHANGE_COURSE = "EVT_ENTER_CHANGE_COURSE";
    static inline const QString EVT_ENTER_COURSE = "EVT_ENTER_COURSE";
    static inline const QString EVT_ADD_RECOMMEND_COURSE = "EVT_ADD_RECOMMEND_COURSE";
    static constexpr int BASE_SCREEN_WIDTH = 1024;

    void onCreateComplete() override;

    /// Shows the first six.
    void updateData(const CourseProxy::UserCourses& data,
                    const CourseProxy::Covers& coverTexturesMap = {});
    void updateCover(const CourseProxy::Covers& coverTexturesMap);

    int baseH() const { return _baseH; }
    const rt::Button::Ptr& btnConfig() const { return _btnConfig; }

private:
    void createBand();
    void createItem(const CourseCoverItem::Ptr& item);
    /// They stand between the books, where there is room.
    void placeToys(int courses, int gap);

    std::array<CourseCoverItem::Ptr, CourseProxy::SLOT_NUM> _items;
    std::array<rt::DisplayObject::Ptr, 4> _toys;
    rt::Button::Ptr _btnConfig;
    int _baseH = 0;
    int _courseW = 0;
    ButtonBehaviorDelegate _buttons;
};
