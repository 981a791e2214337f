#pragma once

#include "learning/answers/BaseAnswer.h"

// The records of exercises in which the pupil joins pairs. A pair is right when it joins a question
// with its only component; a question with several accepts any.

namespace learning {

/// Words with words, as many pairs as the type says.
class MatchingAnswer : public AnswerOf<Match> {
public:
    void setAnsLength(int pairs) { _pairs = pairs; }
    int ansLength() const override { return _pairs; }

protected:
    void take(const Match& match) override;

private:
    int _pairs = 0;
};

/// Pictures with sounds, words or pictures, a pair for each cell.
class PicMatchingAnswer : public AnswerOf<PicMatch> {
public:
    int ansLength() const override { return int(questions().size()); }

protected:
    void take(const PicMatch& match) override;
};

}  // namespace learning
