#pragma once

/// Kinds of course packages, as the servers number them.
struct ExerciseConst {
    static constexpr int PG_TYPE_NORMAL = 0;
    static constexpr int PG_TYPE_BASE_LR = 1;
    static constexpr int PG_TYPE_MORE_LR = 2;
    static constexpr int PG_TYPE_MORE_EXE = 3;
};
