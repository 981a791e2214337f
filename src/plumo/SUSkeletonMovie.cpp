/*
 * Wraps an armature as a movie whose fade-in time is cleared at construction, made either from a
 * layout item or by number from a skeleton factory.
 */
#include "plumo/SUSkeletonMovie.h"

namespace plumo {

SUSkeletonMovie::SUSkeletonMovie(rt::Armature::Ptr armature)
    : shellui::SUSkeletonMovie(std::move(armature)) {
    clearFadeInTime();
}

SUSkeletonMovie::Ptr SUSkeletonMovie::build(const Item& item, Factory& factory) {
    auto movie = std::make_shared<SUSkeletonMovie>(armatureOf(*item, factory));
    if (item->flag("autoPlay")) movie->play();
    return movie;
}

SUSkeletonMovie::Ptr SUSkeletonMovie::createSkeletonMovie(rt::SkeletonFactory* factory, int index) {
    const rt::Armature::Ptr armature = armatureOf(factory, index);
    return armature ? std::make_shared<SUSkeletonMovie>(armature) : nullptr;
}

// Without an armature nothing plays, so the answer is false.
bool SUSkeletonMovie::isPlaying() const {
    return armature() && armature()->animation().isPlaying();
}

}  // namespace plumo
