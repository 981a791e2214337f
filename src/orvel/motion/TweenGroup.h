#pragma once

#include "runtime/display/Juggler.h"

#include <functional>

namespace orvel {

/// Several tweens as one. Only the group goes on the frame clock; isFinished() tells of its end.
class TweenGroup : public rt::Animatable {
public:
    using Ptr = std::shared_ptr<TweenGroup>;
    using Tweens = std::vector<std::shared_ptr<rt::Animatable>>;

    /// One after another, or all at once. Throws ArgumentError without any.
    explicit TweenGroup(Tweens tweens, bool isQueued = true);

    std::function<void()> onComplete;

    bool isComplete() const { return _isComplete; }
    void advanceTime(double seconds) override;
    bool isFinished() const override { return _running.empty(); }
    /// Ends it where it is, without onComplete.
    void dispose();

private:
    Tweens _running;
    bool _isQueued;
    bool _isComplete = false;
};

}  // namespace orvel
