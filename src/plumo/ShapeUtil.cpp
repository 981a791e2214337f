/*
 * Draws simple shapes in code and packs bitmaps into an atlas. getDottedLine() gives a shape,
 * while drawRect() gives a finished image, painted from back to front as shadow, border and
 * filling. textureAtlasFromBitmapDatas() lets pack() find a place for each bitmap, paints them
 * into one picture and registers the same places under numbered names, so the order of the bitmaps
 * ties a name to its picture.
 */
#include "plumo/ShapeUtil.h"

#include "runtime/base/Error.h"

#include <QPainter>

#include <cmath>

namespace plumo {

namespace {

constexpr int rowLength = 1024;

struct Packing {
    std::vector<QRect> regions;
    QSize size{0, 0};  // with a gap behind each row
};

Packing pack(const std::vector<QImage>& bitmaps, int gap, int limit) {
    Packing packing;
    QPoint next;
    int rowHeight = 0;
    for (const QImage& bitmap : bitmaps) {
        // With limit 1024 and gap 2, widths 600 and 500 give 602 + 500 = 1102, so the second
        // starts a new row. The test for x > 0 lets a bitmap wider than the limit stay at the
        // start of a row instead of leaving an empty one above it.
        if (next.x() > 0 && next.x() + bitmap.width() > limit)
            next = {0, next.y() + std::exchange(rowHeight, 0) + gap};
        packing.regions.emplace_back(next, bitmap.size());
        next.rx() += bitmap.width() + gap;
        rowHeight = std::max(rowHeight, bitmap.height());
        packing.size = packing.size.expandedTo({next.x(), next.y() + rowHeight});
    }
    return packing;
}

void fill(QPainter& painter, const QRectF& rect, double cornerSize, const QColor& color) {
    // The corner size is a diameter, the painter wants radii. A thick border can make the inner
    // size negative, hence the 0.
    const double radius = std::max(0.0, cornerSize / 2);
    painter.setBrush(color);
    painter.drawRoundedRect(rect, radius, radius);
}

}  // namespace

rt::Shape::Ptr ShapeUtil::getDottedLine(double totalLen, double lineLen, double lineGap,
                                        double lineWidth, quint32 lineColor) {
    // With a step of 0 or less the loop below would not end. The negated test refuses NaN too.
    if (!(lineLen + lineGap > 0)) throw rt::ArgumentError("a dash and its gap need a length");
    QPainterPath dashes;
    for (double x = 0; x < totalLen; x += lineLen + lineGap) {
        dashes.moveTo(x, 0);
        // The last dash is cut at the end: a total of 9 with dashes of 4 and gaps of 2 gives 0 to
        // 4 and 6 to 9.
        dashes.lineTo(std::min(x + lineLen, totalLen), 0);
    }
    const auto line = std::make_shared<rt::Shape>();
    line->drawPath(dashes, Qt::NoBrush,
                   QPen(rt::colorOf(lineColor), lineWidth, Qt::SolidLine, Qt::RoundCap));
    return line;
}

QImage ShapeUtil::drawRect(const RoundedRect& rect, double scaleFactor) {
    const double stroke = std::max(0.0, rect.strokeThickness);
    const bool hasShadow = rect.shadowAlpha > 0;
    const QRectF outer(0, 0, rect.width + stroke, rect.height + stroke);
    // With a width of 100 and a stroke of 4, outer is 104 wide and inner 96.
    const QRectF inner = outer.adjusted(stroke, stroke, -stroke, -stroke);
    const QRectF shadow(rect.shadowOffset, QSizeF(rect.width, rect.height));
    const QSizeF pixels = (hasShadow ? outer | shadow : outer).size() * scaleFactor;

    return rt::drawnImage(
        std::trunc(pixels.width()), std::trunc(pixels.height()), [&](QPainter& painter) {
            painter.scale(scaleFactor, scaleFactor);
            painter.setPen(Qt::NoPen);
            const double corner = rect.cornerRadius;
            if (hasShadow)
                fill(painter, shadow, corner, rt::colorOf(rect.shadowColor, rect.shadowAlpha));
            if (stroke > 0)
                fill(painter, outer, corner + stroke / 2, rt::colorOf(rect.strokeColor));
            fill(painter, inner, corner - stroke / 2, rt::colorOf(rect.fillColor));
        });
}

rt::TextureAtlas::Ptr ShapeUtil::textureAtlasFromBitmapDatas(const std::vector<QImage>& bitmaps,
                                                             int gap, double scaleFactor) {
    if (bitmaps.empty()) throw rt::ArgumentError("an atlas needs a bitmap");
    const Packing packing = pack(bitmaps, gap, int(rowLength * scaleFactor));
    const QImage picture =
        rt::drawnImage(packing.size.width(), packing.size.height(), [&](QPainter& painter) {
            for (size_t i = 0; i < bitmaps.size(); ++i)
                painter.drawImage(packing.regions[i], bitmaps[i]);
        });

    const auto atlas = std::make_shared<rt::TextureAtlas>(rt::Texture::fromImage(picture));
    const QStringList names = getTextureAtlasNames(int(bitmaps.size()));
    for (int i = 0; i < names.size(); ++i)
        atlas->addRegion(names[i], packing.regions[size_t(i)]);
    return atlas;
}

QStringList ShapeUtil::getTextureAtlasNames(int count) {
    QStringList names;
    for (int i = 0; i < count; ++i)
        names.append(NAME_PREFIX + QString::number(i));
    return names;
}

}  // namespace plumo
