/*
 * Fills a three-column card page, one row for each question, with pictures from its components.
 * The speaker is attached before the base class makes the cards, because addRow() takes the sound
 * of its band from there. The number of rows selects one of two sets of sizes, used for the grid
 * and again for the answer, where the outer columns move in to the centre.
 */
#include "orvel/sceneBehaviors/listenAndMatchOne/ListenAndMatchOneBehavior.h"

#include "orvel/sceneBehaviors/listenAndMatchOne/uiComponents/Cards.h"

namespace orvel::listenAndMatchOne {

namespace {

constexpr size_t CARD_TYPE_CHANGE_NUM = 3;
constexpr std::array COLUMN_X{0.0, 305.0, 610.0};
constexpr QPointF SPEAKER_PLACE(472, 125);
constexpr QPointF CHECKMARK_PLACE(460, 400);
constexpr double GAP_SECONDS = 1;

struct Sizes {
    double startY, span, side, bgBiggerHeight, bgX, bgWidth, answerShift;
};
constexpr Sizes LARGE{5, 306, 110, 20, 80, 450, 170};
constexpr Sizes SMALL{0, 336, 90, 12, 110, 390, 195};

/// The pictures of a row.
struct ListenAndMatchOneVO {
    QString imageLeftPath, imageCenterPath, imageRightPath;
};

// Up to three rows are LARGE, four or more SMALL.
const Sizes& sizesFor(size_t rows) {
    return rows > CARD_TYPE_CHANGE_NUM ? SMALL : LARGE;
}

}  // namespace

ListenAndMatchOneBehavior::ListenAndMatchOneBehavior()
    : ThreeColumnBehavior({.container = "cardsContainer",
                           .checkmarkPlace = CHECKMARK_PLACE,
                           .hasBigCheckmark = false,
                           .soundAfterRight = Effect::SHOW_CORRECT}) {}

ListenAndMatchOneBehavior::Grid ListenAndMatchOneBehavior::gridFor(size_t rows) const {
    const Sizes& sizes = sizesFor(rows);
    // Rows share the span between the first and the last: three stand 306 / 2 = 153 apart, four
    // 336 / 3 = 112. A single row has no gap, and dividing by rows - 1 would divide by zero.
    const double distance = rows > 1 ? sizes.span / double(rows - 1) : 0;
    return {COLUMN_X,  sizes.startY, distance, sizes.side, sizes.bgBiggerHeight,
            sizes.bgX, sizes.bgWidth};
}

size_t ListenAndMatchOneBehavior::initCards() {
    // Must come first: addRow() indexes the speaker's sounds.
    addSpeaker();
    return ThreeColumnBehavior::initCards();
}

void ListenAndMatchOneBehavior::addSpeaker() {
    SoundObjectGroup::Sounds sounds;
    for (const QuestionVO::Ptr& question : exercise().questions)
        sounds.push_back(soundOf(soundPathOf(*question->questionStem)));
    const SoundView::Ptr view = makeSoundView();
    view->setPosition(SPEAKER_PLACE);
    mModuleView->addChild(view);
    _speaker.sounds().setGapTime(GAP_SECONDS);
    _speaker.attach(view, sounds, &oneSound());
    view->setVisible(_speaker.sounds().hasSound());
}

void ListenAndMatchOneBehavior::addRow(int index, const QuestionVO& question) {
    const auto picture = [&components = question.questionComponents](size_t column) {
        // A question with too few components gives an empty path for the column.
        return column < components.size() ? pictureOf(*components[column]) : QString();
    };
    const ListenAndMatchOneVO row{picture(LEFT), picture(CENTER), picture(RIGHT)};
    addToColumn<LeftCardView>(index)->setSkeletonMovie(row.imageLeftPath);
    addToColumn<CenterCardView>(index)->setSkeletonMovie(row.imageCenterPath);
    addToColumn<RightCardView>(index)->setSkeletonMovie(row.imageRightPath);

    const SoundObjectGroup::Sounds& sounds = _speaker.sounds().soundObjects();
    // All or nothing: if one question lacks its sound, every band gets nullptr. The index works
    // because the sounds were gathered in question order.
    const bool allHaveOne = std::ranges::count(sounds, nullptr) == 0;
    addBand(index, allHaveOne ? sounds[size_t(index)] : nullptr);
}

void ListenAndMatchOneBehavior::initAnswerCards() {
    for (const Cards& cards : mColumns)
        for (const auto& card : cards) {
            card->showRightWithBlueBlock();
            card->setTouchable(false);
            // The sign gives the direction: a card one column left of CENTER moves right by 170,
            // or by 195 with four or more rows, and one on the right moves left as far. The centre
            // stays.
            moveToAnswer(*card, (CENTER - card->column) * sizesFor(cards.size()).answerShift);
        }
}

}  // namespace orvel::listenAndMatchOne
