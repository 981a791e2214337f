#pragma once

#include "runtime/base/Value.h"

namespace praxo {

/// Prepares a run from the summaries of its exercises, the "exes" of a package.
class ExerciseUtil {
public:
    /// Front cover, word list and back cover of a story: no run is resumed there.
    static constexpr int EXECPT_TEMPLATE_IDS[] = {233, 234, 235};

    static rt::Value getExerciseIds(const rt::Value& summaries);
    /// Copies the subjective flags onto the exercises, which stand in the same order; some may be
    /// missing.
    static void setExerciseProperties(const rt::Value& exercises, const rt::Value& summaries);
    /// The position of the first one that was done least often; -1 when none counts.
    static int getLastUnFinish(const rt::Value& summaries);
};

}  // namespace praxo
