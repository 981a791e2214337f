#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"

namespace orvel::letUsCount {

/// Tells of taps. No finger hovers, so nothing tells of coming and going.
class MouseEventView : public PageView {
public:
    /// It bubbles.
    static inline const QString MOUSE_CLICK = "MOUSE_CLICK";

    void onCreateComplete() override {
        onRelease(*this, _life, [this] { dispatchEventWith(MOUSE_CLICK, true); });
    }
};

}  // namespace orvel::letUsCount
