#pragma once

#include "shell/core/model/courses/CourseProxy.h"
#include "shell/errorBank/component/ErrorCourseItem.h"

class ButtonBehaviorDelegate;

/// The first six courses of the history, side by side in the middle of the bar.
class ErrorCourseBar : public shellui::SUContainer {
public:
    static constexpr int SIZE = 6;
    /// A narrower screen places the tiles as this one does.
    static constexpr int BASE_SCREEN_WIDTH = 1024;
    /// Data: the ErrorCourseItem.
    static inline const QString EVT_CLICK_COURSE = "EVT_CLICK_COURSE";

    void onCreateComplete() override;
    void addBtnBehavior(ButtonBehaviorDelegate& behavior);
    void removeBtnBehavior(ButtonBehaviorDelegate& behavior);

    void updateData(const std::vector<rt::Value>& courses, int highlighted = 0);
    void updateCovers(const CourseProxy::Covers& covers);
    void setHighLight(int index);
    int indexOf(const ErrorCourseItem::Ptr& tile) const { return int(_items.indexOf(tile)); }
    rt::Value getCurtCourseData() const;

    void dispose() override;

private:
    QList<ErrorCourseItem::Ptr> _items;
    int _curtIndex = 0;
    rt::Lifetime _life;
};
