/*
 * Gives views a press effect and a tap event through one Behavior for each view. Touches go to
 * rt::Press, which tells when a press begins and how it ends; the Behavior shrinks the view at the
 * start and restores it at the end. The delegate owns the behaviours, while these hold their views
 * weakly, so a forgotten view can die and its entry is swept out by the next addBtnBehavior().
 */
#include "shell/utils/ButtonBehaviorDelegate.h"

#include "runtime/base/Lifetime.h"

#include <algorithm>

/// Of one target, which it does not keep alive.
class ButtonBehaviorDelegate::Behavior {
public:
    Behavior(const rt::DisplayObject::Ptr& target, bool useEffect)
        : _target(target), _useEffect(useEffect) {
        target->on(rt::events::TOUCH, _life, [this](rt::Event& event) {
            if (const auto* touch = dynamic_cast<rt::TouchEvent*>(&event)) onTouch(*touch);
        });
        // A view taken off the stage in mid-press gets its size back here, without waiting for the
        // end of the touch.
        target->on(rt::events::REMOVED_FROM_STAGE, _life, [this] { release(); });
    }
    ~Behavior() { release(); }

    rt::DisplayObject::Ptr target() const { return _target.lock(); }

private:
    void onTouch(const rt::TouchEvent& event) {
        const auto target = _target.lock();
        const auto change = _press.follow(event, *target);
        if (change == rt::Press::Change::None) return;
        if (change == rt::Press::Change::Began) return shrink(*target);
        // Restores the view before the event goes out, since no field may be touched once a
        // listener has removed this behaviour. The local pointer keeps the view alive meanwhile.
        release();
        const bool isTapped = change == rt::Press::Change::Tapped;
        // The listener may end this behaviour.
        if (isTapped && target->hasEventListener(rt::events::TRIGGERED))
            target->dispatchEventWith(rt::events::TRIGGERED, true);
    }

    void shrink(rt::DisplayObject& target) {
        constexpr double pressedScale = 0.9;
        constexpr double margin = (1 - pressedScale) / 2;
        if (!_useEffect || _isShrunk) return;
        // Marks the saved values as valid. A second start before release() must not save the
        // shrunk size as the normal one.
        _isShrunk = true;
        _x = target.x();
        _y = target.y();
        _scaleX = target.scaleX();
        _scaleY = target.scaleY();
        target.setScaleX(_scaleX * pressedScale);
        target.setScaleY(_scaleY * pressedScale);
        target.setPosition(_x + margin * target.width(), _y + margin * target.height());
    }

    void release() {
        _press.drop();
        const auto target = _target.lock();
        // Without a shrink there is nothing to restore, so calling this repeatedly, as the
        // destructor may, does not undo a later move of the view.
        if (!std::exchange(_isShrunk, false) || !target) return;
        target->setScaleX(_scaleX);
        target->setScaleY(_scaleY);
        target->setPosition(_x, _y);
    }

    std::weak_ptr<rt::DisplayObject> _target;
    bool _useEffect;
    rt::Press _press;
    bool _isShrunk = false;
    double _x = 0, _y = 0, _scaleX = 1, _scaleY = 1;
    // Declared last and so destroyed first, while the fields that the handlers use still exist.
    rt::Lifetime _life;
};

void ButtonBehaviorDelegate::addBtnBehavior(const rt::DisplayObject::Ptr& target, bool useEffect) {
    if (!target) return;
    std::erase_if(_behaviors, [](const auto& behavior) { return !behavior->target(); });
    const bool isKnown = std::any_of(_behaviors.begin(), _behaviors.end(),
                                     [&](const auto& known) { return known->target() == target; });
    if (!isKnown) _behaviors.push_back(std::make_shared<Behavior>(target, useEffect));
}

void ButtonBehaviorDelegate::removeBtnBehavior(const rt::DisplayObject::Ptr& target) {
    // Destroying the behaviour also restores a view that is pressed right now.
    std::erase_if(_behaviors, [&](const auto& behavior) { return behavior->target() == target; });
}

void ButtonBehaviorDelegate::destroy() {
    _behaviors.clear();
}
