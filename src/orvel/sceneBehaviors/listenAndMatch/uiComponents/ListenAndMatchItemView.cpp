/*
 * Picks the picture for either row and turns the lower row's items upside down.
 */
#include "orvel/sceneBehaviors/listenAndMatch/uiComponents/ListenAndMatchItemView.h"

namespace orvel::listenAndMatch {

QString ListenAndMatchItemView::pictureOf(const QuestionVO& question, Role row) {
    // The upper row takes component 0, any other role component 1.
    const size_t index = row == ROLE_POSITIVE ? 0 : 1;
    const auto& components = question.questionComponents;
    return index < components.size() ? components[index]->imagePath : QString();
}

void ListenAndMatchItemView::updateLayout() {
    // In the lower row the circle goes to the top and the background down to the lower edge of
    // quadSize.
    if (role == ROLE_NATIVE) {
        imgWhiteCircle->setY(imgWhiteCircle->height() / 2);
        mcBackground->setY(quadSize->height() - mcBackground->height());
    }
    PictureItemView::updateLayout();
}

}  // namespace orvel::listenAndMatch
