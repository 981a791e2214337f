/*
 * Keeps listeners sorted by priority and sends events through a tree of dispatchers. A bubbling
 * event on a button in a group in a root visits the capturing listeners of root and group, then
 * the button's others, then those of group and root. Each stop goes through invokeListeners, which
 * works on a copy of the list, so listeners may add and remove while they run.
 */
#include "runtime/base/EventDispatcher.h"

#include <algorithm>

namespace rt {

Listener Listener::withPriority(int priority) const {
    // The copy shares the function object, by which listeners are compared, so it can still remove
    // the original.
    Listener copy = *this;
    copy._priority = priority;
    return copy;
}

Listener Listener::capturing() const {
    Listener copy = *this;
    copy._isCapturing = true;
    return copy;
}

void EventDispatcher::addEventListener(const QString& type, const Listener& listener) {
    // Listeners whose lifetime has ended are swept out only here; until then they stay in the list
    // and do nothing when called.
    std::erase_if(_listeners, [](const Entry& entry) { return !entry.listener.isAlive(); });
    // The priority is not compared: adding a known listener with another priority changes nothing.
    // A capturing copy counts as a listener of its own.
    const bool isKnown = std::any_of(_listeners.begin(), _listeners.end(), [&](const Entry& entry) {
        return entry.type == type && entry.listener == listener &&
               entry.listener.isCapturing() == listener.isCapturing();
    });
    if (isKnown) return;
    // Inserting before the first lower priority keeps equals in the order of adding: into 5, 0, 0
    // a new 5 goes second and a new 0 last.
    const auto lower = std::find_if(_listeners.begin(), _listeners.end(), [&](const Entry& entry) {
        return entry.listener.priority() < listener.priority();
    });
    _listeners.insert(lower, {type, listener});
}

void EventDispatcher::removeEventListener(const QString& type, const Listener& listener) {
    std::erase_if(_listeners, [&](const Entry& entry) {
        return entry.type == type && entry.listener == listener;
    });
}

void EventDispatcher::removeEventListeners(const QString& type) {
    std::erase_if(_listeners,
                  [&](const Entry& entry) { return type.isEmpty() || entry.type == type; });
}

bool EventDispatcher::hasEventListener(const QString& type) const {
    return std::any_of(_listeners.begin(), _listeners.end(), [&](const Entry& entry) {
        return entry.type == type && entry.listener.isAlive();
    });
}

void EventDispatcher::invokeListeners(Event& event, bool isCapturing) {
    std::vector<Listener> due;
    for (const Entry& entry : _listeners)
        if (entry.listener.isCapturing() == isCapturing && entry.type == event.type())
            due.push_back(entry.listener);

    event._currentTarget = this;
    std::exception_ptr failure;
    for (const Listener& listener : due) {
        // An earlier listener may have removed this one, or disposed of the dispatcher, since the
        // copy was made.
        const bool isStillAdded =
            std::any_of(_listeners.begin(), _listeners.end(), [&](const Entry& entry) {
                return entry.listener == listener && entry.type == event.type();
            });
        try {
            if (isStillAdded) listener(event);
        } catch (...) {
            if (!failure) failure = std::current_exception();
        }
        if (event._stoppedAtOnce) break;
    }
    // Only the first error is passed on, once the remaining listeners of this dispatcher have had
    // their turn.
    if (failure) std::rethrow_exception(failure);
}

bool EventDispatcher::dispatchEvent(Event& event) {
    // The chain is taken first: a listener may change the tree.
    std::vector<std::shared_ptr<EventDispatcher>> chain;
    // Holds the dispatcher until the end, even if a listener lets go of the last other reference.
    const auto self = shared(this);
    event._target = self;
    if (event.bubbles())
        for (auto next = eventParent(); next; next = next->eventParent())
            chain.push_back(next);

    // The chain runs from the parent up to the root, so capturing goes through it backwards.
    for (auto above = chain.rbegin(); above != chain.rend(); ++above) {
        (*above)->invokeListeners(event, true);
        if (event._stopped) return !event.isDefaultPrevented();
    }
    invokeListeners(event);
    for (const auto& dispatcher : chain) {
        if (event._stopped) break;
        dispatcher->invokeListeners(event);
    }
    return !event.isDefaultPrevented();
}

bool EventDispatcher::dispatchEventWith(const QString& type, bool bubbles, Value data) {
    // The shortcut is for events that do not bubble; for others an ancestor may listen even when
    // nobody does here.
    if (!bubbles && _listeners.empty()) return true;
    Event event(type, bubbles, std::move(data));
    return dispatchEvent(event);
}

void EventDispatcher::dispose() {
    _listeners.clear();
}

}  // namespace rt
