#pragma once

#include <QString>

/// What ends a take. A FIXED one lasts `duration`. A VAD one ends after `wait` without speech,
/// after `gap` of silence behind speech, or at `duration`. All are milliseconds.
struct VocetRecordMode {
    static constexpr int VANTU_SAS_RECORD_MODE_VAD = 0;
    static constexpr int VANTU_SAS_RECORD_MODE_FIXED = 1;

    static constexpr int VANTU_RECORD_MODE_VAD_TYPE_DEFAULT = -1;
    static constexpr int VANTU_RECORD_MODE_VAD_TYPE_VOLUME = 0;
    static constexpr int VANTU_RECORD_MODE_VAD_TYPE_ZCR = 1;
    static constexpr int VANTU_RECORD_MODE_VAD_TYPE_FRAME_WINDOW = 2;
    static constexpr int VANTU_RECORD_MODE_VAD_TYPE_COUNT = 3;

    explicit VocetRecordMode(int mode = VANTU_SAS_RECORD_MODE_VAD, int duration = 10000,
                             int gap = 2000, int wait = 2000,
                             int vadType = VANTU_RECORD_MODE_VAD_TYPE_DEFAULT);

    bool isFixed() const { return mode == VANTU_SAS_RECORD_MODE_FIXED; }
    QString toString() const;

    int vad_type;
    int mode;
    int duration;
    int gap;
    int wait;
};
