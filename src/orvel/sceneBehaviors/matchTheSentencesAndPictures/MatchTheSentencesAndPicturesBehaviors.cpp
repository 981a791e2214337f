#include "orvel/sceneBehaviors/matchTheSentencesAndPictures/MatchTheSentencesAndPicturesBehaviors.h"

#include "orvel/sceneBehaviors/cardMatching/cards/ImageCardView.h"
#include "orvel/sceneBehaviors/cardMatching/cards/TextCardView.h"
#include "orvel/utils/TextFieldUtil.h"

namespace orvel::matchTheSentencesAndPictures {

namespace {

using cardMatching::ImageCardView;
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

}  // namespace

Page::Grid Page::gridFor(size_t rows) const {
    const double height = rows > 4 ? SHORT_SLIDE_WIDTH : LONG_SLIDE_WIDTH;
    if (rows == 5) return {COLUMN_X, 0, 108, height, 8, BAND_X, BAND_WIDTH};
    if (rows == 4) return {COLUMN_X, 0, 133, height, 12, BAND_X, BAND_WIDTH};
    return {COLUMN_X, 20, 163, height, 20, BAND_X, BAND_WIDTH};
}

void Page::addRow(int index, const QuestionVO& question) {
    const QuestionStemVO& stem = *question.questionStem;
    const QStringList halves = stem.text.split('|');
    const QString first = halves.value(0).trimmed(), second = halves.value(1).trimmed();
    addCardTo<ImageCardView>(LEFT, index)->setSkeletonMovie(pictureOf(stem));
    _halves.push_back(addCardTo<TextCardView>(CENTER, index, TEXT_CARD_WIDTH)->setTextField(first));
    _halves.push_back(addCardTo<TextCardView>(RIGHT, index, TEXT_CARD_WIDTH)->setTextField(second));
    addSentence(*addBand(index, soundOf(soundPathOf(stem))), first + ' ' + second);
}

void Page::addSentence(rt::Sprite& band, const QString& sentence) {
    const auto text = makeText(SENTENCE_WIDTH, band.height() - 2 * SENTENCE_PLACE.y(), sentence,
                               TextCardView::TEXT_SIZE);
    text->setHAlign("left");
    text->setPosition(SENTENCE_PLACE.x(), SENTENCE_PLACE.y());
    TextFieldUtil::autoScaleTextField(*text);
    band.addChild(text);
    _sentences.push_back(text);
}

size_t Page::initCards() {
    const size_t lines = ThreeColumnBehavior::initCards();
    TextFieldUtil::shareSmallestSize(_halves);
    TextFieldUtil::shareSmallestSize(_sentences);
    return lines;
}

void Page::initAnswerCards() {
    for (const Column column : {CENTER, RIGHT})
        for (const auto& card : mColumns[column])
            card->setVisible(false);
    for (const auto& card : mColumns[LEFT]) {
        card->hideBg();
        moveToAnswer(*card, PICTURE_SHIFT);
        static_cast<ImageCardView&>(*card).setIsPlayAnimation(true);
    }
}

}  // namespace orvel::matchTheSentencesAndPictures
