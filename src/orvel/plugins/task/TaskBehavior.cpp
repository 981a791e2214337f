/*
 * Ties one piece of work to a promise: runOn() attaches and starts it, and doTaskComplete() or
 * doTaskError() settles it, possibly before runOn() returns.
 */
#include "orvel/plugins/task/TaskBehavior.h"

namespace orvel {

objutil::Promise TaskBehavior::runOn(OrvelEntity* entity, bool isActive, const rt::Value& input) {
    try {
        setEntity(entity);
        init();
        if (isActive) active();
        doTask(input);
    } catch (const std::exception& error) {
        _outcome.reject(std::make_shared<objutil::ThrownError>(error));
    }
    return promise();
}

void TaskBehavior::doTask(const rt::Value& input) {
    // The flag is set only once the task is inited, and a repeated call leaves data untouched.
    if (!isInited() || std::exchange(_isRunning, true)) return;
    data = input;
    onDoTask();
}

void TaskBehavior::doTaskComplete(const rt::Value& result) {
    if (!isInited()) return;
    _isRunning = false;
    // With input A and a null result, the promise resolves with A.
    _outcome.resolve(result.toFlag() ? result : data);
}

void TaskBehavior::doTaskError(const rt::Value& error) {
    if (!isInited()) return;
    _isRunning = false;
    _outcome.reject(error);
}

void TaskBehavior::onDestroy() {
    data = nullptr;
    BehaviorPlugin::onDestroy();
}

}  // namespace orvel
