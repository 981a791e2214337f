#include "runtime/display/Painter.h"

#include "runtime/display/DisplayObject.h"

#include <cmath>

namespace rt {

namespace {

/// A single white pixel, so that plain quads need no drawing state of their own.
const std::shared_ptr<Picture>& whitePicture() {
    static const std::shared_ptr<Picture> white = [] {
        auto picture = std::make_shared<Picture>();
        picture->image = QImage(1, 1, QImage::Format_RGBA8888_Premultiplied);
        picture->image.fill(Qt::white);
        picture->size = {1, 1};
        return picture;
    }();
    return white;
}

quint32 premultiplied(quint32 rgb, double alpha) {
    const auto a = quint32(alpha * 255 + 0.5);
    const auto channel = [&](int shift) { return ((rgb >> shift & 0xFF) * a + 127) / 255; };
    return channel(16) | channel(8) << 8 | channel(0) << 16 | a << 24;
}

/// Cuts the quad down to the pixels that a packed texture still has, and points its corners at them.
void fitToContent(const Texture& texture, std::array<Painter::Corner, 4>& corners) {
    const QRectF content = texture.content();
    const double left = content.left() / texture.width();
    const double right = content.right() / texture.width();
    const double top = content.top() / texture.height();
    const double bottom = content.bottom() / texture.height();

    const auto whole = corners;
    const double u0 = whole[0].uv.x(), u1 = whole[3].uv.x();
    const double v0 = whole[0].uv.y(), v1 = whole[3].uv.y();
    const bool isUpright = whole[1].uv == QPointF(u1, v0) && whole[2].uv == QPointF(u0, v1) &&
                           u0 < u1 && v0 < v1;
    if (isUpright) {
        const double uStart = std::clamp(left, u0, u1), uEnd = std::clamp(right, u0, u1);
        const double vStart = std::clamp(top, v0, v1), vEnd = std::clamp(bottom, v0, v1);
        const QPointF cut[] = {{uStart, vStart}, {uEnd, vStart}, {uStart, vEnd}, {uEnd, vEnd}};
        for (size_t i = 0; i < 4; ++i) {
            const double s = (cut[i].x() - u0) / (u1 - u0);
            const double t = (cut[i].y() - v0) / (v1 - v0);
            corners[i].position =
                (whole[0].position * (1 - s) + whole[1].position * s) * (1 - t) +
                (whole[2].position * (1 - s) + whole[3].position * s) * t;
            corners[i].uv = cut[i];
        }
    }
    for (Painter::Corner& corner : corners)
        corner.uv = {(corner.uv.x() - left) / (right - left),
                     (corner.uv.y() - top) / (bottom - top)};
}

}  // namespace

void Painter::begin(GpuTexture target, QSize size, const Matrix& toPixels) {
    _target = {target, size};
    _gpu->setTarget(target, size);
    _state = {toPixels, 1, BlendMode::Normal};
    _drawCalls = 0;
    applyClip();
}

void Painter::end() { flush(); }

void Painter::push(const Matrix& matrix, double alpha, BlendMode blend) {
    _states.push_back(_state);
    _state.matrix = matrix.then(_state.matrix);
    _state.alpha *= alpha;
    if (blend != BlendMode::Inherit) _state.blend = blend;
}

void Painter::pop() {
    _state = _states.back();
    _states.pop_back();
}

void Painter::prepare(const std::shared_ptr<Picture>& picture, BlendMode blend, bool isSmooth) {
    const bool fits = _pendingPicture == picture && _pending.blend == blend &&
                      _pending.isSmooth == isSmooth &&
                      _pending.effect == DrawState::Effect::Plain;
    if (fits) return;
    flush();
    _pendingPicture = picture;
    _pending = {};
    _pending.blend = blend;
    _pending.isSmooth = isSmooth;
    _pending.repeats = picture->repeats;
}

void Painter::flush() {
    if (!_vertices.empty()) {
        if (_recording) {
            _recording->batches.push_back(
                {_pendingPicture, _pending.blend, _pending.isSmooth, _vertices});
        } else if (const GpuTexture texture = _pendingPicture->on(*_gpu)) {
            _pending.texture = texture;
            _gpu->drawQuads(_pending, _vertices);
            ++_drawCalls;
        }
    }
    _vertices.clear();
    _pendingPicture.reset();
}

void Painter::drawQuad(const Texture* texture, const std::array<Corner, 4>& corners,
                       bool isSmooth) {
    if (texture && texture->isDisposed()) return;
    prepare(texture ? texture->picture() : whitePicture(), _state.blend, isSmooth);

    std::array<Corner, 4> drawn = corners;
    const bool hasFrame =
        texture && texture->content() != QRectF(0, 0, texture->width(), texture->height());
    if (hasFrame) fitToContent(*texture, drawn);

    for (const Corner& corner : drawn) {
        QPointF uv(0.5, 0.5);
        if (texture) {
            const auto& ends = texture->corners();
            uv = ends[0] + (ends[1] - ends[0]) * corner.uv.x() + (ends[2] - ends[0]) * corner.uv.y();
        }
        const QPointF pixel = _state.matrix.map(corner.position);
        _vertices.push_back({float(pixel.x()), float(pixel.y()), float(uv.x()), float(uv.y()),
                             premultiplied(corner.rgb, corner.alpha * _state.alpha)});
    }
}

void Painter::drawTexture(const Texture& texture, const QRectF& rect) {
    drawQuad(&texture, {Corner{rect.topLeft(), {0, 0}, 0xFFFFFF, 1},
                        Corner{rect.topRight(), {1, 0}, 0xFFFFFF, 1},
                        Corner{rect.bottomLeft(), {0, 1}, 0xFFFFFF, 1},
                        Corner{rect.bottomRight(), {1, 1}, 0xFFFFFF, 1}});
}

void Painter::drawWithEffect(const Texture& texture, const QRectF& rect, DrawState::Effect effect,
                             std::vector<float> parameters) {
    flush();
    drawTexture(texture, rect);
    _pending.effect = effect;
    _pending.parameters = std::move(parameters);
    flush();
}

void Painter::pushClip(const QRectF& rect) {
    _canRecord = false;
    flush();
    const QRect pixels = _state.matrix.map(rect).toRect();
    _clips.push_back(_clips.empty() ? pixels : pixels.intersected(_clips.back()));
    applyClip();
}

void Painter::popClip() {
    flush();
    _clips.pop_back();
    applyClip();
}

void Painter::applyClip() {
    _gpu->setClip(_clips.empty() ? std::nullopt : std::optional(_clips.back()));
}

std::shared_ptr<Texture> Painter::capture(const QRectF& area, const std::function<void()>& draw) {
    _canRecord = false;
    const double scaleX = std::hypot(_state.matrix.a, _state.matrix.b);
    const double scaleY = std::hypot(_state.matrix.c, _state.matrix.d);
    const QSize size(int(std::ceil(area.width() * scaleX)), int(std::ceil(area.height() * scaleY)));
    if (size.isEmpty() || size.width() > 8192 || size.height() > 8192) return nullptr;

    auto picture = std::make_shared<Picture>();
    picture->size = size;
    picture->uploaded = _gpu->createTarget(size);
    picture->owner = _gpu->weak_from_this();

    const State state = _state;
    _state.matrix = Matrix::translation(-area.x(), -area.y())
                        .then(Matrix::scaling(size.width() / area.width(),
                                              size.height() / area.height()));
    _state.alpha = 1;
    _state.blend = BlendMode::Normal;
    drawInto(picture, draw);
    _state = state;
    return Texture::fromPicture(picture);
}

void Painter::drawInto(const std::shared_ptr<Picture>& target, const std::function<void()>& draw) {
    flush();
    const Target outerTarget = _target;
    const std::vector<QRect> outerClips = std::exchange(_clips, {});

    _target = {target->uploaded, target->size};
    _gpu->setTarget(_target.texture, _target.size);
    applyClip();
    draw();
    flush();

    _target = outerTarget;
    _clips = outerClips;
    _gpu->setTarget(_target.texture, _target.size);
    applyClip();
}

std::shared_ptr<const Recording> Painter::record(const std::function<void()>& draw) {
    flush();
    const std::shared_ptr<Recording> outer = std::exchange(_recording, std::make_shared<Recording>());
    const bool couldRecord = std::exchange(_canRecord, true);
    const State state = std::exchange(_state, State());
    // What cannot be kept is drawn to no avail here; nothing of it may be seen.
    const std::vector<QRect> clips = std::exchange(_clips, {});
    draw();
    flush();
    _clips = clips;
    _state = state;
    const std::shared_ptr<const Recording> recorded = std::exchange(_recording, outer);
    const bool isWhole = std::exchange(_canRecord, couldRecord);
    return isWhole ? recorded : nullptr;
}

void Painter::replay(const Recording& recording) {
    for (const Recording::Batch& batch : recording.batches) {
        const BlendMode blend = batch.blend == BlendMode::Normal ? _state.blend : batch.blend;
        prepare(batch.picture, blend, batch.isSmooth);
        for (Vertex vertex : batch.vertices) {
            const QPointF pixel = _state.matrix.map(QPointF(double(vertex.x), double(vertex.y)));
            vertex.x = float(pixel.x());
            vertex.y = float(pixel.y());
            if (_state.alpha < 1) {
                quint32 color = 0;
                for (int shift = 0; shift < 32; shift += 8)
                    color |= quint32((vertex.color >> shift & 0xFF) * _state.alpha + 0.5) << shift;
                vertex.color = color;
            }
            _vertices.push_back(vertex);
        }
    }
}

}  // namespace rt
