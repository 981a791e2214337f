/*
 * Advances its tweens until none is left, then calls onComplete once; in a queue, only the front
 * tween moves in a frame.
 */
#include "orvel/motion/TweenGroup.h"

#include "runtime/base/Error.h"

namespace orvel {

TweenGroup::TweenGroup(Tweens tweens, bool isQueued)
    : _running(std::move(tweens)), _isQueued(isQueued) {
    if (_running.empty()) throw rt::ArgumentError("tweens content is empty!");
}

void TweenGroup::advanceTime(double seconds) {
    if (isFinished()) return;
    // Loops over a copy, because a tween's callback may call dispose(), which clears _running.
    for (const auto& tween : _isQueued ? Tweens{_running.front()} : Tweens(_running)) {
        tween->advanceTime(seconds);
        if (isFinished()) return;  // the tween's callback disposed of the group
    }
    std::erase_if(_running, [](const auto& tween) { return tween->isFinished(); });
    if (!_running.empty()) return;
    _isComplete = true;
    // Emptied before the call, so the callback may dispose of the group.
    if (const auto done = std::exchange(onComplete, {})) done();
}

void TweenGroup::dispose() {
    _running.clear();
    onComplete = {};
}

}  // namespace orvel
