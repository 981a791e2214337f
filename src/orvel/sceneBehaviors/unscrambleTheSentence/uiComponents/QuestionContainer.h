#pragma once

#include "plumo/SUContainer.h"

namespace orvel::unscrambleTheSentence {

/// Holds the slots, which are its children, in rows.
class QuestionContainer : public plumo::SUContainer {
public:
    static constexpr double MAX_WIDTH = 924;

    /// Shuffles them. The end of a row is filled with later slots that fit there.
    void rearrange();

private:
    static constexpr double GAP_X = 12;
    static constexpr double GAP_Y = 7;
};

}  // namespace orvel::unscrambleTheSentence
