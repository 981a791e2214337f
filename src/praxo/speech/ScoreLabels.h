#pragma once

#include "praxo/speech/Assessment.h"

namespace praxo::speech {

/// The scores above the words of a sentence. It lies beside the sentence, in the same parent.
class ScoreLabels : public rt::Sprite {
public:
    struct Look {
        QSizeF box;
        double fontSize;
        /// From the top left of a word; a word of one letter has no indent.
        double indent, lift;
    };

    explicit ScoreLabels(const Look& look) : _look(look) { setTouchable(false); }

    void show(shellui::VantuTextField& sentence, const std::vector<WordRange>& words);
    void clear() { removeChildren(true); }

private:
    Look _look;
};

}  // namespace praxo::speech
