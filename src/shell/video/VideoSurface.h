#pragma once

#include "runtime/display/Sprite.h"
#include "runtime/video/VideoImage.h"
#include "shell/lists/WaitingTaps.h"

#include <functional>
#include <memory>

/// The whole screen as the place of a video. It shows in place of the app, at the bottom of the
/// native layer, and the picture keeps its shape.
class VideoSurface {
public:
    VideoSurface();
    ~VideoSurface();

    /// A tap on the picture or beside it.
    std::function<void()> onTap;

    /// Whose pictures it shows; null for none.
    void attach(const std::shared_ptr<rt::VideoStream>& stream);

    /// On: the app shows, as at first. Off: the video does.
    void setGpuLayerMode(bool isOn);
    bool showsVideo() const { return _plane->parent(); }

    struct Notices {
        std::function<void()> deactivate;
        std::function<void()> activate;
        /// Only on the one tablet whose back key cannot be left to the app while a video shows.
        std::function<void()> backKey;
    };
    static void listenToApplication(const rt::Lifetime& life, const Notices& notices);

private:
    void onPicture();
    void raiseFrameRate();
    void restoreFrameRate();

    rt::Sprite::Ptr _plane;
    std::shared_ptr<rt::VideoImage> _picture;
    std::weak_ptr<rt::Sprite> _app;
    int _appFrameRate = 0;
    WaitingTaps _taps;
    rt::Lifetime _attachment;
};
