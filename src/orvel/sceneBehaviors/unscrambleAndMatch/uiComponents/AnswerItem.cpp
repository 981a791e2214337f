/*
 * Lays out one answer row, which begins as a bare strip and ends as a sentence with its picture.
 * build() measures the resting places and then calls reset(), so a new row starts in the same
 * state as one that is reset.
 */
#include "orvel/sceneBehaviors/unscrambleAndMatch/uiComponents/AnswerItem.h"

#include "orvel/sceneBehaviors/matching/uiComponents/PictureItemView.h"
#include "orvel/sceneBehaviors/unscrambleAndMatch/uiComponents/UMItemViews.h"

namespace orvel::unscrambleAndMatch {

/// From the corner of "imgBG".
constexpr double PICTURE_INSET = 3;

void AnswerItem::build(const QuestionVO::Ptr& question, double height,
                       std::optional<double> stripWidth) {
    _strip = getItem<rt::Image>("imgAnswerBG");
    _strip->setHeight(height);
    // Kept apart from the strip's own width, which showAnswer() changes and reset() must restore.
    _stripWidth = stripWidth.value_or(_strip->width());

    const auto picture = movieOf(question->questionStem->imagePath);
    fill(question, sentenceOf(*question), matching::sized(picture, pictureSizeIn(height)));
    // Read before reset() below moves the text to the middle of the strip; resetTFPosition()
    // brings it back here.
    _textX = tfText->x();
    tfText->setY(int(height / 2));

    const rt::DisplayObject::Ptr frame = getItem("imgBG");
    frame->setVisible(false);
    if (picture) picture->setPosition(frame->x() + PICTURE_INSET, frame->y() + PICTURE_INSET);
    reset();
}

void AnswerItem::showAnswer() {
    AnswerRow::showAnswer();
    // A question without a picture still shows its sentence.
    if (mPicture) mPicture->setVisible(true);
    _strip->setWidth(UMSceneLayoutHelper::answerItemWidth);
    resetTFPosition();
    tfText->setVisible(true);
}

void AnswerItem::reset() {
    AnswerRow::reset();
    if (mPicture) mPicture->setVisible(false);
    _strip->setWidth(_stripWidth);
    tfText->setX(_stripWidth / 2);
    tfText->setVisible(false);
}

}  // namespace orvel::unscrambleAndMatch
