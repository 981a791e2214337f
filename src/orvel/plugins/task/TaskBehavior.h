#pragma once

#include "objutil/Promise.h"
#include "orvel/plugins/behavior/BehaviorPlugin.h"

namespace orvel {

/// One piece of work that takes a while, for one run.
class TaskBehavior : public BehaviorPlugin {
public:
    using Ptr = std::shared_ptr<TaskBehavior>;

    /// Joins the entity without becoming a plugin of it, and begins. What it throws meanwhile is
    /// its failure.
    objutil::Promise runOn(OrvelEntity* entity, bool isActive, const rt::Value& input = nullptr);

    /// Ignored before init() and during a run.
    void doTask(const rt::Value& input = nullptr);
    /// Without a result, or with a false one, the promise gets the input.
    void doTaskComplete(const rt::Value& result = nullptr);
    void doTaskError(const rt::Value& error = nullptr);
    const objutil::Promise& promise() const { return _outcome.promise; }

    /// The input of the run.
    rt::Value data = nullptr;

protected:
    /// Ends, now or later, in doTaskComplete() or doTaskError().
    virtual void onDoTask() = 0;
    void onDestroy() override;

private:
    objutil::Deferred _outcome = objutil::Promise::deferred();
    bool _isRunning = false;
};

}  // namespace orvel
