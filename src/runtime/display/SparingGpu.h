#pragma once

#include "runtime/display/Gpu.h"

#include <map>

namespace rt {

/// Stands before a graphics processor and spares it what the window shows already.
///
/// It holds back what is drawn into the window, and compares that quad by quad with the frame
/// before. It knows nothing of display objects, so none of them can forget to tell what it covers.
class SparingGpu : public Gpu {
public:
    /// `window` is the target that takes the frames; tests have a picture in its place.
    explicit SparingGpu(std::shared_ptr<Gpu> gpu, GpuTexture window = 0);

    enum class Redraw {
        Changes,         // the target still holds the last frame
        WholeIfChanged,  // only the pupil still sees it
        Whole,
    };
    /// Draws the frame that was held back. Answers where; nowhere when it is like the last one.
    std::vector<QRect> finishFrame(Redraw redraw);

    GpuTexture createTexture(const QImage& image, bool mipmaps) override;
    void updateTexture(GpuTexture texture, const QImage& image) override;
    GpuTexture createTarget(QSize size) override;
    void deleteTexture(GpuTexture texture) override;
    void setTarget(GpuTexture target, QSize size) override;
    void clear(quint32 rgb, double alpha) override;
    void setClip(const std::optional<QRect>& pixels) override;
    void drawQuads(const DrawState& state, const std::vector<Vertex>& vertices) override;
    QImage read(const QRect& pixels) override;
    void rest() override { _gpu->rest(); }
    int maxTextureSize() const override { return _gpu->maxTextureSize(); }
    QString driver() const override { return _gpu->driver(); }

private:
    /// Without vertices it clears.
    struct Call {
        QRect clip;
        DrawState state;
        std::vector<Vertex> vertices;
        quint32 rgb = 0;
        double alpha = 0;
    };
    /// What is remembered of a quad: a hash of all that decides its pixels, and where they lie.
    struct Mark {
        size_t look;
        QRect area;
    };

    QRect wholeWindow() const { return {{0, 0}, _windowSize}; }
    QRect clipInWindow() const { return _clip ? *_clip & wholeWindow() : wholeWindow(); }
    bool isHeldBack(GpuTexture texture) const;
    GpuTexture withNewPixels(GpuTexture texture);
    std::vector<QRect> changes() const;
    void drawSoFar();
    void drawHeldBack(const std::vector<QRect>& areas);
    void draw(const Call& call, const QRect& area);

    std::shared_ptr<Gpu> _gpu;
    GpuTexture _window;
    QSize _windowSize;
    GpuTexture _target = 0;
    QSize _targetSize;
    std::optional<QRect> _clip;

    std::vector<Call> _calls;
    std::vector<GpuTexture> _doomed;  // once the calls are drawn
    std::vector<Mark> _marks, _lastMarks;
    bool _mustBeWhole = true;
    /// No edition comes twice, though the numbers of textures do.
    std::map<GpuTexture, quint64> _editions;
    quint64 _lastEdition = 0;
};

}  // namespace rt
