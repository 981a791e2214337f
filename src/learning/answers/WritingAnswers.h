#pragma once

#include "learning/answers/BaseAnswer.h"

// The records of exercises in which the pupil writes.

namespace learning {

/// One typed text, which its type has judged.
class TypingAnswer : public AnswerOf<Typing> {
protected:
    void take(const Typing& typed) override;
};

/// The texts of all gaps of an essay, or a whole composition.
class EssayAnswer : public AnswerOf<StringArray> {
public:
    /// The cells that take an answer.
    std::vector<const ExerciseCell*> que() const;
    int ansLength() const override;
    double calculateCorrect() const override;

protected:
    void take(const StringArray& inputs) override;

private:
    /// How many inputs the cell takes.
    int needOf(const ExerciseCell& cell) const;
    bool isComposition() const;
};

/// A dictation, rated by the words that its type has counted.
class IntensiveListeningAnswer : public AnswerOf<StringValue> {
public:
    void setCorrectRate(double right, double total);
    int ansLength() const override { return int(_total); }
    double calculateCorrect() const override;

protected:
    void take(const StringValue& transcript) override;

private:
    double _right = 0;
    double _total = 0;
};

}  // namespace learning
