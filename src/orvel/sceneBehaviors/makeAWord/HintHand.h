#pragma once

#include "runtime/base/Lifetime.h"
#include "runtime/display/MovieClip.h"

namespace orvel::makeAWord {

/// Shows what to touch, again and again, while the pupil does nothing.
class HintHand {
public:
    explicit HintHand(rt::MovieClip::Ptr hand);
    ~HintHand() { hideHand(); }

    void pointAtTree();
    void pointAt(const rt::DisplayObject& coconut) { _hand->setPosition(coconut.x(), coconut.y()); }

    /// The wait begins anew.
    void startShowHandTimer();
    /// Until the timer is started again.
    void hideHand();

private:
    void showHand();

    rt::MovieClip::Ptr _hand;
    rt::Lifetime _timers;
};

}  // namespace orvel::makeAWord
