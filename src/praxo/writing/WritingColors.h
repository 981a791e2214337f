#pragma once

#include <QtGlobal>

namespace praxo {

/// What the types in which the pupil writes have in common.
struct WritingColors {
    static constexpr quint32 TEXT = 0x666666;
    /// What is right, and a key that is shown.
    static constexpr quint32 ANSWER = 0x09AAEE;
    static constexpr quint32 WRONG = 0xA3A3A3;
    static constexpr quint32 HINT = 0x333333;
    static constexpr quint32 CURSOR = 0x0099FF;
};

}  // namespace praxo
