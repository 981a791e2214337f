/*
 * Names the logged events as string constants: upload, assessment with upload, playback, recording
 * and playback of a range come as pairs of a start and a finish, and an error stands by itself.
 */
#pragma once

#include <QString>

namespace praxo::speech {

/// The events of the log records of the category "vocet".
struct VocetLogConst {
    static inline const QString UPLOAD_START = "upload_start";
    static inline const QString UPLOAD_FINISH = "upload_finish";
    static inline const QString ASSESS_AND_UPLOAD_START = "assess_and_upload_start";
    static inline const QString ASSESS_AND_UPLOAD_FINISH = "assess_and_upload_finish";
    static inline const QString PLAYBACK_START = "playback_start";
    static inline const QString PLAYBACK_FINISH = "playback_finish";
    static inline const QString RECORD_START = "record_start";
    static inline const QString RECORD_FINISH = "record_finish";
    static inline const QString PLAYBACK_RANGE_START = "playback_range_start";
    static inline const QString PLAYBACK_RANGE_FINISH = "playback_range_finish";
    // The value leaves out the prefix of the constant's name, so a search of the records needs
    // "error".
    static inline const QString VOCET_ERROR = "error";
};

}  // namespace praxo::speech
