#pragma once

#include "praxo/common/view/ScrollArea.h"
#include "runtime/display/TouchLock.h"

namespace praxo {

/// A scroll area that also rolls by itself, in about a second, and takes no touches meanwhile.
class RollingArea : public ScrollArea {
public:
    using Ptr = std::shared_ptr<RollingArea>;
    using ScrollArea::ScrollArea;

    /// The time between two rolls counts for the second one, which hurries to make up for it.
    bool keepsTimestamp = false;
    /// Towards the top it goes by this much in a frame until it is nearly there; 0: by the clock.
    double backStep = 0;

    /// It also ends where the content does. `done` does not follow stopRoll().
    void rollTo(double position, std::function<void()> done = {});
    /// As little as is needed to show the content from `top` to `bottom`.
    void rollToShow(double top, double bottom);
    void stopRoll();
    bool isRolling() const { return _lock.isHeld(); }
    /// Ends a roll, too.
    void jumpToTop();

private:
    void advanceRoll();
    double nextStep();

    double _target = 0;
    double _distance = 0;
    std::optional<qint64> _timestamp;
    std::function<void()> _done;
    rt::TouchLock _lock;
    rt::Lifetime _rollLife;
};

}  // namespace praxo
