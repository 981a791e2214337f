/*
 * Keeps at most one stream open and turns its raw events into the three of this class. play()
 * closes the old stream and adds the listeners before it starts the new one, so that nothing from
 * the start is missed.
 */
#include "shell/video/StageVideoPlayer.h"

void StageVideoPlayer::play(const QString& url) {
    closeVideo();
    _url = url;
    _stream = std::make_shared<rt::VideoStream>();
    _stream->on("status", _open, [this](const rt::Event& event) { onStatus(event.data.text()); });
    _stream->on("frame", _firstPicture, [this] {
        // The stream reports later pictures too; ending the listener here gives one PLAY_START for
        // each play().
        _firstPicture.restart();
        dispatchEventWith(PLAY_START);
    });
    _surface.attach(_stream);
    _stream->play(url);
}

// Other status codes are ignored.
void StageVideoPlayer::onStatus(const QString& code) {
    if (code == "NetStream.Play.Stop")
        dispatchEventWith(PLAY_COMPLETE);
    else if (code == "NetStream.Play.Failed" || code == "NetStream.Play.StreamNotFound")
        dispatchEventWith(VIDEO_DELETED);
}

void StageVideoPlayer::pause() {
    if (_stream) _stream->pause();
}

void StageVideoPlayer::resume() {
    if (_stream) _stream->resume();
}

void StageVideoPlayer::closeVideo() {
    if (!_stream) return;
    // The listeners end first, so that nothing the stream reports while it closes is passed on.
    _firstPicture.restart();
    _open.restart();
    _surface.attach(nullptr);
    std::exchange(_stream, nullptr)->dispose();
}
