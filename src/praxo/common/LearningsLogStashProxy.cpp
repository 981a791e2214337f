/*
 * Completes log entries with their fixed keys and hands them to the platform, steps and errors
 * under separate categories.
 */
#include "praxo/common/LearningsLogStashProxy.h"

namespace praxo {

void LearningsLogStashProxy::updateExerciseStep(const QString& step, rt::Value data) const {
    data.set(LogConst::KEY_INFO_TYPE, "do_exercise");
    data.set(LogConst::KEY_STEP, step);
    _platform.logstash(LogConst::CATEGORY_INFO_LOG, data);
}

void LearningsLogStashProxy::logError(const QString& target, rt::Value data) const {
    data.set(LogConst::KEY_ERROR_TARGET, target);
    data.set(LogConst::KEY_ERROR_TYPE, "praxo_error");
    _platform.logstash(LogConst::CATEGORY_ERROR_LOG, data);
}

// Fills the message and the stack with the same what() text, because a std::exception carries no
// stack, then goes through the other overload.
void LearningsLogStashProxy::logError(const QString& target, const std::exception& error) const {
    logError(target, rt::Value::object({{LogConst::KEY_ERROR_MESSAGE, error.what()},
                                        {LogConst::KEY_ERROR_STACK, error.what()}}));
}

}  // namespace praxo
