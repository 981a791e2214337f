#pragma once

#include "runtime/display/Image.h"
#include "runtime/display/Tween.h"
#include "shell/video/ControlsMovie.h"

/// What the scan screen shows, on the native layer: the camera's picture, dimmed around a clear
/// window, and the controls with the scan line.
class ScanOverlay {
public:
    // The window, on a screen of 1024 x 768.
    static constexpr int SCAN_AREA_X = 357;
    static constexpr int SCAN_AREA_Y = 155;
    static constexpr int SCAN_AREA_W = 309;
    static constexpr int SCAN_AREA_H = 310;

    /// The part of a camera's picture that is scanned.
    static QRect scanRectOf(QSize picture);

    ScanOverlay(rt::Sprite& layer, ControlsMovie::Ptr controls);
    ~ScanOverlay();

    ControlsMovie& controls() const { return *_controls; }
    void showPicture(const QImage& picture);
    void startLine();
    void stopLine();

private:
    void addMask();

    ControlsMovie::Ptr _controls;
    rt::Sprite::Ptr _container = std::make_shared<rt::Sprite>();
    rt::Image::Ptr _preview = std::make_shared<rt::Image>(nullptr);
    std::shared_ptr<rt::Tween> _sweep;
};
