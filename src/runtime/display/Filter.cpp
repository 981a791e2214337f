/*
 * Turns filter settings into painter effects. Each render() gets the object as a picture and draws
 * its result over the same area; the shadow needs a captured picture in between.
 */
#include "runtime/display/Filter.h"

#include "runtime/display/Painter.h"

#include <cmath>

namespace rt {

void ColorMatrixFilter::render(Painter& painter, const Texture& picture, const QRectF& area) const {
    std::vector<float> values(_matrix.begin(), _matrix.end());
    // The offsets are the fifth of every five values (4, 9, 14, 19). They come as 0 to 255 and are
    // sent as fractions: 51 becomes 0.2.
    for (size_t offset = 4; offset < values.size(); offset += 5)
        values[offset] /= 255;
    painter.drawWithEffect(picture, area, DrawState::Effect::ColorMatrix, std::move(values));
}

std::shared_ptr<ShadowFilter> ShadowFilter::dropShadow(double distance, double angle, quint32 rgb,
                                                       double alpha, double blur) {
    auto filter = std::make_shared<ShadowFilter>();
    filter->_distance = distance;
    filter->_angle = angle;
    filter->_rgb = rgb;
    filter->_alpha = alpha;
    filter->_blur = blur;
    return filter;
}

std::shared_ptr<ShadowFilter> ShadowFilter::glow(quint32 rgb, double alpha, double blur) {
    return dropShadow(0, 0, rgb, alpha, blur);
}

double ShadowFilter::margin() const {
    // With the default distance of 4 and blur of 2 this is 8 units, the furthest the shadow gets
    // along one axis.
    return _distance + 2 * _blur;
}

QPointF ShadowFilter::offset() const {
    return {std::cos(_angle) * _distance, std::sin(_angle) * _distance};
}

void ShadowFilter::render(Painter& painter, const Texture& picture, const QRectF& area) const {
    // One pass across, one down; the second also colours the shadow.
    constexpr float steps = 6;
    const float reach = float(_blur * 2) / steps;
    // Steps are sent as fractions of the picture, so they are divided by the area's size.
    const float stepX = reach / float(area.width());
    const float stepY = reach / float(area.height());
    const auto across = painter.capture(area, [&] {
        painter.drawWithEffect(picture, area, DrawState::Effect::Blur,
                               {stepX, 0, steps, 0, 0, 0, 0});
    });
    if (across) {
        const auto channel = [&](int shift) { return float(_rgb >> shift & 0xFF) / 255; };
        painter.drawWithEffect(
            *across, area.translated(offset()), DrawState::Effect::Blur,
            {0, stepY, steps, channel(16), channel(8), channel(0), float(_alpha)});
    }
    // Drawn last, to lie above its shadow; without the captured pass it is drawn alone.
    painter.drawTexture(picture, area);
}

}  // namespace rt
