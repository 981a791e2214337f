#pragma once

#include "runtime/display/Gpu.h"
#include "runtime/display/Matrix.h"
#include "runtime/display/Texture.h"

#include <array>
#include <functional>
#include <memory>
#include <vector>

namespace rt {

/// Quads that were drawn once and can be drawn again anywhere: what a flattened sprite keeps.
struct Recording {
    struct Batch {
        std::shared_ptr<Picture> picture;
        BlendMode blend;  // Inherit: that of the place where it is drawn again
        bool isSmooth;
        std::vector<Vertex> vertices;
    };
    std::vector<Batch> batches;
};

/// Draws a tree of display objects. It gathers quads that share a picture and a blend mode into one
/// call, so the order of children decides how many calls a frame takes.
///
/// What rests is put on whole pixels, so that texts and pictures are sharp; what moves may lie
/// between them, so that it glides.
class Painter {
public:
    explicit Painter(std::shared_ptr<Gpu> gpu) : _gpu(std::move(gpu)) {}
    ~Painter() { end(); }
    Painter(const Painter&) = delete;

    /// Everything between begin and end goes into the target; the matrix leads to its pixels.
    /// Another painter's frame goes on afterwards.
    void begin(GpuTexture target, QSize size, const Matrix& toPixels);
    void end();
    /// The pixels of the target so far.
    QImage read();

    /// Saves the state, and puts a child's own on top of it.
    void push(const Matrix& matrix, double alpha, BlendMode blend, bool isMoving = false);
    void pop();
    /// How many states are saved, and the way back to so many.
    size_t depth() const { return _states.size(); }
    void popTo(size_t depth);
    const Matrix& matrix() const { return _state.matrix; }
    double alpha() const { return _state.alpha; }

    struct Corner {
        QPointF position;
        QPointF uv;
        quint32 rgb = 0xFFFFFF;
        double alpha = 1;
    };
    /// Corners in local coordinates, in the order of Texture::corners(). Without a texture the quad
    /// has its plain colours.
    void drawQuad(const Texture* texture, const std::array<Corner, 4>& corners,
                  bool isSmooth = true);
    void drawRect(const QRectF& rect, quint32 rgb);
    /// The share of the texture to show, from 0 to 1.
    void drawTexture(const Texture& texture, const QRectF& rect, const QRectF& share = {0, 0, 1, 1},
                     quint32 rgb = 0xFFFFFF);

    /// Until popClip nothing is drawn outside the rectangle (local coordinates). It must lie
    /// upright on the screen.
    void pushClip(const QRectF& rect);
    void popClip();
    bool isUpright() const;

    /// The area (local coordinates) grown to whole pixels. What is captured there comes back just
    /// as it would have been drawn.
    QRectF wholePixels(const QRectF& area) const;
    /// The same of the part that can be seen, with some units around it.
    QRectF visiblePart(const QRectF& area, double margin = 0) const;
    /// How many pixels such an area has.
    QSize pixelsOf(const QRectF& area) const;
    /// Draws into a picture of its own, as sharp as it would appear here. `area` is in local
    /// coordinates; `draw` uses the same ones. Null when the area has no size.
    std::shared_ptr<Texture> capture(const QRectF& area, const std::function<void()>& draw);
    /// Whether a picture that was made earlier for the area is still there and as sharp as the
    /// screen. While things move, nearly is enough.
    bool isUsable(const std::shared_ptr<Texture>& picture, const QRectF& area);
    void drawWithEffect(const Texture& texture, const QRectF& rect, DrawState::Effect effect,
                        std::vector<float> parameters);

    /// What is drawn meanwhile is kept, not shown. Null when something in it cannot be kept (a
    /// clip, a filter or a mask).
    std::shared_ptr<const Recording> record(const std::function<void()>& draw);
    void replay(const Recording& recording);
    bool isRecording() const { return bool(_recording); }

    /// Moving things lie between the pixels now; once they rest they look sharper in a new frame.
    bool isUnsettled() const { return _isUnsettled; }
    /// Takes everything as resting, for a picture that stands alone.
    bool isStill = false;

    int drawCalls() const { return _drawCalls; }
    Gpu& gpu() { return *_gpu; }

private:
    struct State {
        Matrix matrix;
        double alpha = 1;
        BlendMode blend = BlendMode::Normal;
        bool isMoving = false;
    };
    struct Target {
        GpuTexture texture = 0;
        QSize size;
        std::vector<QRect> clips;
    };
    using Quad = std::array<Vertex, 4>;

    void useTarget();
    void addCorners(const Texture* texture, const std::array<Corner, 4>& corners, bool isSmooth);
    void add(const std::shared_ptr<Picture>& picture, BlendMode blend, bool isSmooth, Quad& quad);
    bool isVisible(const Quad& quad) const;
    void fitToPixels(Quad& quad);
    void flush();
    /// Pixels for each local unit.
    QSizeF scale() const;

    std::shared_ptr<Gpu> _gpu;
    Painter* _outer = nullptr;
    State _state;
    std::vector<State> _states;
    Target _target;
    QRectF _visible;

    DrawState _pending;
    std::shared_ptr<Picture> _pendingPicture;
    std::vector<Vertex> _vertices;
    std::shared_ptr<Recording> _recording;
    bool _canRecord = true;
    bool _isUnsettled = false;
    int _drawCalls = 0;
};

}  // namespace rt
