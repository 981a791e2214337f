#pragma once

#include <QImage>
#include <QRect>
#include <QSize>
#include <QString>

#include <memory>
#include <optional>
#include <vector>

namespace rt {

/// How a picture mixes with what lies below it.
enum class BlendMode { Inherit, None, Normal, Add, Multiply, Screen, Erase, Mask, Below };

/// "auto", "none", "normal", "add", "multiply", "screen", "erase", "mask", "below"; an unknown name
/// gives Inherit.
BlendMode blendModeByName(const QString& name);
QString nameOf(BlendMode mode);

struct Vertex {
    float x, y;  // pixels of the target
    float u, v;
    quint32 color;  // premultiplied, red in the lowest byte
};

using GpuTexture = quint32;  // 0: none

/// What one call draws besides its vertices.
struct DrawState {
    GpuTexture texture = 0;
    BlendMode blend = BlendMode::Normal;
    bool isSmooth = true;
    bool repeats = false;
    /// Drawn so small that pixels would be skipped: sample it from mipmaps.
    bool isShrunk = false;

    enum class Effect { Plain, ColorMatrix, Blur };
    Effect effect = Effect::Plain;
    /// ColorMatrix: 4 rows of 5, offsets from 0 to 1. Blur: step x, step y, radius in steps, then
    /// the colour that takes the place of the picture's (red, green, blue, strength; strength 0
    /// keeps the picture's own).
    std::vector<float> parameters;

    bool operator==(const DrawState&) const = default;
};

/// The graphics processor, on the level of OpenGL ES 2. Tests and benchmarks use one that only
/// counts.
class Gpu : public std::enable_shared_from_this<Gpu> {
public:
    /// The id of errors that pass: the processor cannot be used at the moment.
    static constexpr int unusable = 3768;

    virtual ~Gpu() = default;

    /// Pixels must be RGBA8888_Premultiplied. Throws Error.
    virtual GpuTexture createTexture(const QImage& image, bool mipmaps) = 0;
    /// New pixels in the same size.
    virtual void updateTexture(GpuTexture texture, const QImage& image) = 0;
    /// A transparent picture to draw into.
    virtual GpuTexture createTarget(QSize size) = 0;
    /// May come at any time, also between frames.
    virtual void deleteTexture(GpuTexture texture) = 0;

    /// Later draws go into the picture; 0 is the window.
    virtual void setTarget(GpuTexture target, QSize size) = 0;
    virtual void clear(quint32 rgb, double alpha) = 0;
    virtual void setClip(const std::optional<QRect>& pixels) = 0;
    /// Quads of four vertices each: top left, top right, bottom left, bottom right.
    virtual void drawQuads(const DrawState& state, const std::vector<Vertex>& vertices) = 0;
    /// The pixels of the present target.
    virtual QImage read(const QRect& pixels) = 0;
    /// The picture stands still, so whatever can be made again for the next one may go.
    virtual void rest() {}

    virtual int maxTextureSize() const { return 4096; }
    virtual QString driver() const { return {}; }
};

/// Runs on the OpenGL context that is current whenever it is called.
std::shared_ptr<Gpu> createOpenGlGpu();

/// The pixels behind one or more textures, and their copy on the graphics processor.
struct Picture {
    ~Picture();

    QImage image;  // empty for a render target
    QSize size;
    double scale = 1;
    bool mipmaps = false;
    bool repeats = false;

    /// Uploads when needed; 0 when that failed, which is logged once.
    GpuTexture on(Gpu& gpu);
    /// The same before it is drawn, so that no frame waits for it. Throws Error.
    void uploadTo(Gpu& gpu);
    /// The picture becomes a render target on the processor.
    void makeTarget(Gpu& gpu);
    void setImage(const QImage& newImage);
    void releaseFromGpu();

private:
    void upload(Gpu& gpu);

    GpuTexture _uploaded = 0;
    std::weak_ptr<Gpu> _owner;
    bool _needsUpload = true;
};

}  // namespace rt
