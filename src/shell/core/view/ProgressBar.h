#pragma once

#include "clientlib/shellui/pictures/SUSkeletonMovie.h"
#include "runtime/display/Image.h"

/// The full-screen loading bar: a figure for each step, in the middle of a picture.
class ProgressBar : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<ProgressBar>;

    ProgressBar(shellui::SUSkeletonMovie::Ptr movie, const rt::Image::Ptr& backdrop);

    /// In percent. A step that the figure does not know changes nothing.
    void setRatio(int percent);

private:
    shellui::SUSkeletonMovie::Ptr _movie;
};
