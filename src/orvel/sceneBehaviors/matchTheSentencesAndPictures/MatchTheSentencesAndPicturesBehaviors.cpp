/*
 * Splits each stem into two halves and deals them, with the picture, over three columns, while the
 * joined sentence goes on an answer band. addRow collects the text fields that initCards then
 * brings to a common size. For the answer, initAnswerCards hides the halves and leaves the
 * pictures beside the sentences.
 */
#include "orvel/sceneBehaviors/matchTheSentencesAndPictures/MatchTheSentencesAndPicturesBehaviors.h"

#include "orvel/sceneBehaviors/matchTheSentencesAndPictures/uiComponents/Cards.h"
#include "orvel/utils/TextFieldUtil.h"

namespace orvel::matchTheSentencesAndPictures {

namespace {

using cardMatching::TextCardView;
using Page = MatchTheSentencesAndPicturesBehaviors;

constexpr std::array COLUMN_X{0.0, 295.0, 675.0};
constexpr double SHORT_SLIDE_WIDTH = 90;
constexpr double LONG_SLIDE_WIDTH = 110;
constexpr double TEXT_CARD_WIDTH = 270;
constexpr double BAND_X = 27;
constexpr double BAND_WIDTH = 700;
constexpr QPointF SENTENCE_PLACE(160, 3);
constexpr double SENTENCE_WIDTH = 525;
constexpr double PICTURE_SHIFT = 107;

/// What the cards of a row show.
struct MatchTheSentencesAndPicturesVO {
    MatchTheSentencesAndPicturesVO(const QString& sentence, QString picture)
        : firstText(sentence.section('|', 0, 0).trimmed()),
          secondText(sentence.section('|', 1, 1).trimmed()),
          imagePath(std::move(picture)) {}

    QString firstText, secondText, imagePath;
};

}  // namespace

Page::Grid Page::gridFor(size_t rows) const {
    // Five rows or more get the shorter cards; a count other than four or five takes the last
    // grid.
    const double height = rows > 4 ? SHORT_SLIDE_WIDTH : LONG_SLIDE_WIDTH;
    if (rows == 5) return {COLUMN_X, 0, 108, height, 8, BAND_X, BAND_WIDTH};
    if (rows == 4) return {COLUMN_X, 0, 133, height, 12, BAND_X, BAND_WIDTH};
    return {COLUMN_X, 20, 163, height, 20, BAND_X, BAND_WIDTH};
}

void Page::addRow(int index, const QuestionVO& question) {
    const QuestionStemVO& stem = *question.questionStem;
    const MatchTheSentencesAndPicturesVO row(stem.text, pictureOf(stem));
    addToColumn<LeftCardView>(index)->setSkeletonMovie(row.imagePath);
    _halves.push_back(
        addToColumn<CenterCardView>(index, TEXT_CARD_WIDTH)->setTextField(row.firstText));
    _halves.push_back(
        addToColumn<RightCardView>(index, TEXT_CARD_WIDTH)->setTextField(row.secondText));
    // Both halves were trimmed, so one space joins them again.
    addSentence(*addBand(index, soundOf(soundPathOf(stem))), row.firstText + ' ' + row.secondText);
}

void Page::addSentence(rt::Sprite& band, const QString& sentence) {
    const auto text = makeText(SENTENCE_WIDTH, band.height() - 2 * SENTENCE_PLACE.y(), sentence,
                               TextCardView::TEXT_SIZE);
    text->setHAlign("left");
    text->setPosition(SENTENCE_PLACE);
    TextFieldUtil::autoScaleTextField(*text);
    band.addChild(text);
    _sentences.push_back(text);
}

size_t Page::initCards() {
    // Must come first, so that the lists are full when the sizes are shared.
    const size_t lines = ThreeColumnBehavior::initCards();
    TextFieldUtil::shareSmallestSize(_halves);
    TextFieldUtil::shareSmallestSize(_sentences);
    return lines;
}

void Page::initAnswerCards() {
    // The bands already carry both halves as one sentence.
    for (const auto column : {CENTER, RIGHT})
        for (const auto& card : mColumns[column])
            card->setVisible(false);
    for (const auto& card : mColumns[LEFT]) {
        card->hideBg();
        moveToAnswer(*card, PICTURE_SHIFT);
        // The cast relies on addRow making each picture card a LeftCardView.
        static_cast<LeftCardView&>(*card).setIsPlayAnimation(true);
    }
}

}  // namespace orvel::matchTheSentencesAndPictures
