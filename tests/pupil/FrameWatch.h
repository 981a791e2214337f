#pragma once

#include "runtime/display/Screen.h"

namespace scripted {

/// Draws the screen's frames as a window without a graphics card does, only where they change, and
/// tells whether that was right and whether they were needed. OpenGL must be current.
class FrameWatch {
public:
    explicit FrameWatch(rt::Screen& screen);
    ~FrameWatch();
    FrameWatch(const FrameWatch&) = delete;

    /// Draws the next frame at once, and also whole. Answers where the two differ.
    QRect stalePixels();

    /// How many pixels the last frame has drawn, if it was asked for.
    int drawnPixels() const { return _drawnPixels; }
    /// How many frames in a row were asked for up to now, though they changed nothing.
    int needlessFrames() const { return _needlessFrames; }

private:
    class TwinGpu;

    void draw();

    rt::Screen& _screen;
    std::shared_ptr<TwinGpu> _gpu;
    QImage _picture;
    int _drawnPixels = 0;
    int _needlessFrames = 0;
    rt::Lifetime _life;
};

}  // namespace scripted
