#pragma once

#include "runtime/base/Clock.h"
#include "runtime/display/Image.h"
#include "runtime/display/Tween.h"

#include <vector>

/// Shows the logos of the pupil's schools at the top of the lobby, one after the other.
class SchoolLogoSlot {
public:
    static constexpr qint64 PERIOD = 30'000;  // ms

    /// The image's own picture shows until the first change.
    explicit SchoolLogoSlot(rt::Image::Ptr image);
    ~SchoolLogoSlot() { stopFade(); }

    /// Not empty.
    void startShowLogos(std::vector<rt::Texture::Ptr> logos);
    /// Nothing shows any more.
    void stopShowLogos();
    /// The same for logos; the image's own picture stays.
    void dropLogos() {
        if (!_schoolLogos.empty()) stopShowLogos();
    }

private:
    void showLogos(size_t index);
    void show(const rt::Texture::Ptr& texture);
    void fadeTo(double alpha, double seconds, const std::function<void()>& then = {});
    void stopFade();

    rt::Image::Ptr _image;
    rt::Texture::Ptr _defaultTexture;
    std::vector<rt::Texture::Ptr> _schoolLogos;
    size_t _index = 0;
    rt::Clock::TimerId _timer = 0;
    std::shared_ptr<rt::Tween> _fade;
    rt::Lifetime _life;
};
