/*
 * Fills an answer row with a question's name and its picture, sized for the frame, and lines them
 * up on the middle of the ground.
 */
#include "orvel/sceneBehaviors/completePuzzlesAndMatch/uiComponent/PuzzleAnswerItemView.h"

#include "orvel/sceneBehaviors/completePuzzlesAndMatch/uiComponent/PuzzleTextItemView.h"
#include "orvel/sceneBehaviors/matching/uiComponents/PictureItemView.h"

namespace orvel::completePuzzlesAndMatch {

void PuzzleAnswerItemView::build(const QuestionVO::Ptr& question) {
    const rt::DisplayObject::Ptr ground = getItem("imgAnswerBG");
    const rt::DisplayObject::Ptr frame = getItem("imgAnswerImageBorder");
    setWidth(ground->width());
    setHeight(ground->height());
    fill(question, question->name,
         matching::sized(movieOf(question->questionStem->imagePath),
                         {frame->width(), frame->height()}));
    for (const auto& image : {ground, frame})
        speakAtTaps(*image);
    showAnswer();

    const int middle = int(ground->height() / 2);
    tfText->setFontSize(NAME_FONT_SIZE);
    tfText->setY(middle);
    frame->setY(middle);
    if (!mPicture) return;
    // A picture added after the frame takes its index and pushes it one forward, so the frame is
    // drawn over the picture.
    setChildIndex(mPicture, getChildIndex(frame.get()));
    // Text and frame are set to the middle itself; the picture is placed by its top edge and so
    // goes up by half its height.
    mPicture->setPosition(frame->x(), middle - mPicture->height() / 2);
}

}  // namespace orvel::completePuzzlesAndMatch
