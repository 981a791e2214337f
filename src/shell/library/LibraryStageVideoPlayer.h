#pragma once

#include "runtime/base/EventDispatcher.h"
#include "shell/video/VideoSurface.h"

/// Plays the video of a work on a surface. Controls and messages are its owner's.
class LibraryStageVideoPlayer : public rt::EventDispatcher {
public:
    /// The video has pictures to show.
    static inline const QString EVENT_VIDEO_READY = "VIDEO_READY";
    /// It has ended, and rests at its beginning.
    static inline const QString EVENT_VIDEO_COMPLETE = "VIDEO_COMPLETE";
    static inline const QString EVENT_VIDEO_ERROR = "VIDEO_ERROR";
    static inline const QString EVENT_VIDEO_NOT_FOUND = "VIDEO_NOT_FOUND";
    static inline const QString EVENT_VIDEO_TIME_CHANGED = "VIDEO_TIME_CHANGED";

    /// The surface must outlast it.
    explicit LibraryStageVideoPlayer(VideoSurface& surface) : _surface(surface) {}

    const QString& videoSource() const { return _videoSource; }
    void setVideoSource(const QString& source);
    /// Whether a new source plays at once.
    bool autoPlay = false;

    void play();
    void pause();
    void stop(bool backStart = true);
    void seek(double seconds);
    void destroy();

    bool isPlaying() const { return _isPlaying; }
    double currentTime() const { return _currentTime; }
    double totalTime() const { return _totalTime; }

private:
    bool hasSource() const;
    void openVideo();
    void closeVideo();
    void onStatus(const QString& code);
    void onPicture();
    void followTime();
    void checkPlayProgress();
    void complete();

    VideoSurface& _surface;
    QString _videoSource;
    std::shared_ptr<rt::VideoStream> _stream;
    double _currentTime = 0;
    double _totalTime = 0;
    bool _isPlaying = false;
    int _videoRenderTimes = 0;
    rt::Lifetime _open;
    rt::Lifetime _ticks;
};
