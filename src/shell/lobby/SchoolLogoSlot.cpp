/*
 * Runs a list of textures through one image: a visible picture fades out, the texture is swapped,
 * and the new one fades in. A repeating timer drives the cycle. Only one tween at a time works on
 * the alpha, as each new fade stops the one before it.
 */
#include "shell/lobby/SchoolLogoSlot.h"

#include "clientlib/preloading/GpuDisplayUtil.h"
#include "clientlib/shellui/UIHelper.h"

namespace {

constexpr double fadeOutTime = 0.2;  // s
constexpr double fadeInTime = 0.8;

}  // namespace

SchoolLogoSlot::SchoolLogoSlot(rt::Image::Ptr image)
    : _image(std::move(image)), _defaultTexture(_image->texture()) {}

void SchoolLogoSlot::startShowLogos(std::vector<rt::Texture::Ptr> logos) {
    rt::clock().cancel(_timer);
    _schoolLogos = std::move(logos);
    showLogos(0);
    if (_schoolLogos.size() == 1) return;
    _timer =
        rt::clock().every(PERIOD, _life, [this] { showLogos((_index + 1) % _schoolLogos.size()); });
}

/// The schools' logos may be gone the next moment, so only the picture of the slot takes its time.
void SchoolLogoSlot::stopShowLogos() {
    // Goes before the clear, because a tick on an empty list would take the index modulo zero.
    rt::clock().cancel(_timer);
    _schoolLogos.clear();
    if (_image->texture() == _defaultTexture) return fadeTo(0, fadeOutTime);
    stopFade();
    _image->setAlpha(0);
    show(_defaultTexture);
}

void SchoolLogoSlot::showLogos(size_t index) {
    _index = index;
    const auto change = [this] {
        show(_schoolLogos[_index]);
        fadeTo(1, fadeInTime);
    };
    // At alpha 1 the old picture first fades for 0.2 s and the swap waits for the end of it; at
    // any other alpha, as after stopShowLogos, the swap comes at once.
    const bool isOpaque = _image->alpha() == 1;
    isOpaque ? fadeTo(0, fadeOutTime, change) : change();
}

void SchoolLogoSlot::show(const rt::Texture::Ptr& texture) {
    _image->setTexture(texture);
    _image->readjustSize();
    shellui::UIHelper::gravityHorizontal(*_image, "center", false);
}

void SchoolLogoSlot::fadeTo(double alpha, double seconds, const std::function<void()>& then) {
    stopFade();
    _fade = std::make_shared<rt::Tween>(_image, seconds);
    _fade->fadeTo(alpha);
    _fade->onComplete = _life.bind([then] {
        if (then) then();
    });
    GpuDisplayUtil::addToJuggler(_fade);
}

void SchoolLogoSlot::stopFade() {
    if (_fade) std::exchange(_fade, nullptr)->stop();
}
