/*
 * Wraps an armature as a display object and drives its animation. A movement is chosen first and
 * then played or stopped; while it plays, a callback held by _playing passes the time of each
 * frame to the armature. Without an armature the object stays usable: playing, stopping and
 * scaling time do nothing.
 */
#include "clientlib/shellui/pictures/SUSkeletonMovie.h"

#include "clientlib/shellui/SUComponentFactory.h"
#include "clientlib/shellui/pictures/SkeletonUtil.h"
#include "clientlib/utils/ResUtil.h"
#include "runtime/display/EachFrame.h"

namespace shellui {

// The list of inner figures reads _armature, which is declared before it and so is initialised
// first.
SUSkeletonMovie::SUSkeletonMovie(rt::Armature::Ptr armature)
    : _armature(std::move(armature)),
      _childArmatureList(SkeletonUtil::getChildArmature(_armature, false)) {
    if (!_armature) return;
    _armature->display()->setScale(1.0 / ResUtil::scaleFactor());
    addChild(_armature->display());
    _movementList = _armature->animation().movementList();
    // value(0) gives an empty name when the armature has no movements, where operator[] would be
    // out of range.
    _curtMovement = _movementList.value(0);
    stop();
}

SUSkeletonMovie::Ptr SUSkeletonMovie::build(const rt::XmlElement::Ptr& item,
                                            SUComponentFactory& factory) {
    // Unlike createSkeletonMovie(), this returns a movie even when no armature was found.
    auto movie = std::make_shared<SUSkeletonMovie>(armatureOf(*item, factory));
    if (item->flag("autoPlay")) movie->play();
    return movie;
}

SUSkeletonMovie::Ptr SUSkeletonMovie::createSkeletonMovie(rt::SkeletonFactory* factory, int index) {
    const rt::Armature::Ptr armature = armatureOf(factory, index);
    return armature ? std::make_shared<SUSkeletonMovie>(armature) : nullptr;
}

rt::Armature::Ptr SUSkeletonMovie::armatureOf(const rt::XmlElement& item,
                                              const SUComponentFactory& factory) {
    const QStringList names = item.attribute("skeleton_args").split(':');
    // "hero:3" asks the factory for "hero" and "armatures/skeleton_movie_3". split() returns at
    // least one entry, so names[0] exists even for an empty attribute.
    return factory.getArmatrueFromFactory(names[0], SK_NAME_PREFIX + names.value(1));
}

rt::Armature::Ptr SUSkeletonMovie::armatureOf(rt::SkeletonFactory* factory, int index) {
    return factory ? factory->buildArmature(SK_NAME_PREFIX + QString::number(index)) : nullptr;
}

void SUSkeletonMovie::play(int playTimes) {
    if (!_armature) return;
    // A second play() restarts the movement but must not add a second callback, or time would pass
    // twice as fast.
    if (!_playing) {
        rt::eachFrame(_playing.emplace().token(), [this](double seconds) {
            rt::deliver([&] { advanceTime(seconds); });
            return true;
        });
    }
    _armature->animation().gotoAndPlay(_curtMovement, -1, -1, playTimes);
}

void SUSkeletonMovie::stop(bool backStart) {
    _playing.reset();
    if (!_armature) return;
    _armature->animation().gotoAndPlay(_curtMovement);
    // The step of 0 puts the parts into the first pose and has to come before the animation stops.
    // Without it the parts stay as last shown.
    if (backStart) _armature->advanceTime(0);
    _armature->animation().stop();
}

void SUSkeletonMovie::advanceTime(double seconds) {
    if (_armature) _armature->advanceTime(seconds);
}

void SUSkeletonMovie::setCurtMovement(const QString& movement) {
    if (!_movementList.contains(movement)) return;
    _curtMovement = movement;
    // This also ends playing, so play() has to follow if the new movement is to run.
    stop();
}

double SUSkeletonMovie::timeScale() const {
    return _armature ? _armature->animation().timeScale : 1;
}

void SUSkeletonMovie::setTimeScale(double scale) {
    if (_armature) _armature->animation().timeScale = scale;
}

void SUSkeletonMovie::clearFadeInTime() {
    for (const rt::Armature::Ptr& child : _childArmatureList)
        SkeletonUtil::clearAnimationFadeInTime(child.get());
    SkeletonUtil::clearAnimationFadeInTime(_armature.get());
}

void SUSkeletonMovie::setChildArmatureLoop(int playTimes) {
    for (const rt::Armature::Ptr& child : _childArmatureList)
        SkeletonUtil::setAnimationLoop(child.get(), playTimes);
}

void SUSkeletonMovie::dispose() {
    if (isDisposed()) return;
    _playing.reset();
    _childArmatureList.clear();
    _movementList.clear();
    // _armature is null before the armature is disposed, so a call that comes back meanwhile finds
    // none.
    if (_armature) std::exchange(_armature, nullptr)->dispose();
    rt::Sprite::dispose();
}

}  // namespace shellui
