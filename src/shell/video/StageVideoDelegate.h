#pragma once

#include "runtime/display/TouchLock.h"
#include "shell/video/ControlsMovie.h"
#include "shell/video/StageVideoPlayer.h"
#include "shell/video/VideoPlaySetting.h"

/// The window in which the videos of a play list fill the screen, with buttons that a tap calls and
/// that hide again by themselves. Between two videos the app shows.
class StageVideoDelegate : public rt::EventDispatcher {
public:
    static inline const QString EVENT_INITIALIZE_COMPLETE = "EVENT_INITIALIZE_COMPLETE";
    static inline const QString EVENT_INITIALIZE_FAIL = "EVENT_INITIALIZE_FAIL";
    /// The pupil left; the video is paused and stays open.
    static inline const QString EVENT_QUIT_FULL_SCREEN = "EVENT_QUIT_FULL_SCREEN";
    /// The current video cannot be played, and the window closes.
    static inline const QString EVENT_VIDEO_ERROR = "EVENT_VIDEO_ERROR";
    /// The app shows until the next video does.
    static inline const QString EVENT_VIDEO_LOAD_WAITING = "EVENT_VIDEO_LOAD_WAITING";
    static inline const QString EVENT_VIDEO_LOAD_COMPLETE = "EVENT_VIDEO_LOAD_COMPLETE";

    /// The list must last until destory().
    explicit StageVideoDelegate(VideoPlaySetting& setting);

    /// Throws rt::ArgumentError for an empty address.
    void loadUI(const QString& url);
    bool uiLoaded() const { return bool(_controls); }
    const ControlsMovie::Ptr& controls() const { return _controls; }

    /// The current one of the list, from its beginning.
    virtual void playVideo();
    /// Opens the window again on a paused video.
    virtual void resumePlay();
    /// The window, and whether it counts as paused, stay as they are.
    virtual void closeVideo();
    /// The video stays as it is.
    void closeVideoWindow();
    void destory();
    bool isPause() const { return _isPause; }

protected:
    virtual void playComplete();
    virtual void pauseVideo();
    virtual void playModeChange();
    virtual void setBtnCycle();
    virtual void hideControllerLater();

    void setBtnPlay();
    /// Shows the controls, or hides them when they show.
    void showController();
    bool showsController() const { return _controls && _controls->view()->visible(); }
    /// A button was used: the controls stay for another while.
    void showForMoreTime();
    /// Lets the app show for a moment, then plays the current video of the list.
    void playAfterWaiting();

    VideoPlaySetting& _setting;
    ControlsMovie::Ptr _controls;
    bool _isPause = false;
    rt::Lifetime _countdown;

private:
    void loadComplete(const ControlsMovie::Ptr& controls);
    void videoStart();
    void videoPlayFail();
    void initView();
    void hideController();
    void setSwitchBtn();
    void quitFullScreen();

    /// Of the downloaded video after (1) or before (-1) the current one, round the ends of the
    /// list.
    int neighbour(int direction) const;
    void switchVideo(int direction);
    void showWaiting();
    void lockByDelayTime();

    void addNativeEventListener();
    void handleDeactivate();
    void handleActivate();
    void handleBackKey();

    /// The open video is about to give way to the current one of the list.
    bool _isReplaced = false;
    VideoSurface _surface;
    std::shared_ptr<StageVideoPlayer> _video;
    rt::TouchLock _inputLock;
    rt::Lifetime _lockTime;
    rt::Lifetime _fade;
    rt::Lifetime _notices;
    /// Of the delays that lead to a start or to leaving.
    rt::Lifetime _pending;
    rt::Lifetime _loading;
    rt::Lifetime _life;
};
