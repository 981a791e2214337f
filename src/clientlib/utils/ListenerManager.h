#pragma once

#include "runtime/base/EventDispatcher.h"

#include <QString>

#include <memory>
#include <utility>
#include <vector>

/// The subscriptions that one owner (a screen, a controller, a sub-app) made, so that all of them
/// can be removed at once. They also end with the manager. It does not keep their targets alive.
class ListenerManager {
public:
    using Target = std::shared_ptr<rt::EventDispatcher>;

    ~ListenerManager();

    /// A null target is ignored; a function already recorded for target and type is not added
    /// again.
    void addEventListener(const Target& target, const QString& type, const rt::Listener& listener);
    /// The usual form: _listeners.on(button, events::TRIGGERED, [this] { … });
    template <class F>
    void on(const Target& target, const QString& type, F function, int priority = 0) {
        addEventListener(target, type,
                         rt::Listener(_life, std::move(function)).withPriority(priority));
    }

    /// With the target alone all of its subscriptions, with a type those of that type. A null
    /// target is an error.
    void removeEventListener(const Target& target, const QString& type = {});
    void removeEventListener(const Target& target, const QString& type,
                             const rt::Listener& listener);
    bool hasEventListener(const Target& target, const QString& type,
                          const rt::Listener& listener) const;
    void clear();

private:
    struct Record {
        std::weak_ptr<rt::EventDispatcher> target;
        QString type;
        rt::Listener listener;
    };
    template <class Test>
    void removeIf(const Test& test);

    std::vector<Record> _records;
    rt::Lifetime _life;
};
