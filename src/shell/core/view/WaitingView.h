#pragma once

#include "runtime/display/Image.h"
#include "runtime/display/Sprite.h"
#include "runtime/display/Tween.h"

/// A turning picture around the view's origin. The view takes every touch on the screen, so place
/// it in the middle.
class WaitingView : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<WaitingView>;

    /// `period` is how many seconds a full turn takes.
    explicit WaitingView(const rt::Image::Ptr& image, double period = 1);

    /// Goes on from the angle where it stopped.
    void play();
    void stop();
    bool isPlaying() const { return _turn != nullptr; }

    void destroy();
    void dispose() override { destroy(); }

private:
    rt::Sprite::Ptr _spinner;
    double _period;
    std::shared_ptr<rt::Tween> _turn;
};
