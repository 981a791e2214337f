#pragma once

#include "runtime/base/Errand.h"
#include "runtime/base/EventDispatcher.h"

#include <QImage>
#include <QPointer>
#include <QString>

#include <functional>
#include <optional>

namespace rt {

/// Plays a video file or address. Sends "metadata" (data: duration in seconds, width, height),
/// "frame" for each new picture, and "status" with "NetStream.Play.Start", "NetStream.Play.Stop" at
/// the end, "NetStream.Play.Failed" or "NetStream.Play.StreamNotFound" as data.
class VideoStream : public EventDispatcher {
public:
    VideoStream();
    ~VideoStream() override;

    void play(const QString& address);
    void pause();
    void resume();
    void seek(double seconds);
    void close();
    double time() const { return _time; }  // seconds
    double duration() const { return _duration; }
    /// Nothing of it has still to come over the network.
    bool isLoaded() const { return _isLoaded; }
    void setVolume(double volume);
    /// The latest picture; empty before the first.
    const QImage& picture() const { return _picture; }
    void dispose() override;

private:
    class Player;
    void post(const std::function<void(Player&)>& work) const;
    void sendStatus(const QString& code);

    QPointer<Player> _player;
    double _time = 0;
    int _seeksUnderWay = 0;  // until then, what comes is from before them
    double _duration = 0;
    bool _isLoaded = false;
    double _volume = 1;
    QImage _picture;
    std::optional<Errand> _errand;  // while it opens or plays
    Lifetime _life;
};

}  // namespace rt
