/*
 * Works through a queue of tasks by hanging runNext() on the promise of each. _current is the
 * running task and also the sign that the queue is busy. Each step destroys the finished task
 * before it takes the next.
 */
#include "orvel/plugins/task/TaskManagerPlugin.h"

#include "orvel/events/OrvelEventNamesConst.h"
#include "orvel/plugins/event/EventEmitterPlugin.h"

namespace orvel {

void TaskManagerPlugin::doTask() {
    if (isInited() && !_current) runNext();
}

void TaskManagerPlugin::runNext() {
    endCurrent();
    if (_waiting.empty()) {
        onDoTaskComplete();
        return announce(TASK_EXCUTE_COMPLETE);
    }
    const auto fail = [this](const rt::Value& error) {
        endCurrent();
        // A failure drops the tasks that still wait, so none of them starts later.
        _waiting.clear();
        announce(TASK_EXCUTE_ERROR, error);
    };
    _current = _waiting.front();
    _waiting.pop_front();
    _current->runOn(mEntity, isActived())
        .then(
            _life, [this] { runNext(); }, fail)
        .caught(_life, fail);
}

void TaskManagerPlugin::endCurrent() {
    if (_current) std::exchange(_current, nullptr)->destory();
}

void TaskManagerPlugin::announce(const QString& event, const rt::Value& data) {
    if (mAppEventEmitterPlugin) mAppEventEmitterPlugin->emitEvent(event, data);
}

void TaskManagerPlugin::onActive() {
    BehaviorPlugin::onActive();
    if (_current) _current->active();
}

void TaskManagerPlugin::onDeactive() {
    if (_current) _current->deactive();
    BehaviorPlugin::onDeactive();
}

void TaskManagerPlugin::onDestroy() {
    endCurrent();
    _waiting.clear();
    BehaviorPlugin::onDestroy();
}

}  // namespace orvel
