/*
 * Lays a paintable canvas over a skeleton movie; the canvas's visibility doubles as the record of
 * progress, so playMovie marks the thing as coloured by hiding it and reset undoes that by showing
 * it again, wiped.
 */
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/draw/SkDrawItem.h"

namespace orvel::letUsDraw {

SkDrawItem::SkDrawItem(plumo::SUSkeletonMovie::Ptr movie, SoundObject::Ptr word)
    : _movie(std::move(movie)), _word(std::move(word)) {
    _movie->setCurtMovement("start");
    _canvas = BonePicture::of(*_movie->armature(), "draw", *_movie).canvas();
    // The movie goes in first, so that the canvas lies in front of it.
    addChild(_movie);
    addChild(_canvas);
}

rt::Image::Ptr SkDrawItem::getDrawImage(const QString& bone) {
    return BonePicture::takenFrom(*_movie->armature(), bone, *_movie).image();
}

void SkDrawItem::reset() {
    _movie->setCurtMovement("start");
    _canvas->reset();
    _canvas->setVisible(true);
}

void SkDrawItem::playMovie() {
    _canvas->setVisible(false);
    play("animation");
}

void SkDrawItem::play(const QString& movement) {
    _movie->setCurtMovement(movement);
    _movie->play(1);
}

}  // namespace orvel::letUsDraw
