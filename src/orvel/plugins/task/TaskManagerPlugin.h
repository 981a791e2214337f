#pragma once

#include "orvel/plugins/task/TaskBehavior.h"

#include <deque>
#include <vector>

namespace orvel {

/// Runs tasks one after another and destroys each at its end. Emits "taskExcuteComplete" after the
/// last, or "taskExcuteError" for the first that fails and for whatever is thrown on the way.
class TaskManagerPlugin : public BehaviorPlugin {
public:
    explicit TaskManagerPlugin(const std::vector<TaskBehavior::Ptr>& tasks = {})
        : _waiting(tasks.begin(), tasks.end()) {}

    /// Ignored before init() and while a task runs. Without tasks it completes at once.
    void doTask();

protected:
    /// After the last task, before that is announced.
    virtual void onDoTaskComplete() {}

    void onActive() override;
    void onDeactive() override;
    void onDestroy() override;

private:
    void runNext();
    void endCurrent();
    void announce(const QString& event, const rt::Value& data = nullptr);

    std::deque<TaskBehavior::Ptr> _waiting;
    TaskBehavior::Ptr _current;
};

}  // namespace orvel
