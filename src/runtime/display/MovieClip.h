#pragma once

#include "runtime/display/Image.h"
#include "runtime/display/Juggler.h"

#include <functional>
#include <vector>

namespace rt {

/// A frame animation: frame k shows texture k. It moves only while a juggler holds it, and sends
/// "complete" at the end of each round.
class MovieClip : public Image, public Animatable {
public:
    using Ptr = std::shared_ptr<MovieClip>;

    /// Throws ArgumentError without textures. An empty entry shows nothing.
    explicit MovieClip(std::vector<Texture::Ptr> textures, double framesPerSecond = 12);

    int numFrames() const { return int(_frames.size()); }
    int currentFrame() const { return _currentFrame; }
    /// Limited to the frames there are.
    void setCurrentFrame(int frame);
    const Texture::Ptr& frameTexture(int frame) const { return _frames[size_t(frame)]; }
    /// Runs whenever playing reaches the frame.
    void setFrameAction(int frame, std::function<void()> action);

    void play();
    void pause();
    void stop();  // pause at the first frame
    bool isPlaying() const { return _isPlaying && !isComplete(); }
    bool isComplete() const { return !loop && _position >= numFrames(); }
    double duration() const { return double(numFrames()) / framesPerSecond; }
    double framesPerSecond;
    bool loop = true;

    void advanceTime(double seconds) override;

private:
    void show(int frame);
    void reach(int frame);

    std::vector<Texture::Ptr> _frames;
    std::vector<std::function<void()>> _actions;
    int _currentFrame = 0;
    double _position = 0;  // in frames
    bool _isPlaying = true;
};

}  // namespace rt
