#pragma once

#include "orvel/sceneBehaviors/common/SoundObjectGroup.h"
#include "plumo/SUSkeletonMovie.h"

namespace orvel {

/// An animated picture with what it says. Either may be missing, and has then ended at once.
class VoicedPicture {
public:
    enum class Manner {
        Together,
        SoundAfterwards,
        /// The picture moves until stop(); only the sound ends.
        Looping,
    };

    explicit VoicedPicture(Manner manner = Manner::Together) : _manner(manner) {}
    ~VoicedPicture() { _sounds->stop(); }

    /// Stops what it had before. The picture stays the caller's, and keeps its pose.
    void attach(plumo::SUSkeletonMovie::Ptr movie, SoundObjectGroup::Sounds sounds);
    const plumo::SUSkeletonMovie::Ptr& movie() const { return _movie; }
    bool hasSound() const { return _sounds->hasSound(); }
    /// For the gap between several sounds.
    SoundObjectGroup& sounds() { return *_sounds; }
    /// Otherwise the picture rests on its last frame.
    bool returnsToStart = false;

    /// From the start, the movie's present movement. `onEnd` follows once, when both have ended.
    void play(std::function<void()> onEnd = {});
    /// What plays goes back to its first frame. No onEnd follows.
    void stop();
    /// The picture moves on. No onEnd follows.
    void stopSound();
    bool isPlaying() const { return _isMoving || _sounds->isPlaying(); }

private:
    void startMovie();
    void onMovieEnd();
    void endWhenOver();

    const Manner _manner;
    plumo::SUSkeletonMovie::Ptr _movie;
    const SoundObjectGroup::Ptr _sounds = std::make_shared<SoundObjectGroup>();
    std::function<void()> _onEnd;
    bool _isMoving = false;
    rt::Lifetime _play;
};

}  // namespace orvel
