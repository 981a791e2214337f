/*
 * Puts a score above each word whose first character has a box, placing labels in the order of the
 * words and pushing one to the right where it would run into the last on the same line. Each call
 * first removes the labels of the former one.
 */
#include "praxo/speech/ScoreLabels.h"

#include "clientlib/shellui/UIHelper.h"

namespace praxo::speech {

namespace {

constexpr double LEAST_GAP = 5;
/// Of the size of the words, which is small in a long sentence.
constexpr double LARGEST_SHARE = 0.55;

}  // namespace

void ScoreLabels::show(shellui::VantuTextField& sentence, const std::vector<WordRange>& words) {
    clear();
    std::optional<QPointF> formerEnd;
    bool needsMeasuring = true;
    const double fontSize = std::min(_look.fontSize, sentence.fontSize() * LARGEST_SHARE);
    for (const WordRange& word : words) {
        // Measuring is asked for with the first word alone; exchange clears the flag even if that
        // word has no box.
        const auto box = sentence.getCharRectangleByIndex(word.wordBegin, word.wordBegin,
                                                          std::exchange(needsMeasuring, false));
        if (!box) continue;
        const double indent = word.wordEnd - word.wordBegin > 1 ? _look.indent : 0;
        QPointF place(sentence.x() + box->x() + indent, sentence.y() + box->y() - _look.lift);
        // A score may be wider than its word.
        if (formerEnd && formerEnd->y() == place.y())
            place.setX(std::max(place.x(), formerEnd->x() + LEAST_GAP));
        const auto label = shellui::UIHelper::generateText(
            _look.box.width(), _look.box.height(), QString::number(word.displayScore), "Arial",
            fontSize, colorOf(word.grade), false, place.x(), place.y(), "left");
        addChild(label);
        // Taken from the drawn text, not the label's box: if it ends at x 100, the next label on
        // that line starts at 105 or later.
        formerEnd = place + QPointF(label->textBounds().width(), 0);
    }
}

}  // namespace praxo::speech
