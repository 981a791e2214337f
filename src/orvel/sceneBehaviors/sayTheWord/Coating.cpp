/*
 * Erases strokes from its own image of the cover and judges by counting coloured pixels whether
 * enough is gone, either of the whole cover or of the letter's area.
 */
#include "orvel/sceneBehaviors/sayTheWord/Coating.h"

#include "orvel/utils/GpuDisplayObjectUtil.h"

#include <QPainter>

namespace orvel::sayTheWord {
namespace {

constexpr double MOST_LEFT = 0.5, MOST_LEFT_ON_LETTER = 0.4;

// A total of zero never counts as gone, so an empty letter area leaves the decision to the whole
// cover.
bool isAtMost(double share, qint64 left, qint64 total) {
    return total > 0 && double(left) / double(total) <= share;
}

}  // namespace

// leftOnLetter() reads _image and _letter, so both must stay declared ahead of _letterTotal.
Coating::Coating(const QImage& cover, const QRectF& letter, Brush brush)
    : _image(cover),
      _letter(QRectF(letter.topLeft() * PIXELS_PER_UNIT, letter.size() * PIXELS_PER_UNIT).toRect() &
              cover.rect()),
      _brush(std::move(brush)),
      _total(GpuDisplayObjectUtil::countColoredPixels(cover)),
      _letterTotal(leftOnLetter()) {
    _brush.erases = true;
}

void Coating::rub(QPointF from, QPointF to) {
    QPainter painter(&_image);
    painter.scale(PIXELS_PER_UNIT, PIXELS_PER_UNIT);
    _brush.update(from, to);
    _brush.draw(painter);
}

qint64 Coating::leftOnLetter() const {
    return _letter.isEmpty() ? 0 : GpuDisplayObjectUtil::countColoredPixels(_image.copy(_letter));
}

bool Coating::countsAsGone() const {
    return isAtMost(MOST_LEFT, GpuDisplayObjectUtil::countColoredPixels(_image), _total) ||
           isAtMost(MOST_LEFT_ON_LETTER, leftOnLetter(), _letterTotal);
}

}  // namespace orvel::sayTheWord
