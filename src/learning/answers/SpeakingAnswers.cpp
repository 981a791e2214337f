/*
 * Turns recordings into answer cells and averages the machine's scores. Taking a recording ends in
 * one put() at a position, and calculateScore() later reads "score" back out of the stored values,
 * so that key must keep its name in both places.
 */
#include "learning/answers/SpeakingAnswers.h"

#include "runtime/base/Texts.h"

using rt::Value;

namespace learning {

void InterpretationAnswer::take(const Interpretation& recording) {
    const Value value =
        Value::object({{"id", recording.id}, {"audioURL", rt::textOrNull(recording.audioURL)}});
    put(positionOf(recording), cellOfQuestion(value, true));
}

double ReadAloudDialogAnswer::calculateScore() const {
    double total = 0;
    int spoken = 0;
    for (const auto& line : answer()) {
        // Empty slots enter neither the sum nor the divisor: scores of 80 and 60 among three lines
        // give 70.
        if (!line) continue;
        total += line->value["score"].toNumber();
        ++spoken;
    }
    return spoken > 0 ? total / spoken : 0;
}

void ReadAloudDialogAnswer::putLine(int position, int cid, const ReadAloudDialog& line) {
    const Value& assessment = line.recognizeResult;
    const Value value = Value::object({
        {"cid", line.cid},
        {"value", line.value},
        {"id", line.id},
        {"score", line.score},
        {"audioURL", rt::textOrNull(line.audioURL)},
        {"recognizeResult", assessment.isNone() ? Value(nullptr) : assessment.clone()},
    });
    // Any value but 0 marks the line as right; the score has no say in it.
    put(position, AnswerCell::create(value, exercise().qid(), line.value != 0, cid));
}

}  // namespace learning
