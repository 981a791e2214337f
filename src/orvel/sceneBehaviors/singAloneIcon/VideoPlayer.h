#pragma once

#include "runtime/media/VideoStream.h"

namespace orvel::singAloneIcon {

/// Plays a video, which at first waits at its first picture. Its last picture stays for a second,
/// then it is rewound.
class VideoPlayer {
public:
    /// There is no other runtime, so the pictures always go straight into a texture.
    static constexpr bool isRunningOnDevice = true;

    explicit VideoPlayer(const QString& url);
    virtual ~VideoPlayer() { _stream->close(); }

    /// Its value at the moment of the end decides.
    bool isLoop = false;
    /// At the end, unless it loops.
    std::function<void()> onPlayComplete;

    // Each carries out a rewind that is due, without starting again for it.
    void pauseStream();
    void resumeStream();
    void stopStream(bool needAutoRestart = false, bool needDelay = false);

    bool isPlaying() const { return _state == State::Playing; }

protected:
    const std::shared_ptr<rt::VideoStream> _stream = std::make_shared<rt::VideoStream>();

private:
    enum class State { Waiting, Playing, Ended };

    void onStatus(const QString& code, const QString& url);
    void restWithTheApp();

    State _state = State::Waiting;
    /// Until the first notice; a paused stream has no errand of its own.
    std::optional<rt::Errand> _opening{std::in_place, "a song"};
    rt::Lifetime _rewinding, _life;
};

}  // namespace orvel::singAloneIcon
