/*
 * Keeps a number together with its text and switches the parts of the button between its looks.
 */
#include "orvel/sceneBehaviors/letUsCount2/uiComponents/TextBtnView.h"

namespace orvel::letUsCount2 {

void TextBtnView::onCreateComplete() {
    mTextField = getItem<rt::TextField>("textField");
    mTextField->setBold(true);
    showNormal();
}

void TextBtnView::setNumber(int number) {
    mNum = number;
    mTextField->setText(QString::number(number));
}

void TextBtnView::show(Look look) {
    const auto verdict = getItem<rt::MovieClip>("mc");
    verdict->setVisible(look != Look::Normal);
    // Frame 1 is the wrong verdict; the right one uses frame 0 together with rightIcon.
    verdict->setCurrentFrame(look == Look::Wrong ? 1 : 0);
    getItem("button")->setVisible(look == Look::Normal);
    getItem("rightIcon")->setVisible(look == Look::Right);
}

}  // namespace orvel::letUsCount2
