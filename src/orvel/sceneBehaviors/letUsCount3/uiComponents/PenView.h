/*
 * A paint pot that can be shown and hidden, and that is empty again whenever it has been hidden.
 */
#pragma once

#include "orvel/sceneBehaviors/common/colouring/PaintPot.h"

namespace orvel::letUsCount3 {

/// Taps pass through it.
class PenView : public PaintPot {
public:
    PenView() : PaintPot("penCtn") { setTouchable(false); }

    void show() { setVisible(true); }
    void hide() {
        setVisible(false);
        showEmpty();
    }
    void reset() { hide(); }
};

}  // namespace orvel::letUsCount3
