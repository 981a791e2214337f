/*
 * Plays a list of textures as frames of an image. advanceTime() turns seconds into frames and
 * walks from one whole frame to the next, so that reach() shows each frame passed and runs its
 * action even when one step spans several.
 */
#include "runtime/display/MovieClip.h"

#include "runtime/base/Error.h"

#include <cmath>

namespace rt {

MovieClip::MovieClip(std::vector<Texture::Ptr> textures, double framesPerSecond)
    : Image(textures.empty() ? nullptr : textures.front()),
      framesPerSecond(framesPerSecond),
      _frames(std::move(textures)),
      _actions(_frames.size()) {
    if (_frames.empty()) throw ArgumentError("a frame animation needs at least one frame");
}

void MovieClip::show(int frame) {
    _currentFrame = frame;
    setTexture(_frames[size_t(frame)]);
}

void MovieClip::setCurrentFrame(int frame) {
    show(std::clamp(frame, 0, numFrames() - 1));
    _position = _currentFrame;
}

void MovieClip::setFrameAction(int frame, std::function<void()> action) {
    _actions[size_t(frame)] = std::move(action);
}

void MovieClip::play() {
    _isPlaying = true;
}

void MovieClip::pause() {
    _isPlaying = false;
}

void MovieClip::stop() {
    _isPlaying = false;
    setCurrentFrame(0);
}

void MovieClip::advanceTime(double seconds) {
    constexpr double trace = 1e-9;  // sums of frame times miss the whole by so much
    // An action or listener may drop the last reference to the clip, so the loop holds one itself.
    const auto self = weak_from_this().lock();
    double left = seconds * framesPerSecond;
    while (left > 0 && isPlaying() && !isDisposed()) {
        // From position 1.5 with 2 frames left, it reaches 2 with 1.5 left, then 3 with 0.5 left,
        // and stops at 3.5.
        const double next = std::floor(_position + trace) + 1;
        if (left < next - _position - trace) {
            _position += left;
            return;
        }
        left -= next - _position;
        reach(int(next));
    }
}

void MovieClip::reach(int frame) {
    const bool isRoundOver = frame >= numFrames();
    // Without loop the position becomes numFrames(), which makes isComplete() true and ends the
    // walk, while the last picture stays.
    _position = isRoundOver && loop ? 0 : frame;
    if (!isRoundOver || loop) {
        show(int(_position));
        // The action is copied, as it may replace itself by setFrameAction() while it runs.
        if (const auto action = _actions[size_t(_currentFrame)]) action();
    }
    if (isRoundOver) dispatchEventWith(events::COMPLETE);
}

}  // namespace rt
