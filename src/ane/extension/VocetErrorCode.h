/*
 * Numbers the results of the speech operations: 0 for success, a negative value for each failure.
 */
#pragma once

/// What the operations of the speech extension answer and finish with.
struct VocetErrorCode {
    // Unscoped and based on int, so a code can be returned, compared and tested as a plain number.
    enum : int {
        NO_ERROR = 0,
        OUT_OF_MEMORY = -1,
        NULL_SAS = -2,
        NOT_PREPARED = -3,
        ALREADY_PREPARED = -4,
        INVALID_ARGUMENT = -5,
        INVALID_TRACK_INDEX = -6,
        INVALID_TRACK_COUNT = -7,
        INVALID_SENTENCE = -8,
        INVALID_MODE = -9,
        NULL_OUT_POINTER = -10,
        TRACK_IN_USE = -11,
        AUDIO_DEVICE_UNAVAILABLE = -12,
        AUDIO_IN_USE = -13,
        AUDIO_NOT_ACTIVE = -14,
        AUDIO_IN_STOPPING = -15,
        POSTER_NETWORK_ERROR = -16,
        // Also stands for an upload answered with 200 whose body lacks the addresses.
        POSTER_REQUEST_ERROR = -17,
        POSTER_SERVER_ERROR = -18,
        POSTER_CANCELLED = -19,
        RECORD_CANCELLED = -20,
        TRACK_NOT_RECORDED = -21,
        INVALID_UPLOAD_PARAMS = -65534,
        INTERNAL_ERROR = -65535,
    };
};
