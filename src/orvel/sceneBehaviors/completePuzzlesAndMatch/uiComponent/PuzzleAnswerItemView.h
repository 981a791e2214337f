#pragma once

#include "orvel/sceneBehaviors/unscrambleAndMatch/uiComponents/AnswerRow.h"

namespace orvel::completePuzzlesAndMatch {

/// A picture in its frame and its name. A tap anywhere but on the picture speaks it.
class PuzzleAnswerItemView : public unscrambleAndMatch::AnswerRow {
public:
    using Ptr = std::shared_ptr<PuzzleAnswerItemView>;

    /// Once, after init().
    void build(const QuestionVO::Ptr& question);
};

}  // namespace orvel::completePuzzlesAndMatch
