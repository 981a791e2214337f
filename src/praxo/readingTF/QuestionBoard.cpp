/*
 * Joins the question texts of all cells, with nothing put between them, into a single passage. The
 * age group decides its font size and the top and height of its area, but not the inset.
 */
#include "praxo/readingTF/QuestionBoard.h"

namespace praxo::readingTF {

void QuestionBoard::createQuestionBoard(const reading::Cells& cells, bool isTeens) {
    constexpr Measures teens{.y = -1, .height = 528, .inset = LESS_WIDTH};
    constexpr Measures kids{.y = 8, .height = 510, .inset = LESS_WIDTH};
    QString passage;
    for (const learning::ExerciseCell& cell : cells)
        passage += cell.question.text;
    show({reading::makePassage(passage, MINI_WIDTH, fontSizeFor(isTeens))}, isTeens ? teens : kids);
}

}  // namespace praxo::readingTF
