/*
 * Runs a movie and a group of sounds as one performance. The end of either part leads to
 * endWhenOver(), which waits while the other part still runs. The listeners of one performance
 * share the lifetime _play, which stop() restarts.
 */
#include "orvel/sceneBehaviors/common/pictures/VoicedPicture.h"

#include "runtime/display/EachFrame.h"

namespace orvel {

void VoicedPicture::attach(plumo::SUSkeletonMovie::Ptr movie, SoundObjectGroup::Sounds sounds) {
    stop();
    _movie = std::move(movie);
    _sounds->setSoundObjects(std::move(sounds));
}

void VoicedPicture::play(std::function<void()> onEnd) {
    stop();
    _onEnd = std::move(onEnd);
    _sounds->on(SoundObjectGroup::SOUND_GROUP_END, _play, [this] { endWhenOver(); });
    if (_movie) startMovie();
    const bool soundWaits = _isMoving && _manner == Manner::SoundAfterwards;
    if (!soundWaits && hasSound()) _sounds->play();
    // With neither movie nor sound, no event would report the end, so it is looked for here too.
    endWhenOver();
}

void VoicedPicture::startMovie() {
    _movie->play(_manner == Manner::Looping ? 0 : 1);
    // _isMoving stays false, so a looping movie does not hold back the end.
    if (_manner == Manner::Looping) return;
    _isMoving = true;
    rt::eachFrame(_play.token(), [this](double) {
        if (_movie->isPlaying()) return true;
        if (!_movie->isDisposed()) onMovieEnd();
        return false;
    });
}

void VoicedPicture::onMovieEnd() {
    _isMoving = false;
    _movie->stop(returnsToStart);
    if (_manner == Manner::SoundAfterwards && hasSound()) _sounds->play();
    endWhenOver();
}

void VoicedPicture::endWhenOver() {
    if (isPlaying()) return;
    // Emptied before the call, so that onEnd may start the next play() with its own callback.
    if (const auto onEnd = std::exchange(_onEnd, {})) onEnd();
}

void VoicedPicture::stop() {
    _play.restart();
    _isMoving = false;
    stopSound();
    if (_movie && _movie->isPlaying()) _movie->stop();
}

void VoicedPicture::stopSound() {
    _onEnd = {};
    _sounds->stop();
}

}  // namespace orvel
