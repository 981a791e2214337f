#pragma once

#include "runtime/gestures/Gesture.h"

namespace praxo {

/// Tells a tap on a view from a finger that stays on it, for as long as this object exists.
class TapOrHold {
public:
    struct Handlers {
        std::function<void()> onTap{};
        std::function<void()> onHold{};
        /// The hold is over. A finger that was taken away, as by a scroller, is not inside.
        std::function<void(bool isInside)> onRelease{};
    };

    TapOrHold(const rt::DisplayObject::Ptr& view, Handlers handlers, qint64 holdAfterMs = 200);
    ~TapOrHold();

private:
    bool isFingerInside() const;

    std::shared_ptr<rt::TapGesture> _tap;
    std::shared_ptr<rt::LongPressGesture> _hold;
    rt::Lifetime _life;
};

}  // namespace praxo
