#pragma once

#include "learning/exercise/ExerciseCell.h"
#include "praxo/essay/EssayStyleFactory.h"
#include "text/model/BlockManager.h"

namespace praxo::essay {

/// The blocks of a passage with open answers, in a font that keeps it from growing too tall.
class AdjustSubjectiveEssaySize {
public:
    static constexpr double MAX_HEIGHT = 1960;
    /// A passage that is too tall even then stays too tall; it scrolls.
    static constexpr int LEAST_SIZE = 16;

    /// The size that it finds stays in the styles.
    AdjustSubjectiveEssaySize(const std::vector<learning::ExerciseCell>& data,
                              EssayStyleFactory& styleFactory, double width);

    const text::BlockManager::Ptr& blockManager() const { return _blocks; }

private:
    text::BlockManager::Ptr _blocks;
};

}  // namespace praxo::essay
