/*
 * Packs a picture row by row into runs of equal pixels and hands parts of it back. Rows hold only
 * index ranges into one shared list of runs, so a row equal to the one above reuses its range.
 * Lookups search the run ends of a row and then walk on from there.
 */
#include "runtime/display/PackedImage.h"

#include <algorithm>
#include <cstring>

namespace rt {

std::optional<PackedImage> PackedImage::of(const QImage& image) {
    // A run takes 8 bytes, so 100 by 100 pixels (40000 bytes) may have at most 2500 runs.
    const size_t mostRuns = size_t(image.sizeInBytes()) / 2 / sizeof(Run);
    PackedImage packed;
    packed._size = image.size();
    packed._format = image.format();
    for (int y = 0; y < image.height(); ++y) {
        const uchar* line = image.constScanLine(y);
        const bool isLikeLast =
            y > 0 && std::memcmp(line, image.constScanLine(y - 1), size_t(image.width()) * 4) == 0;
        if (isLikeLast)
            packed._rows.push_back(packed._rows.back());
        else
            packed.addRow(reinterpret_cast<const quint32*>(line));
        if (packed._runs.size() > mostRuns) return std::nullopt;
    }
    packed._runs.shrink_to_fit();
    return packed;
}

void PackedImage::addRow(const quint32* pixels) {
    const size_t firstRun = _runs.size();
    const int width = _size.width();
    // Pixels 7 7 9 give the runs {2, 7} and {3, 9}.
    for (int x = 1; x <= width; ++x)
        if (x == width || pixels[x] != pixels[x - 1]) _runs.push_back({x, pixels[x - 1]});
    _rows.push_back({firstRun, _runs.size()});
}

const PackedImage::Run* PackedImage::runAt(int x, int y) const {
    const Row& row = _rows[size_t(y)];
    // Finds the first end greater than x, so x must be less than the width.
    return std::ranges::upper_bound(_runs.data() + row.firstRun, _runs.data() + row.endRun, x, {},
                                    &Run::end);
}

bool PackedImage::hasOneColor(const QRect& area) const {
    const quint32 first = runAt(area.left(), area.top())->pixel;
    for (int y = area.top(); y <= area.bottom(); ++y) {
        const Run* run = runAt(area.left(), y);
        // Neighbouring runs differ, so one that ends early means a second colour.
        if (run->pixel != first || run->end <= area.right()) return false;
    }
    return true;
}

QImage PackedImage::copy(const QRect& area) const {
    QImage part(area.size(), _format);
    const int end = area.left() + area.width();
    for (int y = 0; y < part.height(); ++y) {
        const Run* run = runAt(area.left(), area.top() + y);
        auto* out = reinterpret_cast<quint32*>(part.scanLine(y));
        for (int x = area.left(); x < end; x = run++->end)
            out = std::fill_n(out, std::min(run->end, end) - x, run->pixel);
    }
    return part;
}

}  // namespace rt
