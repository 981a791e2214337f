/*
 * Wraps a Gpu so that large pictures stay packed and only the parts that are drawn become
 * textures. createTexture hands out a one-pixel texture as the handle of a packed picture, and
 * drawQuads looks that handle up to choose the way. drawPacked splits quads into tiles, drops
 * those outside target and clip, and draws runs with the same area through drawFrom and cutout.
 * Cutouts wait in a list, latest use first, from which makeRoomFor deletes at the back. A picture
 * that is updated leaves this path and lives on as a whole texture in _unpacked.
 */
#include "runtime/display/CutoutGpu.h"

#include "runtime/base/Clock.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace rt {

namespace {

// Bytes.
constexpr qint64 smallestPacked = 512 << 10;
// Not a hard limit: makeRoomFor exceeds it rather than delete what was just drawn.
constexpr qint64 usualRoom = 24 << 20;

/// Pixels around a quad's own, which smoothing and mipmaps reach into.
constexpr int margin = 8;
/// Cutouts end on its lines, so that neighbours have the same mipmaps.
constexpr int grid = 8;
/// Larger quads are drawn in tiles: many of those are out of sight, or of one colour.
constexpr float tileSide = 320;
constexpr qint64 justDrawnMs = 100;

/// The first pixel and the one behind the last, along one side of a picture.
std::pair<int, int> spanOf(std::pair<float, float> shares, int length) {
    const auto pixel = [&](float share) {
        return int(std::clamp(share, 0.F, 1.F) * float(length));
    };
    // Shares 0.25 to 0.5 of 1000 pixels give 250 - 8 = 242, rounded down to 240, and 500 + 16 =
    // 516, rounded down to 512. The span is never empty for a picture with pixels, so drawFrom can
    // divide by its size.
    return {std::max(0, pixel(shares.first) - margin) / grid * grid,
            std::min(length, (pixel(shares.second) + margin + grid) / grid * grid)};
}

bool mayReachAnywhere(const Vertex* quad, const DrawState& state) {
    const auto isInside = [](const Vertex& corner) {
        // Lets corners lie up to 0.01 outside the picture, as rounding may put them there.
        return std::abs(corner.u - 0.5F) < 0.51F && std::abs(corner.v - 0.5F) < 0.51F;
    };
    // In these cases the corners do not tell which pixels are read, so areaOf takes the whole
    // picture.
    return state.repeats || state.effect == DrawState::Effect::Blur ||
           !std::all_of(quad, quad + 4, isInside);
}

/// The pixels of a picture that a quad needs.
QRect areaOf(const Vertex* quad, const DrawState& state, QSize picture) {
    if (mayReachAnywhere(quad, state)) return {{0, 0}, picture};
    const auto [left, right] =
        spanOf(std::minmax({quad[0].u, quad[1].u, quad[2].u, quad[3].u}), picture.width());
    const auto [top, bottom] =
        spanOf(std::minmax({quad[0].v, quad[1].v, quad[2].v, quad[3].v}), picture.height());
    return {left, top, right - left, bottom - top};
}

/// Whether tiles would look like the whole: it is a parallelogram of one colour.
bool isEven(const Vertex* quad) {
    const auto isStraight = [&](float Vertex::*field, float tolerance) {
        // In a parallelogram the corners 0 and 3 have the same sum as 1 and 2. Corner 1 lies along
        // the row from 0, and corner 2 down the column. The texture's tolerance is finer because
        // its coordinates are shares, not lengths.
        return std::abs(quad[0].*field + quad[3].*field - quad[1].*field - quad[2].*field) <
               tolerance;
    };
    return isStraight(&Vertex::x, 0.01F) && isStraight(&Vertex::y, 0.01F) &&
           isStraight(&Vertex::u, 1e-5F) && isStraight(&Vertex::v, 1e-5F) &&
           std::all_of(quad, quad + 4, [&](const Vertex& v) { return v.color == quad[0].color; });
}

int tilesBetween(const Vertex& from, const Vertex& to, QSize picture) {
    const float pixels = std::hypot((to.u - from.u) * float(picture.width()),
                                    (to.v - from.v) * float(picture.height()));
    // Counted in pixels of the picture, not of the screen: 1000 give 3 tiles, 500 give 2, and 100
    // still give 1.
    return std::max(1, qRound(pixels / tileSide));
}

Vertex between(const Vertex& from, const Vertex& to, int step, int steps) {
    const float share = float(step) / float(steps);
    return {std::lerp(from.x, to.x, share), std::lerp(from.y, to.y, share),
            std::lerp(from.u, to.u, share), std::lerp(from.v, to.v, share), from.color};
}

bool touches(const std::array<Vertex, 4>& quad, const QRectF& area) {
    // Compares the box around the tile, so a slanted tile may be kept though only its box is
    // visible.
    const auto [left, right] = std::minmax({quad[0].x, quad[1].x, quad[2].x, quad[3].x});
    const auto [top, bottom] = std::minmax({quad[0].y, quad[1].y, quad[2].y, quad[3].y});
    return area.intersects({QPointF(left, top), QPointF(right, bottom)});
}

void addTiles(std::vector<Vertex>& tiles, const Vertex* quad, QSize picture, const QRect& visible) {
    const int columns = tilesBetween(quad[0], quad[1], picture);
    const int rows = tilesBetween(quad[0], quad[2], picture);
    const auto at = [&](int column, int row) {
        return between(between(quad[0], quad[1], column, columns),
                       between(quad[2], quad[3], column, columns), row, rows);
    };
    for (int y = 0; y < rows; ++y)
        for (int x = 0; x < columns; ++x) {
            // Neighbours get their common corners from the same calculation, so no gap opens
            // between them.
            const std::array tile{at(x, y), at(x + 1, y), at(x, y + 1), at(x + 1, y + 1)};
            if (touches(tile, visible)) tiles.insert(tiles.end(), tile.begin(), tile.end());
        }
}

}  // namespace

CutoutGpu::CutoutGpu(std::shared_ptr<Gpu> gpu, qint64 room) : _gpu(std::move(gpu)), _room(room) {}

std::shared_ptr<Gpu> CutoutGpu::ifSoftware(std::shared_ptr<Gpu> gpu) {
    // Any other driver gets its Gpu back unwrapped.
    if (!gpu->driver().contains("software")) return gpu;
    return std::make_shared<CutoutGpu>(std::move(gpu), usualRoom);
}

GpuTexture CutoutGpu::createTexture(const QImage& image, bool mipmaps) {
    // Small pictures, and those that PackedImage does not take, go straight to the wrapped Gpu. At
    // 4 bytes a pixel, 512 by 256 is exactly the bound and is already tried.
    auto packed = image.sizeInBytes() < smallestPacked ? std::nullopt : PackedImage::of(image);
    if (!packed) return _gpu->createTexture(image, mipmaps);
    // Made by the wrapped Gpu so that the handle differs from those of its other live textures.
    // Its one pixel is not what gets drawn.
    const GpuTexture texture = _gpu->createTexture(image.copy(0, 0, 1, 1), false);
    _packed.emplace(texture, std::move(*packed));
    return texture;
}

void CutoutGpu::updateTexture(GpuTexture texture, const QImage& image) {
    if (_packed.contains(texture)) {
        // Callers keep their handle, so the whole texture is filed under it. Later updates find it
        // there, and drawQuads puts it in the handle's place.
        _unpacked[texture] = _gpu->createTexture(image, false);
        return forgetPacked(texture);
    }
    const auto whole = _unpacked.find(texture);
    _gpu->updateTexture(whole == _unpacked.end() ? texture : whole->second, image);
}

void CutoutGpu::deleteTexture(GpuTexture texture) {
    forgetPacked(texture);
    if (const auto whole = _unpacked.extract(texture)) _gpu->deleteTexture(whole.mapped());
    // Last, when no map holds the handle any more, since the wrapped Gpu may give it out again.
    _gpu->deleteTexture(texture);
}

void CutoutGpu::forgetPacked(GpuTexture texture) {
    // Only packed pictures have cutouts, so for any other handle there is nothing left to do.
    if (!_packed.erase(texture)) return;
    for (const Cutout& cutout : _cutouts)
        if (cutout.of == texture) _gpu->deleteTexture(cutout.texture);
    std::erase_if(_cutouts, [&](const Cutout& cutout) { return cutout.of == texture; });
}

void CutoutGpu::setTarget(GpuTexture target, QSize size) {
    _target = {{0, 0}, size};
    _gpu->setTarget(target, size);
}

void CutoutGpu::setClip(const std::optional<QRect>& pixels) {
    _clip = pixels;
    _gpu->setClip(pixels);
}

void CutoutGpu::drawQuads(const DrawState& state, const std::vector<Vertex>& vertices) {
    if (const auto whole = _unpacked.find(state.texture); whole != _unpacked.end()) {
        DrawState changed = state;
        changed.texture = whole->second;
        return _gpu->drawQuads(changed, vertices);
    }
    _packed.contains(state.texture) ? drawPacked(state, vertices)
                                    : _gpu->drawQuads(state, vertices);
}

void CutoutGpu::drawPacked(const DrawState& state, const std::vector<Vertex>& vertices) {
    const QSize picture = _packed.at(state.texture).size();
    std::vector<Vertex> tiles;
    for (size_t first = 0; first < vertices.size(); first += 4) {
        const Vertex* quad = &vertices[first];
        // Tiles of such a quad would either need the whole picture each or look different from the
        // quad.
        if (mayReachAnywhere(quad, state) || !isEven(quad))
            tiles.insert(tiles.end(), quad, quad + 4);
        else
            addTiles(tiles, quad, picture, _target & _clip.value_or(_target));
    }
    for (auto first = tiles.begin(), end = first; first != tiles.end(); first = end) {
        const QRect area = areaOf(&*first, state, picture);
        // Only neighbours are joined, because the order of quads decides which covers which. The
        // first quad matches its own area, so each run holds at least one.
        while (end != tiles.end() && areaOf(&*end, state, picture) == area)
            end += 4;
        drawFrom(area, state, {first, end});
    }
}

void CutoutGpu::drawFrom(const QRect& area, DrawState state, std::vector<Vertex> vertices) {
    const QSizeF picture = _packed.at(state.texture).size();
    for (Vertex& vertex : vertices) {
        // From shares of the picture to shares of the cutout: with 1000 pixels and an area from
        // 240 to 512, 0.25 becomes 10 / 272, about 0.04. For the whole picture nothing changes, so
        // repeating still works.
        vertex.u = float((double(vertex.u) * picture.width() - area.x()) / area.width());
        vertex.v = float((double(vertex.v) * picture.height() - area.y()) / area.height());
    }
    state.texture = cutout(state.texture, area);
    _gpu->drawQuads(state, vertices);
}

GpuTexture CutoutGpu::cutout(GpuTexture of, const QRect& area) {
    const auto found = std::ranges::find_if(
        _cutouts, [&](const Cutout& cutout) { return cutout.of == of && cutout.area == area; });
    if (found != _cutouts.end()) {
        // Moving it to the front keeps the list in order of use, on which makeRoomFor relies.
        _cutouts.splice(_cutouts.begin(), _cutouts, found);
    } else {
        const PackedImage& picture = _packed.at(of);
        // One pixel is enough for an area of one colour, as it looks the same at all coordinates.
        // The entry still keeps the full area, by which it is found again.
        const QImage pixels =
            picture.copy(picture.hasOneColor(area) ? QRect(area.topLeft(), QSize(1, 1)) : area);
        makeRoomFor(pixels.sizeInBytes());
        _cutouts.push_front(
            {of, area, _gpu->createTexture(pixels, false), pixels.sizeInBytes(), 0});
    }
    _cutouts.front().lastUse = clock().runTime();
    return _cutouts.front().texture;
}

void CutoutGpu::rest() {
    // The packed pictures stay, so the next drawing makes its cutouts anew.
    for (const Cutout& cutout : std::exchange(_cutouts, {}))
        _gpu->deleteTexture(cutout.texture);
    _gpu->rest();
}

void CutoutGpu::makeRoomFor(qint64 bytes) {
    qint64 needed = bytes;
    for (const Cutout& cutout : _cutouts)
        needed += cutout.bytes;
    const qint64 now = clock().runTime();
    // The last one is the longest unused; if even that was drawn within justDrawnMs, all were, and
    // the room is exceeded. Otherwise a scene too large for the room would delete and remake its
    // cutouts in every frame.
    while (needed > _room && !_cutouts.empty() && now - _cutouts.back().lastUse > justDrawnMs) {
        needed -= _cutouts.back().bytes;
        _gpu->deleteTexture(_cutouts.back().texture);
        _cutouts.pop_back();
    }
}

}  // namespace rt
