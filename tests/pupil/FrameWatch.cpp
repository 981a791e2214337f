/*
 * Takes over the drawing of a screen to measure how much each frame draws and whether it was
 * needed. Drawing goes through a twin GPU that keeps one picture up to date by its changes alone
 * and, on request, paints a second one in full. draw() counts pixels and needless frames from the
 * first picture; stalePixels() compares the two to find places that should have been redrawn.
 */
#include "pupil/FrameWatch.h"

#include "runtime/display/CutoutGpu.h"
#include "runtime/display/SparingGpu.h"

namespace scripted {

using rt::GpuTexture;

namespace {

/// A small screen may grow meanwhile.
constexpr QSize leastRoom(1024, 1024);

/// Mipmaps that come later change the rounding of what was drawn without them.
bool isAlike(QRgb one, QRgb other) {
    constexpr int rounding = 2;
    // A channel may differ by 2: 100 and 102 are alike, 100 and 103 are not.
    return one == other ||
           std::max({std::abs(qRed(one) - qRed(other)), std::abs(qGreen(one) - qGreen(other)),
                     std::abs(qBlue(one) - qBlue(other))}) <= rounding;
}

}  // namespace

/// Can draw all that is meant for the window into a second picture too, at once.
class FrameWatch::TwinGpu : public rt::SparingGpu {
public:
    TwinGpu(const std::shared_ptr<Gpu>& real, GpuTexture kept, GpuTexture whole)
        : SparingGpu(real, kept), _real(real), _kept(kept), _whole(whole) {}

    void setTarget(GpuTexture target, QSize size) override {
        // No target means the window. Drawing into other textures is not repeated, as only the
        // window has a second picture.
        _isWindow = !target;
        _size = size;
        SparingGpu::setTarget(target, size);
    }
    void setClip(const std::optional<QRect>& pixels) override {
        _clip = pixels;
        SparingGpu::setClip(pixels);
    }
    void clear(quint32 rgb, double alpha) override {
        alsoWhole([&] { _real->clear(rgb, alpha); });
        SparingGpu::clear(rgb, alpha);
    }
    void drawQuads(const rt::DrawState& state, const std::vector<rt::Vertex>& quads) override {
        alsoWhole([&] { _real->drawQuads(state, quads); });
        SparingGpu::drawQuads(state, quads);
    }

    QImage kept() { return pixelsOf(_kept); }
    QImage whole() { return pixelsOf(_whole); }

    bool drawsTwice = false;

private:
    void alsoWhole(const std::function<void()>& draw) {
        if (!drawsTwice || !_isWindow) return;
        // Target and clip are set anew each time, because the inherited drawing uses the same real
        // GPU in between. The full picture thus gets the clip the caller asked for, not one
        // narrowed to the changes.
        _real->setTarget(_whole, _size);
        _real->setClip(_clip);
        draw();
    }
    QImage pixelsOf(GpuTexture target) {
        _real->setTarget(target, _size);
        return _real->read({{0, 0}, _size});
    }

    std::shared_ptr<Gpu> _real;
    GpuTexture _kept, _whole;
    bool _isWindow = true;
    QSize _size;
    std::optional<QRect> _clip;
};

FrameWatch::FrameWatch(rt::Screen& screen) : _screen(screen) {
    const auto real = rt::CutoutGpu::ifSoftware(rt::createOpenGlGpu());
    const QSize room = screen.pixels().expandedTo(leastRoom);
    _gpu = std::make_shared<TwinGpu>(real, real->createTarget(room), real->createTarget(room));
    screen.setGpu(_gpu);
    screen.setDrawHandler([this] { draw(); });
    screen.nativeStage()->on(rt::events::ENTER_FRAME, _life, [this] {
        // A frame that nobody asked for breaks the row, so needlessFrames() counts only requests
        // that follow each other directly.
        if (!_screen.needsDrawing()) _drawnPixels = _needlessFrames = 0;
    });
}

FrameWatch::~FrameWatch() {
    // The handler holds this object, so the screen must let go of it before the object is gone.
    _screen.setDrawHandler(nullptr);
}

void FrameWatch::draw() {
    _screen.render();
    _drawnPixels = 0;
    for (const QRect& area : _gpu->finishFrame(rt::SparingGpu::Redraw::Changes))
        _drawnPixels += area.width() * area.height();
    // What moves below something opaque is drawn, and is needless all the same.
    const QImage picture = _drawnPixels > 0 ? _gpu->kept() : _picture;
    // Must be compared before _picture is replaced. A frame that drew no pixels reuses the old
    // picture and so counts as needless.
    _needlessFrames = picture == _picture ? _needlessFrames + 1 : 0;
    _picture = picture;
}

// Answers one rectangle around all differing pixels: differences at x 3 and x 10 in the same row
// give a width of 8. It is empty if the pictures are alike. The frame drawn here counts for
// drawnPixels() and needlessFrames() too.
QRect FrameWatch::stalePixels() {
    _gpu->drawsTwice = true;
    draw();
    _gpu->drawsTwice = false;
    const QImage kept = _gpu->kept();
    const QImage whole = _gpu->whole();
    QRect stale;
    if (kept == whole) return stale;
    for (int y = 0; y < kept.height(); ++y)
        for (int x = 0; x < kept.width(); ++x)
            if (!isAlike(kept.pixel(x, y), whole.pixel(x, y))) stale |= QRect(x, y, 1, 1);
    return stale;
}

}  // namespace scripted
