#pragma once

#include "runtime/gestures/Gesture.h"

#include <functional>
#include <memory>

/// Follows a pan along one axis for as long as it lives, and hands on what the finger went once a
/// frame, however often the finger is reported.
class PanFollower {
public:
    struct Handlers {
        /// False leaves this pan alone up to its end.
        std::function<bool()> begin;
        std::function<void(double pixels)> move;
        /// Also for a pan that was cancelled.
        std::function<void()> release;
    };

    PanFollower(std::shared_ptr<rt::PanGesture> pan, Qt::Orientation axis, Handlers handlers);

private:
    void began();
    void gather();
    void handOn();
    void ended();

    std::shared_ptr<rt::PanGesture> _pan;
    Qt::Orientation _axis;
    Handlers _handlers;
    double _offset = 0;
    rt::Lifetime _drag;
    rt::Lifetime _life;
};
