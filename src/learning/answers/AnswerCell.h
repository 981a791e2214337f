#pragma once

#include "runtime/base/Value.h"

namespace learning {

/// One answered blank, option, pair or line.
struct AnswerCell {
    static constexpr auto NAME = "AnswerCell";

    static AnswerCell create(rt::Value value, int qid, bool isCorrect = true, int cid = -1) {
        return {cid, qid, std::move(value), isCorrect};
    }
    static AnswerCell fromValue(const rt::Value& exported);
    rt::Value toValue() const;
    QString toString() const;

    int cid = 0;  // of the component, or -1
    int qid = 0;  // of the question
    rt::Value value = nullptr;
    bool isCorrect = false;
};

}  // namespace learning
