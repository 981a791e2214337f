/*
 * Rates typed texts, essays and dictations. For an essay, needOf() decides by module how many
 * inputs a cell consumes, and que(), ansLength() and take() all build on that, so the inputs must
 * come in the order of the cells. A dictation is rated from the counts given to setCorrectRate()
 * and not from its transcript.
 */
#include "learning/answers/WritingAnswers.h"

#include "learning/exercise/AsTyped.h"
#include "runtime/base/Texts.h"

#include <algorithm>

namespace learning {

namespace {

const QString translationToRead = "CLZ_IQ_PPP";
const QString openAnswers = "CLZ_IQ_PTS";

// The markers may come escaped, so they are unescaped before counting: "a &lt;_&gt; b <=>" has 2
// gaps.
int countGapMarkers(QString text) {
    text.replace("&lt;", "<").replace("&gt;", ">");
    return int(text.count("<_>") + text.count("<=>"));
}

bool hasText(const Component& component) {
    return !component.text.isEmpty();
}

const Component* matchingKey(const ExerciseCell& cell, const QString& input) {
    for (const Component& key : cell.components) {
        // Only the expected text is normalised and freed of its "|", "[" and "]"; the input is
        // compared as it came.
        const QString plain = asTyped(key.text).remove('|').remove('[').remove(']');
        if (hasText(key) && rt::looksAlike(plain, input)) return &key;
    }
    return nullptr;
}

}  // namespace

void TypingAnswer::take(const Typing& typed) {
    put(0, cellOfQuestion(typed.value, typed.isCorrect));
}

std::vector<const ExerciseCell*> EssayAnswer::que() const {
    std::vector<const ExerciseCell*> asked;
    for (const ExerciseCell& cell : questions())
        if (needOf(cell) > 0) asked.push_back(&cell);
    return asked;
}

int EssayAnswer::ansLength() const {
    return module() == translationToRead ? 1 : int(que().size());
}

double EssayAnswer::calculateCorrect() const {
    // These modules give full marks whatever was written, so matches found by take() do not affect
    // the rate.
    if (module() == translationToRead || isComposition()) return FULL_MARKS;
    return module() == openAnswers ? 0 : BaseAnswer::calculateCorrect();
}

void EssayAnswer::take(const StringArray& inputs) {
    int position = 0;
    int taken = 0;
    for (const ExerciseCell* question : que()) {
        // Stops before inputs[taken] would run past the end; cells left over get no answer.
        if (taken >= inputs.data.size()) return;
        const int need = needOf(*question);
        // A cell with three gaps and the inputs a, b, c is stored as the one text a\b\c.
        const QString text = inputs.data.mid(taken, need).join('\\');
        // Only the cell's first input is compared with the keys. More than one input occurs only
        // in the module of open answers, whose rate is 0 regardless.
        const Component* key = matchingKey(*question, inputs.data[taken]);
        put(position++, AnswerCell::create(text, question->id, key, key ? key->cid() : -1));
        taken += need;
    }
}

int EssayAnswer::needOf(const ExerciseCell& cell) const {
    if (module() == openAnswers) return countGapMarkers(cell.question.text);
    return isComposition() || std::ranges::any_of(cell.components, hasText) ? 1 : 0;
}

bool EssayAnswer::isComposition() const {
    return module() == "CLZ_IQ_PTFT" || module() == "CLZ_IQ_PTP";
}

void IntensiveListeningAnswer::setCorrectRate(double right, double total) {
    _right = right;
    _total = total;
}

double IntensiveListeningAnswer::calculateCorrect() const {
    // Stays 0 until a positive total is set, which also keeps the division from meeting a zero.
    return _total > 0 ? truncated(_right * FULL_MARKS / _total) : 0;
}

void IntensiveListeningAnswer::take(const StringValue& transcript) {
    put(0, AnswerCell::create(transcript.data, exercise().exerciseData.cell(0).id));
}

}  // namespace learning
