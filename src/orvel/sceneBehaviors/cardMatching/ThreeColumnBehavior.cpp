/*
 * Lays out questions in a grid of three columns, with one row for each question. Dealing gives the
 * cards of each column mixed rows, while the answers use the question's index as the row, so that
 * its three cards meet on one backing.
 */
#include "orvel/sceneBehaviors/cardMatching/ThreeColumnBehavior.h"

#include "orvel/utils/ArrayUtil.h"

namespace orvel::cardMatching {

QString ThreeColumnBehavior::pictureOf(const QuestionContentVO& content) {
    return content.resources ? content.resources->imagePaths.value(0) : QString();
}

QString ThreeColumnBehavior::soundPathOf(const QuestionContentVO& content) {
    return content.resources ? content.resources->soundPaths.value(0) : QString();
}

size_t ThreeColumnBehavior::initCards() {
    const auto& questions = exercise().questions;
    // The grid must be known before addRow(), as card sizes and backings are taken from it.
    mGrid = gridFor(questions.size());
    for (int index = 0; const QuestionVO::Ptr& question : questions)
        addRow(index++, *question);
    // Two lines join the three cards of a question, so 4 questions need 8.
    return 2 * questions.size();
}

rt::Sprite::Ptr ThreeColumnBehavior::addBand(int index, const SoundObject::Ptr& sound) {
    // With a row at 100, a height of 80 and bgBiggerHeight 20, the backing runs from 91 to 191
    // around a block from 100 to 180.
    return addAnswerBg({mGrid.bgX, rowY(index) - mGrid.bgBiggerHeight / 2 + 1, mGrid.bgWidth,
                        mGrid.height + mGrid.bgBiggerHeight},
                       sound);
}

void ThreeColumnBehavior::dealCards() {
    for (Cards& cards : mColumns)
        for (int row = 0; const BaseCardView::Ptr& card : ArrayUtil::shuffle(cards))
            card->setPosition(mGrid.columnX[size_t(card->column)], rowY(row++));
}

void ThreeColumnBehavior::moveToAnswer(BaseCardView& card, double shift) const {
    card.setPosition(mGrid.columnX[size_t(card.column)] + shift, rowY(card.index));
}

}  // namespace orvel::cardMatching
