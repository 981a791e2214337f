#pragma once

#include <QImage>

#include <optional>
#include <vector>

namespace rt {

/// A picture of 32-bit pixels as runs of equal ones. Drawn art shrinks to a small share, and any
/// part of it comes back about as fast as it could be copied.
class PackedImage {
public:
    /// None when that would not even halve it, as with a photograph.
    static std::optional<PackedImage> of(const QImage& image);

    QSize size() const { return _size; }
    /// Areas must lie inside the picture.
    QImage copy(const QRect& area) const;
    bool hasOneColor(const QRect& area) const;

private:
    struct Run {
        int end;  // the column behind its last pixel
        quint32 pixel;
    };
    struct Row {
        size_t firstRun, endRun;
    };

    void addRow(const quint32* pixels);
    const Run* runAt(int x, int y) const;

    QSize _size;
    QImage::Format _format = QImage::Format_Invalid;
    std::vector<Run> _runs;
    std::vector<Row> _rows;
};

}  // namespace rt
