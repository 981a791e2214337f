#pragma once

#include <QString>

/// How far the first steps of a pupil have come, as the keychain remembers it.
struct GuidanceConst {
    /// The key is this and the pupil's passport id.
    static inline const QString KEY_GUIDANCE_PREFIX = "guidance_";

    static inline const QString STATUS_NO = "STATUS_NO";  // when nothing is stored
    static inline const QString STATUS_NEW = "STATUS_NEW";
    static inline const QString STATUS_JOIN_CLASS_START = "STATUS_JOIN_CLASS_START";
    static inline const QString STATUS_JOIN_CLASS_END = "STATUS_JOIN_CLASS_END";
    static inline const QString STATUS_ALL_COMPLETE = "STATUS_ALL_COMPLETE";

    /// Also the notification that starts the step.
    static inline const QString STEP_JOIN_CLASS = "STEP_JOIN_CLASS";
    static inline const QString STEP_NULL = "STEP_NULL";
};
