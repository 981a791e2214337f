/*
 * Fits the two ends of a matching line, sentence and picture, to the row height of the page. Both
 * centre their circle on the row and set their block to its full height.
 */
#include "orvel/sceneBehaviors/unscrambleAndMatch/uiComponents/UMItemViews.h"

namespace orvel::unscrambleAndMatch {

namespace {

// What the blocks leave free for the point.
constexpr double RIGHT_OF_SENTENCE = 25;
constexpr double LEFT_OF_PICTURE = 20;
constexpr double PICTURE_MARGINS = 3;

}  // namespace

QString sentenceOf(const QuestionVO& question) {
    QString stem = question.questionStem->text;
    if (!stem.contains('[')) return stem;
    for (const char bracket : {'[', ']'})
        if (const qsizetype first = stem.indexOf(bracket); first >= 0) stem.remove(first, 1);
    return stem;
}

QSizeF pictureSizeIn(double rowHeight) {
    // A square a little smaller than the row: 120 gives 117 by 117.
    return {rowHeight - PICTURE_MARGINS, rowHeight - PICTURE_MARGINS};
}

void UMSentenceItemView::fitRow(double height) {
    rightLook = CommonBlock::RIGHT;
    quadSize->setHeight(height);
    // Cut to a whole number: a row of 103 puts it at 51.
    imgWhiteCircle->setY(int(height / 2));
    setBlock(width() - RIGHT_OF_SENTENCE, height, false);
}

void UMImgItemView::fitRow(double height) {
    isHorizontal = false;
    pictureSize = pictureSizeIn(height);
    quadSize->setHeight(height);
    imgWhiteCircle->setY(int(height / 2));
    setBlock(height - 1, height, false);
    mcBackground->setX(LEFT_OF_PICTURE);
}

}  // namespace orvel::unscrambleAndMatch
