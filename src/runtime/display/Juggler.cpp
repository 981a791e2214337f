/*
 * Moves a list of animations forward, though they may add or remove entries while it is walked.
 * Meanwhile entries are only emptied or appended, so indexes keep their meaning, and the gaps are
 * closed when the outermost advanceTime() ends.
 */
#include "runtime/display/Juggler.h"

#include "runtime/base/Error.h"
#include "runtime/display/Tween.h"

#include <algorithm>

namespace rt {

void Juggler::add(const Ptr& animatable) {
    if (animatable && !contains(animatable.get())) _animatables.push_back(animatable);
}

void Juggler::removeIf(const std::function<bool(const Animatable&)>& matches) {
    std::vector<Ptr> removed;  // they may come back here when they are destroyed
    for (Ptr& held : _animatables)
        if (held && matches(*held)) removed.push_back(std::exchange(held, nullptr));
    if (!_isAdvancing) std::erase(_animatables, nullptr);
}

void Juggler::remove(const Animatable* animatable) {
    removeIf([&](const Animatable& held) { return &held == animatable; });
}

void Juggler::removeTweens(const SharedObject* target) {
    removeIf([&](const Animatable& held) {
        const auto* tween = dynamic_cast<const Tween*>(&held);
        return tween && tween->target().get() == target;
    });
}

void Juggler::purge() {
    removeIf([](const Animatable&) { return true; });
}

bool Juggler::contains(const Animatable* animatable) const {
    return animatable && std::any_of(_animatables.begin(), _animatables.end(),
                                     [&](const Ptr& held) { return held.get() == animatable; });
}

bool Juggler::isEmpty() const {
    return std::all_of(_animatables.begin(), _animatables.end(),
                       [](const Ptr& held) { return !held; });
}

void Juggler::advanceTime(double seconds) {
    // A nested call finds true here and puts it back, which leaves the gaps to the outer call.
    const bool wasAdvancing = std::exchange(_isAdvancing, true);
    // With 3 entries at the start the loop ends after index 2, whatever is appended.
    const size_t present = _animatables.size();
    for (size_t i = 0; i < present; ++i) {
        // This copy keeps the animation alive if it removes itself while it moves, and stays valid
        // when the list grows.
        const Ptr animatable = _animatables[i];
        if (!animatable) continue;
        if (!animatable->isFinished()) deliver([&] { animatable->advanceTime(seconds); });
        if (animatable->isFinished()) _animatables[i].reset();
    }
    _isAdvancing = wasAdvancing;
    if (!_isAdvancing) std::erase(_animatables, nullptr);
}

}  // namespace rt
