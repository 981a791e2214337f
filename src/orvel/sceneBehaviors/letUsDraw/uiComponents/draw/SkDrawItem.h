#pragma once

#include "clientlib/sound/SoundObject.h"
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/BonePicture.h"
#include "plumo/SUSkeletonMovie.h"

namespace orvel::letUsDraw {

/// A thing on the board: a canvas over its bone "draw" until it is coloured, then its movie.
class SkDrawItem : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<SkDrawItem>;

    SkDrawItem(plumo::SUSkeletonMovie::Ptr movie, SoundObject::Ptr word);

    /// Takes the bone out of the movie.
    rt::Image::Ptr getDrawImage(const QString& bone);
    const PencilDrawCanvas::Ptr& canvas() const { return _canvas; }
    const SoundObject::Ptr& word() const { return _word; }
    bool hasComplete() const { return !_canvas->visible(); }
    bool isMoving() const { return _movie->isPlaying(); }

    /// Uncoloured, with a clean canvas.
    void reset();
    /// It counts as coloured from now on.
    void playMovie();
    void setMovieEnd() { play("end"); }

private:
    void play(const QString& movement);

    plumo::SUSkeletonMovie::Ptr _movie;
    SoundObject::Ptr _word;
    PencilDrawCanvas::Ptr _canvas;
};

}  // namespace orvel::letUsDraw
