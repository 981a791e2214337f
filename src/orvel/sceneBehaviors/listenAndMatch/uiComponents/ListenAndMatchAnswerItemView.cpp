/*
 * Fills an answer column with the two pictures of a question, each sized to its frame. The paths
 * come from the same pictureOf() that the rows use, so both show the same pictures.
 */
#include "orvel/sceneBehaviors/listenAndMatch/uiComponents/ListenAndMatchAnswerItemView.h"

#include "orvel/sceneBehaviors/listenAndMatch/uiComponents/ListenAndMatchItemView.h"

namespace orvel::listenAndMatch {

constexpr QMarginsF PHOTO_FRAME_PADDING(5, 5, 5, 5);

void ListenAndMatchAnswerItemView::setData(const QuestionVO& question) {
    using Item = ListenAndMatchItemView;
    addPicture(Item::pictureOf(question, Item::ROLE_POSITIVE), "imgTopBG");
    addPicture(Item::pictureOf(question, Item::ROLE_NATIVE), "imgBottomBG");
}

void ListenAndMatchAnswerItemView::addPicture(const QString& path, const QString& frameName) {
    // The padding takes 5 off each side: a frame 110 wide leaves 100.
    const QRectF box = getItem(frameName)->getBounds() - PHOTO_FRAME_PADDING;
    const auto picture = matching::sized(movieOf(path), box.size());
    if (!picture) return;
    picture->setPosition(box.topLeft());
    addChild(picture);
}

}  // namespace orvel::listenAndMatch
