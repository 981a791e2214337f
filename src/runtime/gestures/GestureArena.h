#pragma once

#include "runtime/gestures/Gesture.h"

#include <map>
#include <memory>
#include <vector>

namespace rt {

/// Hands each finger to the gestures around the object that it came down on, the innermost first,
/// and lets only those go on together that agree to it.
class GestureArena : public TouchObserver {
public:
    /// That of the present screen.
    static std::shared_ptr<GestureArena> current();

    void add(Gesture* gesture) { _gestures.push_back(gesture); }
    void remove(Gesture* gesture) { std::erase(_gestures, gesture); }

    void fingerChanged(const Touch& touch) override;
    bool letGo(int finger) override;
    /// A gesture was recognised: those that cannot go on beside it fail.
    void settle(const Gesture& winner);
    /// A gesture failed: those that waited for it may have their turn.
    void release();

private:
    using Gestures = std::vector<std::weak_ptr<Gesture>>;
    Gestures gesturesAround(const Touch& touch) const;
    /// Those with fingers; held, because listeners may drop some.
    std::vector<Gesture::Ptr> underWay() const;
    static bool losesTo(const Gesture& winner, const Gesture& other);

    std::vector<Gesture*> _gestures;
    std::map<int, Gestures> _fingers;
};

}  // namespace rt
