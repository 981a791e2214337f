#include "runtime/media/VideoStream.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Directories.h"
#include "runtime/base/Logger.h"
#include "runtime/media/MediaThread.h"
#include "runtime/media/VideoPicture.h"

#include <QAudioDevice>
#include <QAudioOutput>
#include <QFile>
#include <QMediaDevices>
#include <QMediaMetaData>
#include <QMediaPlayer>
#include <QUrl>
#include <QVideoFrame>
#include <QVideoSink>

namespace rt {

/// Lives in the video thread, and tells in the main thread what happens.
class VideoStream::Player : public QObject {
public:
    std::function<void(const QImage& picture, double time)> onFrame;
    std::function<void(double duration, QSize size)> onLoaded;
    std::function<void()> onEnd;
    std::function<void(const QString& reason)> onError;

    void open(const QUrl& url, double volume) {
        _media = std::make_unique<QMediaPlayer>();
        if (!QMediaDevices::defaultAudioOutput().isNull())
            _media->setAudioOutput(new QAudioOutput(_media.get()));
        setVolume(volume);
        auto* sink = new QVideoSink(_media.get());
        _media->setVideoSink(sink);
        // Queued: the decoder waits for this signal to return, and on a busy machine it gives the
        // whole video up as broken when a picture takes too long to convert.
        connect(sink, &QVideoSink::videoFrameChanged, this, &Player::sendFrame,
                Qt::QueuedConnection);
        connect(_media.get(), &QMediaPlayer::mediaStatusChanged, this, &Player::sendStatus);
        connect(_media.get(), &QMediaPlayer::positionChanged, this, &Player::noteMotion);
        connect(
            _media.get(), &QMediaPlayer::errorOccurred, this,
            [this](QMediaPlayer::Error, const QString& reason) {
                // More errors follow from the first.
                if (onError)
                    later([report = std::exchange(onError, nullptr), reason] { report(reason); });
            });
        _media->setSource(url);
        _media->play();
    }

    void setVolume(double volume) {
        if (_media->audioOutput()) _media->audioOutput()->setVolume(float(volume));
    }

    /// Between its loading and its first motion a pause can hold the decoder for good, so it waits.
    void pause() {
        _isPaused = true;
        if (!_isStarting) _media->pause();
    }

    void resume() {
        _isPaused = false;
        _media->play();
    }

    void seek(double seconds) { _media->setPosition(qint64(seconds * 1000)); }

    /// The picture that was sent has arrived.
    void sendNextFrame() {
        _isFrameUnderWay = false;
        sendFrame(std::exchange(_waitingFrame, {}));
    }

private:
    void noteMotion(qint64 position) {
        if (position > 0 && std::exchange(_isStarting, false) && _isPaused) _media->pause();
    }

    void sendFrame(const QVideoFrame& frame) {
        if (!frame.isValid()) return;
        // When the main thread is behind, only the newest picture waits. It may be the last.
        _waitingFrame = std::exchange(_isFrameUnderWay, true) ? frame : QVideoFrame();
        if (_waitingFrame.isValid()) return;
        const double time = double(_media->position()) / 1000;
        later([report = onFrame, picture = pictureOf(frame), time] { report(picture, time); });
    }

    void sendStatus(QMediaPlayer::MediaStatus status) {
        if (status == QMediaPlayer::EndOfMedia) later(onEnd);
        if (status != QMediaPlayer::LoadedMedia || !onLoaded) return;
        _isStarting = !_isPaused;
        const QSize size = _media->metaData().value(QMediaMetaData::Resolution).toSize();
        const double duration = double(_media->duration()) / 1000;
        later([report = std::exchange(onLoaded, nullptr), duration, size] {
            report(duration, size);
        });
    }

    std::unique_ptr<QMediaPlayer> _media;
    bool _isStarting = false;
    bool _isPaused = false;
    bool _isFrameUnderWay = false;
    QVideoFrame _waitingFrame;
};

VideoStream::VideoStream() = default;

VideoStream::~VideoStream() {
    close();
}

void VideoStream::play(const QString& address) {
    close();
    const QString file = localFile(address);
    const bool isMissing = !file.isEmpty() && !QFile::exists(file);
    if (isMissing) {
        later(_life.bind([this] { sendStatus("NetStream.Play.StreamNotFound"); }));
        return;
    }

    _isLoaded = !file.isEmpty();
    _player = new Player;
    // A server may keep silent, and then the clock must go on.
    _errand.emplace("a video", file.isEmpty() ? Errand::Kind::Alongside : Errand::Kind::Awaited);
    _player->onFrame = _life.bind([this](const QImage& picture, double time) {
        _picture = picture;
        _time = time;
        post([](Player& player) { player.sendNextFrame(); });
        dispatchEventWith("frame");
    });
    _player->onLoaded = _life.bind([this](double duration, QSize size) {
        _duration = duration;
        if (_errand) _errand.emplace("a video", Errand::Kind::Alongside);
        sendStatus("NetStream.Play.Start");
        dispatchEventWith(
            "metadata", false,
            Value::object(
                {{"duration", duration}, {"width", size.width()}, {"height", size.height()}}));
    });
    _player->onEnd = _life.bind([this] {
        _time = _duration;
        _errand.reset();
        _isLoaded = true;
        sendStatus("NetStream.Play.Stop");
    });
    _player->onError = _life.bind([this, isLocal = !file.isEmpty()](const QString& reason) {
        static const Logger log("VideoStream");
        log.warn("cannot play the video: {0}", {reason});
        _errand.reset();
        const bool wasFound = isLocal || _duration > 0;
        sendStatus(wasFound ? "NetStream.Play.Failed" : "NetStream.Play.StreamNotFound");
    });
    moveToMediaThread(*_player, "video");
    const QUrl url = file.isEmpty() ? QUrl(address) : QUrl::fromLocalFile(file);
    post([url, volume = _volume](Player& player) { player.open(url, volume); });
}

void VideoStream::post(const std::function<void(Player&)>& work) const {
    if (!_player) return;
    QMetaObject::invokeMethod(_player, [work, player = _player.data()] { work(*player); });
}

void VideoStream::sendStatus(const QString& code) {
    dispatchEventWith("status", false, code);
}

void VideoStream::pause() {
    _errand.reset();
    post([](Player& player) { player.pause(); });
}

void VideoStream::resume() {
    if (_player) _errand.emplace("a video", Errand::Kind::Alongside);
    post([](Player& player) { player.resume(); });
}

void VideoStream::seek(double seconds) {
    _time = seconds;
    post([seconds](Player& player) { player.seek(seconds); });
}

void VideoStream::setVolume(double volume) {
    _volume = volume;
    post([volume](Player& player) { player.setVolume(volume); });
}

void VideoStream::close() {
    _life.restart();
    if (_player) _player->deleteLater();
    _player.clear();
    _errand.reset();
    _time = _duration = 0;
    _isLoaded = false;
    _picture = {};
}

void VideoStream::dispose() {
    close();
    EventDispatcher::dispose();
}

}  // namespace rt
