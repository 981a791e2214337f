#pragma once

#include <QtGlobal>

namespace praxo {

/// Of the words in a text once it has been checked.
struct AnswerColors {
    /// What is right, and a key that is shown.
    static constexpr quint32 RIGHT = 0x09AAEE;
    /// Paler than the text, yet the pupil must be able to compare it with the key.
    static constexpr quint32 WRONG = 0x928CB8;
};

}  // namespace praxo
