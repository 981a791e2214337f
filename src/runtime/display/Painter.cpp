/*
 * Turns quads in local coordinates into vertices in target pixels, and sends successive ones with
 * the same picture, blend mode and smoothing to the GPU in one call. They all pass through add,
 * which drops what is out of sight, starts a new batch when needed and rounds to pixels; flush
 * then draws the batch or stores it in the recording. Whatever changes the target, the clip or the
 * recording must flush first, because gathered quads do not know where they belong. One painter is
 * active at a time and remembers the one it interrupted.
 */
#include "runtime/display/Painter.h"

#include <QScopeGuard>

#include <cmath>

namespace rt {

namespace {

// The painter whose target the GPU has now; begin and end hand it over like a stack.
Painter* activePainter = nullptr;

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
    // Red lands in the lowest byte: 0xFF0000 at half alpha gives a = 128 and the result
    // 0x80000080.
    const auto a = quint32(alpha * 255 + 0.5);
    const auto channel = [&](int shift) { return ((rgb >> shift & 0xFF) * a + 127) / 255; };
    return channel(16) | channel(8) << 8 | channel(0) << 16 | a << 24;
}

quint32 faded(quint32 color, double alpha) {
    quint32 result = 0;
    // Alpha shrinks along with the colours because they are premultiplied: 0x80000080 at 0.5
    // becomes 0x40000040.
    for (int shift = 0; shift < 32; shift += 8)
        result |= quint32((color >> shift & 0xFF) * alpha + 0.5) << shift;
    return result;
}

/// Cuts the quad down to the pixels that a packed texture still has, and points its corners at
/// them.
std::array<Painter::Corner, 4> withoutBorder(const Texture& texture,
                                             std::array<Painter::Corner, 4> corners) {
    const QRectF content = texture.content();
    const double left = content.left() / texture.width();
    const double right = content.right() / texture.width();
    const double top = content.top() / texture.height();
    const double bottom = content.bottom() / texture.height();

    // The corners change one by one below, so new positions are worked out from this untouched
    // copy.
    const auto whole = corners;
    const QPointF begin = whole[0].uv;
    const QPointF end = whole[3].uv;
    const bool isRectangle = whole[1].uv == QPointF(end.x(), begin.y()) &&
                             whole[2].uv == QPointF(begin.x(), end.y()) && begin.x() != end.x() &&
                             begin.y() != end.y();
    for (Painter::Corner& corner : corners) {
        QPointF& uv = corner.uv;
        // With content from 0.25 to 0.75, a quad from 0 to 100 that shows the whole texture
        // shrinks to 25 to 75. Other shapes keep their positions and only have their uv rescaled,
        // which may then lie outside 0 to 1.
        if (isRectangle) {
            uv = {std::clamp(uv.x(), left, right), std::clamp(uv.y(), top, bottom)};
            const double s = (uv.x() - begin.x()) / (end.x() - begin.x());
            const double t = (uv.y() - begin.y()) / (end.y() - begin.y());
            corner.position = (whole[0].position * (1 - s) + whole[1].position * s) * (1 - t) +
                              (whole[2].position * (1 - s) + whole[3].position * s) * t;
        }
        uv = {(uv.x() - left) / (right - left), (uv.y() - top) / (bottom - top)};
    }
    return corners;
}

// withoutBorder and fitToPixels count on this order: top left, top right, bottom left, bottom
// right.
std::array<Painter::Corner, 4> cornersOf(const QRectF& rect, const QRectF& share, quint32 rgb) {
    return {Painter::Corner{rect.topLeft(), share.topLeft(), rgb},
            Painter::Corner{rect.topRight(), share.topRight(), rgb},
            Painter::Corner{rect.bottomLeft(), share.bottomLeft(), rgb},
            Painter::Corner{rect.bottomRight(), share.bottomRight(), rgb}};
}

/// The edge of the first pixel whose middle lies behind the coordinate. Values close to a half all
/// go the same way, so that neighbours stay joined.
template <class Number>
Number pixelEdge(Number coordinate) {
    // 2.5 goes to 2, while 2.51 goes to 3.
    return std::floor(coordinate + Number(0.498));
}

/// Whatever lies further out than any screen reaches stands at one far place.
int wholeNumber(double pixels) {
    constexpr double far = 1 << 24;
    // NaN has to be caught first, since turning it into an int is undefined.
    return std::isnan(pixels) ? 0 : int(std::clamp(pixels, -far, far));
}

/// Unlike std::hypot it is no call.
float length(float x, float y) {
    return std::sqrt(x * x + y * y);
}

/// How a side of a quad relates to the part of the picture that it shows.
struct Side {
    Side(const Vertex& from, const Vertex& to, QSize picture)
        : pixels(length(to.x - from.x, to.y - from.y)),
          u(to.u - from.u),
          v(to.v - from.v),
          texels(length(u * float(picture.width()), v * float(picture.height()))) {}

    /// So small that single pixels of the picture would be skipped.
    bool isShrunk() const { return texels > pixels * 1.4142F; }

    /// The share of the side to leave out at either end. A stretched picture would else mix with
    /// its neighbours in the atlas far into the quad.
    float inset() const {
        if (texels <= 0 || pixels <= 2 * texels) return 0;
        // 10 texels over 100 pixels leave out 0.4 of a texel at either end, which is 0.04 of the
        // side. At a twofold stretch the result reaches zero, so nothing jumps there. Half the
        // texels is the limit, so the two ends cannot cross.
        return std::min(0.5F - texels / pixels, texels / 2) / texels;
    }

    float pixels;
    // Shares of the whole picture, which is why texels needs the picture's size.
    float u, v;
    float texels;
};

}  // namespace

void Painter::begin(GpuTexture target, QSize size, const Matrix& toPixels) {
    // If this painter is still active, its gathered quads go to the old target first.
    end();
    _outer = activePainter;
    // The outer painter's quads must reach its own target before the GPU turns to this one.
    if (_outer) _outer->flush();
    activePainter = this;
    _target = {target, size, {}};
    _state = {toPixels, 1, BlendMode::Normal, false};
    _drawCalls = 0;
    _isUnsettled = false;
    useTarget();
}

void Painter::end() {
    // Lets the destructor and begin call this at any time, even after an earlier end.
    if (activePainter != this) return;
    flush();
    activePainter = _outer;
    if (_outer) _outer->useTarget();
}

QImage Painter::read() {
    // Gathered quads are not in the target until they are flushed.
    flush();
    return _gpu->read(QRect({0, 0}, _target.size));
}

void Painter::useTarget() {
    const std::vector<QRect>& clips = _target.clips;
    _gpu->setTarget(_target.texture, _target.size);
    _gpu->setClip(clips.empty() ? std::nullopt : std::optional(clips.back()));
    // As a QRectF its right and bottom edges lie behind the last pixel, as isVisible needs them.
    _visible = clips.empty() ? QRect({0, 0}, _target.size) : clips.back();
}

void Painter::push(const Matrix& matrix, double alpha, BlendMode blend, bool isMoving) {
    _states.push_back(_state);
    // The child's matrix applies first, then the parent's. Alpha multiplies, so 0.5 inside 0.5
    // gives 0.25, and whatever is pushed on top of something moving counts as moving too.
    _state.matrix = matrix.then(_state.matrix);
    _state.alpha *= alpha;
    if (blend != BlendMode::Inherit) _state.blend = blend;
    _state.isMoving |= isMoving;
}

void Painter::pop() {
    // Needs a matching push, as back() is undefined on an empty stack.
    _state = _states.back();
    _states.pop_back();
}

void Painter::popTo(size_t depth) {
    while (_states.size() > depth)
        pop();
}

void Painter::drawQuad(const Texture* texture, const std::array<Corner, 4>& corners,
                       bool isSmooth) {
    if (texture && texture->isDisposed()) return;
    if (texture && texture->hasBorder()) {
        addCorners(texture, withoutBorder(*texture, corners), isSmooth);
    } else {
        addCorners(texture, corners, isSmooth);
    }
}

void Painter::addCorners(const Texture* texture, const std::array<Corner, 4>& corners,
                         bool isSmooth) {
    // The first three points coincide, so across and down are zero and every corner lands in the
    // middle of the white pixel, whatever its uv. The fourth is not used.
    static constexpr std::array<QPointF, 4> middle{QPointF(0.5, 0.5), {0.5, 0.5}, {0.5, 0.5}};
    const std::array<QPointF, 4>& ends = texture ? texture->corners() : middle;
    const QPointF across = ends[1] - ends[0];
    const QPointF down = ends[2] - ends[0];
    Quad quad;
    for (size_t i = 0; i < 4; ++i) {
        const Corner& corner = corners[i];
        const QPointF pixel = _state.matrix.map(corner.position);
        // Going along two sides also works for a part that stands turned in its picture.
        const QPointF uv = ends[0] + across * corner.uv.x() + down * corner.uv.y();
        quad[i] = {float(pixel.x()), float(pixel.y()), float(uv.x()), float(uv.y()),
                   premultiplied(corner.rgb, corner.alpha * _state.alpha)};
    }
    add(texture ? texture->picture() : whitePicture(), _state.blend, isSmooth, quad);
}

void Painter::drawRect(const QRectF& rect, quint32 rgb) {
    drawQuad(nullptr, cornersOf(rect, {}, rgb));
}

void Painter::drawTexture(const Texture& texture, const QRectF& rect, const QRectF& share,
                          quint32 rgb) {
    drawQuad(&texture, cornersOf(rect, share, rgb));
}

void Painter::drawWithEffect(const Texture& texture, const QRectF& rect, DrawState::Effect effect,
                             std::vector<float> parameters) {
    // Keeps earlier quads free of the effect. The effect is set only after drawTexture, because
    // starting a batch resets _pending, and the last flush keeps later quads out of it.
    flush();
    drawTexture(texture, rect);
    _pending.effect = effect;
    _pending.parameters = std::move(parameters);
    flush();
}

void Painter::add(const std::shared_ptr<Picture>& picture, BlendMode blend, bool isSmooth,
                  Quad& quad) {
    // A recording has no place on the screen yet, so nothing can be judged out of sight; replay
    // sends its quads through here again.
    if (!_recording && !isVisible(quad)) return;

    const bool fits =
        _pendingPicture == picture && _pending.blend == blend && _pending.isSmooth == isSmooth;
    if (!fits) {
        flush();
        _pendingPicture = picture;
        _pending = {};
        _pending.blend = blend;
        _pending.isSmooth = isSmooth;
        _pending.repeats = picture->repeats;
    }
    // Reads _pendingPicture and may mark _pending, so the batch has to be chosen before.
    if (!_recording) fitToPixels(quad);
    _vertices.insert(_vertices.end(), quad.begin(), quad.end());
}

// Compares the box around the quad, so a turned one may pass although only its box reaches in. One
// that merely touches the border is dropped.
bool Painter::isVisible(const Quad& quad) const {
    const auto [left, right] = std::minmax({quad[0].x, quad[1].x, quad[2].x, quad[3].x});
    const auto [top, bottom] = std::minmax({quad[0].y, quad[1].y, quad[2].y, quad[3].y});
    return float(_visible.left()) < right && left < float(_visible.right()) &&
           float(_visible.top()) < bottom && top < float(_visible.bottom());
}

void Painter::fitToPixels(Quad& quad) {
    const Side across(quad[0], quad[1], _pendingPicture->size);
    const Side down(quad[0], quad[2], _pendingPicture->size);
    // One shrunk quad marks the whole batch.
    if (across.isShrunk() || down.isShrunk()) _pending.isShrunk = true;
    if (!_pending.repeats) {
        const float x = across.inset();
        const float y = down.inset();
        for (size_t i = 0; i < 4 && (x > 0 || y > 0); ++i) {
            // Corners 1 and 3 are the right ones, 2 and 3 the lower ones; each moves inwards along
            // both sides.
            const float fromLeft = i % 2 == 0 ? x : -x;
            const float fromTop = i < 2 ? y : -y;
            quad[i].u += across.u * fromLeft + down.u * fromTop;
            quad[i].v += across.v * fromLeft + down.v * fromTop;
        }
    }

    // Rounding the corners of a turned quad would bend it. A quarter turn fails this test as well,
    // since the first side then runs down the screen.
    const bool isUpright = quad[0].x == quad[2].x && quad[1].x == quad[3].x &&
                           quad[0].y == quad[1].y && quad[2].y == quad[3].y;
    if (!isUpright) return;
    for (Vertex& vertex : quad) {
        const float x = pixelEdge(vertex.x);
        const float y = pixelEdge(vertex.y);
        if (_state.isMoving && !isStill) {
            // The quad keeps its fractions; this only notes that it would look different at rest.
            _isUnsettled |= x != vertex.x || y != vertex.y;
        } else {
            vertex.x = x;
            vertex.y = y;
        }
    }
}

void Painter::flush() {
    if (!_vertices.empty()) {
        if (_recording) {
            // These vertices are still in the recording's own coordinates, and the blend mode may
            // be Inherit; replay settles both.
            _recording->batches.push_back(
                {_pendingPicture, _pending.blend, _pending.isSmooth, _vertices});
        } else if (const GpuTexture texture = _pendingPicture->on(*_gpu)) {
            // A batch whose picture has no texture on the GPU does not get here and is dropped.
            _pending.texture = texture;
            _gpu->drawQuads(_pending, _vertices);
            ++_drawCalls;
        }
    }
    _vertices.clear();
    // Makes the next quad start a new batch, which also clears an effect left in _pending.
    _pendingPicture.reset();
}

bool Painter::isUpright() const {
    return _state.matrix.b == 0 && _state.matrix.c == 0;
}

void Painter::pushClip(const QRectF& rect) {
    // A batch cannot hold a clip, so a record call in progress will return null.
    _canRecord = false;
    flush();
    const QRectF exact = _state.matrix.map(rect);
    const QPoint from(wholeNumber(pixelEdge(exact.left())), wholeNumber(pixelEdge(exact.top())));
    const QPoint to(wholeNumber(pixelEdge(exact.right())), wholeNumber(pixelEdge(exact.bottom())));
    // QRect counts its last pixel as inside: 10.2 to 20.7 rounds to 10 and 21 and covers the
    // pixels 10 to 20.
    const QRect pixels(from, to - QPoint(1, 1));
    std::vector<QRect>& clips = _target.clips;
    // Each entry is already cut by those below it, so the last one alone is the clip in force.
    clips.push_back(clips.empty() ? pixels : pixels.intersected(clips.back()));
    useTarget();
}

void Painter::popClip() {
    // What was gathered so far still belongs inside the old clip.
    flush();
    _target.clips.pop_back();
    useTarget();
}

QSizeF Painter::scale() const {
    // These are the lengths of the mapped unit vectors, so turning does not matter: a = 0 and b =
    // 2 still give 2.
    return {std::hypot(_state.matrix.a, _state.matrix.b),
            std::hypot(_state.matrix.c, _state.matrix.d)};
}

QRectF Painter::wholePixels(const QRectF& area) const {
    constexpr double trace = 1e-6;
    // Turned pictures have no pixels in common with the screen; only their size is whole.
    const QSizeF size = scale();
    const Matrix toPixels =
        isUpright() ? _state.matrix : Matrix::scaling(size.width(), size.height());
    const QRectF exact = toPixels.map(area);
    // The trace keeps rounding errors from adding a pixel: 20.0000001 ends at 20, not at 21.
    const QPointF from(std::floor(exact.left() + trace), std::floor(exact.top() + trace));
    const QPointF to(std::ceil(exact.right() - trace), std::ceil(exact.bottom() - trace));
    return toPixels.inverted().map(QRectF(from, to));
}

QRectF Painter::visiblePart(const QRectF& area, double margin) const {
    // Where a recording will appear is not known yet, so no part can be left out.
    if (_recording) return area;
    const QRectF visible = _state.matrix.inverted().map(_visible);
    const QRectF part = area.intersected(visible.adjusted(-margin, -margin, margin, margin));
    return part.isEmpty() ? QRectF() : wholePixels(part);
}

QSize Painter::pixelsOf(const QRectF& area) const {
    const QSizeF size = scale();
    // Each side is limited by itself, so the proportions may change; capture makes up for it with
    // a scale for each direction.
    const int limit = _gpu->maxTextureSize();
    return QSize(wholeNumber(area.width() * size.width() + 0.5),
                 wholeNumber(area.height() * size.height() + 0.5))
        .boundedTo({limit, limit});
}

std::shared_ptr<Texture> Painter::capture(const QRectF& area, const std::function<void()>& draw) {
    _canRecord = false;
    const QSize size = pixelsOf(area);
    if (_recording || size.isEmpty()) return nullptr;

    auto picture = std::make_shared<Picture>();
    picture->size = size;
    picture->makeTarget(*_gpu);

    flush();
    // Runs on every way out, also when draw throws: the last quads go into the picture, then
    // state, target and clips come back. The saved states do not, so draw must pop as often as it
    // pushes.
    const auto goOn = qScopeGuard([&, state = _state, target = _target] {
        flush();
        _state = state;
        _target = target;
        useTarget();
    });
    _target = {picture->on(*_gpu), size, {}};
    // For an area from 10 to 60 that gets 100 pixels the scale is 2, so 35 lands on 50. Alpha and
    // blend mode start afresh, or they would count twice once the picture itself is drawn.
    _state.matrix =
        Matrix::translation(-area.x(), -area.y())
            .then(Matrix::scaling(size.width() / area.width(), size.height() / area.height()));
    _state.alpha = 1;
    _state.blend = BlendMode::Normal;
    useTarget();
    draw();
    return Texture::fromPicture(picture);
}

bool Painter::isUsable(const std::shared_ptr<Texture>& picture, const QRectF& area) {
    if (_recording || !picture || picture->isDisposed() || !picture->picture()->on(*_gpu))
        return false;
    const QSize present = picture->picture()->size;
    const QSize wanted = pixelsOf(area);
    if (!_state.isMoving || isStill) return present == wanted;
    _isUnsettled |= present != wanted;
    // A picture 100 pixels wide serves while 51 to 142 are wanted; heights are not compared here.
    const double ratio = double(present.width()) / std::max(1, wanted.width());
    return ratio > 0.7 && ratio < 2;
}

std::shared_ptr<const Recording> Painter::record(const std::function<void()>& draw) {
    // Quads gathered before belong to the target or to an outer recording.
    flush();
    const auto recording = std::make_shared<Recording>();
    const auto outer = std::exchange(_recording, recording);
    // Each recording has its own verdict, and the guard puts the outer one back.
    const bool couldRecord = std::exchange(_canRecord, true);
    const State state = std::exchange(_state, {{}, 1, BlendMode::Inherit, false});
    const auto goOn = qScopeGuard([&] {
        // Has to come before _recording changes back, or quads left over when draw throws would
        // land outside this recording.
        flush();
        _state = state;
        _recording = outer;
        _canRecord = couldRecord;
    });
    draw();
    flush();
    return _canRecord ? recording : nullptr;
}

void Painter::replay(const Recording& recording) {
    for (const Recording::Batch& batch : recording.batches) {
        const BlendMode blend = batch.blend == BlendMode::Inherit ? _state.blend : batch.blend;
        for (size_t first = 0; first < batch.vertices.size(); first += 4) {
            Quad quad;
            // A copy, because add may change the quad and the recording must stay as it is for the
            // next time.
            std::copy_n(batch.vertices.begin() + qptrdiff(first), 4, quad.begin());
            for (Vertex& vertex : quad) {
                const QPointF pixel =
                    _state.matrix.map(QPointF(double(vertex.x), double(vertex.y)));
                vertex.x = float(pixel.x());
                vertex.y = float(pixel.y());
                if (_state.alpha < 1) vertex.color = faded(vertex.color, _state.alpha);
            }
            // Here the quads are sorted out, rounded and batched for their present place, or join
            // an outer recording.
            add(batch.picture, blend, batch.isSmooth, quad);
        }
    }
}

}  // namespace rt
