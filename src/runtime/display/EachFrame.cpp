/*
 * Runs callbacks on the juggler of the current screen, which must exist by then. Each is wrapped
 * in a Ticker that is finished once the callback answers false or throws, or its lifetime ends.
 */
#include "runtime/display/EachFrame.h"

#include "runtime/display/Screen.h"

namespace rt {
namespace {

class Ticker : public Animatable {
public:
    Ticker(Lifetime::Token life, std::function<bool(double)> goesOn)
        : _life(std::move(life)), _goesOn(std::move(goesOn)) {}

    void advanceTime(double seconds) override {
        if (isFinished()) return;
        _isOver = true;  // also when the call throws
        _isOver = !_goesOn(seconds);
    }
    bool isFinished() const override { return _isOver || _life.expired(); }

private:
    Lifetime::Token _life;
    std::function<bool(double)> _goesOn;
    bool _isOver = false;
};

}  // namespace

void eachFrame(Lifetime::Token life, std::function<bool(double)> goesOn) {
    Screen::current().juggler().add(std::make_shared<Ticker>(std::move(life), std::move(goesOn)));
}

void afterFrames(Lifetime::Token life, double seconds, std::function<void()> call) {
    eachFrame(std::move(life), [left = seconds, call = std::move(call)](double passed) mutable {
        // Waiting 0.05 seconds with frames of 0.02 leaves 0.03, 0.01, then less than 0, so the
        // call comes in the third frame. Even a wait of 0 lasts until the next frame.
        left -= passed;
        if (left > 0) return true;
        call();
        return false;
    });
}

}  // namespace rt
