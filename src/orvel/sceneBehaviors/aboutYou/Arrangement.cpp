/*
 * Works out how the question and the picture divide the page. The explain text picks the layout,
 * fit scales a picture and pads it to a least size, and place takes the padded box and gives the
 * question the rest.
 */
#include "orvel/sceneBehaviors/aboutYou/Arrangement.h"

namespace orvel::aboutYou {
namespace {

struct Limits {
    QSizeF least, greatest;
};
constexpr Limits SIDE_BY_SIDE{{430, 515}, {575, 515}};
constexpr Limits STACKED{{894, 240}, {894, 370}};
constexpr double GAP = 20;

}  // namespace

Arrangement Arrangement::of(const QString& explainText) {
    // For {"layout":"2"} the section after the first colon is "2"} and its second character is 2:
    // stacked, picture first. 0 is stacked, 3 is swapped only; other characters, or none, give
    // side by side with the question first.
    const QString code = explainText.section(':', 1, 1).mid(1, 1);
    return {code == "0" || code == "2", code == "2" || code == "3"};
}

QRectF Arrangement::fit(QSizeF picture) const {
    const Limits limits = isStacked ? STACKED : SIDE_BY_SIDE;
    // The 1.0 keeps small pictures from growing. Side by side, 1150 x 515 is divided by 2 to 575 x
    // 257.5, and the margins become 0 and 128.75.
    picture /= std::max({1.0, picture.width() / limits.greatest.width(),
                         picture.height() / limits.greatest.height()});
    const QSizeF margin = (limits.least.expandedTo(picture) - picture) / 2;
    return {QPointF(margin.width(), margin.height()), picture};
}

Arrangement::Boxes Arrangement::place(bool hasQuestion, std::optional<QSizeF> pictureBox) const {
    const QRectF whole(QPointF(), AREA.size());
    if (!pictureBox) return {whole, {}};
    Boxes boxes{whole, {QPointF(), *pictureBox}};
    if (!hasQuestion) {
        boxes.picture.moveCenter(whole.center());
        return boxes;
    }
    // Stacked, a picture box 240 high leaves the question 515 - 240 - 20 = 255. Both boxes start
    // at the top left, and the one that comes second then moves to the bottom right.
    if (isStacked)
        boxes.question.setHeight(whole.height() - pictureBox->height() - GAP);
    else
        boxes.question.setWidth(whole.width() - pictureBox->width() - GAP);
    (isSwapped ? boxes.question : boxes.picture).moveBottomRight(whole.bottomRight());
    return boxes;
}

}  // namespace orvel::aboutYou
