#pragma once

#include "orvel/motion/switchTransitions/SwitchTransition.h"

namespace orvel {

/// One or both of the views move by a distance. Where only one does, it lies above the other.
class SlideBaseSwitchTransition : public SwitchTransition {
public:
    /// Where they move to.
    static inline const QString LEFT = "left";
    static inline const QString RIGHT = "right";
    /// Where the next view comes from.
    static inline const QString TOP = "top";
    static inline const QString BOTTOM = "bottom";
    static inline const QString RANDOM = "random";
    /// The first of the two forwards in the book, the second backwards.
    static inline const QString HORIZONTAL = "horizontal";
    static inline const QString VERTICAL = "vertical";

    void setProperties(const SwitchTransitionProps& props) override;

protected:
    enum class Moving { Both, Next, Current };
    explicit SlideBaseSwitchTransition(Moving moving) : _moving(moving) {}

    /// Throws Error when one must lie above the other and they have no common parent.
    void onTweenPlay() override;
    void onTweenUpdate(double progress) override;
    void onTweenStop() override;

private:
    QString resolvedDirection() const;
    void raiseMovingView();
    void swapViews() const;
    rt::DisplayObject& movingView() const {
        return _moving == Moving::Next ? *nextTarget : *currentTarget;
    }
    void place(QPointF current, QPointF next) const;

    const Moving _moving;
    QString _direction = RANDOM;
    int _horizontalDistance = 0;
    int _verticalDistance = 0;
    bool _hasShadow = false;

    QPointF _way, _currentOrigin, _nextOrigin;
    bool _isSwapped = false;
};

struct SlideSwitchTransition : SlideBaseSwitchTransition {
    SlideSwitchTransition() : SlideBaseSwitchTransition(Moving::Both) {}
};

struct CoverSwitchTransition : SlideBaseSwitchTransition {
    CoverSwitchTransition() : SlideBaseSwitchTransition(Moving::Next) {}
};

struct RevealSwitchTransition : SlideBaseSwitchTransition {
    RevealSwitchTransition() : SlideBaseSwitchTransition(Moving::Current) {}
};

}  // namespace orvel
