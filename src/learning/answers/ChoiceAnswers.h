#pragma once

#include "learning/answers/BaseAnswer.h"

// The records of exercises in which the pupil chooses. A choice that names no component of its
// question counts as right, so a type passes nothing for a question that she left open.

namespace learning {

/// One component for each question of the exercise.
class MultipleChoiceAnswer : public AnswerOf<IntCidValue> {
public:
    int ansLength() const override { return int(questions().size()); }

protected:
    void take(const IntCidValue& choice) override;
};

/// The same for as many questions as the type says.
class ReadingAnswer : public MultipleChoiceAnswer {
public:
    void setSum(int sum) { _sum = sum; }
    int ansLength() const override { return _sum; }

private:
    int _sum = 0;
};

/// One option for each gap. The gaps are the cells whose first component has a text.
class ClozeAnswer : public AnswerOf<Cloze> {
public:
    int ansLength() const override { return int(gaps().size()); }

protected:
    void take(const Cloze& choice) override;

private:
    std::vector<const ExerciseCell*> gaps() const;
};

/// Several options of one question, all or nothing. An option that comes twice is taken back.
class MSA_IAQ_PLCAnswer : public AnswerOf<IntCidValue> {
public:
    int ansLength() const override;
    int sum() const override { return 1; }

protected:
    void take(const IntCidValue& choice) override;

private:
    QStringList keys() const;
    QStringList chosenAt(int position) const;
};

/// True or false for each component of the question.
class ListeningAnswer : public AnswerOf<ListenTF> {
public:
    int ansLength() const override;
    double calculateCorrect() const override;

protected:
    void take(const ListenTF& judgement) override;

private:
    bool skipsEmptyStatements() const;
};

/// A word for each blank of a passage.
class ReadAndMatchAnswer : public AnswerOf<ReadAndMatch> {
public:
    void setSum(int sum) { _sum = sum; }
    int ansLength() const override { return _sum; }

protected:
    void take(const ReadAndMatch& words) override;

private:
    int _sum = 0;
};

}  // namespace learning
