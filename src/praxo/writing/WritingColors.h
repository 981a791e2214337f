#pragma once

#include "praxo/common/view/AnswerColors.h"

namespace praxo {

/// What the types in which the pupil writes have in common.
struct WritingColors {
    static constexpr quint32 TEXT = 0x666666;
    static constexpr quint32 ANSWER = AnswerColors::RIGHT;
    static constexpr quint32 WRONG = AnswerColors::WRONG;
    static constexpr quint32 HINT = 0x333333;
    static constexpr quint32 CURSOR = 0x0099FF;
};

}  // namespace praxo
