#pragma once

#include "orvel/motion/switchTransitions/SwitchTransition.h"

namespace orvel {

// The transitions in which the views stay where they are.

/// Over with the next frame.
struct NoneSwitchTransition : SwitchTransition {
    NoneSwitchTransition() { duration = 0; }
};

/// One fades down to "aimAlphaRatio" while the other fades up from it.
class FadeSwitchTransition : public SwitchTransition {
public:
    void setProperties(const SwitchTransitionProps& props) override;

protected:
    void onTweenPlay() override;
    void onTweenUpdate(double progress) override;
    void onTweenStop() override;

private:
    double _floor = 0;
    double _currentAlpha = 1;
    double _nextAlpha = 1;
};

/// One shrinks to "aimScaleRatio" about its middle, and then the other grows from there.
class PopupSwitchTransition : public SwitchTransition {
public:
    void setProperties(const SwitchTransitionProps& props) override;

protected:
    void onTweenPlay() override;
    void onTweenUpdate(double progress) override;
    void onTweenStop() override;

private:
    struct Pose {
        static Pose of(const rt::DisplayObject& view);
        void applyTo(rt::DisplayObject& view) const;
        /// To that share of its size.
        void scale(rt::DisplayObject& view, double share) const;

        QPointF position, pivot, scales;
    };

    double _floor = 0;
    Pose _currentPose, _nextPose;
};

}  // namespace orvel
