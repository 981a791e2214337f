#pragma once

#include "orvel/data/exercise/QuestionVO.h"

namespace orvel {

/// For pages whose choices are fixed, as true and false. A missing component is no key.
inline bool isKeyAt(const QuestionVO& question, size_t index) {
    return index < question.questionComponents.size() && question.questionComponents[index]->isKey;
}

}  // namespace orvel
