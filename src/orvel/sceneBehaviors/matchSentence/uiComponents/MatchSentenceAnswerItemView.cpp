/*
 * Fills an answer row with the whole sentence, turning the bar in the stem into a space.
 */
#include "orvel/sceneBehaviors/matchSentence/uiComponents/MatchSentenceAnswerItemView.h"

namespace orvel::matchSentence {

rt::TextField::Ptr MatchSentenceAnswerItemView::show(const QuestionVO& question,
                                                     const QString& font, bool sizeNeedZoomIn) {
    const auto text = getItem<rt::TextField>("tfText");
    // Backing and text grow together by 30 from their present heights, so a row should be zoomed
    // only once.
    if (sizeNeedZoomIn)
        for (const auto& part : {getItem("imgAnswerBG"), getItem("tfText")})
            part->setHeight(part->height() + sizeZoomInDiff);
    text->setColor(0x000000);
    text->setFontName(font);
    text->setText(QString(question.questionStem->text).replace('|', ' '));
    return text;
}

}  // namespace orvel::matchSentence
