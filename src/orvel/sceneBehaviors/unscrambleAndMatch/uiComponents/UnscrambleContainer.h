#pragma once

#include "orvel/sceneBehaviors/unscrambleAndMatch/UMSceneLayoutHelper.h"
#include "orvel/sceneBehaviors/unscrambleTheWord/uiComponents/LetterBoard.h"

namespace orvel::unscrambleAndMatch {

/// Its question row differs only by SIZES.
using UMWordsContainer = unscrambleTheWord::QuestionWordsContainer;

/// The letters of one stem, on its strip.
class UnscrambleContainer : public unscrambleTheWord::LetterBoard {
public:
    using Ptr = std::shared_ptr<UnscrambleContainer>;

    static constexpr Sizes SIZES{.block = 47, .wordGap = 20, .widthLimit = 750};

    /// The two rows fill the strip from top to bottom.
    void layoutWordContainers(double scale, const UMSceneLayoutHelper& rows, int index) {
        const double top = rows.topPadding + rows.rowY(index) + DROP;
        scaleRows(scale);
        questionRow().setY(top);
        answerRow().setY(top + rows.itemHeight - questionRow().height());
    }

private:
    static constexpr double DROP = 3;
};

}  // namespace orvel::unscrambleAndMatch
