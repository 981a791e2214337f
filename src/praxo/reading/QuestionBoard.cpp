/*
 * Joins the texts of the cells into one passage and shows it, adding a space only where two texts
 * would otherwise run together.
 */
#include "praxo/reading/QuestionBoard.h"

namespace praxo::reading {

bool QuestionBoard::checkNeedSpace(const QString& text) {
    const QString markup = withPlainSpaces(text);
    if (markup.isEmpty() || QString("|\n\r ").contains(markup.back())) return false;
    // What counts is whether a character after it would begin a line.
    rt::NativeText laidOut;
    laidOut.wordWrap = false;
    laidOut.setHtml(markup + 'x');
    // True if the added x shares its line with earlier text. After "abc" the line starts at 0 and
    // x is at 3, so a space is needed; after a line break x starts the line itself.
    return laidOut.lineMetrics(laidOut.numLines() - 1).firstCharacter < laidOut.text().size() - 1;
}

QString QuestionBoard::join(const Cells& cells, const QString& marker) {
    QString passage;
    for (const learning::ExerciseCell& cell : cells) {
        const bool followsMarker = !marker.isEmpty() && passage.endsWith(marker);
        if (!followsMarker && checkNeedSpace(passage)) passage += ' ';
        passage += cell.question.text;
    }
    return passage;
}

void QuestionBoard::create(const Cells& cells) {
    show({makePassage(join(cells), MINI_WIDTH)}, {});
}

}  // namespace praxo::reading
