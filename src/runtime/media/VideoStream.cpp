#include "runtime/media/VideoStream.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Directories.h"
#include "runtime/base/Heap.h"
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
    std::function<void()> onSeek;
    std::function<void()> onEnd;
    std::function<void(const QString& reason)> onError;

    void open(const QUrl& url, double volume) {
        _url = url;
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
        connect(_media.get(), &QMediaPlayer::errorOccurred, this,
                [this](QMediaPlayer::Error, const QString& reason) { fail(reason); });
        _media->setSource(url);
        _media->play();
    }

    void setVolume(double volume) {
        _volume = volume;
        if (_media->audioOutput())
            _media->audioOutput()->setVolume(_isReopening ? 0 : float(volume));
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

    void seek(double seconds) {
        _soughtFrom = _media->position();
        _position = qint64(seconds * 1000);
        goOn();
        later(onSeek);
    }

    /// The picture that was sent has arrived.
    void sendNextFrame() {
        _isFrameUnderWay = false;
        sendFrame(std::exchange(_waitingFrame, {}));
    }

private:
    /// It may have ended, or be about to.
    void goOn() {
        if (!_isPaused) _media->play();
        _media->setPosition(_position);
    }

    /// The decoder tells of its end some time later, and stops for it even when a seek has led far
    /// back meanwhile.
    void end() {
        const bool isOfThePast = _media->position() < std::exchange(_soughtFrom, 0) / 2;
        isOfThePast ? goOn() : later(onEnd);
    }

    /// The decoder gives up when this thread is held up for a moment, as on a busy machine. So a
    /// video that has begun is broken only when it fails again and again at one place.
    void fail(const QString& reason) {
        // More errors follow from the first.
        _media->disconnect(this);
        if (std::abs(_position - _failedAt) > ONE_PLACE_MS) _failures = 0;
        _failedAt = _position;
        if (!onLoaded && ++_failures <= RETRIES)
            QMetaObject::invokeMethod(this, &Player::openAgain, Qt::QueuedConnection);
        else
            later([report = onError, reason] { report(reason); });
    }

    void openAgain() {
        _isStarting = _isReopening = true;
        open(_url, _volume);
    }

    void noteMotion(qint64 position) {
        if (position <= 0) return;
        const bool isFirst = std::exchange(_isStarting, false);
        // A seek before the first motion is lost.
        if (std::exchange(_isReopening, false)) {
            _media->setPosition(_position);
            setVolume(_volume);
        } else {
            _position = position;
        }
        if (isFirst && _isPaused) _media->pause();
    }

    void sendFrame(const QVideoFrame& frame) {
        if (!frame.isValid() || _isReopening) return;
        // When the main thread is behind, only the newest picture waits. It may be the last.
        _waitingFrame = std::exchange(_isFrameUnderWay, true) ? frame : QVideoFrame();
        if (_waitingFrame.isValid()) return;
        const double time = double(_media->position()) / 1000;
        later([report = onFrame, picture = pictureOf(frame), time] { report(picture, time); });
    }

    void sendStatus(QMediaPlayer::MediaStatus status) {
        if (status == QMediaPlayer::EndOfMedia) end();
        if (status != QMediaPlayer::LoadedMedia) return;
        // A file that was cut off before its first picture would neither play nor end.
        if (!_media->hasVideo()) return fail("it holds no pictures");
        if (!onLoaded) return;
        _isStarting = !_isPaused;
        const QSize size = _media->metaData().value(QMediaMetaData::Resolution).toSize();
        const double duration = double(_media->duration()) / 1000;
        later([report = std::exchange(onLoaded, nullptr), duration, size] {
            report(duration, size);
        });
    }

    static constexpr int RETRIES = 3;
    static constexpr qint64 ONE_PLACE_MS = 2000;

    std::unique_ptr<QMediaPlayer> _media;
    QUrl _url;
    double _volume = 1;
    qint64 _position = 0;  // ms
    qint64 _soughtFrom = 0;
    qint64 _failedAt = 0;
    int _failures = 0;
    bool _isStarting = false;
    bool _isReopening = false;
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
    // The decoder is about to take more than anything else in the app.
    trimHeap();
    _player = new Player;
    // A server may keep silent, and then the clock must go on.
    _errand.emplace("a video", file.isEmpty() ? Errand::Kind::Alongside : Errand::Kind::Awaited);
    _player->onFrame = _life.bind([this](const QImage& picture, double time) {
        _picture = picture;
        if (_seeksUnderWay == 0) _time = time;
        post([](Player& player) { player.sendNextFrame(); });
        dispatchEventWith("frame");
    });
    _player->onLoaded = _life.bind([this](double duration, QSize size) {
        const auto self = shared(this);
        _duration = duration;
        if (_errand) _errand.emplace("a video", Errand::Kind::Alongside);
        sendStatus("NetStream.Play.Start");
        dispatchEventWith(
            "metadata", false,
            Value::object(
                {{"duration", duration}, {"width", size.width()}, {"height", size.height()}}));
    });
    _player->onSeek = _life.bind([this] { --_seeksUnderWay; });
    _player->onEnd = _life.bind([this] {
        _isLoaded = true;
        if (_seeksUnderWay > 0) return;
        _time = _duration;
        _errand.reset();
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
    ++_seeksUnderWay;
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
    _seeksUnderWay = 0;
    _isLoaded = false;
    _picture = {};
}

void VideoStream::dispose() {
    close();
    EventDispatcher::dispose();
}

}  // namespace rt
