#pragma once

#include "runtime/base/EventDispatcher.h"

#include <QImage>
#include <QString>

#include <memory>

namespace rt {

/// Plays a video file or address. Sends "metadata" (data: duration in seconds, width, height), "frame"
/// for each new picture, and "status" with "NetStream.Play.Start", "NetStream.Play.Stop" at the end,
/// "NetStream.Play.Failed" or "NetStream.Play.StreamNotFound" as data.
class VideoStream : public EventDispatcher {
public:
    VideoStream();
    ~VideoStream() override;

    void play(const QString& address);
    void pause();
    void resume();
    void seek(double seconds);
    void close();
    double time() const;  // seconds
    double duration() const;
    void setVolume(double volume);
    /// The latest picture; empty before the first.
    QImage picture() const;
    void dispose() override { close(); }

private:
    struct Player;
    std::unique_ptr<Player> _player;
};

}  // namespace rt
