#pragma once

#include "runtime/base/SharedObject.h"

#include <functional>
#include <memory>
#include <vector>

namespace rt {

/// Something that moves with the frames: a tween, a frame animation, a playing skeleton.
class Animatable {
public:
    virtual ~Animatable() = default;
    virtual void advanceTime(double seconds) = 0;
    /// A finished animation leaves the juggler by itself.
    virtual bool isFinished() const { return false; }
};

/// The frame clock of the display list. It holds what it moves.
class Juggler {
public:
    using Ptr = std::shared_ptr<Animatable>;

    void add(const Ptr& animatable);
    void remove(const Animatable* animatable);
    void remove(const Ptr& animatable) { remove(animatable.get()); }
    bool contains(const Animatable* animatable) const;
    bool isEmpty() const;
    /// Removes every tween of the object.
    void removeTweens(const SharedObject* target);
    void purge();

    /// What is added meanwhile starts with the next frame.
    void advanceTime(double seconds);

private:
    void removeIf(const std::function<bool(const Animatable&)>& matches);

    std::vector<Ptr> _animatables;  // with gaps while it advances them
    bool _isAdvancing = false;
};

}  // namespace rt
