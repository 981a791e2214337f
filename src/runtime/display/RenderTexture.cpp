/*
 * Draws into a texture of its own outside of the screen's frames. draw, clear and read all go
 * through paint, which sets up a Painter on the texture's picture and runs the given function
 * between begin and end, or does nothing without a Gpu.
 */
#include "runtime/display/RenderTexture.h"

#include "runtime/base/Error.h"
#include "runtime/display/Painter.h"
#include "runtime/display/Screen.h"

#include <cmath>

namespace rt {

RenderTexture::RenderTexture(double width, double height, double scale) {
    auto picture = std::make_shared<Picture>();
    picture->scale = scale > 0 ? scale : Screen::current().contentScaleFactor();
    // Rounded up so that no part of a pixel is lost: a width of 10.2 at a scale of 2 needs 21
    // pixels.
    picture->size = {int(std::ceil(width * picture->scale)),
                     int(std::ceil(height * picture->scale))};
    if (picture->size.isEmpty()) throw ArgumentError("a texture needs a size");
    _texture = Texture::fromPicture(std::move(picture));
}

void RenderTexture::paint(const std::function<void(Painter&)>& draw) const {
    const std::shared_ptr<Gpu> gpu = Screen::exists() ? Screen::current().gpu() : nullptr;
    const std::shared_ptr<Picture>& picture = _texture->picture();
    if (!gpu || !picture) return;
    // The target is made at the first use on this Gpu, which lets a RenderTexture be constructed
    // before there is one.
    if (!picture->on(*gpu)) picture->makeTarget(*gpu);

    Painter painter(gpu);
    painter.isStill = true;
    // The scaling lets callers draw in design units while the target is measured in pixels.
    painter.begin(picture->on(*gpu), picture->size,
                  Matrix::scaling(picture->scale, picture->scale));
    draw(painter);
    painter.end();
}

void RenderTexture::draw(DisplayObject& object, const Matrix* matrix, double alpha) {
    paint([&](Painter& painter) {
        // The object puts its own position on top, which the other one replaces.
        painter.push(matrix ? object.transformation().inverted().then(*matrix) : Matrix(), alpha,
                     BlendMode::Inherit);
        object.draw(painter);
        painter.pop();
    });
    Texture::countChange();
}

void RenderTexture::clear() {
    paint([](Painter& painter) { painter.gpu().clear(0, 0); });
    Texture::countChange();
}

QImage RenderTexture::read() const {
    QImage pixels;
    paint([&](Painter& painter) { pixels = painter.read(); });
    return pixels;
}

}  // namespace rt
