/*
 * Keeps the ids, flags and take count of one track and writes them out as an object under the same
 * names.
 */
#pragma once

#include "runtime/base/Value.h"

namespace praxo::speech {

/// What the recorder is told about a track.
struct RAMetaDataVo {
    int exercise_id = 0;
    int question_id = 0;
    int component_id = 0;
    bool hasPlayback = false;
    bool finishRecordByUser = false;
    int recordCount = 0;
    bool hasPlaySample = false;

    // Playback and the pupil's own finish belong to a single take and start afresh, while the ids
    // and hasPlaySample stay and the count runs on from take to take.
    void startRecord() {
        ++recordCount;
        finishRecordByUser = hasPlayback = false;
    }
    rt::Value toJson() const {
        return rt::Value::object({{"exercise_id", exercise_id},
                                  {"question_id", question_id},
                                  {"component_id", component_id},
                                  {"hasPlayback", hasPlayback},
                                  {"finishRecordByUser", finishRecordByUser},
                                  {"recordCount", recordCount},
                                  {"hasPlaySample", hasPlaySample}});
    }
};

}  // namespace praxo::speech
