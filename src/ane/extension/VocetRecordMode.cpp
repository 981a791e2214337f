/*
 * Builds the settings that end a take and puts them into words.
 */
#include "ane/extension/VocetRecordMode.h"

VocetRecordMode::VocetRecordMode(int mode, int duration, int gap, int wait, int vadType)
    : vad_type(vadType), mode(mode), duration(duration), gap(gap), wait(wait) {
    if (vadType < 0 || vadType > VANTU_RECORD_MODE_VAD_TYPE_COUNT)
        vad_type = VANTU_RECORD_MODE_VAD_TYPE_DEFAULT;
}

// The defaults give "VAD 10000/2000/2000/-1"; a fixed mode names only its duration, as in "FIXED
// 5000".
QString VocetRecordMode::toString() const {
    if (isFixed()) return QString("FIXED %1").arg(duration);
    return QString("VAD %1/%2/%3/%4").arg(duration).arg(gap).arg(wait).arg(vad_type);
}
