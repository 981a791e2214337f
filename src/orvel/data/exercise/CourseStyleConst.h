/*
 * Holds the course styles as lower-case texts, in the form that CourseVO::courseStyle takes when
 * CourseParser copies "course_style_id" unchanged.
 */
#pragma once

#include <QString>

namespace orvel {

/// Also the names of the themes' folders.
struct CourseStyleConst {
    static inline const QString KJ_TOTS = "kj_tots";
    static inline const QString KJ_KIDS = "kj_kids";
    static inline const QString KJ_TEENS = "kj_teens";
    static inline const QString LB_TOTS = "lb_tots";
    static inline const QString LB_KIDS = "lb_kids";
    static inline const QString LB_TEENS = "lb_teens";
    static inline const QString NONE = "none";
};

}  // namespace orvel
