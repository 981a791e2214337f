/*
 * Holds the categories, keys and targets of log entries and declares the proxy that sends them to
 * the host. Callers pass optional data, to which the proxy adds the keys that tell the kinds of
 * entry apart.
 */
#pragma once

#include "clientlib/subapp/IPlatformProxy.h"

namespace praxo {

struct LogConst {
    // The category is passed to logstash beside the data; the keys below name fields inside it.
    static inline const QString CATEGORY_INFO_LOG = "info_log";
    static inline const QString CATEGORY_ERROR_LOG = "error_log";
    static inline const QString KEY_STEP = "step";
    static inline const QString KEY_INFO_TYPE = "info_type";
    static inline const QString KEY_ERROR_STACK = "error_stack";
    static inline const QString KEY_ERROR_MESSAGE = "error_message";
    static inline const QString KEY_ERROR_TARGET = "error_target";
    static inline const QString KEY_ERROR_TYPE = "error_type";
    static inline const QString TARGET_GET_TRY_AGAIN_IMAGE_ERROR = "get_try_again_image_error";
    static inline const QString TARGET_GET_SOUND_ASSET_ERROR = "get_sound_asset_error";
    static inline const QString TARGET_GET_ASSET_ERROR = "get_asset_error";
};

/// Writes the steps of a run and its errors into the host's log.
class LearningsLogStashProxy {
public:
    explicit LearningsLogStashProxy(IPlatformProxy& platform) : _platform(platform) {}

    void updateExerciseStep(const QString& step, rt::Value data = {}) const;
    void logError(const QString& target, rt::Value data = {}) const;
    /// An error that was caught.
    void logError(const QString& target, const std::exception& error) const;

private:
    // Only a reference is held, so the platform must outlive this object.
    IPlatformProxy& _platform;
};

}  // namespace praxo
