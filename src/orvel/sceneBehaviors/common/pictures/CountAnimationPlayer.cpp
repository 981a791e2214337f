/*
 * Plays a thing's animation when it is tapped and announces its start and its end. A counted thing
 * goes on record and takes no touches until reset() empties the record.
 */
#include "orvel/sceneBehaviors/common/pictures/CountAnimationPlayer.h"

namespace orvel {

CountAnimationPlayer::CountAnimationPlayer(const rt::Armature::Ptr& main) : _figures(main) {
    _figures.onTap = [this](const Figures::Figure& thing) { count(thing); };
}

void CountAnimationPlayer::count(const Figures::Figure& thing) {
    // A tap during another thing's animation is dropped and not recorded, so that thing can still
    // be counted later.
    if (_figures.isPlaying() || std::ranges::count(mRecordedAnimations, thing) > 0) return;
    thing->display()->setTouchable(false);
    mRecordedAnimations.push_back(thing);
    _figures.play(thing, Figures::END,
                  [this, thing] { dispatchEventWith(ANIMATION_COMPLETE, false, thing); });
    dispatchEventWith(ANIMATION_START, false, thing);
}

void CountAnimationPlayer::stop(bool isBackToStart) {
    _figures.stop(isBackToStart ? Figures::START : Figures::END);
}

void CountAnimationPlayer::reset() {
    stop();
    // Touch goes back to the recorded things alone, as count() took it from no others.
    for (const Figures::Figure& thing : std::exchange(mRecordedAnimations, {}))
        thing->display()->setTouchable(true);
}

}  // namespace orvel
