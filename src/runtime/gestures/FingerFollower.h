#pragma once

#include "runtime/base/Lifetime.h"
#include "runtime/display/Touch.h"

#include <functional>
#include <optional>

namespace rt {

/// Follows one finger at a time over any number of objects: cards that are tapped or dragged, the
/// loose end of a line, a pen. Every grab ends in exactly one of onTap, onDrop and onCancel, unless
/// letGo() comes first.
///
///     _finger.onTap = [this](const Grip& grip) { choose(grip.as<Card>()); };
///     _finger.onDrop = [this](const Grip& grip) { putDown(grip.as<Card>(), grip.in(*_board)); };
///     _finger.onCancel = [this](const Grip& grip) { sendHome(grip.as<Card>()); };
///     _finger.watch(card);
class FingerFollower {
public:
    struct Grip {
        /// The one that is watched.
        DisplayObject::Ptr object;
        /// Where the finger came down and where it is, on the stage.
        QPointF start, global;
        /// It has once been further from its start than the slop.
        bool isDrag = false;

        QPointF in(const DisplayObject& space) const { return space.globalToLocal(global); }
        template <class T>
        std::shared_ptr<T> as() const {
            return std::dynamic_pointer_cast<T>(object);
        }
    };
    using Handler = std::function<void(const Grip&)>;

    /// Whether a dragged object moves with the finger, held where it was taken. It may change its
    /// parent meanwhile.
    bool carries = true;
    /// How far a tap may stray, in units of the stage; without one, fingerSlop().
    std::optional<double> slop;

    /// False leaves the finger alone.
    std::function<bool(const Grip&)> mayGrab;
    Handler onGrab;
    /// Once, before the first onMove.
    Handler onDragStart;
    Handler onMove;
    /// Without onTap a tap is a drop.
    Handler onTap, onDrop;
    /// The system or a scroller took the finger.
    Handler onCancel;

    /// Touches on the object and on all inside it; the mouse is a hand there. Watching it twice
    /// changes nothing.
    void watch(const DisplayObject::Ptr& object);
    void unwatch(DisplayObject& object);

    /// Null while no finger is followed.
    DisplayObject::Ptr held() const;
    /// The finger counts no more, and no handler is called: for a reset.
    void letGo() { _hold.reset(); }

private:
    struct Hold {
        int finger;
        std::weak_ptr<DisplayObject> object;
        QPointF start;
        QPointF offset{};  // from the finger to the object's position, on the stage
        bool isDrag = false;
    };

    void onTouch(const TouchEvent& event);
    void grab(const DisplayObject::Ptr& object, const Touch& touch);
    void follow(const Touch& touch);
    void end(const Touch& touch, const Handler& handler);
    void tell(const Handler& handler, const Touch& touch) const;

    std::optional<Hold> _hold;
    Lifetime _life;
    const Listener _listener{_life, [this](TouchEvent& event) { onTouch(event); }};
    const Listener _hand{_life, [](Event& event) { event.preventDefault(); }};
};

}  // namespace rt
