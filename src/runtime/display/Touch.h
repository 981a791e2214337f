#pragma once

#include "runtime/display/DisplayObject.h"

#include <QPointF>

#include <optional>
#include <vector>

namespace rt {

enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };

/// One finger on the screen.
struct Touch {
    int id = 0;
    TouchPhase phase = TouchPhase::Began;
    QPointF global;  // stage coordinates
    QPointF previousGlobal;
    qint64 time = 0;  // run time of its last change
    int tapCount = 1;
    /// What the finger came down on; it stays the same until the finger is lifted.
    DisplayObject::Ptr target;

    QPointF location(const DisplayObject& space) const { return space.globalToLocal(global); }
    QPointF movement(const DisplayObject& space) const {
        return location(space) - space.globalToLocal(previousGlobal);
    }
    bool isOn(const DisplayObject& object) const;
};

/// Sent to the target of every finger that changed; bubbles.
class TouchEvent : public Event {
public:
    explicit TouchEvent(std::vector<Touch> touches)
        : Event(events::TOUCH, true), touches(std::move(touches)) {}

    /// The touch on the object or anything inside it, in that phase when one is given.
    std::optional<Touch> touch(const DisplayObject& object,
                               std::optional<TouchPhase> phase = {}) const;
    std::vector<Touch> touchesOn(const DisplayObject& object,
                                 std::optional<TouchPhase> phase = {}) const;

    /// All fingers on the screen, changed or not.
    std::vector<Touch> touches;
};

/// Hears of every change of a finger before the display objects do, also when its target has gone:
/// whatever recognises gestures.
class TouchObserver {
public:
    virtual ~TouchObserver() = default;
    virtual void fingerChanged(const Touch& touch) = 0;
    /// Something else, such as a scroller, means to follow the finger from now on. False when a
    /// gesture has begun with it; otherwise no gesture will.
    virtual bool letGo(int finger) = 0;
};

class KeyEvent : public Event {
public:
    KeyEvent(const QString& type, int key, const QString& text, bool shift, bool capsLock)
        : Event(type), key(key), text(text), shift(shift), capsLock(capsLock) {}

    int key;  // Qt::Key
    QString text;
    bool shift;
    bool capsLock;
};

}  // namespace rt
