/*
 * Turns a video frame into an RGB image. fromMapped() describes the YUV layouts as three planes
 * whose offsets and steps hide how the bytes are interleaved, so that one loop in fromPlanes()
 * serves them; weightsFor() works out the factors once for a frame and color() applies them to
 * each pixel. JPEG frames and formats that QImage knows take a shorter way. The picture must own
 * its pixels, since the frame is unmapped before it is returned.
 */
#include "runtime/media/VideoPicture.h"

#include <QVideoFrame>

#include <algorithm>

namespace rt {

namespace {

/// What brightness and the two colour differences add to red, green and blue, in 1/65536.
struct Weights {
    int black;
    int brightness;
    int redFromV;
    int greenFromU;
    int greenFromV;
    int blueFromU;
};

Weights weightsFor(const QVideoFrameFormat& format) {
    const bool isHighDefinition = format.colorSpace() == QVideoFrameFormat::ColorSpace_BT709;
    const double red = isHighDefinition ? 0.2126 : 0.299;
    const double blue = isHighDefinition ? 0.0722 : 0.114;
    const double green = 1 - red - blue;
    // Most videos use the values from 16 to 235, and from 16 to 240 for colour.
    const bool isFull = format.colorRange() == QVideoFrameFormat::ColorRange_Full;
    const double one = 65536;
    // Colour differences span 224 steps instead of 255 in the limited range. With a red share of
    // 0.299 that makes redFromV 2 * 65536 * 255 / 224 * 0.701 = 104597, about 1.596.
    const double color = 2 * one * (isFull ? 1 : 255.0 / 224);
    return {isFull ? 0 : 16,
            int(one * (isFull ? 1 : 255.0 / 219)),
            int(color * (1 - red)),
            int(color * (1 - blue) * blue / green),
            int(color * (1 - red) * red / green),
            int(color * (1 - blue))};
}

/// One plane of bytes; `step` leads to the next value of a row.
struct Plane {
    const uchar* bytes;
    int bytesPerLine;
    int step = 1;
};

QRgb color(int y, int u, int v, const Weights& weights) {
    const auto channel = [](int value) { return uint(std::clamp(value >> 16, 0, 255)); };
    // 32768 is one half, so the shift rounds. In the limited range y = 235 gives 219 * 76309 +
    // 32768, which is 255 after the shift.
    const int brightness = (y - weights.black) * weights.brightness + 32768;
    u -= 128;
    v -= 128;
    return 0xFF000000 | channel(brightness + v * weights.redFromV) << 16 |
           channel(brightness - u * weights.greenFromU - v * weights.greenFromV) << 8 |
           channel(brightness + u * weights.blueFromU);
}

/// Four neighbouring pixels share their colour differences.
QImage fromPlanes(QSize size, const Plane& y, const Plane& u, const Plane& v,
                  const Weights& weights) {
    QImage picture(size, QImage::Format_RGB32);
    for (int row = 0; row < size.height(); ++row) {
        const uchar* brightness = y.bytes + row * y.bytesPerLine;
        const uchar* blue = u.bytes + row / 2 * u.bytesPerLine;
        const uchar* red = v.bytes + row / 2 * v.bytesPerLine;
        auto* target = reinterpret_cast<QRgb*>(picture.scanLine(row));
        for (int x = 0; x < size.width(); ++x)
            target[x] =
                color(brightness[x * y.step], blue[x / 2 * u.step], red[x / 2 * v.step], weights);
    }
    return picture;
}

QImage fromMapped(const QVideoFrame& frame) {
    const auto plane = [&](int index, int offset = 0, int step = 1) {
        return Plane{frame.bits(index) + offset, frame.bytesPerLine(index), step};
    };
    const Weights weights = weightsFor(frame.surfaceFormat());
    switch (frame.pixelFormat()) {
        case QVideoFrameFormat::Format_YUV420P:
            return fromPlanes(frame.size(), plane(0), plane(1), plane(2), weights);
        // This format stores V before U.
        case QVideoFrameFormat::Format_YV12:
            return fromPlanes(frame.size(), plane(0), plane(2), plane(1), weights);
        case QVideoFrameFormat::Format_NV12:
            return fromPlanes(frame.size(), plane(0), plane(1, 0, 2), plane(1, 1, 2), weights);
        case QVideoFrameFormat::Format_YUYV: {
            // Each row has colour differences of its own; every second is passed over.
            const auto colors = [&](int offset) {
                // The bytes run Y U Y V. fromPlanes() halves the row and the doubled line length
                // makes up for it: rows 6 and 7 both read the colours of row 6.
                return Plane{frame.bits(0) + offset, 2 * frame.bytesPerLine(0), 4};
            };
            return fromPlanes(frame.size(), plane(0, 0, 2), colors(1), colors(3), weights);
        }
        case QVideoFrameFormat::Format_Jpeg:
            return QImage::fromData(frame.bits(0), frame.mappedBytes(0), "JPEG");
        default: {
            const auto format = QVideoFrameFormat::imageFormatFromPixelFormat(frame.pixelFormat());
            if (format == QImage::Format_Invalid) return {};
            // QImage only wraps the mapped bytes; without the copy it would point to memory that
            // unmap() takes away.
            return QImage(frame.bits(0), frame.width(), frame.height(), frame.bytesPerLine(0),
                          format)
                .copy();
        }
    }
}

}  // namespace

QImage pictureOf(QVideoFrame frame) {
    if (!frame.map(QVideoFrame::ReadOnly)) return {};
    QImage picture = fromMapped(frame);
    frame.unmap();
    return picture;
}

}  // namespace rt
