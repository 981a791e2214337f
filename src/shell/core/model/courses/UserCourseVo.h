#pragma once

#include "shell/core/model/courses/CourseVo.h"

/// One place of the pupil's course shelf.
struct UserCourseVo : rt::SharedObject {
    using Ptr = std::shared_ptr<UserCourseVo>;

    CourseVo::Ptr courseVo;  // null when the catalogue lacks the course
    int position = 0;        // from 1 on
    int courseId = 0;
    QString courseName;
    bool isRecommend = false;

    bool isComingSoon() const { return !courseVo; }
};
