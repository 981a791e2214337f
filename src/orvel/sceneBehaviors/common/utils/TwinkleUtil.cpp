/*
 * Takes a twinkler from the pool, gives it the caller's callbacks and lets the juggler of the
 * current screen drive it.
 */
#include "orvel/sceneBehaviors/common/utils/TwinkleUtil.h"

#include "runtime/display/Screen.h"

namespace orvel {

Twinkler::Ptr TwinkleUtil::twinkling(std::function<void(bool)> onTwinklingUpdate,
                                     std::function<void()> onComplete,
                                     const Twinkler::Timing& timing) {
    const Twinkler::Ptr twinkler = Twinkler::fromPool(timing);
    twinkler->onTwinklingUpdate = std::move(onTwinklingUpdate);
    // The pointer is weak because the twinkler holds this callback and would otherwise keep itself
    // alive.
    twinkler->onComplete = [self = std::weak_ptr(twinkler), onComplete = std::move(onComplete)] {
        Twinkler::toPool(self.lock());
        if (onComplete) onComplete();
    };
    rt::Screen::current().juggler().add(twinkler);
    return twinkler;
}

void TwinkleUtil::stopTwinkling(const Twinkler::Ptr& twinkler) {
    if (twinkler) twinkler->stop();
}

}  // namespace orvel
