#include "runtime/controls/DefaultSkins.h"

#include "runtime/display/Screen.h"

#include <QPainter>

namespace rt {

Texture::Ptr dotTexture(double diameter, quint32 rgb, double alpha) {
    const double scale =
        Screen::exists() ? std::max(1.0, Screen::current().contentScaleFactor()) : 1;
    const int pixels = std::max(1, qCeil(diameter * scale));
    QImage image(pixels, pixels, QImage::Format_RGBA8888_Premultiplied);
    image.fill(Qt::transparent);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(Qt::NoPen);
    QColor color(QRgb(rgb | 0xFF000000));
    color.setAlphaF(float(alpha));
    painter.setBrush(color);
    painter.drawEllipse(0, 0, pixels, pixels);
    painter.end();
    return Texture::fromImage(image, {.scale = pixels / diameter});
}

}  // namespace rt
