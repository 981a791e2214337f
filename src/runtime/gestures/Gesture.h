#pragma once

#include "runtime/base/EventDispatcher.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/display/Touch.h"

#include <QPointF>

#include <functional>
#include <memory>
#include <vector>

namespace rt {

/// Recognises a movement of fingers on one display object and all inside it.
///
/// Discrete gestures (tap) send "gestureRecognized"; continuous ones send "gestureBegan",
/// "gestureChanged" and "gestureEnded" or "gestureCancelled". Once a gesture is recognised, the
/// others on its object and around it fail, unless both agree to go on together.
class Gesture : public EventDispatcher {
public:
    using Ptr = std::shared_ptr<Gesture>;
    enum class State { Possible, Began, Changed, Ended, Recognized, Cancelled, Failed };

    static inline const QString RECOGNIZED = "gestureRecognized";
    static inline const QString BEGAN = "gestureBegan";
    static inline const QString CHANGED = "gestureChanged";
    static inline const QString ENDED = "gestureEnded";
    static inline const QString CANCELLED = "gestureCancelled";

    /// The gesture lives on with its object; it does not hold it.
    explicit Gesture(const DisplayObject::Ptr& target);
    ~Gesture() override;

    DisplayObject::Ptr target() const { return _target.lock(); }
    State state() const { return _state; }
    bool isEnabled() const { return _isEnabled; }
    void setEnabled(bool isEnabled);

    /// This gesture waits until the other one has failed.
    void requireGestureToFail(const Ptr& other);
    /// Whether this gesture may go on beside the other one; without an answer both may not.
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
    virtual void touchEnded(const Touch& touch) = 0;
    /// Forgets the fingers; the gesture is possible again.
    virtual void reset();
    void setState(State state);

    std::vector<Touch> _touches;
    QPointF _location;
    Lifetime _life;

private:
    void onTouch(const TouchEvent& event);

    std::weak_ptr<DisplayObject> _target;
    std::vector<std::weak_ptr<Gesture>> _mustFail;
    State _state = State::Possible;
    bool _isEnabled = true;
};

class TapGesture : public Gesture {
public:
    using Gesture::Gesture;
    int numTapsRequired = 1;
    double slop = 20;            // how far the finger may stray, in device pixels
    qint64 maxTapDuration = 1500;  // ms

protected:
    void touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void reset() override;

private:
    QPointF _start;
    int _taps = 0;
};

class LongPressGesture : public Gesture {
public:
    using Gesture::Gesture;
    qint64 minPressDuration = 500;  // ms
    double slop = 20;

protected:
    void touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void reset() override;

private:
    QPointF _start;
    quint64 _timer = 0;
};

/// One finger drags. Offsets are in device pixels, as the carousels expect them.
class PanGesture : public Gesture {
public:
    enum class Direction { Any, Horizontal, Vertical };
    using Gesture::Gesture;
    double slop = 20;
    Direction direction = Direction::Any;
    int maxNumTouchesRequired = 1;

    /// Since the last event.
    double offsetX() const { return _offset.x(); }
    double offsetY() const { return _offset.y(); }

protected:
    void touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void reset() override;

private:
    QPointF _start;
    QPointF _last;
    QPointF _offset;
};

/// Two fingers turn or spread: the change since the last event.
class TransformGesture : public Gesture {
public:
    using Gesture::Gesture;
    double slop = 20;
    double rotation() const { return _rotation; }  // radians
    double scale() const { return _scale; }

protected:
    void touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void reset() override;
    /// Which movement starts the gesture.
    virtual bool isPastSlop(double distanceChange, double angleChange, double distance) const = 0;

private:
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
