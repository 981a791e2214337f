/*
 * Holds back the calls that draw into the window, while calls for other targets go straight on to
 * the wrapped processor. Each held-back quad or clear leaves a mark; finishFrame compares the
 * marks with those of the last frame and replays the calls only inside the areas that differ. When
 * a texture that held-back calls use is about to change, or the window is read, what is held back
 * is drawn at once and the frame then counts as whole.
 */
#include "runtime/display/SparingGpu.h"

#include <QHashFunctions>

#include <algorithm>
#include <cmath>

namespace rt {

namespace {

/// Each area is a pass through the frame, which costs about as much as so many pixels.
constexpr int pixelsOfAPass = 96 * 96;
// At this number every area counts as near, so a new one is joined to an old one and the list
// never grows longer.
constexpr size_t mostAreas = 12;

int pixelsOf(const QRect& area) {
    return area.width() * area.height();
}

/// The pixels inside the clip that a quad may touch; all of them when a corner is no number.
QRect areaOf(const Vertex* quad, const QRect& clip) {
    // The sum is not finite as soon as one of the two is infinite or NaN, so one test serves both.
    const auto isNumber = [](const Vertex& corner) { return std::isfinite(corner.x + corner.y); };
    if (!std::all_of(quad, quad + 4, isNumber)) return clip;
    const auto [left, right] = std::minmax({quad[0].x, quad[1].x, quad[2].x, quad[3].x});
    const auto [top, bottom] = std::minmax({quad[0].y, quad[1].y, quad[2].y, quad[3].y});
    // Clipping before rounding keeps huge coordinates out of the integers. The rounding goes
    // outwards: 2.3 to 4.1 covers pixels 2, 3 and 4.
    return (QRectF(QPointF(left, top), QPointF(right, bottom)) & QRectF(clip)).toAlignedRect();
}

/// Joins the area with those near it.
void addArea(std::vector<QRect>& areas, QRect area) {
    if (area.isEmpty()) return;
    // Joining pays while the extra pixels cost less than another pass. Two areas of 10 x 10 in one
    // row, at x = 0 and 900, span 9100 pixels, less than 200 + 9216, and are joined; at 0 and 1000
    // they span 10100 and stay apart.
    const auto isNear = [&](const QRect& other) {
        return areas.size() >= mostAreas ||
               pixelsOf(area | other) < pixelsOf(area) + pixelsOf(other) + pixelsOfAPass;
    };
    // The grown area may now be near others that were too far before, so the search starts again
    // after each join.
    for (auto near = std::ranges::find_if(areas, isNear); near != areas.end();
         near = std::ranges::find_if(areas, isNear)) {
        area |= *near;
        areas.erase(near);
    }
    areas.push_back(area);
}

}  // namespace

SparingGpu::SparingGpu(std::shared_ptr<Gpu> gpu, GpuTexture window)
    : _gpu(std::move(gpu)), _window(window) {}

GpuTexture SparingGpu::withNewPixels(GpuTexture texture) {
    // Held-back calls read the texture only when they are drawn, so they must be drawn while it
    // still has its old pixels. The new edition then changes the look of later quads that use it.
    if (isHeldBack(texture)) drawSoFar();
    _editions[texture] = ++_lastEdition;
    return texture;
}

bool SparingGpu::isHeldBack(GpuTexture texture) const {
    return std::ranges::any_of(_calls,
                               [&](const Call& call) { return call.state.texture == texture; });
}

GpuTexture SparingGpu::createTexture(const QImage& image, bool mipmaps) {
    return withNewPixels(_gpu->createTexture(image, mipmaps));
}

void SparingGpu::updateTexture(GpuTexture texture, const QImage& image) {
    _gpu->updateTexture(withNewPixels(texture), image);
}

GpuTexture SparingGpu::createTarget(QSize size) {
    return withNewPixels(_gpu->createTarget(size));
}

// A texture that held-back calls still need is deleted only after they are drawn. Until then its
// number cannot be given to a new texture.
void SparingGpu::deleteTexture(GpuTexture texture) {
    _editions.erase(texture);
    if (isHeldBack(texture))
        _doomed.push_back(texture);
    else
        _gpu->deleteTexture(texture);
}

void SparingGpu::setTarget(GpuTexture target, QSize size) {
    // The window's size is stored only when the target is the window. With a new size the old
    // picture is no base for partial drawing.
    if (!target && std::exchange(_windowSize, size) != size) _mustBeWhole = true;
    _target = target;
    _targetSize = size;
    _gpu->setTarget(target ? target : _window, size);
}

void SparingGpu::setClip(const std::optional<QRect>& pixels) {
    _clip = pixels;
    _gpu->setClip(pixels);
}

void SparingGpu::clear(quint32 rgb, double alpha) {
    if (_target) {
        withNewPixels(_target);
        return _gpu->clear(rgb, alpha);
    }
    _calls.push_back({clipInWindow(), {}, {}, rgb, alpha});
    _marks.push_back({qHashMulti(0, rgb, alpha), clipInWindow()});
}

void SparingGpu::drawQuads(const DrawState& state, const std::vector<Vertex>& vertices) {
    // An empty call must not be kept, because a held-back call without vertices means a clear.
    if (vertices.empty()) return;
    if (_target) {
        withNewPixels(_target);
        return _gpu->drawQuads(state, vertices);
    }
    const QRect clip = clipInWindow();
    _calls.push_back({clip, state, vertices});
    // Whether a quad is shrunk follows from its corners; the state tells it of the whole call.
    const size_t look = qHashMulti(qHashRange(state.parameters.begin(), state.parameters.end()),
                                   _editions[state.texture], int(state.blend), state.isSmooth,
                                   state.repeats, int(state.effect));
    // Vertices come in fours. Each quad gets its own mark, so one moving quad in a large call does
    // not make the whole call count as changed.
    for (size_t first = 0; first < vertices.size(); first += 4) {
        const Vertex* quad = &vertices[first];
        const std::array<size_t, 2> both{look, qHashBits(quad, 4 * sizeof(Vertex))};
        _marks.push_back({qHashBits(both.data(), sizeof both), areaOf(quad, clip)});
    }
}

QImage SparingGpu::read(const QRect& pixels) {
    if (!_target) drawSoFar();
    return _gpu->read(pixels);
}

std::vector<QRect> SparingGpu::finishFrame(Redraw redraw) {
    std::vector<QRect> areas = changes();
    // The exchange stands first so that the flag is reset whatever the other conditions say.
    const bool isWhole = std::exchange(_mustBeWhole, false) || redraw == Redraw::Whole ||
                         (redraw == Redraw::WholeIfChanged && !areas.empty());
    if (isWhole) areas = {wholeWindow()};
    drawHeldBack(areas);
    _lastMarks = std::exchange(_marks, {});
    return areas;
}

/// Pairs equal quads of both frames, keeping their order. A pixel that only such quads touch stays
/// as it is.
std::vector<QRect> SparingGpu::changes() const {
    std::vector<std::pair<size_t, size_t>> places;  // by look
    for (size_t i = 0; i < _lastMarks.size(); ++i)
        places.emplace_back(_lastMarks[i].look, i);
    std::ranges::sort(places);

    std::vector<QRect> areas;
    size_t next = 0;
    const auto skipTo = [&](size_t end) {
        for (; next < end; ++next)
            addArea(areas, _lastMarks[next].area);
    };
    for (const Mark& mark : _marks) {
        // Finds the first quad of the same look in the last frame that is not yet passed. With A B
        // C before and A C now, C finds place 2, B is skipped and its area is redrawn.
        const auto place = std::ranges::lower_bound(places, std::pair(mark.look, next));
        const bool isPaired = place != places.end() && place->first == mark.look &&
                              _lastMarks[place->second].area == mark.area;
        if (isPaired) {
            skipTo(place->second);
            ++next;
        } else {
            addArea(areas, mark.area);
        }
    }
    skipTo(_lastMarks.size());
    return areas;
}

/// For what cannot wait until the frame's changes are known.
void SparingGpu::drawSoFar() {
    // The window now holds part of the new frame, so finishFrame must draw the remaining calls
    // everywhere, not just where marks differ.
    _mustBeWhole = true;
    drawHeldBack({wholeWindow()});
}

// Each area is one pass over all calls in their order. Without areas nothing is drawn, but the
// calls are still dropped and the waiting textures deleted.
void SparingGpu::drawHeldBack(const std::vector<QRect>& areas) {
    _gpu->setTarget(_window, _windowSize);
    for (const QRect& area : areas)
        for (const Call& call : _calls)
            draw(call, area & call.clip);
    _calls.clear();
    for (const GpuTexture texture : std::exchange(_doomed, {}))
        _gpu->deleteTexture(texture);
    // This can run in the middle of a frame, so the target and clip that the caller set are put
    // back.
    _gpu->setTarget(_target ? _target : _window, _targetSize);
    _gpu->setClip(_clip);
}

void SparingGpu::draw(const Call& call, const QRect& area) {
    if (area.isEmpty()) return;
    _gpu->setClip(area);
    if (call.vertices.empty()) return _gpu->clear(call.rgb, call.alpha);
    std::vector<Vertex> inside;
    // Quads outside the area are left out; one with a corner that is no number stays, as areaOf
    // gives it the whole area.
    for (auto quad = call.vertices.begin(); quad != call.vertices.end(); quad += 4)
        if (!areaOf(&*quad, area).isEmpty()) inside.insert(inside.end(), quad, quad + 4);
    if (!inside.empty()) _gpu->drawQuads(call.state, inside);
}

}  // namespace rt
