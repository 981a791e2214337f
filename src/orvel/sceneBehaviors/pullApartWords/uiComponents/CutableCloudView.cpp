/*
 * Finds where the parts meet in the whole word by measuring its letters once, and gives those
 * places in stage coordinates on each call, so they follow the cloud when it moves.
 */
#include "orvel/sceneBehaviors/pullApartWords/uiComponents/CutableCloudView.h"

#include "orvel/utils/TextFieldUtil.h"
#include "runtime/text/NativeText.h"

namespace orvel::pullApartWords {

void CutableCloudView::onInit() {
    CloudView::onInit();
    const rt::NativeText word = TextFieldUtil::measured(*mTextField);
    int letters = 0;
    for (const QString& part : _parts.first(_parts.size() - 1)) {
        // The parts ab, cd and e give letters 2 and 4, the first of each later part.
        letters += int(part.size());
        const QRectF next =
            word.characterBox(letters).value_or(QRectF(mTextField->width(), 0, 0, 0));
        _boundaries << QPointF(mTextField->x(), mTextField->y()) + next.topLeft();
    }
    if (!_boundaries.isEmpty()) addArrow("arrowDown", {_boundaries.front().x(), 0});
}

QList<QPointF> CutableCloudView::cutablePoints() const {
    QList<QPointF> points;
    for (const QPointF boundary : _boundaries)
        points << localToGlobal(boundary);
    return points;
}

}  // namespace orvel::pullApartWords
