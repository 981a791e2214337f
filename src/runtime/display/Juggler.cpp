#include "runtime/display/Juggler.h"

#include "runtime/base/Error.h"
#include "runtime/display/Tween.h"

#include <algorithm>

namespace rt {

void Juggler::add(const Ptr& animatable) {
    if (animatable && !contains(animatable.get())) _animatables.push_back(animatable);
}

void Juggler::remove(const Animatable* animatable) {
    std::erase_if(_animatables, [&](const Ptr& held) { return held.get() == animatable; });
}

bool Juggler::contains(const Animatable* animatable) const {
    return std::any_of(_animatables.begin(), _animatables.end(),
                       [&](const Ptr& held) { return held.get() == animatable; });
}

void Juggler::removeTweens(const SharedObject* target) {
    std::erase_if(_animatables, [&](const Ptr& held) {
        const auto* tween = dynamic_cast<const Tween*>(held.get());
        return tween && tween->target().get() == target;
    });
}

void Juggler::advanceTime(double seconds) {
    const std::vector<Ptr> present = _animatables;
    for (const Ptr& animatable : present) {
        // An earlier one may have removed it.
        if (!contains(animatable.get())) continue;
        if (!animatable->isFinished()) deliver([&] { animatable->advanceTime(seconds); });
        if (animatable->isFinished()) remove(animatable.get());
    }
}

}  // namespace rt
