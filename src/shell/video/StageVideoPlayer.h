#pragma once

#include "shell/video/VideoSurface.h"

/// Plays one stored video after another on a surface.
class StageVideoPlayer : public rt::EventDispatcher {
public:
    /// The first picture is there.
    static inline const QString PLAY_START = "play_start";
    static inline const QString PLAY_COMPLETE = "play_complete";
    /// The file is missing or cannot be played.
    static inline const QString VIDEO_DELETED = "video_deleted";

    explicit StageVideoPlayer(VideoSurface& surface) : _surface(surface) {}

    /// Closes what is open.
    void play(const QString& url);
    const QString& URL() const { return _url; }
    // Without an open video these do nothing.
    void pause();
    void resume();
    void closeVideo();

private:
    void onStatus(const QString& code);

    VideoSurface& _surface;
    QString _url;
    std::shared_ptr<rt::VideoStream> _stream;
    rt::Lifetime _firstPicture;
    rt::Lifetime _open;
};
