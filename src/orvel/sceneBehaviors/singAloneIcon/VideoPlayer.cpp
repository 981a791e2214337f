/*
 * Steers a stream by three states: Waiting, Playing, and Ended while the last picture stays.
 * onStatus() enters Ended when the stream reports its stop, and the delayed stopStream() leaves it
 * by pausing, seeking to the start and, for a loop, resuming.
 */
#include "orvel/sceneBehaviors/singAloneIcon/VideoPlayer.h"

#include "runtime/app/Application.h"
#include "runtime/base/Logger.h"
#include "runtime/display/EachFrame.h"

namespace orvel::singAloneIcon {
namespace {

constexpr double SECONDS_TO_REWIND = 1;

}  // namespace

VideoPlayer::VideoPlayer(const QString& url) {
    _stream->on("status", _life,
                [this, url](const rt::Event& event) { onStatus(event.data.text(), url); });
    restWithTheApp();
    _stream->play(url);
    // Leaves the stream opened but paused at its start.
    stopStream();
}

void VideoPlayer::restWithTheApp() {
    rt::application().on(rt::Application::DEACTIVATE, _life, [this] {
        // _state is left as it is, so that coming back resumes only what was playing.
        if (isPlaying()) _stream->pause();
    });
    rt::application().on(rt::Application::ACTIVATE, _life, [this] {
        if (isPlaying()) _stream->resume();
    });
}

void VideoPlayer::onStatus(const QString& code, const QString& url) {
    static const rt::Logger log("VideoPlayer");
    if (code == "NetStream.Play.StreamNotFound") log.debug("Unable to locate video: {0}", {url});
    _opening.reset();
    if (code != "NetStream.Play.Stop") return;
    // The notice may cross a pause on its way.
    stopStream(isLoop && isPlaying(), true);
    // Called as the video ends, a second before it is rewound.
    if (!isLoop && onPlayComplete) onPlayComplete();
}

void VideoPlayer::pauseStream() {
    if (_state == State::Ended) return stopStream();
    _state = State::Waiting;
    _stream->pause();
}

void VideoPlayer::resumeStream() {
    // In the last second, resuming rewinds first, so that the video starts from the beginning.
    if (_state == State::Ended) stopStream();
    _state = State::Playing;
    _stream->resume();
}

void VideoPlayer::stopStream(bool needAutoRestart, bool needDelay) {
    // Drops a rewind that is still due, so that it cannot strike after a newer command.
    _rewinding.restart();
    _state = needDelay ? State::Ended : State::Waiting;
    if (needDelay)
        return rt::afterFrames(_rewinding.token(), SECONDS_TO_REWIND,
                               [=, this] { stopStream(needAutoRestart); });
    _stream->pause();
    _stream->seek(0);
    if (needAutoRestart) resumeStream();
}

}  // namespace orvel::singAloneIcon
