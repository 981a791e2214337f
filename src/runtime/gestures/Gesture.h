#pragma once

#include "runtime/base/EventDispatcher.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/display/Touch.h"

#include <QPointF>

#include <functional>
#include <memory>
#include <optional>
#include <vector>

namespace rt {

class GestureArena;

/// How far a finger strays without meaning to, in device pixels: 4 mm on any screen.
double fingerSlop();

/// Recognises a movement of fingers on one display object and all inside it.
///
/// Discrete gestures (tap) send "gestureRecognized"; continuous ones send "gestureBegan",
/// "gestureChanged" and "gestureEnded" or "gestureCancelled". Fingers that turn out to mean
/// something else give "gestureFailed". Once a gesture is recognised, the others on its object,
/// around it and inside it fail, unless both agree to go on together.
///
/// Gestures hear of a finger before the display objects do.
class Gesture : public EventDispatcher {
public:
    using Ptr = std::shared_ptr<Gesture>;
    enum class State { Possible, Began, Changed, Ended, Recognized, Cancelled, Failed };

    static inline const QString RECOGNIZED = "gestureRecognized";
    static inline const QString BEGAN = "gestureBegan";
    static inline const QString CHANGED = "gestureChanged";
    static inline const QString ENDED = "gestureEnded";
    static inline const QString CANCELLED = "gestureCancelled";
    static inline const QString FAILED = "gestureFailed";

    /// Whoever makes a gesture keeps it. It does not hold its object, and rests once that has gone.
    explicit Gesture(const DisplayObject::Ptr& target);
    ~Gesture() override;

    DisplayObject::Ptr target() const { return _target.lock(); }
    State state() const { return _state; }
    bool isEnabled() const { return _isEnabled; }
    void setEnabled(bool isEnabled);

    /// This gesture waits until the other one has failed.
    void requireGestureToFail(const Ptr& other);
    void removeRequireGestureToFail(const Ptr& other);
    /// Whether this gesture may go on beside the other one. One of the two must say so, and neither
    /// may refuse.
    std::function<bool(const Gesture& self, const Gesture& other)> shouldRecognizeSimultaneously;
    /// Answers false to leave a touch alone.
    std::function<bool(const Gesture&, const Touch&)> shouldReceiveTouch;

    /// The middle of the fingers, in stage coordinates.
    QPointF location() const { return _location; }
    /// Takes the gesture off its object.
    void dispose() override;

protected:
    virtual void touchBegan(const Touch& touch) = 0;
    virtual void touchMoved(const Touch& touch) = 0;
    /// The finger is no longer among _touches.
    virtual void touchEnded(const Touch& touch) = 0;
    /// Forgets the fingers; the gesture is possible again.
    virtual void reset();
    /// More fingers than that are something else.
    virtual int maxTouches() const { return 1; }
    /// A finger that rests may still mean to drag: what has begun with its rest ends then.
    virtual bool yieldsToDrag() const { return false; }
    virtual bool isDrag() const { return false; }
    /// Whether fingers, or the wait for more of them, may still make it this gesture.
    virtual bool isUnderWay() const { return !_touches.empty() || _awaited; }
    void setState(State state);

    double pixelScale() const;
    /// The middle of the fingers.
    QPointF pixel() const { return _location * pixelScale(); }

    std::vector<Touch> _touches;
    QPointF _location;
    Lifetime _life;

private:
    friend class GestureArena;

    bool hasBegun() const { return _state == State::Began || _state == State::Changed; }
    void take(const Touch& touch);
    void giveUp();
    void rest();
    bool isLive() const;
    bool isTargetGone() const;
    bool mustWaitFor(const Gesture& other) const;
    bool mayBecome(State state);

    std::weak_ptr<DisplayObject> _target;
    std::weak_ptr<GestureArena> _arena;
    std::vector<std::weak_ptr<Gesture>> _mustFail;
    std::optional<State> _awaited;  // what it becomes once the others have failed
    State _state = State::Possible;
    bool _isEnabled = true;
};

class TapGesture : public Gesture {
public:
    using Gesture::Gesture;
    int numTapsRequired = 1;
    double slop = fingerSlop();    // how far the finger may stray, in device pixels
    qint64 maxTapDuration = 1500;  // ms

protected:
    void touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void reset() override;
    bool isUnderWay() const override { return _taps > 0 || Gesture::isUnderWay(); }

private:
    QPointF _start;
    qint64 _startTime = 0;
    int _taps = 0;
    quint64 _timer = 0;
};

class LongPressGesture : public Gesture {
public:
    using Gesture::Gesture;
    qint64 minPressDuration = 500;  // ms
    double slop = fingerSlop();

protected:
    void touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void reset() override;
    bool yieldsToDrag() const override { return true; }

private:
    QPointF _start;
    quint64 _timer = 0;
};

/// One finger drags. Offsets are in device pixels, as the carousels expect them.
class PanGesture : public Gesture {
public:
    enum class Direction { Any, Horizontal, Vertical };
    using Gesture::Gesture;
    /// How far the finger must go; the largest number keeps the pan from ever beginning.
    double slop = fingerSlop();
    Direction direction = Direction::Any;
    int maxNumTouchesRequired = 1;

    /// Since the last event. What the finger went before the beginning is not made up for.
    double offsetX() const { return _offset.x(); }
    double offsetY() const { return _offset.y(); }

protected:
    void touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    int maxTouches() const override { return maxNumTouchesRequired; }
    bool isDrag() const override { return true; }

private:
    void follow();

    QPointF _start;
    QPointF _last;
    QPointF _offset;
};

/// Two fingers turn or spread: the change since the last event. It lasts until both are lifted.
class TransformGesture : public Gesture {
public:
    using Gesture::Gesture;
    double slop = fingerSlop();
    double rotation() const { return _rotation; }  // radians
    double scale() const { return _scale; }

protected:
    void touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    int maxTouches() const override { return 2; }
    /// Which movement starts the gesture.
    virtual bool isPastSlop(double distanceChange, double angleChange, double distance) const = 0;

private:
    /// From one finger to the other.
    QPointF vector() const;

    QPointF _startVector;
    QPointF _lastVector;
    double _rotation = 0;
    double _scale = 1;
};

class RotateGesture : public TransformGesture {
public:
    using TransformGesture::TransformGesture;

protected:
    bool isPastSlop(double distanceChange, double angleChange, double distance) const override;
};

class ZoomGesture : public TransformGesture {
public:
    using TransformGesture::TransformGesture;

protected:
    bool isPastSlop(double distanceChange, double angleChange, double distance) const override;
};

}  // namespace rt
