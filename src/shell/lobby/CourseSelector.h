#pragma once

#include "runtime/display/Tween.h"
#include "shell/core/view/UIBaseMdt.h"
#include "shell/lobby/SelectCourseView.h"

/// Slides the course selector in and out, and fills it with the pupil's shelf.
class CourseSelector {
public:
    /// The screen takes no touches while the selector moves.
    CourseSelector(UIBaseMdt& screen, SelectCourseView::Ptr view,
                   std::shared_ptr<CourseProxy> courses);
    ~CourseSelector() { stopSlide(); }

    void open();
    void exit();
    /// At once.
    void close();
    bool isOpen() const { return _view->visible(); }

    /// The shelf or its recommendations changed.
    void refresh();
    void updateCovers();

private:
    void slideTo(double y, const std::function<void()>& then);
    void stopSlide();
    void hide();
    void fill();

    UIBaseMdt& _screen;
    SelectCourseView::Ptr _view;
    std::shared_ptr<CourseProxy> _courses;
    std::shared_ptr<rt::Tween> _slide;
    rt::Lifetime _life;
};
