/*
 * Plays one video at a time on a surface it does not own and reports by events. setVideoSource
 * merely stores the source unless autoPlay is set; the first play opens the stream, and later ones
 * resume it. During play the stage's frame event drives checkPlayProgress, which keeps the time
 * and finds the end. _open holds the listeners of the stream, _ticks the one for frames.
 */
#include "shell/library/LibraryStageVideoPlayer.h"

#include "runtime/base/Logger.h"
#include "runtime/display/Screen.h"

namespace {

const rt::Logger logger("LibraryStageVideoPlayer");

constexpr int picturesUntilReady = 2;
constexpr double secondsBeforeEnd = 0.2;

}  // namespace

void LibraryStageVideoPlayer::setVideoSource(const QString& source) {
    if (source == _videoSource) return;
    // Skips the seek to the start, since this stream is closed right after.
    stop(false);
    closeVideo();
    _currentTime = _totalTime = 0;
    dispatchEventWith(EVENT_VIDEO_TIME_CHANGED);
    _videoSource = source;
    if (autoPlay) play();
}

bool LibraryStageVideoPlayer::hasSource() const {
    if (_videoSource.isEmpty()) logger.error("videoSource must be set correct!");
    return !_videoSource.isEmpty();
}

void LibraryStageVideoPlayer::play() {
    if (std::exchange(_isPlaying, true) || !hasSource()) return;
    if (!_stream) return openVideo();
    _stream->resume();
    followTime();
}

void LibraryStageVideoPlayer::pause() {
    if (!std::exchange(_isPlaying, false) || !hasSource() || !_stream) return;
    _stream->pause();
    _ticks.restart();
}

void LibraryStageVideoPlayer::stop(bool backStart) {
    pause();
    if (backStart) seek(0);
}

void LibraryStageVideoPlayer::seek(double seconds) {
    if (!hasSource() || !_stream) return;
    _currentTime = std::clamp(seconds, 0.0, _totalTime);
    _stream->seek(_currentTime);
    dispatchEventWith(EVENT_VIDEO_TIME_CHANGED);
}

void LibraryStageVideoPlayer::destroy() {
    closeVideo();
    dispose();
}

void LibraryStageVideoPlayer::openVideo() {
    _stream = std::make_shared<rt::VideoStream>();
    _videoRenderTimes = 0;
    _stream->on("status", _open, [this](const rt::Event& event) { onStatus(event.data.text()); });
    _stream->on("frame", _open, [this] { onPicture(); });
    _stream->on("metadata", _open, [this](const rt::Event& event) {
        // With 0.0 as its first argument std::max also turns NaN into 0, which checkPlayProgress
        // takes as an unknown length.
        _totalTime = std::max(0.0, event.data["duration"].toNumber());
        dispatchEventWith(EVENT_VIDEO_TIME_CHANGED);
    });
    _surface.attach(_stream);
    _stream->play(_videoSource);
}

void LibraryStageVideoPlayer::closeVideo() {
    _open.restart();
    _ticks.restart();
    if (!_stream) return;
    _surface.attach(nullptr);
    std::exchange(_stream, nullptr)->dispose();
}

// Stop counts only while playing, so one that arrives after complete has paused the player does
// not report a second end.
void LibraryStageVideoPlayer::onStatus(const QString& code) {
    if (code == "NetStream.Play.Failed")
        dispatchEventWith(EVENT_VIDEO_ERROR);
    else if (code == "NetStream.Play.StreamNotFound")
        dispatchEventWith(EVENT_VIDEO_NOT_FOUND);
    else if (code == "NetStream.Play.Stop" && _isPlaying)
        complete();  // of a stream that has not told its length
}

void LibraryStageVideoPlayer::onPicture() {
    // Testing for equality gives one ready event per opened stream, at its second picture.
    if (++_videoRenderTimes != picturesUntilReady) return;
    if (_isPlaying) followTime();
    dispatchEventWith(EVENT_VIDEO_READY);
}

void LibraryStageVideoPlayer::followTime() {
    // Both play and onPicture come here; restarting first leaves a single frame listener.
    _ticks.restart();
    rt::Screen::current().stage()->on(rt::events::ENTER_FRAME, _ticks,
                                      [this] { checkPlayProgress(); });
}

void LibraryStageVideoPlayer::checkPlayProgress() {
    _currentTime = _stream->time();
    // A video of 60 s ends at about 59.8 s. While the length is 0 this test is off, and the end
    // comes from onStatus.
    if (_totalTime > 0 && _currentTime + secondsBeforeEnd >= _totalTime) return complete();
    dispatchEventWith(EVENT_VIDEO_TIME_CHANGED);
}

void LibraryStageVideoPlayer::complete() {
    // Pauses and rewinds first, so listeners to the event find the player at rest.
    stop();
    dispatchEventWith(EVENT_VIDEO_COMPLETE);
}
