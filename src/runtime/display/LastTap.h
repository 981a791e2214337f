#pragma once

#include "runtime/display/DisplayObject.h"

#include <optional>

namespace rt {

/// Children tap twice. A finger that soon follows a tap at its place belongs to what that tap met,
/// and to nothing else when that has gone, has moved away or is covered.
class LastTap {
public:
    /// That of the present screen.
    static LastTap& current();

    /// Whether a finger that came down there may still mean a tap.
    static bool areNear(QPointF pixel, QPointF other);

    /// A finger comes down. False when it belongs to a thing that is not there any more.
    bool mayPress(QPointF pixel);
    /// How often that finger has come down on the same thing in quick succession.
    int count() const { return _count; }
    /// A finger is lifted from what it came down on.
    void end(const DisplayObject::Ptr& target, QPointF pixel);
    /// What was tapped stays in its place, but the next tap does something else there, as on a back
    /// button once another list has come, or takes back what this one has chosen: only a new tap is
    /// meant for it.
    void changeMeaning() {
        _thing.reset();
        _hasNewMeaning = true;
    }

private:
    bool isThingInPlace() const;

    QPointF _start;
    std::optional<qint64> _end;  // nothing when that was no tap
    qint64 _last = 0;            // its end, or the last press that was dropped since
    int _count = 0;
    bool _hasNewMeaning = false;  // since the last press
    std::weak_ptr<DisplayObject> _target;
    std::weak_ptr<DisplayObject> _thing;  // hears of touches on the target
    QPointF _spot;                        // on the thing
};

}  // namespace rt
