#pragma once

#include "shell/lists/Panels.h"
#include "shell/video/StageVideoDelegate.h"

/// Shows course videos for a list: opens the player window, covers the list between two videos,
/// remembers the one that the pupil saw last, and has one that is broken downloaded again.
///
///     _show.prepare([this] { _show.play(key); });
class VideoShow {
public:
    static inline QString VideoControlsUrl = ControlsMovie::urlOf("Video_Controller");
    static inline const QString VIDEO_ERROR = "视频损坏啦，请重新下载~";
    static inline const QString PLAYER_ERROR = "初始化播放器出错了！";

    struct Options {
        /// Takes no touches from prepare() until the window has closed.
        rt::DisplayObject::Ptr list;
        /// Lies above the list. It is given the size of the screen; its picture stands for videos
        /// that have no cover.
        rt::Image::Ptr loadingPic;
        // For the analytics.
        QString listPage;
        QString playPage;
        Panels::Kind panel = Panels::Kind::Plain;
        std::function<int(const QString& key)> courseOf;
        /// The window has closed on the current video of the play list, perhaps a broken one.
        std::function<void()> onQuit;
    };

    /// The window is one over the same play list, which must outlast this.
    VideoShow(VideoPlaySetting& setting, std::shared_ptr<StageVideoDelegate> window,
              Options options);
    ~VideoShow();

    /// Calls once the window is ready to play, or tells the pupil that it cannot be.
    void prepare(const std::function<void()>& onReady);
    /// A video of the play list. The one that the pupil left goes on where it stood.
    void play(const QString& key);
    /// Closes the video that the pupil left.
    void closeVideo();

private:
    void initFail();
    void videoLoadWaiting();
    void videoLoadComplete();
    void quitFullScreen();
    void videoError();

    VideoPlaySetting& _setting;
    std::shared_ptr<StageVideoDelegate> _window;
    Options _options;
    rt::Texture::Ptr _defaultCover;
    /// Null when no video waits to go on.
    QString _leftKey;
    rt::TouchLock _lock;
    rt::Lifetime _preparing;
    rt::Lifetime _life;
};
