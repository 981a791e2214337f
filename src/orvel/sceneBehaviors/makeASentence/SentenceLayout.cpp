/*
 * Finds the largest font size, from BASE_FONT_SIZE down, at which the parts fit the area. Each try
 * measures the texts, flows them into lines and compares the enclosing block with the room; the
 * block that passes is centred.
 */
#include "orvel/sceneBehaviors/makeASentence/SentenceLayout.h"

namespace orvel::makeASentence {
namespace {

constexpr double EACH_LINE_START_X = 42;
constexpr double LEFT_RIGHT_GAP = 25;
/// Between two parts, and between two lines.
constexpr double ROW_GAP = 20;
constexpr double COLUMN_GAP = 50;

/// From 0, 0.
std::vector<QRectF> flow(const std::vector<double>& textWidths, double longestLine) {
    std::vector<QRectF> parts;
    QPointF next;
    for (const double textWidth : textWidths) {
        const QSizeF size(textWidth + 2 * LEFT_RIGHT_GAP, SentenceLayout::PART_HEIGHT);
        // The first part of a line never wraps, however wide. With a longest line of 500, a part
        // of 200 after one of 300 does, since 300 + 20 + 200 is 520.
        if (next.x() > 0 && next.x() + size.width() > longestLine)
            next = {0, next.y() + size.height() + COLUMN_GAP};
        parts.emplace_back(next, size);
        next.rx() += size.width() + ROW_GAP;
    }
    return parts;
}

QRectF blockOf(const std::vector<QRectF>& parts) {
    QRectF block;
    for (const QRectF& part : parts)
        block |= part;
    return block;
}

}  // namespace

SentenceLayout SentenceLayout::calculate(const Measure& measure, const QRectF& area,
                                         bool isMultiLine) {
    // A single line is checked for width alone, and flow() then gets no limit, so it cannot wrap.
    const QSizeF room =
        isMultiLine ? area.size() - QSizeF(EACH_LINE_START_X, 0) : QSizeF(area.width(), qInf());
    for (int fontSize = BASE_FONT_SIZE;; --fontSize) {
        std::vector<QRectF> parts = flow(measure(fontSize), isMultiLine ? room.width() : qInf());
        const QRectF block = blockOf(parts);
        const bool fits = block.width() <= room.width() && block.height() <= room.height();
        // Size 1 is taken even if it does not fit, which ends the loop.
        if (!fits && fontSize > 1) continue;
        for (QRectF& part : parts)
            part.translate(area.center() - block.center());
        return {fontSize, std::move(parts)};
    }
}

}  // namespace orvel::makeASentence
