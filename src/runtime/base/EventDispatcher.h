#pragma once

#include "runtime/base/Lifetime.h"
#include "runtime/base/SharedObject.h"
#include "runtime/base/Value.h"

#include <QString>

#include <memory>
#include <vector>

namespace rt {

class EventDispatcher;

/// What a dispatcher tells its listeners. Subclasses add fields of their own.
class Event {
public:
    explicit Event(QString type, bool bubbles = false, Value data = {})
        : data(std::move(data)), _type(std::move(type)), _bubbles(bubbles) {}
    virtual ~Event() = default;

    const QString& type() const { return _type; }
    bool bubbles() const { return _bubbles; }
    /// The dispatcher that the event was sent on.
    const std::shared_ptr<EventDispatcher>& target() const { return _target; }
    /// The dispatcher whose listener runs now.
    EventDispatcher* currentTarget() const { return _currentTarget; }

    /// The event goes no further up the tree.
    void stopPropagation() { _stopped = true; }
    /// Nor to the remaining listeners of the current target.
    void stopImmediatePropagation() { _stopped = _stoppedAtOnce = true; }
    /// Asks the sender not to do what it announced.
    void preventDefault() { _prevented = true; }
    bool isDefaultPrevented() const { return _prevented; }

    Value data;

private:
    friend class EventDispatcher;

    QString _type;
    bool _bubbles;
    bool _stopped = false;
    bool _stoppedAtOnce = false;
    bool _prevented = false;
    std::shared_ptr<EventDispatcher> _target;
    EventDispatcher* _currentTarget = nullptr;
};

/// A function that listens to events for as long as a lifetime lasts. It takes the event, as Event
/// or as the class that it is, or nothing. Copies are the same listener: adding one twice registers
/// it once, and any copy removes it.
class Listener {
public:
    using Function = std::function<void(Event&)>;

    template <class F>
    Listener(const Lifetime& life, F function)
        : _life(life.token()),
          _function(std::make_shared<const Function>(wrap(std::move(function)))) {}

    /// Listeners of a higher priority run first; it is 0 unless given.
    Listener withPriority(int priority) const;
    /// Hears the bubbling events of descendants before they do, and nothing else.
    Listener capturing() const;
    int priority() const { return _priority; }
    bool isCapturing() const { return _isCapturing; }

    bool isAlive() const { return !_life.expired(); }
    void operator()(Event& event) const {
        if (isAlive()) (*_function)(event);
    }
    bool operator==(const Listener& other) const { return _function == other._function; }
    bool operator<(const Listener& other) const { return _function < other._function; }

private:
    template <class F>
    static Function wrap(F function) {
        if constexpr (std::is_invocable_v<F&, Event&>)
            return Function(std::move(function));
        else if constexpr (std::is_invocable_v<F&>)
            return [function = std::move(function)](Event&) mutable { function(); };
        else
            return typed(std::function(std::move(function)));
    }
    template <class OwnEvent>
    static Function typed(std::function<void(OwnEvent&)> function) {
        return [function = std::move(function)](Event& event) {
            function(dynamic_cast<OwnEvent&>(event));
        };
    }

    Lifetime::Token _life;
    std::shared_ptr<const Function> _function;
    int _priority = 0;
    bool _isCapturing = false;
};

class EventDispatcher : public SharedObject {
public:
    virtual void addEventListener(const QString& type, const Listener& listener);
    /// The usual form: on("triggered", _life, [this] { … });
    template <class F>
    void on(const QString& type, const Lifetime& life, F function, int priority = 0) {
        addEventListener(type, Listener(life, std::move(function)).withPriority(priority));
    }
    /// Whether it captures or not.
    void removeEventListener(const QString& type, const Listener& listener);
    /// All listeners of the type, or of every type.
    void removeEventListeners(const QString& type = {});
    bool hasEventListener(const QString& type) const;

    /// Listeners of one priority run in the order in which they were added; one that is removed
    /// meanwhile does not run, one that is added meanwhile waits for the next event. An error of
    /// one listener reaches the sender after the others have run. Answers whether nobody prevented
    /// the default.
    bool dispatchEvent(Event& event);
    bool dispatchEventWith(const QString& type, bool bubbles = false, Value data = {});

    void dispose() override;

protected:
    /// Where bubbling events go on.
    virtual std::shared_ptr<EventDispatcher> eventParent() const { return nullptr; }

private:
    void invokeListeners(Event& event, bool isCapturing = false);

    struct Entry {
        QString type;
        Listener listener;
    };
    std::vector<Entry> _listeners;
};

}  // namespace rt
