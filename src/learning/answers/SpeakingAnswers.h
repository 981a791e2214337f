#pragma once

#include "learning/answers/BaseAnswer.h"

// The records of exercises in which the pupil speaks.

namespace learning {

/// A record for having taken part.
template <class Answer>
class FullMarks : public Answer {
public:
    double calculateCorrect() const final { return Answer::FULL_MARKS; }
};

/// Takes no value.
class FlashCardAnswer : public FullMarks<BaseAnswer> {};

/// One recording for a teacher to hear.
class InterpretationAnswer : public FullMarks<AnswerOf<Interpretation>> {
protected:
    void take(const Interpretation& recording) override;
    virtual int positionOf(const Interpretation&) const { return 0; }
};

/// The page on which she prepares.
class InterpretationPreAnswer : public InterpretationAnswer {};

/// A recording for each question.
class OralInterpretationAnswer : public InterpretationAnswer {
protected:
    int positionOf(const Interpretation& recording) const override { return recording.id; }
};

/// A line for each component. The rate counts the lines that passed; the score is the mean of the
/// machine's scores for those that she spoke.
class ReadAloudDialogAnswer : public AnswerOf<ReadAloudDialog> {
public:
    int ansLength() const override { return int(exercise().currentCell().components.size()); }
    double calculateScore() const override;

protected:
    void take(const ReadAloudDialog& line) override { putLine(line.id, line.cid, line); }
    rt::Value extra() const override { return exportCells(); }
    void putLine(int position, int cid, const ReadAloudDialog& line);
};

/// A single text.
class ReadAloudAnswer : public ReadAloudDialogAnswer {
public:
    int ansLength() const override { return 1; }

protected:
    void take(const ReadAloudDialog& line) override { putLine(0, -1, line); }
};

}  // namespace learning
