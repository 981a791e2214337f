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
        BlendMode blend;
        bool isSmooth;
        std::vector<Vertex> vertices;
    };
    std::vector<Batch> batches;
};

/// Draws a tree of display objects. It gathers quads that share a picture and a blend mode into one
/// call, so the order of children decides how many calls a frame takes.
class Painter {
public:
    explicit Painter(std::shared_ptr<Gpu> gpu) : _gpu(std::move(gpu)) {}

    /// Everything between begin and end goes into the target; the matrix leads to its pixels.
    void begin(GpuTexture target, QSize size, const Matrix& toPixels);
    void end();

    /// Saves the state, and puts a child's own on top of it.
    void push(const Matrix& matrix, double alpha, BlendMode blend);
    void pop();
    const Matrix& matrix() const { return _state.matrix; }
    double alpha() const { return _state.alpha; }

    struct Corner {
        QPointF position;
        QPointF uv;
        quint32 rgb;
        double alpha;
    };
    /// Corners in local coordinates, in the order of Texture::corners(). Without a texture the quad
    /// has its plain colours.
    void drawQuad(const Texture* texture, const std::array<Corner, 4>& corners,
                  bool isSmooth = true);
    void drawTexture(const Texture& texture, const QRectF& rect);

    /// Until popClip nothing is drawn outside the rectangle (local coordinates).
    void pushClip(const QRectF& rect);
    void popClip();

    /// Draws into a picture of its own, as sharp as it would appear here. `area` is in local
    /// coordinates; `draw` uses the same ones. Null when the area has no size.
    std::shared_ptr<Texture> capture(const QRectF& area, const std::function<void()>& draw);
    /// The same as part of an existing render target.
    void drawInto(const std::shared_ptr<Picture>& target, const std::function<void()>& draw);
    void drawWithEffect(const Texture& texture, const QRectF& rect, DrawState::Effect effect,
                        std::vector<float> parameters);

    /// What is drawn meanwhile is kept, not shown. Null when something in it cannot be kept (a clip,
    /// a filter or a mask).
    std::shared_ptr<const Recording> record(const std::function<void()>& draw);
    void replay(const Recording& recording);

    int drawCalls() const { return _drawCalls; }
    Gpu& gpu() { return *_gpu; }

private:
    struct State {
        Matrix matrix;
        double alpha = 1;
        BlendMode blend = BlendMode::Normal;
    };
    struct Target {
        GpuTexture texture = 0;
        QSize size;
    };

    void prepare(const std::shared_ptr<Picture>& picture, BlendMode blend, bool isSmooth);
    void flush();
    void applyClip();

    std::shared_ptr<Gpu> _gpu;
    State _state;
    std::vector<State> _states;
    Target _target;
    std::vector<QRect> _clips;

    DrawState _pending;
    std::shared_ptr<Picture> _pendingPicture;
    std::vector<Vertex> _vertices;
    std::shared_ptr<Recording> _recording;
    bool _canRecord = true;
    int _drawCalls = 0;
};

}  // namespace rt
