#pragma once

#include "runtime/base/Value.h"

#include <QString>

/// How the exercise player shows scores, for certain pupils and courses and for all others.
class ExerciseCfgVo : public rt::SharedObject {
public:
    static inline const QString KEY_SCORE_STYLE = "score_style";
    static inline const QString KEY_DEFAULT = "default";
    static inline const QString KEY_COURSE_IDS = "courseIds";
    static inline const QString KEY_USER_IDS = "passportIds";

    explicit ExerciseCfgVo(const rt::Value& cfg) { parseData(cfg); }
    void parseData(const rt::Value& cfg) { _styles = cfg[KEY_SCORE_STYLE]; }

    /// The first style that names the pupil or the course, else the default one. None when there
    /// are no styles.
    rt::Value getCurtScoreStyle(const QString& passportId, int courseId) const;

private:
    rt::Value _styles;
};
