#pragma once

#include "runtime/display/Juggler.h"

#include <functional>

namespace orvel {

/// A timer that switches something between two looks a few times. TwinkleUtil starts one.
class Twinkler : public rt::Animatable {
public:
    using Ptr = std::shared_ptr<Twinkler>;

    /// Seconds. A twinkle lasts the interval, and the pause behind it the duration.
    struct Timing {
        double delay = 0;
        double afterDelay = 0;
        int twinklingTimes = 1;
        double twinklingDuratioin = 0.1;
        double twinklingInterval = 0.1;
    };

    static Ptr fromPool(const Timing& timing);
    static void toPool(const Ptr& twinkler);

    std::function<void()> onStart;
    /// False when a twinkle begins, true when it ends.
    std::function<void(bool isDefault)> onTwinklingUpdate;
    std::function<void()> onComplete;

    /// Back to the start, without callbacks. It twinkles at least once.
    Twinkler& reset(Timing timing);
    const Timing& timing() const { return _timing; }
    /// The timeline goes on. Throws ArgumentError for less than one twinkle.
    void setTiming(const Timing& timing);

    bool isComplete() const { return _time >= totalTime(); }
    /// A long frame passes every switch that it spans.
    void advanceTime(double seconds) override;
    bool isFinished() const override { return _isOver; }
    /// No callback runs any more.
    void stop() { _isOver = true; }

private:
    double totalTime() const;
    double nextSwitch() const;
    bool isSwitchDue() const;

    Timing _timing;
    double _time = 0;
    int _switches = 0;
    bool _isOver = false;
};

}  // namespace orvel
