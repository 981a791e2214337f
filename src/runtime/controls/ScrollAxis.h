#pragma once

#include "runtime/display/Tween.h"

#include <QtGlobal>

#include <vector>

namespace rt {

struct ScrollFeel {
    /// The share of the finger's way that the view follows at first beyond an end.
    double elasticity = 0.55;
    /// Milliseconds in which it covers most of the way back from there, and to a page.
    double springBackTime = 300;
    double pageTime = 300;
    /// How a thrown view slows down; null: by friction.
    Transition throwEase = nullptr;
};

/// How a scrolled view moves along one direction: it follows the finger, glides on after a throw,
/// stretches past its ends and springs back. Lengths are design units, times milliseconds.
class ScrollAxis {
public:
    double position() const { return _position; }
    /// The last position at which the view rests, without what it is stretched by.
    double maximum() const { return _maximum; }
    void setRange(double maximum, double viewLength);
    bool isElastic = true;
    bool snapsToPages = false;
    /// 0: that of the view.
    double pageLength = 0;
    ScrollFeel feel;

    bool isHeld() const { return _mode == Mode::Held; }
    bool isMoving() const { return _mode != Mode::Resting && _mode != Mode::Held; }
    /// Units in a millisecond.
    double speed() const;

    struct Touch {
        double finger;  // its coordinate runs against the position
        qint64 time;
    };
    /// `start`: where the finger came down. The way that told the drag from a tap counts as speed.
    void grab(const Touch& touch, const Touch& start);
    void drag(const Touch& touch);
    /// Lets go with the speed that the finger had.
    void release(qint64 time);

    void moveTo(double position);
    void glideTo(double position, double duration);
    /// Rests where it is, or springs back from beyond an end.
    void stop();
    void advance(double time);

private:
    enum class Mode { Resting, Held, Thrown, Springing, Gliding };
    struct Sample {
        qint64 time;
        double position;
    };

    double limited(double position) const;
    double stretched(double position) const;
    double unstretched(double position) const;
    double releaseVelocity(qint64 time) const;
    bool stretches() const { return isElastic && feel.elasticity > 0 && _viewLength > 0; }
    double pageStep() const { return pageLength > 0 ? pageLength : _viewLength; }
    void springBack() { springTo(limited(_position), feel.springBackTime); }
    void springTo(double target, double time);
    void glideOn();
    void advanceThrow(double time);
    void advanceSpring(double time);
    void advanceGlide(double time);

    Mode _mode = Mode::Resting;
    double _position = 0;
    double _maximum = 0;
    double _viewLength = 0;
    double _velocity = 0;

    double _grip = 0;  // the finger's coordinate at position 0
    double _pageAtGrip = 0;
    std::vector<Sample> _trail;

    double _start = 0;
    double _target = 0;
    double _springRate = 0;
    double _elapsed = 0;
    double _duration = 0;
    Transition _ease = nullptr;
};

}  // namespace rt
