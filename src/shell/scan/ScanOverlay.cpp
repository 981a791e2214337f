/*
 * Draws the scan screen in layers: backdrop, camera picture, dark mask with a window, and the
 * controls on top. The owner feeds it pictures through showPicture() and switches the moving line;
 * scanRectOf() gives the part of a picture to be read.
 */
#include "shell/scan/ScanOverlay.h"

#include "runtime/display/Screen.h"

#include <QRegion>

namespace {

constexpr QSize design(1024, 768);
constexpr double maskAlpha = 0.7;
constexpr double sweepSeconds = 4;
/// Where no camera's picture is.
constexpr quint32 backdropColor = 0x7E5FC0;

}  // namespace

// Scales the area from 1024 by 768 units to the picture, each axis by itself and rounded down: at
// a width of 512, 101 units become 50.
QRect ScanOverlay::scanRectOf(QSize picture) {
    const auto across = [&](int units) { return picture.width() * units / design.width(); };
    const auto down = [&](int units) { return picture.height() * units / design.height(); };
    return {across(SCAN_AREA_X), down(SCAN_AREA_Y), across(SCAN_AREA_W), down(SCAN_AREA_H)};
}

ScanOverlay::ScanOverlay(rt::Sprite& layer, ControlsMovie::Ptr controls)
    : _controls(std::move(controls)) {
    const QSize screen = rt::Screen::current().pixels();
    _container->setName("scanner");
    _container->addChild(
        std::make_shared<rt::Quad>(screen.width(), screen.height(), backdropColor));
    _container->addChild(_preview);
    addMask();
    _container->addChild(_controls->view());
    stopLine();
    // Index 0 puts the scanner behind whatever the layer already holds.
    layer.addChildAt(_container, 0);
}

ScanOverlay::~ScanOverlay() {
    // Needs the controls, so it comes before they are released.
    stopLine();
    _controls.reset();
    _container->removeFromParent(true);
}

void ScanOverlay::addMask() {
    const QRect screen({}, rt::Screen::current().pixels());
    const double scale = rt::Screen::current().contentScaleFactor();
    const QRectF window((screen.width() - SCAN_AREA_W * scale) / 2, SCAN_AREA_Y * scale,
                        SCAN_AREA_W * scale, SCAN_AREA_H * scale);
    // The rest of the screen is cut into parts that do not overlap, so no spot is darkened twice.
    for (const QRect& part : QRegion(screen).subtracted(window.toRect())) {
        const auto shade = std::make_shared<rt::Quad>(part.width(), part.height(), 0);
        shade->setPosition(part.topLeft());
        shade->setAlpha(maskAlpha);
        _container->addChild(shade);
    }
}

void ScanOverlay::showPicture(const QImage& picture) {
    if (picture.isNull()) return;
    // Later pictures reuse the texture; the first one creates it and gives the preview its size.
    if (_preview->texture()) return _preview->texture()->setImage(picture);
    _preview->setTexture(rt::Texture::fromImage(picture));
    _preview->readjustSize();
}

void ScanOverlay::startLine() {
    stopLine();
    const rt::DisplayObject::Ptr line = _controls->part("line");
    const QRectF area = _controls->part("area")->getBounds();
    // From the line's centre to its y, so that the centre runs along the area. With y 100 and
    // centre 110 this is -10, and for a top of 50 the line starts at 40.
    const double middle = line->y() - line->getBounds().center().y();
    line->setY(area.top() + middle);
    line->setVisible(true);
    _sweep = std::make_shared<rt::Tween>(line, sweepSeconds);
    _sweep->animate("y", area.bottom() + middle);
    _sweep->repeatCount = 0;
    rt::Screen::current().juggler().add(_sweep);
}

void ScanOverlay::stopLine() {
    if (_sweep) std::exchange(_sweep, nullptr)->stop();
    _controls->part("line")->setVisible(false);
}
