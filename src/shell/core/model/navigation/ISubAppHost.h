#pragma once

#include <QString>

#include <functional>

/// The mediator that runs the exercise player and the scene engine.
class ISubAppHost {
public:
    static inline const QString NAME = "SubAppMdt";
    virtual ~ISubAppHost() = default;
    virtual bool subAppIsRun() const = 0;
    /// Names the present run in logs; null when there is none.
    virtual QString curtRunDescription() const { return {}; }
    /// The callback runs once the sub-app has gone.
    virtual void forceQuit(const std::function<void()>& callback = {}) = 0;
};
