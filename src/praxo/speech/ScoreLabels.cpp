#include "praxo/speech/ScoreLabels.h"

#include "clientlib/shellui/UIHelper.h"

namespace praxo::speech {

void ScoreLabels::show(shellui::VantuTextField& sentence, const std::vector<WordRange>& words) {
    clear();
    for (const WordRange& word : words) {
        const auto box = sentence.getCharRectangleByIndex(word.wordBegin, word.wordBegin, true);
        if (!box) continue;
        const double indent = word.wordEnd - word.wordBegin > 1 ? _look.indent : 0;
        addChild(shellui::UIHelper::generateText(
            _look.box.width(), _look.box.height(), QString::number(word.displayScore), "Arial",
            _look.fontSize, colorOf(word.grade), false, sentence.x() + box->x() + indent,
            sentence.y() + box->y() - _look.lift, "left"));
    }
}

}  // namespace praxo::speech
